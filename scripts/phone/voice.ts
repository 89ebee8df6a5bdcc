// Simulates the native part of the voice library. The connections are real, and send silence.
import {
  useAudioLevelIndication as audioLevels,
  MediaStreamTrack,
  type RTCDataChannel,
  RTCPeerConnection,
  RTCRtpCodecParameters,
  type RTCRtpTransceiver,
  RtpHeader,
  RtpPacket,
  useSdesMid as sectionIds,
} from 'werift';

const HERE = '127.0.0.1';
const OPUS = { mimeType: 'audio/opus', clockRate: 48_000, channels: 2, payloadType: 111 };
const parameters = {
  transactionId: '1',
  rtcp: { cname: 'x', reducedSize: true },
  encodings: [{ active: true }],
  codecs: [OPUS],
  headerExtensions: [],
};

interface Description {
  type: 'offer' | 'answer';
  sdp: string;
}
interface Connection {
  pc: RTCPeerConnection;
  /** The transceivers that JavaScript already has a description of. */
  describedTransceivers: Set<RTCRtpTransceiver>;
  channels: Map<string, RTCDataChannel>;
  /** The incoming tracks that JavaScript has been told about. */
  reportedTracks: Set<string>;
}
interface Microphone {
  track: MediaStreamTrack;
  speaking: NodeJS.Timeout;
}

const sdpOf = (description?: { type: string; sdp: string } | null) =>
  description ? { type: description.type, sdp: description.sdp } : {};

/** Sends a packet of silence every 20 ms, which is 960 samples. */
function speak(track: MediaStreamTrack) {
  let sequence = 0;
  return setInterval(() => {
    if (!track.enabled) return;
    const header = new RtpHeader({
      payloadType: OPUS.payloadType,
      sequenceNumber: ++sequence % 65_536,
      timestamp: (sequence * 960) % 2 ** 32,
      ssrc: 7,
      marker: sequence === 1,
    });
    track.writeRtp(new RtpPacket(header, Buffer.from([0xf8, 0xff, 0xfe])));
  }, 20);
}

