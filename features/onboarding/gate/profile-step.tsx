import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { getDeviceId } from '@/lib/device-id';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import { Text } from '@/ui/text';
import { colors, ZefaTokens as zefa } from '@/ui/theme';
import { GenderCards } from './gender-cards';
import { InviteCode } from './invite-code';
import { PictureRow } from './picture-row';
import type { ProfileDraft } from './profile-draft';
import { ErrorLine, fieldStyles, StepFooter, StepHeader, sized } from './step-parts';
import type { Onboarding } from './use-onboarding';

interface ProfileStepProps {
  onboarding: Onboarding;
  draft: ProfileDraft;
  onChange: (changes: Partial<ProfileDraft>) => void;
  onChooseAvatar: () => void;
}

export function ProfileStep({ onboarding, draft, onChange, onChooseAvatar }: ProfileStepProps) {
  const { t } = useTranslation('auth');
  const { isBusy } = onboarding;
  const { gender } = draft;
  const displayName = draft.displayName.trim();
  const missing = gender
    ? displayName
      ? null
      : 'missingName'
    : displayName
      ? 'missingGender'
      : 'missingGenderAndName';

  const change = (changes: Partial<ProfileDraft>) => {
    onboarding.setError(null);
    onChange(changes);
  };
  const submit = () => {
    if (!gender) return onboarding.setError(t('selectGenderPrompt'));
    if (!displayName) return onboarding.setError(t('nameRequired'));
    const profile = {
      gender,
      displayName,
      defaultAvatarKey: draft.avatarKey ?? undefined,
      referralCode: draft.inviteCode.trim() || undefined,
      deviceId: getDeviceId(),
    };
    void onboarding.submitProfile(profile, !draft.isInviteApplied);
  };

  return (
    <>
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.fill}
        contentContainerStyle={styles.content}
      >
        <StepHeader
          icon="person"
          badge={t('profileSetup')}
          title={t('tellUsAboutYou')}
          subtitle={t('areYouMaleOrFemale')}
        />
        <View style={styles.form}>
          <GenderCards chosen={gender} onChoose={(value) => change({ gender: value })} />
          <View>
            <Text style={fieldStyles.label}>{t('displayName')}</Text>
            <TextInput
              accessibilityLabel={t('displayName')}
              placeholder={t('enterYourName')}
              placeholderTextColor={zefa.colors.textMuted}
              selectionColor={colors.accent.gold}
              autoCorrect={false}
              maxLength={30}
              value={draft.displayName}
              onChangeText={(text) => change({ displayName: text })}
              style={fieldStyles.input}
            />
          </View>
          <PictureRow draft={draft} avatarUrl={onboarding.record?.avatarUrl} onPress={onChooseAvatar} />
          <InviteCode
            code={draft.inviteCode}
            isApplied={draft.isInviteApplied}
            error={onboarding.referralError}
            onChange={(inviteCode) => {
              onboarding.clearReferralError();
              onChange({ inviteCode });
            }}
          />
        </View>
      </KeyboardAwareScrollView>
      <ErrorLine text={onboarding.error} />
      <StepFooter
        label={t('completeProfile')}
        isBusy={isBusy}
        disabled={isBusy || missing !== null}
        onPress={submit}
      >
        {missing && !isBusy && <Text style={styles.hint}>{t(missing)}</Text>}
      </StepFooter>
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1 },
  form: { gap: sized(10, 16), paddingHorizontal: 20, paddingBottom: 8 },
  hint: { marginTop: 6, fontSize: 12.5, lineHeight: 17, color: zefa.colors.goldLight, textAlign: 'center' },
});
