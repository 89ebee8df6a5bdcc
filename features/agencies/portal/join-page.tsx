/*
 * Lets a user apply to an agency by its ID or code, or go on to found one. The page itself keeps
 * just the typed text; the request, the busy flag and both actions come from its parent.
 * Submitting trims the text, hands it to onJoin and empties the field once the promise resolves to
 * true. A pending request blocks the form, and a request in any status but approved is also shown
 * in a card below it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import type { AgencyRequest } from '@/shared/wire/agency';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { TextField } from '@/ui/text-field';
import { fonts, hues } from '@/ui/theme';
import { GOLD, GREEN, LILAC, RED } from '../targets/colors';

/**
 * The key does two jobs: "talentManagement" is the title's translation key, and with "Sub" added,
 * "talentManagementSub" is that of the text below. A new entry needs both translations. The colour
 * must be six-digit hex, because the disc appends "22" to it as the alpha value, about 13%
 * opacity.
 */
const BENEFITS: readonly [
  icon: IconName,
  color: string,
  key: 'talentManagement' | 'monthlyBonuses' | 'roomSpotlight',
][] = [
  ['people', LILAC, 'talentManagement'],
  ['trophy', GOLD, 'monthlyBonuses'],
  ['mic', GREEN, 'roomSpotlight'],
];

interface JoinPageProps {
  /**
   * Null if there is no request, and then no request card appears.
   */
  request: AgencyRequest | null;
  /**
   * Puts the button in its loading state and also stops the keyboard's submit key.
   */
  isJoining: boolean;
  /** Resolves to whether it succeeded. */
  onJoin: (idOrCode: string) => Promise<boolean>;
  onCreateAgency: () => void;
}

/** The ways into an agency: with a code, or by founding one. */
export function JoinPage({ request, isJoining, onJoin, onCreateAgency }: JoinPageProps) {
  const { t } = useTranslation('agencies');
  const [code, setCode] = useState('');
  // False without a request, so the form is open. A rejected request leaves it open too, and the
  // user can apply again.
  const hasPendingRequest = request?.status === 'pending';
  // This doesn't check whether a request is pending or a join is running. The button is disabled
  // for the first, but the keyboard's submit key bypasses the button, so onSubmitEditing tests
  // both flags before it calls this.
  const submit = () => {
    // A code made of blanks becomes empty here and leads to the alert, so onJoin gets a code with
    // content and no outer spaces: " AG-1 " is sent as "AG-1".
    const wanted = code.trim();
    // The field is emptied on success alone. After a result of false the code stays, so the user
    // can correct it instead of typing it again.
    if (wanted) void onJoin(wanted).then((isDone) => isDone && setCode(''));
    else
      AppAlert.alert(
        'Agency Code Required',
        'Please enter the Agency ID or invitation code provided by your Agency Boss.',
      );
  };
  return (
    <>
      <View style={styles.benefits}>
        {BENEFITS.map(([icon, color, key]) => (
          <View key={key} style={styles.benefit}>
            <View style={[styles.disc, { backgroundColor: `${color}22` }]}>
              <Icon name={icon} size={20} color={color} />
            </View>
            <Text style={styles.benefitTitle}>{t(key)}</Text>
            <Text style={styles.benefitText}>{t(`${key}Sub`)}</Text>
          </View>
        ))}
      </View>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('joinAnOfficialAgency')}
        </Text>
        <Text style={styles.note}>{t('enterYourAgencyIdOrInvitation')}</Text>
        <TextField
          label={t('agencyIdOrInvitationCode')}
          placeholder="e.g. AG-84920"
          value={code}
          onChangeText={setCode}
          autoCapitalize="characters"
          autoCorrect={false}
          onSubmitEditing={() => !isJoining && !hasPendingRequest && submit()}
          style={styles.field}
        />
        <ZefaGoldButton
          size="lg"
          title={t(hasPendingRequest ? 'applied' : 'submitHostApplication')}
          loading={isJoining}
          disabled={hasPendingRequest}
          onPress={submit}
        />
        <Text style={styles.note}>{t('joiningConverts')}</Text>
      </View>
      {request && request.status !== 'approved' && <RequestCard request={request} />}
      <Pressable onPress={onCreateAgency} style={[styles.card, styles.create]}>
        <View style={styles.row}>
          <Text style={styles.building}>🏢</Text>
          <View style={styles.grow}>
            <Text style={styles.title}>{t('foundCreateYourOwnAgency')}</Text>
            <Text style={styles.boss}>{t('agencyBoss')}</Text>
          </View>
        </View>
        <Text style={styles.note}>{t('areYouATalentManagerOr')}</Text>
        <Text style={styles.link}>{t('applyToCreateAgency1')}</Text>
      </Pressable>
    </>
  );
}

/**
 * Any status but pending gets the red look and the "was not approved" text. JoinPage therefore has
 * to filter out approved requests before it renders this card.
 */
function RequestCard({ request: { name, status, reviewNote } }: { request: AgencyRequest }) {
  const { t } = useTranslation('agencies');
  const isPending = status === 'pending';
  // The review note is used for a rejection alone. If it is missing or empty, the card shows just
  // its headline.
  const detail = isPending ? t('agencyAppliedBody') : status === 'rejected' ? reviewNote : null;
  return (
    <View style={[styles.card, styles.row, !isPending && styles.refused]}>
      <Icon name={isPending ? 'time' : 'close-circle'} size={26} color={isPending ? GOLD : RED} />
      <View style={styles.grow}>
        <Text style={styles.requestTitle}>
          {`“${name}” ${isPending ? 'is waiting for approval' : 'was not approved'}`}
        </Text>
        {detail ? <Text style={styles.note}>{detail}</Text> : null}
      </View>
    </View>
  );
}

/**
 * The variants create and refused stand after card in their style arrays, so their border colours
 * win over the card's. A minWidth of 0 lets the flexible columns become narrower than their text.
 */
const styles = StyleSheet.create({
  benefits: { flexDirection: 'row', gap: 8 },
  benefit: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 5,
    paddingVertical: 13,
    paddingHorizontal: 7,
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  disc: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  benefitTitle: { color: hues.white, fontSize: 12.5, lineHeight: 17, fontWeight: '800', textAlign: 'center' },
  benefitText: { color: hues.lilac[500], fontSize: 11, lineHeight: 15, textAlign: 'center' },
  card: {
    gap: 9,
    padding: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.28)',
    backgroundColor: 'rgba(139, 92, 246, 0.12)',
  },
  create: { borderColor: 'rgba(255, 215, 0, 0.35)', ...gradient(diagonal(['#3d2570', '#1d0f38'])) },
  refused: { borderColor: 'rgba(255, 107, 107, 0.6)', backgroundColor: 'rgba(255, 107, 107, 0.08)' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1, minWidth: 0 },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24 },
  requestTitle: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  note: { color: '#c9bcec', fontSize: 13, lineHeight: 19 },
  field: { backgroundColor: 'rgba(0, 0, 0, 0.32)', borderColor: 'rgba(255, 255, 255, 0.14)' },
  building: { fontSize: 32, lineHeight: 42 },
  boss: {
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    borderRadius: 99,
    overflow: 'hidden',
    color: hues.brown[800],
    backgroundColor: GOLD,
    fontSize: 10,
    lineHeight: 17,
    fontWeight: '900',
  },
  link: { color: GOLD, fontSize: 14, lineHeight: 20, fontWeight: '800' },
});
