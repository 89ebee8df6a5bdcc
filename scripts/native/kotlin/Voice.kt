package com.tavrio.app

import android.content.Context
import android.media.AudioAttributes
import android.media.AudioDeviceCallback
import android.media.AudioDeviceInfo
import android.media.AudioManager
import android.media.AudioPlaybackConfiguration
import android.os.Build
import android.telephony.PhoneStateListener
import android.telephony.TelephonyManager
import androidx.annotation.RequiresApi
import com.livekit.reactnative.LiveKitReactNative
import com.livekit.reactnative.LivekitReactNativeModule
import com.livekit.reactnative.audio.AudioType
import com.twilio.audioswitch.AudioDevice

/** Sets up the voice library, which must happen before React Native starts. */
internal fun MainApplication.setUpVoice() {
  LiveKitReactNative.setup(this, AudioType.CommunicationAudioType())
  // Some phones lack methods of the Android version that they report. The application must start there, too.
  runCatching {
    val audio = getSystemService(AudioManager::class.java)
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {
      muteDuringCalls(this, audio)
      keepCallMode(audio)
      keepOffEarpiece(audio)
    } else muteDuringCallsOnOldPhones(this)
    if (Build.VERSION.SDK_INT == Build.VERSION_CODES.TIRAMISU) releaseOutput(audio)
    if (Build.VERSION.SDK_INT == Build.VERSION_CODES.R) resumeCallMode(audio)
  }
}

private var isRoomMuted = false

/**
 * During a phone call, Android mutes games and music, but not other voice chats. So the room is muted here. The microphone is,
 * too, because up to Android 9 the room would hear the call.
 */
private fun muteRoom(isInCall: Boolean) {
  // Android reports other changes, too. They must not open the microphone: the music mixer may have muted it.
  if (isInCall == isRoomMuted) return
  isRoomMuted = isInCall
  LiveKitReactNative.audioDeviceModule.setSpeakerMute(isInCall)
  LiveKitReactNative.audioDeviceModule.setMicrophoneMute(isInCall)
}

@RequiresApi(Build.VERSION_CODES.S)
private fun muteDuringCalls(context: Context, audio: AudioManager) {
  // Android reports only changes, and the application may start during a call.
  muteRoom(audio.mode == AudioManager.MODE_IN_CALL)
  audio.addOnModeChangedListener(context.mainExecutor) { muteRoom(it == AudioManager.MODE_IN_CALL) }
}

/** Android itself doesn't keep its listener alive. */
private var callListener: PhoneStateListener? = null

/** Up to Android 11. Later versions would ask for a permission. */
@Suppress("DEPRECATION")
private fun muteDuringCallsOnOldPhones(context: Context) {
  val listener =
    object : PhoneStateListener() {
      override fun onCallStateChanged(state: Int, phoneNumber: String?) =
        muteRoom(state == TelephonyManager.CALL_STATE_OFFHOOK)
    }
  callListener = listener
  context.getSystemService(TelephonyManager::class.java)?.listen(listener, PhoneStateListener.LISTEN_CALL_STATE)
}

/**
 * Some phones end the call mode while voices sound, such as Samsung's with Android 16 (jitsi-meet pull request 17551). The room
 * would then hear its own echo from this phone.
 */
@RequiresApi(Build.VERSION_CODES.S)
private fun MainApplication.keepCallMode(audio: AudioManager) =
  audio.addOnModeChangedListener(mainExecutor) { mode ->
    val isVoiceHeard = hasVoice(audio.activePlaybackConfigurations)
    if (mode == AudioManager.MODE_NORMAL && isVoiceOn() && isVoiceHeard) audio.mode = AudioManager.MODE_IN_COMMUNICATION
  }

/**
 * Android 11 ends the call mode if the application is silent at one of its checks, every three seconds. Unlike later versions, it
 * doesn't begin it again. Others would hear their own echo from this phone, and the volume keys wouldn't change the voices.
 */
