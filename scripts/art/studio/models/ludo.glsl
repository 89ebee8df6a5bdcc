// A ludo board with its pawns.
vec3 colorOf(vec2 p) {
  return p.x < 0.0 ? (p.y < 0.0 ? vec3(0.9, 0.03, 0.07) : vec3(0.02, 0.3, 0.95)) : (p.y < 0.0 ? vec3(0.02, 0.6, 0.16) : vec3(1.0, 0.62, 0.02));
}
vec2 pawn(vec3 p, float id) {
  float d = cone(p, 0.115, 0.045, 0.26, 0.03);
  d = smin(d, tube(p - vec3(0, 0.025, 0), 0.125, 0.025, 0.02), 0.04);
  return vec2(smin(d, ball(p - vec3(0, 0.31, 0), 0.088), 0.03), id);
}
vec2 map(vec3 p) {
  vec2 d = vec2(box(p, vec3(1.0, 0.07, 1.0), 0.05), 0.0);
  vec3 q = p - vec3(0, 0.07, 0);
  if (q.y > 0.5) return vec2(min(d.x, q.y - 0.4), 0.0);
  d = join(d, pawn(q - vec3(-0.74, 0, -0.5), 1.0));
  d = join(d, pawn(q - vec3(-0.46, 0, -0.74), 1.0));
  d = join(d, pawn(q - vec3(0.5, 0, -0.72), 2.0));
  d = join(d, pawn(q - vec3(0.72, 0, -0.46), 2.0));
  d = join(d, pawn(q - vec3(-0.5, 0, 0.7), 3.0));
  d = join(d, pawn(q - vec3(-0.13, 0, 0.4), 3.0));
  d = join(d, pawn(q - vec3(0.5, 0, 0.5), 4.0));
  return join(d, pawn(q - vec3(0.4, 0, 0.0), 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(colorOf(vec2(-1, -1)));
  if (id == 2) return gloss(colorOf(vec2(1, -1)));
  if (id == 3) return gloss(colorOf(vec2(-1, 1)));
  if (id == 4) return gloss(colorOf(vec2(1, 1)));
  vec2 q = abs(p.xz);
  vec3 white = vec3(0.95, 0.92, 0.86);
  if (max(q.x, q.y) > 0.95 || p.y < 0.05) return gold();
  float cell = 0.95 / 7.5;
  if (min(q.x, q.y) > cell * 1.5) {
    vec2 h = abs(q - cell * 4.5);
    float yard = max(h.x, h.y) - cell * 2.0;
    vec2 c = abs(h - cell * 0.9);
    vec3 color = colorOf(p.xz);
    vec3 inner = length(c) < cell * 0.62 ? color : white;
    return gloss(yard < 0.0 ? inner : color);
  }
  if (max(q.x, q.y) < cell * 1.5) {
    float up = q.x > q.y ? p.x : p.z;
    vec3 color = q.x > q.y ? (p.x < 0.0 ? colorOf(vec2(-1, -1)) : colorOf(vec2(1, 1))) : (p.z < 0.0 ? colorOf(vec2(1, -1)) : colorOf(vec2(-1, 1)));
    return gloss(color);
  }
  vec2 g = abs(fract(p.xz / cell + 0.5) - 0.5);
  vec3 color = white;
  if (min(q.x, q.y) < cell * 0.5 && max(q.x, q.y) < cell * 6.5)
    color = q.x > q.y ? (p.x < 0.0 ? colorOf(vec2(-1, -1)) : colorOf(vec2(1, 1))) : (p.z < 0.0 ? colorOf(vec2(1, -1)) : colorOf(vec2(-1, 1)));
  return gloss(mix(vec3(0.35, 0.28, 0.4), color, smoothstep(0.5, 0.46, max(g.x, g.y))));
}
