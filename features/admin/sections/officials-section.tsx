// Officials: how people become one, and what each of them has done.

import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDebounced } from '@/hooks/use-debounced';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { refreshAll } from '@/lib/query-client';
import { shortId } from '@/lib/short-id';
import type { AdminUser } from '@/shared/wire/admin';
import type { OfficialSummary } from '@/shared/wire/admin-content';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { searchAdminUsers, setAdminGlobalModerator } from '../api';
import { flagOf } from '../country';
import { ADMIN_KEYS } from '../keys';
import { OfficialTierModal } from '../official-tier-modal';
import { nameOf, shortIdOf } from '../person';
import { Chip, Pager, Pill, Row } from '../rows';
import { Section, sayingWhy } from '../section';
import { askFirst, useAction } from '../use-action';
import { getOfficialAuditSummary, listAuditLogs } from './api';
import { AuditRow } from './audit-row';

/**
 * Goes to both the request and the pager, which have to agree for the page count to match the
 * rows. With 13 officials there are three pages.
 */
const OFFICIALS_PAGE_SIZE = 6;
/**
 * Also the step of the log's offset, so page 3 starts at entry 40.
 */
const AUDIT_LOG_PAGE_SIZE = 20;
/**
 * Milliseconds without a change in the search text before it is used as a search term.
 */
const TYPING_MS = 300;
/**
 * Counted after trimming. A shorter term sends no request and hides the results.
 */
const MIN_LETTERS = 2;
/**
 * Applied on the device to the users that came back, so the rest of a longer answer is dropped
 * without a hint.
 */
const MAX_FOUND = 5;
/**
 * Lists that can show somebody's official status. Revoking names them as changed, and closing the
 * tier editor refreshes them. The keys are built without a page or search term, since a change can
 * affect more than the page or search on screen.
 */
const OFFICIAL_LISTS = [ADMIN_KEYS.officials(), ADMIN_KEYS.users(), ADMIN_KEYS.officialSearch()];

/**
 * The key is sent as the log's action filter, and the empty one stands for no particular action.
 */
const ACTIONS = [
  { key: '', label: 'All Actions' },
  { key: 'ban', label: 'Bans' },
  { key: 'kick', label: 'Kicks' },
  { key: 'mute', label: 'Mutes' },
  { key: 'gift', label: 'Gifts' },
] as const;

/**
 * Partial because the tier editor is opened from two places: with a full user from the search, and
 * with the summary of the selected official, which has a different shape.
 */
type Editable = Partial<AdminUser>;

const idLine = (id: string, email?: string | null) => `ID: ${id}${email ? ` · ${email}` : ''}`;

/**
 * Owns the state that its parts share. `selected` decides which official the toolbar manages and
 * whose activity the log shows, and `editing` opens the tier editor, which both the search and the
 * toolbar can do.
 */
