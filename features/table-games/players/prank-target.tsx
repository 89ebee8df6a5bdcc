import type { ReactNode, RefObject } from 'react';
import type { StyleProp, View, ViewStyle } from 'react-native';
import { Pressable } from '@/ui/pressable';

interface PrankTargetProps {
  userId: string;
  name: string;
  /** Users can't throw pranks at themselves. */
  isOwn: boolean;
  cardRefs: RefObject<Map<string, View>>;
  /** Missing if pranks are not possible. */
  onPress?: (userId: string) => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A player's card. Pranks fly from and to these cards. */
export const PrankTarget = ({
  userId,
  name,
  isOwn,
  cardRefs,
  onPress,
  style,
  children,
}: PrankTargetProps) => (
  <Pressable
    isPlain
    ref={(view) => {
      if (view) cardRefs.current.set(userId, view);
      else cardRefs.current.delete(userId);
    }}
    accessibilityLabel={onPress ? `Throw an emote at ${name}` : name}
    disabled={isOwn || !onPress}
    onPress={() => onPress?.(userId)}
    style={style}
  >
    {children}
  </Pressable>
);
