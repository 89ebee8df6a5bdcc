#version 300 es
// Renders solid shapes as distance fields. A model adds `map` and `paint`.
precision highp float;
out vec4 fragment;

uniform vec2 size;
uniform mat3 turn;
uniform vec3 shift;
uniform float zoom;
uniform float clock;
uniform float variant;

struct Paint {
  vec3 color;
  float metal;
  float rough;
  float glow;
  float gem;
};

Paint gloss(vec3 color) { return Paint(color, 0.0, 0.16, 0.0, 0.0); }
Paint satin(vec3 color) { return Paint(color, 0.0, 0.45, 0.0, 0.0); }
Paint matte(vec3 color) { return Paint(color, 0.0, 0.9, 0.0, 0.0); }
Paint metal(vec3 color) { return Paint(color, 1.0, 0.16, 0.0, 0.0); }
Paint gold() { return Paint(vec3(1.0, 0.6, 0.15), 1.0, 0.15, 0.0, 0.0); }
Paint jewel(vec3 color) { return Paint(color, 0.0, 0.02, 0.0, 1.0); }
Paint diamond() { return Paint(vec3(0.8, 0.92, 1.0), 0.0, 0.02, 0.0, 2.0); }
Paint lamp(vec3 color) { return Paint(color, 0.0, 0.5, 1.0, 0.0); }

// The nearest surface at a point: distance and number of its paint.
vec2 map(vec3 p);
Paint paint(int id, vec3 p, vec3 n);

const float PI = 3.14159265;

mat2 spin(float a) { return mat2(cos(a), sin(a), -sin(a), cos(a)); }
float smin(float a, float b, float k) {
  float h = max(k - abs(a - b), 0.0) / k;
  return min(a, b) - h * h * k * 0.25;
}
float smax(float a, float b, float k) { return -smin(-a, -b, k); }
vec2 join(vec2 a, vec2 b) { return a.x < b.x ? a : b; }

float ball(vec3 p, float r) { return length(p) - r; }
float egg(vec3 p, vec3 r) {
  float k = length(p / r);
  return k * (k - 1.0) / max(length(p / (r * r)), 1e-4);
}
float box(vec3 p, vec3 b, float r) {
  vec3 q = abs(p) - b + r;
  return length(max(q, 0.0)) + min(max(q.x, max(q.y, q.z)), 0.0) - r;
}
float tube(vec3 p, float r, float h, float edge) {
  vec2 q = vec2(length(p.xz) - r, abs(p.y) - h) + edge;
  return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - edge;
}
float hoop(vec3 p, float R, float r) { return length(vec2(length(p.xz) - R, p.y)) - r; }
// A rod with round ends of different thickness.
float rod(vec3 p, vec3 a, vec3 b, float ra, float rb) {
  vec3 ba = b - a, pa = p - a;
  float l2 = dot(ba, ba), dr = ra - rb, a2 = l2 - dr * dr, y = dot(pa, ba), z = y - l2;
  vec3 side = pa * l2 - ba * y;
  float x2 = dot(side, side), y2 = y * y * l2, z2 = z * z * l2, k = sign(dr) * dr * dr * x2;
  if (sign(z) * a2 * z2 > k) return sqrt(x2 + z2) / l2 - rb;
  if (sign(y) * a2 * y2 < k) return sqrt(x2 + y2) / l2 - ra;
  return (sqrt(x2 * a2 / l2) + y * dr) / l2 - ra;
}
float heart(vec3 p) {
  vec3 q = vec3(p.xy, p.z * 1.3);
  float left = rod(q, vec3(0.0, -0.72, 0.0), vec3(-0.44, 0.3, 0.0), 0.08, 0.5);
  float right = rod(q, vec3(0.0, -0.72, 0.0), vec3(0.44, 0.3, 0.0), 0.08, 0.5);
  return smin(left, right, 0.16) * 0.76;
}
// A cone that stands on y = 0, cut off at the height h.
float cone(vec3 p, float low, float high, float h, float edge) {
  float r = mix(low, high, clamp(p.y / h, 0.0, 1.0));
  float slope = (low - high) / h;
  float side = (length(p.xz) - r) / sqrt(1.0 + slope * slope);
  return smax(side, abs(p.y - h * 0.5) - h * 0.5, edge);
}
// Folds space around the y axis into n equal slices; the result looks along +x.
vec3 fold(vec3 p, float n) {
  float slice = 2.0 * PI / n;
  float a = atan(p.z, p.x);
  a = mod(a + slice * 0.5, slice) - slice * 0.5;
  return vec3(cos(a) * length(p.xz), p.y, sin(a) * length(p.xz));
}
float sliceOf(vec3 p, float n) { return floor((atan(p.z, p.x) / (2.0 * PI) + 0.5 / n) * n); }

float hash(vec3 p) { return fract(sin(dot(p, vec3(127.1, 311.7, 74.7))) * 43758.5453); }
float noise(vec3 p) {
  vec3 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  vec2 o = vec2(0.0, 1.0);
  return mix(
    mix(mix(hash(i), hash(i + o.yxx), f.x), mix(hash(i + o.xyx), hash(i + o.yyx), f.x), f.y),
    mix(mix(hash(i + o.xxy), hash(i + o.yxy), f.x), mix(hash(i + o.xyy), hash(i + o.yyy), f.x), f.y), f.z);
}

