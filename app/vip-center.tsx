import { AristocracyLayout } from '@/features/vip/aristocracy-layout';

/** The VIP ranks, which users get with a Royal Patent ("aristocracy"). */
export default function VipCenterScreen() {
  return <AristocracyLayout track="aristocracy" />;
}
