import { TabPlaceholder } from '@/features/shell/tab-placeholder';

export default function MessagesTab() {
  return <TabPlaceholder tab="messages" />;
}
