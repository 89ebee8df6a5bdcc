// One person in a voice room, and the messages to and from their client.
import { randomBytes } from 'node:crypto';
import {
  ConnectionQualityInfo,
  ConnectionQualityUpdate,
  DisconnectReason,
  JoinResponse,
  LeaveRequest,
  LeaveRequest_Action,
  ParticipantInfo,
  ParticipantInfo_State,
  ParticipantPermission,
  ParticipantUpdate,
  Pong,
  ReconnectResponse,
  type Room as RoomInfo,
  ServerInfo,
  SessionDescription,
  SignalRequest,
  SignalResponse,
  TrackInfo,
  TrackPublishedResponse,
  TrackType,
  TrackUnpublishedResponse,
} from '@livekit/protocol';
import type { RtpPacket } from 'werift';
import type { WebSocket } from 'ws';
import { type MediaAddress, tracksInOffer } from './peer-connection';
import { Publisher } from './publisher';
import { Subscriber } from './subscriber';
import type { Ticket } from './tickets';

export type ResponseMessage = SignalResponse['message'];

/** Anything quieter is not speech (-dBov: a higher number is quieter). */
const SPEAKING_LEVEL = 45;
const SILENCE = 127;
/** How long a client may take to reconnect after its signal connection broke. */
const RESUME_WINDOW_MS = 10_000;
/** With a protocol below 19, the client keeps the media section of an ended track instead of stopping it. */
const serverInfo = new ServerInfo({ version: '1.9.0', protocol: 15, region: 'local' });

export const newSid = (prefix: string) => `${prefix}_${randomBytes(6).toString('hex')}`;

/** What a participant needs to know of the room. */
interface Company {
  readonly info: RoomInfo;
  others: (participant: Participant) => Participant[];
  tellOthers: (participant: Participant) => void;
  remove: (participant: Participant, reason?: DisconnectReason) => void;
}

interface Track {
  info: TrackInfo;
  /** The client's own id for the track. */
  cid: string;
  /** The loudest packet since the last `takeLevel`, in -dBov: 0 is loudest, 127 silence. */
  loudest: number;
  /** Whether the client's last offer contained the track. */
  isOffered: boolean;
}

export class Participant {
  readonly info: ParticipantInfo;
  private readonly shownId: string | null;
  readonly tracks = new Map<string, Track>();
  /** The loudness that the others know, from 0 to 1. */
  level = 0;
  private readonly publisher: Publisher;
  private readonly subscriber: Subscriber;
  private socket?: WebSocket;
  private resumeTimer?: NodeJS.Timeout;

  constructor(
    readonly room: Company,
    private readonly ticket: Ticket,
    address: MediaAddress,
    /** Gets every track without asking for it. */
    private readonly isAutoSubscribed: boolean,
  ) {
    const now = Date.now();
    this.info = new ParticipantInfo({
      sid: newSid('PA'),
      identity: ticket.userId,
      state: ParticipantInfo_State.ACTIVE,
      joinedAt: BigInt(Math.floor(now / 1000)),
      joinedAtMs: BigInt(now),
      permission: this.permission(),
    });
    this.shownId = ticket.shownId();
    this.publisher = new Publisher(address, (cid, packet, level) => this.relay(cid, packet, level));
    this.subscriber = new Subscriber(address, (sdp, id) =>
      this.send({ case: 'offer', value: new SessionDescription({ type: 'offer', sdp, id }) }),
    );
  }

  get userId(): string {
    return this.info.identity;
  }

  get sid(): string {
    return this.info.sid;
  }

  /** The information that others get about this person; empty if they must not see them. */
  get shown(): ParticipantInfo[] {
    if (this.shownId === null) return [];
    const info = this.info.clone();
    info.identity = this.shownId;
    return [info];
  }

  send(message: ResponseMessage): void {
    if (this.socket?.readyState === 1) this.socket.send(new SignalResponse({ message }).toBinary());
  }

  /** Uses a new signal connection, the first one or one after a break. */
  attach(socket: WebSocket, isResumed: boolean): void {
    clearTimeout(this.resumeTimer);
    const previous = this.socket;
    this.socket = socket;
    previous?.close();
    socket.on('message', (data: Buffer) => {
      this.handle(data).catch((error) => console.error(`The voice of ${this.userId} failed:`, error));
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      if (this.socket === socket)
        this.resumeTimer = setTimeout(() => this.room.remove(this), RESUME_WINDOW_MS);
    });
    if (isResumed) this.greetAgain();
    else this.greet();
  }

