import { act, render } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { EffectStage } from './effect-stage';
import { StageWindow } from './stage-window';

interface View {
  injectedJavaScriptObject: { initialProps: object };
  onMessage: (event: { nativeEvent: { data: string } }) => void;
  onRenderProcessGone: () => void;
}

// On phones the page is inside a web view. It must be the one of `@expo/dom-webview`: `react-native-webview` passes the
// first props only after the page has loaded, which made the page fail.
const mockViews: View[] = [];
jest.mock('@expo/dom-webview', () => ({ WebView: (props: View) => void mockViews.push(props) }));
jest.mock('./stage-page', () => {
  const { WebView } = jest.requireActual('expo/dom/internal');
  return {
    __esModule: true,
    default: ({ dom, ...props }: { dom: object }) => (
      <WebView {...props} dom={{ ...dom, overrideUri: 'file:///page.html' }} />
    ),
  };
});

test('gives the page its props before its first script runs, and wakes the stage', async () => {
  const stage = new EffectStage();
  stage.start({ src: 'dragon.mp4' } as never, {});
  await render(<StageWindow stage={stage} />);
  expect(mockViews[0]?.injectedJavaScriptObject.initialProps).toMatchObject({
    props: { plays: [] },
    names: ['readFile', 'onSign'],
  });
  const data = { uid: '1', actionId: 'onSign', args: [{ type: 'awake' }] };
  await act(async () =>
    mockViews[0]?.onMessage({ nativeEvent: { data: JSON.stringify({ type: '$$native_action', data }) } }),
  );
  expect(stage.getState().plays).toMatchObject([{ src: 'dragon.mp4' }]);
});

test.each([
  ['starts the web view each time that Android has ended it', 20, 4],
  ['gives up a web view that Android ends again and again', 1, 2],
])('%s', async (_, minutesBetween, starts) => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  await render(<StageWindow stage={new EffectStage()} />);
  let count = 0;
  for (let i = 0; i < 4; i++) {
    const before = mockViews.length;
    await act(async () => mockViews.at(-1)?.onRenderProcessGone());
    if (mockViews.length > before) count += 1;
    jest.advanceTimersByTime(minutesBetween * 60_000);
  }
  expect(count).toBe(starts);
  jest.useRealTimers();
});
