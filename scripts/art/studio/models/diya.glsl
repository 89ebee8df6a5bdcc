// A clay lamp for a flame.
vec2 map(vec3 p) {
  p.y += 0.15;
  float lip = 1.0 + 0.35 * smoothstep(0.35, 1.0, p.z) * smoothstep(0.6, 0.0, abs(p.x));
  vec3 q = vec3(p.x, p.y, p.z / lip);
  float bowl = egg(q, vec3(1.0, 0.62, 0.9));
  float hollow = egg(q - vec3(0, 0.2, 0), vec3(0.88, 0.5, 0.78));
  float d = smax(smax(bowl, q.y - 0.06, 0.05), -hollow, 0.04);
  vec2 r = vec2(d * 0.75, 0.0);
  r = join(r, vec2(tube(q - vec3(0, -0.12, 0), 0.76, 0.02, 0.01), 1.0));
  vec3 g = fold(q, 12.0) - vec3(0.93, -0.14, 0.0);
  r = join(r, vec2(ball(g, 0.065), 2.0));
  return join(r, vec2(tube(q + vec3(0, 0.6, 0), 0.36, 0.07, 0.03), 0.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(1.0, 0.62, 0.08));
  if (id == 2) return gold();
  return satin(vec3(0.72, 0.2, 0.06));
}
