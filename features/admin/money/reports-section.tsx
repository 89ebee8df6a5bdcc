// What people have reported, until somebody has looked at it.
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { listReports, resolveReport } from '../api';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { useAction } from '../use-action';

const CHANGES = { changes: [['admin-reports']] };

export function ReportsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ['admin-reports'], queryFn: () => listReports('open') });
  const resolve = useAction((id: string) => resolveReport(id, 'resolved'), CHANGES);
  const dismiss = useAction((id: string) => resolveReport(id, 'dismissed'), CHANGES);
  const busy = resolve.busy || dismiss.busy;
  const reports = list.data ?? [];
  return (
    <Section
      icon="flag"
      color="#ff7b7b"
      title={t('contentReportsQueue')}
      load={list}
      empty={reports.length === 0 && t('noOpenReports')}
    >
      {reports.map(({ _id, targetType, targetId, reason, createdAt }) => (
        <Row
          key={_id}
          title={`Target: ${targetType?.toUpperCase() || 'UNKNOWN'} (${targetId?.slice(-6) || '—'})`}
          facts={[
            `Reason: ${reason || '—'}`,
            `Reported: ${createdAt ? new Date(createdAt).toLocaleDateString() : '—'}`,
          ]}
          actions={
            <>
              <Pill label={t('resolve')} tone="good" busy={busy} onPress={() => resolve.run(_id)} />
              <Pill label={t('dismiss')} tone="danger" busy={busy} onPress={() => dismiss.run(_id)} />
            </>
          }
        />
      ))}
    </Section>
  );
}
