// Components that both leaderboards use.

import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { across, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { MEDALS, styles } from './styles';

const surface = gradient(
  'radial-gradient(ellipse at 50% 0%, rgba(255, 190, 70, 0.3), rgba(255, 190, 70, 0) 46%)',
  down(['#35167c', '#1a0b42 45%', '#0d0524']),
);
const banner = gradient(across(['rgba(250, 204, 21, 0.17)', 'rgba(168, 85, 247, 0.2)']));
const bar = gradient(across([hues.violet[900], '#24104f']));

/** On phones set to large letters, text grows by 25 % at most, so that it fits. */
const bigLetters = { maxFontSizeMultiplier: 1.25 } as const;

interface BoardSheetProps {
  title: string;
  pill?: string;
  subtitle: string;
  onClose: () => void;
  children: ReactNode;
}

export function BoardSheet({ title, pill, subtitle, onClose, children }: BoardSheetProps) {
  const { fs, hitSlopFor } = useScale();
  const paddingBottom = useBottomInset(16);
  return (
    <AppModal visible onClose={onClose} animationType="slide" contentStyle={{ justifyContent: 'flex-end' }}>
      <View style={[styles.sheet, surface, { paddingBottom }]}>
        <View style={styles.header}>
          <View style={styles.fill}>
            <View style={styles.titleRow}>
              <Text
                {...bigLetters}
                accessibilityRole="header"
                numberOfLines={1}
                adjustsFontSizeToFit
                style={[styles.title, { fontSize: fs(18) }]}
              >
                {title}
              </Text>
              {pill && (
                <View style={styles.pill}>
                  <Text {...bigLetters} style={styles.pillText}>
                    {pill}
                  </Text>
                </View>
              )}
            </View>
            <Text {...bigLetters} style={[styles.subtitle, { fontSize: fs(11) }]}>
              {subtitle}
            </Text>
          </View>
          <Pressable
            accessibilityLabel="Close"
            hitSlop={hitSlopFor(36)}
            onPress={onClose}
            style={styles.close}
          >
            <Icon name="close" size={24} />
          </Pressable>
        </View>
        {children}
      </View>
    </AppModal>
  );
}

interface PrizeBannerProps {
  title: string;
  note: ReactNode;
  /** In gold, starting with the first place. */
  prizes: readonly number[];
}

export const PrizeBanner = ({ title, note, prizes }: PrizeBannerProps) => (
  <View style={[styles.prizes, banner]}>
    <View style={styles.prizeHead}>
      <Icon name="gift" size={16} color={colors.text.gold} />
      <Text {...bigLetters} style={[styles.prizeTitle, { fontSize: 12 }]}>
        {title}
      </Text>
      {note}
    </View>
    <View style={styles.prizeRow}>
      {prizes.map((prize, place) => {
        const { emoji, edge, tint } = MEDALS[place]!;
        return (
          <View key={prize} style={[styles.prize, { borderColor: edge, backgroundColor: tint }]}>
            <Text
              {...bigLetters}
              style={styles.prizePlace}
            >{`${emoji} ${['1st', '2nd', '3rd'][place]}`}</Text>
            <View style={styles.prizeAmount}>
              <CurrencyIcon type="gold" amount={prize} size={13} />
              <Text {...bigLetters} style={styles.prizeText}>
                {prize.toLocaleString('en-US')}
              </Text>
            </View>
          </View>
        );
      })}
    </View>
  </View>
);

interface StandingBarProps {
  rank: string;
  children: ReactNode;
}

/** The viewer's own rank. */
export const StandingBar = ({ rank, children }: StandingBarProps) => (
  <View style={[styles.standing, bar]}>
    <View style={styles.fill}>
      <Text {...bigLetters} style={styles.standingLabel}>
        MY STANDING
      </Text>
      <Text {...bigLetters} style={styles.standingRank}>
        {rank}
      </Text>
    </View>
    {children}
  </View>
);

/** A number with its label below. */
export const Figure = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.figure}>
    {children}
    <Text {...bigLetters} style={styles.standingLabel}>
      {label}
    </Text>
  </View>
);

interface BoardMessageProps {
  icon: IconName;
  color?: string;
  title: string;
  text: string;
  children?: ReactNode;
}

export const BoardMessage = ({
  icon,
  color = hues.violet[400],
  title,
  text,
  children,
}: BoardMessageProps) => (
  <View style={styles.message}>
    <Icon name={icon} size={58} color={color} />
    <Text {...bigLetters} style={styles.messageTitle}>
      {title}
    </Text>
    <Text {...bigLetters} style={styles.messageText}>
      {text}
    </Text>
    {children}
  </View>
);
