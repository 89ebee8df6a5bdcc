float fur(vec3 p) { return (noise(p * 34.0) - 0.5) * 0.008 + (noise(p * 80.0) - 0.5) * 0.005; }
vec2 map(vec3 p) {
  p.y -= 0.05;
  vec3 q = vec3(abs(p.x), p.yz);
  float head = egg(p - vec3(0, 0.42, 0), vec3(0.56, 0.49, 0.48));
  float ear = smax(ball(q - vec3(0.46, 0.84, 0.02), 0.2), -ball(q - vec3(0.48, 0.86, 0.2), 0.13), 0.04);
  float body = egg(p - vec3(0, -0.46, 0), vec3(0.48, 0.5, 0.42));
  float arm = rod(q, vec3(0.4, -0.2, 0.1), vec3(0.28, -0.46, 0.46), 0.15, 0.15);
  float leg = rod(q, vec3(0.3, -0.82, 0.1), vec3(0.42, -0.86, 0.5), 0.17, 0.19);
  float d = smin(smin(smin(head, ear, 0.05), body, 0.04), smin(arm, leg, 0.02), 0.05) + fur(p);
  vec2 r = vec2(d * 0.8, 0.0);
  r = join(r, vec2((egg(p - vec3(0, 0.27, 0.42), vec3(0.23, 0.17, 0.16)) + fur(p) * 0.6) * 0.8, 1.0));
  r = join(r, vec2((egg(q - vec3(0.44, -0.87, 0.63), vec3(0.13, 0.14, 0.07)) + fur(p) * 0.5) * 0.8, 1.0));
  r = join(r, vec2(egg(p - vec3(0, 0.35, 0.57), vec3(0.075, 0.05, 0.045)), 2.0));
  r = join(r, vec2(ball(q - vec3(0.2, 0.5, 0.42), 0.062), 2.0));
  vec3 m = p - vec3(0, 0.3, 0.565);
  r = join(r, vec2(max(length(vec2(length(vec2(abs(m.x) - 0.05, m.y + 0.05)) - 0.05, m.z)) - 0.011, m.y + 0.05), 2.0));
  vec3 b = q - vec3(0.0, -0.01, 0.44);
  float bow = min(ball(b, 0.07), egg(vec3(spin(0.25) * (b.xy - vec2(0.17, 0.02)), b.z), vec3(0.14, 0.1, 0.06)));
  r = join(r, vec2(bow, 3.0));
  return join(r, vec2(heart((p - vec3(0, -0.45, 0.62)) / 0.36) * 0.36, 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return matte(vec3(0.98, 0.78, 0.55));
  if (id == 2) return gloss(vec3(0.03, 0.015, 0.02));
  if (id == 3) return satin(vec3(0.95, 0.08, 0.3));
  if (id == 4) return gloss(vec3(0.95, 0.03, 0.16));
  return matte(vec3(0.72, 0.38, 0.17) * (0.8 + 0.4 * noise(p * 40.0)));
}
