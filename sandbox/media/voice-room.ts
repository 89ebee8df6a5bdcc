import {
  DisconnectReason,
  ParticipantInfo_State,
  ParticipantUpdate,
  Room as RoomInfo,
  SpeakerInfo,
  SpeakersChanged,
} from '@livekit/protocol';
import type { WebSocket } from 'ws';
import { newSid, type Participant } from './participant';

/** How often the room checks rights and sends who is speaking. */
const SPEAKERS_MS = 300;

/** People who can hear each other. */
export class VoiceRoom {
  readonly info: RoomInfo;
  readonly participants = new Map<string, Participant>();
  private readonly timer = setInterval(() => this.update(), SPEAKERS_MS);

  constructor(
    name: string,
    private readonly onEmpty: () => void,
  ) {
    this.info = new RoomInfo({
      sid: newSid('RM'),
      name,
      creationTime: BigInt(Math.floor(Date.now() / 1000)),
    });
  }

  others(participant: Participant): Participant[] {
    return [...this.participants.values()].filter((other) => other !== participant);
  }

  add(participant: Participant, socket: WebSocket): void {
    const previous = this.participants.get(participant.userId);
    this.participants.set(participant.userId, participant);
    if (previous) this.release(previous, DisconnectReason.DUPLICATE_IDENTITY);
    participant.attach(socket, false);
    this.tellOthers(participant);
  }

  /** Sends the others the current state of a participant. */
  tellOthers(participant: Participant): void {
    const participants = participant.shown;
    if (participants.length === 0) return;
    const update = new ParticipantUpdate({ participants });
    for (const other of this.others(participant)) other.send({ case: 'update', value: update });
  }

  remove(participant: Participant, reason?: DisconnectReason): void {
    if (this.participants.get(participant.userId) !== participant) return;
    this.participants.delete(participant.userId);
    this.release(participant, reason);
    if (this.participants.size > 0) return;
    clearInterval(this.timer);
    this.onEmpty();
  }

  shutDown(): void {
    for (const participant of [...this.participants.values()])
      this.remove(participant, DisconnectReason.SERVER_SHUTDOWN);
  }

  private release(participant: Participant, reason?: DisconnectReason): void {
    void participant.close(reason);
    participant.info.state = ParticipantInfo_State.DISCONNECTED;
    participant.info.version += 1;
    // If the user has joined again, the others only learn of the new connection.
    if (reason !== DisconnectReason.DUPLICATE_IDENTITY) this.tellOthers(participant);
    for (const other of this.others(participant))
      for (const sid of participant.tracks.keys()) other.loseTrack(sid);
  }

  refreshRights(): void {
    for (const participant of [...this.participants.values()]) participant.refreshRights();
  }

  private update(): void {
    // Like a real server, this one sends only changes, and only to those who are subscribed to the speaker. Others aren't
    // even told that somebody has stopped.
    const changes: SpeakerInfo[] = [];
    this.refreshRights();
    for (const participant of this.participants.values()) {
      const level = participant.takeLevel();
      if (level !== participant.level)
        changes.push(new SpeakerInfo({ sid: participant.sid, level, active: level > 0 }));
      participant.level = level;
    }
    for (const participant of this.participants.values()) {
      const speakers = changes.filter(({ sid }) => participant.hears(sid));
      if (speakers.length > 0)
        participant.send({ case: 'speakersChanged', value: new SpeakersChanged({ speakers }) });
    }
  }
}
