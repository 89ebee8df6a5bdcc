// It shoots banknotes; its mouth points towards +x.
vec3 note(vec3 p) { vec3 q = p - vec3(0.92, 0.3, 0); q.y += 0.35 * q.x * q.x - 0.03; return q; }
vec2 map(vec3 p) {
  p += vec3(0.06, 0.02, 0);
  vec3 q = vec3(p.xy, abs(p.z));
  float body = box(p - vec3(0.0, 0.28, 0), vec3(0.7, 0.2, 0.17), 0.07);
  body = smin(body, box(p - vec3(0.58, 0.29, 0), vec3(0.2, 0.15, 0.22), 0.05), 0.05);
  body = smax(body, -box(p - vec3(0.75, 0.3, 0), vec3(0.14, 0.035, 0.18), 0.01), 0.02);
  vec3 g = p - vec3(-0.32, -0.26, 0);
  g.x -= 0.28 * g.y;
  float grip = box(g, vec3(0.16, 0.42, 0.12), 0.07) * 0.9;
  vec2 d = vec2(body, 0.0);
  d = join(d, vec2(grip, 1.0));
  d = join(d, vec2(length(vec2(length((p.xy - vec2(0.03, -0.06)) * vec2(0.92, 1.0)) - 0.2, p.z)) - 0.032, 2.0));
  d = join(d, vec2(rod(p, vec3(0.0, 0.08, 0), vec3(0.05, -0.1, 0), 0.035, 0.025), 2.0));
  // The bundle that waits on top.
  d = join(d, vec2(box(p - vec3(-0.12, 0.56, 0), vec3(0.4, 0.1, 0.15), 0.01), 3.0));
  d = join(d, vec2(box(p - vec3(-0.12, 0.56, 0), vec3(0.06, 0.106, 0.156), 0.01), 2.0));
  d = join(d, vec2(min(box(p - vec3(-0.56, 0.56, 0), vec3(0.04, 0.13, 0.16), 0.02), box(p - vec3(0.32, 0.53, 0), vec3(0.035, 0.08, 0.16), 0.02)), 2.0));
  vec3 s = q - vec3(0.0, 0.3, 0.17);
  d = join(d, vec2(box(s, vec3(0.5, 0.022, 0.02), 0.015), 2.0));
  d = join(d, vec2(heart((q - vec3(-0.02, 0.3, 0.19)) * 7.5) / 7.5, 4.0));
  return join(d, vec2(box(note(p), vec3(0.34, 0.01, 0.14), 0.005) * 0.7, 5.0));
}
Paint money(vec2 at, vec2 half_) {
  vec2 edge = half_ - abs(at);
  float rim = min(edge.x, edge.y);
  if (rim < 0.016) return satin(vec3(0.75, 0.95, 0.72));
  if (rim < 0.03 || abs(length(at) - 0.07) < 0.014) return satin(vec3(0.02, 0.3, 0.1));
  return satin(vec3(0.12, 0.68, 0.28));
}
Paint paint(int id, vec3 p, vec3 n) {
  p += vec3(0.06, 0.02, 0);
  if (id == 1 && (abs(n.z) < 0.6 || abs(fract((p.y - p.x * 0.3) * 9.0) - 0.5) > 0.16)) return gloss(vec3(0.5, 0.02, 0.62));
  if (id == 2) return gold();
  if (id == 3 && n.y > 0.6) return money(p.xz + vec2(0.12, 0), vec2(0.4, 0.15));
  if (id == 3) return satin(mix(vec3(0.75, 0.95, 0.72), vec3(0.1, 0.55, 0.25), step(0.5, fract(p.y * 40.0))));
  if (id == 4) return jewel(vec3(1.0, 0.03, 0.2));
  if (id == 5) return money(note(p).xz, vec2(0.34, 0.14));
  return gold();
}
