// Things to throw at a friend: 0 cake, 1 bomb, 2 cactus with a guitar, 3 bowl of curry, 4 donkey, 5 egg, 6 frying pan,
// 7 lips, 8 chicken, 9 slipper, 10 tomato.
bool is(int a) { return int(variant + 0.5) == a; }

vec2 animal(vec3 p, bool bird) {
  vec3 q = vec3(abs(p.x), p.yz);
  if (bird) {
    vec2 d = vec2(smin(egg(p + vec3(0, 0.35, 0), vec3(0.62, 0.55, 0.6)), ball(p - vec3(0, 0.38, 0.08), 0.36), 0.25), 0.0);
    d = join(d, vec2(egg(vec3(spin(0.5) * (q.xy - vec2(0.62, -0.25)), q.z), vec3(0.3, 0.14, 0.3)), 0.0));
    d = join(d, vec2(smax(rod(p, vec3(0, 0.36, 0.38), vec3(0, 0.34, 0.72), 0.14, 0.02), -egg(p - vec3(0, 0.3, 0.7), vec3(0.2, 0.035, 0.26)), 0.01), 2.0));
    for (float i = -1.0; i < 2.0; i++) d = join(d, vec2(ball(p - vec3(0, 0.78 - 0.05 * i * i, 0.1 + i * 0.13), 0.11), 1.0));
    d = join(d, vec2(egg(p - vec3(0, 0.12, 0.42), vec3(0.07, 0.13, 0.07)), 1.0));
    return join(d, vec2(ball(q - vec3(0.15, 0.46, 0.36), 0.07), 3.0));
  }
  float head = smin(egg(p - vec3(0, 0.2, 0), vec3(0.46, 0.52, 0.48)), egg(p - vec3(0, -0.32, 0.32), vec3(0.36, 0.34, 0.4)), 0.2);
  float ears = rod(q, vec3(0.26, 0.6, 0), vec3(0.42, 1.15, -0.02), 0.13, 0.07);
  vec2 d = vec2(smin(head, ears, 0.08), 4.0);
  d = join(d, vec2(egg(p - vec3(0, -0.42, 0.4), vec3(0.35, 0.25, 0.36)), 5.0));
  d = join(d, vec2(min(ball(q - vec3(0.25, 0.28, 0.42), 0.08), egg(q - vec3(0.13, -0.34, 0.74), vec3(0.05, 0.06, 0.03))), 3.0));
  return join(d, vec2(egg(p - vec3(0, 0.78, 0.12), vec3(0.13, 0.28, 0.3)), 3.0));
}

