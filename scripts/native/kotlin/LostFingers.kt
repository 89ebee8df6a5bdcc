package com.tavrio.app

import android.view.MotionEvent
import android.view.Window
import com.facebook.react.interfaces.ExtraWindowEventListener

/**
 * Drops a touch if a scroll view asks for the place of a finger that has left the screen. This would end the application, for
 * example when a second finger taps while the first one scrolls. Not needed from React Native 0.87 on (its pull request 56926).
 */
internal inline fun ignoreLostFingers(dispatch: () -> Boolean): Boolean =
  try {
    dispatch()
  } catch (_: IllegalArgumentException) {
    true
  }

/** Does the same in modals, each of which has a window of its own. */
internal object TouchesInModals : ExtraWindowEventListener {
  override fun onExtraWindowCreate(window: Window) {
    val callback = window.callback ?: return
    window.callback =
      object : Window.Callback by callback {
        override fun dispatchTouchEvent(event: MotionEvent) = ignoreLostFingers { callback.dispatchTouchEvent(event) }
      }
  }

  override fun onExtraWindowDestroy(window: Window) = Unit
}
