// Pauses a betting game for everybody.

import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { getMinigamesKillSwitchStatus, setMinigameKillSwitch } from '../api';
import { ADMIN_KEYS } from '../keys';
import { Pill, Row } from '../rows';
import { Section, sayingWhy } from '../section';
import { askFirst, useAction } from '../use-action';

/**
 * `key` finds a game in the loaded status and names it in the request, while `title` is only for
 * display. Because the list is fixed here, the rows appear even before a status has loaded.
 */
const KILL_SWITCH_GAMES = [
  { key: 'greedy', title: 'Varuzi Voz' },
  { key: 'hot-greedy', title: 'Zed Evovuz' },
  { key: 'animal-rush', title: 'Viruzi Vizo' },
  { key: 'fruit-slot', title: 'Zuziv Urudi' },
  { key: 'spin77', title: '77 Deza' },
];

/**
 * The loaded status decides what each row says and which change its button offers. A press goes to
 * `ask`, and only a confirmation there runs the action, in both directions.
 */
export function RoundGamesKillSwitchSection() {
  const status = useQuery({
    queryKey: ADMIN_KEYS.killSwitch,
    // An empty answer becomes `{}`, which counts as a known status in which no game is paused.
    // Undefined would make the query fail, and the rows would show a dash instead.
    queryFn: async () => (await getMinigamesKillSwitchStatus()) ?? {},
  });
  // One action serves all the games, so their buttons are busy together while a change is running.
  const change = useAction(setMinigameKillSwitch, {
    changes: [ADMIN_KEYS.killSwitch],
    // Without the games' state, nothing else shows that a game still takes bets.
    failure: status.data ? undefined : ['Nothing was changed', 'Please try again.'],
  });

  // `isActive` is the state before the change, and its opposite is sent. For `spin77` while
  // active, the dialog asks "Pause 77 Deza?" and a confirmation runs the action with `spin77` and
  // false.
  const ask = (game: string, title: string, isActive: boolean) => {
    const word = isActive ? 'Pause' : 'Resume';
    const consequence = isActive
      ? 'In-flight rounds will still settle safely, but no new bets or rounds will be allowed.'
      : 'Players will be able to place bets and new rounds will start.';
    // Pausing is marked as destructive because it stops new bets for everybody. Resuming gets the
    // default style.
    askFirst(
      `${word} ${title}?`,
      `Are you sure you want to ${word.toLowerCase()} ${title}? ${consequence}`,
      word,
      () => change.run(game, !isActive),
      isActive ? 'destructive' : 'default',
    );
  };

  return (
    <Section icon="game-controller" color={colors.accent.gold} title="Betting Games Kill Switch">
      {/* These switches are for emergencies, so they work even if their state can't be loaded. */}
      <Loaded of={status} {...sayingWhy(status)} />
      {KILL_SWITCH_GAMES.map(({ key, title }) => {
        // Only an explicit `false` means that a game is paused.
        const isActive = status.data?.[key] !== false;
        // A game missing from the status counts as active. Without any status, the button offers
        // to pause and the text shows a dash, since the real state is unknown. The check of
        // `status.data` keeps "ACTIVE" from being claimed in that case.
        return (
          <Row key={key}>
            <View style={styles.line}>
              <View style={styles.words}>
                <Text style={styles.title}>{title}</Text>
                <Text style={styles.status}>
                  {'Status: '}
                  {status.data ? (
                    <Text style={isActive ? styles.active : styles.paused}>
                      {isActive ? 'ACTIVE (Taking bets)' : 'PAUSED (Kill switch engaged)'}
                    </Text>
                  ) : (
                    '—'
                  )}
                </Text>
              </View>
              <Pill
                label={isActive ? 'Pause' : 'Resume'}
                tone={isActive ? 'danger' : 'good'}
                busy={change.busy}
                onPress={() => ask(key, title, isActive)}
                style={styles.button}
              />
            </View>
          </Row>
        );
      })}
    </Section>
  );
}

/**
 * `minWidth` keeps the button from shrinking below 84 with a short label, which helps the rows
 * line up.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  title: { color: hues.white, fontSize: 14, lineHeight: 19, fontWeight: '800' },
  status: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
  active: { color: colors.status.success, fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
  paused: { color: '#ff5c5c', fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
  button: { minWidth: 84 },
});
