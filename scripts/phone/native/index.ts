import './tasks';
import './worklets';
import './answers/system';
import './answers/network';
import './answers/files';
import './answers/purchases';
import './answers/voice';
import './answers/music';
import { emit, guard, startReporting } from './errors';
import { defineGlobals, getGlobal, host } from './lent';
import { inFront, pause, send } from './views';

export { openLink } from './answers/system';
export { emit, guard, wordsOf } from './errors';
export { hiddenFields } from './keyboard';
export { find, findField, press, pressAtOnce, settled, texts, type } from './views';

defineGlobals({
  TextEncoder: class {
    encode = (text = '') => new Uint8Array(host.encode(String(text)));
  },
  atob: host.atob,
  btoa: host.btoa,
});

/** Presses the phone's back button. Android gives the press to the window in front, if one is open. */
export async function pressBack(): Promise<void> {
  const [front] = inFront();
  if (front?.name === 'RCTModalHostView') send(front, 'topRequestClose');
  else emit('hardwareBackPress');
  await pause(30);
}

/** Starts the application, as Android does once the bundle has been evaluated. */
export function begin(): void {
  startReporting();
  guard('the start', () =>
    getGlobal('RN$AppRegistry').runApplication('main', { rootTag: 11, initialProps: {}, fabric: true }, 1),
  );
}
