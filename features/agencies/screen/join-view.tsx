/*
 * Puts together the page of a user who belongs to no agency: a greeting, the state of their own
 * founding request, the targets and the ranking. The request is read from the server, and its
 * status decides between a waiting card and the button that opens the founding form. Nothing is
 * sent from here.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AGENCY_KEYS, getMyAgencyRequest } from '../api';
import { AgencyRequestModal } from '../founding/agency-request-modal';
import { AgencyRanking } from '../ranking/agency-ranking';
import { GOLD, RED } from '../targets/colors';
import { TargetSheetPanel } from '../targets/target-sheet-panel';

/** For users without an agency: what they could earn, and how to found one. */
export function JoinView({ error }: { error: string | null }) {
  const { t } = useTranslation('agencies');
  // The form stays mounted and this flag only changes its visibility, so React doesn't discard its
  // state on closing.
  const [isFounding, setFounding] = useState(false);
  // Code that invalidates this key makes the query load again, and the card or button follows the
  // new status.
  const { data } = useQuery({ queryKey: AGENCY_KEYS.myRequest, queryFn: getMyAgencyRequest });
  // Undefined until the first answer arrives, and also if there is no request. Both cases show the
  // founding button without a note.
  const request = data?.request;
  // A pending request replaces the button, so a second one can't be started from here. A rejected
  // one keeps the button and puts the result above it: with a note it reads `“Luna” was not
  // approved: Name taken`, without one it ends in a full stop. Other statuses show the button
  // alone. `error` comes from the parent and appears in each case.
  return (
    <>
      <View style={styles.hero}>
        <View style={styles.disc}>
          <Icon name="mic" size={34} color={hues.brown[800]} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {t('joinAnAgencyBecomeAHost')}
        </Text>
        <Text style={styles.note}>{t('agenciesPoolMemberContributionsForThe')}</Text>
      </View>
      {request?.status === 'pending' ? (
        <View style={styles.card}>
          <Icon name="time" size={26} color={GOLD} />
          <View style={styles.grow}>
            <Text style={styles.request}>{`“${request.name}” is waiting for approval`}</Text>
            <Text style={styles.small}>The Tavrio team will review it soon.</Text>
          </View>
        </View>
      ) : (
        <>
          {request?.status === 'rejected' && (
            <Text style={styles.error}>
              {`“${request.name}” was not approved${request.reviewNote ? `: ${request.reviewNote}` : '.'}`}
            </Text>
          )}
          <ZefaGoldButton
            size="lg"
            icon="business"
            title="Create your own agency"
            onPress={() => setFounding(true)}
          />
        </>
      )}
      {error && <Text style={styles.error}>{error}</Text>}
      <TargetSheetPanel visible isSignedAgency={false} hideLeaderRoster />
      <Text accessibilityRole="header" style={styles.section}>
        {t('topAgencies')}
      </Text>
      <AgencyRanking />
      <AgencyRequestModal visible={isFounding} onClose={() => setFounding(false)} />
    </>
  );
}

/**
 * The radius of `disc` is half its side, 34 of 68, which makes it a circle. Change them together.
 */
const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 5, paddingVertical: 8 },
  disc: {
    width: 68,
    height: 68,
    borderRadius: 34,
    marginBottom: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffc933',
    boxShadow: '0px 0px 34px rgba(255, 200, 77, 0.6), inset 0px 2px 5px rgba(255, 255, 255, 0.7)',
  },
  title: {
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 23,
    lineHeight: 31,
    textAlign: 'center',
  },
  note: { color: '#c9bcec', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.4)',
    backgroundColor: 'rgba(255, 215, 0, 0.09)',
  },
  grow: { flex: 1, minWidth: 0 },
  request: { color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  small: { color: '#c9bcec', fontSize: 12.5, lineHeight: 18 },
  error: { color: RED, fontSize: 13.5, lineHeight: 19, fontWeight: '700', textAlign: 'center' },
  section: { marginTop: 6, color: hues.white, fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 26 },
});
