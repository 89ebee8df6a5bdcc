/*
 * Plays the video of a room's session and keeps it near the position that the session implies. The
 * session comes in as `watch`; the position expected now is calculated from it whenever needed,
 * and the frame is told to seek there. In return, the frame reports its states and, once per tick,
 * its position. For a guest these serve to catch up and to show a delay, while for an owner or
 * admin they also become heartbeats and the end of the session. Nothing of this runs until the
 * page is ready, which happens anew after each stay in the background.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useIsCrampedByVideo } from '@/hooks/use-is-cramped-by-video';
import { sharedTicker, useAppActive } from '@/lib/app-activity';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import type { WatchState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { FrameError, FrameState } from './player/frame-messages';
import { expectedPosition, isAtEnd, isDrifted } from './player/position';
import { VideoFrame, type VideoFrameHandle } from './player/video-frame';

/** The position is reported every five ticks. A tick is one second. */
const HEARTBEAT_TICKS = 5;
/** Below this position the video just starts from the beginning. */
const SEEK_FROM_SEC = 1;
/** In low windows, the video takes at most this share of the height. */
const LOW_SHARE = 0.26;
/**
 * 'HTML5_error' is not among them, so it leaves the picture uncovered.
 */
const FATAL: FrameError[] = ['video_not_found', 'not_embeddable', 'invalid_param'];

interface YouTubeWatchPlayerProps {
  watchState: WatchState | null;
  /** Added to `serverNow()` before it is compared with the times of the session. */
  serverClockOffsetMs: number;
  /** Owners and admins control the session: they report the position, resume the video, and end it. */
  isOwnerOrAdmin: boolean;
  /** Whether this user may end the session without controlling it. */
  canStop?: boolean;
  /**
   * Gets the position of this user's own player, not the calculated one.
   */
  onSendHeartbeat: (positionSec: number) => void;
  onSendPlay: (positionSec: number) => void;
  onSendStop: () => void;
}

/** The video that a room watches together. Each video gets a new player. */
export const YouTubeWatchPlayer = ({ watchState, ...props }: YouTubeWatchPlayerProps) =>
  watchState && <Player key={watchState.videoId} watch={watchState} {...props} />;

interface PlayerProps extends Omit<YouTubeWatchPlayerProps, 'watchState'> {
  watch: WatchState;
}

/**
 * `on` collects the remaining props, which are the three `onSend…` callbacks.
 */
