// Links from the user's own tab to other screens.
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import { env } from '@/config/env';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { APP_VERSION_LABEL } from '@/lib/app-version';
import { tapLightly } from '@/lib/platform/haptics';
import { openWebPage } from '@/lib/platform/web-page';
import { useAuthStore } from '@/store/auth.store';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, type HexColor, hues, tint } from '@/ui/theme';
import type { MeSheet } from './me-sheets';
import type { ProfileStyles } from './me-styles';
import type { Standing } from './standing';

/**
 * `onOpen` is for entries that show a sheet over the tab. Entries that lead to another screen use
 * the router and don't need the caller.
 */
interface DoorsProps {
  onOpen: (sheet: MeSheet) => void;
  styles: ProfileStyles;
}

interface ShortcutsProps {
  onOpenProfile: () => void;
  styles: ProfileStyles;
}

/**
 * Two cards side by side in the data, each with its own target. The profile card gets its action
 * from the caller, which holds the user id that the route needs.
 */
export function Shortcuts({ onOpenProfile, styles }: ShortcutsProps) {
  const { t } = useTranslation('profile');
  // `as const` keeps the icon names as literals, so that they fit the names `Icon` accepts. The
  // icon is also the React key, so two cards can't share one.
  const cards = [
    {
      icon: 'star',
      title: t('seasonPass'),
      note: 'Pass & Perks',
      look: season,
      open: () => router.push('/season'),
    },
    {
      icon: 'sparkles',
      title: t('viewPublicProfile'),
      note: t('momentsIntimacyBadges'),
      look: publicProfile,
      open: onOpenProfile,
    },
  ] as const;
  // `look` comes after the shared style, so its border colour wins over one set there.
  return (
    <View style={styles.shortcuts}>
      {cards.map(({ icon, title, note, look, open }) => (
        <Pressable
          key={icon}
          onPress={() => {
            tapLightly();
            open();
          }}
          style={[styles.shortcut, look]}
        >
          <View style={styles.shortcutHead}>
            <View style={styles.shortcutIcon}>
              <Icon name={icon} size={18} />
            </View>
            <Icon name="chevron-forward" size={16} color={colors.text.pale} />
          </View>
          <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.75} style={styles.shortcutTitle}>
            {title}
          </Text>
          <Text numberOfLines={2} style={styles.shortcutNote}>
            {note}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * An entry has either a sheet or a route. The type has no field that tells them apart, so the code
 * checks which key is present.
 */
type Way = { sheet: MeSheet } | { route: string };

/**
 * The order here is the order on the screen. `id` is only the React key and must be unique, while
 * the sheet or route decides where a tap leads: `level` opens '/progression', for example.
 */
const HUB: ({ id: string; label: string; icon: IconName; color: HexColor } & Way)[] = [
  { id: 'store', label: 'Store', icon: 'cart', color: hues.pink[400], sheet: 'store' },
  { id: 'backpack', label: 'Backpack', icon: 'bag-handle', color: hues.orange[400], sheet: 'backpack' },
  { id: 'vip', label: 'Aristocracy', icon: 'ribbon', color: hues.yellow[400], route: '/vip-center' },
  { id: 'svip', label: 'Noble SVIP', icon: 'diamond', color: hues.purple[400], route: '/svip-center' },
  {
    id: 'level',
    label: 'Level',
    icon: 'trending-up',
    color: hues.green[400],
    route: '/progression',
  },
  { id: 'host', label: 'Host Center', icon: 'radio', color: hues.sky[400], sheet: 'host' },
  { id: 'clan', label: 'Family', icon: 'shield-checkmark', color: '#818cf8', route: '/clan' },
  { id: 'dailyRewards', label: 'Daily Rewards', icon: 'gift', color: '#fb7185', route: '/daily-rewards' },
];

/**
 * Draws one button for each entry of `HUB`. The fields used for drawing are taken out by name, and
 * whatever is left in `way` is the target.
 */
export function EntertainmentHub({ onOpen, isNarrow, styles }: DoorsProps & { isNarrow: boolean }) {
  const { t } = useTranslation('profile');
  return (
    <View style={styles.panel}>
      <Text accessibilityRole="header" style={styles.panelTitle}>
        {t('entertainmentHub')}
      </Text>
      <View style={styles.hub}>
        {HUB.map(({ id, label, icon, color, ...way }) => (
          <Pressable
            key={id}
            onPress={() => {
              tapLightly();
              // For the store, `way` is `{ sheet: 'store' }`, so the caller opens a sheet. For
              // `vip` it is `{ route: '/vip-center' }`, so the router pushes a screen. An entry
              // with a further field that isn't taken out above would carry it into `way`.
              if ('sheet' in way) onOpen(way.sheet);
              else router.push(way.route);
            }}
            style={styles.hubEntry}
          >
            <View
              style={[styles.hubIcon, { backgroundColor: tint(color, 0.15), borderColor: tint(color, 0.35) }]}
            >
              <Icon name={icon} size={isNarrow ? 22 : 24} color={color} />
            </View>
            <Text numberOfLines={1} style={[styles.hubLabel, isNarrow && styles.hubLabelNarrow]}>
              {label}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * One line of the services list. `open` hides from `ServiceRow` whether the row leads to a sheet
 * or to a screen.
 */
interface Row {
  label: string;
  note?: string;
  icon: IconName;
  color: HexColor;
  /**
   * Leaving this out means that the row is shown. Only rows that depend on the user's standing set
   * it.
   */
  isShown?: boolean;
  open: () => void;
}

/**
 * Returns a handler instead of navigating at once: `to('/invite')` is called while the rows are
 * built, but the push happens on the tap.
 */
const to = (route: string) => () => router.push(route);

/** Services, tools for staff, and signing out. */
export function Services({ standing, onOpen, styles }: DoorsProps & { standing: Standing }) {
  const { t } = useTranslation('profile');
  // Built on each render, because the labels follow the language and the staff rows follow
  // `standing`. A change in either shows up without further work.
  const rows: Row[] = [
    { label: t('inviteEarn'), icon: 'people', color: hues.green[400], open: to('/invite') },
    {
      label: t('merchantDashboard'),
      icon: 'cash',
      color: hues.yellow[400],
      isShown: standing.isCoinSeller,
      // The only row here that opens a sheet, so it goes through `onOpen` instead of `to`.
      open: () => onOpen('merchant'),
    },
    { label: t('eventsRewardQuests'), icon: 'trophy', color: hues.orange[400], open: to('/events') },
    {
      label: t('moderationConsole'),
      icon: 'shield-checkmark',
      color: hues.sky[400],
      isShown: standing.canModerate,
      open: to('/moderation'),
    },
    {
      label: 'Supervisor Panel',
      note: 'Regional Staff & Citizen Management (Power Console)',
      icon: 'flash',
      color: '#e879f9',
      isShown: standing.canSupervise,
      open: to('/power-console'),
    },
    {
      label: t('adminDashboard'),
      icon: 'settings-sharp',
      color: hues.red[400],
      isShown: standing.isAdmin,
      open: to('/admin'),
    },
    { label: t('settings'), icon: 'settings-outline', color: colors.text.link, open: to('/settings') },
    { label: t('support'), icon: 'help-buoy-outline', color: hues.cyan[300], open: to('/support') },
    { label: t('language'), icon: 'language-outline', color: '#a5b4fc', open: to('/settings/language') },
  ];
  // The default in the filter applies only to `undefined`: a row without `isShown` stays, and one
  // with `false` is dropped. For a user with no special rights, five rows remain: invite, events,
  // settings, support and language. Rows are keyed by label, so two visible rows must not have the
  // same text in any language. Signing out is kept out of the list because it needs its own busy
  // state.
  return (
    <View style={styles.panel}>
      <Text accessibilityRole="header" style={styles.panelTitle}>
        {t('activitiesQuests')}
      </Text>
      <View>
        {rows
          .filter(({ isShown = true }) => isShown)
          .map((row) => (
            <ServiceRow key={row.label} row={row} styles={styles} />
          ))}
        <LogOutRow styles={styles} />
      </View>
      <View style={styles.foot}>
        <Text onPress={() => openWebPage(env.webBaseUrl)} accessibilityRole="link" style={styles.footText}>
          Visit our website: <Text style={styles.footLink}>{env.webBaseUrl.replace(/^https?:\/\//, '')}</Text>
        </Text>
        <Text style={styles.footText}>{`Tavrio ${APP_VERSION_LABEL}`}</Text>
      </View>
    </View>
  );
}

/**
 * Draws a row without knowing its target. The second line of text is added only for rows that have
 * a note.
 */
const ServiceRow = ({ row, styles }: { row: Row; styles: ProfileStyles }) => (
  <Pressable onPress={row.open} style={styles.row}>
    <View style={[styles.rowIcon, { backgroundColor: tint(row.color, 0.14) }]}>
      <Icon name={row.icon} size={19} color={row.color} />
    </View>
    <View style={styles.grow}>
      <Text numberOfLines={1} style={styles.rowLabel}>
        {row.label}
      </Text>
      {row.note && (
        <Text numberOfLines={1} style={styles.rowNote}>
          {row.note}
        </Text>
      )}
    </View>
    <Icon name="chevron-forward" size={16} color={colors.text.faint} />
  </Pressable>
);

/**
 * Asks before signing out, then shows a spinner in place of the icon until the attempt has ended.
 * The state lives in this row, so the rest of the list doesn't render again when it changes.
 */
function LogOutRow({ styles }: { styles: ProfileStyles }) {
  const { t } = useTranslation('profile');
  const logout = useAuthStore((s) => s.logout);
  // On a bad connection, this takes up to 15 seconds.
  const { busy, run } = useOneAtATime();
  // Only the destructive button starts `logout`. Cancel has no handler, so nothing happens beyond
  // closing the question.
  const ask = () =>
    AppAlert.alert(t('logOut'), t('logOutQuestion'), [
      { text: t('common:cancel'), style: 'cancel' },
      // When the session ends, the sign-in screen replaces the signed-in ones.
      { text: t('logOut'), style: 'destructive', onPress: () => void run(() => logout()) },
    ]);
  // While `busy` is set, the row can't be pressed, so the question can't be opened a second time
  // during a slow attempt. Screen readers are told of the same state.
  return (
    <Pressable disabled={busy} accessibilityState={{ busy }} onPress={ask} style={styles.row}>
      <View style={[styles.rowIcon, { backgroundColor: tint(colors.status.dangerText, 0.14) }]}>
        {busy ? (
          <ActivityIndicator size="small" color={colors.status.dangerText} />
        ) : (
          <Icon name="log-out-outline" size={19} color={colors.status.dangerText} />
        )}
      </View>
      <Text style={[styles.rowLabel, styles.logOut]}>{t('logOut')}</Text>
    </Pressable>
  );
}

/**
 * The looks of the two shortcut cards are built once, when the module loads. `Shortcuts` stands
 * above them but reads them only when it renders, and by then they are set.
 */
const season = {
  ...gradient(diagonal([hues.amber[700], '#92400e', '#5b2106'])),
  borderColor: 'rgba(251, 191, 36, 0.55)',
};
const publicProfile = {
  ...gradient(diagonal(['#a21caf', hues.violet[700], '#3b1478'])),
  borderColor: 'rgba(232, 121, 249, 0.5)',
};
