/*
 * Lists the clans for administrators and lets them disband one after a confirmation. The rows come
 * from a single query, and the disband action names that query's key as what it changes. Pressing
 * a row's button only opens the question; the request itself is the callback handed to `askFirst`.
 */
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatNumber } from '@/lib/formatters';
import type { AdminClan } from '@/shared/wire/admin-content';
import { hues } from '@/ui/theme';
import { ADMIN_KEYS } from '../keys';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { disbandClan, listAdminClans } from './api';
import { PagedRows } from './paged-rows';

export function ClansSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ADMIN_KEYS.clans, queryFn: listAdminClans });
  // Before any data arrives this is an empty array, so `clans.length === 0` is also true while
  // loading.
  const clans = list.data ?? [];
  // One action serves all rows, so every Disband button is busy while one clan is being disbanded.
  const disband = useAction(disbandClan, {
    changes: [ADMIN_KEYS.clans],
    failure: ['Disband failed', 'Please try again.'],
  });
  const askToDisband = ({ _id, name, memberCount }: AdminClan) =>
    askFirst(
      `Disband ${name}?`,
      `${formatNumber(memberCount)} members lose the family, its chat, its tree and its Clan XP. This can't be undone.`,
      'Disband Forever',
      () => disband.run(_id),
    );
  return (
    <Section
      icon="shield"
      color={hues.purple[400]}
      title={t('clanOversight')}
      load={list}
      empty={clans.length === 0 && t('noClansFound')}
    >
      <PagedRows rows={clans}>
        {(clan) => (
          <Row
            key={clan._id}
            title={clan.name}
            facts={[`${clan.memberCount} members · ${formatNumber(clan.clanXP)} Clan XP`]}
            actions={
              <Pill
                label={t('disband')}
                tone="danger"
                busy={disband.busy}
                onPress={() => askToDisband(clan)}
              />
            }
          />
        )}
      </PagedRows>
    </Section>
  );
}
