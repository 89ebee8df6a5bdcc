// A treasure chest, whose lid opens after 1.25 seconds. Its variants are violet, wood (1), grey (2), blue (3)
// and green (4).
float angle() { return 1.85 * smoothstep(1.15, 1.45, clock) + 0.12 * sin(clock * 9.0) * smoothstep(1.3, 1.5, clock) * exp(-max(clock - 1.4, 0.0) * 2.6); }
// Moves a point of the open lid to where it is when the lid is closed.
vec3 lidOf(vec3 p) { vec3 q = p - vec3(0, 0, -0.56); q.yz *= spin(-angle()); return q - vec3(0, 0, 0.56); }
float arch(vec3 p, float grow) { return (length(vec2(p.y * 1.18, p.z)) - 0.56 - grow) * 0.84; }
vec2 chest(vec3 p) {
  float far = box(p - vec3(0, 0.05, -0.2), vec3(0.98, 1.0, 1.0), 0.0);
  if (far > 0.15) return vec2(far, 0.0);
  p.y += 0.06;
  float inner = box(p + vec3(0, 0.14, 0), vec3(0.78, 0.46, 0.48), 0.03);
  float narrow = 1.0 + 0.07 * p.y;
  vec3 q = vec3(p.x / narrow, p.y + 0.36, p.z / narrow);
  vec2 d = vec2(smax(box(q, vec3(0.86, 0.36, 0.56), 0.04), -inner, 0.02), 0.0);
  float side = abs(abs(q.x) - 0.5);
  float hoops = max(box(q, vec3(0.9, 0.375, 0.59), 0.04), side - 0.085);
  float rims = max(box(q, vec3(0.9, 0.385, 0.6), 0.04), 0.3 - abs(q.y));
  d = join(d, vec2(smax(min(hoops, rims), -inner, 0.02), 1.0));
  vec3 r = vec3(side, abs(abs(q.y) - 0.1) - 0.07, abs(q.z) - 0.59);
  d = join(d, vec2(length(r) - 0.034, 1.0));

  vec3 l = lidOf(p);
  float wide = abs(l.x);
  float hollow = max(max(arch(l, -0.08), wide - 0.78), -l.y - 0.1);
  float lid = max(max(arch(l, 0.0), wide - 0.86), -l.y);
  d = join(d, vec2(smax(lid, -hollow, 0.02), 2.0));
  float bands = max(arch(l, 0.03), min(abs(wide - 0.5) - 0.085, abs(wide - 0.85) - 0.05));
  bands = min(bands, box(l - vec3(0, 0.045, 0), vec3(0.9, 0.05, 0.6), 0.03));
  d = join(d, vec2(smax(max(bands, -l.y - 0.01), -hollow, 0.02), 1.0));
  vec3 k = l - vec3(0, -0.03, 0.61);
  d = join(d, vec2(smax(box(k, vec3(0.15, 0.17, 0.045), 0.04), -(length(k.xy) - 0.05), 0.02), 1.0));
  d = join(d, vec2(ball(k - vec3(0, 0, 0.02), 0.062), 4.0));

  if (angle() < 0.05 || inner > 0.3) return d;
  // Coins and stones, heaped up towards the middle.
  for (float i = 0.0; i < 26.0; i++) {
    float a = i * 2.4, s = sqrt(i / 26.0);
    vec3 c = p - vec3(cos(a) * s * 0.68, 0.1 - s * s * 0.2, sin(a) * s * 0.38);
    if (mod(i, 5.0) < 1.0) { d = join(d, vec2(ball(c - vec3(0, 0.03, 0), 0.085), 4.0 + mod(i, 3.0))); continue; }
    c.xy *= spin(0.5 * sin(i * 3.1));
    c.yz *= spin(0.5 + 0.5 * sin(i * 1.7));
    d = join(d, vec2(tube(c, 0.135, 0.028, 0.015), 3.0));
  }
  return join(d, vec2(egg(p + vec3(0, 0.2, 0), vec3(0.8, 0.24, 0.5)), 3.0));
}
// Small enough that the open lid stays in the picture.
const float SCALE = 1.24;
vec3 inside(vec3 p) { return p * SCALE + vec3(0, 0.22, 0); }
vec2 map(vec3 p) { vec2 d = chest(inside(p)); return vec2(d.x / SCALE * 0.9, d.y); }
Paint paint(int id, vec3 p, vec3 n) {
  p = inside(p);
  if (id == 1 && variant == 2.0) return metal(vec3(0.5, 0.48, 0.45));
  if (id == 1 || id == 3) return gold();
  if (id == 4) return jewel(vec3(1.0, 0.08, 0.4));
  if (id == 5) return jewel(vec3(0.1, 0.7, 1.0));
  if (id == 6) return jewel(vec3(0.2, 1.0, 0.5));
  bool isPainted = variant < 0.5 || variant > 2.5;
  vec3 wood = variant < 0.5 ? vec3(0.4, 0.08, 0.85) : variant < 1.5 ? vec3(0.42, 0.15, 0.05) : vec3(0.15, 0.13, 0.12);
  if (variant > 2.5) wood = variant < 3.5 ? vec3(0.03, 0.26, 0.95) : vec3(0.02, 0.5, 0.2);
  vec3 q = id == 2 ? lidOf(p + vec3(0, 0.06, 0)) : p;
  float across = id == 2 ? atan(q.y, q.z) * 2.2 : q.y * 4.6 + 0.3;
  float seam = smoothstep(0.03, 0.09, abs(fract(across) - 0.5));
  float grain = 0.8 + 0.4 * noise(vec3(q.x * 2.0, across * 7.0, q.z * 3.0));
  return Paint(wood * grain * mix(0.3, 1.0, seam), 0.0, isPainted ? 0.22 : 0.4, 0.0, 0.0);
}
