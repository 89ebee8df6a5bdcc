/*
 * Draws the banner at the top of the family's page: crest, name, tag and motto, and below them
 * pills for the level, the member count and the viewer's role. The data comes in through props,
 * and the only state is whether the help about XP is open, which the level pill switches on.
 * Editing isn't done here: the button, shown to leaders only, calls `onEdit` and the parent opens
 * the settings.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { FamilyRecord, FamilyRole } from '@/shared/wire/family';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { plainName, USUAL_MOTTO } from '../parts/family-name';

/**
 * Only the second number of the member pill in this component, as in '37 / 100 Members'; nothing
 * here stops a larger count from being shown.
 */
export const MAX_MEMBERS = 100;

/**
 * Indexed directly with the viewer's role, so each `FamilyRole` needs a label. An 'officer' is
 * called Co-Leader on the screen.
 */
const ROLES = { leader: '👑 Leader', officer: '🛡️ Co-Leader', member: '⭐ Member' } as const;

interface HeroProps {
  family: FamilyRecord;
  /**
   * Separate from `family`, because the parent prefers the length of the loaded member list to the
   * count in the record. If 12 members are loaded and the record still says 11, the pill shows 12.
   */
  memberCount: number;
  /**
   * The viewer's own role in this family, which also decides whether the edit button is there.
   */
  role: FamilyRole;
  onEdit: () => void;
}

/** The family's banner: its crest, name and figures. */
export function Hero({ family, memberCount, role, onEdit }: HeroProps) {
  const { t } = useTranslation('clans');
  const [isXpHelpOpen, setXpHelpOpen] = useState(false);
  // `||` turns a level of 0 into 1, just like a missing one, so the lowest text is 'Lv.1'. The
  // pill and its accessibility value share this string, so that a screen reader announces the
  // level that is shown.
  const level = `Lv.${family.clanLevel || 1}`;
  // `!!` matters for the tag: React Native doesn't allow a bare string outside a `Text`, and an
  // empty tag would otherwise be rendered as one. An empty description falls back to the usual
  // motto. The small buttons get a larger touch area from `hitSlop`: the edit button is at least
  // 26 high and gains 10 above and below, which makes 46, and the level pill reaches the same with
  // 30 and twice 8.
  return (
    <View style={styles.banner}>
      <View style={styles.light} />
      <View style={styles.top}>
        <View style={styles.crest}>
          <Avatar uri={family.avatarUrl} label={plainName(family.name)} size={56} />
          <Text allowFontScaling={false} style={styles.crown}>
            👑
          </Text>
        </View>
        <View style={styles.texts}>
          <View style={styles.titleRow}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
              {family.name}
            </Text>
            {!!family.tag && (
              <Text numberOfLines={1} style={styles.tag}>
                {`[${family.tag}]`}
              </Text>
            )}
          </View>
          <View style={styles.titleRow}>
            <Text numberOfLines={1} style={styles.motto}>
              {family.description || USUAL_MOTTO}
            </Text>
            {role === 'leader' && (
              <Pressable accessibilityLabel={t('EditClan')} hitSlop={10} onPress={onEdit} style={styles.edit}>
                <Text numberOfLines={1} style={styles.editText}>
                  {t('EditClan')}
                </Text>
              </Pressable>
            )}
          </View>
        </View>
      </View>
      <View style={styles.pills}>
        <Pressable
          accessibilityLabel="Family XP rules"
          accessibilityValue={{ text: level }}
          hitSlop={8}
          onPress={() => setXpHelpOpen(true)}
          style={[styles.pill, styles.level]}
        >
          <Icon name="star" size={12} color={hues.brown[700]} />
          <Text numberOfLines={1} style={styles.levelText}>
            {level}
          </Text>
        </Pressable>
        <View style={[styles.pill, styles.grow]}>
          <Icon name="people" size={13} color={hues.violet[300]} />
          <Text numberOfLines={1} style={styles.pillText}>
            {`${memberCount} / ${MAX_MEMBERS} Members`}
          </Text>
        </View>
        <View style={styles.pill}>
          <Text numberOfLines={1} style={styles.pillText}>
            {ROLES[role]}
          </Text>
        </View>
      </View>
      <InfoHelpModal
        visible={isXpHelpOpen}
        onClose={() => setXpHelpOpen(false)}
        title={t('family_xp_explainer_title')}
        subtitle={t('family_xp_explainer_subtitle')}
        badge="RULES"
        sections={[
          {
            icon: 'star',
            iconColor: colors.accent.gold,
            title: t('family_xp_explainer_title'),
            description: t('family_xp_explainer_body'),
          },
        ]}
      />
    </View>
  );
}

/**
 * The glow is the shadow of a dot of 4 by 4, drawn first to lie behind the content and clipped by
 * the banner's `overflow`. The crest is 56 plus twice 3 of padding, so 62 wide, and a radius of 34
 * is more than half of that, which makes it round. The name may shrink and the tag may not, so a
 * long name is cut off while the tag stays whole. `start` and `end` swap sides in right-to-left
 * languages.
 */
const styles = StyleSheet.create({
  banner: {
    gap: 12,
    marginHorizontal: 14,
    padding: 14,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.42)',
    overflow: 'hidden',
    ...gradient(diagonal([hues.violet[900], hues.violet[950], '#190838'])),
    boxShadow: '0px 8px 24px rgba(124, 58, 237, 0.35)',
  },
  light: {
    position: 'absolute',
    top: 42,
    start: 40,
    width: 4,
    height: 4,
    boxShadow: '0px 0px 70px 42px rgba(255, 190, 70, 0.32)',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  crest: {
    borderRadius: 34,
    padding: 3,
    ...gradient(diagonal([hues.gold[100], hues.gold[700], '#a15c06', hues.amber[200]])),
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.55)',
  },
  crown: {
    position: 'absolute',
    top: -12,
    end: -7,
    fontSize: 20,
    lineHeight: 26,
    transform: [{ rotate: '18deg' }],
  },
  texts: { flex: 1, gap: 1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  name: {
    flexShrink: 1,
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 20,
    lineHeight: 29,
  },
  tag: {
    flexShrink: 0,
    paddingHorizontal: 7,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.6)',
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
    overflow: 'hidden',
    color: colors.accent.gold,
    fontSize: 11,
    lineHeight: 18,
    fontWeight: '800',
  },
  motto: { flex: 1, color: '#cdbdf2', fontSize: 12.5, lineHeight: 18 },
  edit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: 116,
    minHeight: 26,
    paddingHorizontal: 9,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    backgroundColor: 'rgba(10, 4, 32, 0.4)',
  },
  editText: { flexShrink: 1, color: '#ffe3a0', fontSize: 11, lineHeight: 16, fontWeight: '700' },
  pills: { flexDirection: 'row', gap: 7 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 30,
    paddingHorizontal: 7,
    borderRadius: 15,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  grow: { flex: 1 },
  level: gradient(diagonal([hues.amber[200], '#f5a800'])),
  levelText: { color: hues.brown[700], fontSize: 12.5, lineHeight: 17, fontWeight: '900' },
  pillText: { flexShrink: 1, color: '#ece4ff', fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
