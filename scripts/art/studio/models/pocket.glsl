// A lucky pocket: red paper, a rounded flap, and a golden seal.
vec2 map(vec3 p) {
  float bulge = 0.07 * (1.0 - smoothstep(0.0, 0.85, length(p.xy * vec2(1.2, 0.9))));
  vec2 d = vec2(box(p, vec3(0.64, 0.86, 0.12 + bulge), 0.1) * 0.8, 0.0);
  float arc = p.y - 0.12 + 0.5 * sqrt(max(1.0 - p.x * p.x / 0.5, 0.0)) - 0.28;
  float flap = smax(box(p - vec3(0.0, 0.2, 0.14 + bulge), vec3(0.66, 0.68, 0.05), 0.05), -arc * 0.6, 0.04) * 0.7;
  d = join(d, vec2(flap, 1.0));
  float hem = max(abs(arc) * 0.6 - 0.022, box(p - vec3(0.0, 0.2, 0.165 + bulge), vec3(0.65, 0.67, 0.05), 0.04)) * 0.7;
  d = join(d, vec2(hem, 2.0));
  vec3 c = p - vec3(0.0, -0.1, 0.24 + bulge);
  float seal = tube(c.xzy, 0.27, 0.06, 0.03);
  seal = smax(seal, -tube(vec3(c.x, c.z - 0.07, c.y), 0.2, 0.03, 0.015), 0.02);
  float a = atan(c.y, c.x), r = length(c.xy);
  float star = r * (1.0 + 0.38 * cos(a * 5.0 + PI * 0.5)) - 0.12;
  return join(d, vec2(min(seal, smax(star * 0.55, abs(c.z) - 0.055, 0.015)), 2.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 2) return gold();
  vec3 paper = variant < 0.5 ? vec3(0.86, 0.05, 0.1) : vec3(0.98, 0.55, 0.08);
  if (id == 0 && p.y < -0.42) {
    vec2 q = vec2(abs(p.x), p.y + 0.62);
    float wave = abs(length(vec2(mod(q.x + 0.11, 0.22) - 0.11, q.y)) - 0.1);
    if (wave < 0.014 && q.x < 0.56 && q.y > 0.0) return gold();
  }
  return gloss(id == 1 ? paper * 1.12 : paper);
}
