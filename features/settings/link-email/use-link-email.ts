/*
 * Holds what the user types into the email form and runs its two requests. A successful `sendCode`
 * sets `isCodeSent`, which opens the second stage, and starts the countdown. `link` then sends the
 * address, the password and the code together. The fields keep the text as typed, while the checks
 * and requests use the trimmed `address`.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { linkEmail, sendLinkEmailOtp } from '@/features/auth/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useCountdown } from '@/hooks/use-countdown';
import { useDeed } from '@/hooks/use-deed';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { goBackOrParent } from '@/lib/navigation';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { RESEND_SECONDS } from '@/lib/time/cooldown';
import { useAuthStore } from '@/store/auth.store';

const ADDRESS = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const CODE_LENGTH = 6;

/** Sends a code to the new address, then confirms it with the code and the account's password. */
export function useLinkEmail() {
  const { t } = useTranslation('settings');
  const userId = useAuthStore((s) => s.userId);
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [code, setCode] = useState('');
  const [isCodeSent, setIsCodeSent] = useState(false);
  const countdown = useCountdown();
  // Sends go through this one runner, and its `busy` flag becomes `isSending`.
  const sending = useOneAtATime();
  // Called from the success dialog's OK button, by which time the screen may already have closed.
  const leave = useCloseIfMounted(() => goBackOrParent('/settings'));
  const linking = useDeed(linkEmail, {
    changes: [APP_QUERY_KEYS.user.records(userId), APP_QUERY_KEYS.bootstrap],
    failure: ['Failed to Link Email', 'Could not link email address.'],
    onDone: () => AppAlert.alert('Success', t('linkEmailSuccess'), [{ text: 'OK', onPress: leave }]),
  });
  const address = email.trim();

  const sendCode = () =>
    sending.run(async () => {
      if (!ADDRESS.test(address))
        return AppAlert.alert('Invalid Email', 'Please enter a valid email address.');
      try {
        await sendLinkEmailOtp(address);
        // Reached only when the request succeeded. After a failed first send, the screen therefore
        // stays at its first stage.
        setIsCodeSent(true);
        // Starting the wait after the request means that a failed send can be tried again at once.
        countdown.start(RESEND_SECONDS);
        AppAlert.alert('Code Sent', 'A 6-digit verification code has been sent to your email.');
      } catch (error) {
        showOutcome(error, 'Failed to Send Code', 'Could not send verification code.');
      }
    });

  const link = async () => {
    if (!address) return AppAlert.alert('Email Required', 'Please enter an email address.');
    // `canLink` asks for no more than a code that isn't empty, so a code such as 1234 gets this
    // far and is stopped here, before any request.
    if (code.length < CODE_LENGTH)
      return AppAlert.alert('Verification Code Required', 'Please enter the 6-digit verification code.');
    await linking.run(address, password, code);
  };

  return {
    email,
    setEmail,
    password,
    setPassword,
    code,
    setCode,
    isCodeSent,
    secondsLeft: countdown.seconds,
    isSending: sending.busy,
    isLinking: linking.busy,
    canSend: address !== '' && countdown.seconds === 0,
    canLink: code !== '' && password !== '',
    sendCode,
    link,
  };
}
