// A feather that grows upwards from the origin, turned by `a` towards the right.
float feather(vec3 p, float a, float len, float wide) {
  p.xy *= spin(-a);
  p.x += 0.16 * p.y * p.y;
  return egg(p - vec3(0, len * 0.5, 0), vec3(wide, len * 0.54, 0.035));
}
vec2 map(vec3 p) {
  float far = length(p) - 1.4;
  if (far > 0.15) return vec2(far, 0.0);
  p.y += 0.02;
  vec3 q = vec3(abs(p.x), p.yz);
  vec3 w = q - vec3(0.14, 0.08, -0.02);
  w.xy *= spin(0.14 * sin(clock * 5.0));
  w.z += 0.22 * w.x * w.x;
  float wing = rod(w, vec3(0), vec3(0.46, 0.36, 0), 0.1, 0.05);
  for (float i = 0.0; i < 9.0; i++) {
    float t = i / 8.0;
    vec3 root = vec3(mix(vec2(0.02, -0.06), vec2(0.45, 0.36), t), -0.02);
    wing = min(wing, feather(w - root, mix(2.15, 0.42, t), mix(0.5, 0.78, t), 0.085));
    if (i < 7.0) wing = smin(wing, feather(w - root - vec3(0, 0, 0.05), mix(2.0, 0.5, t), mix(0.26, 0.36, t), 0.07), 0.02);
  }
  vec2 d = vec2(wing * 0.8, 0.0);
  // An eagle has a short tail and no crest.
  bool eagle = variant > 4.5;
  for (float i = -2.0; i < 3.0; i++) {
    if (eagle) {
      vec3 fan = p - vec3(0.0, -0.22, -0.04 - 0.02 * abs(i));
      d = join(d, vec2(feather(fan, PI + i * 0.24, 0.62, 0.1) * 0.8, 0.0));
      continue;
    }
    vec3 t = p - vec3(0.0, -0.28, -0.04 - 0.03 * abs(i));
    float down = clamp(-t.y, 0.0, 1.0);
    t.x -= i * (0.1 + 0.32 * down * down) + 0.07 * sin(down * 7.0 - clock * 5.0 + i);
    float plume = egg(t + vec3(0, 0.44 - 0.05 * abs(i), 0), vec3(0.06 + 0.05 * down, 0.5 - 0.04 * abs(i), 0.035));
    d = join(d, vec2(plume * 0.65, 0.0));
  }
  float body = egg(p - vec3(0, -0.06, 0.06), vec3(0.2, 0.32, 0.2));
  float neck = rod(p, vec3(0, 0.08, 0.1), vec3(0, 0.4, 0.2), 0.14, 0.085);
  body = smin(smin(body, neck, 0.1), ball(p - vec3(0, 0.46, 0.23), 0.125), 0.05);
  d = join(d, vec2(body, 1.0));
  d = join(d, vec2(rod(p, vec3(0, 0.45, 0.34), vec3(0, 0.38, 0.5), 0.05, 0.008), 2.0));
  d = join(d, vec2(ball(q - vec3(0.08, 0.49, 0.315), 0.028), 3.0));
  for (float i = -1.0; i < 2.0 && !eagle; i++) {
    vec3 c = p - vec3(0, 0.55, 0.2);
    d = join(d, vec2(feather(c, i * 0.5, 0.32 - 0.05 * abs(i), 0.035) * 0.8, 0.0));
  }
  return d;
}
// The phoenixes that people ride, and the eagle: from the heart of the wings to their tips, then the breast.
Paint plumage(int k, float out_, float vein, int id, float up) {
  vec3 a = vec3(1.0, 0.5, 0.75), b = vec3(0.85, 0.02, 0.4), breast = vec3(1.0, 0.75, 0.85);
  if (k == 3) { a = vec3(0.95, 0.97, 1.0); b = vec3(0.42, 0.7, 1.0); breast = vec3(1.0); }
  if (k == 4) { a = vec3(1.0, 0.8, 0.25); b = vec3(1.0, 0.42, 0.02); breast = vec3(1.0, 0.85, 0.4); }
  if (k == 5) { a = vec3(0.42, 0.16, 0.04); b = vec3(1.0, 0.58, 0.12); breast = mix(vec3(0.4, 0.15, 0.04), vec3(1.0, 0.94, 0.82), smoothstep(0.16, 0.24, up)); }
  if (k == 6) { a = vec3(0.34, 0.04, 0.75); b = vec3(0.85, 0.3, 1.0); breast = mix(vec3(0.3, 0.04, 0.62), vec3(1.0, 0.9, 1.0), smoothstep(0.16, 0.24, up)); }
  vec3 c = id == 1 ? breast : mix(a, b, smoothstep(0.2, 0.85, out_));
  return Paint(c * (0.78 + 0.3 * vein), k >= 5 ? 0.12 : 0.35, 0.22, k >= 5 ? 0.04 : 0.2, 0.0);
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 2) return gold();
  if (id == 3) return gloss(vec3(0.02));
  float out_ = clamp(length(p.xy * vec2(1.0, 0.95)) / 1.15, 0.0, 1.0);
  float vein = 0.5 + 0.5 * sin(atan(p.x, p.y + 0.1) * 46.0);
  if (variant > 1.5) return plumage(int(variant + 0.5), out_, vein, id, p.y);
  if (variant < 0.5) {
    vec3 warm = mix(vec3(1.0, 0.62, 0.06), vec3(0.95, 0.04, 0.01), smoothstep(0.2, 0.8, out_));
    if (id == 1) warm = mix(vec3(0.95, 0.1, 0.01), vec3(1.0, 0.6, 0.08), smoothstep(-0.3, 0.4, p.y));
    return Paint(warm * (0.75 + 0.35 * vein), 0.4, 0.25, 0.28, 0.0);
  }
  // Coal that still burns inside.
  float crack = smoothstep(0.1, 0.0, abs(noise(p * 7.0 + vec3(0, clock * 0.5, 0)) - 0.5));
  vec3 dark = mix(vec3(0.3, 0.0, 0.1), vec3(0.42, 0.02, 0.5), out_);
  return Paint(mix(dark, vec3(1.0, 0.34, 0.04), max(crack, smoothstep(0.75, 1.0, out_))), 0.45, 0.2, 0.1 + 0.7 * crack, 0.0);
}
