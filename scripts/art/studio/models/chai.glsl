// Tea in a cup of baked clay, with a biscuit.
vec2 map(vec3 p) {
  p.y += 0.1;
  float y = clamp((p.y + 0.7) / 1.3, 0.0, 1.0);
  float r = 0.42 + 0.27 * y + 0.04 * sin(y * PI) + 0.012 * sin(p.y * 40.0) * step(0.1, y) * step(y, 0.72);
  float wall = smax(abs(length(p.xz) - r) - 0.045, abs(p.y + 0.05) - 0.65, 0.06);
  float base = tube(p - vec3(0, -0.66, 0), 0.42, 0.05, 0.04);
  vec2 d = vec2(min(wall, base) * 0.85, 0.0);
  d.x = min(d.x, hoop(p - vec3(0, 0.59, 0), 0.69, 0.055));
  vec3 t = p - vec3(0, 0.42, 0);
  d = join(d, vec2(max(length(t.xz) - 0.64, abs(t.y) - 0.03 - 0.008 * sin(length(t.xz - 0.1) * 18.0)), 1.0));
  for (float i = 0.0; i < 9.0; i++) {
    vec3 b = t - vec3(cos(i * 2.4 + 1.0) * 0.56, 0.03, sin(i * 2.4 + 1.0) * 0.56);
    d = join(d, vec2(ball(b, 0.035 + 0.02 * fract(i * 0.37)), 2.0));
  }
  vec3 k = p - vec3(0.3, 0.72, -0.1);
  k.xy *= spin(0.45);
  d = join(d, vec2(box(k, vec3(0.15, 0.42, 0.05), 0.05) + 0.012 * smoothstep(0.8, 1.0, sin(k.y * 34.0)), 3.0));
  vec3 s = p - vec3(-0.28, 0.62, 0.05);
  s.xy *= spin(-0.35);
  return join(d, vec2(tube(s, 0.055, 0.42, 0.02), 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(0.72, 0.36, 0.13));
  if (id == 2) return gloss(vec3(0.88, 0.6, 0.34));
  if (id == 3) return satin(vec3(0.9, 0.56, 0.2));
  if (id == 4) return matte(vec3(0.42, 0.17, 0.06));
  float band = smoothstep(0.015, 0.0, abs(abs(p.y + 0.12) - 0.1) - 0.015);
  float a = atan(p.z, p.x) * 14.0 / PI;
  float dots = smoothstep(0.05, 0.02, length(vec2((fract(a) - 0.5) * 0.16, p.y + 0.12)) - 0.025);
  return satin(mix(vec3(0.66, 0.23, 0.09), vec3(1.0, 0.86, 0.62), max(band, dots)));
}
