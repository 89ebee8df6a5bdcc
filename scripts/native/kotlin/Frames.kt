package com.tavrio.app

import android.os.Handler
import android.os.Looper
import android.view.Choreographer
import android.view.Choreographer.FrameCallback
import com.facebook.react.internal.ChoreographerProvider

/**
 * Gives React Native the frames of the screen, on which all timers of JavaScript depend. Samsung's phones have none for an
 * application behind another one, even while its service runs (react-native issue 56324). Rooms would send no more signs of life
 * and would not connect again. So behind another application, a frame that doesn't come is replaced.
 */
internal object Frames : ChoreographerProvider {
  /** Whether the activity is in front. */
  @Volatile var isInFront = false

  override fun getChoreographer() = SteadyFrames()
}

private const val LONGEST_PAUSE_MS = 100L

/** React Native always passes the same callback, and waits for its call before it passes it again. */
internal class SteadyFrames : ChoreographerProvider.Choreographer {
  private val screen = Choreographer.getInstance()
  private val clock = Handler(Looper.getMainLooper())
  private var next: FrameCallback? = null
  private val onFrame = FrameCallback { time -> take()?.doFrame(time) }
  private val onPause = Runnable { take()?.doFrame(System.nanoTime()) }

  @Synchronized
  override fun postFrameCallback(callback: FrameCallback) {
    next = callback
    screen.postFrameCallback(onFrame)
    if (!Frames.isInFront) clock.postDelayed(onPause, LONGEST_PAUSE_MS)
  }

  override fun removeFrameCallback(callback: FrameCallback) {
    take()
  }

  @Synchronized
  private fun take(): FrameCallback? {
    screen.removeFrameCallback(onFrame)
    clock.removeCallbacks(onPause)
    return next.also { next = null }
  }
}
