package com.tavrio.musicmixer

import java.io.File
import kotlin.system.exitProcess

private var passed = 0
private var failed = 0

internal fun test(title: String, check: () -> Unit) {
  try {
    check()
    passed += 1
  } catch (error: Throwable) {
    failed += 1
    println("✗ $title\n    $error\n    ${error.stackTrace.find { "Test" in (it.fileName ?: "") && it.fileName != "Tests.kt" }}")
  }
}

/** `scripts/test-kotlin.mts` starts this, with the folder of voices that the browser has changed. */
fun main(arguments: Array<String>) {
  testVoice(File(arguments[0]))
  testMutedVoice()
  testMix()
  testSongs()
  testSpeed()
  println("$passed passed, $failed failed")
  exitProcess(if (failed > 0) 1 else 0)
}
