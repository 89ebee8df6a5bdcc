import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GameInfoModal } from '@/features/minigames/game-info-modal';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useWallet } from '@/hooks/use-wallet';
import { formatKnown } from '@/lib/formatters';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import type { PayoutMode } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import {
  AccessCards,
  type AccessMode,
  FeeChips,
  FeeStepper,
  ItemSwitches,
  type LudoItems,
  ModeCards,
  PayoutChoice,
  SeatCounts,
  Section,
} from './create/choices';
import { firstFee, fullFee, TABLE_BET_OPTIONS } from './create/entry-fee';
import { modesOf } from './create/game-modes';
import { JoinById } from './create/join-by-id';
import { OpenTableBanner } from './create/open-table-banner';
import { CrossButton } from './looks/cross-button';
import { GOLD } from './looks/palette';
import { TableBackdrop } from './table-backdrop';

export { TABLE_BET_OPTIONS } from './create/entry-fee';
export { TABLE_GAME_BACKDROPS } from './looks/backdrops';

export interface CreateTableOptions extends LudoItems {
  /** In gold; 0 for a free table. */
  buyIn: number;
  maxPlayers: number;
  payoutMode: PayoutMode;
  gameMode: string;
  accessMode: AccessMode;
  isInviteOnly: boolean;
}

export interface CreateTableSetupProps {
  title: string;
  gameType?: string;
  /** Numbers of players to choose from. The last one is preselected. */
  playerOptions: readonly number[];
  /** Gradient of the create button. */
  accent: readonly [string, string];
  walletCoins?: number;
  /** If false, the form has no access options: outside of rooms, only invited friends can join. */
  isInRoom?: boolean;
  betOptions?: readonly number[];
  defaultBet?: number;
  onClose?: () => void;
  /** Shows the game's rules. If it is missing, the form shows them itself. */
  onInfo?: () => void;
  /** Awaited. The caller has to show errors. */
  onCreate: (options: CreateTableOptions) => unknown;
  /** Shows the table with this id. Only forms with `onFind` let the host choose how the pot is shared. */
  onFind?: (matchId: string) => Promise<unknown>;
}

const NO_ITEMS: LudoItems = { hasMagicItems: false, hasPowerItems: false };

