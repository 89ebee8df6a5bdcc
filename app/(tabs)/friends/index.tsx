import { TabPlaceholder } from '@/features/shell/tab-placeholder';

export default function FriendsTab() {
  return <TabPlaceholder tab="friends" />;
}
