// A ludo pawn with a golden collar; its variant is its colour: red, green, yellow or blue.
vec3 lacquer() {
  return variant < 0.5 ? vec3(0.92, 0.02, 0.05) : variant < 1.5 ? vec3(0.02, 0.55, 0.13) : variant < 2.5 ? vec3(1.0, 0.58, 0.01) : vec3(0.02, 0.22, 0.95);
}
vec2 map(vec3 p) {
  p.y += 0.92;
  float body = cone(p - vec3(0, 0.14, 0), 0.46, 0.2, 0.9, 0.08);
  body = smin(body, tube(p - vec3(0, 0.13, 0), 0.62, 0.12, 0.1), 0.16);
  vec2 d = vec2(body, 0.0);
  d = join(d, vec2(tube(p - vec3(0, 1.04, 0), 0.34, 0.06, 0.05), 1.0));
  d = join(d, vec2(hoop(p - vec3(0, 0.27, 0), 0.585, 0.04), 1.0));
  return join(d, vec2(ball(p - vec3(0, 1.43, 0), 0.42), 0.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gold();
  return Paint(lacquer(), 0.0, 0.05, 0.0, 0.0);
}
