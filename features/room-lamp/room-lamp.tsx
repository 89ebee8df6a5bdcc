/*
 * Shows the lamp as a small chip with a shortened amount, and opens the sheet on a tap. The chip
 * and the sheet read the same balance from the room store, so redeeming in the sheet also puts out
 * the lantern on the chip.
 */
import { memo, useState } from 'react';
import { View } from 'react-native';
import { useRoomStore } from '@/store/room.store';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { formatLampAmount } from './format-lamp-amount';
import { LampGlow } from './lamp-glow';
import { getRoomLampStyles } from './lamp-styles';
import { Lantern } from './lantern';
import { RoomLampSheet } from './room-lamp-sheet';

/** The room's lamp: it collects a share of all gifts for the owner. A tap opens its sheet. */
export const RoomLamp = memo(({ roomId, isOwner }: { roomId: string; isOwner: boolean }) => {
  // A store subscription, so a new balance redraws the chip although `memo` sees the same props.
  const balance = useRoomStore((s) => s.lampBalance);
  // The sheet is mounted only while this is true, so closing it also discards its state.
  const [isOpen, setOpen] = useState(false);
  const { scale, s } = useScale();
  const styles = getRoomLampStyles(scale);
  const isLit = balance > 0;
  return (
    <>
      <Pressable
        accessibilityLabel={`Room lamp, ${balance} coins collected`}
        hitSlop={8}
        onPress={() => setOpen(true)}
        style={({ pressed }) => [styles.chip, isLit && styles.litChip, pressed && styles.pressed]}
      >
        <View style={styles.chipLamp}>
          <LampGlow active={isLit} size={s(24)} />
          <Lantern size={s(25)} lit={isLit} />
        </View>
        <Text numberOfLines={1} style={[styles.amount, isLit && styles.litAmount]}>
          {formatLampAmount(balance)}
        </Text>
      </Pressable>
      {isOpen && <RoomLampSheet roomId={roomId} isOwner={isOwner} onClose={() => setOpen(false)} />}
    </>
  );
});
