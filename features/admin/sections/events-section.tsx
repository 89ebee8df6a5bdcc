// All campaigns, by status.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import type { AdminEvent } from '@/shared/wire/admin-content';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { ADMIN_KEYS } from '../keys';
import { Pill } from '../rows';
import { Section } from '../section';
import { listAdminEventAssets, listAdminEvents } from './api';
import { EventEditor } from './event-editor';
import { EVENT_ASSETS_KEY } from './event-tier';
import { toIstText } from './ist';

const ASSETS_FRESH_MS = 60_000;

const GROUPS = [
  ['Running', ['active']],
  ['Scheduled', ['scheduled']],
  ['Drafts', ['draft']],
  ['Ended', ['ended', 'cancelled']],
] as const;

const PHASES: Record<string, [label: string, color: string]> = {
  active: ['Running', hues.emerald[400]],
  scheduled: ['Scheduled', hues.blue[400]],
  draft: ['Draft', '#9CA3AF'],
  ended: ['Ended', hues.amber[500]],
  cancelled: ['Cancelled', hues.red[500]],
};

export function EventsSection() {
  const [target, setTarget] = useState<AdminEvent | 'new' | null>(null);
  const list = useQuery({ queryKey: ADMIN_KEYS.events, queryFn: listAdminEvents });
  const assets = useQuery({
    queryKey: EVENT_ASSETS_KEY,
    queryFn: listAdminEventAssets,
    staleTime: ASSETS_FRESH_MS,
  });
  const events = listOf(list.data?.events);
  // The section needs both queries: it waits for the list first, then for the assets.
  const load = list.data ? assets : list;
  return (
    <Section icon="calendar" color={colors.accent.gold} title="Events" load={load}>
      <Pill label="+ New event" tone="gold" onPress={() => setTarget('new')} style={styles.create} />
      {GROUPS.map(([heading, phases]) => {
        const own = events.filter(({ phase }) => (phases as readonly string[]).includes(phase));
        return (
          <View key={heading} style={styles.group}>
            <Text accessibilityRole="header" style={styles.heading}>
              {`${heading} (${own.length})`}
            </Text>
            {own.length === 0 && <Text style={styles.none}>None</Text>}
            {own.map((event) => (
              <EventCard key={event.id} event={event} onPress={() => setTarget(event)} />
            ))}
          </View>
        );
      })}
      {target && assets.data && (
        <EventEditor
          // The reloaded record, as other buttons belong to a campaign that has begun or ended meanwhile.
          event={target === 'new' ? null : (events.find(({ id }) => id === target.id) ?? target)}
          assets={assets.data}
          onClose={() => setTarget(null)}
        />
      )}
    </Section>
  );
}

function EventCard({ event, onPress }: { event: AdminEvent; onPress: () => void }) {
  const { title, phase, startsAt, endsAt, locked } = event;
  const [label, color] = PHASES[phase] ?? [phase, '#9CA3AF'];
  return (
    <Pressable onPress={onPress} style={[styles.card, { borderStartColor: color }]}>
      <View style={styles.top}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text style={[styles.badge, { color, borderColor: color }]}>{label}</Text>
      </View>
      <Text style={styles.time}>
        {`${toIstText(startsAt)} → ${toIstText(endsAt)} IST${locked ? ' · rewards paid' : ''}`}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  create: { minHeight: 44 },
  group: { gap: 7 },
  heading: { marginTop: 4, color: hues.lilac[400], fontSize: 13, lineHeight: 18, fontWeight: '800' },
  none: { color: colors.text.faint, fontSize: 12.5, lineHeight: 17 },
  card: {
    gap: 3,
    padding: 11,
    borderRadius: 13,
    borderStartWidth: 3,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  title: { flex: 1, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  badge: {
    paddingHorizontal: 8,
    borderRadius: 9,
    borderWidth: 1,
    fontSize: 10.5,
    lineHeight: 17,
    fontWeight: '800',
  },
  time: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16, fontVariant: ['tabular-nums'] },
});
