// Edits what others see of the user: picture, name, gender, birthday, bio and voice greeting.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, TextInput, View } from 'react-native';
import { getOnboarding } from '@/features/auth/api';
import { CustomIdentityModal } from '@/features/store/custom-identity-modal';
import type { ProfileChange } from '@/features/users/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useRecordForm } from '@/hooks/use-record-form';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { askToDiscard } from '@/lib/ask-to-discard';
import { refreshAll } from '@/lib/query-client';
import { dobError } from '@/lib/time/date-of-birth';
import type { Gender, UserRecord } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { golden } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { VioletSheet } from '@/ui/sheets/violet-sheet';
import { Text } from '@/ui/text';
import { colors, gradients } from '@/ui/theme';
import { DefaultAvatarPickerModal } from './default-avatar-picker-modal';
import { DobPickerModal } from './dob-picker-modal';
import { ageOn } from './edit/age';
import { chooseDefaultPicture, pickAnimatedAvatar, pickStaticAvatar } from './edit/change-picture';
import { getEditProfileStyles } from './edit/edit-styles';
import { tellSaveFailure } from './edit/save-failure';
import { ACCOUNT_KEY, showingUser } from './save-profile';
import { VoiceBioRecorderModal } from './voice-bio-recorder-modal';

/**
 * The bio field starts with this text if the user has no bio. Saving the form stores it, even if only other
 * fields were changed.
 */
const FIRST_BIO = 'Living the stream life on Tavrio ✨';

/**
 * In the order shown on screen. The value `secret` appears as "Other" and gets the neutral person
 * icon in the preview.
 */
const GENDERS: { value: Gender; label: string }[] = [
  { value: 'male', label: '♂ Male' },
  { value: 'female', label: '♀ Female' },
  { value: 'secret', label: '✨ Other' },
];

interface EditProfileCustomizerModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Gives the starting values of the form, except the date of birth, which comes from a query.
   */
  currentUser: UserRecord;
  /**
   * Gets the form's values when Save is pressed. A rejected promise leads to the failure alert.
   * Without this callback, saving ends at once as a success.
   */
  onSave?: (changes: ProfileChange) => Promise<unknown> | undefined;
  /**
   * Called with the URL of a new default or static picture, before the preview shows it. An
   * animated picture doesn't come through here, because the server sets that one itself.
   */
  onAvatarUploaded?: (url: string) => Promise<unknown> | undefined;
}

/**
 * Hiding unmounts the sheet, so its preview picture and open picker are forgotten, and the next
 * opening begins from `currentUser`.
 */
export const EditProfileCustomizerModal = ({ visible, ...props }: EditProfileCustomizerModalProps) =>
  visible ? <EditSheet {...props} /> : null;

/**
 * One state holds the open picker, so two can't be open at once. Null means none.
 */
type Picker = 'picture' | 'date' | 'voice' | 'looks';

/**
 * Changes take two paths. Name, gender, bio and date gather in `form` and are sent together by
 * `save`. Pictures go through `upload` as soon as they are picked and are never part of the form,
 * so neither Save nor discarding affects them. The voice greeting and the looks have modals of
 * their own.
 */
