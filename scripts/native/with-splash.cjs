// Users of Android 12 and 13 who leave while the application starts would find the splash screen in front of it until they
// end it: the splash screen's library stops removing it. Its version 58 no longer does that, and then this file can go.
const { withMainActivity } = require('expo/config-plugins');

const CREATED = '  override fun onCreate(savedInstanceState: Bundle?) {\n';
const REMOVE = `  override fun onStop() {
    super.onStop()
    if (Build.VERSION.SDK_INT in 31..33) splashScreen.setOnExitAnimationListener { it.remove() }
  }

`;

module.exports = (config) =>
  withMainActivity(config, (activity) => {
    const { contents } = activity.modResults;
    if (contents.includes('setOnExitAnimationListener')) return activity;
    if (!contents.includes(CREATED) || contents.includes('onStop'))
      throw new Error('MainActivity looks different: find a new place to remove the splash screen.');
    activity.modResults.contents = contents.replace(CREATED, REMOVE + CREATED);
    return activity;
  });
