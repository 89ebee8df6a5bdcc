// Finds a recipient and transfers a pack to them, exactly once.

import { useRef, useState } from 'react';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/client';
import { doOnce } from '@/lib/api/deeds';
import { failureText, isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { tapFailure, tapLightly, tapSuccess } from '@/lib/platform/haptics';
import { refreshAll } from '@/lib/query-client';
import type { TopUpPack } from '@/shared/top-up-packs';
import {
  findMerchantRecipient,
  findTransfer,
  MERCHANT_KEYS,
  type MerchantUser,
  previewTransfer,
  type Stock,
  transferPackage,
} from './api';

const NOBODY = 'User not found. Check ID or username.';
const LOOKUP_ERRORS: Record<string, string> = {
  NOT_FOUND: NOBODY,
  RECIPIENT_BANNED: 'Recipient account is banned.',
  SELF_ACTION: 'Cannot transfer coins to yourself.',
  RATE_LIMIT_EXCEEDED: 'Lookup limit reached (30/min). Please wait.',
};
const CHANGED = [MERCHANT_KEYS.dashboard, MERCHANT_KEYS.history, WALLET_QUERY_KEY];

interface Quote {
  recipient: MerchantUser;
  pack: TopUpPack;
  token: string;
}

export interface Sent {
  recipient: MerchantUser;
  pack: TopUpPack;
  remaining: Partial<Stock>;
}

/** Whether the stock is enough for the pack. An unknown stock counts as enough: the server checks it, too. */
export const covers = (stock: Partial<Stock> | undefined, { totalGold, superCoins }: TopUpPack): boolean =>
  (stock?.goldCoins ?? totalGold) >= totalGold && (stock?.superCoins ?? superCoins) >= superCoins;

export function useTransfer(stock: Partial<Stock> | undefined) {
  const [query, setQuery] = useState('');
  const [recipient, setRecipient] = useState<MerchantUser | null>(null);
  const [candidates, setCandidates] = useState<MerchantUser[]>([]);
  const [lookupError, setLookupError] = useState('');
  const [quote, setQuote] = useState<Quote | null>(null);
  const [sent, setSent] = useState<Sent | null>(null);
  const lookup = useOneAtATime();
  const preview = useOneAtATime();
  const sending = useOneAtATime();
  // The current values, to compare with when a response arrives.
  const latest = useRef({ query, recipient });
  latest.current = { query, recipient };

  const choose = (user: MerchantUser | null) => {
    setRecipient(user);
    setCandidates([]);
    setLookupError('');
  };
  const changeQuery = (text: string) => {
    setQuery(text);
    choose(null);
  };
  const find = () => {
    const text = query.trim();
    if (!text) {
      choose(null);
      return setLookupError('Enter an ID or username first');
    }
    void lookup.run(async () => {
      tapLightly();
      setLookupError('');
      const outcome = await findMerchantRecipient(text).then(
        (users) => ({ users, error: users.length ? '' : NOBODY }),
        (error) => ({
          users: [],
          error: LOOKUP_ERRORS[error?.code] ?? failureText(error, 'Could not find user.'),
        }),
      );
      if (latest.current.query.trim() !== text) return;
      const [only] = outcome.users;
      choose(outcome.users.length === 1 && only ? only : null);
      if (outcome.users.length > 1) setCandidates(outcome.users);
      if (outcome.users.length === 1) tapSuccess();
      setLookupError(outcome.error);
    });
  };

  const selectPack = (pack: TopUpPack) => {
    if (!recipient)
      return AppAlert.alert('Recipient Required', 'Please find and select a recipient user first.');
    if (!covers(stock, pack)) {
      const [gold, superCoins] = [formatKnown(stock?.goldCoins), formatKnown(stock?.superCoins)];
      return AppAlert.alert(
        'Insufficient Balance',
        `You need ${formatNumber(pack.totalGold)} Gold and ${formatNumber(pack.superCoins)} Super Coins. You have ${gold} Gold and ${superCoins} Super Coins.`,
      );
    }
    void preview.run(async () => {
      tapLightly();
      try {
        const { quoteToken } = await previewTransfer(recipient._id, pack.id);
        if (latest.current.recipient !== recipient) return;
        setQuote({ recipient, pack, token: quoteToken });
      } catch (error) {
        showOutcome(error, 'Preview Failed', 'Could not generate transfer preview');
      }
    });
  };

  const showFailure = (error: unknown) => {
    tapFailure();
    const code = error instanceof ApiError ? error.code : undefined;
    // A notice will report the outcome.
    if (isOutcomeUnknown(error)) setQuote(null);
    if (code === 'INSUFFICIENT_BALANCE') return showOutcome(error, "Can't send: insufficient balance");
    if (code === 'QUOTE_STALE') {
      setQuote(null);
      return AppAlert.alert('Quote Expired', 'The quote has expired. Please select the pack again.');
    }
    if (code === 'DAILY_CAP_EXCEEDED') setQuote(null);
    showOutcome(
      error,
      code === 'DAILY_CAP_EXCEEDED' ? 'Daily Limit Reached' : 'Transfer Failed',
      'Transfer failed',
    );
  };
  const confirm = () =>
    sending.run(async () => {
      if (!quote) return;
      const { recipient: to, pack, token } = quote;
      const order = { targetUserId: to._id, packId: pack.id };
      try {
        const answer = await doOnce<Awaited<ReturnType<typeof transferPackage>>>({
          name: `transfer ${JSON.stringify(order)}`,
          send: (idempotencyKey) => transferPackage({ ...order, idempotencyKey, quoteToken: token }),
          findResult: (since) => findTransfer(to, pack, since),
          mayRepeat: 'keyed',
          noticeTitle: `${pack.displayName} for ${to.displayName || to.username || 'this user'}`,
        });
        tapSuccess();
        setQuote(null);
        setSent({ recipient: to, pack, remaining: answer?.sellerRemaining ?? {} });
        void refreshAll(CHANGED);
      } catch (error) {
        showFailure(error);
        void refreshAll(CHANGED);
      }
    });

  return {
    stock,
    query,
    recipient,
    candidates,
    lookupError,
    quote,
    sent,
    isLooking: lookup.busy,
    isPreviewing: preview.busy,
    isSending: sending.busy,
    changeQuery,
    find,
    choose,
    selectPack,
    confirm,
    cancel: () => setQuote(null),
    finish() {
      setSent(null);
      changeQuery('');
    },
  };
}

export type Transfer = ReturnType<typeof useTransfer>;
