// The latest build, and the oldest one that still works.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { env } from '@/config/env';
import { AppAlert } from '@/lib/alert';
import type { AppUpdatePolicy } from '@/shared/wire/admin';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { getAppUpdatePolicy, setAppUpdatePolicy } from '../api';
import { Field } from '../fields';
import { Pill } from '../rows';
import { Section, sayingWhy } from '../section';
import { readAmount, readWhole } from '../typed-number';
import { askFirst, useAction } from '../use-action';

/**
 * The query and the save action both use this key, so they refer to the same cache entry.
 */
const POLICY = ['admin-app-update'];
/**
 * Every save sends this address as `updateUrl`, replacing whatever the policy held before.
 */
const DOWNLOAD_PAGE = `${env.webBaseUrl}/download-android`;

/**
 * With `{}`, a server that has no policy yet still counts as loaded: `policy.data` is truthy, so
 * the first policy can be saved.
 */
const loadPolicy = async () => (await getAppUpdatePolicy()) ?? {};

/**
 * The raw text of the fields. It becomes numbers only in `policyWith`, so a half-typed or invalid
 * entry can stay on screen.
 */
interface Typed {
  latest: string;
  min: string;
  message: string;
}

const NOTHING: Typed = { latest: '', min: '', message: '' };

/** Empty fields keep the current values. So does 0 as the latest build. */
export const policyWith = (current: AppUpdatePolicy, { latest, min, message }: Typed) => ({
  latestBuild: readWhole(latest) || current.latestBuild || 0,
  minSupportedBuild: readWhole(min) ?? current.minSupportedBuild ?? 0,
  message: message.trim() || current.message,
  updateUrl: DOWNLOAD_PAGE,
});

/** "2.3" is a version, not a build. As build 2, it would end a mandatory update. */
const isBlankOrBuild = (text: string) => readAmount(text) !== null && !text.includes('.');

/**
 * Typed text passes through two merges. `submit` merges it into the policy on screen, to decide
 * whether to refuse, ask or save. `save` then loads the policy again and merges the same text into
 * that, and only this second result is sent.
 */
export function AppUpdateSection() {
  const { t } = useTranslation('admin');
  const policy = useQuery({ queryKey: POLICY, queryFn: loadPolicy });
  const [typed, setTyped] = useState(NOTHING);
  // The zeros are defaults for comparing and must not look like real builds. `known` therefore
  // stays undefined until the policy has loaded, which keeps them out of the placeholders.
  const { latestBuild = 0, minSupportedBuild = 0, message = '' } = policy.data ?? {};
  const known = policy.data && { latest: latestBuild, min: minSupportedBuild };

  // Merges into the latest policy, so that a new message doesn't undo a build that another administrator has set.
  const save = useAction(
    async (fields: Typed) => setAppUpdatePolicy(policyWith(await loadPolicy(), fields)),
    {
      changes: [POLICY],
      failure: ['Error', 'Could not save'],
      // Empty fields mean "keep the current values", so after this reset the old input isn't sent
      // a second time.
      onDone() {
        setTyped(NOTHING);
        AppAlert.alert(t('appUpdateSaved'));
      },
    },
  );
  const submit = () => {
    // With 230 and 220 loaded and only `225` typed as the minimum, `next` holds 230 and 225.
    const next = policyWith(policy.data ?? {}, typed);
    // Compares the merged values, not the typed ones. A minimum of 2300 fails against the current
    // latest build 230, but passes if 2400 is typed as the latest build at the same time.
    if (next.minSupportedBuild > next.latestBuild)
      return AppAlert.alert(
        'Error',
        `Build ${next.minSupportedBuild} does not exist yet: the latest is ${next.latestBuild}. Nobody could open Tavrio any more.`,
      );
    // An equal or lower minimum locks out no further phones, so it is saved at once. Going from
    // 220 to 225 would, so it needs a confirmation first.
    if (next.minSupportedBuild <= minSupportedBuild) return save.run(typed);
    askFirst(
      'Make this update mandatory?',
      `Phones below build ${next.minSupportedBuild} can't open Tavrio until they have updated.`,
      'Make It Mandatory',
      () => save.run(typed),
    );
  };

  return (
    <Section icon="download" color={hues.purple[400]} title={t('appUpdateTitle')}>
      <Text style={styles.help}>
        {t('appUpdateHelp').replace('@DOWNLOAD_PAGE@', DOWNLOAD_PAGE.replace(/^https?:\/\//, ''))}
      </Text>
      <Loaded of={policy} {...sayingWhy(policy)}>
        <Text style={styles.current}>{t('appUpdateCurrent', known)}</Text>
      </Loaded>
      <Field
        label={t('appUpdateLatestBuild')}
        placeholder={known && String(latestBuild)}
        keyboardType="number-pad"
        value={typed.latest}
        onChangeText={(latest) => setTyped({ ...typed, latest })}
      />
      <Field
        label={t('appUpdateMinBuild')}
        placeholder={known && String(minSupportedBuild)}
        keyboardType="number-pad"
        value={typed.min}
        onChangeText={(min) => setTyped({ ...typed, min })}
      />
      <Field
        label={t('appUpdateMessage')}
        placeholder={message}
        value={typed.message}
        onChangeText={(next) => setTyped({ ...typed, message: next })}
      />
      <Pill
        tone="violet"
        label={t('appUpdateSave')}
        busy={save.busy}
        // If the policy was not loaded, empty fields would remove a mandatory update for everybody.
        disabled={!policy.data || !isBlankOrBuild(typed.latest) || !isBlankOrBuild(typed.min)}
        onPress={submit}
        style={styles.save}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  help: { color: hues.lilac[700], fontSize: 12.5, lineHeight: 18 },
  current: {
    padding: 10,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(192, 132, 252, 0.14)',
    color: '#e4c9ff',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
  save: { minHeight: 46 },
});
