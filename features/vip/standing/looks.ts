import { diagonal, gradient } from '@/ui/identity/gradient';

/** The colours of both tracks: violet for SVIP, brown and gold for the Royal Patent. */
export const trackLook = {
  svip: {
    accent: '#ffd700',
    card: gradient(diagonal(['#5b21b6', '#3a1480', '#1c0840'])),
  },
  vip: {
    accent: '#c084fc',
    card: gradient(diagonal(['#6b3f10', '#3f2108', '#1f0f05'])),
  },
} as const;

export const goldFill = gradient(diagonal(['#ffe082', '#ffb300', '#ff8f00']));
