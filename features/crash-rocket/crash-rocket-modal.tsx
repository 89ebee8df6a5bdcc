import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LuckyLeaderboardModal } from '@/features/games-hub/lucky-leaderboard-modal';
import { GameErrorBoundary } from '@/features/minigames/game-error-boundary';
import { RoundBetHistorySheet, type TileLook, useCanvasLayout } from '@/features/minigames/round-game-parts';
import { AppModal } from '@/ui/app-modal';
import { leftToRight } from '@/ui/identity/left-to-right';
import { perScale } from '@/ui/per-scale';
import { useBottomInset } from '@/ui/safe-insets';
import { BurstHistory } from './header/burst-history';
import { CrashRocketInfoModal } from './header/crash-rocket-info-modal';
import { Header, type HeaderSheet } from './header/header';
import { GAME, NAME } from './round/rocket-rounds';
import { useRocket } from './round/use-rocket';
import { Arena } from './scene/arena';
import { CelebrationDialog } from './tray/celebration-dialog';
import { Tray } from './tray/tray';

const ROCKET: TileLook = {
  name: NAME,
  glyph: '🚀',
  art: require('@/assets/games/crash_rocket/rocket_flying_compact.webp'),
};
const resolveTile = () => ROCKET;

interface CrashRocketModalProps {
  visible: boolean;
  walletCoins?: number;
  onClose: () => void;
}

/** A crash game: whoever cashes out before the rocket bursts is paid. */
export const CrashRocketModal = memo(({ visible, walletCoins, onClose }: CrashRocketModalProps) => (
  <AppModal
    visible={visible}
    onClose={onClose}
    animationType="slide"
    backdropColor="rgba(0, 0, 0, 0.75)"
    accessibilityLabel="Close game"
    contentStyle={styles.place}
  >
    <GameErrorBoundary gameName={NAME} onDismiss={onClose}>
      <Game walletCoins={walletCoins} onClose={onClose} />
    </GameErrorBoundary>
  </AppModal>
));

function Game({ walletCoins, onClose }: Omit<CrashRocketModalProps, 'visible'>) {
  const layout = useCanvasLayout();
  const rocket = useRocket(walletCoins);
  const [sheet, setSheet] = useState<HeaderSheet | null>(null);
  const inset = useBottomInset();
  const { state } = rocket;
  const { roundId, confirmedBet, phase } = state;
  const { modalWidth, modalHeight, modalScale } = layout;
  const closeSheet = () => setSheet(null);
  return (
    <View
      style={[stylesFor(modalScale).card, leftToRight, { width: modalWidth, height: modalHeight + inset }]}
    >
      <Image
        source={require('@/assets/games/crash_rocket/rocket_bg.webp')}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient
        colors={['rgba(26, 11, 74, 0.2)', 'rgba(13, 5, 48, 0.75)']}
        style={StyleSheet.absoluteFill}
      />
      <Header
        layout={layout}
        pool={state.todayTotalWagered}
        soundEnabled={rocket.soundEnabled}
        onToggleSound={rocket.toggleSound}
        onOpen={setSheet}
        onClose={onClose}
      />
      <BurstHistory layout={layout} multipliers={state.historyMultipliers} />
      <Arena layout={layout} state={state} isCashingOut={rocket.isCashingOut} />
      <Tray layout={layout} rocket={rocket} inset={inset} />

      <RoundBetHistorySheet
        game={GAME}
        visible={sheet === 'history'}
        onClose={closeSheet}
        refreshKey={`${roundId}:${confirmedBet}:${phase}`}
        resolveTile={resolveTile}
      />
      {sheet === 'leaderboard' && (
        <LuckyLeaderboardModal visible initialGame={GAME} lockedGame onClose={closeSheet} />
      )}
      {sheet === 'rules' && <CrashRocketInfoModal onClose={closeSheet} />}
      {state.celebration && <CelebrationDialog cashOut={state.celebration} onCollect={rocket.collect} />}
    </View>
  );
}

const styles = StyleSheet.create({ place: { alignItems: 'center', justifyContent: 'flex-end' } });

const stylesFor = perScale((px) =>
  StyleSheet.create({
    card: {
      borderTopLeftRadius: px(28),
      borderTopRightRadius: px(28),
      overflow: 'hidden',
      backgroundColor: '#1a0b4a',
      boxShadow: '0px 0px 30px rgba(139, 92, 246, 0.55)',
    },
  }),
);