  private greet(): void {
    const others = this.room.others(this);
    this.send({
      case: 'join',
      value: new JoinResponse({
        room: this.room.info,
        participant: this.info,
        otherParticipants: others.flatMap(({ shown }) => shown),
        serverInfo,
        serverVersion: serverInfo.version,
        subscriberPrimary: true,
        // The client prepares its outgoing connection at once.
        fastPublish: this.info.permission?.canPublish,
        pingInterval: 5,
        pingTimeout: 15,
      }),
    });
    for (const other of others) for (const sid of other.tracks.keys()) this.offerTrack(sid, other);
    void this.subscriber.negotiate();
  }

  private greetAgain(): void {
    const participants = [this.info, ...this.room.others(this).flatMap(({ shown }) => shown)];
    this.send({ case: 'reconnect', value: new ReconnectResponse({ serverInfo }) });
    this.send({ case: 'update', value: new ParticipantUpdate({ participants }) });
    this.subscriber.resendPendingOffer();
  }

  private async handle(data: Buffer): Promise<void> {
    const { message } = SignalRequest.fromBinary(data);
    switch (message.case) {
      case 'pingReq': {
        const value = new Pong({ lastPingTimestamp: message.value.timestamp, timestamp: BigInt(Date.now()) });
        return this.send({ case: 'pongResp', value });
      }
      case 'offer': {
        const { sdp, id } = message.value;
        const offered = tracksInOffer(sdp);
        this.learnIds(offered);
        this.dropUnpublished(offered);
        const answer = await this.publisher.answer(sdp);
        const value = new SessionDescription({ type: 'answer', sdp: answer, id });
        return this.send({ case: 'answer', value });
      }
      case 'answer':
        return this.subscriber.acceptAnswer(message.value.sdp, message.value.id);
      case 'addTrack': {
        const { cid, type, source, name, muted, stream, audioFeatures } = message.value;
        if (type !== TrackType.AUDIO || !this.ticket.mayPublish()) return;
        const sid = newSid('TR');
        const mimeType = 'audio/opus';
        const info = new TrackInfo({ sid, type, source, name, muted, stream, audioFeatures, mimeType });
        this.tracks.set(sid, { info, cid, loudest: SILENCE, isOffered: false });
        this.send({ case: 'trackPublished', value: new TrackPublishedResponse({ cid, track: info }) });
        this.announce();
        for (const other of this.room.others(this)) other.offerTrack(sid, this);
        return;
      }
      case 'mute':
        return this.setMuted(message.value.sid, message.value.muted);
      case 'subscription':
        return this.subscribe(message.value.trackSids, message.value.subscribe);
      case 'syncState': {
        const { publishTracks, subscription } = message.value;
        // The client missed that it lost a track. It would go on speaking, and nobody would hear it.
        if (publishTracks.some(({ track }) => !track || !this.tracks.has(track.sid)))
          return this.askToJoinAfresh();
        // After a reconnect, the client repeats its subscriptions, because earlier requests may have been lost.
        if (!this.isAutoSubscribed) this.subscribe(subscription?.trackSids ?? [], true);
        return;
      }
      case 'leave':
        return this.room.remove(this);
      // The client's ICE candidates are not needed, see `iceLite` in peer-connection.ts.
    }
  }

  private askToJoinAfresh(): void {
    const reason = DisconnectReason.STATE_MISMATCH;
    this.send({ case: 'leave', value: new LeaveRequest({ reason, action: LeaveRequest_Action.RECONNECT }) });
    this.room.remove(this);
  }

  private relay(cid: string, packet: RtpPacket, level: number): void {
    const track = [...this.tracks.values()].find((candidate) => candidate.cid === cid);
    if (!track || track.info.muted) return;
    track.loudest = Math.min(track.loudest, level);
    // Drop the header extensions, because their ids differ between connections.
    packet.header.extensions = [];
    for (const other of this.room.others(this)) other.subscriber.sendAudio(track.info.sid, packet);
  }

  offerTrack(trackSid: string, from: Participant): void {
    if (this.isAutoSubscribed) this.subscriber.addTrack(trackSid, from.sid);
  }

  loseTrack(trackSid: string): void {
    this.subscriber.removeTrack(trackSid);
  }

  private subscribe(trackSids: string[], isWanted: boolean): void {
    for (const sid of trackSids) {
      const publisher = this.room.others(this).find(({ tracks }) => tracks.has(sid));
      if (!isWanted) this.subscriber.removeTrack(sid);
      else if (publisher) this.subscriber.addTrack(sid, publisher.sid);
    }
  }

