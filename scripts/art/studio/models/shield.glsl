// The badge of a family; `variant` is its tier, from bronze up.
float plate(vec2 p, float grow) {
  p.y -= 0.12;
  p.x = abs(p.x);
  float side = p.y > 0.25 ? p.x - 0.74 : length(vec2(p.x + 0.72, p.y - 0.25)) - 1.46;
  float top = (p.y - 0.74 - 0.12 * p.x * p.x + 0.1 * smoothstep(0.25, 0.0, abs(p.x - 0.4))) * 0.9;
  return smax(side, top, 0.05) - grow;
}
vec2 map(vec3 p) {
  float flat_ = plate(p.xy, 0.0);
  float rim = smax(abs(flat_ + 0.05) - 0.085, abs(p.z) - 0.15, 0.06);
  float field = smax(flat_ + 0.08, abs(p.z) - 0.06 - 0.1 * smoothstep(0.0, -0.6, flat_), 0.03);
  vec2 d = join(vec2(rim * 0.8, 0.0), vec2(field * 0.8, 1.0));
  vec2 q = p.xy - vec2(0, 0.12);
  float a = atan(q.y, q.x), r = length(q);
  float five = abs(mod(a - PI * 0.5 + PI / 5.0, PI * 0.4) - PI / 5.0);
  float star = r * cos(five) - mix(0.2, 0.0, 0.0) - (0.42 - 0.2) * (1.0 - five / (PI / 5.0)) * 1.05;
  float raised = smax(star * 0.6, abs(p.z) - 0.3 + r * 0.28, 0.03);
  d = join(d, vec2(raised * 0.8, 2.0));
  for (float i = -1.0; i < 2.0; i++)
    d = join(d, vec2(egg(p - vec3(i * 0.66, 0.86 + 0.04 * abs(i) - 0.02, 0.13), vec3(0.085, 0.085, 0.07)), 3.0));
  return d;
}
vec3 tier(vec3 a, vec3 b, vec3 c, vec3 d, vec3 e, vec3 f, vec3 g) {
  float v = floor(variant + 0.5);
  return v < 1.0 ? a : v < 2.0 ? b : v < 3.0 ? c : v < 4.0 ? d : v < 5.0 ? e : v < 6.0 ? f : g;
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 0) return metal(tier(vec3(0.72, 0.36, 0.14), vec3(0.95, 0.62, 0.2), vec3(1.0, 0.6, 0.12), vec3(0.78, 0.84, 0.95), vec3(0.7, 0.8, 1.0), vec3(1.0, 0.62, 0.15), vec3(1.0, 0.62, 0.3)));
  if (id == 2) return metal(tier(vec3(0.95, 0.6, 0.35), vec3(1.0, 0.75, 0.3), vec3(1.0, 0.78, 0.3), vec3(0.95, 0.97, 1.0), vec3(0.95, 0.97, 1.0), vec3(1.0, 0.75, 0.25), vec3(1.0, 0.8, 0.4)));
  if (id == 3) return jewel(tier(vec3(1.0, 0.5, 0.2), vec3(0.2, 1.0, 0.6), vec3(1.0, 0.2, 0.2), vec3(0.4, 0.6, 1.0), vec3(0.2, 0.9, 1.0), vec3(0.2, 0.9, 0.5), vec3(1.0, 0.3, 0.8)));
  return gloss(tier(vec3(0.32, 0.13, 0.05), vec3(0.0, 0.36, 0.2), vec3(0.62, 0.2, 0.0), vec3(0.2, 0.25, 0.38), vec3(0.03, 0.22, 0.75), vec3(0.7, 0.02, 0.05), vec3(0.36, 0.03, 0.62)));
}
