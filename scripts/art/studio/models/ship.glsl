// A pirate's ship under full sail, its bow towards +x.
float hullAt(vec3 p) {
  float x = p.x;
  float rise = 0.16 * smoothstep(0.3, 1.1, x) + 0.26 * smoothstep(-0.45, -0.6, x);
  float wide = 0.3 * sqrt(clamp(1.0 - pow(max(x, 0.0) / 1.08, 2.6), 0.0, 1.0)) * (0.72 + 0.5 * clamp(p.y + 0.62, 0.0, 0.5));
  float d = smax(abs(p.z) - wide, p.y + 0.22 - rise, 0.03);
  d = smax(d, -0.72 - p.y + 0.12 * smoothstep(0.4, 1.0, x), 0.1);
  return smax(d, max(-0.98 - x, x - 1.1), 0.03) * 0.65;
}
// Cloth that the wind fills towards the bow.
float sail(vec3 p, vec3 at, vec2 half_) {
  vec3 q = p - at;
  vec2 u = q.zy / half_;
  q.x -= 0.2 * (1.0 - 0.55 * u.x * u.x) * (1.0 - 0.75 * u.y * u.y) + 0.012 * sin(clock * 5.0 + q.y * 9.0);
  return box(q, vec3(0.016, half_.y, half_.x * (1.0 - 0.14 * u.y)), 0.014) * 0.7;
}
vec2 map(vec3 p) {
  p += vec3(0.02, 0.06, 0);
  p.xy *= spin(0.035 * sin(clock * 2.2));
  vec2 r = vec2(hullAt(p), 0.0);
  float masts = rod(p, vec3(0.28, -0.3, 0), vec3(0.28, 1.24, 0), 0.04, 0.02);
  masts = min(masts, rod(p, vec3(-0.42, -0.3, 0), vec3(-0.42, 0.92, 0), 0.036, 0.02));
  masts = min(masts, rod(p, vec3(0.9, -0.12, 0), vec3(1.28, 0.14, 0), 0.036, 0.016));
  for (float i = 0.0; i < 2.0; i++) {
    masts = min(masts, rod(vec3(p.xy, abs(p.z)), vec3(0.28, 0.52 + i * 0.42, 0), vec3(0.28, 0.52 + i * 0.42, 0.5 - i * 0.14), 0.02, 0.014));
    masts = min(masts, rod(vec3(p.xy, abs(p.z)), vec3(-0.42, 0.4 + i * 0.36, 0), vec3(-0.42, 0.4 + i * 0.36, 0.42 - i * 0.12), 0.018, 0.012));
  }
  r = join(r, vec2(masts, 1.0));
  float sails = min(sail(p, vec3(0.28, 0.26, 0), vec2(0.47, 0.25)), sail(p, vec3(0.28, 0.74, 0), vec2(0.34, 0.19)));
  sails = min(sails, min(sail(p, vec3(-0.42, 0.18, 0), vec2(0.4, 0.2)), sail(p, vec3(-0.42, 0.58, 0), vec2(0.29, 0.16))));
  r = join(r, vec2(sails, 2.0));
  vec3 f = p - vec3(0.28, 1.14, 0);
  f.z -= 0.03 * sin(f.x * 14.0 + clock * 8.0);
  r = join(r, vec2(box(f + vec3(0.17, 0, 0), vec3(0.17, 0.1, 0.008), 0.006) * 0.8, 3.0));
  vec3 lamp_ = p - vec3(-1.03, 0.2, 0);
  r = join(r, vec2(ball(lamp_, 0.065), 4.0));
  r = join(r, vec2(rod(lamp_, vec3(0.05, -0.22, 0), vec3(0, -0.06, 0), 0.02, 0.016), 5.0));
  r = join(r, vec2(min(hoop(lamp_ + vec3(0, 0.07, 0), 0.05, 0.018), rod(lamp_, vec3(0, 0.06, 0), vec3(0, 0.12, 0), 0.03, 0.01)), 5.0));
  r = join(r, vec2(ball(p - vec3(1.09, 0.04, 0), 0.075), 5.0));
  float w = 0.035 * sin(p.x * 7.0 - clock * 6.0 + 2.0 * sin(p.z * 4.0)) + 0.025 * sin(p.z * 11.0 + clock * 4.0);
  return join(r, vec2(egg(p + vec3(0.0, 0.72 - w, 0), vec3(1.26, 0.17, 0.66)) * 0.7, 6.0));
}
float skull(vec2 p) {
  float d = min(length(p - vec2(0, 0.02)) - 0.062, max(abs(p.x) - 0.036, abs(p.y + 0.055) - 0.03));
  d = max(d, 0.021 - length(vec2(abs(p.x) - 0.025, p.y - 0.012)));
  vec2 b = vec2(abs(p.x), p.y + 0.115);
  return min(d, max(abs(dot(b, vec2(0.42, 0.9))) - 0.013, length(b) - 0.11));
}
Paint paint(int id, vec3 p, vec3 n) {
  p += vec3(0.02, 0.06, 0);
  if (id == 1) return satin(vec3(0.36, 0.17, 0.07));
  if (id == 2) {
    bool hem = fract(p.y * 9.0) < 0.05;
    vec3 at = p - vec3(0.28, 0.26, 0);
    if (p.x > 0.1 && skull(at.zy / 2.3) < 0.0) return satin(vec3(1.0, 0.93, 0.85));
    return satin((hem ? 0.7 : 1.0) * vec3(0.55, 0.02, 0.09));
  }
  if (id == 3) return satin(skull((p.xy - vec2(0.11, 1.14)) * vec2(1.0, 1.0)) < 0.0 ? vec3(1.0) : vec3(0.02));
  if (id == 4) return lamp(vec3(1.0, 0.7, 0.2));
  if (id == 5) return gold();
  if (id == 6) {
    float foam = smoothstep(0.62, 0.8, noise(p * vec3(7.0, 1.0, 9.0)));
    if (foam > 0.4 && n.y > 0.4) return satin(vec3(0.85, 0.97, 1.0));
    return Paint(vec3(0.02, 0.4, 0.75), 0.3, 0.06, 0.1, 0.0);
  }
  if (n.y > 0.8) return satin(vec3(0.55, 0.3, 0.12));
  float sheer = p.y + 0.22 - 0.16 * smoothstep(0.3, 1.1, p.x) - 0.26 * smoothstep(-0.45, -0.6, p.x);
  if (abs(sheer + 0.04) < 0.022 || abs(sheer + 0.22) < 0.012) return gold();
  bool port = length(vec2(fract(p.x * 4.6) - 0.5, (sheer + 0.135) * 5.0)) < 0.24 && abs(p.x) < 0.85;
  if (port) return satin(vec3(0.02));
  if (p.x < -0.96 && fract(p.z * 9.0) > 0.25 && fract(p.y * 8.0) > 0.3) return lamp(vec3(0.9, 0.5, 0.1));
  float plank = step(0.1, fract(p.y * 13.0));
  return satin(vec3(0.3, 0.12, 0.05) * (0.6 + 0.4 * plank));
}
