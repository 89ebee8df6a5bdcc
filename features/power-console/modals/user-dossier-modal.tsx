// Everything that the staff of a country may see about a user.

import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { failureText } from '@/lib/api/server-error';
import { formatDay, formatMoment, formatNumber } from '@/lib/formatters';
import type { Citizen, CitizenDossier, LedgerLine } from '@/shared/wire/power-console';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { Tabs } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { getRegionalUserDossier } from '../api';
import { Portrait } from '../parts/person';
import { CONSOLE_KEY } from '../queries';
import { citizenFrom } from '../region';
import { Waiting } from './form-parts';
import { styles as shared } from './styles';

/**
 * Pairs a label with its field in the wallet, in the order shown. `as const` keeps the field names
 * as literal types, so the compiler checks the lookup `wallet?.[currency]`.
 */
const BALANCES = [
  ['🪙 Gold Coins', 'goldCoins'],
  ['💎 Diamonds', 'diamonds'],
  ['🟡 Super Coins', 'superCoins'],
  ['💠 Super Diamonds', 'superDiamonds'],
] as const;

/** A warning from the profile or, if it has none, from the moderation history. */
type Warning = { reason?: string; issuedAt?: string; createdAt?: string };

/**
 * These names are also the keys of the tabs, and `Dossier` draws only the section whose name is
 * active.
 */
type Section = 'finances' | 'activity' | 'moderation';

/**
 * A missing amount is shown as 0, not as a gap.
 */
const grouped = (amount?: number) => formatNumber(amount ?? 0);
/**
 * A missing time gives an empty string, which `Entry` then leaves out together with its line.
 */
const moment = (time?: string) => (time ? formatMoment(time) : '');

interface UserDossierModalProps {
  visible: boolean;
  userId?: string | null;
  onClose: () => void;
  /**
   * Without this function, the button for granting a trial isn't drawn.
   */
  onGrantTrial?: (citizen: Citizen) => void;
}

/**
 * The work is split over three layers. This one outlives the sheet and keeps the section, `Sheet`
 * exists only while the dossier is open and loads the data, and `Dossier` draws what was loaded.
 */
export function UserDossierModal({ visible, userId, ...props }: UserDossierModalProps) {
  // Keeps the last section when the sheet closes.
  const [section, setSection] = useState<Section>('finances');
  // Unmounting `Sheet` removes its use of the query. Together with `gcTime: 0` this lets the old
  // result be dropped, so a closed dossier leaves nothing to show at the next opening.
  if (!visible || !userId) return null;
  return <Sheet userId={userId} section={section} onSection={setSection} {...props} />;
}

/**
 * Past the check in `UserDossierModal` there is always a user id, so the optional one is replaced
 * by a plain string and `visible` is dropped.
 */
interface SheetProps extends Omit<UserDossierModalProps, 'visible' | 'userId'> {
  userId: string;
  section: Section;
  onSection: (section: Section) => void;
}

function Sheet({ userId, ...props }: SheetProps) {
  // The key starts with `CONSOLE_KEY`, so a reload of the console by that prefix covers an open
  // dossier too. The user's id at its end keeps one person's data from showing up under another.
  const dossier = useQuery({
    queryKey: [...CONSOLE_KEY, 'dossier', userId],
    queryFn: () => getRegionalUserDossier(userId),
    // The next opening loads it anew.
    gcTime: 0,
  });
  // `Loaded` calls its child with the data once there is some, so `Dossier` never has to deal with
  // a query that is still running or has failed.
  return (
    <RoomSheet visible onClose={props.onClose} title="Citizen Dossier" height="85%">
      <Loaded
        of={dossier}
        waiting={<Waiting text="Fetching Citizen Dossier..." />}
        message={failureText(dossier.error, 'Failed to load citizen dossier')}
      >
        {(known) => <Dossier dossier={known} userId={userId} {...props} />}
      </Loaded>
    </RoomSheet>
  );
}

interface DossierProps extends SheetProps {
  dossier: CitizenDossier;
}

