// Founding a family in three steps: the form, the payment, and the welcome.
import { useEffect, useState } from 'react';
import { useDeed } from '@/hooks/use-deed';
import { useWallet } from '@/hooks/use-wallet';
import { type Dialog, useDialogStore } from '@/lib/alert';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { createClan, type FoundingCurrency, type NewFamily } from '../api';
import { FAMILY_KEYS } from '../refresh';
import { ClanConfirmFeeModal } from './clan-confirm-fee-modal';
import { ClanCreateModal } from './clan-create-modal';
import { useFoundingFees } from './fees';
import { FoundedCelebration } from './founded-celebration';

interface FoundingFlowProps {
  /** Whether the form is open. It leads to the other steps. */
  isOpen: boolean;
  onClose: () => void;
  /** The tag of the user's family, once they are known to be in one. */
  ownTag?: string;
}

export function FoundingFlow({ isOpen, onClose, ownTag }: FoundingFlowProps) {
  const fees = useFoundingFees();
  const wallet = useWallet();
  /** The family from the form, which the user pays for in the next step. */
  const [submitted, setSubmitted] = useState<NewFamily | null>(null);
  const [isPaymentOpen, setPaymentOpen] = useState(false);
  const [founded, setFounded] = useState<NewFamily | null>(null);
  /** The new family while it is unknown whether it was founded, and the alert that says so. */
  const [doubt, setDoubt] = useState<{ family: NewFamily; notice: Dialog | null } | null>(null);

  // If the user turns out to be in the new family, it was founded: the celebration replaces the alert.
  useEffect(() => {
    if (!doubt || doubt.family.tag !== ownTag) return;
    const { currentDialog, dismissDialog } = useDialogStore.getState();
    if (currentDialog === doubt.notice) dismissDialog();
    setDoubt(null);
    setFounded(doubt.family);
  }, [doubt, ownTag]);

  // Another family may have accepted the user meanwhile.
  if (ownTag && isPaymentOpen) setPaymentOpen(false);

  const founding = useDeed(createClan, {
    // If the family was founded although the response was lost, the screen shows it once these queries have
    // been loaded again.
    changes: [...FAMILY_KEYS, APP_QUERY_KEYS.user.wallet, APP_QUERY_KEYS.bootstrap],
    failure(error, family) {
      setPaymentOpen(false);
      showOutcome(error, 'Failed to Create Family', 'Could not create family.');
      if (isOutcomeUnknown(error)) setDoubt({ family, notice: useDialogStore.getState().currentDialog });
    },
    onDone(_, family) {
      setPaymentOpen(false);
      setFounded(family);
    },
  });
  const confirm = (currency: FoundingCurrency) => {
    if (!submitted) return;
    setDoubt(null);
    void founding.run(submitted, currency);
  };

  return (
    <>
      <ClanCreateModal
        visible={isOpen}
        onClose={onClose}
        onSubmit={(family) => {
          setSubmitted(family);
          onClose();
          setPaymentOpen(true);
        }}
        goldFee={fees.goldCoins}
        superCoinsFee={fees.superCoins}
      />
      <ClanConfirmFeeModal
        visible={isPaymentOpen}
        onClose={() => setPaymentOpen(false)}
        onConfirm={confirm}
        isPending={founding.busy}
        clanName={submitted?.name ?? ''}
        clanTag={submitted?.tag ?? ''}
        goldFee={fees.goldCoins}
        superCoinsFee={fees.superCoins}
        goldBalance={wallet.goldCoins}
        superCoinsBalance={wallet.superCoins}
      />
      {founded && <FoundedCelebration family={founded} onClose={() => setFounded(null)} />}
    </>
  );
}