@RequiresApi(Build.VERSION_CODES.R)
private fun MainApplication.resumeCallMode(audio: AudioManager) {
  val callback =
    object : AudioManager.AudioPlaybackCallback() {
      override fun onPlaybackConfigChanged(sounds: List<AudioPlaybackConfiguration>) {
        if (hasVoice(sounds) && audio.mode == AudioManager.MODE_NORMAL && isVoiceOn())
          audio.mode = AudioManager.MODE_IN_COMMUNICATION
      }
    }
  audio.registerAudioPlaybackCallback(callback, null)
}

@RequiresApi(Build.VERSION_CODES.O)
private fun hasVoice(sounds: List<AudioPlaybackConfiguration>) =
  sounds.any { it.audioAttributes.usage == AudioAttributes.USAGE_VOICE_COMMUNICATION }

/** Where voices may sound, best first. */
private val OUTPUTS =
  listOf(
    AudioDeviceInfo.TYPE_BLE_HEADSET,
    AudioDeviceInfo.TYPE_BLUETOOTH_SCO,
    AudioDeviceInfo.TYPE_BUILTIN_SPEAKER
  )

/**
 * The voice library reaches only classic Bluetooth headsets. For other Bluetooth devices, Android would choose the earpiece.
 * During another application's call, Android would note our choice and apply it after the call: a headset would play music in
 * the quality of a call. So this concerns only our own voices.
 */
@RequiresApi(Build.VERSION_CODES.S)
private fun MainApplication.keepOffEarpiece(audio: AudioManager) {
  audio.addOnCommunicationDeviceChangedListener(mainExecutor) { device ->
    val isEarpiece = device?.type == AudioDeviceInfo.TYPE_BUILTIN_EARPIECE
    if (isEarpiece && audio.mode == AudioManager.MODE_IN_COMMUNICATION && isVoiceOn()) chooseOutput(audio)
  }
  // Some headsets connect for music first. The voice library then asks for their voice link too early, and only once
  // (livekit/client-sdk-android issue 602).
  val callback =
    object : AudioDeviceCallback() {
      override fun onAudioDevicesAdded(added: Array<AudioDeviceInfo>) {
        val isVoiceLink = added.any { it.type == AudioDeviceInfo.TYPE_BLUETOOTH_SCO }
        if (isVoiceLink && audio.mode == AudioManager.MODE_IN_COMMUNICATION && voiceOutput() is AudioDevice.BluetoothHeadset)
          chooseOutput(audio)
      }
    }
  audio.registerAudioDeviceCallback(callback, null)
}

@RequiresApi(Build.VERSION_CODES.S)
private fun chooseOutput(audio: AudioManager) {
  val devices = audio.availableCommunicationDevices
  // Android throws an exception if the device has disconnected in the meantime.
  runCatching {
    OUTPUTS.firstNotNullOfOrNull { type -> devices.find { it.type == type } }?.let(audio::setCommunicationDevice)
  }
}

/**
 * Ends the application's request for an output that no voice needs. If one is left over from a room, Android 13 sends the voice of
 * TalkBack there, too, even if headphones are connected. And when a room begins with a wired headset, Android 13 can overlook that
 * the loudspeaker is no longer wanted.
 */
@RequiresApi(Build.VERSION_CODES.S)
private fun MainApplication.releaseOutput(audio: AudioManager) {
  audio.addOnCommunicationDeviceChangedListener(mainExecutor) { device ->
    val isLoudspeaker = device?.type == AudioDeviceInfo.TYPE_BUILTIN_SPEAKER
    if (isLoudspeaker && (!isVoiceOn() || voiceOutput() is AudioDevice.WiredHeadset)) audio.clearCommunicationDevice()
  }
  audio.addOnModeChangedListener(mainExecutor) { mode ->
    if (mode == AudioManager.MODE_NORMAL && !isVoiceOn()) audio.clearCommunicationDevice()
  }
}

/** Whether the user is in a room or on a date. */
private fun MainApplication.isVoiceOn() = voiceOutput() != null

/** Where the voice library lets a room or a date sound. */
private fun MainApplication.voiceOutput(): AudioDevice? {
  val context = reactHost.currentReactContext
  val voice = context?.getNativeModule("LivekitReactNativeModule") as? LivekitReactNativeModule
  return voice?.audioManager?.selectedAudioDevice()
}
