import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { grabLuckyPocket } from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useServerTime } from '@/hooks/use-server-time';
import { AppAlert } from '@/lib/alert';
import { doOnce } from '@/lib/api/deeds';
import { showOutcome } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { serverNow } from '@/lib/time/server-clock';
import { isBlocked } from '@/store/room/blocked';
import { type ActiveLuckyPocket, useRoomStore } from '@/store/room.store';
import { AppModal } from '@/ui/app-modal';
import { Confetti } from '@/ui/confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { CloseButton } from '@/ui/primitives/close-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { pocketStateOf } from './pocket-state';

interface LuckyPocketGrabModalProps {
  visible: boolean;
  /** Use the pocket's id as `key`, so that a new pocket starts with fresh state. */
  pocket: ActiveLuckyPocket | null;
  roomId: string;
  currentUserId: string | null;
  onClose: () => void;
  onGrabbedSuccess: (amount: number) => void;
}

/** Lets users grab a share of somebody's gold, and lists what others have got. */
export function LuckyPocketGrabModal({ visible, pocket, ...props }: LuckyPocketGrabModalProps) {
  const { onClose } = props;
  const isGone = visible && !pocket;
  useEffect(() => {
    // Nothing is shown now, but the room would still count the sheet as open and ignore presses on seats.
    if (isGone) onClose();
  }, [isGone, onClose]);
  return visible && pocket ? <GrabCard pocket={pocket} {...props} /> : null;
}

interface GrabCardProps extends Omit<LuckyPocketGrabModalProps, 'visible' | 'pocket'> {
  pocket: ActiveLuckyPocket;
}

function GrabCard({ pocket, roomId, currentUserId, onClose, onGrabbedSuccess }: GrabCardProps) {
  const { t } = useTranslation('rooms');
  const { busy, run } = useOneAtATime();
  const [won, setWon] = useState<number | null>(null);
  const now = useServerTime();
  const isCreatorBlocked = useRoomStore((state) => isBlocked(state, pocket.creatorId));
  const { ownGrab, isExpired, isAllClaimed, claimedCount } = pocketStateOf(pocket, currentUserId, now);
  const { grabs = [], totalCoins, totalShares = 0 } = pocket;
  const amount = won ?? ownGrab?.amount;

  const grab = () =>
    run(async () => {
      const state = pocketStateOf(pocket, currentUserId, serverNow());
      if (state.ownGrab)
        return AppAlert.alert(
          'Already Grabbed',
          `You already received 🪙 ${formatNumber(state.ownGrab.amount)} coins from this pocket.`,
        );
      if (state.isExpired) return AppAlert.alert('Pocket Expired', 'This Lucky Pocket has already expired.');
      if (state.isAllClaimed)
        return AppAlert.alert('All Claimed', 'All packets in this Lucky Pocket were already claimed!');
      try {
        const { amount: share } = await doOnce({
          name: `grab ${pocket.pocketId}`,
          mayRepeat: 'idempotent',
          send: (key) => grabLuckyPocket(roomId, pocket.pocketId, key),
          // Called only if the response was lost. The room's events may have reported the share meanwhile.
          findResult: async () => {
            const held = useRoomStore.getState().activeLuckyPocket;
            if (held?.pocketId === pocket.pocketId)
              return pocketStateOf(held, currentUserId, serverNow()).ownGrab;
          },
        });
        setWon(share);
        onGrabbedSuccess(share);
      } catch (error) {
        showOutcome(error, 'Grab Failed', 'Could not claim Lucky Pocket share.');
      }
    });

  return (
    <AppModal visible onClose={onClose} backdropColor="rgba(0, 0, 0, 0.7)" contentStyle={styles.centre}>
      <LinearGradient colors={[hues.red[600], '#991b1b', '#5b1033']} style={styles.card}>
        <View style={styles.header}>
          <Text numberOfLines={1} style={styles.tag}>
            {t('LuckyGoldPocket')}
          </Text>
          <CloseButton onPress={onClose} />
        </View>
        <View style={styles.pocket}>
          <Text style={styles.picture}>🧧</Text>
        </View>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {`${pocket.creatorName || 'Room Host'}'s Pocket`}
        </Text>
        {!!pocket.greeting && !isCreatorBlocked && (
          <Text numberOfLines={2} style={styles.greeting}>
            {pocket.greeting}
          </Text>
        )}
        <View style={styles.total}>
          <Text style={styles.totalText}>TOTAL</Text>
          <CurrencyIcon type="gold" amount={totalCoins} size={15} />
          <Text style={styles.totalText}>{`${formatNumber(totalCoins)} Coins • ${totalShares} Shares`}</Text>
        </View>

        {amount === undefined ? (
          <ZefaGoldButton
            title={t(isExpired ? 'expired' : isAllClaimed ? 'allClaimed' : 'openGrabGold')}
            size="lg"
            loading={busy}
            disabled={isExpired || isAllClaimed}
            onPress={() => void grab()}
            style={styles.button}
          />
        ) : (
          <Result amount={amount} isNew={won !== null} />
        )}

        <View style={styles.grabs}>
          <Text style={styles.grabsTitle}>{`Claimed: ${claimedCount} / ${totalShares} Packets`}</Text>
          <ScrollView style={styles.list}>
            {grabs.map((one) => (
              <View key={one.userId} style={styles.grab}>
                <Text numberOfLines={1} style={styles.name}>
                  {one.userName || 'User'}
                </Text>
                <CurrencyIcon type="gold" amount={one.amount} size={14} />
                <Text style={styles.share}>{`+${formatNumber(one.amount)}`}</Text>
              </View>
            ))}
            {grabs.length === 0 && <Text style={styles.empty}>{t('beTheFirstToGrabCoins')}</Text>}
          </ScrollView>
        </View>
      </LinearGradient>
    </AppModal>
  );
}

