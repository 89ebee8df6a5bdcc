// A quiz: 0 the light that goes on, 1 the question.
vec2 light(vec3 p) {
  float glass = smin(ball(p - vec3(0, 0.26, 0), 0.66), rod(p, vec3(0, -0.1, 0), vec3(0, -0.46, 0), 0.42, 0.29), 0.3);
  vec2 d = vec2(glass, 0.0);
  vec3 b = p - vec3(0, -0.72, 0);
  float thread = 0.3 + 0.035 * cos(b.y * 34.0 + atan(p.z, p.x));
  d = join(d, vec2(tube(b, thread, 0.2, 0.05) * 0.7, 1.0));
  return join(d, vec2(egg(p - vec3(0, -0.94, 0), vec3(0.17, 0.1, 0.17)), 2.0));
}
vec2 question(vec3 p) {
  vec3 line[8] = vec3[8](vec3(-0.42, 0.4, 0), vec3(-0.32, 0.68, 0), vec3(-0.02, 0.82, 0), vec3(0.3, 0.7, 0),
                         vec3(0.42, 0.42, 0), vec3(0.3, 0.16, 0), vec3(0.06, -0.04, 0), vec3(0.0, -0.3, 0));
  float d = 9.0;
  for (int i = 0; i < 7; i++) d = smin(d, rod(p, line[i], line[i + 1], 0.17, 0.17), 0.05);
  return vec2(min(d, ball(p - vec3(0, -0.76, 0), 0.2)), 3.0);
}
vec2 map(vec3 p) { return variant < 0.5 ? light(p) : question(p); }
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return metal(vec3(0.62, 0.6, 0.82));
  if (id == 2) return gloss(vec3(0.05, 0.03, 0.12));
  if (id == 3) return gloss(variant < 1.5 ? vec3(1.0, 0.2, 0.55) : vec3(0.05, 0.62, 0.95));
  return Paint(mix(vec3(1.0, 0.42, 0.02), vec3(1.0, 0.8, 0.2), smoothstep(-0.4, 0.7, p.y)), 0.0, 0.08, 0.28, 0.0);
}
