float stone(vec3 p) {
  p.xz *= spin(0.2);
  vec3 q = fold(p, 8.0);
  float crown = dot(q, normalize(vec3(0.62, 0.78, 0.0))) - 0.335;
  float base = dot(q, normalize(vec3(0.78, -0.62, 0.0))) - 0.315;
  float top = p.y - 0.2;
  vec3 r = fold(vec3(spin(PI / 8.0) * p.xz, p.y).xzy, 8.0);
  float bevel = dot(r, normalize(vec3(0.45, 0.89, 0.0))) - 0.315;
  return max(max(crown, base), max(top, bevel));
}
vec2 map(vec3 p) {
  p.y += 0.28;
  vec3 band = vec3(p.x, p.z, p.y);
  float width = 0.085 + 0.03 * smoothstep(0.2, 0.8, p.y);
  vec2 d = vec2(length(vec2((length(band.xz) - 0.66) * 1.35, band.y * 0.85)) - width, 0.0);
  vec3 q = p - vec3(0.0, 1.0, 0.0);
  for (float i = 0.0; i < 4.0; i++) {
    float a = i * PI / 2.0 + PI / 4.0;
    vec3 side = vec3(cos(a), 0.0, sin(a));
    d.x = smin(d.x, rod(q, side * 0.08 + vec3(0, -0.3, 0), side * 0.4 + vec3(0, 0.07, 0), 0.045, 0.038), 0.05);
  }
  vec3 small = vec3(abs(p.x), p.yz) - vec3(0.4, 0.64, 0.0);
  small.xy *= spin(-0.6);
  d = join(d, vec2(stone(small * 3.6) / 3.6, 1.0));
  // The fourth variant carries a heart.
  if (variant == 3.0) return join(d, vec2(heart((q - vec3(0.0, 0.12, 0.0)) / 0.52) * 0.52, 2.0));
  return join(d, vec2(stone(q / 1.25) * 1.25, 2.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  int look = int(variant);
  if (id == 1) return diamond();
  if (id == 2) {
    if (look == 3) return jewel(vec3(1.0, 0.16, 0.46));
    if (look == 4) return jewel(vec3(0.08, 0.3, 1.0));
    if (look == 5) return jewel(vec3(0.02, 0.72, 0.32));
    if (look == 6) return jewel(vec3(0.95, 0.03, 0.1));
    if (look == 7) return jewel(vec3(0.5, 0.12, 0.95));
    return diamond();
  }
  if (look == 1 || look == 4) return metal(vec3(0.78, 0.82, 0.92));
  if (look == 2 || look == 3) return metal(vec3(1.0, 0.52, 0.42));
  if (look == 7) return metal(vec3(0.2, 0.15, 0.3));
  return gold();
}
