// Sets up what voice in rooms needs in the Android project, beyond what the libraries set up themselves.
const { AndroidConfig, withAndroidManifest, withMainApplication } = require('expo/config-plugins');

const IMPORTS = `import com.livekit.reactnative.LiveKitReactNative
import com.livekit.reactnative.audio.AudioType
`;
// During a phone call, Android mutes games and music, but not other voice chats. So the room is muted here.
const SETUP = `    LiveKitReactNative.setup(this, AudioType.CommunicationAudioType())
    if (android.os.Build.VERSION.SDK_INT >= 31) {
      getSystemService(android.media.AudioManager::class.java).addOnModeChangedListener(mainExecutor) { mode ->
        LiveKitReactNative.audioDeviceModule.setSpeakerMute(mode == android.media.AudioManager.MODE_IN_CALL)
      }
    }
`;
const FIRST_IMPORT = 'import android.app.Application\n';
const START = '    super.onCreate()\n';

/** The voice library must be set up before anything else in the application starts. */
const withVoiceLibrary = (config) =>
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

const SCREEN_SHARING = 'com.oney.WebRTCModule.MediaProjectionService';

/** The voice library can share the screen, which this application does not use. */
const withoutScreenSharing = (config) =>
  withAndroidManifest(config, (manifest) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    const others = (application.service ?? []).filter(({ $ }) => $['android:name'] !== SCREEN_SHARING);
    application.service = [...others, { $: { 'android:name': SCREEN_SHARING, 'tools:node': 'remove' } }];
    return manifest;
  });

module.exports = (config) => withoutScreenSharing(withVoiceLibrary(config));
