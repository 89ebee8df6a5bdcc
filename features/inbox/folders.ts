// The folders of the inbox, and their texts while they are empty.
import type { InboxFolder } from '@/shared/wire/chat';
import type { IconName } from '@/ui/icon';

interface Folder {
  key: InboxFolder;
  label: string;
  icon: IconName;
  title: string;
  text: string;
  action?: { label: string; route: '/(tabs)/messages/new-group' | '/clan' };
}

export const FOLDERS: readonly Folder[] = [
  {
    key: 'main',
    label: 'messages',
    icon: 'chatbubbles',
    title: 'emptyMessagesTitle',
    text: 'emptyMessagesDesc',
  },
  {
    key: 'unknown',
    label: 'unknown',
    icon: 'mail',
    title: 'emptyUnknownTitle',
    text: 'emptyUnknownDesc',
  },
  {
    key: 'groups',
    label: 'groups',
    icon: 'people',
    title: 'emptyGroupsTitle',
    text: 'emptyGroupsDesc',
    action: { label: 'createGroup', route: '/(tabs)/messages/new-group' },
  },
  {
    key: 'clans',
    label: 'clans',
    icon: 'shield',
    title: 'emptyClansTitle',
    text: 'emptyClansDesc',
    action: { label: 'findClans', route: '/clan' },
  },
];
