// A sharpened pencil that points down; its variant is its colour.
vec3 lead() { return variant < 0.5 ? vec3(0.95, 0.05, 0.3) : variant < 1.5 ? vec3(1.0, 0.6, 0.02) : variant < 2.5 ? vec3(0.05, 0.45, 0.95) : vec3(0.1, 0.7, 0.25); }
vec2 map(vec3 p) {
  vec3 f = fold(p, 6.0);
  float hex = f.x - 0.16;
  float point = (length(p.xz) - (p.y + 0.98) * 0.42) * 0.9;
  float body = smax(max(hex, p.y - 0.62), point, 0.005);
  vec2 d = vec2(max(body, -p.y - 0.97), 0.0);
  d = join(d, vec2(tube(p - vec3(0, 0.7, 0), 0.165, 0.08, 0.01), 1.0));
  return join(d, vec2(tube(p - vec3(0, 0.85, 0), 0.155, 0.09, 0.06), 2.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return metal(vec3(0.85, 0.82, 0.75));
  if (id == 2) return satin(vec3(1.0, 0.35, 0.5));
  if (length(p.xz) < 0.055 || p.y < -0.86) return gloss(lead());
  float wave = -0.56 + 0.05 * cos(atan(p.z, p.x) * 6.0);
  if (p.y < wave) return satin(vec3(0.95, 0.68, 0.38));
  return gloss(lead());
}