vec2 map(vec3 p) {
  vec3 q = vec3(abs(p.x), p.yz);
  if (is(0)) {
    vec2 d = vec2(tube(p + vec3(0, 0.3, 0), 0.85, 0.42, 0.08), 5.0);
    float drip = p.y - 0.02 + 0.12 * sin(atan(p.z, p.x) * 7.0);
    d = join(d, vec2(smax(tube(p + vec3(0, 0.25, 0), 0.89, 0.42, 0.1), -drip, 0.05), 6.0));
    vec3 b = fold(p, 8.0) - vec3(0.62, 0.28, 0);
    d = join(d, vec2(ball(b, 0.16), 1.0));
    return join(d, vec2(min(ball(p - vec3(0, 0.32, 0), 0.2), tube(p + vec3(0, 0.76, 0), 1.05, 0.03, 0.02)), 6.0));
  }
  if (is(1)) {
    vec2 d = vec2(ball(p + vec3(0, 0.15, 0), 0.8), 3.0);
    d = join(d, vec2(tube(p - vec3(0, 0.68, 0), 0.22, 0.1, 0.03), 7.0));
    d = join(d, vec2(smin(rod(p, vec3(0, 0.75, 0), vec3(0.2, 1.02, 0), 0.045, 0.045), rod(p, vec3(0.2, 1.02, 0), vec3(0.45, 1.08, 0), 0.045, 0.045), 0.05), 5.0));
    return join(d, vec2(ball(p - vec3(0.5, 1.09, 0), 0.11), 8.0));
  }
  if (is(2)) {
    float ribs = 0.025 * cos(atan(p.z, p.x) * 10.0);
    float d = rod(p, vec3(0, -0.7, 0), vec3(0, 0.7, 0), 0.34, 0.32) + ribs;
    d = smin(d, rod(p, vec3(0.3, 0.1, 0), vec3(0.68, 0.2, 0), 0.15, 0.15), 0.08);
    d = smin(d, rod(p, vec3(0.68, 0.2, 0), vec3(0.7, 0.62, 0), 0.15, 0.14), 0.06);
    d = smin(d, smin(rod(p, vec3(-0.3, -0.1, 0), vec3(-0.66, 0, 0), 0.15, 0.15), rod(p, vec3(-0.66, 0, 0), vec3(-0.68, 0.4, 0), 0.15, 0.14), 0.06), 0.08);
    vec2 r = vec2(d, 9.0);
    vec3 g = p - vec3(0.02, -0.32, 0.46);
    g.xy *= spin(0.9);
    float guitar = smin(tube((g + vec3(0, 0.2, 0)).xzy, 0.3, 0.07, 0.03), tube((g - vec3(0, 0.12, 0)).xzy, 0.22, 0.07, 0.03), 0.08);
    r = join(r, vec2(guitar, 10.0));
    r = join(r, vec2(min(box(g - vec3(0, 0.6, 0.05), vec3(0.045, 0.42, 0.03), 0.015), tube((g - vec3(0, 0.05, 0.03)).xzy, 0.09, 0.06, 0.01)), 3.0));
    r = join(r, vec2(ball(vec3(q.x - 0.12, p.y - 0.52, p.z - 0.3), 0.055), 3.0));
    return join(r, vec2(tube(p + vec3(0, 0.85, 0), 0.5, 0.22, 0.05), 11.0));
  }
  if (is(3)) {
    p.y += 0.1;
    float bowl = smax(smax(egg(p, vec3(1.0, 0.75, 1.0)), p.y, 0.03), -egg(p - vec3(0, 0.1, 0), vec3(0.88, 0.66, 0.88)), 0.03);
    vec2 d = vec2(min(bowl, tube(p + vec3(0, 0.74, 0), 0.4, 0.06, 0.02)) * 0.8, 7.0);
    d = join(d, vec2(max(length(p.xz) - 0.86, abs(p.y + 0.06) - 0.05 - 0.02 * noise(p * 7.0)), 12.0));
    for (float i = 0.0; i < 6.0; i++) d = join(d, vec2(box(p - vec3(cos(i * 2.4) * 0.45, 0.03, sin(i * 2.4) * 0.45), vec3(0.15, 0.1, 0.13), 0.06), 5.0));
    for (float i = 0.0; i < 5.0; i++) d = join(d, vec2(egg(p - vec3(cos(i * 1.9 + 1.0) * 0.2, 0.08, sin(i * 1.9 + 1.0) * 0.25), vec3(0.1, 0.02, 0.05)), 9.0));
    return d;
  }
  if (is(4)) return animal(p, false);
  if (is(5)) return vec2(egg(p, vec3(0.72, 0.98 - 0.12 * smoothstep(0.2, -1.0, p.y), 0.72)), 5.0);
  if (is(6)) {
    float pan = smax(tube(p, 0.72, 0.12, 0.04), -tube(p - vec3(0, 0.07, 0), 0.64, 0.12, 0.03), 0.02);
    vec2 d = vec2(min(pan, rod(p, vec3(0.7, 0.04, 0), vec3(1.35, 0.12, 0), 0.08, 0.09)), 3.0);
    d = join(d, vec2(egg(p - vec3(0.02 + 0.06 * sin(atan(p.z, p.x) * 3.0), 0.0, 0), vec3(0.5, 0.06, 0.46)), 0.0));
    return join(d, vec2(egg(p - vec3(0.05, 0.05, 0), vec3(0.19, 0.11, 0.19)), 2.0));
  }
  if (is(7)) {
    float upper = smin(rod(q, vec3(0.1, 0.16, 0.1), vec3(0.3, 0.24, 0.06), 0.18, 0.2), rod(q, vec3(0.3, 0.24, 0.06), vec3(0.95, -0.02, -0.1), 0.2, 0.03), 0.12);
    float lower = rod(q, vec3(0, -0.26, 0.12), vec3(0.9, -0.02, -0.1), 0.27, 0.03);
    return vec2(min(upper, lower) * 0.9, 1.0);
  }
  if (is(8)) return animal(p, true);
  if (is(9)) {
    vec3 s = vec3(p.x * (1.0 + 0.25 * smoothstep(0.0, -0.8, p.z)), p.y, p.z);
    vec2 d = vec2(smax(egg(vec3(s.x, 0, s.z), vec3(0.42, 1.0, 1.05)), abs(p.y + 0.1) - 0.09, 0.05) * 0.8, 13.0);
    float strap = length(vec2(length(vec2(p.x / 0.95, p.y + 0.12)) - 0.4, (p.z - 0.3 - 0.1 * p.y) * 0.42)) - 0.07;
    return join(d, vec2(smax(strap, -0.05 - p.y, 0.02) * 0.8, 1.0));
  }
  float r = length(p.xz);
  vec2 d = vec2(egg(p + vec3(0, 0.06 + 0.22 * exp(-r * r * 7.0) * smoothstep(-0.2, 0.4, p.y), 0), vec3(0.92, 0.78, 0.92)) + 0.02 * cos(atan(p.z, p.x) * 5.0) * smoothstep(0.9, 0.2, r), 1.0);
  vec3 l = fold(p - vec3(0, 0.58, 0), 5.0);
  d = join(d, vec2(egg(l - vec3(0.25, 0.06, 0), vec3(0.28, 0.035, 0.08)) * 0.7, 9.0));
  return join(d, vec2(rod(p, vec3(0, 0.6, 0), vec3(0.08, 0.95, 0), 0.05, 0.06), 9.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(0.9, 0.01, 0.06));
  if (id == 2) return gloss(vec3(1.0, 0.5, 0.01));
  if (id == 3) return gloss(vec3(0.015, 0.012, 0.03));
  if (id == 4) return satin(vec3(0.4, 0.36, 0.45));
  if (id == 5) return satin(vec3(1.0, 0.8, 0.6));
  if (id == 6) return gloss(vec3(1.0, 0.45, 0.62));
  if (id == 7) return metal(vec3(0.85, 0.6, 0.35));
  if (id == 8) return lamp(vec3(1.0, 0.6, 0.1));
  if (id == 9) return satin(vec3(0.05, 0.45, 0.1));
  if (id == 10) return gloss(vec3(0.85, 0.35, 0.05));
  if (id == 11) return satin(vec3(0.75, 0.25, 0.1));
  if (id == 12) return gloss(vec3(0.95, 0.32, 0.01));
  if (id == 13) return satin(vec3(0.1, 0.4, 0.9));
  return satin(vec3(0.98, 0.95, 0.96));
}
