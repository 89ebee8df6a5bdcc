package com.tavrio.musicmixer.sound

import kotlin.math.abs
import kotlin.math.max

/**
 * Hides a jump between two sounds, which would click. It begins at the last value that was heard, and comes closer to the new sound
 * within milliseconds.
 */
internal class Seam {
  private var last = 0f
  private var gap = 0f
  private var isNew = false

  fun begin() {
    isNew = true
  }

  fun join(sound: Float): Float {
    if (isNew) gap = last - sound
    isNew = false
    gap = if (abs(gap) < 1e-5f) 0f else gap * 0.985f
    last = sound + gap
    return last
  }
}

/** The loudest sound that can be sent. */
private const val CEILING = 32_767f / 32_768

/** Turns the sound down while it is too loud. Anything else stays exactly as it is. */
internal class Limiter {
  private var peak = 0f

  fun limit(sound: Float): Float {
    peak = max(abs(sound), peak * 0.9999f)
    return if (peak > CEILING) sound * (CEILING / peak) else sound
  }
}
