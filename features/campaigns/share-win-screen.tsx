// Users win prizes for posts about Tavrio on other platforms: submit a link, follow its review, see the ranking.

import { useQuery, useQueryClient } from '@tanstack/react-query';
import { Image } from 'expo-image';
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { SharePlatform } from '@/shared/wire/share-promo';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { BackButton } from '@/ui/primitives/back-button';
import { Loaded } from '@/ui/primitives/loaded';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import {
  getMyShareSubmissions,
  getSharePromoLeaderboard,
  getSharePromoStatus,
  submitSharePost,
} from './share-promo';
import { Leaderboard } from './share-win/leaderboard';
import { PlatformLogo } from './share-win/platform-logo';
import { Prizes } from './share-win/prizes';
import { styles as shared } from './share-win/styles';
import { Submissions } from './share-win/submissions';

/**
 * The buttons of the form follow this order. Each value is both sent with the request and shown as
 * the label with its first letter raised, so 'youtube' reads "Youtube".
 */
const PLATFORMS: SharePlatform[] = ['instagram', 'facebook', 'youtube'];
/**
 * The lines are joined into one string, because the card shows the rules in a single Text and
 * needs a line break between them.
 */
const RULES = [
  '1. Create a video or reel about Tavrio on Instagram, Facebook, or YouTube.',
  '2. Submit your link below.',
  '3. Admins review and record verified views.',
  '4. Top 10 creators win huge Gold prizes, exclusive frames, and room themes! All creators with approved posts get participation rewards.',
].join('\n');

/**
 * The three queries belong to the screen and not to the tabs, so changing tabs mounts other
 * content but keeps the loaded data. The form appears only while the phase is 'active', whereas
 * the figures and tabs stay in every phase.
 */
