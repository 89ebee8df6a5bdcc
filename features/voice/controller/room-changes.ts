import { useRoomStore } from '@/store/room.store';
import { findMusicUsers } from './room-facts';
import type { Speakers } from './speakers';
import type { VoiceCore } from './voice-core';

/** Updates who is heard, and on which output, when mutes, blocks, the room's music or its shared video change. */
export const followRoomStore = (core: VoiceCore, speakers: Speakers): (() => void) =>
  useRoomStore.subscribe((state, before) => {
    if (!core.room) return;
    const music = state.room?.syncedMusic;
    const formerMusic = before.room?.syncedMusic;
    const haveMusicUsersChanged =
      music !== formerMusic && String(findMusicUsers(music).all) !== String(findMusicUsers(formerMusic).all);
    const haveSpeakersChanged =
      haveMusicUsersChanged ||
      state.mutedUsers !== before.mutedUsers ||
      state.room?.blockedIds !== before.room?.blockedIds;
    if (haveSpeakersChanged) speakers.chooseSpeakers();
    if (haveMusicUsersChanged) void core.route('music-change');
    const { watchState } = state;
    const isOtherVideo =
      watchState?.isPlaying !== before.watchState?.isPlaying ||
      watchState?.videoId !== before.watchState?.videoId;
    if (isOtherVideo) void core.route('youtube-watch-state-change');
  });
