// The console's tabs and their sections. A tab's code is loaded when it first opens.
import type { ComponentType } from 'react';
import type { IconName } from '@/ui/icon';
import { onDemand } from '@/ui/on-demand';

/**
 * An entry is plain data, so the tab bar's words and icons are at hand before the code of any
 * section has been loaded. Sections are typed as components without required props: each one gets
 * its own data through hooks or context, as `UsersSection` does with `useQuery` and `ScrollToTop`.
 */
export interface AdminTab {
  /**
   * Must differ from tab to tab. The type is a plain `string`, so the compiler does not notice a
   * duplicate.
   */
  key: string;
  /**
   * May differ from the key: 'master' reads "Updates" and 'devices' reads "Device Bans". Code that
   * looks for a tab should therefore compare keys, so that a label can be reworded freely.
   */
  label: string;
  /**
   * Typed as `IconName` rather than `string`, so an entry can only use a name which that type
   * allows.
   */
  icon: IconName;
  /** From top to bottom. */
  sections: ComponentType[];
}

/**
 * Each `import()` sits inside an arrow function, so evaluating this table requests none of the
 * sections; a static import at the top would load them together with the console. `then` picks the
 * named export, because the promise has to give the component and not the whole module. The three
 * agency sections name the same module, which is evaluated once and shared. The wrappers are made
 * here, once, and not during a render: a new component type on each render would make React mount
 * the section again and lose its state.
 */
export const ADMIN_TABS: readonly AdminTab[] = [
  {
    key: 'users',
    label: 'Users',
    icon: 'people',
    sections: [onDemand(() => import('./users/users-section').then((code) => code.UsersSection))],
  },
  {
    key: 'financial',
    label: 'Financial',
    icon: 'stats-chart',
    sections: [
      onDemand(() =>
        import('./money/financial-summary-section').then((code) => code.FinancialSummarySection),
      ),
      onDemand(() => import('./money/withdrawals-section').then((code) => code.WithdrawalsSection)),
      onDemand(() => import('./money/reports-section').then((code) => code.ReportsSection)),
    ],
  },
  {
    key: 'rooms',
    label: 'Rooms',
    icon: 'mic',
    sections: [onDemand(() => import('./sections/rooms-section').then((code) => code.RoomsSection))],
  },
  {
    key: 'agencies',
    label: 'Agencies',
    icon: 'business',
    sections: [
      onDemand(() => import('./sections/agencies-sections').then((code) => code.AgencyRequestsSection)),
      onDemand(() => import('./sections/agencies-sections').then((code) => code.AgencyTargetsSection)),
      onDemand(() => import('./sections/agencies-sections').then((code) => code.AgenciesSection)),
    ],
  },
  {
    key: 'clans',
    label: 'Clans',
    icon: 'shield',
    sections: [onDemand(() => import('./sections/clans-section').then((code) => code.ClansSection))],
  },
  {
    key: 'features',
    label: 'Features',
    icon: 'options',
    sections: [
      onDemand(() =>
        import('./switches/kill-switch-section').then((code) => code.RoundGamesKillSwitchSection),
      ),
      onDemand(() => import('./switches/features-section').then((code) => code.FeaturesSection)),
    ],
  },
  {
    key: 'master',
    label: 'Updates',
    icon: 'download',
    sections: [onDemand(() => import('./switches/app-update-section').then((code) => code.AppUpdateSection))],
  },
  {
    key: 'appeals',
    label: 'Appeals',
    icon: 'mail-open',
    sections: [onDemand(() => import('./sections/appeals-section').then((code) => code.AppealsSection))],
  },
  {
    key: 'events',
    label: 'Events',
    icon: 'calendar',
    sections: [onDemand(() => import('./sections/events-section').then((code) => code.EventsSection))],
  },
  {
    key: 'officials',
    label: 'Officials',
    icon: 'ribbon',
    sections: [onDemand(() => import('./sections/officials-section').then((code) => code.OfficialsSection))],
  },
  {
    key: 'official_requests',
    label: 'Official Requests',
    icon: 'ban',
    sections: [
      onDemand(() =>
        import('./sections/official-requests-section').then((code) => code.OfficialRequestsSection),
      ),
    ],
  },
  {
    key: 'devices',
    label: 'Device Bans',
    icon: 'phone-portrait',
    sections: [
      onDemand(() => import('./sections/device-bans-section').then((code) => code.DeviceBansSection)),
    ],
  },
  {
    key: 'custom_gifts',
    label: 'Customized Gift',
    icon: 'gift',
    sections: [
      onDemand(() => import('./sections/custom-gifts-section').then((code) => code.CustomGiftsSection)),
    ],
  },
  {
    key: 'chat_bans',
    label: 'Chat Bans',
    icon: 'chatbubbles',
    sections: [onDemand(() => import('./sections/chat-bans-section').then((code) => code.ChatBansSection))],
  },
  {
    key: 'share_submissions',
    label: 'Share Submissions',
    icon: 'share-social',
    sections: [
      onDemand(() =>
        import('./sections/share-submissions-section').then((code) => code.ShareSubmissionsSection),
      ),
    ],
  },
  {
    key: 'social_deletions',
    label: 'Deleted Social Content',
    icon: 'trash',
    sections: [
      onDemand(() =>
        import('./sections/social-deletions-section').then((code) => code.SocialDeletionsSection),
      ),
    ],
  },
  {
    key: 'merchants',
    label: 'Merchants',
    icon: 'storefront',
    sections: [onDemand(() => import('./sections/merchants-section').then((code) => code.MerchantsSection))],
  },
  {
    key: 'special_power',
    label: 'Special Power',
    icon: 'flash',
    sections: [
      onDemand(() => import('./switches/special-power-section').then((code) => code.SpecialPowerSection)),
    ],
  },
];