export function ShareWinScreen() {
  const { t } = useTranslation('common');
  const client = useQueryClient();
  const top = useTopInset(16);
  const bottom = useBottomInset(24);
  // Only the content of the chosen tab is mounted. The keys must match those given to Tabs below.
  const [tab, setTab] = useState<'leaderboard' | 'submissions' | 'rewards'>('leaderboard');
  // The draft is kept here, because the form unmounts when the promotion ends.
  const [draft, setDraft] = useState<Draft>({ platform: 'instagram', link: '' });

  // The answer decides two things: which badge lies on the banner and whether the form is shown.
  // The stale time of 30 seconds lets a quick return reuse the cache on mount, but it does not
  // hold back the refetch on focus below.
  const status = useQuery({
    queryKey: APP_QUERY_KEYS.catalog.sharePromo('status'),
    queryFn: getSharePromoStatus,
    staleTime: 30_000,
  });
  // One answer feeds two places, the leaderboard tab and the row of the user's own figures, so it
  // is needed even while another tab is open.
  const board = useQuery({
    queryKey: APP_QUERY_KEYS.catalog.sharePromo('leaderboard'),
    queryFn: getSharePromoLeaderboard,
    staleTime: 30_000,
  });
  // These count as stale after 15 seconds, half the time of the other two queries.
  const mine = useQuery({
    queryKey: APP_QUERY_KEYS.catalog.sharePromo('my-submissions'),
    queryFn: getMyShareSubmissions,
    staleTime: 15_000,
  });
  // Runs whenever the screen gains focus, and refetches even data that is not stale yet. The key
  // without a part has to be a prefix of the three keys above, since React Query matches by
  // prefix. useCallback keeps the function the same between renders; without it each render would
  // start another refetch. The void matters too, because the effect's return value is taken as its
  // cleanup function, and a promise is not one.
  useFocusEffect(
    useCallback(
      () => void client.refetchQueries({ queryKey: APP_QUERY_KEYS.catalog.sharePromo(), type: 'active' }),
      [client],
    ),
  );

  // This is false while the status is loading or after it failed, as well as in any other phase.
  // That is why the badge also waits for status.data: otherwise it would say "ended" before the
  // answer is known.
  const isActive = status.data?.phase === 'active';
  // The defaults stand in for fields that are undefined, and the empty object for a board that has
  // not arrived. myRank gets no default, since a user may have no rank.
  const { myRank, myScore = 0, myApprovedCount = 0 } = board.data ?? {};
  // A dash means "not known", which differs from zero. Before the board arrives all three show a
  // dash; a loaded board without myScore shows a formatted 0. The rank has its own test: 7 becomes
  // "#7", and a missing rank or 0 stays a dash.
  const stats = [
    [t('shareWinMyRank'), myRank ? `#${myRank}` : '—'],
    [t('shareWinVerifiedViews'), board.data ? formatNumber(myScore) : '—'],
    [t('shareWinApprovedPosts'), board.data ? String(myApprovedCount) : '—'],
  ];

  // The setting "handled" for taps lets a button react while the keyboard is open; by default the
  // first tap would only close the keyboard. The bar lies outside the scroll view, so the way back
  // stays in sight.
  return (
    <View style={styles.screen}>
      <View style={[styles.bar, { paddingTop: top + 4 }]}>
        <BackButton label={t('back')} onPress={() => goBackOrParent('/(tabs)')} />
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {t('shareWinTitle')}
        </Text>
      </View>
      <KeyboardAwareScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingBottom: bottom }}
      >
        <View style={styles.banner}>
          <Image
            source={require('@/assets/banners/share_win_header.png')}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
          />
          <View style={styles.shade} />
          {status.data && (
            <View style={[styles.badge, isActive && styles.activeBadge]}>
              <View style={[styles.dot, isActive && styles.activeDot]} />
              <Text style={styles.badgeText}>{isActive ? t('shareWinActive') : t('shareWinEnded')}</Text>
            </View>
          )}
        </View>
        <View style={styles.parts}>
          <View style={shared.card}>
            <View style={styles.rules}>
              <Icon name="sparkles" size={20} color={colors.accent.gold} />
              <Text accessibilityRole="header" style={[shared.heading, styles.rulesTitle]}>
                {t('shareWinRules')}
              </Text>
            </View>
            <Text style={shared.text}>{RULES}</Text>
          </View>
          <Loaded of={status} isSmall waiting={null}>
            {isActive && <SubmitCard draft={draft} onChange={setDraft} />}
          </Loaded>
          <View style={styles.stats}>
            {stats.map(([label, value]) => (
              <View key={label} style={styles.stat}>
                <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.6} style={styles.statValue}>
                  {value}
                </Text>
                <Text numberOfLines={1} style={styles.statLabel}>
                  {label}
                </Text>
              </View>
            ))}
          </View>
          <Tabs
            isUneven
            tabs={[
              { key: 'leaderboard', label: t('shareWinLeaderboard') },
              { key: 'submissions', label: t('shareWinMySubmissions') },
              { key: 'rewards', label: t('shareWinRewards') },
            ]}
            activeKey={tab}
            onSelect={setTab}
          />
          {tab === 'leaderboard' && <Leaderboard of={board} />}
          {tab === 'submissions' && <Submissions of={mine} />}
          {tab === 'rewards' && <Prizes />}
        </View>
      </KeyboardAwareScrollView>
    </View>
  );
}

/**
 * What the user has entered but not yet sent. ShareWinScreen owns it and SubmitCard only asks for
 * changes.
 */
interface Draft {
  platform: SharePlatform;
  /**
   * The text exactly as typed, with any spaces around it; it is trimmed only for sending.
   */
  link: string;
}

/**
 * A controlled form without state of its own. Each change hands a whole new draft to onChange, so
 * the handler for one field must pass the other field along or it would be lost.
 */
