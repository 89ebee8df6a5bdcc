// A horse in a gallop, its nose towards +x: of crystal or rose with wings, of fire, or with the horn of a qilin.
const int CRYSTAL = 0, ROSE = 1, FIRE = 2, QILIN = 3;
int kind() { return int(variant + 0.5); }

float leg(vec3 q, vec3 hip, vec2 knee, vec2 foot) {
  vec3 k = vec3(knee, hip.z), f = vec3(foot, hip.z);
  float d = smin(rod(q, hip, k, 0.15, 0.075), rod(q, k, f, 0.07, 0.05), 0.05);
  return smin(d, egg(q - f - vec3(0.0, 0.03, 0), vec3(0.065, 0.075, 0.065)), 0.03);
}
float hoof(vec3 q, float z, vec2 foot) { return cone(q - vec3(foot - vec2(0.0, 0.075), z), 0.092, 0.066, 0.1, 0.015); }
// Strands that stream backwards from a line between two points.
float strands(vec3 p, vec3 a, vec3 b, vec3 flow, float n, float thick) {
  float d = 1e3;
  for (float i = 0.0; i < 9.0; i++) {
    if (i >= n) break;
    float t = i / (n - 1.0);
    vec3 root = mix(a, b, t);
    vec3 w = vec3(0.0, 0.06 * sin(clock * 6.0 + i * 1.3), 0.07 * sin(i * 2.4 + clock * 4.0));
    vec3 mid = root + flow * (0.5 + 0.1 * sin(i * 3.0)) + w;
    vec3 tip = root + flow * (1.05 + 0.2 * sin(i * 5.0)) + vec3(0, -0.09, 0) + w * 2.0;
    d = min(d, smin(rod(p, root, mid, thick, thick * 0.85), rod(p, mid, tip, thick * 0.85, 0.008), 0.05));
  }
  return d;
}
float wing(vec3 p) {
  vec3 q = vec3(p.x, p.y, abs(p.z)) - vec3(0.2, 0.34, 0.2);
  q.yz *= spin(-0.5 + 0.22 * sin(clock * 6.0));
  q.z -= 0.1 * q.y * q.y;
  float d = rod(q, vec3(0), vec3(-0.12, 0.5, 0), 0.09, 0.045);
  for (float i = 0.0; i < 8.0; i++) {
    float t = i / 7.0;
    vec3 f = q - mix(vec3(0.04, 0.02, 0), vec3(-0.12, 0.5, 0), t);
    f.xy *= spin(mix(1.85, 0.3, t));
    float long_ = mix(0.5, 0.78, t);
    d = min(d, egg(f - vec3(0.03 * t, long_ * 0.5, 0.012 * i), vec3(0.085, long_ * 0.56, 0.028)));
  }
  return d * 0.85;
}
vec2 map(vec3 p) {
  float far = length(p * vec3(0.86, 0.92, 1.0)) - 1.34;
  if (far > 0.15) return vec2(far, 0.0);
  p += vec3(0.08, 0.14, 0);
  int k = kind();
  float g = 0.09 * sin(clock * 7.0);
  float body = smin(egg(p - vec3(0.34, 0.12, 0), vec3(0.36, 0.33, 0.27)), egg(p - vec3(-0.42, 0.14, 0), vec3(0.36, 0.33, 0.28)), 0.3);
  body = smin(body, egg(p - vec3(-0.04, 0.1, 0), vec3(0.5, 0.27, 0.24)), 0.1);
  vec2 f1 = vec2(0.98, -0.5 + g), f2 = vec2(0.56, -0.74 - g), f3 = vec2(-0.98 - g, -0.62), f4 = vec2(-0.5 + g, -0.78);
  float legs = leg(p, vec3(0.44, 0.02, 0.14), vec2(0.84, -0.12 + g), f1);
  legs = min(legs, leg(p, vec3(0.42, 0.02, -0.14), vec2(0.68, -0.34), f2));
  legs = min(legs, leg(p, vec3(-0.5, 0.04, 0.15), vec2(-0.64, -0.36), f3));
  legs = min(legs, leg(p, vec3(-0.5, 0.04, -0.15), vec2(-0.34, -0.42), f4));
  float d = smin(body, legs, 0.09);
  float neck = smin(rod(p, vec3(0.46, 0.26, 0), vec3(0.74, 0.66, 0), 0.24, 0.15), rod(p, vec3(0.74, 0.66, 0), vec3(0.86, 0.84, 0), 0.15, 0.14), 0.1);
  d = smin(d, neck, 0.14);
  float head = smin(egg(p - vec3(0.9, 0.84, 0), vec3(0.17, 0.15, 0.13)), rod(p, vec3(0.96, 0.82, 0), vec3(1.16, 0.62, 0), 0.115, 0.085), 0.08);
  vec3 q = vec3(p.xy, abs(p.z));
  vec3 ear = q - vec3(0.82, 0.94, 0.075);
  ear.xy *= spin(0.25);
  head = smin(head, cone(ear, 0.055, 0.012, 0.19, 0.02), 0.03);
  d = smin(d, head, 0.08);
  vec2 r = vec2(d, 0.0);
  r = join(r, vec2(min(min(hoof(p, 0.14, f1), hoof(p, -0.14, f2)), min(hoof(p, 0.15, f3), hoof(p, -0.15, f4))), 1.0));
  r = join(r, vec2(ball(q - vec3(0.985, 0.87, 0.108), 0.034), 2.0));
  r = join(r, vec2(ball(q - vec3(1.2, 0.64, 0.05), 0.018), 2.0));
  float mane = strands(p, vec3(0.86, 0.98, 0), vec3(0.5, 0.5, 0), vec3(-0.32, 0.02, 0), 8.0, 0.075);
  mane = min(mane, strands(p, vec3(0.92, 1.0, 0), vec3(0.84, 1.0, 0), vec3(0.05, 0.1, 0), 3.0, 0.05));
  mane = min(mane, strands(p, vec3(-0.74, 0.32, 0.03), vec3(-0.76, 0.2, -0.03), vec3(-0.44, -0.02, 0), 7.0, 0.085));
  r = join(r, vec2(mane * 0.75, 3.0));
  // Bridle, breast strap and saddle.
  vec3 s = p - vec3(1.05, 0.73, 0);
  s.xy *= spin(-0.8);
  r = join(r, vec2(length(vec2(length(s.yz) - 0.115, s.x)) - 0.018, 4.0));
  float cloth = smax(body - 0.03, max(abs(p.x + 0.03) - 0.22, -0.02 - p.y), 0.02);
  r = join(r, vec2(cloth, 5.0));
  r = join(r, vec2(egg(p - vec3(-0.03, 0.41, 0), vec3(0.2, 0.08, 0.17)), 6.0));
  if (k <= ROSE) r = join(r, vec2(wing(p), 7.0));
  else if (k == QILIN) {
    vec3 h = q - vec3(0.94, 0.97, 0.03);
    float horn = smin(rod(h, vec3(0), vec3(0.02, 0.2, 0.07), 0.045, 0.03), rod(h, vec3(0.02, 0.2, 0.07), vec3(-0.1, 0.42, 0.1), 0.03, 0.008), 0.04);
    horn = min(horn, rod(h, vec3(0.02, 0.2, 0.07), vec3(0.16, 0.32, 0.1), 0.025, 0.006));
    r = join(r, vec2(horn, 4.0));
    for (float i = 0.0; i < 5.0; i++) {
      vec3 c = p - vec3(-0.3 - i * 0.11, 0.42 - i * 0.02, 0);
      c.xy *= spin(0.5);
      r = join(r, vec2(cone(c, 0.06, 0.005, 0.17, 0.01) * 0.8, 8.0));
    }
  }
  return r;
}
Paint paint(int id, vec3 p, vec3 n) {
  p += vec3(0.08, 0.14, 0);
  int k = kind();
  if (id == 1 || id == 4) return gold();
  if (id == 2) return gloss(vec3(0.015, 0.01, 0.03));
  if (id == 3) {
    float strand = 0.5 + 0.5 * sin(atan(p.y - 0.4, p.z + 0.2) * 30.0 + p.x * 8.0);
    if (k == CRYSTAL) return Paint(mix(vec3(0.25, 0.6, 1.0), vec3(0.75, 0.95, 1.0), strand), 0.35, 0.08, 0.12, 0.0);
    if (k == ROSE) return satin(mix(vec3(1.0, 0.2, 0.5), vec3(0.75, 0.3, 1.0), strand));
    if (k == QILIN) return Paint(mix(vec3(0.05, 0.75, 0.75), vec3(0.7, 1.0, 0.95), strand), 0.2, 0.12, 0.15, 0.0);
    return Paint(mix(vec3(1.0, 0.08, 0.0), vec3(1.0, 0.72, 0.1), strand), 0.0, 0.4, 0.85, 0.0);
  }
  if (id == 5 || id == 6) {
    vec2 cell = abs(fract(vec2(p.x + 0.03, p.y * 0.9 + abs(p.z) * 0.4) * 7.5) - 0.5);
    if (id == 5 && (abs(p.x + 0.03) > 0.18 || p.y < 0.02 || cell.x + cell.y < 0.17)) return gold();
    vec3 cloth = k == CRYSTAL ? vec3(0.1, 0.12, 0.75) : k == ROSE ? vec3(0.6, 0.0, 0.4) : k == FIRE ? vec3(0.12, 0.0, 0.02) : vec3(0.3, 0.02, 0.5);
    return satin(cloth * (id == 6 ? 1.3 : 1.0));
  }
  if (id == 7) {
    float vein = 0.5 + 0.5 * sin(length(p.xy - vec2(0.2, 0.3)) * 60.0);
    if (k == CRYSTAL) return Paint(mix(vec3(0.3, 0.66, 1.0), vec3(0.85, 0.97, 1.0), vein), 0.3, 0.04, 0.08, 0.0);
    return Paint(mix(vec3(1.0, 0.5, 0.75), vec3(1.0, 0.85, 0.93), vein), 0.05, 0.3, 0.05, 0.0);
  }
  if (id == 8) return jewel(vec3(0.3, 1.0, 0.9));
  if (k == CRYSTAL) return Paint(mix(vec3(0.12, 0.42, 1.0), vec3(0.5, 0.82, 1.0), smoothstep(-0.6, 0.4, p.y)), 0.35, 0.04, 0.03, 0.0);
  if (k == ROSE) return satin(vec3(1.0, 0.66, 0.8));
  if (k == FIRE) {
    float crack = smoothstep(0.09, 0.0, abs(noise(p * 6.0 + vec3(0, clock * 0.4, 0)) - 0.5));
    return Paint(mix(vec3(0.11, 0.02, 0.03), vec3(1.0, 0.32, 0.02), crack), 0.1, 0.3, crack * 0.9, 0.0);
  }
  // Scales like ice.
  vec2 g = vec2(p.x * 12.0 + 0.5 * mod(floor(p.y * 12.0), 2.0), p.y * 12.0);
  float scale = smoothstep(0.32, 0.52, length(fract(g) - vec2(0.5, 0.3)));
  return Paint(mix(vec3(0.35, 0.85, 1.0), vec3(0.04, 0.35, 0.75), scale), 0.35, 0.08, 0.05, 0.0);
}
