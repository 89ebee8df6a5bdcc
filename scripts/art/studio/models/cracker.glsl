// A firework on its stick.
vec2 map(vec3 p) {
  vec2 d = vec2(tube(p - vec3(0, 0.12, 0), 0.27, 0.46, 0.03), 0.0);
  d = join(d, vec2(cone(p - vec3(0, 0.58, 0), 0.34, 0.01, 0.48, 0.02), 1.0));
  d = join(d, vec2(min(hoop(p - vec3(0, 0.57, 0), 0.29, 0.04), hoop(p + vec3(0, 0.33, 0), 0.275, 0.035)), 2.0));
  d = join(d, vec2(rod(p, vec3(0.2, -0.2, -0.2), vec3(0.2, -1.2, -0.2), 0.035, 0.03), 3.0));
  d = join(d, vec2(rod(p, vec3(0, -0.34, 0), vec3(-0.05, -0.52, 0.03), 0.025, 0.02), 3.0));
  return join(d, vec2(ball(p - vec3(-0.05, -0.56, 0.03), 0.06), 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(0.9, 0.0, 0.1));
  if (id == 2) return gold();
  if (id == 3) return satin(vec3(0.75, 0.48, 0.24));
  if (id == 4) return lamp(vec3(1.0, 0.75, 0.2));
  float s = fract((atan(p.z, p.x) / (2.0 * PI)) * 3.0 + p.y * 1.3);
  if (s < 0.1 || (s > 0.5 && s < 0.6)) return gold();
  return gloss(s < 0.5 ? vec3(0.35, 0.02, 0.75) : vec3(0.95, 0.03, 0.25));
}
