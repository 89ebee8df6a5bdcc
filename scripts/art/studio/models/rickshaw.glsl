// An auto-rickshaw, its front towards +x.
float cabin(vec3 p) {
  float front = 0.62 - 0.34 * smoothstep(0.0, 0.75, p.y) - 0.1 * smoothstep(-0.1, -0.45, p.y);
  float d = smax(p.x - front, -0.78 - p.x, 0.12);
  d = smax(d, abs(p.z) - 0.44 + 0.05 * smoothstep(0.1, 0.7, p.y) + 0.12 * smoothstep(0.1, 0.65, p.x), 0.1);
  return smax(d, abs(p.y - 0.12) - 0.6, 0.16);
}
vec2 map(vec3 p) {
  p.y += 0.02;
  p.y -= 0.015 * sin(clock * 14.0);
  float body = cabin(p);
  vec3 q = vec3(p.xy, abs(p.z));
  float door = box(p - vec3(-0.06, 0.14, 0), vec3(0.36, 0.34, 0.9), 0.1);
  float inside = cabin((p - vec3(0, 0.02, 0)) / 0.9) * 0.9;
  float windscreen = box(p - vec3(0.6, 0.28, 0), vec3(0.35, 0.19, 0.26), 0.06);
  float hull = smax(smax(body, -door, 0.03), -inside, 0.02);
  hull = smax(hull, -windscreen, 0.02);
  vec2 d = vec2(hull * 0.75, 0.0);
  d = join(d, vec2(box(p - vec3(-0.42, -0.12, 0), vec3(0.16, 0.12, 0.32), 0.05), 3.0));
  d = join(d, vec2(box(p - vec3(-0.56, 0.12, 0), vec3(0.05, 0.22, 0.32), 0.04), 3.0));
  d = join(d, vec2(box(p - vec3(0.45, 0.28, 0), vec3(0.012, 0.19, 0.26), 0.005), 6.0));
  vec3 w = vec3(p.x + 0.52, p.y + 0.52, q.z - 0.36);
  float tyres = min(tube(w.xzy, 0.19, 0.06, 0.03), tube((p - vec3(0.5, -0.52, 0)).xzy, 0.19, 0.06, 0.03));
  d = join(d, vec2(tyres, 2.0));
  float hubs = min(tube(w.xzy, 0.09, 0.07, 0.02), tube((p - vec3(0.5, -0.52, 0)).xzy, 0.09, 0.07, 0.02));
  d = join(d, vec2(hubs, 4.0));
  d = join(d, vec2(smax(length(p.xy - vec2(0.5, -0.52)) - 0.26, max(abs(p.z) - 0.11, -0.5 - p.y), 0.03), 1.0));
  d = join(d, vec2(egg(p - vec3(0.6, -0.04, 0), vec3(0.05, 0.09, 0.09)), 5.0));
  d = join(d, vec2(length(vec2(length((p - vec3(0.61, -0.04, 0)).yz) - 0.095, p.x - 0.61)) - 0.02, 4.0));
  float bead = ball(vec3(mod(p.x + 0.06, 0.12) - 0.06, p.y - 0.52, q.z - 0.42), 0.03);
  d = join(d, vec2(max(bead, abs(p.x + 0.1) - 0.42), 7.0));
  return join(d, vec2(min(hoop(p - vec3(0.08, 0.78, 0), 0.1, 0.02), box(p - vec3(-0.1, 0.73, 0), vec3(0.36, 0.015, 0.3), 0.01)), 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(0.01, 0.3, 0.08));
  if (id == 2) return satin(vec3(0.02));
  if (id == 3) return satin(vec3(0.7, 0.0, 0.08));
  if (id == 4) return gold();
  if (id == 5) return lamp(vec3(1.0, 0.9, 0.6));
  if (id == 6) return gloss(vec3(0.05, 0.12, 0.2));
  if (id == 7) return satin(vec3(1.0, 0.35 + 0.4 * mod(floor(p.x / 0.12 + 0.5), 2.0), 0.02));
  float stripe = abs(p.y + 0.13);
  if (stripe < 0.02) return gold();
  if (p.y > 0.46 || p.y < -0.13) return gloss(vec3(0.01, 0.33, 0.09));
  return gloss(vec3(1.0, 0.6, 0.0));
}
