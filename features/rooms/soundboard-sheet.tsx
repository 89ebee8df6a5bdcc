/*
 * Shows the pads in tabs and turns a press into a request to the server. The ownership of the paid
 * pack decides whether a pad is locked, and a locked pad opens the rental card instead of being
 * sent. A successful rental sets a local flag, which unlocks the pads at once. The mute button
 * only changes the setting of this phone, so a user who has muted the soundboard can still press
 * pads for the others.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { tapLightly } from '@/lib/platform/haptics';
import { serverNow } from '@/lib/time/server-clock';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Tabs } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { hues } from '@/ui/theme';
import { playSoundboardPadApi } from './api';
import { PackCardModal } from './soundboard/pack-card-modal';
import { packOwnership, type UnlockedAsset } from './soundboard/pack-ownership';
import { PadCard } from './soundboard/pad-card';
import {
  getSoundboardPadsByGroup,
  type PadGroup,
  SOUNDBOARD_GROUPS,
  type SoundboardPad,
} from './soundboard/pads';
import { isSoundboardMuted, setSoundboardMuted } from './soundboard-player';

const MIN_HEIGHT = 430;
/**
 * How long a pad stays highlighted after the server has answered.
 */
const PRESSED_MS = 300;

interface SoundboardSheetProps {
  visible: boolean;
  roomId: string;
  onClose: () => void;
  /** Assets of the signed-in user. */
  userUnlockedAssets?: readonly UnlockedAsset[] | null;
}

/** Buttons with sounds. A press only sends a request. Then all phones in the room play the sound, also this one. */
export function SoundboardSheet({ visible, roomId, onClose, userUnlockedAssets }: SoundboardSheetProps) {
  const { t } = useTranslation('soundboard');
  const [group, setGroup] = useState<PadGroup>('hype');
  const [isPackShown, setPackShown] = useState(false);
  const [isBoughtHere, setBoughtHere] = useState(false);
  // The function itself is passed, so React reads the stored setting only for the first render.
  const [isMuted, setMuted] = useState(isSoundboardMuted);
  const [pressedId, setPressedId] = useState<string | null>(null);
  // Taken once from the server's clock, so a wrong clock on the phone doesn't decide whether a
  // rental has expired, and later renders compare with the same moment.
  const [openedAt] = useState(serverNow);
  const release = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Clears the highlight timer when the sheet is unmounted.
  useEffect(() => () => clearTimeout(release.current), []);
  // Stays below the hooks, whose number must not change between renders.
  if (!visible) return null;

  // After a purchase in this sheet, the flag outranks the assets from the parent, which may still
  // lack the new rental.
  const { owned, expired } = isBoughtHere
    ? { owned: true, expired: false }
    : packOwnership(userUnlockedAssets, openedAt);
  // Returns the text of the lock, or null for a pad that may be played. Starter pads are never
  // locked, whatever the user owns.
  const lockOf = ({ pack }: SoundboardPad) => {
    if (pack === 'starter' || owned) return null;
    return t(expired ? 'reason_pack_expired' : 'pack_atmosphere');
  };

  // The code becomes a translation key, for example LOCAL_MUTED becomes reason_local_muted. A code
  // without a translation shows the fallback, or the code itself if none is given.
  const showReason = (reason: string, fallback = reason) =>
    AppAlert.alert(t('title'), t(`reason_${reason.toLowerCase()}`, fallback));

  const handlePadPress = async (pad: SoundboardPad) => {
    if (lockOf(pad)) {
      setPackShown(true);
      return;
    }
    tapLightly();
    // Stops the timer of the previous press, which would otherwise remove the highlight of this
    // pad too early.
    clearTimeout(release.current);
    setPressedId(pad.id);
    try {
      // The server can refuse a press without an error, by answering with played as false and a
      // reason.
      const { played, reason } = await playSoundboardPadApi(roomId, pad.id);
      if (!played && reason) showReason(reason);
    } catch (error) {
      const { code, message } = error as { code?: string; message?: string };
      // When it is unclear whether the request took effect, saying that it failed could be wrong,
      // so showOutcome handles this case.
      if (isOutcomeUnknown(error)) showOutcome(error, t('title'));
      else showReason(code || message || 'UNKNOWN_ERROR', 'Failed to play sound');
    }
    // Cleared again, because the answer to another press may have started a timer while this one
    // was waiting.
    clearTimeout(release.current);
    release.current = setTimeout(() => setPressedId(null), PRESSED_MS);
  };

  const toggleMuted = () => {
    // The stored value is what the player reads, and the state is what redraws the button. Both
    // have to change together.
    setSoundboardMuted(!isMuted);
    setMuted(!isMuted);
  };

  return (
    <>
      <RoomSheet
        visible
        title={t('title')}
        minHeight={MIN_HEIGHT}
        onClose={onClose}
        headerRight={
          <Pressable
            accessibilityLabel={t(isMuted ? 'unmuteSoundboard' : 'muteSoundboard')}
            hitSlop={8}
            onPress={toggleMuted}
            style={[styles.mute, isMuted && styles.muted]}
          >
            <Icon
              name={isMuted ? 'volume-mute' : 'volume-high'}
              size={18}
              color={isMuted ? hues.red[400] : '#e9d5ff'}
            />
          </Pressable>
        }
      >
        <Tabs
          tabs={SOUNDBOARD_GROUPS.map((key) => ({ key, label: t(`group_${key}`, key.toUpperCase()) }))}
          activeKey={group}
          onSelect={setGroup}
          look="violet"
          style={styles.tabs}
        />
        <ScrollView style={styles.scroll} contentContainerStyle={styles.grid}>
          {getSoundboardPadsByGroup(group).map((pad) => (
            <PadCard
              key={pad.id}
              pad={pad}
              isPressed={pad.id === pressedId}
              lock={lockOf(pad)}
              onPress={() => handlePadPress(pad)}
            />
          ))}
        </ScrollView>
      </RoomSheet>
      <PackCardModal
        visible={isPackShown}
        isExpired={expired}
        onClose={() => setPackShown(false)}
        onPurchased={() => setBoughtHere(true)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  mute: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  muted: { backgroundColor: 'rgba(239, 68, 68, 0.2)' },
  tabs: { margin: 16, marginBottom: 12 },
  scroll: { maxHeight: 300 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingHorizontal: 16, paddingBottom: 12 },
});
