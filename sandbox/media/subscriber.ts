import type { RTCRtpTransceiver, RtpPacket } from 'werift';
import { createPeerConnection, localSdp, type MediaAddress } from './peer-connection';

/** 20 ms at 48 kHz. */
const PACKET_TICKS = 960;

type SendOffer = (sdp: string, offerId: number) => void;

/** Sends one participant the tracks of others. The server sends the offers, one at a time. */
export class Subscriber {
  private readonly connection;
  private readonly transceivers = new Map<string, RTCRtpTransceiver>();
  /** Media sections of ended tracks. New tracks reuse them, because an SDP never loses a section. */
  private readonly idle: RTCRtpTransceiver[] = [];
  /** Sections that have not sent anything yet of their new track, or since their track was unmuted. */
  private readonly resumed = new Set<RTCRtpTransceiver>();
  private offerId = 0;
  private isAwaitingAnswer = false;
  private hasChangedMeanwhile = false;
  private isClosed = false;

  constructor(
    private readonly address: MediaAddress,
    private readonly sendOffer: SendOffer,
  ) {
    this.connection = createPeerConnection(address);
    // The client expects these two. They also give the first offer a section if nobody has published yet.
    this.connection.createDataChannel('_reliable', { ordered: true });
    this.connection.createDataChannel('_lossy', { ordered: true, maxRetransmits: 0 });
  }

  hears(trackSid: string): boolean {
    return this.transceivers.has(trackSid);
  }

  addTrack(trackSid: string, participantSid: string): void {
    if (this.hears(trackSid)) return;
    const reused = this.idle.pop();
    const transceiver = reused ?? this.connection.addTransceiver('audio', { direction: 'sendonly' });
    // Keeps the library from giving this section to another track while it is idle.
    transceiver.usedForSender = true;
    if (reused) {
      reused.setDirection('sendonly');
      this.resumed.add(reused);
    }
    // The client reads both ids from the id of the media stream.
    transceiver.sender.streamIds = [`${participantSid}|${trackSid}`];
    this.transceivers.set(trackSid, transceiver);
    void this.negotiate();
  }

  removeTrack(trackSid: string): void {
    const transceiver = this.transceivers.get(trackSid);
    if (!transceiver) return;
    this.transceivers.delete(trackSid);
    // Not stop(): Chromium rejects the offers that werift makes after it.
    transceiver.setDirection('inactive');
    this.idle.push(transceiver);
    void this.negotiate();
  }

  /** Call it after a pause in which none of the track's packets were sent. */
  resumeTrack(trackSid: string): void {
    const transceiver = this.transceivers.get(trackSid);
    if (transceiver) this.resumed.add(transceiver);
  }

  sendAudio(trackSid: string, packet: RtpPacket): void {
    const transceiver = this.transceivers.get(trackSid);
    if (!transceiver) return;
    const { sender } = transceiver;
    if (this.resumed.delete(transceiver)) {
      // The receiver continues the same RTP stream, so sequence numbers and times must continue, too.
      const { sequenceNumber, timestamp } = packet.header;
      sender.replaceRTP({ sequenceNumber: sequenceNumber - 1, timestamp: timestamp - PACKET_TICKS });
    }
    // A copy, because sending changes the packet's numbers for this listener. If the connection is
    // closing, the packet is lost.
    sender.sendRtp(packet.clone()).catch(() => {});
  }

  /** Sends an offer. Changes during an unanswered offer go into the next one. */
  async negotiate(): Promise<void> {
    if (this.isAwaitingAnswer) {
      this.hasChangedMeanwhile = true;
      return;
    }
    if (this.isClosed) return;
    this.isAwaitingAnswer = true;
    try {
      await this.connection.setLocalDescription(await this.connection.createOffer());
    } catch (error) {
      this.isAwaitingAnswer = false;
      if (!this.isClosed) console.error('An offer of the voice server failed:', error);
      return;
    }
    this.offerId += 1;
    this.sendOffer(localSdp(this.connection, this.address), this.offerId);
  }

  async acceptAnswer(answerSdp: string, offerId: number): Promise<void> {
    if (!this.isAwaitingAnswer || offerId !== this.offerId) return;
    await this.connection.setRemoteDescription({ type: 'answer', sdp: answerSdp });
    this.isAwaitingAnswer = false;
    if (!this.hasChangedMeanwhile) return;
    this.hasChangedMeanwhile = false;
    await this.negotiate();
  }

  /** An offer or its answer may have been lost with the signal connection. */
  resendPendingOffer(): void {
    if (this.isAwaitingAnswer) this.sendOffer(localSdp(this.connection, this.address), this.offerId);
  }

  close(): Promise<void> {
    this.isClosed = true;
    return this.connection.close();
  }
}
