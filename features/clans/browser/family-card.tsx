/*
 * Draws one family as a card in the browser's list: its place and tag, then crest, name and motto
 * beside a button, then a row of figures. The place alone decides the look, as the first three get
 * a medal whose color tints the whole card. The card keeps no state and sends nothing. Whether the
 * button offers to join or shows a pending application comes in through the props, and a tap hands
 * the family back to the list.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { FamilyRecord } from '@/shared/wire/family';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { MAX_MEMBERS } from '../hub/hero';
import { plainName, USUAL_MOTTO } from '../parts/family-name';

/**
 * Ordered by place, first to third. The card appends two hex digits for the opacity to these
 * colors, so each must be written as # and six digits; a named color or rgba() would give an
 * invalid value.
 */
const MEDALS = [
  { mark: '👑 #1', color: hues.gold.pure },
  { mark: '🥈 #2', color: hues.slate[300] },
  { mark: '🥉 #3', color: hues.orange[500] },
];

interface FamilyCardProps {
  family: FamilyRecord;
  /** Position in the shown list, starting at 1. */
  place: number;
  /** Whether the viewer has a pending application to the family. */
  isApplied: boolean;
  /**
   * Disables the button, which looks the same meanwhile. The rest of the card doesn't change.
   */
  isBusy: boolean;
  /**
   * Receives the family, so the list can pass one function to all cards instead of a new closure
   * for each, which would defeat memo.
   */
  onPress: (family: FamilyRecord) => void;
}

/**
 * The list gets a new extraData array whenever the browser renders, for example on each letter
 * typed into the search field. Thanks to memo, a card whose props are all the same is skipped
 * then.
 */
export const FamilyCard = memo(function FamilyCard({
  family,
  place,
  isApplied,
  isBusy,
  onPress,
}: FamilyCardProps) {
  const { t } = useTranslation('clans');
  // Undefined from the fourth place on. Place 1 reads index 0 and gets the crown; place 4 reads
  // index 3, finds nothing, and so shows "#4" in purple on the plain card.
  const medal = MEDALS[place - 1];
  // Used at several strengths by way of the appended digits: 99 is 153 of 255, or 60 percent, for
  // the card's border, and 2e is 46 of 255, about 18 percent, for its background.
  const color = medal?.color ?? hues.purple[500];
  // Serves the title, the avatar and the button's spoken label, so a screen reader names the
  // family just as the card does.
  const name = plainName(family.name);
  return (
    <View
      style={[
        styles.card,
        medal && {
          borderColor: `${color}99`,
          ...gradient(diagonal([`${color}2e`, 'rgba(38, 20, 78, 0.6)'])),
        },
      ]}
    >
      <View style={styles.row}>
        <Text style={[styles.place, { color, borderColor: `${color}66`, backgroundColor: `${color}1f` }]}>
          {medal?.mark ?? `#${place}`}
        </Text>
        {!!family.tag && <Text numberOfLines={1} style={styles.tag}>{`🛡️ [${family.tag}]`}</Text>}
      </View>
      <View style={styles.middle}>
        <View style={[styles.crest, { borderColor: color, boxShadow: `0px 0px 14px ${color}59` }]}>
          <Avatar uri={family.avatarUrl} label={name} size={48} />
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text numberOfLines={1} style={styles.motto}>
            {family.description || USUAL_MOTTO}
          </Text>
        </View>
        <Pressable
          accessibilityLabel={`${t(isApplied ? 'applied' : 'join')}: ${name}`}
          disabled={isBusy}
          hitSlop={6}
          onPress={() => onPress(family)}
          style={[styles.button, isApplied ? styles.applied : styles.join]}
        >
          <Text numberOfLines={1} style={styles.buttonText}>
            {t(isApplied ? 'applied' : 'join')}
          </Text>
          <Icon name={isApplied ? 'checkmark' : 'arrow-forward'} size={14} color={hues.white} />
        </Pressable>
      </View>
      <View style={styles.stats}>
        <Stat text={`Lv.${family.clanLevel}`} />
        <Stat icon="people" text={`${family.memberCount}/${MAX_MEMBERS} ${t('members')}`} />
        <Stat icon="star" text={`${formatNumber(family.clanXP || 0)} XP`} />
      </View>
    </View>
  );
});

/**
 * The level has no icon and is text alone. The star is gold, and other icons are violet.
 */
const Stat = ({ icon, text }: { icon?: IconName; text: string }) => (
  <View style={styles.stat}>
    {icon && <Icon name={icon} size={11} color={icon === 'star' ? colors.accent.gold : hues.violet[300]} />}
    <Text numberOfLines={1} style={styles.statText}>
      {text}
    </Text>
  </View>
);

/**
 * Medal colors are merged after `card` and so replace its border color. The crest is a circle: an
 * avatar of 48 with padding of 1.5 and a border of 2 on each side makes 55, and the radius of 28
 * is just over half of that. Whoever resizes the avatar must adjust the radius, too. The button's
 * 19 is half its height of 38 in the same way.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    marginBottom: 12,
    padding: 13,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(196, 160, 255, 0.16)',
    backgroundColor: 'rgba(88, 52, 160, 0.22)',
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  place: {
    paddingHorizontal: 9,
    borderRadius: 10,
    borderWidth: 1,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 20,
    fontWeight: '900',
  },
  tag: { flexShrink: 1, color: hues.violet[300], fontSize: 12, lineHeight: 18, fontWeight: '800' },
  middle: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  crest: { borderRadius: 28, borderWidth: 2, padding: 1.5 },
  texts: { flex: 1 },
  name: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 25 },
  motto: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 38,
    paddingHorizontal: 14,
    borderRadius: 19,
  },
  join: {
    ...gradient(diagonal([hues.violet[500], hues.pink[500]])),
    boxShadow: '0px 3px 12px rgba(236, 72, 153, 0.4)',
  },
  applied: {
    borderWidth: 1,
    borderColor: 'rgba(74, 222, 128, 0.5)',
    backgroundColor: 'rgba(74, 222, 128, 0.18)',
  },
  buttonText: { color: hues.white, fontSize: 13, lineHeight: 19, fontWeight: '800' },
  stats: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  stat: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    flexShrink: 1,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  statText: { flexShrink: 1, color: '#ddd2f7', fontSize: 11, lineHeight: 16, fontWeight: '700' },
});
