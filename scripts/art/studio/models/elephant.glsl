vec2 map(vec3 p) {
  p.y += 0.02;
  float step_ = sin(clock * 5.0) * 0.1;
  vec3 q = vec3(p.xy, abs(p.z));
  float body = egg(p - vec3(-0.3, 0.08, 0), vec3(0.68, 0.5, 0.46));
  float side = p.z > 0.0 ? 1.0 : -1.0;
  float legs = min(rod(q, vec3(0.08, -0.2, 0.25), vec3(0.08 + step_ * side, -0.82, 0.25), 0.19, 0.17),
                   rod(q, vec3(-0.68, -0.2, 0.24), vec3(-0.68 - step_ * side, -0.82, 0.24), 0.2, 0.17));
  float d = smin(body, legs, 0.12);
  d = smin(d, egg(p - vec3(0.45, 0.4, 0), vec3(0.36, 0.38, 0.33)), 0.14);
  float lift = 0.08 * sin(clock * 3.0);
  float trunk = rod(p, vec3(0.66, 0.3, 0), vec3(0.9, -0.02, 0), 0.17, 0.12);
  trunk = smin(trunk, rod(p, vec3(0.9, -0.02, 0), vec3(1.12, 0.02 + lift * 0.5, 0), 0.12, 0.095), 0.06);
  trunk = smin(trunk, rod(p, vec3(1.12, 0.02 + lift * 0.5, 0), vec3(1.2, 0.34 + lift, 0), 0.095, 0.07), 0.05);
  d = smin(d, trunk, 0.08);
  vec3 e = q - vec3(0.26, 0.38, 0.46);
  e.xz *= spin(-0.3 + 0.12 * sin(clock * 4.0));
  e.z -= 0.05 * cos(length(e.xy) * 9.0);
  float ear = egg(e, vec3(0.33, 0.39, 0.075));
  d = smin(d, ear * 0.8, 0.04);
  d = min(d, rod(p, vec3(-0.95, 0.15, 0), vec3(-1.1, -0.25, 0), 0.035, 0.025));
  vec2 r = vec2(d, 0.0);
  float tusk = rod(q, vec3(0.68, 0.14, 0.17), vec3(0.9, -0.06, 0.24), 0.055, 0.045);
  tusk = smin(tusk, rod(q, vec3(0.9, -0.06, 0.24), vec3(1.08, 0.04, 0.24), 0.045, 0.012), 0.03);
  r = join(r, vec2(tusk, 1.0));
  float cloth = max(egg(p - vec3(-0.3, 0.08, 0), vec3(0.715, 0.535, 0.495)), max(abs(p.x + 0.3) - 0.36, -0.12 - p.y));
  r = join(r, vec2(cloth, 2.0));
  vec3 t = q - vec3(0, -0.16, 0.47);
  t.x = mod(p.x + 0.3 + 0.06, 0.12) - 0.06;
  r = join(r, vec2(max(ball(t, 0.04), abs(p.x + 0.3) - 0.36), 3.0));
  r = join(r, vec2(ball(q - vec3(0.68, 0.47, 0.26), 0.045), 4.0));
  float cap = max(egg(p - vec3(0.45, 0.4, 0), vec3(0.39, 0.41, 0.36)), 0.58 - p.y - 0.45 * (p.x - 0.45) + 2.2 * p.z * p.z);
  r = join(r, vec2(cap, 2.0));
  r = join(r, vec2(ball(p - vec3(0.71, 0.66, 0), 0.06), 5.0));
  r = join(r, vec2(cone(p - vec3(-0.3, 0.58, 0), 0.28, 0.3, 0.14, 0.03), 3.0));
  float roof = cone(p - vec3(-0.3, 1.0, 0), 0.38, 0.02, 0.24, 0.03);
  r = join(r, vec2(roof, 2.0));
  r = join(r, vec2(ball(p - vec3(-0.3, 1.26, 0), 0.05), 3.0));
  vec3 c = fold(vec3(spin(PI / 4.0) * (p.xz + vec2(0.3, 0)), p.y).xzy, 4.0);
  return join(r, vec2(min(tube(c - vec3(0.27, 0.85, 0), 0.024, 0.18, 0.01), hoop(p - vec3(-0.3, 1.0, 0), 0.37, 0.03)), 3.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(0.98, 0.92, 0.78));
  if (id == 2) {
    vec2 g = vec2(p.x + 0.3, atan(p.y, abs(p.z) + 0.001) * 0.5);
    vec2 cell = abs(fract(g * 7.0) - 0.5);
    float edge = step(0.315, abs(p.x + 0.3)) * step(p.x, 0.1);
    if (edge > 0.5 || cell.x + cell.y < 0.16) return gold();
    return satin(vec3(0.75, 0.0, 0.12));
  }
  if (id == 3) return gold();
  if (id == 4) return gloss(vec3(0.02));
  if (id == 5) return jewel(vec3(0.1, 0.9, 0.45));
  if (variant > 0.5) return gloss(vec3(0.05, 0.52, 0.3));
  vec3 grey = vec3(0.36, 0.34, 0.46);
  return satin(grey * (0.94 + 0.1 * noise(p * 18.0)));
}
