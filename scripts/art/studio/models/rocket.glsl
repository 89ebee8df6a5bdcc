vec2 map(vec3 p) {
  float r = length(p.xz);
  float t = clamp((p.y + 0.75) / 1.85, 0.0, 1.0);
  float radius = 0.36 * pow(max(sin(PI * (0.2 + 0.8 * t)), 0.0), 0.62);
  float body = smax(r - radius, max(-0.72 - p.y, p.y - 1.1), 0.04) * 0.75;
  vec2 d = vec2(body, 0.0);
  d = join(d, vec2(tube(p - vec3(0, -0.78, 0), 0.2, 0.1, 0.03), 2.0));
  vec3 q = fold(p, 3.0);
  float fin = box(q - vec3(0.42, -0.55, 0), vec3(0.24, 0.34, 0.045), 0.04);
  fin = smax(fin, dot(q - vec3(0.28, -0.18, 0), normalize(vec3(0.75, 0.66, 0))), 0.06);
  fin = smax(fin, dot(q - vec3(0.3, -0.78, 0), normalize(vec3(-0.45, -0.9, 0))), 0.06);
  d = join(d, vec2(fin, 1.0));
  vec3 w = p - vec3(0.0, 0.3, 0.335);
  d = join(d, vec2(length(vec2(length(w.xy) - 0.15, w.z)) - 0.035, 2.0));
  return join(d, vec2(egg(w, vec3(0.14, 0.14, 0.05)), 3.0));
}
vec3 trim_() {
  if (variant < 0.5) return vec3(0.95, 0.1, 0.2);
  if (variant < 1.5) return vec3(0.05, 0.45, 0.95);
  if (variant < 2.5) return vec3(0.55, 0.1, 0.9);
  if (variant < 3.5) return vec3(0.95, 0.12, 0.5);
  return vec3(0.9, 0.45, 0.05);
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(trim_());
  if (id == 2) return gold();
  if (id == 3) return gloss(vec3(0.05, 0.35, 0.6));
  if (p.y > 0.62) return gloss(trim_());
  if (abs(p.y - 0.59) < 0.035 || abs(p.y + 0.32) < 0.03) return gold();
  if (variant > 3.5) return gold();
  return gloss(vec3(0.92, 0.9, 0.98));
}
