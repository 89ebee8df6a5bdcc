/*
 * Lets the user pick a logo, uploads it and hands the resulting address to the parent. The card
 * does not keep the address: the picture changes once the parent passes the new `photoUrl` back.
 * The upload state is held here for the spinner and also reported to the parent, which can then
 * block saving until the address has arrived.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { choosePicture } from '@/features/social/choose-picture';
import { showOutcome } from '@/lib/api/server-error';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Card } from './card';

interface LogoCardProps {
  /**
   * Replaces the default heading, while the button's accessibility label stays the same.
   */
  title?: string;
  /** Shown beside the logo instead of its current state. */
  hint?: string;
  roomId: string;
  photoUrl: string | null;
  /**
   * Blocks picking and also hides the camera badge, so the logo no longer looks like a button.
   */
  disabled?: boolean;
  /** Called when an upload begins and ends. */
  onBusy?: (isUploading: boolean) => void;
  /**
   * Called only with an address that is not empty, so it cannot clear the logo.
   */
  onChange: (photoUrl: string) => void;
}

/** Uploads a new logo. It is stored when the other settings are saved. */
export function LogoCard(props: LogoCardProps) {
  const { title = 'Room Icon / Logo', hint, roomId, photoUrl, disabled = false, onBusy, onChange } = props;
  const [isUploading, setShownUploading] = useState(false);
  // Changes both states together. If one were set alone, the spinner here and the parent's save
  // button could disagree.
  const setUploading = (isBusy: boolean) => {
    setShownUploading(isBusy);
    onBusy?.(isBusy);
  };
  const pick = async () => {
    try {
      const address = await choosePicture({
        refusal: ['Permission Needed', 'Please grant photo library access to change room logo.'],
        fileName: `room_logo_${roomId}.jpg`,
        // The busy state begins with this callback and not with the press on the logo.
        onChosen: () => setUploading(true),
      });
      // Without an address the current logo stays and no error is shown. The address is handed
      // over before the busy state ends, so the parent has it by the time it allows saving again.
      if (address) onChange(address);
    } catch (error) {
      showOutcome(error, 'Upload Failed', 'Could not upload room image.');
    } finally {
      // Runs after success, failure and a pick without a result. The parent may therefore hear
      // false without having heard true before.
      setUploading(false);
    }
  };
  return (
    <Card title={title}>
      <View style={styles.row}>
        <Pressable
          isPlain
          accessibilityLabel="Change room icon"
          disabled={isUploading || disabled}
          onPress={() => void pick()}
          style={styles.logo}
        >
          {photoUrl ? (
            <Image source={photoUrl} style={StyleSheet.absoluteFill} contentFit="cover" />
          ) : (
            <Icon name="mic" size={30} color={colors.accent.gold} />
          )}
          {!disabled && (
            <View style={[styles.badge, isUploading && styles.wait]}>
              {isUploading ? (
                <ActivityIndicator color={hues.white} />
              ) : (
                <Icon name="camera" size={13} color={hues.white} />
              )}
            </View>
          )}
        </Pressable>
        <View style={styles.texts}>
          {hint ? (
            <Text style={styles.line}>{hint}</Text>
          ) : (
            <>
              <Text style={styles.name}>{photoUrl ? 'Custom Icon Active' : 'Default Icon'}</Text>
              <Text style={styles.line}>Tap the icon to upload a square logo for your room.</Text>
            </>
          )}
        </View>
      </View>
    </Card>
  );
}

/**
 * `wait` enlarges the badge from a 24-point circle in the corner to the full 72 points of the
 * logo, so the spinner covers the whole picture during an upload.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  logo: {
    width: 72,
    height: 72,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  badge: {
    position: 'absolute',
    end: 4,
    bottom: 4,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  wait: { end: 0, bottom: 0, width: 72, height: 72, borderRadius: 20 },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white },
  line: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
});
