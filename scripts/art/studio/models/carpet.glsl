vec2 map(vec3 p) {
  vec3 q = p;
  q.y -= 0.09 * sin(q.x * 3.4 - clock * 5.0) + 0.05 * sin(q.z * 4.0 + clock * 3.0);
  vec2 d = vec2(box(q, vec3(1.0, 0.035, 0.6), 0.03) * 0.8, 0.0);
  vec3 t = vec3(abs(q.x) - 1.08, q.y, mod(q.z + 0.06, 0.12) - 0.06);
  d = join(d, vec2(max(rod(t, vec3(-0.08, 0, 0), vec3(0.08, -0.03, 0), 0.012, 0.028), abs(q.z) - 0.58) * 0.8, 1.0));
  vec3 c = q - vec3(-0.25, 0.16, 0.0);
  d = join(d, vec2(egg(c, vec3(0.3, 0.14, 0.3)) * 0.8, 2.0));
  vec3 b = vec3(abs(c.x) - 0.25, c.y, abs(c.z) - 0.25);
  d = join(d, vec2(ball(b, 0.05) * 0.8, 1.0));
  vec3 l = q - vec3(0.38, 0.16, 0.05);
  float lamp_ = egg(l, vec3(0.2, 0.11, 0.13));
  lamp_ = smin(lamp_, rod(l, vec3(0.15, 0.02, 0), vec3(0.34, 0.1, 0), 0.05, 0.025), 0.05);
  lamp_ = smin(lamp_, ball(l - vec3(0, 0.14, 0), 0.04), 0.05);
  lamp_ = min(lamp_, length(vec2(length(l.xy + vec2(0.22, -0.02)) - 0.08, l.z)) - 0.016);
  return join(d, vec2(min(lamp_, cone(l + vec3(0, 0.15, 0), 0.1, 0.05, 0.1, 0.02)) * 0.8, 1.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gold();
  if (id == 2) return satin(vec3(0.45, 0.02, 0.6));
  vec2 b = abs(p.xz);
  float rim = max(b.x - 1.0, b.y - 0.6);
  if (rim > -0.05 || (rim < -0.13 && rim > -0.155)) return gold();
  if (rim > -0.13) {
    vec2 g = abs(fract(p.xz * 9.0) - 0.5);
    return satin(g.x + g.y < 0.34 ? vec3(1.0, 0.7, 0.15) : vec3(0.0, 0.2, 0.4));
  }
  vec2 c = p.xz * vec2(1.0, 1.35);
  float star = length(c) * (1.0 + 0.16 * cos(atan(c.y, c.x) * 8.0));
  if (star < 0.1 || abs(star - 0.34) < 0.022) return gold();
  if (star < 0.34) return satin(vec3(0.0, 0.22, 0.42));
  vec2 g = abs(fract(p.xz * 6.0) - 0.5);
  return satin(g.x + g.y < 0.14 ? vec3(1.0, 0.62, 0.12) : vec3(0.62, 0.0, 0.05));
}
