// Its bow points towards +x.
float deck(vec3 p, vec3 at, vec3 b) {
  vec3 q = p - at;
  // The front leans back.
  q.x += 0.55 * q.y * smoothstep(-b.x, b.x, q.x);
  q.z *= 1.0 + 0.5 * smoothstep(0.0, 1.4, q.x + b.x * 0.4);
  return box(q, b, 0.035) * 0.8;
}
vec2 map(vec3 p) {
  float far = box(p - vec3(0, 0.05, 0), vec3(1.4, 0.95, 0.8), 0.0);
  if (far > 0.15) return vec2(far, 0.0);
  p += vec3(0.05, 0.2, 0);
  p.xy *= spin(0.03 * sin(clock * 2.0));
  float bow = clamp(p.x / 1.2, 0.0, 1.0);
  float wide = 0.34 * (1.0 - pow(bow, 2.4)) * (1.0 + 0.42 * clamp(p.y + 0.1, -0.5, 0.2));
  float hull = smax(abs(p.z) - wide, p.y - 0.02 - 0.16 * bow * bow, 0.03);
  hull = smax(hull, -0.36 - p.y, 0.1);
  hull = smax(hull, max(-1.08 - p.x, p.x - 1.2 + 0.5 * max(0.1 - p.y, 0.0)), 0.03) * 0.7;
  vec2 d = vec2(hull, 0.0);
  d = join(d, vec2(deck(p, vec3(-0.2, 0.12, 0), vec3(0.72, 0.12, 0.27)), 1.0));
  d = join(d, vec2(deck(p, vec3(-0.28, 0.33, 0), vec3(0.5, 0.1, 0.22)), 1.0));
  d = join(d, vec2(deck(p, vec3(-0.34, 0.5, 0), vec3(0.27, 0.075, 0.16)), 1.0));
  float mast = rod(p, vec3(-0.42, 0.55, 0), vec3(-0.56, 0.92, 0), 0.04, 0.02);
  mast = min(mast, rod(p, vec3(-0.49, 0.74, -0.15), vec3(-0.49, 0.74, 0.15), 0.018, 0.018));
  d = join(d, vec2(mast, 2.0));
  d = join(d, vec2(ball(vec3(p.xy, abs(p.z)) - vec3(-0.49, 0.8, 0.13), 0.055), 3.0));
  // The water that carries it.
  float w = 0.035 * sin(p.x * 7.0 - clock * 6.0 + 2.0 * sin(p.z * 4.0)) + 0.025 * sin(p.z * 11.0 + clock * 4.0);
  float sea = egg(p + vec3(0.0, 0.36 - w, 0), vec3(1.3, 0.14, 0.72)) * 0.7;
  return join(d, vec2(sea, 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  p += vec3(0.05, 0.2, 0);
  if (id == 2) return gold();
  if (id == 3) return gloss(vec3(0.95, 0.95, 1.0));
  if (id == 4) {
    float foam = smoothstep(0.62, 0.8, noise(p * vec3(7.0, 1.0, 9.0)));
    if (foam > 0.4 && n.y > 0.4) return satin(vec3(0.85, 0.97, 1.0));
    return Paint(vec3(0.02, 0.45, 0.85), 0.3, 0.06, 0.12, 0.0);
  }
  if (id == 1) {
    float row = min(min(abs(p.y - 0.13), abs(p.y - 0.34)), abs(p.y - 0.505));
    bool glass = row < 0.045 && abs(n.y) < 0.75 && abs(fract(p.x * 5.5) - 0.5) < 0.45;
    if (glass) return Paint(vec3(0.05, 0.55, 0.9), 0.0, 0.03, 0.35, 0.0);
    if (n.y > 0.8) return satin(vec3(0.75, 0.42, 0.2));
    return gloss(vec3(0.95, 0.95, 1.0));
  }
  float sheer = p.y - 0.16 * pow(clamp(p.x / 1.2, 0.0, 1.0), 2.0);
  if (n.y > 0.8) return satin(vec3(0.75, 0.42, 0.2));
  if (abs(sheer + 0.035) < 0.022) return gold();
  if (sheer < -0.2) return Paint(vec3(0.05, 0.2, 0.85), 0.6, 0.1, 0.0, 0.0);
  float port = length(vec2(fract(p.x * 4.5) - 0.5, (sheer + 0.12) * 4.5)) - 0.2;
  if (port < 0.0 && p.x < 0.8 && p.x > -0.9) return Paint(vec3(0.1, 0.7, 1.0), 0.0, 0.05, 0.5, 0.0);
  return gloss(vec3(0.92, 0.95, 1.0));
}
