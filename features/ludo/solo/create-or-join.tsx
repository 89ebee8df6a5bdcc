/*
 * Draws two cards, one to host a table and one to join a match by its id. The choices live in
 * local state until a button passes them on: onCreate gets the stake with the three other choices,
 * onJoin the typed id. The parent owns the requests and hands back isCreating and isJoining, which
 * disable the buttons meanwhile.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput } from 'react-native';
import type { LudoOptions } from '@/shared/wire/table-games';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Card, ChoiceRow, CoinLine } from './parts';

/**
 * Also among STAKES, so a button is checked when the link gives no usable amount.
 */
const USUAL_STAKE = 100;
/**
 * An amount of 0 reads FREE and gets undefined coins, so ChoiceRow draws no coin icon. From 1,000
 * on the text is shortened: 10,000 / 1,000 gives '10k', while 100 stays '100'.
 */
const STAKES = [0, 10, 100, 1_000, 10_000].map((value) => ({
  value,
  text: value === 0 ? 'FREE' : value >= 1_000 ? `${value / 1_000}k` : String(value),
  coins: value || undefined,
}));
const SEATS = [2, 3, 4].map((value) => ({ value, text: `${value} Players` }));

/** Links carry it as text, and may carry anything. */
const stakeOf = (text: string | undefined): number =>
  text && /^\d{1,9}$/.test(text) ? Number(text) : USUAL_STAKE;

interface CreateOrJoinProps {
  stake?: string;
  isCreating: boolean;
  isJoining: boolean;
  onCreate: (options: LudoOptions) => void;
  onJoin: (matchId: string) => void;
}

export function CreateOrJoin({ stake, isCreating, isJoining, onCreate, onJoin }: CreateOrJoinProps) {
  const { t } = useTranslation('ludo');
  // The link's stake is read on the first render only, so a later change of the prop doesn't undo
  // the user's choice. '250' gives 250, which matches no button, so none is checked and the line
  // below shows the amount; 'abc' or a missing text gives 100.
  const [coinBuyIn, setBuyIn] = useState(() => stakeOf(stake));
  const [gameMode, setGameMode] = useState<LudoOptions['gameMode']>('classic');
  const [payoutMode, setPayoutMode] = useState<LudoOptions['payoutMode']>('winner_takes_all');
  const [maxPlayers, setMaxPlayers] = useState(4);
  const [typed, setTyped] = useState('');
  // Spaces around a pasted id are dropped, and an id of spaces alone keeps the button disabled.
  const matchId = typed.trim();
  return (
    <>
      <Card title={t('createALudoTable')}>
        <ChoiceRow label={t('selectStakeBuyin')} options={STAKES} value={coinBuyIn} onChange={setBuyIn} />
        {/* An amount that came with a link is staked only where it is seen. */}
        {STAKES.every(({ value }) => value !== coinBuyIn) && (
          <CoinLine before="Stake:" coins={coinBuyIn} after=" Coins" />
        )}
        <ChoiceRow
          label={t('gameMode')}
          options={[
            { value: 'classic', text: t('classic4Tokens') },
            { value: 'quick', text: t('quick1stTokenWins') },
          ]}
          value={gameMode}
          onChange={setGameMode}
        />
        <ChoiceRow
          label={t('prizeDistribution5PlatformFee')}
          options={[
            { value: 'winner_takes_all', text: t('winnerTakesAll1') },
            { value: 'split_1st_2nd', text: t('split1st2nd') },
          ]}
          value={payoutMode}
          onChange={setPayoutMode}
        />
        <ChoiceRow label={t('maxPlayers')} options={SEATS} value={maxPlayers} onChange={setMaxPlayers} />
        <ZefaGoldButton
          title={isCreating ? 'Creating Table...' : '🎲 Host Ludo Table'}
          disabled={isCreating}
          onPress={() => onCreate({ coinBuyIn, gameMode, payoutMode, maxPlayers })}
        />
      </Card>
      <Card title={t('joinMatchById')}>
        <TextInput
          value={typed}
          onChangeText={setTyped}
          autoCapitalize="none"
          autoCorrect={false}
          placeholder="Enter Match ID (e.g. 66fb...)"
          placeholderTextColor="rgba(255, 255, 255, 0.45)"
          style={styles.input}
        />
        <ZefaGoldButton
          title={isJoining ? 'Joining...' : 'Join Table'}
          disabled={isJoining || matchId === ''}
          onPress={() => onJoin(matchId)}
        />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 46,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    backgroundColor: 'rgba(10, 4, 26, 0.55)',
    fontSize: 15,
    color: '#FFFFFF',
  },
});