/** The form for creating a table, for all games. */
export function CreateTableSetup({
  title,
  gameType = 'ludo',
  playerOptions,
  accent,
  walletCoins,
  isInRoom = true,
  betOptions = TABLE_BET_OPTIONS,
  defaultBet,
  onClose,
  onInfo,
  onCreate,
  onFind,
}: CreateTableSetupProps) {
  const { t } = useTranslation('games');
  const { goldCoins } = useWallet();
  const modes = modesOf(gameType);
  const [gameMode, setGameMode] = useState(modes[0]!.id);
  const [fee, setFee] = useState(() => firstFee(betOptions, defaultBet));
  const [seats, setSeats] = useState(playerOptions.at(-1) ?? 2);
  const [items, setItems] = useState(NO_ITEMS);
  const [accessMode, setAccessMode] = useState<AccessMode>('open_to_anyone');
  const [payoutMode, setPayoutMode] = useState<PayoutMode>(onFind ? 'winner_takes_all' : 'split_1st_2nd');
  const { busy: isCreating, run } = useOneAtATime();
  const [areRulesOpen, setRulesOpen] = useState(false);

  const isDuel = gameType === 'pool' || (playerOptions.length === 1 && playerOptions[0] === 2);
  const balance = walletCoins ?? goldCoins;
  const isShort = (balance ?? fee) < fee;

  const maxPlayers = isDuel ? 2 : seats;
  const create = () =>
    run(
      async () =>
        onCreate({
          buyIn: fee,
          maxPlayers,
          payoutMode: maxPlayers > 2 ? payoutMode : 'winner_takes_all',
          gameMode,
          ...items,
          accessMode,
          isInviteOnly: accessMode === 'invite_only',
        }),
      // The caller has shown the error.
    ).catch(() => {});

  const isDisabled = isCreating || isShort;
  return (
    <View style={styles.form}>
      <TableBackdrop gameType={gameType} />
      <View style={styles.header}>
        <View style={styles.wallet}>
          <CurrencyIcon amount={balance} size={18} />
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.balance}>
            {formatKnown(balance)}
          </Text>
        </View>
        <Text
          accessibilityRole="header"
          numberOfLines={2}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.1}
          style={styles.title}
        >
          {title.toUpperCase()}
        </Text>
        <InfoIconButton
          variant="subtle"
          accessibilityLabel="Game Info"
          onPress={onInfo ?? (() => setRulesOpen(true))}
        />
        {onClose && <CrossButton onPress={onClose} />}
      </View>
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.body}
      >
        <OpenTableBanner gameType={gameType} onClose={onClose} />
        <Section title={t('lobbySetup.gameMode')}>
          <ModeCards modes={modes} value={gameMode} onChange={setGameMode} />
        </Section>
        <Section
          title={t('lobbySetup.entryFee')}
          side={<FeeStepper value={fee} onChange={setFee} options={betOptions} />}
        >
          <FeeChips value={fee} onChange={setFee} options={betOptions} />
        </Section>
        {gameType === 'ludo' && (
          <Section title="GAME ITEMS">
            <ItemSwitches value={items} onChange={setItems} />
          </Section>
        )}
        <Section title={t('lobbySetup.players')}>
          <SeatCounts options={playerOptions} isDuel={isDuel} value={seats} onChange={setSeats} />
        </Section>
        {onFind && maxPlayers > 2 && (
          <PayoutChoice seats={maxPlayers} value={payoutMode} onChange={setPayoutMode} />
        )}
        {isInRoom && (
          <Section title={t('lobbySetup.roomAccess')}>
            <AccessCards value={accessMode} onChange={setAccessMode} />
          </Section>
        )}
        {onFind && <JoinById onFind={onFind} />}
      </KeyboardAwareScrollView>
      <View style={styles.foot}>
        {isShort && (
          <Text accessibilityLiveRegion="polite" style={styles.warning}>
            {t('lobbySetup.notEnoughCoins')}
          </Text>
        )}
        <Pressable
          accessibilityState={{ disabled: isDisabled, busy: isCreating }}
          disabled={isDisabled}
          onPress={create}
          style={styles.create}
        >
          <LinearGradient
            colors={accent}
            start={{ x: 0, y: 0 }}
            end={{ x: 0, y: 1 }}
            style={styles.createBody}
          >
            {isCreating && <ActivityIndicator size="small" color={hues.white} />}
            <Text numberOfLines={1} style={styles.createText}>
              {isCreating ? t('lobbySetup.creating') : `CREATE LOBBY (${fullFee(fee)}${fee ? ' GOLD' : ''})`}
            </Text>
          </LinearGradient>
        </Pressable>
      </View>
      {areRulesOpen && <GameInfoModal gameKey={gameType} visible onClose={() => setRulesOpen(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  form: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14, paddingVertical: 10 },
  wallet: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    maxWidth: 118,
    height: 32,
    paddingStart: 6,
    paddingEnd: 11,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.45)',
    backgroundColor: 'rgba(10, 4, 26, 0.66)',
  },
  balance: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '800', color: GOLD },
  title: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 16,
    lineHeight: 21,
    letterSpacing: 0.4,
    color: hues.white,
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 6,
  },
  body: { paddingHorizontal: 14, paddingTop: 4, paddingBottom: 14, gap: 12 },
  foot: { paddingHorizontal: 14, paddingTop: 8, paddingBottom: 10, gap: 6 },
  warning: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#FF9AA8', textAlign: 'center' },
  create: {
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 241, 200, 0.75)',
    overflow: 'hidden',
    boxShadow: '0px 6px 18px rgba(0, 0, 0, 0.5)',
  },
  createBody: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 50,
    paddingHorizontal: 18,
  },
  createText: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 17,
    lineHeight: 24,
    color: hues.white,
    textShadowColor: 'rgba(0, 0, 0, 0.45)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
});
