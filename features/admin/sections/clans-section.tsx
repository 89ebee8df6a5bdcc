import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatNumber } from '@/lib/formatters';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { useAction } from '../use-action';
import { disbandClan, listAdminClans } from './api';
import { PagedRows } from './paged-rows';

export function ClansSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ['admin-clans'], queryFn: listAdminClans });
  const clans = list.data ?? [];
  const disband = useAction(disbandClan, { changes: [['admin-clans']] });
  return (
    <Section
      icon="shield"
      color="#c084fc"
      title={t('clanOversight')}
      load={list}
      empty={clans.length === 0 && t('noClansFound')}
    >
      <PagedRows rows={clans}>
        {({ _id, name, memberCount, clanXP }) => (
          <Row
            key={_id}
            title={name}
            facts={[`${memberCount} members · ${formatNumber(clanXP)} Clan XP`]}
            actions={
              <Pill label={t('disband')} tone="danger" busy={disband.busy} onPress={() => disband.run(_id)} />
            }
          />
        )}
      </PagedRows>
    </Section>
  );
}
