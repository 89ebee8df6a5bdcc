import { act, render } from '@testing-library/react-native';
import { EffectStage } from './effect-stage';
import { StageWindow } from './stage-window';

interface View {
  injectedJavaScriptObject: { initialProps: object };
  onMessage: (event: { nativeEvent: { data: string } }) => void;
}

// The page stands in a web view, as the bundler has it for a phone. Only this one hands its first props over in time: the other
// one of this build does so when the page has loaded, and failed for want of them.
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

test('the page has its props when its first script asks for them, and wakes the stage', async () => {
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
