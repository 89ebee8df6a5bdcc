/*
 * Shows the gold collected in a room's lamp and lets the owner redeem it. The balance comes from
 * the room store, so the lantern, the amount and the button change together when it does. A press
 * on the button runs the request; on success the stored balance is set to 0 and an alert names the
 * amount. The sheet itself stays open until `onClose` is called.
 */
import { ActivityIndicator, View } from 'react-native';
import { redeemRoomLamp } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useRoomStore } from '@/store/room.store';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { LampGlow } from './lamp-glow';
import { getRoomLampStyles } from './lamp-styles';
import { Lantern } from './lantern';

/**
 * Width of the lantern before scaling. Its height is 1.25 times that, 115, which has to fit into
 * the `cardLamp` box of 140 by 135.
 */
const LAMP_SIZE = 92;

interface RoomLampSheetProps {
  roomId: string;
  /**
   * Chooses between the redeem button and a note. The balance is shown either way.
   */
  isOwner: boolean;
  onClose: () => void;
}

/** The gold that gifts have added to the room's lamp. The owner can redeem it. */
export function RoomLampSheet({ roomId, isOwner, onClose }: RoomLampSheetProps) {
  const balance = useRoomStore((s) => s.lampBalance);
  // `busy` blocks the button while a request runs, so a second tap can't send another one.
  const { busy, run } = useDeed(redeemRoomLamp, {
    changes: [APP_QUERY_KEYS.user.wallet, APP_QUERY_KEYS.room.lamp(roomId)],
    failure: ["Couldn't redeem", 'Please try again.'],
    // `balance` stands in only if the response has no `redeemed` value; a reported 0 is kept as 0.
    onDone({ redeemed = balance }) {
      // When the response arrives, the user may already be in another room.
      if (useRoomStore.getState().activeRoomId === roomId) useRoomStore.getState().setLampBalance(0);
      // Outside the check above, so the user hears of the coins even after leaving the room.
      AppAlert.alert('Lamp redeemed', `${formatNumber(redeemed)} Gold Coins were added to your wallet.`);
    },
  });
  const { scale, s } = useScale();
  const styles = getRoomLampStyles(scale);
  const isLit = balance > 0;
  // An empty lamp and a running request both disable the button, but only the request swaps its
  // text for a spinner.
  const isDisabled = !isLit || busy;
  return (
    <AppModal visible safeBottom animationType="fade" onClose={onClose} contentStyle={styles.centre}>
      <View style={styles.card}>
        <View style={styles.cardLamp}>
          <LampGlow active={isLit} size={s(LAMP_SIZE)} />
          <Lantern size={s(LAMP_SIZE)} lit={isLit} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          Room Lamp
        </Text>
        <View style={styles.balance}>
          <CurrencyIcon type="gold" amount={balance} size={s(20)} />
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.balanceText}>
            {formatNumber(balance)}
          </Text>
        </View>
        <Text style={styles.rule}>
          Every gift sent in this room adds 5% of its value to the lamp. The room owner can redeem it any time
          as Gold Coins, then it starts filling again.
        </Text>
        {isOwner ? (
          <Pressable
            accessibilityState={{ disabled: isDisabled, busy }}
            disabled={isDisabled}
            onPress={() => void run(roomId)}
            style={({ pressed }) => [styles.redeem, isDisabled && styles.off, pressed && styles.pressed]}
          >
            {busy ? (
              <ActivityIndicator color={hues.brown[700]} />
            ) : (
              <Text numberOfLines={1} style={styles.redeemText}>
                {isLit ? `Redeem ${formatNumber(balance)} Gold` : 'Nothing to redeem yet'}
              </Text>
            )}
          </Pressable>
        ) : (
          <Text style={styles.note}>Only the room owner can redeem the lamp.</Text>
        )}
        <Pressable hitSlop={6} onPress={onClose} style={styles.close}>
          <Text style={styles.closeText}>Close</Text>
        </Pressable>
      </View>
    </AppModal>
  );
}