function EditSheet({
  currentUser,
  onSave,
  onAvatarUploaded,
  ...props
}: Omit<EditProfileCustomizerModalProps, 'visible'>) {
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('profile');
  const { scale } = useScale();
  // Added to the body's bottom padding, so that the Save button can be scrolled clear of the
  // system's bottom area.
  const bottom = useBottomInset();
  const styles = getEditProfileStyles(scale);
  const [picker, setPicker] = useState<Picker | null>(null);
  // A copy, so that the preview can change as soon as a picture is set, without waiting for a new
  // `currentUser`. Later changes to `currentUser.avatarUrl` don't reach it while the sheet is
  // open.
  const [picture, setPicture] = useState(currentUser.avatarUrl);
  // Covers picture changes only. Saving the form has its own busy state in `saving`.
  const { busy: isUploading, run } = useOneAtATime();
  // The date of birth isn't read from `currentUser`, so only its field waits for this query,
  // inside `Loaded`. The other fields can be edited meanwhile.
  const account = useQuery({ queryKey: ACCOUNT_KEY, queryFn: getOnboarding });

  const { userId, username = '' } = currentUser;
  // `||` makes an empty name or bio fall back too, while `??` replaces only an absent gender. The
  // date is an empty string until the account has loaded, and remains so if the account has none.
  const form = useRecordForm(userId, {
    displayName: currentUser.displayName || username,
    gender: currentUser.gender ?? ('male' as Gender),
    bio: currentUser.bio || FIRST_BIO,
    dateOfBirth: account.data?.dateOfBirth ?? '',
  });
  const { displayName, gender, bio, dateOfBirth } = form.values;
  const { voiceBio } = currentUser;
  // While the name field is empty, the preview falls back to the stored name and then to the
  // username.
  const shownName = displayName || currentUser.displayName || username;

  // Asks only if a form field has changed. A new picture doesn't count, because it is already
  // saved and discarding wouldn't undo it.
  const leave = () => (Object.keys(form.changes).length > 0 ? askToDiscard(close) : close());

  // A new picture is saved at once, even if the other changes are discarded.
  const upload = <T,>(work: () => Promise<T>) =>
    run(() => work().finally(() => void refreshAll(showingUser(userId))));
  // Being `async`, this gives a promise even when there is no callback or it returns undefined, as
  // `pickStaticAvatar` needs something to await.
  const apply = async (url: string) => onAvatarUploaded?.(url);
  // Cancelled, refused and failed changes arrive as null or undefined and leave the preview alone.
  const show = (url?: string | null) => {
    if (url) setPicture(url);
  };
  // "Default" opens a picker inside the app, while the two photo options go to the user's own
  // pictures. Those functions show their own errors and return null, so nothing needs catching
  // here.
  const choosePicture = () =>
    AppAlert.alert('Profile picture', 'How do you want your picture?', [
      { text: 'Default', onPress: () => setPicker('picture') },
      { text: 'Static photo', onPress: async () => show(await pickStaticAvatar(userId, upload, apply)) },
      {
        text: 'Animated DP (VIP 4 / SVIP 6+)',
        // Takes no `apply`, unlike the static photo: the upload itself sets the picture. The URL
        // that comes back is that of the still image, which is what the preview shows.
        onPress: async () => show(await pickAnimatedAvatar(upload)),
      },
      { text: 'Cancel', style: 'cancel' },
    ]);

  // The `async` wrapper turns an absent `onSave`, a plain undefined and a thrown error alike into
  // a promise.
  const saving = useDeed(async (changes: ProfileChange) => onSave?.(changes), {
    changes: [],
    failure: tellSaveFailure,
    // Calls `close`, not `leave`, which could ask whether to discard the changes that were just
    // saved.
    onDone() {
      AppAlert.alert('Profile Updated', 'Your profile changes have been saved.');
      close();
    },
  });
  // Save is disabled during both kinds of work, but its spinner and other label appear only for an
  // upload. The picture button is disabled only by an upload.
  const isBusy = isUploading || saving.busy;
  const save = () => {
    // The date is optional here, so an empty one isn't checked. One that came from the account is
    // checked even if the user didn't touch it, and a refusal stops the whole save.
    const refusal = dateOfBirth ? dobError(dateOfBirth) : undefined;
    if (refusal) return AppAlert.alert('Date of birth', refusal);
    // Name, gender and bio are sent each time, the date only if it was changed. A name of blanks
    // is trimmed to nothing and becomes the username, while a bio of blanks is sent as an empty
    // string.
    void saving.run({
      displayName: displayName.trim() || username,
      gender,
      bio: bio.trim(),
      ...(form.changes.dateOfBirth && { dateOfBirth }),
    });
  };

  // The pickers are siblings of the sheet and lie outside its scrolling body. `DobPickerModal`
  // stays mounted and is switched by `visible`, because it restarts itself on opening. The others
  // are mounted only while open, so each starts with new state.
  return (
    <>
      <VioletSheet
        onClose={leave}
        title={t('editProfileStyle')}
        subtitle={t('customizeHowYouAppearAcrossAll')}
        closeLabel={t('closeEditor')}
        backdropLabel="Close"
        animationType="slide"
        gradient={gradients.sheet}
        maxHeight="90%"
        backdropColor={colors.surface.backdrop}
      >
        <SheetBody contentContainerStyle={[styles.body, { paddingBottom: 40 + bottom }]}>
          <View style={styles.card}>
            <Text style={styles.cardTitle}>{t('appearancePreviewTapPhotoToChange')}</Text>
            <View style={styles.preview}>
              <Pressable
                isPlain
                accessibilityLabel={t('changeProfilePicture')}
                disabled={isUploading}
                onPress={choosePicture}
              >
                <Avatar
                  uri={picture}
                  label={shownName}
                  userId={userId}
                  frame={currentUser.avatarFrame ?? null}
                  size={70}
                  animated={false}
                />
                <View style={styles.camera}>
                  {isUploading ? (
                    <ActivityIndicator size="small" color={colors.onGold} />
                  ) : (
                    <Icon name="camera" size={14} color={colors.onGold} />
                  )}
                </View>
              </Pressable>
              <View style={styles.previewTexts}>
                <Text numberOfLines={1} style={styles.previewName}>
                  {shownName || 'User Name'}
                </Text>
                <View style={[styles.pill, gender === 'male' && styles.bluePill]}>
                  <Icon name={gender === 'male' || gender === 'female' ? gender : 'person'} size={12} />
                  <Text style={styles.pillText}>{ageOn(dateOfBirth)}</Text>
                </View>
              </View>
            </View>
            <Pressable onPress={() => setPicker('looks')} style={styles.looks}>
              <Icon name="color-palette" size={18} color={colors.accent.gold} />
              <Text numberOfLines={1} style={styles.looksText}>
                {t('vipTitleAndFrameCustomizer')}
              </Text>
              <Icon name="chevron-forward" size={15} color={colors.accent.gold} />
            </Pressable>
          </View>

          <View style={styles.card}>
            <Text style={styles.cardTitle}>{t('basicInformation')}</Text>
            <Text style={styles.label}>{t('displayName')}</Text>
            <TextInput
              accessibilityLabel={t('displayName')}
              value={displayName}
              onChangeText={(value) => form.set('displayName', value)}
              placeholder="Your nickname"
              placeholderTextColor={colors.text.faint}
              style={styles.field}
            />
            <Text style={styles.label}>{t('gender')}</Text>
            <View style={styles.genders}>
              {GENDERS.map(({ value, label }) => (
                <Pressable
                  key={value}
                  accessibilityRole="radio"
                  accessibilityState={{ checked: gender === value }}
                  onPress={() => form.set('gender', value)}
                  style={[styles.gender, gender === value && styles.chosen]}
                >
                  <Text numberOfLines={1} style={[styles.genderText, gender === value && styles.chosenText]}>
                    {label}
                  </Text>
                </Pressable>
              ))}
            </View>
            <Text style={styles.label}>{t('dateOfBirth')}</Text>
            <Loaded of={account} isSmall>
              <Pressable
                accessibilityLabel="Select date of birth (18+)"
                onPress={() => setPicker('date')}
                style={[styles.field, styles.line]}
              >
                <Text style={[styles.value, !dateOfBirth && styles.faint]}>
                  {dateOfBirth || t('selectDate')}
                </Text>
                <Icon name="calendar-outline" size={18} color={colors.text.link} />
              </Pressable>
            </Loaded>
            <Text style={styles.label}>{t('bioStatus')}</Text>
            <TextInput
              accessibilityLabel={t('bioStatus')}
              value={bio}
              onChangeText={(value) => form.set('bio', value)}
              placeholder="Share a thought or intro..."
              placeholderTextColor={colors.text.faint}
              multiline
              numberOfLines={3}
              style={[styles.field, styles.bio]}
            />
            <Text style={styles.label}>{t('voiceGreeting')}</Text>
            <Pressable onPress={() => setPicker('voice')} style={[styles.field, styles.line]}>
              <Icon name="mic" size={18} color={colors.accent.gold} />
              <Text numberOfLines={1} style={styles.value}>
                {voiceBio ? `${Math.round(voiceBio.durationSec)}s ${t('voiceGreeting')}` : t('tapToRecord')}
              </Text>
              <Icon name="chevron-forward" size={15} color={colors.text.link} />
            </Pressable>
          </View>

          <Pressable
            accessibilityState={{ busy: isBusy }}
            disabled={isBusy}
            onPress={save}
            disabledOpacity={0.6}
            style={[styles.save, golden]}
          >
            {isUploading ? (
              <ActivityIndicator size="small" color={colors.onGold} />
            ) : (
              <Icon name="checkmark" size={20} color={colors.onGold} />
            )}
            <Text numberOfLines={1} style={styles.saveText}>
              {isUploading ? t('uploadingPhoto') : t('saveProfileChanges')}
            </Text>
          </Pressable>
        </SheetBody>
      </VioletSheet>
      {picker === 'picture' && (
        <DefaultAvatarPickerModal
          visible
          onClose={() => setPicker(null)}
          onSelect={(key) =>
            upload(async () => {
              // Caught here because `chooseDefaultPicture`, unlike the photo functions, lets its
              // errors through. As the catch is inside the work, `upload` sees a normal end, and
              // its refresh runs either way.
              try {
                const url = await chooseDefaultPicture(key);
                // Comes before `show`, so a failure in the parent's callback leaves the old
                // picture in the preview.
                await apply(url);
                show(url);
              } catch (error) {
                showOutcome(error, 'Failed', 'Could not set default avatar.');
              }
            })
          }
        />
      )}
      <DobPickerModal
        visible={picker === 'date'}
        value={dateOfBirth}
        onClose={() => setPicker(null)}
        onConfirm={(date) => form.set('dateOfBirth', date)}
      />
      {picker === 'looks' && (
        <CustomIdentityModal visible currentUser={currentUser} onClose={() => setPicker(null)} />
      )}
      {picker === 'voice' && (
        <VoiceBioRecorderModal visible hasExistingBio={!!voiceBio} onClose={() => setPicker(null)} />
      )}
    </>
  );
}
