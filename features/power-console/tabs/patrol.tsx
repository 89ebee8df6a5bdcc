/*
 * Draws one card for each live room of a country, from a single query and without any state of its
 * own. The query hook is called inside the JSX, but still on every render, so it must not be moved
 * behind a condition or into the draw callback. Whatever a room lacks is replaced while drawing:
 * counts become 0, and the title and the host's names get fixed words. The button passes the
 * room's id to openRoom and doesn't wait for the result.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { ConsoleList, type TabProps } from '../parts/console-list';
import { Portrait } from '../parts/person';
import { roomsQuery } from '../queries';

/** The country's live rooms. The button enters one, to see that its rules are kept. */
export const PatrolTab = ({ country }: Pick<TabProps, 'country'>) => (
  <ConsoleList
    rows={useQuery(roomsQuery(country))}
    keyOf={({ _id }, index) => _id ?? String(index)}
    empty={{
      icon: 'radio',
      title: 'No Active Rooms In Country',
      text: 'All regional voice stages are currently silent',
    }}
    draw={({ _id, title, topic, listenerCount = 0, activeSpeakers = 0, ...room }) => (
      <>
        <View style={styles.row}>
          <View style={styles.live}>
            <View style={styles.dot} />
            <Text style={styles.liveText}>LIVE</Text>
          </View>
          <Text numberOfLines={1} style={styles.fact}>
            {`🎧 ${listenerCount} listening • 🎙️ ${activeSpeakers} on mic`}
          </Text>
        </View>
        <View>
          <Text numberOfLines={1} style={styles.title}>
            {title || 'Voice Room'}
          </Text>
          {!!topic && (
            <Text numberOfLines={1} style={styles.fact}>
              {`Topic: ${topic}`}
            </Text>
          )}
        </View>
        <View style={styles.row}>
          <Portrait uri={room.ownerAvatarUrl} size={34} />
          <View style={styles.words}>
            <Text numberOfLines={1} style={styles.host}>
              {`Host: ${room.ownerDisplayName || 'Host'}`}
            </Text>
            <Text numberOfLines={1} style={styles.fact}>
              {`@${room.ownerUsername || 'user'}`}
            </Text>
          </View>
          <Pressable
            onPress={() => {
              // The id may be missing. The list then uses the position as the key, "2" for the
              // third room, and a press does nothing because there is no room to open.
              if (_id) void openRoom(_id);
            }}
            style={styles.patrol}
          >
            <Text style={styles.patrolText}>Patrol</Text>
          </Pressable>
        </View>
      </>
    )}
  />
);

/**
 * `words` takes the free width, which pushes the button to the right edge and makes a long host
 * name end in an ellipsis. `fact` may shrink, so the audience line gives way to the LIVE badge
 * beside it. The dot is round because its radius is half its size.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  live: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    borderRadius: 9,
    backgroundColor: hues.red[600],
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: hues.white },
  liveText: { color: hues.white, fontSize: 10.5, lineHeight: 19, fontWeight: '900' },
  fact: { flexShrink: 1, color: hues.lilac[800], fontSize: 12, lineHeight: 17 },
  title: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  words: { flex: 1 },
  host: { color: hues.lilac[100], fontSize: 13, lineHeight: 18, fontWeight: '700' },
  patrol: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: hues.amber[500],
  },
  patrolText: { color: '#241300', fontSize: 13.5, lineHeight: 19, fontWeight: '900' },
});