function Dossier({ dossier, userId, section, onSection, onClose, onGrantTrial }: DossierProps) {
  // The person may come under either name, or not at all. That is why the reads below use `?.` and
  // have fallbacks.
  const profile = dossier.profile ?? dossier.user;
  // The history steps in only when the profile has no list. An empty list counts as a list: the
  // tab then says "Warnings (0)", even if the history has entries. Both sources fit `Warning`
  // because its fields are optional, and the time is read from `issuedAt` first and `createdAt`
  // second.
  const warnings: Warning[] = profile?.warnings ?? listOf(dossier.moderationHistory);
  const grantTrial = () => {
    // The sheet closes first, and the citizen is handed over after that. The function still has
    // the loaded data, since it belongs to the render in which the button was pressed.
    onClose();
    // The caller needs a `Citizen`, which is put together here from the loaded profile and wallet.
    // If the profile has no id, the one the dossier was opened with is used, so the text is never
    // "undefined".
    onGrantTrial?.(citizenFrom(String(profile?._id ?? userId), profile ?? {}, dossier.wallet));
  };
  // The ban line adapts to what is known: without a type but with the reason "spam" it reads
  // "ACCOUNT BANNED (Suspended): spam", and without a reason the colon goes too. Keys of warnings
  // include the index because two may share a time or have none. History entries use their id and
  // fall back to the index.
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Identity profile={profile} />
      {onGrantTrial && (
        <Pressable onPress={grantTrial} style={styles.grant}>
          <Icon name="gift" size={17} />
          <Text style={shared.buttonText}>Grant Trial Frame / Ride</Text>
        </Pressable>
      )}
      {profile?.banStatus?.isBanned && (
        <Text style={styles.banned}>
          {`ACCOUNT BANNED (${profile.banStatus.banType || 'Suspended'})${profile.banStatus.reason ? `: ${profile.banStatus.reason}` : ''}`}
        </Text>
      )}
      <Tabs
        tabs={[
          { key: 'finances', label: '4 Currencies' },
          { key: 'activity', label: 'Activity Logs' },
          { key: 'moderation', label: `Warnings (${warnings.length})` },
        ]}
        activeKey={section}
        onSelect={onSection}
      />
      {section === 'finances' && <Finances finances={dossier.finances} />}
      {section === 'activity' && <Activity lines={listOf(dossier.recentActivity)} />}
      {section === 'moderation' && (
        <>
          <Part title="Citizen Warnings" empty="Zero official warnings on record.">
            {warnings.map(({ reason, issuedAt, createdAt }, index) => (
              <Entry
                key={`${issuedAt ?? createdAt}:${index}`}
                title={`⚠️ ${reason || 'Policy violation'}`}
                text={moment(issuedAt ?? createdAt)}
              />
            ))}
          </Part>
          <Part title="Moderation History" empty="No moderation actions recorded.">
            {listOf(dossier.moderationHistory).map(({ id, action, reason, createdAt }, index) => (
              <Entry key={id ?? index} title={action || 'Action'} note={reason} text={moment(createdAt)} />
            ))}
          </Part>
        </>
      )}
    </ScrollView>
  );
}

function Identity({ profile }: { profile: CitizenDossier['profile'] }) {
  // The defaults let the comparisons below work on numbers when a tier is missing, and the empty
  // object covers a missing profile.
  const {
    displayName,
    username,
    displayId,
    country,
    officialTier,
    vipTier = 0,
    svipTier = 0,
  } = profile ?? {};
  // A user with both levels gets only the higher kind: SVIP 2 with VIP 5 shows "SVIP 2", while
  // SVIP 0 with VIP 5 shows "VIP 5". Conditions that don't hold leave false or undefined in the
  // array, and the filter removes these and narrows the type to strings. The text also serves as
  // the React key.
  const badges = [
    country || '🌐',
    officialTier?.toUpperCase(),
    svipTier > 0 && `SVIP ${svipTier}`,
    vipTier > 0 && svipTier === 0 && `VIP ${vipTier}`,
  ].filter((badge): badge is string => !!badge);
  return (
    <View style={styles.identity}>
      <Portrait uri={profile?.avatarUrl} size={62} />
      <View style={styles.words}>
        <Text numberOfLines={1} style={styles.name}>
          {displayName || username || 'Citizen'}
        </Text>
        <Text style={shared.fact}>{`@${username || 'user'}`}</Text>
        {displayId && <Text selectable style={shared.fact}>{`ID: ${displayId}`}</Text>}
        <View style={styles.badges}>
          {badges.map((badge) => (
            <Text key={badge} style={styles.badge}>
              {badge}
            </Text>
          ))}
        </View>
      </View>
    </View>
  );
}

function Finances({ finances = {} }: { finances?: CitizenDossier['finances'] }) {
  // With these defaults, a user without financial data gets balances of 0 and no list of orders.
  const { wallet, recentRecharges = [], rechargeCount = 0 } = finances;
  // Orders come with either of two sets of field names. `??` takes the first one present and keeps
  // a real 0: an order with `inrAmount` 499 and `coinsCredited` 50 shows "₹499" and "+50 Super
  // Coins". The index in the key separates orders with the same time.
  return (
    <>
      <Text style={styles.heading}>Four-Currency Balance</Text>
      <View style={styles.balances}>
        {BALANCES.map(([label, currency]) => (
          <View key={currency} style={styles.balance}>
            <Text style={shared.fact}>{label}</Text>
            <Text style={styles.amount}>{grouped(wallet?.[currency])}</Text>
          </View>
        ))}
      </View>
      <Text style={styles.heading}>Recharge Analytics</Text>
      <View style={styles.entry}>
        <Figure label="Lifetime Recharged:" value={`₹${grouped(finances.lifetimeRechargedInr)}`} isBright />
        <Figure label="Monthly Recharge EXP:" value={`${grouped(finances.monthlyRechargeExp)} EXP`} />
        <Figure label="Total Recharge Orders:" value={String(rechargeCount)} />
      </View>
      {recentRecharges.length > 0 && (
        <>
          <Text style={styles.heading}>Recent Successful Orders</Text>
          {recentRecharges.map((order, index) => (
            <View key={`${order.createdAt}:${index}`} style={[styles.entry, styles.line]}>
              <Text style={styles.entryTitle}>{`₹${order.amountInr ?? order.inrAmount ?? 0}`}</Text>
              <Text
                style={styles.plus}
              >{`+${order.superCoins ?? order.coinsCredited ?? 0} Super Coins`}</Text>
              <Text style={shared.fact}>{order.createdAt ? formatDay(order.createdAt) : ''}</Text>
            </View>
          ))}
        </>
      )}
    </>
  );
}

