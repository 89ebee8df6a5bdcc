import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { failureText } from '@/lib/api/server-error';
import type { SupportMessage } from '@/shared/wire/support';
import { sendSupportChat } from '../api';

/** A chat with the assistant. Each question is sent with the whole conversation. */
export function useAssistant(onAnswered: () => void) {
  const { t } = useTranslation('settings');
  const [messages, setMessages] = useState<SupportMessage[]>([]);
  const [input, setInput] = useState('');
  const [error, setError] = useState<string | null>(null);
  const { busy, run } = useOneAtATime();
  const question = input.trim();

  const send = async () => {
    if (!question) return;
    await run(async () => {
      const history: SupportMessage[] = [...messages, { role: 'user', content: question }];
      setMessages(history);
      setInput('');
      setError(null);
      try {
        const { reply } = await sendSupportChat(history);
        setMessages([...history, { role: 'assistant', content: reply }]);
      } catch (failure) {
        setError(failureText(failure, t('supportError')));
      }
    });
    onAnswered();
  };

  return { messages, input, setInput, error, isBusy: busy, canSend: question !== '' && !busy, send };
}
