vec2 map(vec3 p) {
  p += vec3(0.08, 0.12, 0);
  float d = egg(p, vec3(0.66, 0.34, 0.46));
  d = smin(d, rod(p, vec3(0.45, 0.05, 0), vec3(0.92, 0.28, 0), 0.17, 0.07), 0.14);
  d = smin(d, rod(p, vec3(0.92, 0.28, 0), vec3(1.16, 0.3, 0), 0.07, 0.075), 0.08);
  d = smin(d, cone(p + vec3(0, 0.56, 0), 0.38, 0.14, 0.26, 0.03), 0.06);
  float lid = smin(egg(p - vec3(0, 0.3, 0), vec3(0.34, 0.2, 0.28)), ball(p - vec3(0, 0.56, 0), 0.08), 0.08);
  d = min(d, lid);
  vec3 h = p - vec3(-0.72, 0.08, 0);
  d = smin(d, length(vec2(length(h.xy * vec2(1.0, 0.85)) - 0.26, h.z)) - 0.045, 0.04);
  float a = atan(p.z, p.x);
  d += 0.012 * smoothstep(0.25, 0.0, abs(p.y + 0.05)) * cos(a * 16.0);
  vec2 r = vec2(d * 0.85, 0.0);
  r = join(r, vec2(hoop((p - vec3(0, 0.2, 0)) * vec3(0.68, 1.0, 1.0), 0.37, 0.03), 0.0));
  vec3 g = fold(p * vec3(0.7, 1, 1), 9.0) - vec3(0.455, 0.0, 0.0);
  return join(r, vec2(egg(g, vec3(0.03, 0.06, 0.05)), 1.0 + mod(sliceOf(p * vec3(0.7, 1, 1), 9.0) + 9.0, 2.0)));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return jewel(vec3(1.0, 0.05, 0.15));
  if (id == 2) return jewel(vec3(0.05, 0.85, 0.5));
  return gold();
}
