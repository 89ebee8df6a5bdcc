// A form that asks the staff for an agency of one's own.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { pickIcon } from '@/lib/platform/pictures';
import type { AgencyRequestBody } from '@/shared/wire/agency';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { across, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { Text } from '@/ui/text';
import { TextField } from '@/ui/text-field';
import { fonts, hues } from '@/ui/theme';
import { AGENCY_KEYS, submitAgencyRequest } from '../api';
import { GOLD } from '../targets/colors';

/**
 * Both the starting value of the form and what it returns to after a request went out. Sharing one
 * object is fine because edits build a new object and leave this one as it is.
 */
const EMPTY = { name: '', description: '', contact: '' };
/**
 * Taken from the value above, so a field added there is typed here and accepted by `fieldProps`.
 * It reaches the server only if `requestBody` copies it as well.
 */
type Form = typeof EMPTY;

/**
 * Turns the form into the body of the request, leaving out optional parts that are empty.
 * Spreading '' or null adds no key, so a name of ' Star ', a description of two spaces, no contact
 * and no image give just { name: 'Star' }.
 */
function requestBody(form: Form, image: string | null): AgencyRequestBody {
  // Trimmed before the test for emptiness, so that a text made of spaces counts as not given.
  const [description, contact] = [form.description.trim(), form.contact.trim()];
  return {
    name: form.name.trim(),
    ...(description && { description }),
    ...(contact && { contact }),
    ...(image && { image }),
  };
}

interface AgencyRequestModalProps {
  /**
   * Hides the dialog without unmounting this component, which is why the typed text outlives a
   * close. It is lost when the parent itself unmounts, as the portal does when it closes.
   */
  visible: boolean;
  onClose: () => void;
}

/** Keeps what was typed while it is closed. */
export function AgencyRequestModal({ visible, onClose }: AgencyRequestModalProps) {
  const { t } = useTranslation('agencies');
  const [form, setForm] = useState(EMPTY);
  // The same string is the preview in the avatar and the `image` of the request. While it is null,
  // the camera icon shows and the request has no `image`.
  const [image, setImage] = useState<string | null>(null);
  // `busy` locks the button and shows the spinner. A failure has only its two texts here and
  // touches neither form nor image, so the user can send again without retyping.
  const { busy, run } = useDeed(submitAgencyRequest, {
    changes: [AGENCY_KEYS.myRequest],
    failure: ["Couldn't Send Request", 'Please try again.'],
    // The one place where the form is emptied.
    onDone() {
      setForm(EMPTY);
      setImage(null);
      // Closing comes before the alert, so the confirmation is not raised over a form that is
      // still meant to be open.
      onClose();
      AppAlert.alert(
        'Request Sent! 🏢',
        'Your agency application is being reviewed by the Tavrio team. You will be notified once approved.',
      );
    },
  });
  // Spaces around the name do not count: ' A ' has a length of 1 and keeps the button disabled,
  // 'AB' is enough. The other fields and the icon are optional. Being busy also disables, so a
  // second press cannot send the request twice.
  const canSend = form.name.trim().length >= 2 && !busy;
  // Binds a text field to the entry of the same name. `keyof Form` makes a misspelt field a type
  // error.
  const fieldProps = (field: keyof Form) => ({
    value: form[field],
    // Starts from the latest state instead of the rendered one, so changes to two fields in the
    // same batch both survive.
    onChangeText: (text: string) => setForm((now) => ({ ...now, [field]: text })),
  });

  const chooseIcon = async () => {
    try {
      const icon = await pickIcon();
      // Coming back from the picker without an icon keeps the one chosen earlier.
      if (icon) setImage(icon);
    } catch {
      // Errors end here, so the press handler can drop the promise with `void`.
      AppAlert.alert('Photos', 'Could not open your photo library.');
    }
  };
  const send = () => run(requestBody(form, image));

  return (
    <CenterModal
      visible={visible}
      onClose={onClose}
      maxWidth={420}
      animationType="slide"
      accessibilityLabel="Create an agency dialog"
    >
      <PremiumCard variant="purple" accentHighlight style={styles.card}>
        <View style={styles.head}>
          <Icon name="business" size={24} color={GOLD} />
          <Text accessibilityRole="header" style={styles.title}>
            {t('createAnAgency')}
          </Text>
          <Pressable accessibilityLabel="Close" hitSlop={10} onPress={onClose}>
            <Icon name="close" size={22} color="#cbbcf0" />
          </Pressable>
        </View>
        <Text style={styles.note}>{t('agencyRequestSub')}</Text>
        <SheetBody contentContainerStyle={styles.body}>
          <Pressable onPress={() => void chooseIcon()} style={styles.pick}>
            <View style={styles.disc}>
              {image ? (
                <Avatar size={80} uri={image} label={form.name || 'A'} />
              ) : (
                <Icon name="camera-outline" size={30} color={GOLD} />
              )}
            </View>
            <Text style={styles.pickText}>{t(image ? 'changeIcon' : 'addAgencyIcon')}</Text>
          </Pressable>
          <TextField
            {...fieldProps('name')}
            label={t('agencyName')}
            placeholder="e.g. Star Empire Media"
            maxLength={40}
            style={styles.field}
          />
          <TextField
            {...fieldProps('description')}
            label={t('aboutAgency')}
            placeholder="Who you are and the kinds of hosts you manage"
            maxLength={300}
            multiline
            style={[styles.field, styles.long]}
          />
          <TextField
            {...fieldProps('contact')}
            label={t('agencyContact')}
            placeholder="+91 98765 43210"
            maxLength={100}
            style={styles.field}
          />
          <Pressable
            accessibilityLabel={t('sendForApproval')}
            accessibilityState={{ disabled: !canSend, busy }}
            disabled={!canSend}
            onPress={() => void send()}
            style={[styles.send, !canSend && styles.unready]}
          >
            {busy ? (
              <ActivityIndicator size="small" color={hues.brown[900]} />
            ) : (
              <Text style={styles.sendText}>{t('sendForApproval')}</Text>
            )}
          </Pressable>
        </SheetBody>
      </PremiumCard>
    </CenterModal>
  );
}

/**
 * `disc` is 84 wide with a border of 2 on both sides, which leaves exactly the 80 of the avatar:
 * change the sizes together. `unready` has to follow `send` in the style array, because the later
 * gradient wins.
 */
const styles = StyleSheet.create({
  card: { width: '100%', paddingHorizontal: 18, paddingVertical: 18 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 28 },
  note: { marginTop: 2, marginBottom: 12, color: hues.lilac[500], fontSize: 13, lineHeight: 18 },
  body: { paddingBottom: 4 },
  pick: { alignSelf: 'center', alignItems: 'center', gap: 7, marginBottom: 12 },
  disc: {
    width: 84,
    height: 84,
    borderRadius: 42,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: GOLD,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 215, 0, 0.08)',
  },
  pickText: { color: GOLD, fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  field: { backgroundColor: 'rgba(0, 0, 0, 0.3)', borderColor: 'rgba(255, 255, 255, 0.12)' },
  long: { minHeight: 64, textAlignVertical: 'top' },
  send: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    ...gradient(across([hues.gold.pure, '#ffaa00'])),
  },
  unready: gradient(across(['#4b5563', '#374151'])),
  sendText: { color: hues.brown[900], fontSize: 16, lineHeight: 22, fontWeight: '900' },
});
