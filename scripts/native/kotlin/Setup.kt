package com.tavrio.app

import android.graphics.Rect
import android.os.Build
import androidx.annotation.RequiresApi
import com.facebook.react.uimanager.util.ReactFindViewUtil

/** `MainApplication` calls this before it starts React Native. */
internal fun MainApplication.setUp() {
  setUpVoice()
  setUpPictures(this)
  if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q) keepTouchesAtEdges()
}

/**
 * Lets games receive touches that begin at the left or right edge of the screen. Otherwise Android takes a finger that moves
 * inwards from there for its back gesture. `ui/edge-touches.tsx` marks the places. Android respects up to 200 points of height.
 */
@RequiresApi(Build.VERSION_CODES.Q)
private fun keepTouchesAtEdges() =
  ReactFindViewUtil.addViewsListener(
    { view, _ ->
      view.addOnLayoutChangeListener { _, left, top, right, bottom, _, _, _, _ ->
        view.systemGestureExclusionRects = listOf(Rect(0, 0, right - left, bottom - top))
      }
    },
    setOf("edge-touches")
  )