function Player({ watch, serverClockOffsetMs, isOwnerOrAdmin, canStop = false, ...on }: PlayerProps) {
  const { t } = useTranslation('rooms');
  // Null while the app is in the background, as the frame is then unmounted. Hence the optional
  // calls below.
  const frame = useRef<VideoFrameHandle>(null);
  // A ref, because no output depends on it and `follow` must see a new value at once, before the
  // next render.
  const lastState = useRef<FrameState>(undefined);
  const { width, height } = useWindowDimensions();
  // The height for a 16:9 picture: a width of 390 gives 219. In a cramped window 700 high, the
  // limit is 182, and the smaller value wins.
  const fullHeight = Math.round((width * 9) / 16);
  const isCrampedByVideo = useIsCrampedByVideo();
  const isForeground = useAppActive();
  const isMuted = useRoomStore((s) => s.isSpeakerMuted);
  const [isReady, setReady] = useState(false);
  const [hasDrifted, setDrifted] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  // A function and not a value, since the position moves on between renders. For a paused session
  // it returns the stored position unchanged.
  const expected = () => expectedPosition(watch, serverNow() + serverClockOffsetMs);
  // Clears the mark for a delay at once instead of at the next tick. The position is returned so
  // that `goLive` can send exactly the one it sought.
  const catchUp = () => {
    const position = expected();
    frame.current?.seekTo(position);
    setDrifted(false);
    return position;
  };

  // In the background the page is removed. The next one must report again that it is ready.
  if (!isForeground && isReady) setReady(false);

  // Neither this nor `sendHeartbeat` is a dependency of the effect below, so new callbacks from
  // the parent don't restart its count of ticks.
  const compare = useEvent((position: number) => setDrifted(isDrifted(position, expected())));
  const sendHeartbeat = useEvent(on.onSendHeartbeat);
  // Each new `watch` object restarts the effect and thus the count: the next heartbeat comes five
  // counted ticks after the latest change of the session.
  useEffect(() => {
    if (!isReady) return;
    // The position arrives asynchronously. An answer that comes after the cleanup belongs to an
    // old session and must not be compared or sent.
    let isCurrent = true;
    let ticks = 0;
    const tick = async () => {
      const position = await frame.current?.getCurrentTime();
      if (!isCurrent || position === undefined) return;
      compare(position);
      // Guests stop here, after the comparison. Ticks during a pause aren't counted either, so a
      // paused session gets no heartbeats.
      if (!isOwnerOrAdmin || !watch.isPlaying) return;
      ticks += 1;
      if (ticks < HEARTBEAT_TICKS) return;
      ticks = 0;
      sendHeartbeat(position);
    };
    // `getCurrentTime` rejects until the page has reported a time. Such a tick is skipped without
    // counting.
    const unsubscribe = sharedTicker.subscribe(() => void tick().catch(() => {}));
    return () => {
      isCurrent = false;
      unsubscribe();
    };
  }, [isReady, isOwnerOrAdmin, watch]);

  // Somebody has chosen the same video again after its end.
  const restart = useEvent(() => {
    // The same video keeps the same player, and `play` may have been true all along, so neither
    // would move the video from its end. The limit on the position tells a restart from a late
    // update: 0 seeks, 299 does not.
    if (lastState.current === 'ended' && watch.isPlaying && watch.positionSec < SEEK_FROM_SEC) catchUp();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs whenever the session changes
  useEffect(restart, [watch]);

  // Runs for each new page, so also after a return from the background, when the room has moved on
  // and the new page starts without a position.
  const begin = () => {
    setReady(true);
    setFailed(false);
    const position = expected();
    if (position > SEEK_FROM_SEC) frame.current?.seekTo(position);
  };
  // Handles two changes: the end of the video for those who control the session, and the start of
  // playback for guests.
  const follow = async (state: FrameState) => {
    const before = lastState.current;
    // Stored before the early return and the wait, so that the next report and `restart` find the
    // true latest state.
    lastState.current = state;
    const hasEnded = state === 'ended' && isOwnerOrAdmin;
    // Buffering between two playing states makes the second one a new start, so a guest who was
    // held up is checked again. Owners and admins are not moved here, as their own position is
    // what the heartbeats send.
    const hasBegun = state === 'playing' && before !== 'playing' && !isOwnerOrAdmin && watch.isPlaying;
    if (!hasEnded && !hasBegun) return;
    // A missing frame and a rejected request both give undefined, and then nothing is done.
    const position = await frame.current?.getCurrentTime().catch(() => undefined);
    if (position === undefined) return;
    // Without a known duration `isAtEnd` is false, so a reported end then leaves the session
    // running.
    if (hasEnded && isAtEnd(position, watch.durationSec)) on.onSendStop();
    // Calculated after the wait, for the current moment. With the room at 16, a player at 13 is
    // left alone, since exactly 3 seconds are tolerated, but one at 12 seeks.
    if (hasBegun && isDrifted(position, expected())) frame.current?.seekTo(expected());
  };
  // For a guest this is the same as the sync button. In a paused session an owner or admin also
  // resumes it for the room, from the position where it was paused.
  const goLive = () => {
    const position = catchUp();
    if (isOwnerOrAdmin && !watch.isPlaying) on.onSendPlay(position);
  };

  // In the background a notice takes the place of the frame, which removes the page. The error
  // notice is instead laid over the frame, so the page stays mounted and can still report. The
  // stop button ends the session directly, without the check of the position that a reported end
  // must pass.
  return (
    <View style={styles.player}>
      <View
        style={[
          styles.picture,
          {
            width,
            height: isCrampedByVideo ? Math.min(fullHeight, Math.round(height * LOW_SHARE)) : fullHeight,
          },
        ]}
      >
        {isForeground ? (
          <VideoFrame
            ref={frame}
            videoId={watch.videoId}
            play={watch.isPlaying}
            isMuted={isMuted}
            onReady={begin}
            onState={(state) => void follow(state)}
            onError={(error) => FATAL.includes(error) && setFailed(true)}
          />
        ) : (
          <Notice icon="videocam-off" text={t('watchBackgroundPaused')} />
        )}
        {hasFailed && <Notice icon="alert" text={t('watchCantPlay')} />}
      </View>
      <View style={styles.controls}>
        <Pressable
          accessibilityLabel={t('watchLiveResync')}
          hitSlop={6}
          onPress={goLive}
          style={[styles.live, hasDrifted && styles.late]}
        >
          <View style={[styles.dot, hasDrifted && styles.lateDot]} />
          <Text numberOfLines={1} style={styles.liveText}>
            {t('watchLiveResync')}
          </Text>
        </Pressable>
        <Pressable accessibilityLabel={t('watchSyncMe')} hitSlop={6} onPress={catchUp} style={styles.sync}>
          <Icon name="sync" size={14} color={hues.lilac[200]} />
          <Text numberOfLines={1} style={styles.syncText}>
            {t('watchSyncMe')}
          </Text>
        </Pressable>
        <View style={styles.titles}>
          <Text numberOfLines={1} style={styles.title}>
            {watch.title}
          </Text>
          {!!watch.channelTitle && (
            <Text numberOfLines={1} style={styles.channel}>
              {watch.channelTitle}
            </Text>
          )}
        </View>
        {(isOwnerOrAdmin || canStop) && (
          <Pressable
            accessibilityLabel={t('watchStop')}
            hitSlop={8}
            onPress={on.onSendStop}
            style={styles.stop}
          >
            <Icon name="close" size={16} color={hues.white} />
          </Pressable>
        )}
      </View>
    </View>
  );
}

/**
 * Fills the picture area and covers what lies beneath, so it must come after the frame in the
 * tree.
 */
const Notice = ({ icon, text }: { icon: 'videocam-off' | 'alert'; text: string }) => (
  <View style={styles.notice}>
    <Icon name={icon} size={34} color={hues.lilac[700]} />
    <Text style={styles.noticeText}>{text}</Text>
  </View>
);

/**
 * Spread first in `live` and `sync`, which then add their own colours.
 */
const button = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 5,
  height: 28,
  paddingHorizontal: 10,
  borderRadius: 14,
  borderWidth: 1,
} as const;

/**
 * `late` and `lateDot` hold only the differences from `live` and `dot`. They work because they
 * come last in the style arrays, where later values win.
 */
const styles = StyleSheet.create({
  player: { backgroundColor: '#0d0719', borderBottomWidth: 1, borderColor: 'rgba(168, 85, 247, 0.28)' },
  picture: { backgroundColor: hues.black, overflow: 'hidden' },
  controls: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 42,
    paddingHorizontal: 10,
    paddingVertical: 5,
  },
  live: { ...button, backgroundColor: 'rgba(239, 68, 68, 0.22)', borderColor: 'rgba(248, 113, 113, 0.7)' },
  late: { backgroundColor: 'rgba(255, 255, 255, 0.07)', borderColor: 'rgba(255, 255, 255, 0.16)' },
  dot: {
    width: 7,
    height: 7,
    borderRadius: 4,
    backgroundColor: hues.red[400],
    boxShadow: '0px 0px 6px rgba(248, 113, 113, 0.9)',
  },
  lateDot: { backgroundColor: '#8d87a0', boxShadow: 'none' },
  liveText: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: hues.white },
  sync: { ...button, backgroundColor: 'rgba(139, 92, 246, 0.2)', borderColor: 'rgba(167, 139, 250, 0.4)' },
  syncText: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: hues.lilac[200] },
  titles: { flex: 1, minWidth: 0 },
  title: { fontSize: 13, lineHeight: 17, fontWeight: '700', color: hues.white },
  channel: { fontSize: 11, lineHeight: 15, color: hues.lilac[700] },
  stop: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: hues.red[600],
  },
  notice: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 24,
    backgroundColor: '#140a26',
  },
  noticeText: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: hues.lilac[200] },
});
