import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type MuteDuration, muteConversation } from '@/features/chat/api';
import { setInboxChatMuted } from '@/features/chat/inbox-pages';
import { forgetMute, muteOf, muteText, rememberMute } from '@/features/chat/muting';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { serverNow } from '@/lib/server-clock';
import { showOutcome } from '@/lib/server-error';
import { colors } from '@/ui/theme';
import { InfoRow } from './info-row';
import { OptionsCard } from './options-card';

const DURATIONS: [duration: MuteDuration, label: string, told: string][] = [
  ['8h', '8 Hours', '8 hours'],
  ['1d', '1 Day', '1 day'],
  ['30d', '30 Days', '30 days'],
  ['always', 'Until turned back on', 'until turned back on'],
];

/** Whether a chat notifies, and the way to change it. */
export function MuteRow({ chatKey }: { chatKey: string }) {
  const { t } = useTranslation('chat');
  const [until, setUntil] = useState(() => muteOf(chatKey, serverNow()));
  const [isAsking, setAsking] = useState(false);
  const { run } = useOneAtATime();

  const change = (work: () => Promise<[title: string, text: string]>) => () =>
    void run(async () => {
      try {
        AppAlert.alert(...(await work()));
        setUntil(muteOf(chatKey, serverNow()));
        setAsking(false);
      } catch (error) {
        showOutcome(error, 'Error', 'Failed to update notification settings.');
      }
    });
  const unmute = change(async () => {
    await muteConversation(chatKey, { muted: false });
    forgetMute(chatKey);
    setInboxChatMuted(queryClient, chatKey, false);
    return ['Unmuted', 'Notifications unmuted.'];
  });
  const mute = (duration: MuteDuration, told: string) =>
    change(async () => {
      rememberMute(chatKey, (await muteConversation(chatKey, { muted: true, duration }))?.mutedUntil);
      setInboxChatMuted(queryClient, chatKey, true);
      return ['Muted', `Notifications muted ${duration === 'always' ? told : `for ${told}`}.`];
    });

  const isMuted = until !== null;
  return (
    <>
      <InfoRow
        icon={isMuted ? 'notifications-off' : 'notifications'}
        color={isMuted ? colors.accent.gold : undefined}
        title={t('mute_notifications')}
        detail={muteText(until)}
        label="Mute Notifications"
        onPress={() => setAsking(true)}
      />
      {isAsking && (
        <OptionsCard
          title="Mute Notifications"
          onClose={() => setAsking(false)}
          options={[
            ...(isMuted
              ? [{ label: 'Unmute Notifications', color: colors.accent.gold, onPress: unmute }]
              : []),
            ...DURATIONS.map(([duration, label, told]) => ({ label, onPress: mute(duration, told) })),
          ]}
        />
      )}
    </>
  );
}
