import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { DEFAULT_AVATAR_ASSETS } from '@/ui/identity/default-avatars';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { ProfileDraft } from './profile-draft';
import { sized } from './step-parts';

const CARDS = [
  {
    gender: 'female',
    picture: DEFAULT_AVATAR_ASSETS['avatar-f1'],
    color: '#ff6fb5',
    tint: 'rgba(236, 72, 153, 0.35)',
  },
  {
    gender: 'male',
    picture: DEFAULT_AVATAR_ASSETS['avatar-m1'],
    color: '#5aa9ff',
    tint: 'rgba(59, 130, 246, 0.35)',
  },
] as const;

interface GenderCardsProps {
  chosen: ProfileDraft['gender'];
  onChoose: (gender: 'female' | 'male') => void;
}

export function GenderCards({ chosen, onChoose }: GenderCardsProps) {
  const { t } = useTranslation('auth');
  return (
    <View style={styles.row} accessibilityRole="radiogroup">
      {CARDS.map(({ gender, picture, color, tint }) => {
        const isChosen = gender === chosen;
        return (
          <Pressable
            key={gender}
            accessibilityRole="radio"
            accessibilityLabel={t(gender)}
            accessibilityState={{ checked: isChosen }}
            aria-checked={isChosen}
            onPress={() => onChoose(gender)}
            style={[
              styles.card,
              isChosen && { borderColor: color, backgroundColor: tint, boxShadow: `0 0 18px ${tint}` },
            ]}
          >
            <Image source={picture} style={[styles.picture, { borderColor: color }]} />
            <View style={styles.name}>
              <Icon name={gender} size={16} color={color} />
              <Text numberOfLines={1} style={styles.label}>
                {t(gender)}
              </Text>
            </View>
            {isChosen && (
              <View style={styles.check}>
                <Icon name="checkmark-circle" size={22} color={color} />
              </View>
            )}
          </Pressable>
        );
      })}
    </View>
  );
}

const PICTURE = sized(48, 68);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  card: {
    flex: 1,
    alignItems: 'center',
    gap: sized(2, 6),
    paddingVertical: sized(8, 14),
    borderRadius: 20,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(33, 16, 66, 0.78)',
  },
  picture: { width: PICTURE, height: PICTURE, borderRadius: PICTURE / 2, borderWidth: 2 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { fontFamily: fonts.displaySemiBold, fontSize: 16, lineHeight: 22, color: hues.white },
  check: { position: 'absolute', top: 8, right: 8 },
});
