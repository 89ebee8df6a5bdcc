/*
 * Opens, mutes and releases the user's microphone in one room, and calls `onInterrupted` when its
 * track may have fallen silent. No track is stored here: getters and methods look up the room's
 * current microphone publication each time. `enable` and `unmute` hand the track to
 * `microphonePath` and then watch it. The constructor also wraps the participant's `createTracks`,
 * so that leaving the room closes a microphone that is still opening.
 */
import type { LocalTrack, LocalTrackPublication, Room } from 'livekit-client';
import { type MicrophoneTrack, microphonePath } from '@/modules/tavrio-music-mixer/microphone-path';
import type { LocalMicrophone } from './types';

type Library = typeof import('livekit-client');

export class LiveKitMicrophone implements LocalMicrophone {
  /**
   * Holds both the library's tracks and the browser's or phone's media tracks inside them. Being
   * weak, it doesn't keep closed ones in memory.
   */
  private readonly watched = new WeakSet<object>();

  constructor(
    private readonly room: Room,
    private readonly library: Library,
    private readonly onInterrupted: () => void,
  ) {
    const { localParticipant } = room;
    // Taken before the method is replaced below, so the wrapper calls the library's own version
    // and not itself. `bind` keeps its `this`.
    const createTracks = localParticipant.createTracks.bind(localParticipant);
    // When the room is left, the library closes only published microphones. One that is still opening would stay open for
    // another 15 seconds.
    localParticipant.createTracks = async (options) => {
      const tracks = await createTracks(options);
      const close = () => {
        for (const track of tracks) track.stop();
      };
      // If the room was left while the tracks opened, the event has already passed and a listener
      // would wait in vain, so they are closed directly.
      if (room.state === 'disconnected') close();
      else room.once(library.RoomEvent.Disconnected, close);
      return tracks;
    };
  }

  private get publication(): LocalTrackPublication | undefined {
    const { Microphone } = this.library.Track.Source;
    return this.room.localParticipant.getTrackPublication(Microphone) as LocalTrackPublication | undefined;
  }

  get canPublish() {
    return this.room.localParticipant.permissions?.canPublish ?? false;
  }
  get isSpeaking() {
    return this.room.localParticipant.isSpeaking;
  }
  get audioLevel() {
    return this.room.localParticipant.audioLevel;
  }
  get isEnabled() {
    return this.room.localParticipant.isMicrophoneEnabled;
  }
  get track() {
    const publication = this.publication;
    const track = publication?.track;
    if (!track) return null;
    const { mediaStreamTrack } = track;
    // A snapshot, built anew at each read. Any one of three sources makes it muted: the
    // publication, the library's track, or the system muting the media track.
    return {
      id: publication.trackSid,
      isMuted: publication.isMuted || track.isMuted || Boolean(mediaStreamTrack.muted),
      hasEnded: mediaStreamTrack.readyState === 'ended',
    };
  }

  async enable() {
    const track = await this.open();
    if (!track) return;
    // The room may have been left while the phone was opening the microphone.
    if (this.room.state === 'disconnected') track.stop();
    else this.watch(track);
  }

  /**
   * An existing track, or one the mixer doesn't want, goes through `setMicrophoneEnabled`.
   * Otherwise the track is created, passed to the mixer and only then published.
   */
  private async open(): Promise<LocalTrack | undefined> {
    const { localParticipant } = this.room;
    const existing = this.publication?.track;
    if (existing) await microphonePath.pass(existing as unknown as MicrophoneTrack);
    if (existing || !microphonePath.isWanted()) {
      const opened = (await localParticipant.setMicrophoneEnabled(true))?.track;
      // An existing track was passed above, before it could be unmuted. A new one exists only now.
      if (opened && !existing) await microphonePath.pass(opened as unknown as MicrophoneTrack);
      return opened;
    }
    // The voice of a muted user who plays music must not be heard before the mixer is connected.
    const [track] = await localParticipant.createTracks({ audio: true });
    if (!track) return undefined;
    try {
      await microphonePath.pass(track as unknown as MicrophoneTrack);
      await localParticipant.publishTrack(track);
    } catch (error) {
      // Nothing has published this track yet, so no publication leads to it. Without the stop it
      // would keep the microphone open after the error reaches the caller of `enable`.
      track.stop();
      throw error;
    }
    return track;
  }

  async unmute() {
    const existing = this.publication?.track;
    if (existing) await microphonePath.pass(existing as unknown as MicrophoneTrack);
    await this.publication?.unmute();
    // Looked up again, because the publication or its track may have changed during the awaits.
    const track = this.publication?.track;
    if (track) this.watch(track);
  }

  async mute() {
    await this.publication?.mute();
  }

  async unpublish() {
    const track = this.publication?.track;
    // The `true` also stops the track, which releases the microphone instead of only ending the
    // publication.
    if (track) await this.room.localParticipant.unpublishTrack(track, true);
  }

  /** Reports every event that may have silenced the track. */
  watch(track: LocalTrack): void {
    const { TrackEvent } = this.library;
    if (!this.watched.has(track)) {
      this.watched.add(track);
      track
        .on(TrackEvent.Muted, this.onInterrupted)
        .on(TrackEvent.Ended, this.onInterrupted)
        .on(TrackEvent.UpstreamPaused, this.onInterrupted);
    }
    const { mediaStreamTrack } = track;
    // Checked apart from the library's track, which can receive a new media track. When that
    // happens, a second call skips the block above but still listens to the new media track.
    // Repeated calls for the same pair add nothing.
    if (this.watched.has(mediaStreamTrack)) return;
    this.watched.add(mediaStreamTrack);
    mediaStreamTrack.addEventListener?.('ended', this.onInterrupted);
    mediaStreamTrack.addEventListener?.('mute', this.onInterrupted);
  }
}