float panel(vec3 d, vec3 at, float wide, float soft) {
  return smoothstep(wide - soft, wide + soft, dot(d, normalize(at)));
}
// The light that shines on the model and is mirrored in it: lamps in a violet room.
vec3 room(vec3 d, float rough) {
  float soft = 0.03 + rough * 0.35;
  vec3 light = mix(vec3(0.20, 0.12, 0.24), vec3(0.40, 0.34, 0.56), smoothstep(-0.7, 0.9, d.y));
  light += vec3(3.4, 3.1, 2.8) * panel(d, vec3(-0.55, 0.8, 0.65), 0.86, soft);
  light += vec3(1.5, 1.1, 2.2) * panel(d, vec3(0.95, 0.25, 0.25), 0.88, soft);
  light += vec3(1.5, 0.75, 0.95) * panel(d, vec3(-0.9, -0.1, 0.15), 0.9, soft);
  light += vec3(0.42, 0.35, 0.34) * smoothstep(0.1, 1.0, d.z);
  light += vec3(0.9, 0.8, 0.7) * exp(-abs(d.y + 0.12) * (9.0 - rough * 6.0)) * (0.6 + 0.4 * d.z);
  return light;
}

vec3 normalAt(vec3 p) {
  vec2 e = vec2(1.0, -1.0) * 0.0012;
  return normalize(e.xyy * map(p + e.xyy).x + e.yyx * map(p + e.yyx).x + e.yxy * map(p + e.yxy).x +
                   e.xxx * map(p + e.xxx).x);
}
float shadow(vec3 p, vec3 d) {
  float lit = 1.0;
  for (float s = 0.04; s < 1.6; s += 0.09) lit = min(lit, 0.5 + 9.0 * map(p + d * s).x / s);
  return smoothstep(0.0, 1.0, clamp(lit, 0.0, 1.0));
}
float openness(vec3 p, vec3 n) {
  float closed = 0.0;
  for (float i = 1.0; i < 5.0; i++) closed += (i * 0.07 - map(p + n * i * 0.07).x) / exp2(i);
  return clamp(1.0 - closed * 3.2, 0.12, 1.0);
}

// Light that wanders between the facets of a cut stone and leaves it in colours.
vec3 fire(vec3 p, vec3 d, vec3 n) {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 3; i++) {
    vec3 q = p + refract(d, n, 0.42 + 0.012 * float(i)) * 0.5;
    float a = atan(q.z, q.x) * 16.0 / (2.0 * PI), r = length(q.xz) * 6.0;
    float cell = hash(floor(vec3(a + r * 0.5, a - r * 0.5, q.y * 4.0)));
    sum[i] = 0.12 + 0.55 * cell + 2.6 * pow(cell, 9.0);
  }
  return sum;
}

vec3 shade(vec3 p, vec3 d, int id) {
  vec3 n = normalAt(p);
  Paint s = paint(id, p, n);
  // The lamps do not turn with the model.
  vec3 wn = turn * n, wd = turn * d;
  vec3 key = normalize(vec3(-0.5, 0.85, 0.7));
  float open = openness(p, n);
  float lit = shadow(p + n * 0.02, transpose(turn) * key);
  float facing = max(dot(-d, n), 0.0);
  float edge = pow(1.0 - facing, 5.0);
  vec3 f0 = mix(vec3(0.045), s.color, s.metal);
  vec3 mirror = room(reflect(wd, wn), s.rough);
  float wrap = clamp((dot(wn, key) + 0.25) / 1.25, 0.0, 1.0);
  vec3 light = vec3(1.75, 1.62, 1.5) * wrap * mix(0.3, 1.0, lit) + room(wn, 1.0) * 0.36 * open;
  vec3 color = s.color * (1.0 - s.metal) * light * 0.58;
  color += (f0 + (1.0 - f0) * edge * (1.0 - s.rough)) * mirror * mix(0.4, 1.0, open) * mix(0.9, 1.05, s.metal);
  color += s.color * s.glow * 1.6;
  color += mix(s.color, vec3(0.55, 0.35, 0.85), 0.5) * pow(1.0 - facing, 3.0) * 0.3 * open;
  if (s.gem > 0.5) color = s.color * (0.3 + 1.5 * pow(clamp(dot(wn, -key) * 0.5 + 0.6, 0.0, 1.0), 2.0)) + mirror * (0.1 + edge);
  if (s.gem > 1.5) color = s.color * fire(p, d, n) + mirror * (0.1 + edge);
  return color;
}

vec3 develop(vec3 c) {
  c *= 0.92;
  c = (c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14);
  c = pow(clamp(c, 0.0, 1.0), vec3(0.56));
  c = mix(c, c * c * (3.0 - 2.0 * c), 0.4);
  return clamp(mix(vec3(dot(c, vec3(0.3, 0.59, 0.11))), c, 1.22), 0.0, 1.0);
}

void main() {
  vec2 at = (gl_FragCoord.xy * 2.0 - size) / min(size.x, size.y) / zoom;
  vec3 from = transpose(turn) * (vec3(0.0, 0.0, 7.0) - shift);
  vec3 d = transpose(turn) * normalize(vec3(at * 1.3, -7.0));
  float pixel = 2.6 / (min(size.x, size.y) * zoom) / 7.0;
  float s = 5.0, nearest = 1e3, nearestAt = 0.0;
  float cover = 0.0;
  for (int i = 0; i < 150; i++) {
    float h = map(from + d * s).x;
    float near = h / (pixel * s);
    if (near < nearest) { nearest = near; nearestAt = s; }
    if (near < 0.3) { cover = 1.0; break; }
    s += h * 0.8;
    if (s > 9.6) break;
  }
  if (cover < 1.0) {
    cover = clamp(1.15 - nearest, 0.0, 1.0);
    s = nearestAt;
  }
  if (cover <= 0.0) { fragment = vec4(0.0); return; }
  vec3 p = from + d * s;
  fragment = vec4(develop(shade(p, d, int(map(p).y + 0.5))) * cover, cover);
}
