float tower(vec3 p, float r, float h) {
  float walls = tube(p - vec3(0, h * 0.5, 0), r, h * 0.5, 0.02);
  float rim = tube(p - vec3(0, h, 0), r * 1.18, 0.045, 0.02);
  float notch = abs(fract(atan(p.z, p.x) / PI * 5.0) - 0.5) - 0.25;
  float teeth = smax(smax(abs(length(p.xz) - r * 1.1) - 0.02, abs(p.y - h - 0.075) - 0.05, 0.01), notch * r, 0.01);
  return min(walls, min(rim, teeth * 0.8));
}
float roof(vec3 p, float r, float h, float tall) {
  p.y -= h + 0.06;
  float y = clamp(p.y / tall, 0.0, 1.0);
  return smax((length(p.xz) - r * 1.12 * pow(1.0 - y, 1.25)) * 0.55, abs(p.y - tall * 0.5) - tall * 0.5, 0.02);
}
vec2 turret(vec2 d, vec3 p, float r, float h, float tall) {
  d = join(d, vec2(tower(p, r, h), 0.0));
  d = join(d, vec2(roof(p, r, h, tall), 1.0));
  d = join(d, vec2(ball(p - vec3(0, h + tall + 0.05, 0), 0.032), 2.0));
  vec3 f = p - vec3(0.1, h + tall + 0.2, 0.02 * sin(p.x * 18.0 + clock * 6.0));
  d = join(d, vec2(max(box(f, vec3(0.1, 0.06, 0.008), 0.004), f.x * 0.6 + abs(f.y) - 0.065), 5.0));
  return join(d, vec2(tube(p - vec3(0, h + tall + 0.14, 0), 0.01, 0.14, 0.004), 2.0));
}
vec2 map(vec3 p) {
  p.y += 0.62;
  vec3 q = vec3(abs(p.x), p.yz);
  vec2 d = vec2(box(p - vec3(0, 0.18, 0), vec3(0.56, 0.22, 0.36), 0.03), 0.0);
  d = turret(d, p - vec3(0, 0, -0.08), 0.235, 0.92, 0.5);
  d = turret(d, q - vec3(0.36, 0, -0.02), 0.15, 0.62, 0.36);
  d = turret(d, q - vec3(0.62, 0, 0.26), 0.14, 0.36, 0.32);
  float gate = max(max(abs(p.x) - 0.13, p.y - 0.2), -0.05 - p.y);
  gate = max(min(gate, length(vec2(p.x, p.y - 0.2)) - 0.13), abs(p.z - 0.36) - 0.03);
  d = join(d, vec2(gate, 3.0));
  float cloud = 1e3;
  for (float i = 0.0; i < 11.0; i++) {
    float a = i * 2.0 * PI / 11.0;
    vec3 c = vec3(cos(a) * 0.78, -0.16 + 0.05 * sin(i * 2.7), sin(a) * 0.5);
    cloud = smin(cloud, ball(p - c, 0.23 + 0.07 * sin(i * 4.1)), 0.1);
  }
  cloud = smin(cloud, egg(p - vec3(0, -0.22, 0), vec3(0.8, 0.2, 0.55)), 0.1);
  return join(d, vec2(cloud, 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  p.y += 0.62;
  if (id == 1) return gloss(mix(vec3(0.42, 0.06, 0.75), vec3(0.95, 0.1, 0.5), 0.5 + 0.5 * sin(p.y * 9.0)));
  if (id == 2) return gold();
  if (id == 3) return lamp(vec3(1.0, 0.6, 0.18));
  if (id == 4) return matte(vec3(0.98, 0.86, 0.98));
  if (id == 5) return satin(vec3(1.0, 0.75, 0.1));
  vec3 q = vec3(abs(p.x), p.yz);
  vec2 w = vec2(min(min(abs(q.x), abs(q.x - 0.36)), abs(q.x - 0.62)), abs(fract((p.y - 0.06) * 3.7) - 0.5) / 3.7);
  if (n.z > 0.6 && w.x < 0.034 && w.y < 0.055 && p.y > 0.2 && p.y < 0.9) return lamp(vec3(1.0, 0.66, 0.22));
  return satin(vec3(1.0, 0.7, 0.82));
}
