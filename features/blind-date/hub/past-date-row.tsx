import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { formatDay } from '@/lib/formatters';
import type { PastDate } from '@/shared/wire/matching';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { hubStyles } from './styles';

const REVEALED = [hues.violet[500], '#ff5fae'] as const;
const HIDDEN = ['#5b5470', '#3f3954'] as const;

const dayOf = (time: string | number): string => formatDay(time, { month: 'short', day: 'numeric' });

export function PastDateRow({ date, onOpen }: { date: PastDate; onOpen: (date: PastDate) => void }) {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = hubStyles(scale);
  const { wasRevealed, partner, createdAt } = date;
  const canOpen = wasRevealed && !partner.isAnonymous && Boolean(partner.userId);
  const kind = t(wasRevealed ? 'revealedDate' : 'mysteryDate');
  return (
    <Pressable
      accessibilityRole={canOpen ? 'button' : undefined}
      disabled={!canOpen}
      onPress={() => onOpen(date)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <LinearGradient colors={wasRevealed ? REVEALED : HIDDEN} style={styles.ring}>
        {wasRevealed && partner.avatar ? (
          <Avatar size={s(58)} uri={partner.avatar} label={partner.name} animated={false} />
        ) : (
          <View style={styles.hiddenFace}>
            <Icon name="happy" size={s(32)} color="#b9a8cc" />
          </View>
        )}
      </LinearGradient>
      <View style={styles.rowTexts}>
        <Text numberOfLines={1} style={styles.name}>
          {partner.name}
        </Text>
        <Text numberOfLines={1} style={styles.meta}>
          {createdAt ? `${kind} · ${dayOf(createdAt)}` : kind}
        </Text>
      </View>
      <View style={[styles.badge, wasRevealed && styles.revealedBadge]}>
        <Icon
          name={wasRevealed ? 'eye' : 'eye-off'}
          size={s(16)}
          color={wasRevealed ? '#ffb3d9' : '#b9a8cc'}
        />
        <Text style={[styles.badgeText, wasRevealed && styles.revealedText]}>
          {t(wasRevealed ? 'revealed' : 'hidden')}
        </Text>
      </View>
    </Pressable>
  );
}
