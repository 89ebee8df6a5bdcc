import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { setPrivacySettings } from '@/features/users/api';
import { getVipStatus } from '@/features/vip/api';
import { switchAnonymous } from '@/features/vip/show-yourself';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { UserIdentity } from '@/shared/wire/identity';
import type { IconName } from '@/ui/icon';
import { Loaded } from '@/ui/primitives/loaded';
import { colors } from '@/ui/theme';
import { NavigationRow, Section, SwitchRow } from './section';

interface Props {
  me?: UserIdentity;
  /** The query key of `me`. */
  meKey: readonly unknown[];
}

/** Privacy options that VIP ranks and SVIP tiers unlock. */
export function PrivacySection({ me, meKey }: Props) {
  const { t } = useTranslation('settings');
  const { vipStatus: vipKey } = APP_QUERY_KEYS.user;
  const ranks = useQuery({ queryKey: vipKey, queryFn: getVipStatus });
  const status = ranks.data;
  /** Whether the user has at least this VIP rank or this SVIP tier. Undefined until both have loaded. */
  const hasRank = (vip: number, svip: number) =>
    status && ((status.vipTier ?? 0) >= vip || (status.svipTier ?? 0) >= svip);

  /** A switch shows the server's state, so it only moves when that has been reloaded. After a refusal, it stays. */
  const change = async (request: Promise<unknown>, staleKeys: (readonly unknown[])[]) => {
    await request.catch(() => {});
    await refreshAll(staleKeys);
  };

  return (
    <Section title={t('privacyAndSafety')}>
      {ranks.isLoadingError && <Loaded of={ranks} isSmall />}
      <PrivacyRow
        icon="time-outline"
        label={t('hideLastSeen')}
        isUnlocked={hasRank(2, 2)}
        requirement={t('ministerOrSvip2Req')}
        value={me?.hideLastSeen === true}
        onChange={(hideLastSeen) => change(setPrivacySettings({ hideLastSeen }), [meKey])}
      />
      <PrivacyRow
        icon="earth"
        label={t('hideCountry')}
        isUnlocked={hasRank(2, 4)}
        requirement={t('ministerOrSvip4Req')}
        value={me?.hideCountry === true}
        onChange={(hideCountry) => change(setPrivacySettings({ hideCountry }), [meKey])}
      />
      <PrivacyRow
        icon="incognito"
        label={t('anonymousMode')}
        note={t('anonymousGifts')}
        isUnlocked={status?.hasAnonymous || hasRank(4, 5)}
        requirement={t('nobleOrSvip5Req')}
        value={me?.isAnonymous === true || status?.isAnonymous === true}
        onChange={(isAnonymous) => change(switchAnonymous(isAnonymous), [vipKey, meKey])}
      />
    </Section>
  );
}

interface PrivacyRowProps {
  icon: IconName;
  label: string;
  /** Explains the switch in a second line. */
  note?: string;
  /** Undefined until it is known. */
  isUnlocked?: boolean;
  requirement: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

function PrivacyRow({ icon, label, note, isUnlocked, requirement, value, onChange }: PrivacyRowProps) {
  // Users who have lost the rank can still turn off an option that is on.
  if (value || isUnlocked !== false)
    return (
      <SwitchRow
        icon={icon}
        tint="#C4A5FF"
        label={label}
        detail={note}
        value={value}
        disabled={!value && !isUnlocked}
        onChange={onChange}
      />
    );
  return (
    <NavigationRow
      icon="lock-closed"
      tint={colors.accent.gold}
      label={label}
      detail={requirement}
      detailColor={colors.accent.gold}
      onPress={() => router.push('/vip-center')}
    />
  );
}
