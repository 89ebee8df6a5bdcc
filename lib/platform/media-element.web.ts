// `play()` rejects if the sound is paused before it starts. The audio library ignores the promise, so this
// would be reported as an unhandled rejection. Callers that await it still get the error.
const { play } = HTMLMediaElement.prototype;

HTMLMediaElement.prototype.play = function playQuietly() {
  const playing = play.call(this);
  playing?.catch(() => {});
  return playing;
};
