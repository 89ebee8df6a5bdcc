/*
 * Ends the settings with a link to the website and the version of the app. The address comes from
 * the configuration, and both the visible text and the spoken label use the host name derived from
 * it.
 */
import { StyleSheet, View } from 'react-native';
import { env } from '@/config/env';
import { APP_VERSION_LABEL } from '@/lib/app-version';
import { openWebPage } from '@/lib/platform/web-page';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';

const WEBSITE = env.webBaseUrl;
const HOST = WEBSITE.replace(/^https?:\/\//, '').replace(/\/.*$/, '');

export function Footer() {
  return (
    <View style={styles.footer}>
      <Pressable
        accessibilityRole="link"
        accessibilityLabel={`Visit our official website ${HOST}`}
        onPress={() => openWebPage(WEBSITE)}
        style={styles.website}
      >
        <View style={styles.badge}>
          <Icon name="globe-outline" size={18} color={colors.accent.gold} />
        </View>
        <Text style={styles.text}>
          Visit our official website: <Text style={styles.host}>{HOST}</Text>
        </Text>
        <Icon name="open-outline" size={16} color={ZefaTokens.colors.textMuted} />
      </Pressable>
      <Text style={styles.version}>Tavrio {APP_VERSION_LABEL}</Text>
    </View>
  );
}

/**
 * `text` may shrink, so on a narrow phone the sentence wraps between the two icons instead of
 * pushing them out of the frame.
 */
const styles = StyleSheet.create({
  footer: { alignItems: 'center', gap: 14, paddingTop: 4 },
  website: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    maxWidth: '100%',
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    backgroundColor: 'rgba(255, 200, 77, 0.07)',
  },
  badge: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
  },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: ZefaTokens.colors.textSecondary },
  host: { fontWeight: '700', color: colors.accent.gold },
  version: { fontSize: 12, color: ZefaTokens.colors.textMuted },
});
