/*
 * Draws one chat bubble for each entry of SKINS, then one with the skin "none" for comparison.
 * ChatBubble hands a text style to its child function, which puts it after the font size so that
 * the skin has the last word.
 */
import { View } from 'react-native';
import { Text } from '../../text';
import { SKINS } from '../bubble-skins';
import { ChatBubble } from '../chat-bubble';
import { Section } from './section';

/**
 * Short and long texts in two scripts, used in turn. With five skins, the fifth starts again at
 * "Hi" and is also the first to sit on the right, since 4 % 5 is 4.
 */
const TEXTS = ['Hi', 'Welcome to the room!', 'नमस्ते, कैसे हो?', 'Who sings next? I can hardly wait to hear it.'];

export function BubblesPage() {
  return (
    <Section title={`Skins (${SKINS.length})`}>
      {SKINS.map(({ id }, i) => (
        <View key={id} style={{ maxWidth: 250 }}>
          <ChatBubble bubble={id} side={i % 5 === 4 ? 'right' : 'left'}>
            {(style) => <Text style={[{ fontSize: 14 }, style]}>{TEXTS[i % TEXTS.length]}</Text>}
          </ChatBubble>
        </View>
      ))}
      <ChatBubble bubble="none">
        {(style) => <Text style={[{ fontSize: 14 }, style]}>No skin</Text>}
      </ChatBubble>
    </Section>
  );
}
