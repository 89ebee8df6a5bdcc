/*
 * Supplies the stateless pieces of the console's forms, namely a loading notice, the line about
 * the user and a radio button, while the form that uses them keeps the selection and the requests.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, View } from 'react-native';
import type { Citizen } from '@/shared/wire/power-console';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { usernameAndId } from '../region';
import { styles } from './styles';

export interface TargetModalProps {
  visible: boolean;
  /**
   * Optional and nullable, so a form must check it as well as visible before it reads the user.
   */
  targetUser?: Citizen | null;
  onClose: () => void;
}

export const Waiting = ({ text }: { text: string }) => (
  <View style={styles.waiting}>
    <ActivityIndicator size="large" color={colors.accent.gold} />
    <Text style={styles.fact}>{text}</Text>
  </View>
);

/** The user whom the form is about. */
export const Target = ({ user, children }: { user: Citizen; children?: ReactNode }) => (
  <View style={styles.target}>
    <Text numberOfLines={1} style={styles.name}>
      {user.displayName}
    </Text>
    <Text style={styles.fact}>{[usernameAndId(user), user.country].filter(Boolean).join(' • ')}</Text>
    {children}
  </View>
);

interface ChoiceProps {
  text: string;
  isChosen: boolean;
  /**
   * A six-digit hex colour, because the chosen background is made by appending the alpha '44' to
   * it.
   */
  color: string;
  onPress: () => void;
}

/**
 * The press only calls onPress. The mark moves when the parent renders again with a new isChosen.
 */
export const Choice = ({ text, isChosen, color, onPress }: ChoiceProps) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityState={{ checked: isChosen }}
    onPress={onPress}
    style={[styles.choice, isChosen && { borderColor: color, backgroundColor: `${color}44` }]}
  >
    <Text style={[styles.choiceText, isChosen && styles.chosenText]}>{text}</Text>
  </Pressable>
);
