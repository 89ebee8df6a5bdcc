import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { CodeField } from '../form/code-field';
import { MessageLine } from '../form/message-line';
import { SubmitButton } from '../form/submit-button';
import { Dot, LinkRow, ResendLink, TextLink } from '../form/text-link';
import { Suggestions } from './suggestions';
import type { Registration } from './use-registration';

export function CodeStep({ registration }: { registration: Registration }) {
  const { t } = useTranslation('auth');
  const { fields, change, busy, verify, message } = registration;
  // The username's field is on the previous step, so this step has to show which suggestion was chosen.
  const [newName, setNewName] = useState<string>();
  return (
    <>
      <CodeField
        code={fields.code}
        onChange={change('code')}
        hint={t('checkYourSpamOrJunkFolder')}
        onSubmit={verify}
      />
      <MessageLine text={message} />
      {newName && !message && <MessageLine kind="notice" text={`${t('username')}: ${newName}`} />}
      <Suggestions
        names={registration.suggestions}
        onPick={(name) => {
          registration.takeSuggestion(name);
          setNewName(name);
        }}
      />
      <SubmitButton
        title={t('verifyCompleteAccount')}
        loading={busy}
        disabled={!registration.canVerify}
        onPress={verify}
      />
      <LinkRow>
        <ResendLink countdown={registration.countdown} busy={busy} onPress={registration.sendCode} />
        <Dot />
        <TextLink role="button" title={t('changeEmail')} onPress={registration.changeEmail} />
      </LinkRow>
    </>
  );
}