function Result({ amount, isNew }: { amount: number; isNew: boolean }) {
  const { t } = useTranslation('rooms');
  return (
    <View accessibilityLiveRegion="polite" style={styles.result}>
      {isNew && <Confetti style={styles.confetti} />}
      <Text style={styles.congratulations}>{`🎉 ${t('CongratulationsYouReceived').trim()}`}</Text>
      <View style={styles.won}>
        <CurrencyIcon type="gold" amount={amount} size={28} />
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
          {`+${formatNumber(amount)} Coins`}
        </Text>
      </View>
      <Text style={styles.added}>{t('addedDirectlyToYourWallet')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  card: {
    width: '100%',
    maxWidth: 360,
    alignItems: 'center',
    gap: 8,
    padding: 16,
    borderRadius: 28,
    borderWidth: 2,
    borderColor: hues.amber[400],
    boxShadow: '0px 0px 44px rgba(251, 191, 36, 0.4)',
  },
  header: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 8 },
  tag: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '900', letterSpacing: 0.6, color: '#ffe9a3' },
  pocket: {
    width: 104,
    height: 104,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 52,
    backgroundColor: 'rgba(251, 191, 36, 0.22)',
    boxShadow: '0px 0px 36px rgba(255, 221, 133, 0.55)',
  },
  picture: { fontSize: 64, lineHeight: 84 },
  title: {
    maxWidth: '100%',
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    color: hues.white,
    textAlign: 'center',
  },
  greeting: { fontSize: 14, lineHeight: 20, fontStyle: 'italic', color: '#ffe9d6', textAlign: 'center' },
  total: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 14,
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
  totalText: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: '#ffe9a3' },
  button: { alignSelf: 'stretch', marginVertical: 6 },
  result: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 2,
    marginVertical: 4,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 221, 133, 0.6)',
    backgroundColor: 'rgba(0, 0, 0, 0.26)',
  },
  confetti: { position: 'absolute', top: -160, width: 360, height: 360, pointerEvents: 'none' },
  congratulations: {
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '700',
    color: hues.white,
    textAlign: 'center',
  },
  won: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  amount: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 27,
    lineHeight: 38,
    color: hues.gold[300],
  },
  added: { fontSize: 12, lineHeight: 17, color: '#fbd5d5' },
  grabs: {
    alignSelf: 'stretch',
    gap: 6,
    padding: 12,
    borderRadius: 18,
    backgroundColor: 'rgba(0, 0, 0, 0.22)',
  },
  grabsTitle: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: '#ffe9a3' },
  list: { maxHeight: 120, flexGrow: 0 },
  grab: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 26 },
  name: { flex: 1, fontSize: 13, lineHeight: 19, color: hues.white },
  share: { fontSize: 13, lineHeight: 19, fontWeight: '800', color: hues.amber[300] },
  empty: { paddingVertical: 8, fontSize: 13, lineHeight: 19, color: '#fbd5d5', textAlign: 'center' },
});
