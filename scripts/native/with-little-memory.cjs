// For phones with little memory.
const { withMainActivity } = require('expo/config-plugins');
const changeLibrary = require('./change-library.cjs');

// React Native reports only on iPhones that memory runs low. Android 14 and later no longer report it.
const WARNING = `  override fun onTrimMemory(level: Int) {
    super.onTrimMemory(level)
    if (level == android.content.ComponentCallbacks2.TRIM_MEMORY_RUNNING_CRITICAL)
      reactHost?.currentReactContext?.emitDeviceEvent("memoryWarning")
  }

`;
const CLASS = 'class MainActivity : ReactActivity() {\n';
const withMemoryWarning = (config) =>
  withMainActivity(config, (activity) => {
    const { contents } = activity.modResults;
    if (contents.includes('memoryWarning')) return activity;
    if (!contents.includes(CLASS) || contents.includes('onTrimMemory'))
      throw new Error('MainActivity looks different: find a new place to report that memory runs low.');
    activity.modResults.contents = contents.replace(CLASS, CLASS + WARNING);
    return activity;
  });

// The player for animated frames keeps the last 20 animations with all their pictures, until the application ends:
// airbnb/lottie-android, issue 2260. Now it keeps as many as may play at once.
const NAME = '    const val REACT_CLASS = "LottieAnimationView"\n';
const withFewerAnimations = (config) =>
  changeLibrary(config, {
    library: 'lottie-react-native',
    path: 'android/src/main/java/com/airbnb/android/react/lottie/LottieAnimationViewManagerImpl.kt',
    before: NAME,
    after: `${NAME}
    init {
        com.airbnb.lottie.LottieCompositionFactory.setMaxCacheSize(4)
    }
`,
  });

module.exports = (config) => withFewerAnimations(withMemoryWarning(config));
