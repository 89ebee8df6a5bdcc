/*
 * Shows a round picture with a label below, and lets the user replace it from the photo library.
 * The chosen image only goes to onPick; the component keeps no copy, so the new picture appears
 * once the parent passes it back as uri.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { pickIcon } from '@/lib/platform/pictures';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface IconPickerProps {
  uri?: string | null;
  name: string;
  /** Shows the first letters of the name if there is no picture. */
  showsInitials?: boolean;
  size: number;
  onPick: (image: string) => void;
}

/**
 * The circle is 8 wider than the picture: for size 80 it is 88, and the border of 2 on either side
 * leaves a gap of 2 around the avatar.
 */
export function IconPicker({ uri, name, showsInitials = false, size, onPick }: IconPickerProps) {
  const { t } = useTranslation('clans');
  const pick = async () => {
    try {
      const image = await pickIcon();
      // An empty result means there is nothing to pass on, so the present picture stays.
      if (image) onPick(image);
    } catch {
      AppAlert.alert('Photos', 'Could not open your photo library.');
    }
  };
  // Initials count as an icon: they are drawn by the Avatar, and the label then offers a change
  // rather than an addition.
  const hasIcon = !!uri || showsInitials;
  const label = t(hasIcon ? 'clanIconChange' : 'clanIconAdd');
  return (
    <Pressable accessibilityLabel={label} onPress={() => void pick()} style={styles.picker}>
      <View style={[styles.circle, { width: size + 8, height: size + 8, borderRadius: size }]}>
        {hasIcon ? (
          <Avatar uri={uri} label={name || 'F'} size={size} />
        ) : (
          <Icon name="camera-outline" size={28} color={colors.accent.gold} />
        )}
      </View>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  picker: { alignItems: 'center', alignSelf: 'center', gap: 6, marginBottom: 12 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 200, 77, 0.7)',
    backgroundColor: 'rgba(255, 200, 77, 0.08)',
  },
  label: { color: colors.accent.gold, fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
});
