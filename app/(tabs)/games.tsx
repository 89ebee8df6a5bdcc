import { TabPlaceholder } from '@/features/shell/tab-placeholder';

export default function GamesTab() {
  return <TabPlaceholder tab="games" />;
}
