// Requests to be paid. Staff approve a request, send the money by hand, and then mark it as paid.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDay, formatNumber } from '@/lib/formatters';
import type { WithdrawalRequest } from '@/shared/wire/admin';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { approveWithdrawal, completeWithdrawal, listWithdrawalRequests, rejectWithdrawal } from '../api';
import { Dialog } from '../dialog';
import { Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { Chip, Chips, Fact, Pill, Row } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';

/**
 * Shared by the three actions below, since approving, rejecting and completing each change the
 * same list.
 */
const CHANGES = { changes: [ADMIN_KEYS.withdrawals] };

/**
 * Serves both the list on the screen and the check before a rejection, so both look at the same
 * two statuses.
 */
const listOpenWithdrawals = () => listWithdrawalRequests(['pending', 'approved']);

/**
 * The server refunds approved withdrawals, too. Another administrator may have approved this one since the list was
 * loaded, and sent the money. That is checked first.
 */
async function rejectIfUnchanged({ _id, status }: WithdrawalRequest, reason: string): Promise<void> {
  // Asks the server directly instead of reading the query's cached data, which is what may be out
  // of date. If this request fails, the error ends the function and nothing is rejected.
  const current = (await listOpenWithdrawals()).find((request) => request._id === _id);
  // A record loaded as "pending" that is now "approved" stops here with "This request is approved
  // already.", before any diamonds are returned. A request that is absent from the new list
  // doesn't stop here: the call below is still made.
  if (current && current.status !== status) throw new Error(`This request is ${current.status} already.`);
  await rejectWithdrawal(_id, reason);
}

const dateOf = (createdAt?: string) => (createdAt ? formatDay(createdAt) : '—');

function userIn({ displayName, username, userId }: WithdrawalRequest): string {
  const name = displayName || username || userId?.slice(-6) || '—';
  return username ? `${name} (@${username})` : name;
}

/**
 * Shows the open withdrawals and moves them through their states. A pending request can be
 * approved or rejected, an approved one marked as paid or refunded. Rejecting and refunding are
 * the same operation here: both buttons set `refusing`, which opens `RefusalDialog`, and its
 * answer goes through `rejectIfUnchanged`. Approving and marking as paid need no form, so they run
 * from the row, with a question first where one is needed.
 */
export function WithdrawalsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ADMIN_KEYS.withdrawals, queryFn: listOpenWithdrawals });
  const approve = useAction(approveWithdrawal, CHANGES);
  // Takes the whole record and not just its id, because the status that the administrator saw is
  // compared with the current one.
  const reject = useAction(rejectIfUnchanged, {
    ...CHANGES,
    // Shown, because the form stays open.
    failure: ['Nothing was refunded', 'Please try again.'],
    // `setRefusing` is declared further down. That works because this function is called after a
    // rejection, not while the component renders.
    onDone: () => setRefusing(null),
  });
  // The record as it was when its button was pressed, or null while no dialog is open. The dialog
  // prefers the reloaded record with the same id and falls back to this one if the request has
  // left the list.
  const [refusing, setRefusing] = useState<WithdrawalRequest | null>(null);
  const complete = useAction(completeWithdrawal, {
    ...CHANGES,
    // While the request counts as unpaid, somebody else may send the money again.
    failure: ['Not marked as paid', 'Please try again.'],
  });
  const requests = list.data ?? [];

  // Approval sends no money by itself, so it runs at once for ordinary users. Only a banned user's
  // request needs a confirmation.
  const approveOrAsk = (request: WithdrawalRequest) =>
    request.banned
      ? askFirst(`Approve ₹${request.cashAmountInr}?`, `${userIn(request)} is banned.`, t('approve'), () =>
          approve.run(request._id),
        )
      : approve.run(request._id);
  // The money is sent by hand outside the app, so the administrator's word is the only evidence of
  // it here. For ₹500 without a UPI id and with a banned user, the text is "Confirm you sent ₹500
  // to the user. This user is banned."
  const askIfPaid = ({ _id, cashAmountInr, upiId, banned }: WithdrawalRequest) =>
    askFirst(
      'Mark as paid?',
      `Confirm you sent ₹${cashAmountInr} to ${upiId || 'the user'}.${banned ? ' This user is banned.' : ''}`,
      t('markPaid'),
      () => complete.run(_id),
      'default',
    );
  // The status alone decides which buttons a row has. Both refusal buttons open the same dialog,
  // which chooses its own wording by status.
  const actionsFor = (request: WithdrawalRequest) => {
    const { _id, status } = request;
    if (status === 'pending') {
      // Either action blocks both buttons, so a request can't be rejected from this screen while
      // its approval is still being saved. The flags belong to the section, so the other pending
      // rows are blocked, too.
      const busy = approve.busy || reject.busy;
      return (
        <>
          <Pill label={t('approve')} tone="good" busy={busy} onPress={() => approveOrAsk(request)} />
          <Pill label={t('reject')} tone="danger" busy={busy} onPress={() => setRefusing(request)} />
        </>
      );
    }
    // A missing or unfamiliar status gets no buttons, because it isn't known which step would come
    // next.
    if (status !== 'approved') return null;
    // Keeps a refund from starting here while the payment is being recorded, and the reverse.
    // Otherwise one request could be both paid and refunded.
    const busy = complete.busy || reject.busy;
    return (
      <>
        <Pill label={t('markPaid')} tone="good" busy={busy} onPress={() => askIfPaid(request)} />
        <Pill label={t('refund')} tone="danger" busy={busy} onPress={() => setRefusing(request)} />
      </>
    );
  };

  return (
    <Section
      icon="cash"
      color={colors.status.success}
      title={t('openWithdrawals')}
      load={list}
      empty={requests.length === 0 && t('noOpenWithdrawalRequests')}
    >
      {requests.map((request) => {
        // A missing amount of diamonds counts as 0, both for the icon and in the title.
        const { _id, status, diamondsAmount = 0, cashAmountInr, upiId, banned, createdAt } = request;
        return (
          <Row key={_id}>
            <View style={styles.line}>
              <View style={styles.words}>
                <View style={styles.amount}>
                  <CurrencyIcon type="superDiamonds" amount={diamondsAmount} size={14} />
                  <Text style={styles.title}>
                    {`${formatNumber(diamondsAmount)} ${t('superDiamonds')} → ₹${cashAmountInr}`}
                  </Text>
                </View>
                <Fact
                  text={`Status: ${status?.toUpperCase() || 'UNKNOWN'} · ${userIn(request)} · ${dateOf(createdAt)}`}
                />
                <Fact text={`UPI: ${upiId || '— not provided (old request; contact the user)'}`} />
                {banned && (
                  <Chips>
                    <Chip text={t('banned')} tone="danger" />
                  </Chips>
                )}
              </View>
              <View style={styles.actions}>{actionsFor(request)}</View>
            </View>
          </Row>
        );
      })}
      {refusing && (
        <RefusalDialog
          // The reloaded record, because another administrator may have approved it meanwhile.
          request={requests.find(({ _id }) => _id === refusing._id) ?? refusing}
          isBusy={reject.busy}
          onRefuse={reject.run}
          onClose={() => setRefusing(null)}
        />
      )}
    </Section>
  );
}

