// Sets up what voice in rooms needs in the Android project, beyond what the libraries set up themselves.
const { AndroidConfig, withAndroidManifest, withMainApplication } = require('expo/config-plugins');

const IMPORTS = `import com.livekit.reactnative.LiveKitReactNative
import com.livekit.reactnative.LivekitReactNativeModule
import com.livekit.reactnative.audio.AudioType
`;
// During a phone call, Android mutes games and music, but not other voice chats. So the room is muted here. The
// microphone is, too, because up to Android 9 the room would hear the call.
// Android 12 and later report a call as a change of the audio mode. Before, there is only this listener, which Android
// itself doesn't keep alive.
// The voice library reaches only classic Bluetooth headsets. For other Bluetooth devices, Android would choose the earpiece.
// This concerns only our own voices. During another application's call, Android would note our choice, and apply it after
// the call: a headset would play music in the quality of a call.
const CALLS = '  private var phoneCalls: android.telephony.PhoneStateListener? = null\n\n';
const SETUP = `    LiveKitReactNative.setup(this, AudioType.CommunicationAudioType())
    val muteRoom = { isInCall: Boolean ->
      LiveKitReactNative.audioDeviceModule.setSpeakerMute(isInCall)
      LiveKitReactNative.audioDeviceModule.setMicrophoneMute(isInCall)
    }
    if (android.os.Build.VERSION.SDK_INT >= 31) {
      val audio = getSystemService(android.media.AudioManager::class.java)
      audio.addOnModeChangedListener(mainExecutor) { mode ->
        muteRoom(mode == android.media.AudioManager.MODE_IN_CALL)
      }
      val isVoiceOn = {
        val voice = reactHost.currentReactContext?.getNativeModule("LivekitReactNativeModule") as? LivekitReactNativeModule
        voice?.audioManager?.selectedAudioDevice() != null
      }
      audio.addOnCommunicationDeviceChangedListener(mainExecutor) {
        val isEarpiece = audio.communicationDevice?.type == android.media.AudioDeviceInfo.TYPE_BUILTIN_EARPIECE
        if (isEarpiece && audio.mode == android.media.AudioManager.MODE_IN_COMMUNICATION && isVoiceOn()) {
          listOf(
            android.media.AudioDeviceInfo.TYPE_BLE_HEADSET,
            android.media.AudioDeviceInfo.TYPE_BLUETOOTH_SCO,
            android.media.AudioDeviceInfo.TYPE_BUILTIN_SPEAKER
          ).firstNotNullOfOrNull { type -> audio.availableCommunicationDevices.find { it.type == type } }
            ?.let { audio.setCommunicationDevice(it) }
        }
      }
    } else {
      phoneCalls = object : android.telephony.PhoneStateListener() {
        override fun onCallStateChanged(state: Int, number: String?) =
          muteRoom(state == android.telephony.TelephonyManager.CALL_STATE_OFFHOOK)
      }
      getSystemService(android.telephony.TelephonyManager::class.java)
        ?.listen(phoneCalls, android.telephony.PhoneStateListener.LISTEN_CALL_STATE)
    }
`;
const FIRST_IMPORT = 'import android.app.Application\n';
const START = '  override fun onCreate() {\n    super.onCreate()\n';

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
      .replace(START, CALLS + START + SETUP);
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
