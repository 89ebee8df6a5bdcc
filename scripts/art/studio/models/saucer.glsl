vec2 map(vec3 p) {
  p.y += 0.06;
  vec2 d = vec2(smin(egg(p, vec3(1.08, 0.19, 1.08)), egg(p - vec3(0, 0.08, 0), vec3(0.62, 0.24, 0.62)), 0.12), 0.0);
  d = join(d, vec2(hoop(p, 1.05, 0.045), 1.0));
  d = join(d, vec2(egg(p - vec3(0, 0.2, 0), vec3(0.46, 0.44, 0.46)), 2.0));
  d = join(d, vec2(hoop(p - vec3(0, 0.26, 0), 0.47, 0.04), 1.0));
  vec3 l = fold(vec3(spin(clock * 1.2) * p.xz, p.y).xzy, 12.0) - vec3(0.86, 0.085, 0);
  d = join(d, vec2(ball(l, 0.06), 3.0));
  d = join(d, vec2(tube(p + vec3(0, 0.2, 0), 0.34, 0.04, 0.02), 1.0));
  d = join(d, vec2(egg(p + vec3(0, 0.24, 0), vec3(0.26, 0.06, 0.26)), 4.0));
  vec3 f = fold(vec3(spin(0.5) * p.xz, p.y).xzy, 3.0) - vec3(0.55, -0.24, 0);
  return join(d, vec2(rod(f, vec3(-0.1, 0.1, 0), vec3(0.06, -0.06, 0), 0.04, 0.06), 1.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gold();
  if (id == 2) return Paint(vec3(0.1, 0.75, 0.95), 0.0, 0.04, 0.25, 0.0);
  if (id == 3) return lamp(0.5 + 0.5 * cos(vec3(0, 2.1, 4.2) + floor(atan(p.z, p.x) * 2.0) * 1.3));
  if (id == 4) return lamp(vec3(0.35, 1.0, 0.95));
  return metal(vec3(0.62, 0.42, 0.98));
}