export function OfficialsSection() {
  const [page, setPage] = useState(1);
  // Keeps the whole summary and not just the id, so the toolbar and the log still work after
  // turning to a page without this official. As a copy it doesn't follow reloads, which is why
  // tier changes are written into it by hand. Null means all officials.
  const [selected, setSelected] = useState<OfficialSummary | null>(null);
  const [editing, setEditing] = useState<Editable | null>(null);

  const summary = useQuery({
    queryKey: ADMIN_KEYS.officials(page),
    // While another page loads, `keepPreviousData` leaves the old cards in place, so the strip
    // doesn't go empty between pages.
    queryFn: () => getOfficialAuditSummary(page, OFFICIALS_PAGE_SIZE),
    placeholderData: keepPreviousData,
  });
  // Read through `listOf` because there is no data before the first answer. If the answer has no
  // total, the number of officials on this page takes its place.
  const officials = listOf(summary.data?.officials);
  const total = summary.data?.total ?? officials.length;
  /** Needed because the reloaded list may not contain the selected official, for example after a revocation. */
  const updateSelectedTier = (userId: string, officialTier: string | null) =>
    setSelected((official) => (official?.userId === userId ? { ...official, officialTier } : official));
  // The `false` takes the role away. The user id is the action's only argument and comes back as
  // the second argument of `onDone`.
  const revoke = useAction((userId: string) => setAdminGlobalModerator(userId, false), {
    changes: OFFICIAL_LISTS,
    failure: ['Error', 'Failed to update official status.'],
    // Somebody else may have been selected while the request ran. The update compares ids, so it
    // clears the tier only if the revoked official is still the selected one.
    onDone(_, userId) {
      updateSelectedTier(userId, null);
      AppAlert.alert('Success', 'Official status revoked.');
    },
  });
  const askRevoke = (official: OfficialSummary) =>
    askFirst(
      'Remove Official Role',
      `Revoke official status and unequip frame for ${nameOf(official)}?`,
      'Revoke',
      () => revoke.run(official.userId),
    );

  return (
    <>
      <Appointment onEdit={setEditing} />
      <Section
        icon="shield"
        color="#7fb2ff"
        title="Active Officials"
        count={summary.data && total}
        load={summary}
        tools={
          selected && (
            <Row
              title={`Managing: ${nameOf(selected)}`}
              facts={[idLine(shortId(selected.userId), selected.email)]}
              style={styles.selected}
              actions={
                <>
                  <Pill label="Edit Tier" tone="gold" onPress={() => setEditing(selected)} />
                  <Pill label="Revoke" tone="danger" busy={revoke.busy} onPress={() => askRevoke(selected)} />
                </>
              }
            />
          )
        }
      >
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
          <OfficialCard isChosen={!selected} title="All Officials" onPress={() => setSelected(null)}>
            <Text style={styles.fact}>Combined</Text>
          </OfficialCard>
          {officials.map((official) => {
            // Compared by id because a reload can bring a new object for the same official.
            // Tapping the chosen card again clears the selection, just as "All Officials" does.
            const isChosen = official.userId === selected?.userId;
            return (
              <OfficialCard
                key={official.userId}
                isChosen={isChosen}
                title={nameOf(official)}
                onPress={() => setSelected(isChosen ? null : official)}
              >
                <OfficialFacts official={official} />
              </OfficialCard>
            );
          })}
        </ScrollView>
        <Pager
          page={page}
          pageSize={OFFICIALS_PAGE_SIZE}
          total={total}
          isLoading={summary.isFetching}
          onTurn={setPage}
        />
      </Section>
      <ActivityLog actorId={selected?.userId} />
      {editing && (
        <OfficialTierModal
          user={editing}
          onSaved={updateSelectedTier}
          onClose={() => {
            // Runs on every close, saved or not. The refresh isn't awaited, so the editor
            // disappears at once and the lists follow.
            setEditing(null);
            void refreshAll(OFFICIAL_LISTS);
          }}
        />
      )}
    </>
  );
}

/**
 * Searches for a user and hands the chosen one to `onEdit`. It changes nothing itself: the parent
 * opens the tier editor.
 */
function Appointment({ onEdit }: { onEdit: (user: Editable) => void }) {
  const [text, setText] = useState('');
  // Trimmed before the delay, so a space typed at the end doesn't lead to a new search.
  const term = useDebounced(text.trim(), TYPING_MS);
  const canSearch = term.length >= MIN_LETTERS;
  // The term is part of the key, so each search has its own result and a late answer to an earlier
  // term can't replace the current one.
  const found = useQuery({
    queryKey: ADMIN_KEYS.officialSearch(term),
    queryFn: () => searchAdminUsers(term),
    enabled: canSearch,
  });
  return (
    <Section icon="ribbon" color={colors.accent.gold} title="Official Moderators & Staff Controls">
      <Text style={styles.heading}>Make Anyone Official (Super Admin)</Text>
      <Text style={styles.fact}>
        Search any user by ID, Short ID (e.g. E024A6), username, or email to grant Official status and
        Official Frame:
      </Text>
      <SearchField
        value={text}
        placeholder="Search by ID (e.g. E024A6), username, or email..."
        onChangeText={setText}
      />
      {canSearch && (
        <Loaded of={found} {...sayingWhy(found)}>
          {(users) =>
            users.slice(0, MAX_FOUND).map((user) => {
              // The user's own tier comes first. A global moderator without one is labelled
              // MANAGER, and for everybody else the value is falsy, which turns the button into a
              // plain "Assign Tier".
              const tier = user.officialTier?.toUpperCase() || (user.isGlobalModerator && 'MANAGER');
              return (
                <Row
                  key={user._id}
                  title={nameOf(user)}
                  facts={[idLine(shortIdOf(user), user.email)]}
                  actions={
                    <>
                      {user.isGlobalModerator && <Chip text="⭐ Official" tone="gold" />}
                      <Pill
                        label={tier ? `Tier: ${tier}` : 'Assign Tier'}
                        tone={tier ? 'gold' : 'plain'}
                        onPress={() => onEdit(user)}
                      />
                    </>
                  }
                />
              );
            })
          }
        </Loaded>
      )}
    </Section>
  );
}

/**
 * Without an `actorId` the log is requested for no particular official, which is the state after
 * choosing "All Officials". The action filter stays as it is when the official changes; only the
 * page starts over.
 */
