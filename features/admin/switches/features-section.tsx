import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { listFeatureFlags, setFeatureFlag } from '../api';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { useAction } from '../use-action';

export function FeaturesSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({
    queryKey: ['admin-feature-flags'],
    queryFn: async () => (await listFeatureFlags()) ?? null,
  });
  const change = useAction(setFeatureFlag, { changes: [['admin-feature-flags']] });
  const flags = list.data;
  return (
    <Section
      icon="options"
      color="#7dd3fc"
      title={t('featureFlags')}
      load={list}
      empty={!flags && t('noFeatureFlagsConfigured')}
    >
      {Object.entries(flags ?? {}).map(([name, isEnabled]) => (
        <Row
          key={name}
          title={name}
          facts={[`Current state: ${isEnabled ? 'ENABLED' : 'DISABLED'}`]}
          actions={
            // The colour tells the state, not the step.
            <Pill
              label={isEnabled ? 'Disable' : 'Enable'}
              tone={isEnabled ? 'good' : 'danger'}
              busy={change.busy}
              onPress={() => change.run(name, !isEnabled)}
            />
          }
        />
      ))}
    </Section>
  );
}
