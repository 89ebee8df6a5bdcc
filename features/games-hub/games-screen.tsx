/*
 * Renders the games tab: a header, a scrolling page of game cards and, above them, at most one
 * opened game, search or leaderboard. Most buttons only put an `Opened` value into state, which
 * `Open` turns into the component to mount; closing sets it back to null. Blind dates and playing
 * Ludo with friends go to routes of their own instead. The screen also follows the match store and
 * its own focus, so that what was opened here does not cover another screen.
 */
import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import { useGameMatchStore } from '@/features/matching/game-match.store';
import { usePausedGames } from '@/features/start-up/use-paused-games';
import { useFramesDrawn } from '@/hooks/use-frames-drawn';
import { useFreshOnReturn } from '@/hooks/use-fresh-on-return';
import { useWallet, WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { tapFirmly } from '@/lib/platform/haptics';
import { AppBackground } from '@/ui/app-background';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { useScreenFocus } from '@/ui/use-active';
import { CasualLeaderboard, LuckyLeaderboard, luckyGames, MatchLauncher } from './lazy-modals';
import { HeroCard } from './tab/hero-card';
import {
  BLIND_DATE,
  CASUAL_GAMES,
  LUCKY_CARDS,
  type LuckyGameId,
  type MatchGameId,
  TEEN_PATTI,
} from './tab/lists';
import { LuckyGameCard } from './tab/lucky-game-card';
import { OwnMatch } from './tab/own-match';
import { QuickMatchCard } from './tab/quick-match-card';
import { SectionHeader } from './tab/section-header';
import { tabStyles } from './tab/styles';
import { TabHeader } from './tab/tab-header';

/** Height of the floating tab bar, with some space above it. */
const TAB_BAR = 85;

/** What is open above the tab. There is only one at a time, and it mounts anew each time. */
type Opened =
  | { what: 'game'; id: LuckyGameId }
  | { what: 'match'; game: MatchGameId }
  | { what: 'casual-ranks'; game?: MatchGameId }
  | { what: 'lucky-ranks' };

/** The games tab. */
export default function GamesScreen() {
  const { t } = useTranslation('games');
  const { goldCoins } = useWallet();
  useFreshOnReturn(WALLET_QUERY_KEY);
  const { scale, s, width } = useScale();
  // Becomes the page's bottom padding. Without it, the last card would end beneath the floating
  // tab bar.
  const bottom = useBottomInset() + TAB_BAR;
  // Ids of lucky games to leave out of the grid. The other sections do not consult it.
  const pausedGames = usePausedGames();
  // Lets `OwnMatch` bring the page back to the top when it appears. It is the first item, so a
  // user who had scrolled down would otherwise miss it.
  const page = useRef<ScrollView>(null);
  // One value instead of a flag for each modal, so two can't be open together.
  const [opened, setOpened] = useState<Opened | null>(null);
  // Subscribing directly avoids a render for each change in the store. Only the step from 'found'
  // to 'ready' closes what is open: later changes while the status stays 'ready' have 'ready' as
  // `before.status` and do nothing. The effect returns the unsubscribe function, which ends the
  // listening on unmount.
  useEffect(
    () =>
      useGameMatchStore.subscribe(({ status }, before) => {
        // The match opens another screen. What was opened while waiting must not cover the tab afterwards.
        if (status === 'ready' && before.status === 'found') setOpened(null);
      }),
    [],
  );
  // Losing focus unmounts `Open` but leaves `opened` as it is, so anything not closed by then
  // mounts afresh when the user returns.
  const isInFront = useScreenFocus();
  // Renders in several frames from top to bottom, so that the visible part appears first.
  const drawn = useFramesDrawn(2);
  const styles = tabStyles(scale);

  // Shared by the quick match, Teen Patti and the casual games. It opens the search for opponents,
  // not the game itself.
  const startMatching = (game: MatchGameId) => {
    tapFirmly();
    setOpened({ what: 'match', game });
  };
  // Slightly less than a third, so that rounding never pushes the last card into the next row.
  const cardWidth = Math.floor((width - 2 * s(16) - 2 * s(8) - 1.5) / 3);

  // With a width of 390 and a scale of 1, `cardWidth` is 340.5 / 3 = 113.5, rounded down to 113.
  // Three cards and two gaps of 8 then take 355 of the 358 between the side margins.
  return (
    <AppBackground>
      <TabHeader
        goldCoins={goldCoins}
        onOpenCasualRanks={() => setOpened({ what: 'casual-ranks' })}
        onOpenLuckyRanks={() => setOpened({ what: 'lucky-ranks' })}
      />
      <ScrollView
        ref={page}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.page, { paddingBottom: bottom }]}
      >
        <OwnMatch onAppear={() => page.current?.scrollTo({ y: 0 })} />
        <QuickMatchCard onStart={startMatching} />

        {drawn > 0 && (
          <>
            <SectionHeader title="LUCKY GAMES" subtitle="Spin, Guess & Win Gold" />
            <View style={styles.grid}>
              {LUCKY_CARDS.filter(({ id }) => !pausedGames.has(id)).map((card) => (
                <LuckyGameCard
                  key={card.id}
                  card={card}
                  width={cardWidth}
                  onPress={() => setOpened({ what: 'game', id: card.id })}
                />
              ))}
            </View>
          </>
        )}
        {drawn > 1 && (
          <>
            <SectionHeader
              title="TABLE & CARD GAMES"
              subtitle="Classic 3-Card Table Clash & High-Stakes Showdown"
            />
            <HeroCard
              hero={TEEN_PATTI}
              play="PLAY TEEN PATTI NOW 🎴"
              playLabel="Play Teen Patti"
              onPlay={() => startMatching('teen-patti')}
            />

            <SectionHeader title="LOVE GAMES" subtitle="Mystery 1v1 voice dates & romantic connections" />
            <HeroCard
              hero={BLIND_DATE}
              play="ENTER DATES 💖"
              playLabel="Enter Blind Date"
              playIcon="heart"
              onPlay={() => {
                // This card does not pass through `startMatching`, so it has to trigger the haptic
                // tap itself.
                tapFirmly();
                router.push('/blind-date');
              }}
            />

            <SectionHeader title="CASUAL GAMES" subtitle="Play with voice room members & win Coins" />
            {CASUAL_GAMES.map((game) => (
              <HeroCard
                key={game.id}
                hero={game}
                play={`PLAY ${game.short ?? game.title.split(' ')[0]} NOW`}
                playIcon="arrow-forward"
                onPlay={() => startMatching(game.id)}
                more={
                  game.id === 'ludo'
                    ? { label: t('playWithFriends'), onPress: () => router.push('/ludo') }
                    : undefined
                }
                onOpenRanks={
                  game.hasRanks ? () => setOpened({ what: 'casual-ranks', game: game.id }) : undefined
                }
              />
            ))}
          </>
        )}
      </ScrollView>
      {/* Hidden when a match or a date opens another screen, which it would cover. */}
      {opened && isInFront && (
        <Open opened={opened} walletCoins={goldCoins} onClose={() => setOpened(null)} />
      )}
    </AppBackground>
  );
}

interface OpenProps {
  opened: Opened;
  /**
   * Only the lucky games receive it; the search and the leaderboards do without.
   */
  walletCoins?: number;
  onClose: () => void;
}

/**
 * Each case narrows `opened`, which gives access to the fields of that kind. A new kind in
 * `Opened` needs a case here, or nothing would appear for it. `visible` is constantly true,
 * because mounting and unmounting do the opening and closing.
 */
function Open({ opened, walletCoins, onClose }: OpenProps) {
  switch (opened.what) {
    case 'game': {
      // JSX needs a capitalised name for a component held in a variable. The table is built once,
      // so the type stays the same between renders and the game keeps its state.
      const Game = luckyGames[opened.id];
      return <Game visible walletCoins={walletCoins} onClose={onClose} />;
    }
    case 'match':
      return <MatchLauncher visible gameType={opened.game} onClose={onClose} />;
    case 'casual-ranks':
      // Opened from the header, `game` is undefined and the board uses its own default; opened
      // from a card, it starts on that card's game.
      return <CasualLeaderboard visible initialGame={opened.game} onClose={onClose} />;
    case 'lucky-ranks':
      return <LuckyLeaderboard visible onClose={onClose} />;
  }
}
