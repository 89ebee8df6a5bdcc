import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatDay, formatMoment } from '@/lib/formatters';
import type { BanAppeal } from '@/shared/wire/admin-content';
import { colors } from '@/ui/theme';
import { ADMIN_KEYS } from '../keys';
import { whoIs } from '../person';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { listBanAppeals, reviewBanAppeal } from './api';

export function AppealsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ADMIN_KEYS.banAppeals, queryFn: () => listBanAppeals('pending') });
  const appeals = list.data ?? [];
  const review = useAction(reviewBanAppeal, {
    changes: [ADMIN_KEYS.banAppeals],
    failure: ['Review failed', 'Please try again.'],
  });
  const ask = ({ _id, userId, user }: BanAppeal, isApproved: boolean) => {
    const name = whoIs(userId, user);
    askFirst(
      isApproved ? 'Approve this appeal?' : 'Deny this appeal?',
      isApproved ? `${name} may come back at once.` : `${name} stays banned.`,
      t(isApproved ? 'approve' : 'deny'),
      () => review.run(_id, isApproved),
      isApproved ? 'default' : 'destructive',
    );
  };
  return (
    <Section
      icon="mail-open"
      color={colors.accent.gold}
      title={t('pendingBanAppeals')}
      load={list}
      empty={appeals.length === 0 && t('noPendingBanAppeals')}
    >
      {appeals.map((appeal) => {
        const { _id, userId, user, ban, reason, createdAt } = appeal;
        return (
          <Row
            key={_id}
            title={whoIs(userId, user)}
            facts={[
              ban && `Banned ${ban.until ? `until ${formatMoment(ban.until)}` : 'for good'}: ${ban.reason}`,
              `Appeal Reason: ${reason}`,
              `Date: ${formatDay(createdAt)}`,
            ]}
            actions={
              <>
                <Pill label={t('approve')} tone="good" busy={review.busy} onPress={() => ask(appeal, true)} />
                <Pill label={t('deny')} tone="danger" busy={review.busy} onPress={() => ask(appeal, false)} />
              </>
            }
          />
        );
      })}
    </Section>
  );
}
