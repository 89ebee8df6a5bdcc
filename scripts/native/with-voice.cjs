// The voice library wants to be set up before anything else of the phone application starts.
const { withMainApplication } = require('expo/config-plugins');

const IMPORTS = `import com.livekit.reactnative.LiveKitReactNative
import com.livekit.reactnative.audio.AudioType
`;
const SETUP = '    LiveKitReactNative.setup(this, AudioType.CommunicationAudioType())\n';
const FIRST_IMPORT = 'import android.app.Application\n';
const START = '    super.onCreate()\n';

module.exports = (config) =>
  withMainApplication(config, (application) => {
    const { contents } = application.modResults;
    if (contents.includes('LiveKitReactNative')) return application;
    if (!contents.includes(FIRST_IMPORT) || !contents.includes(START)) {
      throw new Error('MainApplication looks different: find a new place to set the voice library up.');
    }
    application.modResults.contents = contents
      .replace(FIRST_IMPORT, FIRST_IMPORT + IMPORTS)
      .replace(START, START + SETUP);
    return application;
  });
