package com.tavrio.app

import android.content.Context
import android.graphics.Rect
import android.graphics.Typeface
import android.os.Build
import androidx.annotation.RequiresApi
import androidx.appcompat.app.AppCompatDelegate
import com.facebook.react.ReactInstanceEventListener
import com.facebook.react.bridge.ReactContext
import com.facebook.react.bridge.UiThreadUtil
import com.facebook.react.common.assets.ReactFontManager
import com.facebook.react.internal.featureflags.ReactNativeFeatureFlags
import com.facebook.react.internal.featureflags.ReactNativeNewArchitectureFeatureFlagsDefaults
import com.facebook.react.modules.core.ReactChoreographer
import com.facebook.react.modules.i18nmanager.I18nUtil
import com.facebook.react.uimanager.util.ReactFindViewUtil
import java.util.Locale

/** `MainApplication` calls this before it starts React Native. */
internal fun MainApplication.setUp() {
  // React Native 0.86 can crash if two threads ask for it first.
  UiThreadUtil.getUiThreadHandler()
  ReactChoreographer.initialize(Frames)
  // See lib/platform/phone-font.ts.
  ReactFontManager.getInstance().addCustomFont("phone", Typeface.DEFAULT)
  // Expo does so too late: on phones in light mode, the bar behind Android's three buttons would be white.
  AppCompatDelegate.setDefaultNightMode(AppCompatDelegate.MODE_NIGHT_YES)
  followDirectionOfPhone(this)
  setUpVoice()
  setUpPictures(this)
  if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q) keepTouchesAtEdges()
}

/**
 * `MainApplication` calls this when React Native's libraries are loaded, before anything is drawn. React Native 0.86 can crash
 * when it regroups nested views (react-native issue 57800). It contains a correction, which only later versions turn on.
 */
internal fun setUpDrawing() {
  ReactNativeFeatureFlags.dangerouslyForceOverride(
    object : ReactNativeNewArchitectureFeatureFlagsDefaults() {
      override fun fixDifferentiatorParentTagForUnflattenCase() = true
    }
  )
}

/** Sets up what a restart of JavaScript undoes. It is called at each start, and may be called twice. */
internal object SetupOfJavaScript : ReactInstanceEventListener {
  override fun onReactContextInitialized(context: ReactContext) {
    context.addExtraWindowEventListener(TouchesInModals)
    (context.applicationContext as MainApplication).retryRefusedMicrophone()
  }
}

/**
 * Mirrors the first start on phones in Arabic, Persian or Urdu. Later starts follow the language that was chosen in the
 * application. React Native 0.86 looks at a wrong language for this (react-native pull request 54986).
 */
private fun followDirectionOfPhone(context: Context) {
  val settings = context.getSharedPreferences("com.facebook.react.modules.i18nmanager.I18nUtil", Context.MODE_PRIVATE)
  if (!settings.contains("RCTI18nUtil_forceRTL"))
    I18nUtil.instance.forceRTL(context, Locale.getDefault().language in listOf("ar", "fa", "ur"))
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
