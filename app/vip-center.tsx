import { AristocracyLayout } from '@/features/vip/aristocracy-layout';

export default function VipCenterScreen() {
  return <AristocracyLayout track="aristocracy" />;
}
