vec2 map(vec3 p) {
  vec3 q = p - vec3(0, 0.18, 0);
  float r = 0.2 + 0.24 * smoothstep(0.85, -0.62, q.y) ;
  float groove = 0.018 * cos(atan(q.z, q.x) * 10.0) * smoothstep(0.8, 0.3, abs(q.y));
  float ice = smax(length(q.xz) - r + groove, abs(q.y + 0.0) - 0.78, 0.22) * 0.8;
  vec2 d = vec2(ice, 0.0);
  vec3 w = q;
  float drip = q.y - 0.3 - 0.14 * sin(atan(w.z, w.x) * 4.0 + 0.7) - 0.05 * sin(atan(w.z, w.x) * 9.0);
  float cream = smax(smax(length(q.xz) - r - 0.035, abs(q.y) - 0.83, 0.22), -drip, 0.07) * 0.7;
  d = join(d, vec2(cream, 1.0));
  d = join(d, vec2(box(p - vec3(0, -0.92, 0), vec3(0.08, 0.36, 0.035), 0.035), 2.0));
  for (float i = 0.0; i < 13.0; i++) {
    float a = i * 2.4, y = 0.97 - i * 0.045;
    vec3 c = vec3(cos(a), 0.0, sin(a)) * (0.13 + 0.135 * min(i / 4.0, 1.0)) + vec3(0, min(y, 0.98), 0);
    vec3 n = p - c;
    n.xy *= spin(i); n.xz *= spin(i * 1.7);
    d = join(d, vec2(egg(n, vec3(0.075, 0.035, 0.045)), 3.0 + mod(i, 3.0)));
  }
  return d;
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(1.0, 0.62, 0.12));
  if (id == 2) return satin(vec3(0.85, 0.58, 0.3));
  if (id == 3) return satin(vec3(0.32, 0.55, 0.1));
  if (id == 4) return satin(vec3(0.95, 0.78, 0.5));
  if (id == 5) return satin(vec3(0.75, 0.05, 0.12));
  return gloss(vec3(0.98, 0.82, 0.52) * (0.96 + 0.08 * noise(p * 14.0)));
}
