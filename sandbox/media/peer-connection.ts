// WebRTC connections of the voice server, on werift. Each participant has two: one in, one out.
import {
  useAudioLevelIndication as audioLevel,
  RTCPeerConnection,
  RTCRtpCodecParameters,
  type RTCSessionDescription,
  useSdesMid as sectionId,
} from 'werift';

/** The server listens on `bind`; clients get the address `announce`. */
export interface MediaAddress {
  bind: string;
  announce: string;
}

export function createPeerConnection({ bind }: MediaAddress): RTCPeerConnection {
  return new RTCPeerConnection({
    // The default is a public STUN server, but nothing may leave this machine.
    iceServers: [],
    // The client does all ICE checks, so the server never contacts the client's candidates.
    iceLite: true,
    iceUseIpv4: false,
    iceUseIpv6: false,
    iceAdditionalHostAddresses: [bind],
    // Without this, the socket listens on 0.0.0.0 and may answer from another address than the client has called.
    iceInterfaceAddresses: { udp4: bind },
    bundlePolicy: 'max-bundle',
    codecs: {
      audio: [
        new RTCRtpCodecParameters({
          mimeType: 'audio/opus',
          clockRate: 48000,
          channels: 2,
          payloadType: 111,
          parameters: 'minptime=10;useinbandfec=1;usedtx=1',
        }),
      ],
      video: [],
    },
    headerExtensions: { audio: [sectionId(), audioLevel()], video: [] },
  });
}

/** The local SDP. It already contains all candidates. */
export function localSdp(connection: RTCPeerConnection, { announce }: MediaAddress): string {
  const { sdp } = connection.localDescription as RTCSessionDescription;
  return (
    sdp
      .replace(/^(a=candidate:\S+ \d+ \S+ \d+ )\S+/gm, `$1${announce}`)
      // Firefox only reads "a=ice-lite" before the first section. Otherwise it waits for ICE checks from the server.
      .replace(/^a=ice-lite\r\n/gm, '')
      .replace(/^m=/m, 'a=ice-lite\r\nm=')
      // werift rejects sections without a track (port 0). If the first one is rejected, Chromium refuses the whole SDP.
      .replace(/^m=audio 0 /gm, 'm=audio 9 ')
  );
}

/** The client's ids of the tracks that its offer sends. */
export const tracksInOffer = (sdp: string): string[] =>
  sdp
    .split(/^m=/m)
    .filter((section) => /^a=send(only|recv)\r?$/m.test(section))
    .flatMap((section) => /^a=msid:\S+ (\S+)/m.exec(section)?.[1] ?? []);
