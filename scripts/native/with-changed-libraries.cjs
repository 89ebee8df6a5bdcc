// Mends faults in the sources of libraries, from which Gradle compiles them. Most of Expo's libraries come compiled: those in
// this table also need a line under `buildFromSource` in package.json.
const { copyFileSync, existsSync, readFileSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/** `until` names the version that makes a change unnecessary. */
const CHANGES = [
  {
    // If a connection breaks, for example because the phone leaves the Wi-Fi, OkHttp sends the waiting requests again, purchases
    // too. It sends a "one-shot" body only once. `lib/api/deeds.ts` then finds out whether the server has received it.
    library: 'expo',
    file: 'android/src/main/java/expo/modules/fetch/NativeRequest.kt',
    until: 'never: OkHttp does so on purpose',
    before: 'val reqBody = buildRequestBody(requestInit.method, requestBody, mediaType)',
    after: `val reqBody = buildRequestBody(requestInit.method, requestBody, mediaType)?.let { body ->
      object : RequestBody() {
        override fun contentType() = body.contentType()
        override fun contentLength() = body.contentLength()
        override fun writeTo(sink: okio.BufferedSink) = body.writeTo(sink)
        override fun isOneShot() = true
      }
    }`,
  },
  {
    // A connection that fell silent in a tunnel would keep all later requests waiting, for minutes. Pings end it within 30
    // seconds. And if a network can't reach the server's IPv6 address, the IPv4 address is tried in time.
    // Photos and files get connections of their own, without pings. On a slow line, a ping would wait behind the file for too
    // long, and end its connection. They also get queues of their own, because OkHttp sends only five requests at a time.
    library: 'expo',
    file: 'android/src/main/java/expo/modules/fetch/NativeRequest.kt',
    until: 'Expo sets limits of its own (react-native issue 32730 is open)',
    before: 'val clientBuilder = client.newBuilder()\n',
    after: `val clientBuilder = client.newBuilder()
      .connectTimeout(7, java.util.concurrent.TimeUnit.SECONDS)
    if ((requestBody?.size ?: 0) < 50_000) clientBuilder.pingInterval(15, java.util.concurrent.TimeUnit.SECONDS)
    else clientBuilder
      .connectionPool(okhttp3.ConnectionPool(0, 1, java.util.concurrent.TimeUnit.MINUTES))
      .dispatcher(okhttp3.Dispatcher())
`,
  },
  {
    // A response that breaks off would count as complete: a refusal without its code, or half a list.
    library: 'expo',
    file: 'android/src/main/java/expo/modules/fetch/ExpoFetchModule.kt',
    until: 'Expo rejects such responses (expo/expo pull request 49324)',
    before: 'promise.resolve(text)',
    after: 'response.error?.let { promise.reject(it.toCodedException()) } ?: promise.resolve(text)',
  },
  {
    // nginx ends a connection after 1,000 requests, after 75 quiet seconds and when it gets new settings. It refuses unread what
    // arrives at that moment. OkHttp would not send a "one-shot" body again even then.
    library: 'expo',
    file: 'android/src/main/java/expo/modules/fetch/NativeRequest.kt',
    until: 'the bodies above are no longer "one-shot"',
    before: 'val newClient = clientBuilder.build()',
    after: `val newClient = clientBuilder.addInterceptor(okhttp3.Interceptor { chain ->
      try {
        chain.proceed(chain.request())
      } catch (error: okhttp3.internal.http2.StreamResetException) {
        if (error.errorCode != okhttp3.internal.http2.ErrorCode.REFUSED_STREAM) throw error
        chain.proceed(chain.request())
      }
    }).build()`,
  },
  {
    // Several threads add objects to this table and search it. A request could fail because its native half was overlooked.
    library: 'expo-modules-core',
    file: 'android/src/main/java/expo/modules/kotlin/sharedobjects/SharedObjectRegistry.kt',
    until: 'Expo 58 (expo/expo pull request 50939)',
    before: 'var pairs = mutableMapOf<SharedObjectId, SharedObjectPair>()',
    after:
      'var pairs: MutableMap<SharedObjectId, SharedObjectPair> = java.util.concurrent.ConcurrentHashMap()',
  },
  {
    // All of Expo's modules share one thread, requests too. They would wait until a chosen film has been copied, which takes
    // minutes if it is only in the cloud.
    library: 'expo-image-picker',
    file: 'android/src/main/java/expo/modules/imagepicker/ImagePickerUtils.kt',
    until: 'Expo copies on another thread',
    before: ') = runInterruptible {',
    after: ') = runInterruptible(kotlinx.coroutines.Dispatchers.IO) {',
  },
  {
    // Some phones report Android 12 or 13 but lack one of its methods, the Galaxy A32 among them. Every video would end the
    // application there (expo/expo pull request 48957).
    library: 'expo-video',
    file: 'android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt',
    until: 'Expo 58',
    before: 'paramsBuilder.setAutoEnterEnabled(autoEnterPiP)',
    after: 'runCatching { paramsBuilder.setAutoEnterEnabled(autoEnterPiP) }',
  },
  {
    // Each start of the application and each recording would turn on the loudspeaker for calls. Up to Android 10, that concerns
    // the calls of all applications: people nearby would hear the one that the user is making.
    library: 'expo-audio',
    file: 'android/src/main/java/expo/modules/audio/AudioModule.kt',
    until: 'Expo turns the loudspeaker on only after the earpiece',
    before: 'private fun updatePlaySoundThroughEarpiece(playThroughEarpiece: Boolean) {\n',
    after: `private fun updatePlaySoundThroughEarpiece(playThroughEarpiece: Boolean) {
    if (!playThroughEarpiece) return
`,
  },
  {
    // Each part of a drawing reports its place when it first appears, which nothing here needs. Reanimated answers every report
    // by setting all running animations anew. With many icons at once, cheap phones hang (react-native-reanimated issue 10280).
    library: 'react-native-svg',
    file: 'android/src/main/java/com/horcrux/svg/VirtualView.java',
    until: 'the version of Reanimated for React Native 0.87',
    before:
      'if (eventDispatcher != null) {\n      eventDispatcher.dispatchEvent(\n        new SvgOnLayoutEvent(',
    after: 'if (false) {\n      eventDispatcher.dispatchEvent(\n        new SvgOnLayoutEvent(',
  },
  {
    // The player for animated frames keeps the last 20 animations with all their pictures, until the application ends
    // (lottie-android issue 2260). Now it keeps as many as may play at once.
    library: 'lottie-react-native',
    file: 'android/src/main/java/com/airbnb/android/react/lottie/LottieAnimationViewManagerImpl.kt',
    until: 'never: the player has no other setting',
    before: '    const val REACT_CLASS = "LottieAnimationView"\n',
    after: `    const val REACT_CLASS = "LottieAnimationView"

    init {
        com.airbnb.lottie.LottieCompositionFactory.setMaxCacheSize(4)
    }
`,
  },
  {
    // Gradle refuses to compile a library for an older Android than one of its dependencies demands. This library's version is
    // fixed, and its makers haven't tried it with the dependencies of React Native 0.86.
    library: 'react-native-notify-kit',
    file: 'android/build.gradle',
    until: 'it uses the version of the application, as all others do',
    before: 'compileSdk = 35',
    after: 'compileSdk = rootProject.ext.compileSdkVersion',
  },
];

/** The file as published. It is kept beside the changed one, so that another change of the table can start from it. */
function publishedSource(file) {
  const copy = `${file}.published`;
  if (!existsSync(copy)) copyFileSync(file, copy);
  return readFileSync(copy, 'utf8');
}

function changeLibraries(projectRoot) {
  const sources = new Map();
  for (const { library, file, before, after } of CHANGES) {
    const folder = dirname(require.resolve(`${library}/package.json`, { paths: [projectRoot] }));
    const path = join(folder, file);
    const source = sources.get(path) ?? publishedSource(path);
    if (!source.includes(before))
      throw new Error(`${library} has another ${file}: find a new place to change it.`);
    sources.set(
      path,
      source.replace(before, () => after),
    );
  }
  for (const [path, source] of sources) writeFileSync(path, source);
}

module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      changeLibraries(project.modRequest.projectRoot);
      return project;
    },
  ]);
module.exports.CHANGES = CHANGES;
