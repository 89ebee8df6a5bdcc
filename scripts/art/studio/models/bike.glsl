// A superbike in black and gold, its front wheel towards +x.
float wheel(vec3 w) { return length(vec2(length(w.xy) - 0.29, w.z * 0.75)) - 0.085; }
vec2 map(vec3 p) {
  p += vec3(0.0, 0.1, 0);
  vec3 rear = p - vec3(-0.78, -0.42, 0), front = p - vec3(0.84, -0.42, 0);
  vec2 r = vec2(min(wheel(rear), wheel(front)), 1.0);
  for (float i = -1.0; i < 2.0; i += 2.0) {
    vec3 w = i < 0.0 ? rear : front;
    vec3 q = fold(vec3(spin(clock * 10.0) * w.xy, w.z).xzy, 6.0);
    float spoke = max(box(q - vec3(0.12, 0.0, 0.02), vec3(0.14, 0.035, 0.022), 0.012), length(w.xy) - 0.235);
    r = join(r, vec2(min(spoke, length(vec2(length(w.xy) - 0.225, w.z)) - 0.022), 2.0));
    r = join(r, vec2(tube(vec3(w.x, abs(w.z) - 0.075, w.y), 0.15, 0.008, 0.006), 3.0));
  }
  vec3 q = vec3(p.xy, abs(p.z));
  // Fork, swing arm, engine, exhaust.
  r = join(r, vec2(rod(q, vec3(0.84, -0.42, 0.125), vec3(0.56, 0.36, 0.125), 0.035, 0.045), 2.0));
  r = join(r, vec2(rod(q, vec3(-0.78, -0.42, 0.12), vec3(-0.2, -0.26, 0.1), 0.04, 0.06), 3.0));
  float engine = box(p - vec3(0.05, -0.3, 0), vec3(0.3, 0.2, 0.16), 0.05);
  engine = max(engine, -max(0.012 - abs(fract(p.y * 16.0) - 0.5) / 16.0, 0.13 - abs(p.z)));
  r = join(r, vec2(engine * 0.8, 3.0));
  float pipe = smin(rod(p, vec3(0.2, -0.48, 0.13), vec3(-0.3, -0.5, 0.16), 0.045, 0.045), rod(p, vec3(-0.3, -0.5, 0.16), vec3(-0.96, -0.14, 0.22), 0.05, 0.09), 0.05);
  r = join(r, vec2(max(pipe, -rod(p, vec3(-0.96, -0.14, 0.22), vec3(-1.2, 0.0, 0.24), 0.065, 0.065)), 4.0));
  // Fairing: a nose, a tank and flanks that hug the engine.
  float nose = egg(vec3(spin(0.35) * (p.xy - vec2(0.62, 0.2)), p.z), vec3(0.4, 0.22, 0.19));
  float tank = egg(vec3(spin(-0.12) * (p.xy - vec2(0.12, 0.24)), p.z), vec3(0.4, 0.2, 0.2));
  float flank = smax(egg(p - vec3(0.3, -0.12, 0), vec3(0.44, 0.36, 0.23)), p.x * 0.7 - p.y - 0.72, 0.04);
  float shell = smin(smin(nose, tank, 0.1), smax(flank, -0.36 - p.y, 0.05), 0.08);
  shell = smax(shell, -(length((p.xy - vec2(0.84, -0.42)) ) - 0.42), 0.03);
  float tail = smin(rod(p, vec3(-0.3, 0.2, 0), vec3(-0.86, 0.4, 0), 0.13, 0.06), rod(p, vec3(-0.86, 0.4, 0), vec3(-1.04, 0.46, 0), 0.06, 0.03), 0.05);
  shell = smin(shell, tail, 0.06);
  r = join(r, vec2(shell * 0.85, 0.0));
  r = join(r, vec2(egg(vec3(spin(-0.1) * (p.xy - vec2(-0.36, 0.33)), p.z), vec3(0.26, 0.06, 0.14)), 5.0));
  vec3 s = p - vec3(0.66, 0.45, 0);
  s.xy *= spin(0.75);
  r = join(r, vec2(egg(s, vec3(0.2, 0.05, 0.14)), 6.0));
  r = join(r, vec2(egg(q - vec3(0.93, 0.13, 0.085), vec3(0.08, 0.035, 0.06)), 7.0));
  r = join(r, vec2(box(p - vec3(-1.04, 0.43, 0), vec3(0.02, 0.025, 0.06), 0.01), 8.0));
  float bar = min(rod(q, vec3(0.52, 0.42, 0.0), vec3(0.42, 0.42, 0.3), 0.022, 0.022), rod(q, vec3(0.44, 0.42, 0.22), vec3(0.4, 0.42, 0.34), 0.035, 0.035));
  return join(r, vec2(min(bar, rod(q, vec3(0.56, 0.46, 0.14), vec3(0.62, 0.56, 0.27), 0.012, 0.04)), 3.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  p += vec3(0.0, 0.1, 0);
  if (id == 1) return satin(vec3(0.02, 0.02, 0.028));
  if (id == 2) return gold();
  if (id == 3) return metal(vec3(0.3, 0.32, 0.4));
  if (id == 4) return metal(vec3(0.8, 0.55, 0.95));
  if (id == 5) return satin(vec3(0.2, 0.02, 0.03));
  if (id == 6) return Paint(vec3(0.05, 0.25, 0.45), 0.2, 0.02, 0.1, 0.0);
  if (id == 7) return lamp(vec3(0.8, 0.95, 1.0));
  if (id == 8) return lamp(vec3(1.0, 0.05, 0.1));
  float flash = p.y - 0.22 * p.x + 0.04;
  if (abs(flash) < 0.028 || abs(flash - 0.085) < 0.012) return gold();
  return Paint(vec3(0.018, 0.016, 0.03), 0.5, 0.07, 0.0, 0.0);
}