interface RefusalDialogProps {
  /**
   * May be replaced by a reloaded record while the dialog is open, so nothing derived from it
   * should be kept in state.
   */
  request: WithdrawalRequest;
  isBusy: boolean;
  /**
   * Receives the record that the dialog currently shows. Its status is what `rejectIfUnchanged`
   * compares, so it has to match the wording that the administrator agreed to.
   */
  onRefuse: (request: WithdrawalRequest, reason: string) => unknown;
  onClose: () => void;
}

/** Rejects a request and returns the diamonds. The user can read the reason. */
function RefusalDialog({ request, isBusy, onRefuse, onClose }: RefusalDialogProps) {
  const { t } = useTranslation('admin');
  // Filled in beforehand, so the dialog can be confirmed without typing. If the text is deleted or
  // only spaces remain, the action is disabled. What is sent has no spaces around it.
  const [reason, setReason] = useState('Rejected by admin');
  const amount = `₹${request.cashAmountInr}`;
  // Worked out at each render. If a pending request turns out to be approved after a reload, the
  // title changes from "Reject ₹500?" to "Refund ₹500?" and the text warns about money already
  // sent. The record then carries the new status, so another attempt passes the check for changes.
  const isApproved = request.status === 'approved';
  return (
    <Dialog
      title={isApproved ? `Refund ${amount}?` : `Reject ${amount}?`}
      subtitle={userIn(request)}
      icon="arrow-undo"
      color="#ff6b6b"
      action={isApproved ? t('refund') : t('reject')}
      busy={isBusy}
      disabled={!reason.trim()}
      onAction={() => onRefuse(request, reason.trim())}
      onClose={onClose}
    >
      <Text style={styles.warning}>
        {`${formatNumber(request.diamondsAmount)} Super Diamonds go back to their wallet. ${isApproved ? `Only if you have not sent the ${amount}: this can't be undone.` : "This can't be undone."}`}
      </Text>
      <Field label="Reason (the user reads it)" value={reason} multiline onChangeText={setReason} />
    </Dialog>
  );
}

/**
 * `words` takes the width that the buttons leave, and `title` does the same beside the icon, so
 * long amounts wrap instead of pushing the buttons out. Digits of equal width keep the amounts
 * aligned from row to row.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, gap: 2 },
  amount: { flexDirection: 'row', alignItems: 'flex-start', gap: 5 },
  title: {
    flex: 1,
    color: hues.white,
    fontSize: 13.5,
    lineHeight: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
  actions: { gap: 6 },
  warning: { color: '#ffd0a6', fontSize: 13, lineHeight: 19 },
});
