import { TabPlaceholder } from '@/features/shell/tab-placeholder';

export default function ProfileTab() {
  return <TabPlaceholder tab="profile" />;
}
