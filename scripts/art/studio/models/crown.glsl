const float POINTS = 8.0;
vec2 map(vec3 p) {
  p.y += 0.12;
  float r = length(p.xz), a = atan(p.z, p.x);
  float flare = 0.66 + 0.2 * smoothstep(-0.5, 0.7, p.y);
  float wave = abs(fract(a / (2.0 * PI) * POINTS) - 0.5) * 2.0;
  float top = 0.0 + 0.58 * pow(wave, 1.5);
  float wall = smax(abs(r - flare) - 0.035, max(p.y - top, -0.5 - p.y), 0.05) * 0.62;
  vec2 d = vec2(wall, 0.0);
  d.x = min(d.x, hoop(p - vec3(0, -0.48, 0), 0.67, 0.07));
  d.x = min(d.x, hoop(p - vec3(0, -0.14, 0), 0.72, 0.045));
  float half_ = PI / POINTS;
  d = join(d, vec2(ball(fold(p, POINTS) - vec3(0.845, 0.6, 0.0), 0.085), 4.0));
  vec3 g = fold(vec3(spin(half_) * p.xz, p.y).xzy, POINTS);
  float gem = egg(g - vec3(0.735, -0.31, 0.0), vec3(0.07, 0.11, 0.1));
  d = join(d, vec2(gem, 1.0 + mod(sliceOf(vec3(spin(half_) * p.xz, p.y).xzy, POINTS) + 16.0, 2.0)));
  g = fold(p, POINTS);
  d = join(d, vec2(ball(g - vec3(0.74, -0.31, 0.0), 0.045), 4.0));
  float cap = egg(p - vec3(0, -0.12, 0), vec3(0.62, 0.5, 0.62)) + 0.02 * cos(a * POINTS);
  return join(d, vec2(cap, 3.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return jewel(vec3(1.0, 0.12, 0.25));
  if (id == 2) return jewel(vec3(0.15, 0.55, 1.0));
  if (id == 3) return satin(vec3(0.62, 0.02, 0.12));
  if (id == 4) return gloss(vec3(1.0, 0.93, 0.86));
  return gold();
}
