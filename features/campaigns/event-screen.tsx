// One campaign: its poster, prizes and ranking, and the viewer's own position.

import { useQuery } from '@tanstack/react-query';
import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { ThemePreviewModal } from '@/features/cosmetics/theme-preview-modal';
import { useOwnRecord } from '@/features/users/use-own-record';
import { listOf } from '@/lib/api/json';
import { failureText } from '@/lib/api/server-error';
import { goBackOrParent } from '@/lib/navigation';
import { untilChange } from '@/lib/time/until-change';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { StateBlock } from '@/ui/primitives/state-block';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { eventKey, getEventDetail } from './api';
import { getEventAccent } from './art';
import { boardsOf, textsOfBoard } from './event/board-texts';
import { Hero } from './event/hero';
import { type PrizeTheme, RewardCard } from './event/reward-card';
import { OwnStanding, Standings } from './event/standings';

/** Space at the end of the page, over which the viewer's own rank floats. */
const OWN_STANDING_SPACE = 96;
/** Darkens the campaign's bright colours behind the text. */
const DUSK = down(['rgba(10, 4, 20, 0.12)', 'rgba(10, 4, 20, 0.66) 22%', '#0d0519 48%', '#0a0414']);
const goBack = () => goBackOrParent('/events');
const NOTHING = {};

interface FramePreview {
  title: string;
  /** The frame's key. */
  assetUrl: string;
  days: number | null;
}

export function EventScreen() {
  const { t } = useTranslation('common');
  const { id = '' } = useLocalSearchParams<{ id?: string }>();
  const top = useTopInset();
  const bottom = useBottomInset();
  const [chosen, setChosen] = useState('gifter');
  const [frame, setFrame] = useState<FramePreview | null>(null);
  const [theme, setTheme] = useState<{ theme: PrizeTheme; days: number | null } | null>(null);

  const {
    data: event,
    error,
    isLoading,
    refetch,
  } = useQuery({
    queryKey: eventKey(id),
    queryFn: () => getEventDetail(id),
    enabled: id !== '',
    staleTime: 0,
    refetchInterval: ({ state: { data, dataUpdatedAt } }) =>
      untilChange([data?.startsAt, data?.endsAt], dataUpdatedAt),
  });
  useFocusEffect(
    useCallback(() => {
      if (id) void refetch();
    }, [id, refetch]),
  );
  const { user: own } = useOwnRecord();
  const ownName = own?.displayName || own?.username || 'You';

  const { keys, shown } = boardsOf(event?.boards, chosen);
  const texts = textsOfBoard(shown);
  const board = event?.boards?.[shown];
  const standings = listOf(board?.top);
  const rewards = listOf(event?.rewards?.[shown]);
  const [from, to] = getEventAccent(event);

  const previewFrame = useCallback(
    (title: string, assetUrl: string, days: number | null) => setFrame({ title, assetUrl, days }),
    [],
  );
  const previewTheme = useCallback(
    (prize: PrizeTheme, days: number | null) => setTheme({ theme: prize, days }),
    [],
  );

  return (
    <View style={[styles.screen, gradient(DUSK, down([from, `${to} 30%`, '#0a0414']))]}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop: top + 8, paddingBottom: bottom + OWN_STANDING_SPACE }}
      >
        <Pressable accessibilityLabel={t('back')} hitSlop={8} onPress={goBack} style={styles.back}>
          <Icon name="chevron-back" size={24} />
        </Pressable>
        <View style={styles.part}>
          <Hero event={event} />
        </View>
        {keys.length > 1 && (
          <ScrollableTabs
            tabs={keys.map((key) => ({ key, label: t(textsOfBoard(key).title) }))}
            activeKey={shown}
            onSelect={setChosen}
            style={styles.tabs}
          />
        )}
        <Text style={styles.hint}>{t(texts.hint)}</Text>

        <Text accessibilityRole="header" style={styles.heading}>
          {t('eventRewards')}
        </Text>
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.rewards}>
          {rewards.map((reward) => (
            <RewardCard
              key={reward.fromRank}
              reward={reward}
              assets={event?.assets ?? NOTHING}
              avatarUrl={own?.avatarUrl}
              onPreviewFrame={previewFrame}
              onPreviewTheme={previewTheme}
            />
          ))}
        </ScrollView>
        <View style={styles.part}>
          {isLoading && <ActivityIndicator size="large" color={colors.accent.gold} style={styles.state} />}
          {error ? (
            <StateBlock icon="🎪" title={failureText(error, t('eventLoadError'))}>
              <PrimaryButton variant="secondary" label={t('retry')} onPress={() => void refetch()} />
            </StateBlock>
          ) : (
            board &&
            (standings.length > 0 ? (
              <Standings top={standings} />
            ) : (
              <View style={styles.state}>
                <Text style={styles.emptySign}>🎁</Text>
                <Text style={styles.empty}>{t('eventEmpty')}</Text>
              </View>
            ))
          )}
          <View style={styles.rules}>
            <Text accessibilityRole="header" style={styles.rulesTitle}>
              {t('eventHowItWorks')}
            </Text>
            <Text style={styles.rulesText}>{t(texts.rules ?? texts.hint)}</Text>
          </View>
          <Text style={styles.fine}>{t('eventFine')}</Text>
        </View>
      </ScrollView>
      {board?.me && (
        <OwnStanding
          me={board.me}
          name={ownName}
          avatarUrl={own?.avatarUrl}
          avatarFrame={own?.avatarFrame}
          bottom={Math.max(12, bottom + 4)}
        />
      )}
      {frame && (
        <CosmeticPreviewModal
          visible
          item={{
            type: 'frame',
            title: frame.title,
            assetUrl: frame.assetUrl,
            description:
              frame.days === null ? t('eventPermanent') : t('halloweenDaysShort', { count: frame.days }),
          }}
          avatarUrl={own?.avatarUrl}
          displayName={ownName}
          onClose={() => setFrame(null)}
        />
      )}
      <ThemePreviewModal theme={theme?.theme} days={theme?.days} onClose={() => setTheme(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#0a0414' },
  back: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    marginStart: 12,
    marginBottom: 8,
    borderRadius: 19,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  part: { paddingHorizontal: 14 },
  tabs: { alignSelf: 'center', maxWidth: '92%', marginTop: 14 },
  hint: {
    marginTop: 12,
    paddingHorizontal: 22,
    color: 'rgba(255, 255, 255, 0.82)',
    fontSize: 12.5,
    lineHeight: 18,
    textAlign: 'center',
  },
  heading: {
    marginTop: 14,
    marginBottom: 8,
    paddingHorizontal: 16,
    color: hues.gold[300],
    fontFamily: fonts.displayExtraBold,
    fontSize: 19,
    lineHeight: 26,
  },
  rewards: { gap: 10, paddingHorizontal: 14, paddingBottom: 6 },
  state: { alignItems: 'center', gap: 14, paddingVertical: 34, paddingHorizontal: 20 },
  emptySign: { fontSize: 44, lineHeight: 56 },
  empty: { color: hues.lilac[200], fontSize: 14, lineHeight: 20, textAlign: 'center' },
  rules: {
    marginTop: 10,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  rulesTitle: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  rulesText: { marginTop: 4, color: hues.lilac[300], fontSize: 13, lineHeight: 19 },
  fine: {
    marginTop: 12,
    marginBottom: 14,
    color: '#9d90bd',
    fontSize: 11.5,
    lineHeight: 16,
    textAlign: 'center',
  },
});
