// Lets games receive touches that begin at the left or right edge of the screen. Otherwise Android takes a finger that moves
// inwards from there for its back gesture. `ui/edge-touches.tsx` marks the places. Android respects up to 200 points of height.
const { withMainApplication } = require('expo/config-plugins');

const START = '  override fun onCreate() {\n    super.onCreate()\n';
const EDGES = `    if (android.os.Build.VERSION.SDK_INT >= 29) {
      com.facebook.react.uimanager.util.ReactFindViewUtil.addViewsListener({ view, _ ->
        view.addOnLayoutChangeListener { _, left, top, right, bottom, _, _, _, _ ->
          view.systemGestureExclusionRects = listOf(android.graphics.Rect(0, 0, right - left, bottom - top))
        }
      }, setOf("edge-touches"))
    }
`;

module.exports = (config) =>
  withMainApplication(config, (application) => {
    const { contents } = application.modResults;
    if (contents.includes('edge-touches')) return application;
    if (!contents.includes(START))
      throw new Error('MainApplication looks different: find a new place for touches at the edges.');
    application.modResults.contents = contents.replace(START, START + EDGES);
    return application;
  });
