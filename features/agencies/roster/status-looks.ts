import type { IconName } from '@/ui/icon';
import { AMBER, GOLD, GREEN, RED } from '../targets/colors';
import type { HostStatus } from './host-list';

/** How each status is shown. `total` names the field of the totals that counts its hosts. */
export const STATUS_LOOKS = {
  achieved: { label: 'statusAchieved', color: GREEN, icon: 'checkmark-circle', total: 'achievedCount' },
  on_track: { label: 'statusOnTrack', color: GOLD, icon: 'flash', total: 'onTrackCount' },
  at_risk: { label: 'statusAtRisk', color: AMBER, icon: 'alert-circle', total: 'atRiskCount' },
  failed: { label: 'statusFailed', color: RED, icon: 'close-circle', total: 'failedCount' },
} as const satisfies Record<HostStatus, { label: string; color: string; icon: IconName; total: string }>;
