// The middle line of the body, from the tail (0) to the neck (1): it winds upwards.
vec3 spine(float t) {
  float a = 1.1 + t * 9.6;
  float r = 0.66 - 0.5 * t * t + 0.06 * sin(t * PI);
  return vec3(cos(a) * r, -0.82 + 1.16 * t, sin(a) * r * 0.75);
}
float thick(float t) { return 0.04 + 0.15 * sin(PI * clamp(0.08 + t * 0.72, 0.0, 1.0)); }
// Looks along +z, a little down.
vec3 headOf(vec3 p) { vec3 q = p - spine(1.0) - vec3(0.02, 0.14, 0.1); q.xz *= spin(-0.25); q.yz *= spin(0.12); return q / 1.8; }
vec2 map(vec3 p) {
  float far = length(p) - 1.4;
  if (far > 0.15) return vec2(far, 0.0);
  float body = 1e3, fins = 1e3;
  vec3 a = spine(0.0);
  for (float i = 1.0; i < 21.0; i++) {
    float t = i / 20.0;
    vec3 b = spine(t);
    body = smin(body, rod(p, a, b, thick(t - 0.05), thick(t)), 0.03);
    vec3 up = normalize(vec3(b.x * 0.6, 0.8, b.z * 0.6));
    fins = min(fins, rod(p, b, b + up * (thick(t) + 0.09), 0.05, 0.006));
    a = b;
  }
  vec3 h = headOf(p), q = vec3(abs(h.x), h.yz);
  float skull = smin(egg(h, vec3(0.17, 0.14, 0.19)), egg(h - vec3(0, -0.03, 0.2), vec3(0.11, 0.075, 0.17)), 0.08);
  skull = smin(skull, ball(q - vec3(0.055, 0.01, 0.34), 0.042), 0.04);
  skull = smin(skull, rod(q, vec3(0.03, 0.085, 0.21), vec3(0.16, 0.15, 0.1), 0.028, 0.014), 0.03);
  float jaw = egg(h - vec3(0, -0.15, 0.15), vec3(0.085, 0.035, 0.17));
  float neck = rod(p, a, spine(1.0) + vec3(0.02, 0.12, 0.06), 0.14, 0.14);
  body = smin(body, neck, 0.08);
  vec2 d = vec2(body * 0.85, 0.0);
  d = join(d, vec2(smin(skull, jaw, 0.02) * 1.75, 1.0));
  d = join(d, vec2(fins, 2.0));
  d = join(d, vec2(ball(q - vec3(0.1, 0.06, 0.155), 0.052) * 1.75, 3.0));
  float horn = rod(q, vec3(0.08, 0.1, -0.06), vec3(0.19, 0.3, -0.2), 0.04, 0.028);
  horn = min(horn, rod(q, vec3(0.19, 0.3, -0.2), vec3(0.2, 0.46, -0.2), 0.028, 0.008));
  horn = min(horn, rod(q, vec3(0.15, 0.22, -0.15), vec3(0.27, 0.3, -0.1), 0.022, 0.006));
  d = join(d, vec2(horn * 1.75, 4.0));
  vec3 m = q;
  m.y += 0.04 * sin(m.x * 14.0 + clock * 4.0);
  float beard = min(rod(m, vec3(0.07, -0.03, 0.33), vec3(0.34, -0.02, 0.32), 0.017, 0.012), rod(m, vec3(0.34, -0.02, 0.32), vec3(0.5, 0.14, 0.24), 0.012, 0.004));
  d = join(d, vec2(beard, 4.0));
  float mane = 1e3;
  for (float i = 0.0; i < 5.0; i++)
    mane = min(mane, rod(q, vec3(0.12, 0.06 - i * 0.05, -0.04), vec3(0.3 - 0.02 * i, 0.16 - i * 0.12, -0.16), 0.05, 0.005));
  d = join(d, vec2(min(mane, rod(h, vec3(0, -0.17, 0.22), vec3(0, -0.34, 0.2), 0.04, 0.005)) * 1.75, 2.0));
  float teeth = rod(q, vec3(0.07, -0.08, 0.3), vec3(0.07, -0.135, 0.31), 0.016, 0.004);
  d = join(d, vec2(teeth * 1.75, 4.0));
  // The pearl that it guards.
  d = join(d, vec2(ball(p - vec3(0.6, 0.1, 0.62), 0.12), 5.0));
  float cloud = 1e3;
  for (float i = 0.0; i < 9.0; i++) {
    float c = i * 2.0 * PI / 9.0;
    cloud = smin(cloud, ball(p - vec3(cos(c) * 0.72, -0.93 + 0.05 * sin(i * 2.7), sin(c) * 0.5), 0.2 + 0.06 * sin(i * 4.1)), 0.1);
  }
  return join(d, vec2(smin(cloud, egg(p + vec3(0, 1.0, 0), vec3(0.75, 0.17, 0.5)), 0.1), 6.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gold();
  if (id == 2) return Paint(vec3(0.95, 0.1, 0.02), 0.3, 0.25, 0.1, 0.0);
  if (id == 3) {
    vec3 e = headOf(p);
    vec2 pupil = vec2(abs(e.x) - 0.1, e.y - 0.06);
    if (abs(pupil.x) < 0.011 && abs(pupil.y) < 0.034) return gloss(vec3(0.01));
    return Paint(vec3(1.0, 0.62, 0.04), 0.0, 0.05, 0.6, 0.0);
  }
  if (id == 4) return gloss(vec3(1.0, 0.9, 0.75));
  if (id == 5) return Paint(vec3(0.55, 0.85, 1.0), 0.1, 0.03, 0.4, 0.0);
  if (id == 6) return matte(vec3(0.98, 0.86, 0.9));
  // Scales: rows that overlap like tiles.
  vec2 s = vec2(atan(p.z, p.x) * 9.0, (p.y - 0.12 * atan(p.z, p.x)) * 17.0);
  s.x += 0.5 * mod(floor(s.y), 2.0);
  float scale = length(vec2(fract(s.x) - 0.5, fract(s.y))) ;
  return Paint(mix(vec3(0.8, 0.28, 0.03), vec3(1.0, 0.64, 0.16), smoothstep(0.95, 0.45, scale)), 1.0, 0.17, 0.0, 0.0);
}
