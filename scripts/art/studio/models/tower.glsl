float block(vec3 p, float at, float w, float h) { return box(p - vec3(0, at + h, 0), vec3(w, h, w), 0.025); }
vec3 side(vec3 p, float i) { float a = i * 1.571 + 0.785; return p - vec3(cos(a) * 0.5, 0, sin(a) * 0.5); }
vec2 map(vec3 p) {
  float far = box(p, vec3(0.95, 1.2, 0.95), 0.0);
  if (far > 0.15) return vec2(far, 0.0);
  p.y += 1.02;
  vec2 d = vec2(min(min(block(p, 0.0, 0.34, 0.42), block(p, 0.84, 0.265, 0.26)), block(p, 1.36, 0.185, 0.13)), 0.0);
  d = join(d, vec2(min(min(box(p - vec3(0, 0.84, 0), vec3(0.37, 0.02, 0.37), 0.015), box(p - vec3(0, 1.36, 0), vec3(0.295, 0.02, 0.295), 0.015)), box(p - vec3(0, 1.62, 0), vec3(0.21, 0.018, 0.21), 0.015)), 1.0));
  d = join(d, vec2(rod(p, vec3(0, 1.6, 0), vec3(0, 1.8, 0), 0.05, 0.018), 1.0));
  vec3 h = p - vec3(0, 1.93, 0);
  h.xz *= spin(clock * 1.6);
  d = join(d, vec2(heart(h * 5.4) / 5.4, 2.0));
  for (float i = 0.0; i < 4.0; i++) {
    vec3 s = side(p, i);
    float tall = 0.2 + 0.07 * mod(i * 3.0, 4.0);
    d = join(d, vec2(block(s, 0.0, 0.15, tall), 0.0));
    d = join(d, vec2(box(s - vec3(0, 2.0 * tall, 0), vec3(0.17, 0.016, 0.17), 0.012), 1.0));
    d = join(d, vec2(ball(s - vec3(0, 2.0 * tall + 0.07, 0), 0.055), 2.0));
  }
  d = join(d, vec2(tube(p + vec3(0, 0.05, 0), 0.88, 0.05, 0.03), 3.0));
  d = join(d, vec2(hoop(p + vec3(0, 0.02, 0), 0.88, 0.035), 1.0));
  vec3 t = fold(p, 12.0) - vec3(0.76, 0.08, 0);
  return join(d, vec2(min(ball(t, 0.075), rod(t, vec3(0, -0.1, 0), vec3(0), 0.02, 0.02)), 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  p.y += 1.02;
  if (id == 1) return gold();
  if (id == 2) return jewel(vec3(1.0, 0.04, 0.3));
  if (id == 3) return satin(vec3(0.55, 0.2, 0.6));
  if (id == 4) return satin(vec3(1.0, 0.4, 0.62));
  if (n.y > 0.7) return satin(vec3(0.8, 0.3, 0.55));
  float across = abs(n.x) > abs(n.z) ? p.z : p.x;
  vec2 cell = vec2(across * 13.5, p.y * 13.0);
  vec2 at = abs(fract(cell) - 0.5);
  if (at.x > 0.36 || at.y > 0.33) return Paint(vec3(1.0, 0.2, 0.5), 0.75, 0.18, 0.0, 0.0);
  float lit = hash(vec3(floor(cell), floor(abs(n.x) * 2.0) + floor(clock * 1.4)));
  if (lit > 0.62) return lamp(lit > 0.85 ? vec3(1.0, 0.55, 0.85) : vec3(1.0, 0.78, 0.4));
  return gloss(vec3(0.2, 0.03, 0.28));
}
