import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Citizen } from '@/shared/wire/power-console';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { usernameAndId } from '../region';
import { styles } from './styles';

export interface TargetModalProps {
  visible: boolean;
  targetUser?: Citizen | null;
  onClose: () => void;
}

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
  color: string;
  onPress: () => void;
}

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
