// Lets the last press of the back button move the application to the background, where a minimised room goes on. Android
// does so by itself only after a start by the application's icon. After one by a link, a message or Google Play, Android 13
// and later would end the activity, and with it the room's sound.
const { withMainActivity } = require('expo/config-plugins');

const LAST_PRESS = '  override fun invokeDefaultOnBackPressed() {\n';
const TO_BACKGROUND = '      if (moveTaskToBack(false)) return\n';

module.exports = (config) =>
  withMainActivity(config, (activity) => {
    const { contents } = activity.modResults;
    if (!contents.includes(LAST_PRESS))
      throw new Error('MainActivity looks different: find a new place for the back button.');
    if (!contents.includes(LAST_PRESS + TO_BACKGROUND))
      activity.modResults.contents = contents.replace(LAST_PRESS, LAST_PRESS + TO_BACKGROUND);
    return activity;
  });
