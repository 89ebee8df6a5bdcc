vec3 sail(vec3 p) { return (p - vec3(0, 0.34, 0)) / 0.92; }
vec2 map(vec3 p) {
  vec3 q = sail(p);
  vec2 d = vec2(heart(vec3(q.xy, q.z * 0.8)) * 0.92, 0.0);
  vec3 b = p + vec3(0, 0.98, 0);
  float wall = smax(box(b, vec3(0.17, 0.13, 0.17), 0.04), -box(b - vec3(0, 0.12, 0), vec3(0.13, 0.13, 0.13), 0.03), 0.02);
  d = join(d, vec2(wall, 1.0));
  d = join(d, vec2(box(b - vec3(0, 0.13, 0), vec3(0.185, 0.022, 0.185), 0.02), 2.0));
  vec3 r = vec3(abs(p.x), p.y, abs(p.z));
  d = join(d, vec2(rod(r, vec3(0.16, -0.85, 0.16), vec3(0.13, -0.34, 0.12), 0.012, 0.012), 2.0));
  d = join(d, vec2(tube(p + vec3(0, 0.66, 0), 0.05, 0.04, 0.01), 2.0));
  return join(d, vec2(egg(p + vec3(0, 0.55, 0), vec3(0.035, 0.09 + 0.015 * sin(clock * 20.0), 0.035)), 3.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) {
    vec2 weave = sin(vec2((p.x + p.z) * 62.0, p.y * 74.0));
    return satin(vec3(0.62, 0.3, 0.09) * (0.75 + 0.3 * weave.x * weave.y));
  }
  if (id == 2) return gold();
  if (id == 3) return lamp(vec3(1.0, 0.55, 0.12));
  vec3 q = sail(p);
  // Seams run from the foot to the top, as on a real balloon.
  float lane = atan(q.x, q.y + 1.05) * 13.0 / PI;
  float seam = abs(fract(lane) - 0.5);
  if (seam > 0.465) return gold();
  return gloss(mod(floor(lane), 2.0) < 0.5 ? vec3(0.95, 0.01, 0.09) : vec3(1.0, 0.2, 0.42));
}
