// Changes how the phone sends the requests of `fetch`.
const changeLibrary = require('./change-library.cjs');

const REQUEST = {
  library: 'expo',
  path: 'android/src/main/java/expo/modules/fetch/NativeRequest.kt',
};

// If a connection breaks, for example because the phone leaves the Wi-Fi, OkHttp sends the waiting requests again, purchases
// too. It sends a "one-shot" body only once. `lib/api/deeds.ts` then finds out whether the server has received it.
const BODY = 'val reqBody = buildRequestBody(requestInit.method, requestBody, mediaType)';
const withBodiesSentOnce = (config) =>
  changeLibrary(config, {
    ...REQUEST,
    before: BODY,
    after: `${BODY}?.let { body ->
      object : RequestBody() {
        override fun contentType() = body.contentType()
        override fun contentLength() = body.contentLength()
        override fun writeTo(sink: okio.BufferedSink) = body.writeTo(sink)
        override fun isOneShot() = true
      }
    }`,
  });

// A connection that fell silent in a tunnel would keep all later requests waiting, for minutes. Pings end it within 30 seconds.
// And if a network can't reach the server's IPv6 address, the IPv4 address is now tried in time.
const CLIENT = 'val clientBuilder = client.newBuilder()\n';
const withLiveConnections = (config) =>
  changeLibrary(config, {
    ...REQUEST,
    before: CLIENT,
    after: `${CLIENT}      .connectTimeout(7, java.util.concurrent.TimeUnit.SECONDS)
      .pingInterval(15, java.util.concurrent.TimeUnit.SECONDS)
`,
  });

module.exports = (config) => withLiveConnections(withBodiesSentOnce(config));
