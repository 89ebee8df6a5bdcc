// Draws a video whose left half holds the colours and whose right half the transparency, as white on black; or an
// ordinary one.
import { fitCanvas } from '../browser-media/fit-canvas';
import type { Playback, PlayerEvents } from '../browser-media/player-canvas';

const VERTEX_SHADER = `
attribute vec2 corner;
varying vec2 place;
void main() {
  place = vec2(corner.x * 0.5 + 0.5, 0.5 - corner.y * 0.5);
  gl_Position = vec4(corner, 0.0, 1.0);
}`;

// The halves must not bleed into each other, so each is read half a pixel inside its border. Compression leaves
// specks in what is transparent and lights up the rims: neither may be brighter than the transparency allows. On phones
// a half-precise number cannot tell neighbouring pixels of a wide video apart.
const FRAGMENT_SHADER = `
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D frame;
uniform float inset;
uniform float span;
varying vec2 place;
void main() {
  float x = mix(inset, span - inset, place.x);
  vec3 color = texture2D(frame, vec2(x, place.y)).rgb;
  float mask = texture2D(frame, vec2(x + 0.5, place.y)).g;
  float alpha = span < 1.0 ? clamp(mask * 1.04 - 0.02, 0.0, 1.0) : 1.0;
  gl_FragColor = vec4(min(color, vec3(alpha)), alpha);
}`;

interface Painter {
  draw: (video: HTMLVideoElement) => void;
  release: () => void;
}

/** `span` is the share of the video's width that holds its colours. */
function createPainter(canvas: HTMLCanvasElement, span: number): Painter {
  const gl = canvas.getContext('webgl', { alpha: true, premultipliedAlpha: true, antialias: false });
  if (!gl) throw new Error('This browser cannot draw video with transparency.');

  const program = gl.createProgram();
  for (const [type, source] of [
    [gl.VERTEX_SHADER, VERTEX_SHADER],
    [gl.FRAGMENT_SHADER, FRAGMENT_SHADER],
  ] as const) {
    const shader = gl.createShader(type);
    if (!shader) throw new Error('The drawing context was lost.');
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    gl.attachShader(program, shader);
  }
  gl.linkProgram(program);
  // biome-ignore lint/correctness/useHookAtTopLevel: not a hook
  gl.useProgram(program);

  gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
  gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 1, -1, -1, 1, 1, 1]), gl.STATIC_DRAW);
  const corner = gl.getAttribLocation(program, 'corner');
  gl.enableVertexAttribArray(corner);
  gl.vertexAttribPointer(corner, 2, gl.FLOAT, false, 0, 0);

  gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
  for (const side of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T])
    gl.texParameteri(gl.TEXTURE_2D, side, gl.CLAMP_TO_EDGE);
  for (const size of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER])
    gl.texParameteri(gl.TEXTURE_2D, size, gl.LINEAR);

  return {
    draw(video) {
      const [width, height] = [Math.floor(video.videoWidth * span), video.videoHeight];
      if (canvas.width !== width || canvas.height !== height) {
        canvas.width = width;
        canvas.height = height;
        fitCanvas(canvas, width, height);
        gl.viewport(0, 0, width, height);
        gl.uniform1f(gl.getUniformLocation(program, 'inset'), 0.5 / video.videoWidth);
        gl.uniform1f(gl.getUniformLocation(program, 'span'), span);
      }
      gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGB, gl.RGB, gl.UNSIGNED_BYTE, video);
      gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
    },
    // A browser keeps few drawing contexts; those of finished effects must not push out the living ones.
    release: () => gl.getExtension('WEBGL_lose_context')?.loseContext(),
  };
}

/** Calls `draw` for every new picture of the video; gives the function that ends it. */
function onEachFrame(video: HTMLVideoElement, draw: () => void): () => void {
  let request = 0;
  if ('requestVideoFrameCallback' in video) {
    const next = () => {
      draw();
      request = video.requestVideoFrameCallback(next);
    };
    request = video.requestVideoFrameCallback(next);
    return () => video.cancelVideoFrameCallback(request);
  }
  const element: HTMLVideoElement = video;
  const next = () => {
    if (element.readyState >= element.HAVE_CURRENT_DATA) draw();
    request = requestAnimationFrame(next);
  };
  request = requestAnimationFrame(next);
  return () => cancelAnimationFrame(request);
}

/** Sound needs a touch of the page first; the picture must not wait for it. */
async function startPlaying(video: HTMLVideoElement): Promise<void> {
  try {
    await video.play();
  } catch (error) {
    if (!(error instanceof DOMException) || error.name !== 'NotAllowedError') throw error;
    video.muted = true;
    await video.play();
  }
}

interface Options extends PlayerEvents {
  /** Gives the address of the plain file. */
  open: () => Promise<string>;
  loop: boolean;
  muted: boolean;
  /** The video has no half with transparency. */
  opaque: boolean;
}

export function playAlphaVideo(canvas: HTMLCanvasElement, options: Options): Playback {
  const { open, loop, muted, opaque, onStart, onComplete, onError } = options;
  const video = document.createElement('video');
  Object.assign(video, { loop, muted, playsInline: true, crossOrigin: 'anonymous' });
  let hasStopped = false;
  let endFrames: (() => void) | undefined;
  let painter: Painter | undefined;

  const stop = () => {
    if (hasStopped) return;
    hasStopped = true;
    endFrames?.();
    video.pause();
    video.removeAttribute('src');
    video.load();
    painter?.release();
  };
  let hasFailed = false;
  // A file that cannot be played fails as a video, and again as what should have started it.
  const fail = (error: unknown) => {
    if (!hasStopped && !hasFailed) onError(error);
    hasFailed = true;
  };

  video.addEventListener('ended', () => !hasStopped && onComplete());
  video.addEventListener('error', () => fail(video.error?.message || 'The video cannot be played.'));
  canvas.addEventListener('webglcontextlost', () => fail('The drawing context was lost.'));

  (async () => {
    const address = await open();
    if (hasStopped) return;
    const surface = createPainter(canvas, opaque ? 1 : 0.5);
    painter = surface;
    let isSeen = false;
    endFrames = onEachFrame(video, () => {
      surface.draw(video);
      if (!isSeen) onStart();
      isSeen = true;
    });
    video.src = address;
    await startPlaying(video);
  })().catch(fail);

  return {
    stop,
    setMuted: (next) => {
      video.muted = next;
    },
  };
}
