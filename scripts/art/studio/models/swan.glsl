vec2 map(vec3 p) {
  p += vec3(0.12, 0.25, 0);
  vec3 q = vec3(p.xy, abs(p.z));
  float body = egg(vec3(spin(-0.16) * (p.xy + vec2(0.15, 0.12)), p.z), vec3(0.72, 0.36, 0.42));
  body = smin(body, rod(p, vec3(-0.6, 0.05, 0), vec3(-1.0, 0.32, 0), 0.2, 0.03), 0.2);
  float neck = rod(p, vec3(0.36, 0.0, 0), vec3(0.62, 0.4, 0), 0.2, 0.12);
  neck = smin(neck, rod(p, vec3(0.62, 0.4, 0), vec3(0.45, 0.82, 0), 0.12, 0.095), 0.12);
  neck = smin(neck, rod(p, vec3(0.45, 0.82, 0), vec3(0.6, 1.1, 0), 0.095, 0.1), 0.12);
  float head = egg(p - vec3(0.69, 1.12, 0), vec3(0.17, 0.125, 0.12));
  float d = smin(smin(body, neck, 0.12), head, 0.06);
  for (float i = 0.0; i < 5.0; i++) {
    vec3 w = q - vec3(-0.12 - i * 0.13, 0.1 + i * 0.09, 0.4 - i * 0.015);
    w.xy *= spin(0.42 + i * 0.13 + 0.06 * sin(clock * 3.0));
    d = smin(d, egg(w, vec3(0.44, 0.13, 0.07)), 0.025);
  }
  vec2 r = vec2(d * 0.9, 0.0);
  r = join(r, vec2(rod(p, vec3(0.82, 1.09, 0), vec3(0.98, 1.03, 0), 0.06, 0.03), 1.0));
  r = join(r, vec2(ball(q - vec3(0.74, 1.15, 0.1), 0.028), 2.0));
  float crown_ = smax(abs(length(p.xz - vec2(0.66, 0)) - 0.085) - 0.012, abs(p.y - 1.29) - 0.055 - 0.035 * cos(atan(p.z, p.x - 0.66) * 6.0), 0.01);
  return join(r, vec2(crown_ * 0.7, 3.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(1.0, 0.3, 0.02));
  if (id == 2) return gloss(vec3(0.01));
  if (id == 3) return gold();
  return satin(vec3(0.98, 0.92, 0.97));
}
