// A golden stage microphone.
vec2 map(vec3 p) {
  p.y -= 0.1;
  float head = egg(p - vec3(0, 0.55, 0), vec3(0.42, 0.46, 0.42));
  float a = atan(p.z, p.x);
  head += 0.012 * (sin(a * 22.0 + p.y * 30.0) * sin(a * 22.0 - p.y * 30.0));
  vec2 d = vec2(head * 0.7, 0.0);
  d = join(d, vec2(hoop(p - vec3(0, 0.5, 0), 0.42, 0.045), 1.0));
  d = join(d, vec2(tube(p - vec3(0, 0.14, 0), 0.33, 0.07, 0.03), 1.0));
  float body = cone(p + vec3(0, 1.12, 0), 0.17, 0.3, 1.22, 0.04);
  d = join(d, vec2(body, 2.0));
  d = join(d, vec2(tube(p + vec3(0, 1.12, 0), 0.19, 0.05, 0.03), 1.0));
  return join(d, vec2(box(p - vec3(0, -0.28, 0.235), vec3(0.05, 0.11, 0.05), 0.03), 3.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 0) return metal(vec3(1.0, 0.66, 0.22));
  if (id == 1) return metal(vec3(1.0, 0.74, 0.34));
  if (id == 3) return lamp(vec3(0.3, 1.0, 0.6));
  return gloss(vec3(0.3, 0.03, 0.62));
}
