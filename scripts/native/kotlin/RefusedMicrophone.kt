package com.tavrio.app

import com.facebook.react.bridge.UiThreadUtil
import com.livekit.reactnative.LiveKitReactNative
import java.lang.reflect.Field
import java.util.concurrent.atomic.AtomicBoolean
import livekit.org.webrtc.audio.JavaAudioDeviceModule.AudioRecordErrorCallback
import livekit.org.webrtc.audio.JavaAudioDeviceModule.AudioRecordStartErrorCode

/**
 * Lets the microphone open again after Android has refused it, up to version 9 for example because another application records.
 * WebRTC marks itself as recording before it tries, and keeps the mark: it would never try again, or end the application at the
 * next attempt. `onMicrophoneRefused` in modules/tavrio-voice-service is told. A restart of JavaScript brings a new recorder.
 */
internal fun MainApplication.retryRefusedMicrophone() {
  runCatching {
    val module = LiveKitReactNative.audioDeviceModule
    val recorder = module.field("audioInput").get(module)!!
    recorder.field("errorCallback").set(recorder, RefusedMicrophone(recorder) {
      reactHost.currentReactContext?.emitDeviceEvent("microphoneRefused")
    })
  }
}

private fun Any.field(name: String): Field = javaClass.getDeclaredField(name).apply { isAccessible = true }

/** WebRTC calls this while it holds its locks. An exception would end the application. */
private class RefusedMicrophone(private val recorder: Any, private val tell: Runnable) : AudioRecordErrorCallback {
  override fun onWebRtcAudioRecordInitError(message: String?) = forget("nativeCalledInitRecording")

  override fun onWebRtcAudioRecordStartError(code: AudioRecordStartErrorCode?, message: String?) =
    forget("nativeCalledStartRecording")

  /** A running recording has ended. WebRTC removes the marks itself when its track ends. */
  override fun onWebRtcAudioRecordError(message: String?) {
    UiThreadUtil.runOnUiThread(tell)
  }

  private fun forget(mark: String) {
    runCatching { (recorder.field(mark).get(recorder) as AtomicBoolean).set(false) }
    UiThreadUtil.runOnUiThread(tell)
  }
}
