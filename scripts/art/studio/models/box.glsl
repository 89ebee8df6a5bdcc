// A box in the shape of a heart, its lid thrown open.
float outline(vec3 p) { return heart(vec3(p.xz, 0.0) * 1.05) / 1.05; }
float slab(vec3 p, float grow, float h, float edge) { return smax(outline(p) - grow, abs(p.y) - h, edge); }
vec3 lidOf(vec3 p) { vec3 q = p - vec3(0, 0.22, -0.72); q.yz *= spin(-1.2); return q - vec3(0, 0.0, 0.72); }
vec2 map(vec3 p) {
  float far = box(p - vec3(0, 0.2, -0.1), vec3(0.95, 1.15, 1.15), 0.0);
  if (far > 0.15) return vec2(far, 0.0);
  p.y += 0.42;
  float walls = smax(slab(p, 0.02, 0.27, 0.05), -slab(p - vec3(0, 0.2, 0), -0.07, 0.27, 0.03), 0.02);
  vec2 d = vec2(walls * 0.85, 0.0);
  d = join(d, vec2(smax(slab(p - vec3(0, 0.235, 0), 0.045, 0.035, 0.03), -slab(p, -0.07, 0.6, 0.02), 0.02), 1.0));
  d = join(d, vec2(slab(p + vec3(0, 0.25, 0), 0.045, 0.035, 0.03), 1.0));
  vec3 l = lidOf(p);
  float lid = smax(slab(l, 0.03, 0.1, 0.07), -slab(l + vec3(0, 0.1, 0), -0.06, 0.12, 0.03), 0.02);
  d = join(d, vec2(lid * 0.85, 0.0));
  d = join(d, vec2(heart(vec3(l.x, l.z, l.y - 0.14) * 4.2) / 4.2, 4.0));
  // The pearls and stones are calculated only for points near the heap, which is faster.
  float heap = ball(p - vec3(0, 0.12, 0.1), 0.75);
  if (heap > 0.12) return join(d, vec2(heap, 3.0));
  for (float i = 0.0; i < 19.0; i++) {
    float a = i * 2.4, r = 0.125 * sqrt(i);
    vec3 c = vec3(cos(a) * r * 1.15, 0.2 - r * 0.35, sin(a) * r + 0.1);
    float id = mod(i, 3.0);
    d = join(d, id < 1.0 ? vec2(box((p - c) * mat3(0.8, 0.3, 0.52, -0.5, 0.8, 0.33, -0.33, -0.52, 0.79), vec3(0.085), 0.03), 5.0 + mod(i, 2.0)) : vec2(ball(p - c, 0.1), 3.0));
  }
  vec3 r = p - vec3(0.02, 0.42, 0.2);
  r.xy *= spin(0.25);
  d = join(d, vec2(length(vec2(length(r.xy) - 0.15, r.z)) - 0.028, 1.0));
  return join(d, vec2(egg(r - vec3(0, 0.22, 0), vec3(0.09, 0.075, 0.09)), 7.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gold();
  if (id == 3) return Paint(vec3(1.0, 0.9, 0.88), 0.15, 0.1, 0.0, 0.0);
  if (id == 4) return jewel(vec3(1.0, 0.04, 0.25));
  if (id == 5) return jewel(vec3(0.05, 0.55, 1.0));
  if (id == 6) return jewel(vec3(0.1, 0.95, 0.5));
  if (id == 7) return diamond();
  p.y += 0.42;
  bool inside = outline(p) < -0.045 && p.y < 0.3;
  vec3 l = lidOf(p);
  if (inside || (outline(l) < -0.02 && l.y < 0.06 && p.y > 0.3)) return matte(vec3(0.5, 0.0, 0.12));
  return gloss(vec3(0.95, 0.06, 0.36));
}
