import { announce } from './screen-reader';

const SHOWN_MS = 2000;

const LOOK: Partial<CSSStyleDeclaration> = {
  position: 'fixed',
  bottom: '96px',
  left: '50%',
  transform: 'translateX(-50%)',
  zIndex: '100000',
  padding: '9px 18px',
  borderRadius: '999px',
  background: 'rgba(38, 30, 58, 0.96)',
  color: '#fff',
  font: '500 14px system-ui, sans-serif',
  whiteSpace: 'nowrap',
  pointerEvents: 'none',
};

export function showToast(text: string): void {
  const toast = Object.assign(document.createElement('div'), { textContent: text, ariaHidden: 'true' });
  Object.assign(toast.style, LOOK);
  document.body.append(toast);
  announce(text);
  setTimeout(() => toast.remove(), SHOWN_MS);
}
