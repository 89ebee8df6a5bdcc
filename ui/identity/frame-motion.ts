// Decides whether the frame around a picture may be animated.

export interface FrameMotionQuestion {
  frameRef?: string;
  /** Whether the caller wants animation. Undefined means no preference. */
  animatedProp?: boolean;
  reducedMotion: boolean;
  isLowEnd: boolean;
  /** A prominent avatar, such as one on a seat. */
  priority: boolean;
  isAnimatedAsset: boolean;
}

export interface FrameMotion {
  animated: boolean;
  /** The frame may be animated without one of the shared animation slots. */
  canBypassBudget: boolean;
}

export const shouldAnimateAvatarFrame = (question: FrameMotionQuestion): FrameMotion => ({
  animated:
    question.isAnimatedAsset &&
    !question.reducedMotion &&
    question.animatedProp !== false &&
    (!question.isLowEnd || question.priority),
  canBypassBudget: false,
});

/** Whether a frame is a reward of level 120 or more. */
export function isLevel120PlusFrame(frameRef?: string | null): boolean {
  const level = /(?:gifter|performer|level|lv)_?(?:lv_?)?(\d{2,3})(?!\d)/i.exec(frameRef ?? '')?.[1];
  return Number(level ?? 0) >= 120;
}
