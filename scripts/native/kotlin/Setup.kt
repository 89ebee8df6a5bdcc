package com.tavrio.app

import android.content.Context
import android.graphics.Rect
import android.os.Build
import androidx.annotation.RequiresApi
import com.bumptech.glide.Glide
import com.bumptech.glide.load.resource.gif.ByteBufferGifDecoder
import com.bumptech.glide.load.resource.gif.GifDrawable
import com.bumptech.glide.load.resource.gif.StreamGifDecoder
import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.uimanager.util.ReactFindViewUtil
import java.io.InputStream
import java.nio.ByteBuffer
import java.util.concurrent.TimeUnit

/** `MainApplication` calls this before it starts React Native. */
internal fun MainApplication.setUp() {
  setUpVoice()
  setUpPictures(this)
  if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q) keepTouchesAtEdges()
}

private fun setUpPictures(context: Context) {
  // Pictures on a connection that fell silent would keep all others from loading. The library that loads them asks for its
  // client just once, when the registry is built.
  OkHttpClientProvider.setOkHttpClientFactory {
    OkHttpClientProvider.createClientBuilder()
      .connectTimeout(7, TimeUnit.SECONDS)
      .readTimeout(20, TimeUnit.SECONDS)
      .build()
  }
  val glide = Glide.get(context)
  val registry = glide.registry
  OkHttpClientProvider.setOkHttpClientFactory(null)

  // `expo-image` 57 decodes GIF files with a library that writes beyond its memory if a small frame is interlaced (expo/expo
  // issue 49533). One such profile picture would end the application of everybody who sees it. Glide's own decoder replaces
  // it, as in Expo 58.
  val decoder = ByteBufferGifDecoder(context)
  val streamDecoder = StreamGifDecoder(registry.imageHeaderParsers, decoder, glide.arrayPool)
  registry.prepend(InputStream::class.java, GifDrawable::class.java, streamDecoder)
  registry.prepend(ByteBuffer::class.java, GifDrawable::class.java, decoder)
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