/**
 * The label takes the free width through `words`, which pushes the value to the right edge.
 */
const Figure = ({ label, value, isBright }: { label: string; value: string; isBright?: boolean }) => (
  <View style={styles.line}>
    <Text style={[shared.fact, styles.words]}>{label}</Text>
    <Text style={[styles.entryTitle, isBright && styles.plus]}>{value}</Text>
  </View>
);

/** "-500 Gold". Some records contain the sign separately. */
function amountOf({ deltaSign, amount = 0, currency }: LedgerLine) {
  // A given sign goes in front as it is: '-' with 500 makes "-500". Without one, 500 gets a plus,
  // while -500 gets no prefix because the number prints its own minus.
  const text = `${deltaSign || (amount >= 0 ? '+' : '')}${amount}`;
  // Either form of a loss counts, the separate sign or a negative number, so both are drawn in
  // red.
  return { text: `${text} ${currency || 'Coins'}`, isLoss: deltaSign === '-' || amount < 0 };
}

const Activity = ({ lines }: { lines: LedgerLine[] }) => (
  <Part title="Recent Financial Transactions" empty="No recent financial logs found.">
    {lines.map((line, index) => {
      const { text, isLoss } = amountOf(line);
      // Types are made readable by turning underscores into spaces, so 'gift_sent' becomes "GIFT
      // SENT". The balance is compared with undefined so that a balance of 0 still appears.
      return (
        <View key={line.id ?? index} style={styles.entry}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={[styles.entryTitle, styles.words]}>
              {(line.type ?? '').replaceAll('_', ' ').toUpperCase()}
            </Text>
            <Text style={isLoss ? styles.minus : styles.plus}>{text}</Text>
          </View>
          <View style={styles.line}>
            <Text style={[shared.fact, styles.words]}>{moment(line.createdAt)}</Text>
            {line.balanceAfter !== undefined && (
              <Text style={shared.fact}>{`Bal: ${line.balanceAfter}`}</Text>
            )}
          </View>
        </View>
      );
    })}
  </Part>
);

/**
 * The length of `children` decides between the entries and the empty text. This works because
 * callers pass the result of one `map` as the only child, which React hands over as that very
 * array. With a second child beside it, the outer array would have two elements and the empty text
 * would no longer appear.
 */
const Part = ({ title, empty, children }: { title: string; empty: string; children: ReactNode[] }) => (
  <>
    <Text style={styles.heading}>{title}</Text>
    {children.length > 0 ? children : <Text style={styles.empty}>{empty}</Text>}
  </>
);

/**
 * `!!` makes an empty string false. Otherwise the string itself would become a child of the
 * `View`, and React Native wants strings inside a `Text`.
 */
const Entry = ({ title, note, text }: { title: string; note?: string; text: string }) => (
  <View style={styles.entry}>
    <Text style={styles.entryTitle}>{title}</Text>
    {!!note && <Text style={styles.note}>{note}</Text>}
    {!!text && <Text style={shared.fact}>{text}</Text>}
  </View>
);

/**
 * With a basis of 46% and a gap of 8, two balances fit in a row and a third doesn't, so the four
 * form two rows of two; `flexGrow` fills the rest. `line` is used alone and on top of `entry`,
 * where its gap of 8 replaces the 3.
 */
const styles = StyleSheet.create({
  content: { gap: 9, padding: 14, paddingBottom: 28 },
  identity: { flexDirection: 'row', gap: 13 },
  words: { flex: 1 },
  name: { color: hues.white, fontSize: 18, lineHeight: 25, fontWeight: '800' },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 5 },
  badge: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(245, 158, 11, 0.2)',
    color: hues.amber[300],
    fontSize: 11,
    lineHeight: 19,
    fontWeight: '800',
  },
  grant: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    borderRadius: 13,
    backgroundColor: hues.purple[600],
  },
  banned: {
    padding: 10,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(220, 38, 38, 0.25)',
    color: hues.red[300],
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '800',
  },
  heading: { marginTop: 5, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  balances: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  balance: {
    flexGrow: 1,
    flexBasis: '46%',
    padding: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  amount: { color: hues.white, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  entry: { gap: 3, padding: 10, borderRadius: 12, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  entryTitle: { color: '#f2ecff', fontSize: 13, lineHeight: 18, fontWeight: '700' },
  note: { color: hues.lilac[200], fontSize: 12.5, lineHeight: 18 },
  plus: { color: hues.green[400], fontSize: 13, lineHeight: 18, fontWeight: '800' },
  minus: { color: hues.red[400], fontSize: 13, lineHeight: 18, fontWeight: '800' },
  empty: { paddingVertical: 8, color: hues.lilac[800], fontSize: 13, lineHeight: 18 },
});
