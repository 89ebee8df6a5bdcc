package com.tavrio.app

import android.content.ComponentCallbacks2
import android.content.Intent
import android.os.Build
import android.os.Bundle
import android.view.MotionEvent
import com.facebook.react.ReactActivity

/** What `MainActivity` does in addition to Expo's template. */
abstract class TavrioActivity : ReactActivity() {
  /**
   * Forgets a link or a pushed message that has been opened before. An activity keeps what started it, and the application
   * reads that at every start. Users who return after Android has ended the application would be sent to a room or chat that
   * they have left.
   */
  protected fun forgetOldIntent(savedInstanceState: Bundle?) {
    val isFromHistory = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState == null && !isFromHistory) return
    intent.data = null
    intent.replaceExtras(Bundle())
  }

  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    // The process may outlive the activity, and its listeners with it.
    reactHost?.removeReactInstanceEventListener(SetupOfJavaScript)
    reactHost?.addReactInstanceEventListener(SetupOfJavaScript)
    // A notice may have started JavaScript before there was an activity.
    reactHost?.currentReactContext?.let(SetupOfJavaScript::onReactContextInitialized)
  }

  private var wasShown = false

  override fun onResume() {
    Frames.isInFront = true
    super.onResume()
    wasShown = true
  }

  override fun onPause() {
    Frames.isInFront = false
    super.onPause()
  }

  override fun dispatchTouchEvent(event: MotionEvent) = ignoreLostFingers { super.dispatchTouchEvent(event) }

  /**
   * JavaScript asks for the stored link when it starts, and receives later ones as events. So a link is stored if it arrives
   * before the screens first appear, as it does after Android has ended the application, or while JavaScript restarts.
   */
  override fun onNewIntent(intent: Intent) {
    if (!wasShown || reactHost?.currentReactContext == null) setIntent(intent)
    super.onNewIntent(intent)
  }

  private var webPage: String? = null

  /**
   * A payment's page stays open if the user returns by the application's icon. Android would show it again instead of the next
   * payment's. A sign-in always has the same address: its page is kept, so that a code from another application can be entered.
   */
  override fun startActivity(intent: Intent) {
    val page = intent.getStringExtra("expo.modules.webbrowser.EXTRA_URL")
    if (page != null && page != webPage) intent.addFlags(Intent.FLAG_ACTIVITY_CLEAR_TASK)
    webPage = page ?: webPage
    super.startActivity(intent)
  }

  /**
   * `expo-image-picker` 57 crashes if a picture can't be read for cropping (expo/expo issue 48011). The error is passed on as
   * "nothing was picked". Not needed from Expo 58 on.
   */
  override fun onActivityResult(requestCode: Int, resultCode: Int, data: Intent?) {
    val isCropError = resultCode == CROP_ERROR
    super.onActivityResult(requestCode, if (isCropError) RESULT_CANCELED else resultCode, data)
  }

  /**
   * Removes the splash screen if the user leaves while the application starts. `expo-splash-screen` 57 stops removing it then,
   * and it would hide the application until its end (expo/expo pull request 49048). Not needed from Expo 58 on.
   */
  override fun onStop() {
    super.onStop()
    if (Build.VERSION.SDK_INT in Build.VERSION_CODES.S..Build.VERSION_CODES.TIRAMISU)
      splashScreen.setOnExitAnimationListener { it.remove() }
  }

  /**
   * Ends the old screens before new ones begin, for example when the user has changed the size of letters. Expo does it too
   * late (expo/expo issue 50386): no picture could be picked any more, and the old screens would undo what the new ones have
   * set up. If no new ones follow, `onAppClosed` in lib/platform/app-closed.ts is told.
   */
  override fun onDestroy() {
    if (!isChangingConfigurations) emitToJavaScript("applicationClosed")
    reactDelegate?.onHostDestroy()
    super.onDestroy()
  }

  /** React Native reports only on iPhones that memory runs low. Android 14 and later no longer report it. */
  override fun onTrimMemory(level: Int) {
    super.onTrimMemory(level)
    if (level == ComponentCallbacks2.TRIM_MEMORY_RUNNING_CRITICAL) emitToJavaScript("memoryWarning")
  }

  /**
   * Moves the application to the background at the last press of the back button, so that a minimised room goes on. Android
   * does so by itself only after a start by the application's icon. After one by a link, it would end the activity.
   */
  override fun invokeDefaultOnBackPressed() {
    if (!moveTaskToBack(false)) super.invokeDefaultOnBackPressed()
  }

  private fun emitToJavaScript(event: String) {
    reactHost?.currentReactContext?.emitDeviceEvent(event)
  }

  private companion object {
    /** `CROP_IMAGE_ACTIVITY_RESULT_ERROR_CODE` of the library that crops pictures. */
    const val CROP_ERROR = 204
  }
}
