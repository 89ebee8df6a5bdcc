import { TabPlaceholder } from '@/features/shell/tab-placeholder';

export default function ExploreTab() {
  return <TabPlaceholder tab="index" />;
}
