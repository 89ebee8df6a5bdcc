float feather(vec3 p, float a, float len) {
  p.xy *= spin(-a);
  p.x += 0.14 * p.y * p.y;
  return egg(p - vec3(0, len * 0.5, 0), vec3(0.085, len * 0.54, 0.03));
}
const vec3 HEAD = vec3(0, 0.6, 0.02);
vec2 map(vec3 p) {
  float far = length(p) - 1.4;
  if (far > 0.15) return vec2(far, 0.0);
  p.y += 0.06;
  vec3 q = vec3(abs(p.x), p.yz);
  float low = clamp((0.05 - p.y) / 1.1, 0.0, 1.0);
  float a = atan(p.z, p.x);
  float skirt = length(p.xz) - 0.11 - 0.5 * pow(low, 0.8) - 0.035 * low * cos(a * 11.0 + 2.0 * low + 0.4 * sin(clock * 3.0));
  skirt = smax(skirt * 0.75, max(p.y - 0.08, -1.06 - p.y), 0.04);
  float torso = smin(rod(p, vec3(0, 0.02, 0), vec3(0, 0.25, 0), 0.11, 0.145), egg(q - vec3(0.065, 0.24, 0.09), vec3(0.08)), 0.06);
  vec2 d = vec2(smin(skirt, torso, 0.05), 0.0);
  float skin = smin(egg(p - vec3(0, 0.35, 0), vec3(0.2, 0.06, 0.09)), rod(p, vec3(0, 0.33, 0), vec3(0, 0.5, 0), 0.06, 0.055), 0.06);
  skin = smin(skin, rod(q, vec3(0.19, 0.34, 0), vec3(0.26, 0.1, 0.08), 0.055, 0.045), 0.04);
  skin = smin(skin, rod(q, vec3(0.26, 0.1, 0.08), vec3(0.03, 0.17, 0.24), 0.045, 0.04), 0.02);
  skin = min(skin, egg(p - HEAD, vec3(0.155, 0.185, 0.16)));
  d = join(d, vec2(skin, 1.0));
  vec3 h = p - HEAD;
  float hair = egg(h - vec3(0, 0.03, -0.045), vec3(0.195, 0.2, 0.18));
  hair = smax(hair, -egg(h - vec3(0, -0.05, 0.17), vec3(0.135, 0.17, 0.15)), 0.03);
  vec3 lock = q;
  lock.x += 0.03 * sin(p.y * 16.0);
  hair = smin(hair, rod(lock, vec3(0.17, 0.6, -0.04), vec3(0.25, 0.12, -0.06), 0.07, 0.035), 0.06);
  d = join(d, vec2(hair * 0.9, 2.0));
  vec3 c = p - vec3(0, 0.8, -0.01);
  float crown_ = smax(abs(length(c.xz) - 0.13) - 0.012, abs(c.y) - 0.045 - 0.04 * cos(atan(c.z, c.x) * 7.0), 0.01);
  d = join(d, vec2(crown_ * 0.7, 3.0));
  d = join(d, vec2(ball(q - vec3(0.0, 0.8, 0.13), 0.026), 4.0));
  d = join(d, vec2(hoop(p - vec3(0, 1.04, -0.04), 0.22, 0.022), 5.0));
  d = join(d, vec2(hoop(p - vec3(0, 0.06, 0), 0.13, 0.025), 3.0));
  vec3 w = q - vec3(0.06, 0.22, -0.2);
  w.xy *= spin(0.1 * sin(clock * 3.0));
  w.z += 0.2 * w.x * w.x;
  float wing = rod(w, vec3(0), vec3(0.46, 0.36, 0), 0.07, 0.05);
  for (float i = 0.0; i < 9.0; i++) {
    float t = i / 8.0;
    vec3 root = vec3(mix(vec2(0.02, -0.04), vec2(0.46, 0.36), t), 0);
    wing = min(wing, feather(w - root, mix(2.5, 0.75, t), mix(0.5, 0.68, t)));
    if (i < 8.0) wing = smin(wing, feather(w - root - vec3(0, 0, 0.045), mix(2.3, 0.85, t), 0.32), 0.02);
  }
  return join(d, vec2(wing * 0.8, 6.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  p.y += 0.06;
  if (id == 2) return satin(vec3(0.75, 0.36, 0.07));
  if (id == 3) return gold();
  if (id == 4) return jewel(vec3(1.0, 0.05, 0.35));
  if (id == 5) return lamp(vec3(0.85, 0.42, 0.06));
  if (id == 6) return Paint(mix(vec3(1.0, 0.97, 1.0), vec3(1.0, 0.7, 0.85), smoothstep(0.5, 1.15, length(p.xy))), 0.0, 0.4, 0.08, 0.0);
  if (id == 1) {
    vec3 h = p - HEAD;
    vec2 f = vec2(abs(h.x), h.y);
    if (h.z > 0.0 && h.y > -0.16) {
      // Eyes closed, lashes down.
      vec2 e = f - vec2(0.062, 0.005);
      if (abs(length(e) - 0.034) < 0.0085 && e.y < -0.004) return satin(vec3(0.06, 0.01, 0.02));
      if (abs(length(e - vec2(0, 0.005)) - 0.058) < 0.006 && e.y > 0.042) return satin(vec3(0.35, 0.14, 0.04));
      if (length(vec2(h.x, (h.y + 0.1) * 2.2)) < 0.033) return gloss(vec3(0.85, 0.03, 0.12));
      float blush = smoothstep(0.05, 0.0, length(f - vec2(0.1, -0.055)));
      return satin(mix(vec3(0.95, 0.58, 0.4), vec3(1.0, 0.3, 0.3), 0.6 * blush));
    }
    return satin(vec3(0.95, 0.58, 0.4));
  }
  float hem = p.y + 1.0 + 0.03 * cos(atan(p.z, p.x) * 11.0);
  if (abs(hem - 0.08) < 0.03 || abs(hem) < 0.02) return gold();
  if (p.y < 0.0 && hash(floor(p * 26.0)) > 0.965) return gold();
  return Paint(mix(vec3(1.0, 0.55, 0.75), vec3(1.0, 0.92, 0.96), smoothstep(-1.0, 0.0, p.y)), 0.15, 0.3, 0.03, 0.0);
}
