// All accounts, and the actions for each.

import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { use, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { RecruitedMembersModal } from '@/features/power-console/recruited-members-modal';
import { useDebounced } from '@/hooks/use-debounced';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { refreshAll } from '@/lib/query-client';
import type { AdminUser } from '@/shared/wire/admin';
import { SearchField } from '@/ui/primitives/search-field';
import { banUser, deviceBanUser, searchAdminUsersPaged, setAdminCoinSeller, unbanUser } from '../api';
import { ADMIN_KEYS } from '../keys';
import { OfficialTierModal } from '../official-tier-modal';
import { nameOf } from '../person';
import { Pager } from '../rows';
import { ScrollToTop, Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { AdminChangeCountryModal } from './change-country-modal';
import { UserActivityModal } from './user-activity-modal';
import { UserRow } from './user-row';
import { WalletAdjustModal } from './wallet-adjust-modal';

/**
 * Used for the request and for the pager alike; if the two differed, the pager would count the
 * wrong number of pages.
 */
const ADMIN_USERS_PAGE_SIZE = 20;
/**
 * How long the text must rest before it is searched for, so that not every key press sends a
 * request.
 */
const TYPING_MS = 300;
/**
 * An account can appear among the users and among the officials, so a change made here refreshes
 * both.
 */
const USER_LISTS = [ADMIN_KEYS.users(), ADMIN_KEYS.officials()];

/** What a button of a user's row opens. */
type ModalName = 'activity' | 'recruits' | 'wallet' | 'tier' | 'country';

/**
 * Typed text becomes `query` after the pause, and `query` with the page decides which list is
 * loaded. All rows share one action of each kind and one slot for an open dialog.
 */
export function UsersSection() {
  const { t } = useTranslation('admin');
  const scrollToTop = use(ScrollToTop);
  const [text, setText] = useState('');
  const query = useDebounced(text, TYPING_MS);
  // The page is kept together with the search it belongs to. The check below sets state during the
  // render, which React then repeats before showing anything or running effects. With an effect
  // instead, page 4 of the old search would first be requested for the new one.
  const [place, setPlace] = useState({ query, page: 1 });
  // A new search starts on the first page.
  if (place.query !== query) setPlace({ query, page: 1 });
  const { page } = place;
  // A single slot, so two dialogs are never open together. It holds the record as it was when the
  // button was pressed.
  const [open, setOpen] = useState<{ slot: ModalName; user: AdminUser } | null>(null);

  // Each search and page has its own cache entry. The previous rows stay visible while the next
  // ones load, so the list does not go blank at every turn.
  const list = useQuery({
    queryKey: ADMIN_KEYS.users(query, page),
    queryFn: () => searchAdminUsersPaged(query, page, ADMIN_USERS_PAGE_SIZE),
    placeholderData: keepPreviousData,
  });
  const users = listOf(list.data?.users);
  const total = list.data?.total ?? 0;

  const ban = useAction((id: string) => banUser(id, 'Banned by platform administrator'), {
    changes: USER_LISTS,
  });
  // Unbanning also ends the bans of the user's devices, so that list is out of date as well.
  const unban = useAction(unbanUser, { changes: [...USER_LISTS, ADMIN_KEYS.bannedDevices] });
  // Runs without a question first. The row passes the state it wants, the opposite of the one
  // shown, rather than asking for a toggle.
  const seller = useAction(setAdminCoinSeller, { changes: USER_LISTS });
  const deviceBan = useAction(
    (id: string) => deviceBanUser(id, 'Permanently device-banned by administrator'),
    {
      changes: [...USER_LISTS, ADMIN_KEYS.bannedDevices],
      failure: ['Action Failed', 'Could not ban device'],
      onDone: () =>
        AppAlert.alert(
          'Device Banned',
          'This device and account have been permanently banned forever. No accounts can open on this device.',
        ),
    },
  );
  const askBan = (user: AdminUser) =>
    askFirst(
      `Ban ${nameOf(user)}?`,
      `@${user.username} is signed out at once, and stays out for good.`,
      'Ban For Good',
      () => ban.run(user._id),
    );
  // Passes 'default' because `askFirst` otherwise styles its button as destructive.
  const askUnban = (user: AdminUser) =>
    askFirst(
      `Unban ${nameOf(user)}?`,
      `@${user.username} may sign in again. Bans of their devices end, too.`,
      t('unban'),
      () => unban.run(user._id),
      'default',
    );
  const askDeviceBan = ({ _id, username }: AdminUser) =>
    askFirst(
      'Permanent Device Ban',
      `Permanently ban this device and @${username}? No accounts will be permitted to open from this device again.`,
      'Device Ban Forever',
      () => deviceBan.run(_id),
    );

  const close = () => setOpen(null);
  // For the wallet and tier dialogs. It reloads on every close, even if nothing was changed. The
  // country dialog names its changed list itself and gets the plain `close`.
  const closeAndReload = () => {
    close();
    void refreshAll(USER_LISTS);
  };
  // Use the record from the list, so that the form for the wallet shows changed balances.
  const user = open && (users.find(({ _id }) => _id === open.user._id) ?? open.user);

  // The count stays undefined until the first answer, so a list that is still loading does not
  // claim 0 users. Tier and country get `open.user`, the record from the moment of opening; the
  // others follow the list, and keep that first record if a new search or page no longer contains
  // the user.
  return (
    <Section
      icon="people"
      color="#7fb2ff"
      title="User Management"
      count={list.data && total}
      load={list}
      empty={users.length === 0 && t('noUsersMatchedYourQuery')}
      tools={
        <SearchField
          value={text}
          placeholder="Filter by name, username, ID (e.g. E024A6) or email..."
          onChangeText={setText}
        />
      }
    >
      {users.map((one) => (
        <UserRow
          key={one._id}
          user={one}
          busy={{ seller: seller.busy, ban: ban.busy, unban: unban.busy, deviceBan: deviceBan.busy }}
          onOpen={(slot) => setOpen({ slot, user: one })}
          onSeller={() => seller.run(one._id, !one.isCoinSeller)}
          onBan={() => (one.banStatus?.isBanned ? askUnban(one) : askBan(one))}
          onDeviceBan={() => askDeviceBan(one)}
        />
      ))}
      <Pager
        page={page}
        pageSize={ADMIN_USERS_PAGE_SIZE}
        total={total}
        isLoading={list.isFetching}
        onTurn={(next) => {
          // Stores the current search along with the page; otherwise the check above would send
          // the user back to page 1.
          setPlace({ query, page: next });
          // The pager sits below the rows, so without this the new page would be met at its end.
          scrollToTop();
        }}
      />
      {user && open.slot === 'activity' && <UserActivityModal user={user} onClose={close} />}
      {user && open.slot === 'recruits' && (
        <RecruitedMembersModal visible userId={user._id} endpointPrefix="admin" onClose={close} />
      )}
      {user && open.slot === 'wallet' && <WalletAdjustModal user={user} onClose={closeAndReload} />}
      {user && open.slot === 'tier' && <OfficialTierModal user={open.user} onClose={closeAndReload} />}
      {user && open.slot === 'country' && <AdminChangeCountryModal user={open.user} onClose={close} />}
    </Section>
  );
}
