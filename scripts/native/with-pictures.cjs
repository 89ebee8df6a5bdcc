// Ends two crashes of the libraries for pictures, which Expo has fixed in SDK 58. Remove this file then.
const { withMainActivity, withMainApplication } = require('expo/config-plugins');

const START = '    super.onCreate()\n';
// `expo-image` decodes GIF files with a library that writes beyond its memory if a small frame is interlaced. One such
// profile picture would end the application of everybody who sees it. Glide has a decoder of its own.
const GIF_DECODER = `    val pictures = com.bumptech.glide.Glide.get(this)
    val gifs = com.bumptech.glide.load.resource.gif.ByteBufferGifDecoder(this)
    val gifStreams = com.bumptech.glide.load.resource.gif.StreamGifDecoder(
      pictures.registry.imageHeaderParsers, gifs, pictures.arrayPool)
    val gif = com.bumptech.glide.load.resource.gif.GifDrawable::class.java
    pictures.registry.prepend(java.io.InputStream::class.java, gif, gifStreams)
    pictures.registry.prepend(java.nio.ByteBuffer::class.java, gif, gifs)
`;

const CREATED = '  override fun onCreate(savedInstanceState: Bundle?) {\n';
// `expo-image-picker` crashes if the picture can't be read for cropping. Now it reports that none was picked.
const CROP_RESULT = `  override fun onActivityResult(requestCode: Int, resultCode: Int, data: android.content.Intent?) {
    val isCropError = resultCode == 204
    super.onActivityResult(requestCode, if (isCropError) RESULT_CANCELED else resultCode, data)
  }

`;

function insert(file, snippet, place, replacement) {
  const { contents } = file.modResults;
  if (contents.includes(snippet)) return file;
  if (!contents.includes(place))
    throw new Error('The Android project looks different: find a new place for what pictures need.');
  file.modResults.contents = contents.replace(place, replacement);
  return file;
}

module.exports = (config) =>
  withMainActivity(
    withMainApplication(config, (file) => insert(file, GIF_DECODER, START, START + GIF_DECODER)),
    (file) => insert(file, CROP_RESULT, CREATED, CROP_RESULT + CREATED),
  );
