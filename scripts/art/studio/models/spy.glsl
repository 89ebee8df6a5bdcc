// Who is the spy: 0 somebody in hat, dark glasses and raised collar, 1 the magnifying glass that finds them.
vec2 spy(vec3 p) {
  vec3 q = vec3(abs(p.x), p.yz);
  vec2 d = vec2(egg(p - vec3(0, 0.02, 0), vec3(0.56, 0.64, 0.55)), 0.0);
  d = join(d, vec2(egg(p - vec3(0, -0.06, 0.56), vec3(0.08, 0.11, 0.09)), 0.0));
  d = join(d, vec2(box(q - vec3(0.25, 0.12, 0.5), vec3(0.2, 0.14, 0.07), 0.07), 3.0));
  d = join(d, vec2(min(box(p - vec3(0, 0.18, 0.53), vec3(0.12, 0.03, 0.04), 0.02), box(q - vec3(0.47, 0.17, 0.3), vec3(0.04, 0.03, 0.2), 0.02)), 3.0));
  vec3 h = p - vec3(0, 0.36, 0.04);
  h.yz *= spin(-0.12);
  h.xy *= spin(0.07);
  vec3 b = h;
  b.y -= 0.16 * b.x * b.x;
  d = join(d, vec2(tube(b, 1.0, 0.045, 0.04) * 0.8, 1.0));
  float crown = cone(h, 0.62, 0.5, 0.66, 0.14);
  crown = smax(crown, -egg(h - vec3(0, 0.78, 0.08), vec3(0.16, 0.24, 0.6)), 0.12);
  d = join(d, vec2(crown * 0.85, 1.0));
  d = join(d, vec2(tube(h - vec3(0, 0.11, 0), 0.635, 0.085, 0.03), 2.0));
  d = join(d, vec2(smax(egg(p - vec3(0, -1.12, -0.02), vec3(1.02, 0.66, 0.6)), -p.y - 1.2, 0.05), 1.0));
  vec3 c = q - vec3(0.42, -0.5, 0.2);
  c.xy *= spin(-0.45);
  c.xz *= spin(0.5);
  d = join(d, vec2(box(c, vec3(0.1, 0.34, 0.3), 0.08), 4.0));
  return join(d, vec2(smax(egg(p - vec3(0, -0.78, 0.46), vec3(0.13, 0.36, 0.12)), -p.y - 1.15, 0.04), 2.0));
}
vec2 glass(vec3 p) {
  vec3 q = (p - vec3(0.16, 0.24, 0)).xzy;
  vec2 d = vec2(hoop(q, 0.62, 0.1), 5.0);
  d = join(d, vec2(egg(q, vec3(0.6, 0.12, 0.6)), 6.0));
  d = join(d, vec2(rod(p, vec3(-0.3, -0.22, 0), vec3(-0.4, -0.32, 0), 0.09, 0.09), 5.0));
  return join(d, vec2(rod(p, vec3(-0.42, -0.34, 0), vec3(-0.86, -0.78, 0), 0.13, 0.16), 2.0));
}
vec2 map(vec3 p) { return variant < 0.5 ? spy(p) : glass(p); }
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return satin(vec3(0.16, 0.07, 0.34));
  if (id == 2) return gloss(vec3(0.92, 0.03, 0.12));
  if (id == 3) return gloss(vec3(0.012, 0.01, 0.03));
  if (id == 4) return satin(vec3(0.24, 0.11, 0.46));
  if (id == 5) return gold();
  if (id == 6) return Paint(vec3(0.36, 0.74, 1.0), 0.2, 0.03, 0.0, 0.0);
  float smile = abs(p.y + 0.33 - 0.9 * p.x * p.x - 0.12 * p.x) - 0.016;
  if (p.z > 0.0 && smile < 0.0 && abs(p.x) < 0.17) return satin(vec3(0.4, 0.05, 0.08));
  return satin(vec3(1.0, 0.62, 0.38));
}
