import type { RTCRtpTransceiver, RtpPacket } from 'werift';
import { createPeerConnection, localSdp, type MediaAddress } from './peer-connection';

type SendOffer = (sdp: string, offerId: number) => void;

/** Sends the tracks that one participant listens to. The server offers, one offer at a time. */
export class Subscriber {
  private readonly connection;
  private readonly transceivers = new Map<string, RTCRtpTransceiver>();
  /** Media sections whose track ended, for the next tracks: an SDP never loses a section. */
  private readonly idle: RTCRtpTransceiver[] = [];
  private offerId = 0;
  private isAwaitingAnswer = false;
  private hasChangedMeanwhile = false;
  private isClosed = false;

  constructor(
    private readonly address: MediaAddress,
    private readonly sendOffer: SendOffer,
  ) {
    this.connection = createPeerConnection(address);
    // The client expects these two, and they give the first offer a section when nobody has published yet.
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
    if (reused) {
      reused.setDirection('sendonly');
      // The receiver goes on with the same RTP stream, so its numbers have to go on too.
      reused.sender.replaceRTP({ sequenceNumber: 0, timestamp: 0 });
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

  sendAudio(trackSid: string, packet: RtpPacket): void {
    // A packet that meets a closing connection is lost, like any other.
    this.transceivers
      .get(trackSid)
      ?.sender.sendRtp(packet)
      .catch(() => {});
  }

  /** Changes made while an offer is unanswered go into the next one. */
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
