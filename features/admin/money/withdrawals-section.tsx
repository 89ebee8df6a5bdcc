// Who wants to be paid: a request is approved, then sent by hand, then marked as paid.

import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { WithdrawalRequest } from '@/shared/wire/admin';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { approveWithdrawal, completeWithdrawal, listWithdrawalRequests, rejectWithdrawal } from '../api';
import { Fact, Pill, Row } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';

const CHANGES = { changes: [['admin-withdrawals']] };

const dateOf = (createdAt?: string) => (createdAt ? new Date(createdAt).toLocaleDateString() : '—');

function userIn({ displayName, username, userId }: WithdrawalRequest): string {
  const name = displayName || username || userId?.slice(-6) || '—';
  return username ? `${name} (@${username})` : name;
}

export function WithdrawalsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({
    queryKey: ['admin-withdrawals'],
    queryFn: () => listWithdrawalRequests(['pending', 'approved']),
  });
  const approve = useAction(approveWithdrawal, CHANGES);
  const reject = useAction((id: string) => rejectWithdrawal(id, 'Rejected by admin'), CHANGES);
  const complete = useAction(completeWithdrawal, CHANGES);
  const requests = list.data ?? [];

  const askPaid = ({ _id, cashAmountInr, upiId }: WithdrawalRequest) =>
    askFirst(
      'Mark as paid?',
      `Confirm you sent ₹${formatNumber(cashAmountInr)} to ${upiId || 'the user'}.`,
      t('markPaid'),
      () => complete.run(_id),
      'default',
    );
  const actionsFor = (request: WithdrawalRequest) => {
    const { _id, status } = request;
    if (status === 'pending') {
      const busy = approve.busy || reject.busy;
      return (
        <>
          <Pill label={t('approve')} tone="good" busy={busy} onPress={() => approve.run(_id)} />
          <Pill label={t('reject')} tone="danger" busy={busy} onPress={() => reject.run(_id)} />
        </>
      );
    }
    if (status !== 'approved') return null;
    const busy = complete.busy || reject.busy;
    return (
      <>
        <Pill label={t('markPaid')} tone="good" busy={busy} onPress={() => askPaid(request)} />
        <Pill label={t('refund')} tone="danger" busy={busy} onPress={() => reject.run(_id)} />
      </>
    );
  };

  return (
    <Section
      icon="cash"
      color="#3ddc84"
      title={t('openWithdrawals')}
      load={list}
      empty={requests.length === 0 && t('noOpenWithdrawalRequests')}
    >
      {requests.map((request) => {
        const { _id, status, diamondsAmount = 0, cashAmountInr, upiId, createdAt } = request;
        return (
          <Row key={_id}>
            <View style={styles.line}>
              <View style={styles.words}>
                <View style={styles.amount}>
                  <CurrencyIcon type="superDiamonds" amount={diamondsAmount} size={14} />
                  <Text style={styles.title}>
                    {`${formatNumber(diamondsAmount)} ${t('superDiamonds', 'Super Diamonds')} → ₹${formatNumber(cashAmountInr)}`}
                  </Text>
                </View>
                <Fact
                  text={`Status: ${status?.toUpperCase() || 'UNKNOWN'} · ${userIn(request)} · ${dateOf(createdAt)}`}
                />
                <Fact text={`UPI: ${upiId || '— not provided (old request; contact the user)'}`} />
              </View>
              <View style={styles.actions}>{actionsFor(request)}</View>
            </View>
          </Row>
        );
      })}
    </Section>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, gap: 2 },
  amount: { flexDirection: 'row', alignItems: 'flex-start', gap: 5 },
  title: {
    flex: 1,
    color: '#ffffff',
    fontSize: 13.5,
    lineHeight: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
  actions: { gap: 6 },
});
