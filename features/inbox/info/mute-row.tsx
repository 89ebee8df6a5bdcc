import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type MuteDuration, muteConversation } from '@/features/chat/api';
import { inboxChatMute, setInboxChatMuted } from '@/features/chat/inbox-pages';
import { forgetMute, muteText, rememberMute } from '@/features/chat/muting';
import { useDeed } from '@/hooks/use-deed';
import { useToday } from '@/hooks/use-today';
import { AppAlert } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';
import { colors } from '@/ui/theme';
import { InfoRow } from './info-row';
import { OptionsCard } from './options-card';

const DURATIONS: [duration: MuteDuration, label: string, durationText: string][] = [
  ['8h', '8 Hours', '8 hours'],
  ['1d', '1 Day', '1 day'],
  ['30d', '30 Days', '30 days'],
  ['always', 'Until turned back on', 'until turned back on'],
];

/** Shows whether a chat is muted, and changes it. */
export function MuteRow({ chatKey }: { chatKey: string }) {
  const { t } = useTranslation('chat');
  const [mutedUntil, setMutedUntil] = useState(() => inboxChatMute(queryClient, chatKey));
  const [isAsking, setAsking] = useState(false);
  const today = useToday();

  const { run } = useDeed(
    (duration: MuteDuration | null, _durationText: string) =>
      muteConversation(chatKey, duration ? { muted: true, duration } : { muted: false }),
    {
      each: (duration) => duration,
      changes: [CHAT_QUERY_KEYS.inboxPages],
      failure: ['Error', 'Failed to update notification settings.'],
      onDone: (answer, duration, durationText) => {
        if (duration) rememberMute(chatKey, answer?.mutedUntil);
        else forgetMute(chatKey);
        setInboxChatMuted(queryClient, chatKey, !!duration);
        setMutedUntil(inboxChatMute(queryClient, chatKey));
        setAsking(false);
        if (!duration) AppAlert.alert('Unmuted', 'Notifications unmuted.');
        else AppAlert.alert('Muted', `Notifications muted for ${durationText}.`);
      },
    },
  );

  const change = async (duration: MuteDuration | null, durationText = '') => {
    await run(duration, durationText);
    // If the response was lost, the reloaded inbox has the actual state.
    setMutedUntil(inboxChatMute(queryClient, chatKey));
  };

  const isMuted = mutedUntil !== null;
  return (
    <>
      <InfoRow
        icon={isMuted ? 'notifications-off' : 'notifications'}
        color={isMuted ? colors.accent.gold : undefined}
        title={t('mute_notifications')}
        detail={muteText(mutedUntil, today)}
        label="Mute Notifications"
        onPress={() => setAsking(true)}
      />
      {isAsking && (
        <OptionsCard
          title="Mute Notifications"
          onClose={() => setAsking(false)}
          options={[
            ...(isMuted
              ? [
                  {
                    label: 'Unmute Notifications',
                    color: colors.accent.gold,
                    onPress: () => void change(null),
                  },
                ]
              : []),
            ...DURATIONS.map(([duration, label, durationText]) => ({
              label,
              onPress: () => void change(duration, durationText),
            })),
          ]}
        />
      )}
    </>
  );
}
