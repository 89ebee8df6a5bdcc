// Founding a family in three steps: what it is called, how it is paid, and the welcome.
import { useState } from 'react';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useWallet } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { failureText, isOpenQuestion } from '@/lib/server-error';
import type { FamilyDetails } from '@/shared/wire/family';
import { createClan, type FoundingCurrency, type NewFamily } from '../api';
import { refreshFamily } from '../refresh';
import { ClanConfirmFeeModal } from './clan-confirm-fee-modal';
import { ClanCreateModal } from './clan-create-modal';
import { useFoundingFees } from './fees';
import { FoundedCelebration } from './founded-celebration';

/** Whether the family is there, whatever became of the answer. */
const isFounded = ({ tag }: NewFamily) =>
  queryClient.getQueryData<FamilyDetails>(['my-clan'])?.clan?.tag === tag;

interface FoundingFlowProps {
  /** The form; the other steps follow from it. */
  isOpen: boolean;
  onClose: () => void;
}

export function FoundingFlow({ isOpen, onClose }: FoundingFlowProps) {
  const fees = useFoundingFees();
  const wallet = useWallet();
  const { busy, run } = useOneAtATime();
  const [kept, setKept] = useState<NewFamily | null>(null);
  const [isPaying, setPaying] = useState(false);
  const [founded, setFounded] = useState<NewFamily | null>(null);

  const confirm = (currency: FoundingCurrency) =>
    run(async () => {
      if (!kept) return;
      try {
        await createClan(kept, currency);
      } catch (error) {
        // It may have been paid: nothing may be pressed again before that is known.
        if (isOpenQuestion(error)) await refreshFamily('wallet');
        if (!isOpenQuestion(error) || !isFounded(kept)) {
          setPaying(false);
          AppAlert.alert('Failed to Create Family', failureText(error, 'Could not create family.'));
          return;
        }
      }
      setPaying(false);
      setFounded(kept);
      void refreshFamily('wallet', 'bootstrap');
    });

  return (
    <>
      <ClanCreateModal
        visible={isOpen}
        onClose={onClose}
        onSubmit={(family) => {
          setKept(family);
          onClose();
          setPaying(true);
        }}
        goldFee={fees.goldCoins}
        superCoinsFee={fees.superCoins}
      />
      <ClanConfirmFeeModal
        visible={isPaying}
        onClose={() => setPaying(false)}
        onConfirm={(currency) => void confirm(currency)}
        isPending={busy}
        clanName={kept?.name ?? ''}
        clanTag={kept?.tag ?? ''}
        goldFee={fees.goldCoins}
        superCoinsFee={fees.superCoins}
        goldBalance={wallet.goldCoins}
        superCoinsBalance={wallet.superCoins}
      />
      {founded && <FoundedCelebration family={founded} onClose={() => setFounded(null)} />}
    </>
  );
}
