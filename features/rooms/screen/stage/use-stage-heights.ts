import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useRoomStore } from '@/store/room.store';
import { useScale } from '@/ui/scale';
import { CHAT_PREFERRED_H, computeChatHeight, scaled } from '../../seats/seat-layouts';

const same = (a: number, b: number) => Math.abs(a - b) < 1;

/** Shares the space between header and bar among the seats and the chat. What the keyboard takes does not count. */
export function useStageHeights(seatCount: number, isKeyboardOpen: boolean) {
  const { scale, width: screenWidth } = useScale();
  const watchActive = useRoomStore((s) => s.watchState !== null);
  const [body, setBody] = useState({ width: 0, height: 0 });

  const onBodyLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    if (isKeyboardOpen && height < body.height) return;
    if (same(width, body.width) && same(height, body.height)) return;
    setBody({ width, height: Math.round(height) });
  };

  const chatHeight =
    body.height > 0 && seatCount > 0
      ? computeChatHeight({
          bodyHeight: body.height,
          seatCount,
          seatAreaWidth: body.width || screenWidth,
          watchActive,
          screenWidth,
          scale,
        })
      : scaled(CHAT_PREFERRED_H, scale);
  return {
    onBodyLayout,
    chatHeight,
    seatArea: { width: body.width, height: body.height > 0 ? body.height - chatHeight : 0 },
  };
}
