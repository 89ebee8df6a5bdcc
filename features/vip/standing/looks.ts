import { diagonal, gradient } from '@/ui/identity/gradient';
import { hues } from '@/ui/theme';

/** The colours of both tracks. The cards of SVIP are violet, those of the Royal Patent brown. */
export const trackLook = {
  svip: {
    accent: hues.gold.pure,
    card: gradient(diagonal([hues.violet[800], '#3a1480', '#1c0840'])),
  },
  vip: {
    accent: hues.purple[400],
    card: gradient(diagonal(['#6b3f10', '#3f2108', hues.brown[900]])),
  },
} as const;

export const goldFill = gradient(diagonal(['#ffe082', hues.gold[800], '#ff8f00']));
