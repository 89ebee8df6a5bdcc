package com.tavrio.app

import android.content.Context
import com.bumptech.glide.Glide
import com.bumptech.glide.load.resource.gif.ByteBufferGifDecoder
import com.bumptech.glide.load.resource.gif.GifDrawable
import com.bumptech.glide.load.resource.gif.StreamGifDecoder
import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.io.InputStream
import java.nio.ByteBuffer
import java.util.concurrent.TimeUnit
import okhttp3.Interceptor

/** Prepares `expo-image`, which loads pictures with Glide. */
internal fun setUpPictures(context: Context) {
  // Pictures on a connection that fell silent would keep all others from loading. The library that loads them asks for its
  // client just once, when the registry is built.
  OkHttpClientProvider.setOkHttpClientFactory {
    OkHttpClientProvider.createClientBuilder()
      .connectTimeout(7, TimeUnit.SECONDS)
      .readTimeout(20, TimeUnit.SECONDS)
      .addInterceptor(refuseHugePictures)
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
 * The library for animated pictures unpacks them in full size, however small the view is. Android ends applications that draw
 * more than 100 MB, so one profile picture could end the application of everybody who sees it. Its file may be small.
 */
private val refuseHugePictures = Interceptor { chain ->
  val response = chain.proceed(chain.request())
  if (countPixels(response.peekBody(HEADER_BYTES).bytes()) > MAX_PIXELS) {
    response.close()
    throw IOException("This picture is too large.")
  }
  response
}

private const val HEADER_BYTES = 30L
private const val MAX_PIXELS = 9_000_000

/** Reads the size from the beginning of a GIF, PNG or animated WebP file. Zero for others, which are loaded in the size of the view. */
private fun countPixels(start: ByteArray): Double {
  /** The number in these bytes, the highest one first. */
  fun number(vararg at: Int) = at.fold(0.0) { sum, index -> sum * 256 + (start[index].toInt() and 255) }
  val text = String(start, Charsets.ISO_8859_1)
  return when {
    start.size < HEADER_BYTES -> 0.0
    text.startsWith("GIF8") -> number(7, 6) * number(9, 8)
    text.startsWith("PNG", 1) -> number(16, 17, 18, 19) * number(20, 21, 22, 23)
    text.startsWith("VP8X", 12) && start[20].toInt() and 2 != 0 -> number(26, 25, 24) * number(29, 28, 27)
    else -> 0.0
  }
}
