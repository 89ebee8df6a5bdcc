import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { deletePostComment, deleteSocialPost, type RemovalReason } from '@/features/social/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { outcomeOf } from '@/lib/api/server-error';
import { AppModal } from '@/ui/app-modal';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';
import { COMMENT_LISTS } from './comments/comment';
import { MOMENT_LISTS } from './feed-cache';
import { LONGEST_NOTE, validateModeratorReasonForm } from './feed-rules';

export const PRESET_MODERATION_CATEGORIES: { key: string; label: string; icon: IconName }[] = [
  { key: 'spam', label: 'Spam', icon: 'megaphone-outline' },
  { key: 'nudity', label: 'Nudity', icon: 'eye-off-outline' },
  { key: 'harassment', label: 'Harassment', icon: 'hand-left-outline' },
  { key: 'violence', label: 'Violence', icon: 'warning-outline' },
  { key: 'scam', label: 'Scam', icon: 'shield-half-outline' },
  { key: 'other', label: 'Other', icon: 'ellipsis-horizontal-circle-outline' },
];

interface ModeratorDeleteModalProps {
  visible: boolean;
  targetType: 'post' | 'comment';
  targetId: string;
  onClose: () => void;
  onDeleted: (targetId: string) => void;
}

/** Lets a moderator remove a post or comment, and asks for the reason. The key resets the form for each target. */
export const ModeratorDeleteModal = ({ visible, ...props }: ModeratorDeleteModalProps) =>
  visible ? <RemovalForm key={props.targetId} {...props} /> : null;

function RemovalForm({
  targetType,
  targetId,
  onDeleted,
  ...props
}: Omit<ModeratorDeleteModalProps, 'visible'>) {
  const close = useCloseIfMounted(props.onClose);
  const bottom = useBottomInset(16);
  const [category, setCategory] = useState('spam');
  const [note, setNote] = useState('');
  const [error, setError] = useState<string | null>(null);
  const { busy, run } = useDeed(
    (reason: RemovalReason) =>
      (targetType === 'post' ? deleteSocialPost : deletePostComment)(targetId, reason),
    {
      changes: targetType === 'post' ? MOMENT_LISTS : COMMENT_LISTS,
      failure(refusal) {
        const { title, message } = outcomeOf(
          refusal,
          'Moderation Action Failed',
          'Failed to moderate content.',
        );
        setError(message);
        AppAlert.alert(title, message);
      },
      onDone() {
        onDeleted(targetId);
        close();
        AppAlert.alert('Content Removed', `The ${targetType} was successfully deleted by moderation.`);
      },
    },
  );
  const isOther = category === 'other';
  const trimmed = note.trim();
  const isReady = !busy && (!isOther || trimmed !== '');

  const submit = () => {
    const check = validateModeratorReasonForm(category, note);
    if (!check.valid) return setError(check.errorMessage);
    setError(null);
    void run({ category, ...(trimmed && { note: trimmed }) });
  };

  return (
    <AppModal visible animationType="slide" onClose={close} contentStyle={styles.atBottom}>
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        <View style={styles.head}>
          <Icon name="shield" size={22} color={colors.status.dangerText} />
          <Text accessibilityRole="header" style={styles.title}>{`Delete (${targetType})`}</Text>
          <CloseButton onPress={close} />
        </View>
        <Text style={styles.subtitle}>
          {`Select an accountability reason for removing this ${targetType}. This action will be logged in the admin audit history.`}
        </Text>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          style={styles.body}
          contentContainerStyle={styles.fields}
        >
          <Text style={styles.label}>Reason Category</Text>
          <View style={styles.chips}>
            {PRESET_MODERATION_CATEGORIES.map(({ key, label, icon }) => {
              const isSelected = key === category;
              return (
                <Pressable
                  key={key}
                  accessibilityRole="radio"
                  accessibilityState={{ selected: isSelected }}
                  onPress={() => {
                    setCategory(key);
                    setError(null);
                  }}
                  style={[styles.chip, isSelected && styles.selected]}
                >
                  <Icon
                    name={icon}
                    size={16}
                    color={isSelected ? colors.status.dangerText : colors.text.quiet}
                  />
                  <Text style={[styles.chipText, isSelected && styles.selectedText]}>{label}</Text>
                </Pressable>
              );
            })}
          </View>
          <View style={styles.noteHead}>
            <Text style={styles.label}>{`Moderator Note ${isOther ? '(Required)' : '(Optional)'}`}</Text>
            <Text style={styles.counter}>{`${note.length}/${LONGEST_NOTE}`}</Text>
          </View>
          <TextInput
            multiline
            accessibilityLabel="Moderator note"
            maxLength={LONGEST_NOTE}
            value={note}
            onChangeText={(text) => {
              if (text.length <= LONGEST_NOTE) setNote(text);
              setError(null);
            }}
            placeholder={
              isOther ? 'Enter specific violation details...' : 'Add context for admins (optional)...'
            }
            placeholderTextColor={colors.text.faint}
            style={styles.input}
          />
          {error && (
            <View style={styles.error} accessibilityLiveRegion="polite">
              <Icon name="alert-circle" size={18} color={colors.status.dangerText} />
              <Text style={styles.errorText}>{error}</Text>
            </View>
          )}
        </ScrollView>
        <View style={styles.buttons}>
          <Pressable onPress={close} style={[styles.button, styles.plain]}>
            <Text style={styles.buttonText}>Cancel</Text>
          </Pressable>
          <Pressable
            accessibilityLabel="Confirm Delete"
            accessibilityState={{ disabled: !isReady, busy }}
            disabled={!isReady}
            onPress={submit}
            style={[styles.button, styles.danger]}
          >
            {busy ? (
              <ActivityIndicator size="small" color={colors.text.bright} />
            ) : (
              <Text style={styles.buttonText}>Confirm Delete</Text>
            )}
          </Pressable>
        </View>
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '85%',
    gap: 10,
    paddingTop: 18,
    paddingHorizontal: 18,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: tint(colors.status.danger, 0.45),
    backgroundColor: colors.surface.ground,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 30, color: colors.text.bright },
  subtitle: { fontSize: 13.5, lineHeight: 20, color: colors.text.quiet },
  body: { flexGrow: 0, flexShrink: 1 },
  fields: { gap: 10, paddingVertical: 4 },
  label: { fontSize: 13.5, lineHeight: 20, fontWeight: '700', color: colors.text.pale },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    minHeight: 40,
    paddingHorizontal: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.faint,
  },
  selected: { borderColor: colors.status.dangerText, backgroundColor: tint(colors.status.danger, 0.15) },
  chipText: { fontSize: 13.5, lineHeight: 20, fontWeight: '600', color: colors.text.soft },
  selectedText: { color: colors.text.bright },
  noteHead: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 4 },
  counter: { fontSize: 12, lineHeight: 18, color: colors.text.faint },
  input: {
    minHeight: 84,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.shade,
    fontSize: 15,
    color: colors.text.bright,
    textAlignVertical: 'top',
  },
  error: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 14,
    backgroundColor: tint(colors.status.danger, 0.15),
  },
  errorText: { flex: 1, fontSize: 13.5, lineHeight: 20, color: colors.status.dangerText },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 4 },
  button: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  plain: { backgroundColor: colors.surface.strong },
  danger: { backgroundColor: colors.status.danger },
  buttonText: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.text.bright },
});
