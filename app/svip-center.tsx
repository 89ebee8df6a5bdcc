/*
 * Shows the layout it shares with /vip-center, here on the "svip" track.
 */
import { AristocracyLayout } from '@/features/vip/aristocracy-layout';

export default function SvipCenterScreen() {
  return <AristocracyLayout track="svip" />;
}
