// Rows of coins and leaves around a crown; `i` counts the rows from below.
vec3 inRow(vec3 p, float i, float turned, out float up) {
  up = -0.75 + 0.42 * i;
  float n = floor(13.5 * cos(up) + 1.5);
  p -= vec3(0, 0.34, 0);
  p.xz *= spin(turned * PI / n + i * 1.3);
  vec3 q = fold(p, n) - vec3(0.78 * cos(up), 0.68 * sin(up), 0);
  q.xy *= spin(up - PI / 2.0);
  return q;
}
vec2 map(vec3 p) {
  float far = length(p) - 1.35;
  if (far > 0.15) return vec2(far, 0.0);
  p.y += 0.04;
  vec3 t = p;
  t.x += 0.05 * sin(p.y * 6.0);
  float trunk = rod(t, vec3(0, -0.8, 0), vec3(0, 0.1, 0), 0.15, 0.09);
  vec3 b = fold(p, 5.0);
  trunk = smin(trunk, rod(b, vec3(0, -0.3, 0), vec3(0.5, 0.12, 0), 0.07, 0.035), 0.08);
  trunk = smin(trunk, rod(b, vec3(0.05, -0.72, 0), vec3(0.2, -0.86, 0), 0.06, 0.03), 0.08);
  vec2 d = vec2(trunk * 0.85, 0.0);
  d = join(d, vec2(egg(p - vec3(0, 0.34, 0), vec3(0.7, 0.6, 0.7)) + 0.03 * noise(p * 9.0), 1.0));
  for (float i = 0.0; i < 6.0; i++) {
    float up;
    vec3 c = inRow(p, i, 0.0, up);
    d = join(d, vec2(tube(c, 0.125, 0.02, 0.015) * 0.75, 2.0));
    vec3 l = inRow(p, i, 1.0, up);
    l.xy *= spin(0.35);
    d = join(d, vec2(egg(l - vec3(-0.06, -0.02, 0), vec3(0.15, 0.03, 0.07)) * 0.75, 3.0));
  }
  vec3 pot = p + vec3(0, 1.16, 0);
  d = join(d, vec2(cone(pot, 0.26, 0.4, 0.28, 0.04), 4.0));
  d = join(d, vec2(min(hoop(pot - vec3(0, 0.28, 0), 0.39, 0.045), hoop(pot - vec3(0, 0.02, 0), 0.26, 0.035)), 5.0));
  vec3 g = fold(pot, 8.0) - vec3(0.345, 0.15, 0);
  return join(d, vec2(ball(g, 0.05), 5.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 0) return metal(vec3(0.85, 0.42, 0.1));
  if (id == 1) return satin(vec3(0.02, 0.22, 0.05));
  if (id == 3) return Paint(vec3(0.06, 0.7, 0.2), 0.2, 0.2, 0.04, 0.0);
  if (id == 4) return gloss(vec3(0.8, 0.01, 0.06));
  return Paint(vec3(1.0, 0.6, 0.15), 1.0, 0.2, 0.1, 0.0);
}
