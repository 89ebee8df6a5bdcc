// Its nose points towards +x.
vec2 map(vec3 p) {
  float far = box(p - vec3(-0.05, 0, 0), vec3(1.35, 0.8, 1.12), 0.0);
  if (far > 0.15) return vec2(far, 0.0);
  p += vec3(-0.1, 0.1, 0);
  vec3 q = vec3(p.xy, abs(p.z));
  float hull = egg(p - vec3(0.16, 0.0, 0), vec3(0.56, 0.36, 0.34));
  hull = smin(hull, egg(p - vec3(-0.2, 0.12, 0), vec3(0.42, 0.24, 0.26)), 0.12);
  hull = smin(hull, rod(p, vec3(-0.3, 0.12, 0), vec3(-1.08, 0.2, 0), 0.15, 0.05), 0.14);
  vec2 d = vec2(hull, 0.0);
  vec3 f = p - vec3(-1.1, 0.32, 0);
  f.x += f.y * 0.45;
  d = join(d, vec2(box(f, vec3(0.09, 0.2, 0.02), 0.02) * 0.9, 1.0));
  d = join(d, vec2(box(p - vec3(-0.92, 0.19, 0), vec3(0.08, 0.015, 0.26), 0.015), 1.0));
  d = join(d, vec2(rod(p, vec3(-0.04, 0.3, 0), vec3(-0.04, 0.54, 0), 0.07, 0.035), 2.0));
  d = join(d, vec2(egg(p - vec3(-0.04, 0.54, 0), vec3(0.09, 0.045, 0.09)), 2.0));
  vec3 b = p - vec3(-0.04, 0.55, 0);
  b.xz *= spin(clock * 16.0 + 0.5);
  b = fold(b, 4.0);
  d = join(d, vec2(box(b - vec3(0.56, 0, 0), vec3(0.5, 0.01, 0.045), 0.01), b.x > 0.94 ? 4.0 : 3.0));
  vec3 t = p - vec3(-1.16, 0.36, 0.05);
  t.xy *= spin(clock * 23.0);
  d = join(d, vec2(box(t, vec3(0.2, 0.02, 0.01), 0.01), 4.0));
  d = join(d, vec2(rod(q, vec3(-0.34, -0.5, 0.3), vec3(0.5, -0.5, 0.3), 0.026, 0.026), 2.0));
  d = join(d, vec2(rod(q, vec3(0.5, -0.5, 0.3), vec3(0.62, -0.43, 0.3), 0.026, 0.02), 2.0));
  float struts = min(rod(q, vec3(-0.12, -0.22, 0.18), vec3(-0.14, -0.5, 0.3), 0.02, 0.02), rod(q, vec3(0.3, -0.26, 0.18), vec3(0.32, -0.5, 0.3), 0.02, 0.02));
  d = join(d, vec2(struts, 2.0));
  return join(d, vec2(ball(p - vec3(0.42, -0.3, 0), 0.055), 5.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  p += vec3(-0.1, 0.1, 0);
  if (id == 1) return metal(vec3(1.0, 0.1, 0.62));
  if (id == 2) return gold();
  if (id == 3) return satin(vec3(0.05, 0.04, 0.09));
  if (id == 4) return lamp(vec3(0.2, 0.9, 1.0));
  if (id == 5) return lamp(vec3(1.0, 0.95, 0.75));
  // The canopy, its frame, then lines of light along the flanks.
  float pane = p.x - 0.2 - 0.35 * abs(p.y - 0.06);
  float door = length((p.xy - vec2(-0.02, 0.1)) * vec2(1.0, 1.2)) - 0.13;
  if (pane > 0.0 && p.y > -0.16 && abs(p.z) > 0.018) return gloss(vec3(0.02, 0.1, 0.2));
  if (pane > -0.035 && p.y > -0.2) return gold();
  if (door < 0.0 && abs(n.z) > 0.5) return gloss(vec3(0.02, 0.1, 0.2));
  if (abs(p.y + 0.13 - 0.22 * smoothstep(0.0, -0.9, p.x)) < 0.022) return lamp(vec3(0.1, 0.85, 1.0));
  if (abs(p.y + 0.2 - 0.26 * smoothstep(0.0, -0.9, p.x)) < 0.014) return lamp(vec3(1.0, 0.12, 0.72));
  return metal(vec3(0.38, 0.1, 0.95));
}