function SubmitCard({ draft, onChange }: { draft: Draft; onChange: (draft: Draft) => void }) {
  const { t } = useTranslation('common');
  const { platform, link } = draft;
  // A field with nothing but spaces becomes an empty string here and counts as empty in submit.
  // The input below still shows link, so spaces do not vanish under the user's fingers.
  const url = link.trim();
  // The request closes over the platform and trimmed address of this render. The key in changes is
  // the same one, without a part, that the screen uses for its refetch on focus, so it stands for
  // all data of the promotion and not just the list of submissions.
  const { busy, run } = useDeed(() => submitSharePost({ platform, url }), {
    changes: [APP_QUERY_KEYS.catalog.sharePromo()],
    failure: [t('shareWinNotSent'), t('shareWinNotSentDesc')],
    // Only the link is cleared. The platform stays chosen, so a second post from the same place
    // needs just a new link.
    onDone() {
      onChange({ platform, link: '' });
      AppAlert.alert(t('success'), t('shareWinSent'));
    },
  });
  // The button stays enabled for an empty field, so that a press can explain what is lacking. Any
  // text that is not empty goes on to the request.
  const submit = () => {
    if (url) void run();
    else AppAlert.alert(t('shareWinLinkNeeded'), t('shareWinLinkNeededDesc'));
  };

  // The choices act as radio buttons, so each reports through checked whether it is the chosen
  // one; colour alone would not reach a screen reader. While a request runs, busy both shows the
  // loading state and disables the button, which keeps a second press from sending the post again.
  return (
    <View style={[shared.card, styles.submit]}>
      <Text accessibilityRole="header" style={shared.heading}>
        {t('shareWinSubmitTitle')}
      </Text>
      <Text style={shared.text}>{t('shareWinSubmitDesc')}</Text>
      <View accessibilityRole="radiogroup" style={styles.platforms}>
        {PLATFORMS.map((name) => (
          <Pressable
            key={name}
            accessibilityRole="radio"
            accessibilityState={{ checked: name === platform }}
            onPress={() => onChange({ platform: name, link })}
            style={[styles.platform, name === platform && styles.chosen]}
          >
            <PlatformLogo platform={name} size={22} />
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.75}
              style={[styles.platformText, name === platform && styles.chosenText]}
            >
              {name[0]?.toUpperCase() + name.slice(1)}
            </Text>
          </Pressable>
        ))}
      </View>
      <TextInput
        accessibilityLabel={t('shareWinUrlPlaceholder')}
        placeholder={t('shareWinUrlPlaceholder')}
        placeholderTextColor="#8275a3"
        selectionColor={colors.accent.gold}
        value={link}
        onChangeText={(text) => onChange({ platform, link: text })}
        autoCapitalize="none"
        autoCorrect={false}
        keyboardType="url"
        style={styles.field}
      />
      <ZefaGoldButton
        title={t('shareWinSubmitBtn')}
        icon="paper-plane"
        loading={busy}
        disabled={busy}
        onPress={submit}
      />
    </View>
  );
}

/**
 * The styles activeBadge, activeDot, chosen and chosenText hold only what differs from their base
 * style, and must come after it in a style array to win. A flexBasis of 0 with equal growth gives
 * the platforms the same width, however long their names are. The shade covers the lowest 80 of
 * the banner's 180 points, fading from transparent into a dark colour.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, ...gradient(down(['#140a3c', '#0d0624 45%', '#080314'])) },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 14, paddingBottom: 10 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 20, lineHeight: 28 },
  banner: { width: '100%', height: 180, overflow: 'hidden' },
  shade: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 80,
    ...gradient(down(['rgba(13, 6, 36, 0)', '#110836'])),
  },
  badge: {
    position: 'absolute',
    top: 12,
    right: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.25)',
    backgroundColor: 'rgba(10, 4, 22, 0.75)',
  },
  activeBadge: { borderColor: 'rgba(61, 220, 132, 0.7)' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.text.faint },
  activeDot: { backgroundColor: colors.status.success, boxShadow: '0px 0px 8px #3ddc84' },
  badgeText: { color: hues.white, fontSize: 12, lineHeight: 17, fontWeight: '800' },
  parts: { gap: 12, paddingHorizontal: 14, paddingTop: 4 },
  rules: { flexDirection: 'row', gap: 9 },
  rulesTitle: { flex: 1, fontSize: 14.5, lineHeight: 21 },
  submit: { borderColor: 'rgba(255, 200, 77, 0.45)' },
  platforms: { flexDirection: 'row', gap: 8 },
  platform: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    minHeight: 56,
    paddingHorizontal: 4,
    borderRadius: 13,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.14)' },
  platformText: { flexShrink: 1, color: hues.lilac[400], fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  chosenText: { color: hues.gold[300] },
  field: {
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(8, 3, 20, 0.55)',
    color: hues.white,
    fontSize: 14,
  },
  stats: { flexDirection: 'row', gap: 9 },
  stat: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 11,
    paddingHorizontal: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(143, 196, 255, 0.2)',
    backgroundColor: 'rgba(91, 43, 217, 0.18)',
  },
  statValue: { color: hues.gold[500], fontFamily: fonts.displayExtraBold, fontSize: 19, lineHeight: 26 },
  statLabel: { color: '#a99bc9', fontSize: 11, lineHeight: 15 },
});