  /** Whether this client is subscribed to a participant, or is that participant. */
  hears(participantSid: string): boolean {
    const other = this.room.others(this).find(({ sid }) => sid === participantSid);
    return !other || [...other.tracks.keys()].some((trackSid) => this.subscriber.hears(trackSid));
  }

  /** Replaces the id of an announced track by the one in the offer, because Firefox uses two different ones. */
  private learnIds(offeredCids: string[]): void {
    const tracks = [...this.tracks.values()];
    for (const cid of offeredCids) {
      if (tracks.some((track) => track.cid === cid)) continue;
      const announced = tracks.find((track) => !track.isOffered && !offeredCids.includes(track.cid));
      if (announced) announced.cid = cid;
    }
  }

  /** Removes tracks that the client no longer offers. It sends no other sign that it has stopped one. */
  private dropUnpublished(offeredCids: string[]): void {
    for (const [sid, track] of this.tracks) {
      const isOffered = offeredCids.includes(track.cid);
      if (track.isOffered && !isOffered) this.dropTrack(sid);
      track.isOffered = isOffered;
    }
  }

  private dropTrack(sid: string): void {
    if (!this.tracks.delete(sid)) return;
    this.announce();
    for (const other of this.room.others(this)) other.loseTrack(sid);
  }

  private setMuted(trackSid: string, isMuted: boolean): void {
    const track = this.tracks.get(trackSid);
    if (!track || track.info.muted === isMuted) return;
    track.info.muted = isMuted;
    if (!isMuted) for (const other of this.room.others(this)) other.subscriber.resumeTrack(trackSid);
    this.announce();
  }

  private permission(): ParticipantPermission {
    const canPublish = this.ticket.mayPublish();
    return new ParticipantPermission({ canPublish, canSubscribe: true, canPublishData: false });
  }

  /** Updates the right to publish, which depends on the seat, and removes people who were kicked. */
  refreshRights(): void {
    const removal = this.ticket.removal();
    if (removal) {
      this.room.remove(this, DisconnectReason[removal]);
      return;
    }
    // After switching anonymity on or off, people have to join again under their new id.
    if (this.ticket.shownId() !== this.shownId) {
      this.room.remove(this);
      return;
    }
    const permission = this.permission();
    if (permission.canPublish === this.info.permission?.canPublish) return;
    this.info.permission = permission;
    const lost = permission.canPublish ? [] : [...this.tracks.keys()];
    for (const trackSid of lost) this.tracks.delete(trackSid);
    this.announce();
    for (const trackSid of lost) {
      this.send({ case: 'trackUnpublished', value: new TrackUnpublishedResponse({ trackSid }) });
      for (const other of this.room.others(this)) other.loseTrack(trackSid);
    }
  }

  /** Sends everybody, this person included, the current state. */
  private announce(): void {
    this.info.tracks = [...this.tracks.values()].map(({ info }) => info);
    this.info.version += 1;
    this.send({ case: 'update', value: new ParticipantUpdate({ participants: [this.info] }) });
    this.room.tellOthers(this);
  }

  /** The loudness since the last call, from 0 to 1 in steps of an eighth. */
  takeLevel(): number {
    const loudest = Math.min(SILENCE, ...[...this.tracks.values()].map((track) => track.loudest));
    for (const track of this.tracks.values()) track.loudest = SILENCE;
    return loudest <= SPEAKING_LEVEL ? Math.ceil(8 * 10 ** (-loudest / 20)) / 8 : 0;
  }

  tellQuality(quality: number): void {
    const updates = [new ConnectionQualityInfo({ participantSid: this.sid, quality, score: 1 })];
    const value = new ConnectionQualityUpdate({ updates });
    // Those who hear this person learn it, too.
    for (const one of [this, ...this.room.others(this)])
      if (one.hears(this.sid)) one.send({ case: 'connectionQuality', value });
  }

  /** Without a reason the client gets no message, as if the network had failed. */
  async close(reason?: DisconnectReason): Promise<void> {
    clearTimeout(this.resumeTimer);
    const socket = this.socket;
    if (reason !== undefined) {
      const value = new LeaveRequest({ reason, action: LeaveRequest_Action.DISCONNECT });
      this.send({ case: 'leave', value });
    }
    this.socket = undefined;
    socket?.close();
    await Promise.all([this.publisher.close(), this.subscriber.close()]);
  }
}
