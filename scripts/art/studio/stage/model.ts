// Renders the 3D models, which are the shaders in ../models/, into a canvas. Scenes copy them from there.

export interface Pose {
  /** Rotations around the vertical, horizontal and viewing axis, in radians. */
  yaw?: number;
  pitch?: number;
  roll?: number;
  zoom?: number;
  shift?: [number, number, number];
  /** The time in seconds, for models that move by themselves. */
  clock?: number;
  /** A model may come in several colours. */
  variant?: number;
}

const VERTICES = `#version 300 es
in vec2 corner;
void main() { gl_Position = vec4(corner, 0.0, 1.0); }`;

const canvas = document.createElement('canvas');
const gl = canvas.getContext('webgl2', { premultipliedAlpha: true, preserveDrawingBuffer: true })!;
gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW);
gl.enableVertexAttribArray(0);
gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0);

const programs = new Map<string, WebGLProgram>();

const text = async (path: string) => (await fetch(path)).text();

export async function loadModel(name: string): Promise<void> {
  if (programs.has(name)) return;
  const program = gl.createProgram()!;
  const source = (await text('/models/common.glsl')) + (await text(`/models/${name}.glsl`));
  for (const [type, code] of [
    [gl.VERTEX_SHADER, VERTICES],
    [gl.FRAGMENT_SHADER, source],
  ] as const) {
    const shader = gl.createShader(type)!;
    gl.shaderSource(shader, code);
    gl.compileShader(shader);
    if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS))
      throw new Error(`${name}: ${gl.getShaderInfoLog(shader)}`);
    gl.attachShader(program, shader);
  }
  gl.bindAttribLocation(program, 0, 'corner');
  gl.linkProgram(program);
  programs.set(name, program);
}

/** The rotation of a pose as a matrix. */
function turning({ yaw = 0, pitch = 0, roll = 0 }: Pose): number[] {
  const [cy, sy, cp, sp, cr, sr] = [
    Math.cos(yaw),
    Math.sin(yaw),
    Math.cos(pitch),
    Math.sin(pitch),
    Math.cos(roll),
    Math.sin(roll),
  ];
  // Column by column: first the yaw, then the pitch, then the roll.
  const yawed = [
    [cy, 0, -sy],
    [0, 1, 0],
    [sy, 0, cy],
  ];
  return yawed.flatMap(([x = 0, y = 0, z = 0]) => {
    const [py, pz] = [cp * y - sp * z, sp * y + cp * z];
    return [cr * x - sr * py, sr * x + cr * py, pz];
  });
}

/** Renders a model into a square of `size` pixels. The next call draws over it. */
export function renderModel(name: string, size: number, pose: Pose = {}): HTMLCanvasElement {
  const program = programs.get(name);
  if (!program) throw new Error(`${name} is not loaded`);
  canvas.width = size;
  canvas.height = size;
  gl.viewport(0, 0, size, size);
  // biome-ignore lint/correctness/useHookAtTopLevel: not a hook
  gl.useProgram(program);
  const place = (uniform: string) => gl.getUniformLocation(program, uniform);
  gl.uniform2f(place('size'), size, size);
  gl.uniformMatrix3fv(place('turn'), false, turning(pose));
  gl.uniform3fv(place('shift'), pose.shift ?? [0, 0, 0]);
  gl.uniform1f(place('zoom'), pose.zoom ?? 1);
  gl.uniform1f(place('clock'), pose.clock ?? 0);
  gl.uniform1f(place('variant'), pose.variant ?? 0);
  gl.drawArrays(gl.TRIANGLES, 0, 3);
  return canvas;
}
