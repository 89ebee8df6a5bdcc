import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useIsCrampedByVideo } from '@/hooks/use-is-cramped-by-video';
import { useRoomStore } from '@/store/room.store';
import { useScale } from '@/ui/scale';
import {
  CHAT_PREFERRED_H,
  CRAMPED_MARGIN,
  CRAMPED_RESERVED_H,
  computeChatHeight,
  SEAT_AREA_PAD_X,
  SEAT_AREA_RESERVED_H,
  scaled,
} from '../../seats/seat-layouts';

/** The chat keeps at least this height during the bottle game. */
const CHAT_BESIDE_RING_H = 150;

const same = (a: number, b: number) => Math.abs(a - b) < 1;

/** Shares the space below the header between seats and chat. An open keyboard doesn't change the shares. */
export function useStageHeights(seatCount: number, isKeyboardOpen: boolean) {
  const { scale, width: screenWidth } = useScale();
  const watchActive = useRoomStore((s) => s.watchState !== null);
  const isBottleOn = useRoomStore((s) => s.bottleState?.active ?? false);
  const [body, setBody] = useState({ width: 0, height: 0 });

  const onBodyLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    if (isKeyboardOpen && height < body.height) return;
    if (same(width, body.width) && same(height, body.height)) return;
    setBody({ width, height: Math.round(height) });
  };

  const isCrampedByVideo = useIsCrampedByVideo();
  const usualChat =
    body.height > 0 && seatCount > 0
      ? computeChatHeight({
          bodyHeight: body.height,
          seatCount,
          seatAreaWidth: body.width || screenWidth,
          watchActive,
          screenWidth: isCrampedByVideo ? screenWidth - scaled(CRAMPED_MARGIN, scale) : screenWidth,
          scale,
          reservedHeight: isCrampedByVideo ? scaled(CRAMPED_RESERVED_H, scale) : undefined,
        })
      : scaled(CHAT_PREFERRED_H, scale);
  // The ring around the bottle needs to be as high as it is wide.
  const besideRing = body.height - body.width - scaled(SEAT_AREA_RESERVED_H - SEAT_AREA_PAD_X, scale);
  const chatHeight =
    isBottleOn && !watchActive && body.height > 0
      ? Math.round(Math.min(usualChat, Math.max(scaled(CHAT_BESIDE_RING_H, scale), besideRing)))
      : usualChat;
  return {
    onBodyLayout,
    chatHeight,
    seatArea: { width: body.width, height: body.height > 0 ? body.height - chatHeight : 0 },
  };
}
