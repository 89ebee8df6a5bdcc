// The sheet for sending gifts, in rooms, in games and in chats.

import { useQueryClient } from '@tanstack/react-query';
import { memo, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { Balance } from '@/features/wallet/balance';
import { useWallet } from '@/hooks/use-wallet';
import { tapFirmly } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import { teamInBattle } from '@/store/room/team-battle';
import { useRoomStore } from '@/store/room.store';
import { CurrencyIcon } from '@/ui/currency-icon';
import { onDemand } from '@/ui/on-demand';
import { useScale } from '@/ui/scale';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { spacing } from '@/ui/theme';
import { type GiftChatTarget, MAX_CHAT_GIFT_RECIPIENTS } from './chat-gifts';
import { ActionTray, type Bill } from './drawer/action-tray';
import { unitPrice } from './drawer/catalogue';
import { type GiftDrawerStyles, getGiftDrawerStyles } from './drawer/drawer-styles';
import { GiftGrid, useGridRows } from './drawer/gift-grid';
import { GIFT_GRID_MAX_ROWS } from './drawer/grid-size';
import { LuckyBar } from './drawer/lucky-bar';
import { luckyOddsHelp } from './drawer/odds-help';
import { RechargeBanner } from './drawer/recharge-banner';
import { RecipientRow } from './drawer/recipient-row';
import type { GiftRecipient } from './drawer/recipients';
import { TabRow } from './drawer/tab-row';
import { useGiftChoice } from './drawer/use-gift-choice';
import { useRecipients } from './drawer/use-recipients';
import { useFreeGiftPause } from './sending/free-gift-pause';
import { costOf, type GiftListeners, sendGifts } from './sending/send-gifts';

export type { GiftRecipient } from './drawer/recipients';
export type { GiftSentNotice } from './sending/send-gifts';

const RechargeModal = onDemand(() =>
  import('@/features/wallet/recharge-modal').then((code) => code.RechargeModal),
);

export interface GiftDrawerProps extends GiftListeners {
  visible: boolean;
  /** Possible recipients. The first one is preselected. */
  recipients: readonly GiftRecipient[];
  onClose: () => void;
  roomId?: string;
  /** If set, the gift is sent as a message in this chat. */
  chatTarget?: GiftChatTarget;
  walletCoins?: number;
  walletSuperCoins?: number;
  /** The result of a lucky gift is on screen. The drawer then closes, unless the user is buying coins in it. */
  hasLuckyResult?: boolean;
}

interface PurseProps {
  isSuper: boolean;
  amount?: number;
  styles: GiftDrawerStyles;
}

const Purse = ({ isSuper, amount, styles }: PurseProps) => (
  <View style={styles.balance}>
    <CurrencyIcon type={isSuper ? 'superCoins' : 'coins'} amount={amount} size={16} />
    <View style={styles.balanceAmount}>
      <Balance of={isSuper ? 'superCoins' : 'goldCoins'} style={styles.balanceText} />
    </View>
    {isSuper && <Text style={styles.balanceText}>SC</Text>}
  </View>
);

/** The drawer closes this long after "Send", so that the second tap of a double tap can't reach the screen below. */
const DOUBLE_TAP_MS = 250;

/** Remembers the tab, the gift and the quantity as long as it stays mounted. */
export const GiftDrawer = memo(function GiftDrawer(props: GiftDrawerProps) {
  const { visible, recipients: people, roomId, chatTarget, onClose, ...listeners } = props;
  const { t } = useTranslation('common');
  const cache = useQueryClient();
  const styles = getGiftDrawerStyles(useScale().scale);
  const isGroup = chatTarget?.kind === 'group';
  const limit = chatTarget ? MAX_CHAT_GIFT_RECIPIENTS : Number.POSITIVE_INFINITY;

  const choice = useGiftChoice(visible);
  const recipients = useRecipients({ people, isVisible: visible, isGroup, limit });
  const pause = useFreeGiftPause(visible);
  const wallet = useWallet();
  // During a battle between two teams of the room, only gifts from their seats score.
  const isOutsideBattle = useRoomStore((s) => !!roomId && teamInBattle(s, s.seatIndex) === null);
  const [quantity, setQuantity] = useState(1);
  const [isRecharging, setRecharging] = useState(false);
  const [areOddsOpen, setOddsOpen] = useState(false);
  const [oddsBarHeight, setOddsBarHeight] = useState(0);
  const gridSize = useGridRows(choice.tab);
  /** Set after "Send" was pressed, until the drawer opens again. */
  const hasSent = useRef(false);
  // The balance drops at once. The closing drawer must not show a shortfall because of that.
  const [isPaid, setPaid] = useState(false);
  useEffect(() => {
    if (!visible) return;
    hasSent.current = false;
    setPaid(false);
  }, [visible]);

  const closeUnlessRecharging = useEvent(() => {
    if (!isRecharging) onClose();
  });
  useEffect(() => {
    if (props.hasLuckyResult) closeUnlessRecharging();
  }, [props.hasLuckyResult]);

  if (!visible) return null;

  const { tab, gift, isSuperCoin } = choice;
  const gold = props.walletCoins || wallet.goldCoins;
  const superCoins = props.walletSuperCoins || wallet.superCoins;
  const chosen = recipients.selected.flatMap((id) => people.find(({ userId }) => userId === id) ?? []);
  const total = gift ? costOf({ gift, isSuperCoin, quantity, people: chosen.length }) : 0;
  const balance = isSuperCoin ? superCoins : gold;
  // If the balance is unknown, the server checks it.
  const shortfall = isPaid ? 0 : Math.max(0, total - (balance ?? total));
  const bill: Bill = {
    gift,
    people: chosen.length,
    quantity,
    total,
    isSuperCoin,
    isFree: !!gift && unitPrice(gift, isSuperCoin) === 0,
    canAfford: shortfall === 0,
    pause,
  };
  const isShort = shortfall > 0 && chosen.length > 0;

  const send = () => {
    if (!gift || chosen.length === 0 || !bill.canAfford || hasSent.current) return;
    hasSent.current = true;
    setPaid(true);
    tapFirmly();
    const order = { gift, recipients: chosen, quantity, isSuperCoin, roomId, chatTarget };
    void sendGifts(cache, order, listeners, () => setTimeout(onClose, DOUBLE_TAP_MS));
  };
  const recharge = () => setRecharging(true);

  return (
    <RoomSheet
      visible
      onClose={onClose}
      title={`🎁 ${t('virtualGiftShop')}`}
      headerRight={
        <Purse
          isSuper={tab === 'super_coin'}
          amount={tab === 'super_coin' ? superCoins : gold}
          styles={styles}
        />
      }
      maxHeight={gridSize.sheetHeight}
      style={styles.sheet}
    >
      <RecipientRow
        recipients={recipients}
        isGroup={isGroup}
        limit={Math.min(people.length, limit)}
        styles={styles}
      />
      <TabRow tab={tab} onOpen={choice.openTab} styles={styles} />
      {tab === 'lucky' ? (
        <LuckyBar
          onPress={() => setOddsOpen(true)}
          onHeight={(height) => setOddsBarHeight(Math.round(height + spacing.xs))}
          styles={styles}
        />
      ) : (
        // Keeps the height of the sheet when the bar is hidden.
        gridSize.rows === GIFT_GRID_MAX_ROWS && <View style={{ height: oddsBarHeight }} />
      )}
      <GiftGrid choice={choice} size={gridSize} pause={pause} canShrink={isShort || isGroup} />
      {recipients.isFull && <Text style={styles.error}>{t('chat:gift_error_too_many')}</Text>}
      {isShort && (
        <RechargeBanner
          shortfall={shortfall}
          isSuperCoin={isSuperCoin}
          onRecharge={recharge}
          styles={styles}
        />
      )}
      {isOutsideBattle && <Text style={styles.notice}>{t('rooms:giftsOutsideBattle')}</Text>}
      <ActionTray bill={bill} onQuantity={setQuantity} onSend={send} onRecharge={recharge} styles={styles} />
      <InfoHelpModal
        visible={areOddsOpen}
        title={t('luckyOddsModalTitle')}
        {...luckyOddsHelp}
        onClose={() => setOddsOpen(false)}
      />
      {isRecharging && (
        <RechargeModal
          visible
          targetShortfall={shortfall}
          currency={isSuperCoin ? 'superCoins' : 'totalGold'}
          onClose={() => setRecharging(false)}
        />
      )}
    </RoomSheet>
  );
});
