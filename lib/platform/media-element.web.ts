// A browser rejects the promise of `play()` when the sound is paused before it has begun, which is no error: the
// audio library drops that promise, and it would be reported as one. Who waits for the promise still learns of it.
const { play } = HTMLMediaElement.prototype;

HTMLMediaElement.prototype.play = function playQuietly() {
  const playing = play.call(this);
  playing?.catch(() => {});
  return playing;
};
