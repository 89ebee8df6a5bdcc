import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatMoment } from '@/lib/formatters';
import { whoIs } from '../person';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { useAction } from '../use-action';
import { listBanAppeals, reviewBanAppeal } from './api';

export function AppealsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ['admin-ban-appeals'], queryFn: () => listBanAppeals('pending') });
  const appeals = list.data ?? [];
  const review = useAction(reviewBanAppeal, { changes: [['admin-ban-appeals']] });
  return (
    <Section
      icon="mail-open"
      color="#ffc84d"
      title={t('pendingBanAppeals')}
      load={list}
      empty={appeals.length === 0 && t('noPendingBanAppeals')}
    >
      {appeals.map(({ _id, userId, user, ban, reason, createdAt }) => (
        <Row
          key={_id}
          title={whoIs(userId, user)}
          facts={[
            ban && `Banned ${ban.until ? `until ${formatMoment(ban.until)}` : 'for good'}: ${ban.reason}`,
            `Appeal Reason: ${reason}`,
            `Date: ${new Date(createdAt).toLocaleDateString()}`,
          ]}
          actions={
            <>
              <Pill
                label={t('approve')}
                tone="good"
                busy={review.busy}
                onPress={() => review.run(_id, true)}
              />
              <Pill
                label={t('deny')}
                tone="danger"
                busy={review.busy}
                onPress={() => review.run(_id, false)}
              />
            </>
          }
        />
      ))}
    </Section>
  );
}
