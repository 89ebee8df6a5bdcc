// Space to keep free for the system's bars. Inside a modal, the phone may report smaller insets than the
// screen has. So those of the screen are captured at the root, and serve as a minimum.
import { createContext, use } from 'react';
import { type EdgeInsets, SafeAreaInsetsContext } from 'react-native-safe-area-context';

const NO_INSETS: EdgeInsets = { top: 0, bottom: 0, left: 0, right: 0 };

let rootBottom = 0;
let rootTop = 0;

function normalised(value: unknown): number {
  const number = Number(value);
  return Number.isFinite(number) && number > 0 ? number : 0;
}

export const getRootBottomInset = (): number => rootBottom;

export const getRootTopInset = (): number => rootTop;

export function setRootBottomInset(value: unknown): void {
  rootBottom = normalised(value);
}

export function setRootTopInset(value: unknown): void {
  rootTop = normalised(value);
}

/** The insets of the calling view. At the top and bottom, they are at least those of the screen. */
export function useSafeAreaInsetsInModal(): EdgeInsets {
  'use no memo'; // The root insets change without React's knowledge.
  const insets = use(SafeAreaInsetsContext) ?? NO_INSETS;
  return {
    ...insets,
    top: Math.max(normalised(insets.top), rootTop),
    bottom: Math.max(normalised(insets.bottom), rootBottom),
  };
}

export const useBottomInset = (minimum: unknown = 0): number =>
  Math.max(useSafeAreaInsetsInModal().bottom, normalised(minimum));

export const useTopInset = (minimum: unknown = 0): number =>
  Math.max(useSafeAreaInsetsInModal().top, normalised(minimum));

/** Captures the screen's insets at the top and bottom. Call it in the first component below the root. */
export function useCaptureRootBottomInset(): void {
  'use no memo';
  const insets = use(SafeAreaInsetsContext) ?? NO_INSETS;
  setRootBottomInset(insets.bottom);
  setRootTopInset(insets.top);
}

export interface SheetInset {
  /** Space that an outer component already keeps free at the bottom. Sheets inside must not add it again. */
  appliedBottomInset: number;
}

const SheetInsetContext = createContext<SheetInset>({ appliedBottomInset: 0 });

export const SheetInsetProvider = SheetInsetContext.Provider;

export const useSheetInset = (): SheetInset => use(SheetInsetContext);