/** `tell` sends events to JavaScript. */
export function makeVoice(tell: (event: string, data: object) => void, uuid: () => string) {
  const connections = new Map<number, Connection>();
  const microphones = new Map<string, Microphone>();
  const connectionOf = (id: number) => connections.get(id)!;

  const describe = (peerConnectionId: number, one: RTCRtpTransceiver) => {
    const track = {
      id: one.receiver.tracks[0]?.uuid ?? `remote-${one.id}`,
      peerConnectionId,
      kind: one.kind,
      enabled: true,
      readyState: 'live',
      remote: true,
    };
    return {
      id: `sender-${one.id}`,
      peerConnectionId,
      mid: one.mid ?? null,
      direction: one.direction,
      currentDirection: one.currentDirection,
      isStopped: Boolean(one.stopped),
      receiver: { id: `receiver-${one.id}`, peerConnectionId, track, rtpParameters: parameters },
      sender: { id: `sender-${one.id}`, peerConnectionId, rtpParameters: parameters },
    };
  };
  const transceiverStates = ({ pc }: Connection) =>
    pc.getTransceivers().map((one) => ({
      transceiverId: `sender-${one.id}`,
      mid: one.mid ?? null,
      isStopped: Boolean(one.stopped),
      currentDirection: one.currentDirection,
      senderRtpParameters: parameters,
      receiverRtpParameters: parameters,
    }));
  /** Records a transceiver, and returns its description for JavaScript. */
  const addTransceiver = (id: number, one: RTCRtpTransceiver) => {
    const { describedTransceivers } = connectionOf(id);
    describedTransceivers.add(one);
    return { transceiverOrder: describedTransceivers.size - 1, transceiver: describe(id, one) };
  };
  /** Records the transceivers that an offer or answer has added, and returns their descriptions. */
  const addNewTransceivers = (id: number) =>
    connectionOf(id)
      .pc.getTransceivers()
      .filter((one) => !connectionOf(id).describedTransceivers.has(one))
      .map((one) => addTransceiver(id, one));

  const addChannel = (id: number, channel: RTCDataChannel) => {
    const reactTag = uuid();
    const ids = { reactTag, peerConnectionId: id };
    connectionOf(id).channels.set(reactTag, channel);
    channel.stateChanged.subscribe((state) =>
      tell('dataChannelStateChanged', { ...ids, id: channel.id, state }),
    );
    channel.onMessage.subscribe((data) =>
      tell('dataChannelReceiveMessage', {
        ...ids,
        type: typeof data === 'string' ? 'text' : 'binary',
        data: typeof data === 'string' ? data : data.toString('base64'),
      }),
    );
    const { label, ordered, readyState } = channel;
    return { ...ids, label, id: channel.id ?? -1, ordered, protocol: '', negotiated: false, readyState };
  };

  const webrtc = {
    peerConnectionInit(_config: object, id: number) {
      const pc = new RTCPeerConnection({
        iceServers: [],
        iceUseIpv4: false,
        iceUseIpv6: false,
        iceAdditionalHostAddresses: [HERE],
        iceInterfaceAddresses: { udp4: HERE },
        bundlePolicy: 'max-bundle',
        codecs: { audio: [new RTCRtpCodecParameters(OPUS)], video: [] },
        headerExtensions: { audio: [sectionIds(), audioLevels()], video: [] },
      });
      connections.set(id, {
        pc,
        describedTransceivers: new Set(),
        channels: new Map(),
        reportedTracks: new Set(),
      });
      const say = (name: string, data: object = {}) => tell(`peerConnection${name}`, { pcId: id, ...data });
      const sdp = () => sdpOf(pc.localDescription);
      pc.connectionStateChange.subscribe((connectionState) => say('StateChanged', { connectionState }));
      pc.iceConnectionStateChange.subscribe((iceConnectionState) =>
        say('IceConnectionChanged', { iceConnectionState }),
      );
      pc.signalingStateChange.subscribe((signalingState) => say('SignalingStateChanged', { signalingState }));
      pc.iceGatheringStateChange.subscribe((iceGatheringState) =>
        say('IceGatheringChanged', { iceGatheringState, sdp: sdp() }),
      );
      pc.onIceCandidate.subscribe(
        (candidate) => candidate && say('GotICECandidate', { candidate: candidate.toJSON(), sdp: sdp() }),
      );
      pc.onNegotiationneeded.subscribe(() => say('OnRenegotiationNeeded'));
      pc.onDataChannel.subscribe((channel) =>
        say('DidOpenDataChannel', { dataChannel: addChannel(id, channel) }),
      );
      return true;
    },
    async peerConnectionCreateOffer(id: number) {
      const sdpInfo = sdpOf(await connectionOf(id).pc.createOffer());
      return {
        sdpInfo,
        newTransceivers: addNewTransceivers(id),
        transceiversInfo: transceiverStates(connectionOf(id)),
      };
    },
    async peerConnectionCreateAnswer(id: number) {
      const sdpInfo = sdpOf(await connectionOf(id).pc.createAnswer());
      return { sdpInfo, transceiversInfo: transceiverStates(connectionOf(id)) };
    },
    async peerConnectionSetLocalDescription(id: number, description?: Description) {
      const { pc } = connectionOf(id);
      await pc.setLocalDescription(description && { type: description.type, sdp: description.sdp });
      return { sdpInfo: sdpOf(pc.localDescription), transceiversInfo: transceiverStates(connectionOf(id)) };
    },
    async peerConnectionSetRemoteDescription(id: number, { type, sdp }: Description) {
      const { pc, reportedTracks } = connectionOf(id);
      // 10.0.2.2 is the emulator's address of this machine.
      await pc.setRemoteDescription({ type, sdp: sdp.replaceAll('10.0.2.2', HERE) });
      const newTransceivers = addNewTransceivers(id);
      // Reports each track that the other side sends, with the stream that its section names.
      for (const section of sdp.split(/^m=/m).slice(1)) {
        const [name, stream] = /^a=msid:(\S+).*/m.exec(section) ?? [];
        const mid = /^a=mid:(\S+)/m.exec(section)?.[1];
        const one = pc.getTransceivers().find((each) => each.mid === mid);
        if (!name || !one || !/^a=send(only|recv)/m.test(section) || reportedTracks.has(name)) continue;
        reportedTracks.add(name);
        const transceiver = describe(id, one);
        const { receiver } = transceiver;
        tell('peerConnectionOnTrack', {
          pcId: id,
          streams: [{ streamId: stream, streamReactTag: `${stream}-tag`, tracks: [receiver.track] }],
          receiver,
          transceiver,
          transceiverOrder: 0,
        });
      }
      return {
        sdpInfo: sdpOf(pc.remoteDescription),
        newTransceivers,
        transceiversInfo: transceiverStates(connectionOf(id)),
      };
    },
    async peerConnectionAddICECandidate(id: number, candidate: object) {
      await connectionOf(id).pc.addIceCandidate({ ...candidate });
      return sdpOf(connectionOf(id).pc.remoteDescription);
    },
    peerConnectionAddTransceiver(
      id: number,
      {
        type,
        trackId,
        init,
      }: { type: 'audio'; trackId?: string; init?: { direction?: 'sendrecv'; streamIds?: string[] } },
    ) {
      const one = connectionOf(id).pc.addTransceiver(microphones.get(trackId ?? '')?.track ?? type, {
        direction: init?.direction ?? 'sendrecv',
      });
      if (init?.streamIds?.[0]) one.sender.streamId = init.streamIds[0];
      return addTransceiver(id, one);
    },
    peerConnectionAddTrack(id: number, trackId: string) {
      const { pc } = connectionOf(id);
      const sender = pc.addTrack(microphones.get(trackId)!.track);
      const one = addTransceiver(id, pc.getTransceivers().find((each) => each.sender === sender)!);
      return { ...one, sender: one.transceiver.sender };
    },
    peerConnectionRemoveTrack(id: number, senderId: string) {
      const { pc } = connectionOf(id);
      const one = pc.getTransceivers().find((each) => `sender-${each.id}` === senderId);
      if (one) pc.removeTrack(one.sender);
      return true;
    },
    peerConnectionGetStats: async () => '[]',
    senderGetStats: async () => '[]',
    receiverGetStats: async () => '[]',
    senderGetCapabilities: () => ({ codecs: [OPUS] }),
    receiverGetCapabilities: () => ({ codecs: [OPUS] }),
    peerConnectionClose: (id: number) => void connections.get(id)?.pc.close(),
    peerConnectionDispose: (id: number) => void connections.delete(id),
    createDataChannel: (id: number, label: string, config?: { ordered?: boolean; maxRetransmits?: number }) =>
      addChannel(id, connectionOf(id).pc.createDataChannel(label, { ordered: true, ...config })),
    dataChannelSend: (id: number, tag: string, data: string, type: string) =>
      connections
        .get(id)
        ?.channels.get(tag)
        ?.send(type === 'binary' ? Buffer.from(data, 'base64') : data),
    checkPermission: async () => 'granted',
    requestPermission: async () => true,
    getUserMedia(_constraints: object, done: (stream: string, tracks: object[]) => void) {
      const id = uuid();
      const track = new MediaStreamTrack({ kind: 'audio', id });
      track.enabled = true;
      microphones.set(id, { track, speaking: speak(track) });
      const settings = { deviceId: 'audio-1', groupId: '' };
      setImmediate(() =>
        done(uuid(), [{ id, kind: 'audio', enabled: true, readyState: 'live', remote: false, settings }]),
      );
    },
    mediaStreamTrackSetEnabled(_id: number, trackId: string, isOn: boolean) {
      const microphone = microphones.get(trackId);
      if (microphone) microphone.track.enabled = isOn;
    },
    mediaStreamTrackRelease(id: string) {
      clearInterval(microphones.get(id)?.speaking);
      microphones.delete(id);
    },
  };
  const stop = () => {
    for (const { speaking } of microphones.values()) clearInterval(speaking);
    for (const { pc } of connections.values()) void pc.close();
  };
  return { webrtc, stop };
}