function ActivityLog({ actorId }: { actorId?: string }) {
  const [action, setAction] = useState('');
  const [page, setPage] = useState(1);
  // The official that the current page number belongs to. It is compared with the prop during
  // rendering to notice a change.
  const [shownFor, setShownFor] = useState(actorId);
  // Start on the first page when another official is selected.
  if (shownFor !== actorId) {
    // React repeats the render at once with the new state, so the old page number is never shown
    // for the new official. Storing the id is what makes the condition false the second time;
    // without it the render would loop.
    setShownFor(actorId);
    setPage(1);
  }
  // Official, action and page are all in the key, so changing one of them loads the matching
  // entries while the previous ones stay visible.
  const log = useQuery({
    queryKey: ADMIN_KEYS.auditLogs(actorId ?? null, action, page),
    // Pages count from 1 but the offset from 0: page 1 asks for entries from 0, page 2 from 20.
    queryFn: () =>
      listAuditLogs({
        actorId,
        action,
        limit: AUDIT_LOG_PAGE_SIZE,
        offset: (page - 1) * AUDIT_LOG_PAGE_SIZE,
      }),
    placeholderData: keepPreviousData,
  });
  const entries = listOf(log.data?.entries);
  const total = log.data?.total ?? entries.length;
  return (
    <Section
      icon="list"
      color="#5eead4"
      title="Activity log"
      count={log.data && total}
      load={log}
      empty={entries.length === 0 && 'No audit log events match this filter'}
      tools={
        <ScrollableTabs
          tabs={ACTIONS}
          activeKey={action}
          onSelect={(key) => {
            // Both updates happen in one event and lead to one render, so the new filter isn't
            // requested with the old page number. A short filtered list may not have that page.
            setAction(key);
            setPage(1);
          }}
        />
      }
    >
      {entries.map((entry) => (
        <AuditRow key={entry.id} entry={entry} />
      ))}
      <Pager
        page={page}
        pageSize={AUDIT_LOG_PAGE_SIZE}
        total={total}
        isLoading={log.isFetching}
        onTurn={setPage}
      />
    </Section>
  );
}

interface OfficialCardProps {
  title: string;
  isChosen: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * Announced as a radio button because one choice is active at a time: an official or "All
 * Officials".
 */
const OfficialCard = ({ title, isChosen, onPress, children }: OfficialCardProps) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityState={{ checked: isChosen }}
    onPress={onPress}
    style={[styles.card, isChosen && styles.chosen]}
  >
    <Text numberOfLines={1} style={styles.name}>
      {title}
    </Text>
    {children}
  </Pressable>
);

/**
 * The lines under the name on an official's card. Without a tier the whole tier line is left out,
 * and the flag with it.
 */
function OfficialFacts({ official }: { official: OfficialSummary }) {
  const { userId, email, officialTier, country, totalActions, bans, kicks, gifts } = official;
  // The space belongs to the flag, so the line has no gap at the start when the country is
  // unknown.
  const flag = country ? `${flagOf(country)} ` : '';
  // 'manager' becomes "Manager", while other tiers are written in capitals.
  const tier = officialTier === 'manager' ? 'Manager' : officialTier?.toUpperCase();
  return (
    <>
      <Text style={styles.fact}>{`ID: ${shortId(userId)}`}</Text>
      {tier && <Text numberOfLines={1} style={styles.tier}>{`${flag}Official ${tier}`}</Text>}
      {!!email && (
        <Text numberOfLines={1} style={styles.fact}>
          {email}
        </Text>
      )}
      <View style={styles.counts}>
        <Text style={styles.count}>{`Total: ${totalActions}`}</Text>
        <Text style={[styles.count, styles.bans]}>{`Bans: ${bans}`}</Text>
        <Text style={[styles.count, styles.kicks]}>{`Kicks: ${kicks}`}</Text>
        <Text style={[styles.count, styles.gifts]}>{`Gifts: ${gifts}`}</Text>
      </View>
    </>
  );
}

/**
 * `chosen` comes after `card` in the style list and so overrides its border and background
 * colours. `counts` may wrap, since the four numbers share a card of fixed width.
 */
const styles = StyleSheet.create({
  heading: { color: '#ffe1a0', fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
  selected: { borderWidth: 1, borderColor: 'rgba(255, 200, 77, 0.5)' },
  strip: { gap: 8 },
  card: {
    width: 204,
    gap: 2,
    padding: 10,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.13)' },
  name: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  tier: { color: colors.accent.gold, fontSize: 11.5, lineHeight: 17, fontWeight: '800' },
  counts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 9, marginTop: 3 },
  count: { color: hues.lilac[200], fontSize: 11, lineHeight: 16, fontWeight: '700' },
  bans: { color: '#ff8f8f' },
  kicks: { color: '#ffc46b' },
  gifts: { color: '#d3a6ff' },
});
