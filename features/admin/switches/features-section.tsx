/*
 * Lists the feature flags, each with a button that turns it on or off for everybody. Enabling runs
 * at once, but disabling takes something away from users and therefore asks first. Both go through
 * one action, which names the key of the list as changed.
 */
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { hues } from '@/ui/theme';
import { listFeatureFlags, setFeatureFlag } from '../api';
import { ADMIN_KEYS } from '../keys';
import { inWords, Pill, Row } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';

export function FeaturesSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({
    queryKey: ADMIN_KEYS.featureFlags,
    // React Query treats undefined from a query function as an error, so an empty answer becomes
    // null. That null then selects the text for "no flags".
    queryFn: async () => (await listFeatureFlags()) ?? null,
  });
  // Shared by the rows, so while one flag is changing, every button is busy.
  const change = useAction(setFeatureFlag, { changes: [ADMIN_KEYS.featureFlags] });
  const flags = list.data;
  // `isEnabled` is the state before the press. What gets sent is its opposite.
  const flip = (name: string, isEnabled: boolean) => {
    if (!isEnabled) return change.run(name, true);
    askFirst(
      `Disable ${inWords(name)}?`,
      'Nobody on Tavrio can use it until it is enabled again.',
      'Disable',
      () => change.run(name, false),
    );
  };
  return (
    <Section
      icon="options"
      color={hues.sky[300]}
      title={t('featureFlags')}
      load={list}
      empty={!flags && t('noFeatureFlagsConfigured')}
    >
      {Object.entries(flags ?? {}).map(([name, isEnabled]) => (
        <Row
          key={name}
          title={inWords(name)}
          facts={[`Current state: ${isEnabled ? 'ENABLED' : 'DISABLED'}`]}
          actions={
            // The colour shows the current state, not what the button does.
            <Pill
              label={isEnabled ? 'Disable' : 'Enable'}
              tone={isEnabled ? 'good' : 'danger'}
              busy={change.busy}
              onPress={() => flip(name, isEnabled)}
            />
          }
        />
      ))}
    </Section>
  );
}
