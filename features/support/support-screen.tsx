import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { env } from '@/config/env';
import { listOf } from '@/lib/api/json';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAvoidingView, useKeyboardState } from '@/lib/platform/keyboard';
import { openWebPage } from '@/lib/platform/web-page';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, ZefaTokens } from '@/ui/theme';
import { supportContactsQuery } from './api';
import { Bubble } from './screen/bubble';
import { QuestionBar } from './screen/question-bar';
import { TeamGrid } from './screen/team-grid';
import { useAssistant } from './screen/use-assistant';

/** Delays before scrolling to the end, until the keyboard is open or the new message has been laid out. */
const AFTER_FOCUS_MS = 150;
const AFTER_ANSWER_MS = 50;

export function SupportScreen() {
  const { t } = useTranslation('settings');
  const team = useQuery(supportContactsQuery);
  const email = team.data?.email || env.supportEmail;
  const { scrollView, scrollToEnd } = useScrollToEnd();
  const assistant = useAssistant(() => scrollToEnd(AFTER_ANSWER_MS));
  const bottomInset = useBottomInset();
  const isKeyboardShown = useKeyboardState((state) => state.isVisible);

  return (
    <ScreenContainer title={t('support')} onBack={() => goBackOrParent('/(tabs)/profile')} safeBottom={false}>
      <KeyboardAvoidingView style={styles.fill}>
        <ScrollView
          ref={scrollView}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          style={styles.fill}
          contentContainerStyle={styles.body}
        >
          <View>
            <Heading>{t('supportTeam')}</Heading>
            <Text style={styles.hint}>{t('supportTeamHint')}</Text>
          </View>
          <Loaded of={team} message={t('supportTeamError')} isSmall>
            {({ contacts }) => <TeamGrid contacts={listOf(contacts)} />}
          </Loaded>

          <Pressable
            accessibilityRole="link"
            onPress={() => openWebPage(`mailto:${email}`)}
            style={styles.card}
          >
            <View style={styles.tile}>
              <Icon name="mail-outline" size={20} color="#7FB2FF" />
            </View>
            <View style={styles.fill}>
              <Text style={styles.cardTitle}>{t('supportEmailUs')}</Text>
              <Text style={styles.address}>{email}</Text>
            </View>
          </Pressable>

          <Heading>{t('supportAssistant')}</Heading>
          <Bubble role="assistant" content={t('supportGreeting')} />
          {assistant.messages.map((message, index) => (
            <Bubble key={`${index}:${message.role}`} {...message} />
          ))}
          {assistant.isBusy && <ActivityIndicator color={colors.accent.gold} style={styles.thinking} />}
          {assistant.error && (
            <Text accessibilityLiveRegion="polite" style={styles.error}>
              {assistant.error}
            </Text>
          )}
        </ScrollView>
        <View style={{ paddingBottom: 12 + (isKeyboardShown ? 0 : bottomInset) }}>
          <QuestionBar
            input={assistant.input}
            onChange={assistant.setInput}
            canSend={assistant.canSend}
            onSend={assistant.send}
            onFocus={() => scrollToEnd(AFTER_FOCUS_MS)}
          />
        </View>
      </KeyboardAvoidingView>
    </ScreenContainer>
  );
}

const Heading = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" style={styles.heading}>
    {children}
  </Text>
);

function useScrollToEnd() {
  const scrollView = useRef<ScrollView>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const scrollToEnd = (delay: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => scrollView.current?.scrollToEnd({ animated: true }), delay);
  };
  return { scrollView, scrollToEnd };
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  body: { gap: 12, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 12 },
  heading: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 26, color: colors.text.primary },
  hint: { fontSize: 13, lineHeight: 18, color: ZefaTokens.colors.textSecondary },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.24)',
    backgroundColor: 'rgba(46, 20, 88, 0.55)',
  },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: 'rgba(127, 178, 255, 0.15)',
  },
  cardTitle: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.text.primary },
  address: { fontSize: 13, lineHeight: 18, color: colors.accent.gold },
  thinking: { alignSelf: 'flex-start', marginStart: 12 },
  error: { fontSize: 13, lineHeight: 18, color: '#FF8A8A' },
});
