import { RTP_EXTENSION_URI, type RtpPacket } from 'werift';
import { createPeerConnection, localSdp, type MediaAddress } from './peer-connection';

const SILENCE = 127;

/** `cid` is the client's id of the track, `level` the loudness in -dBov: 0 is loudest, 127 silence. */
export type OnAudio = (cid: string, packet: RtpPacket, level: number) => void;

/** Receives the microphone of one participant. The client sends the offers. */
export class Publisher {
  private readonly connection;

  constructor(
    private readonly address: MediaAddress,
    onAudio: OnAudio,
  ) {
    this.connection = createPeerConnection(address);
    // The client keeps the section of a closed microphone. The library would otherwise give it to the next one.
    this.connection.onRemoteTransceiverAdded.subscribe((transceiver) => {
      transceiver.usedForSender = true;
    });
    this.connection.ontrack = ({ track, receiver }) => {
      track.onReceiveRtp.subscribe((packet, extensions) => {
        const heard = extensions?.[RTP_EXTENSION_URI.audioLevelIndication] as { level: number } | undefined;
        onAudio(receiver.remoteTrackId ?? '', packet, heard?.level ?? SILENCE);
      });
    };
  }

  async answer(offerSdp: string): Promise<string> {
    await this.connection.setRemoteDescription({ type: 'offer', sdp: offerSdp });
    await this.connection.setLocalDescription(await this.connection.createAnswer());
    return localSdp(this.connection, this.address);
  }

  close(): Promise<void> {
    return this.connection.close();
  }
}
