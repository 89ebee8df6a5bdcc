// A sports car, its nose towards +x: a side view that narrows upwards, with wheels cut out of it.
float shell(vec3 p) {
  float x = p.x;
  float hood = 0.06 - 0.16 * smoothstep(0.2, 1.15, x) - 0.03 * smoothstep(-0.6, -1.1, x);
  float cabin = 0.40 - 1.1 * pow(abs(x + 0.14), 2.6) * 1.25;
  float top = -smin(-hood, -cabin, 0.05);
  float wide = 0.5 - 0.2 * smoothstep(0.02, 0.42, p.y) - 0.1 * smoothstep(0.7, 1.25, abs(x)) - 0.03 * smoothstep(-0.05, -0.3, p.y);
  float d = smax(p.y - top, abs(p.z) - wide, 0.09);
  d = smax(d, -0.3 - p.y, 0.05);
  return smax(d, abs(x) - 1.2, 0.12);
}
// A limousine is the same car with a longer middle, on a carpet of its own.
bool isLimousine() { return variant > 6.5; }
const float SMALLER = 1.36;
const vec3 LONGER = vec3(0.42, 0.0, 0.0);
vec3 shorten(vec3 p) {
  p *= SMALLER;
  return p - clamp(p, -LONGER, LONGER);
}
vec2 car(vec3 p) {
  p.y += 0.05;
  vec3 w = vec3(abs(p.x + 0.02) - 0.74, p.y + 0.24, abs(p.z) - 0.46);
  float arch = length(w.xy) - 0.26;
  float body = smax(shell(p), -max(arch, -0.22 - w.z), 0.03) * 0.7;
  vec2 d = vec2(body, 0.0);
  d = join(d, vec2(tube(w.xzy, 0.215, 0.085, 0.035), 1.0));
  vec3 rim = fold(vec3(spin(clock * 9.0) * w.xy, w.z).xzy, 5.0);
  float spoke = max(box(rim - vec3(0.08, 0.07, 0.0), vec3(0.1, 0.03, 0.025), 0.01), length(w.xy) - 0.17);
  d = join(d, vec2(min(spoke, hoop((w - vec3(0, 0, 0.075)).xzy, 0.155, 0.02)), 2.0));
  vec3 s = p - vec3(-1.06, 0.24, 0.0);
  if (!isLimousine()) {
    d = join(d, vec2(box(s, vec3(0.13, 0.018, 0.5), 0.015), 0.0));
    d = join(d, vec2(box(vec3(s.x, s.y + 0.1, abs(s.z) - 0.34), vec3(0.04, 0.1, 0.015), 0.01), 3.0));
  }
  vec3 l = vec3(p.x - 1.06, p.y + 0.06, abs(p.z) - 0.28);
  d = join(d, vec2(egg(l, vec3(0.1, 0.035, 0.11)), 4.0));
  vec3 t = vec3(p.x + 1.2, p.y + 0.03, p.z);
  d = join(d, vec2(box(t, vec3(0.02, 0.025, 0.36), 0.01), 5.0));
  return join(d, vec2(box(p - vec3(0.1, -0.3, 0), vec3(1.0, 0.035, 0.44), 0.02), 3.0));
}
vec2 map(vec3 p) {
  vec2 d = car(isLimousine() ? shorten(p) : p);
  if (isLimousine()) d.x /= SMALLER;
  if (variant > 5.5) {
    float low = isLimousine() ? -0.42 : -0.54;
    vec3 q = p - vec3(0.0, low, 0.0);
    d = join(d, vec2(box(q, vec3(1.2, 0.025, 0.56), 0.02), 6.0));
    vec3 post = vec3(mod(p.x + 0.4, 0.8) - 0.4, q.y - 0.17, p.z + 0.62);
    post.x = abs(p.x) > 1.2 ? 1.0 : post.x;
    d = join(d, vec2(min(tube(post, 0.022, 0.17, 0.01), ball(post - vec3(0, 0.2, 0), 0.05)), 2.0));
    float sag = 0.11 * (1.0 - pow(abs(mod(p.x, 0.8) / 0.4 - 1.0), 2.0));
    d = join(d, vec2(max(length(vec2(q.y - 0.31 + sag, p.z + 0.62)) - 0.022, abs(p.x) - 1.2) * 0.8, 7.0));
  }
  return d;
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 6) return satin(abs(p.z) > 0.5 ? vec3(1.0, 0.6, 0.1) : vec3(0.7, 0.0, 0.06));
  if (id == 7) return satin(vec3(0.75, 0.0, 0.08));
  if (isLimousine()) p = shorten(p);
  p.y += 0.05;
  if (id == 1) return satin(vec3(0.02, 0.02, 0.028));
  if (id == 2) return gold();
  if (id == 3) return satin(vec3(0.03, 0.03, 0.045));
  if (id == 4) return lamp(vec3(0.85, 0.95, 1.0));
  if (id == 5) return lamp(vec3(1.0, 0.03, 0.08));
  float glass = 0.4 - 1.1 * pow(abs(p.x + 0.14), 2.6) * 1.25 - 0.045;
  float side = step(0.5, abs(n.z)) * step(p.y, glass) * step(0.095, p.y) * step(0.025, abs(p.x + 0.12));
  float front = step(abs(n.z), 0.5) * step(0.1, p.y) * step(0.14, abs(p.x + 0.14)) * step(abs(p.z), 0.31);
  if (side + front > 0.5) return gloss(vec3(0.012, 0.016, 0.03));
  if (p.y < 0.4 && abs(abs(p.z) - 0.09) < 0.035 && n.y > 0.3) return gloss(vec3(0.95, 0.92, 0.98));
  if (variant > 6.5) return gloss(vec3(0.93, 0.9, 0.95));
  if (variant > 5.5) return Paint(vec3(0.02, 0.08, 0.45), 0.5, 0.07, 0.0, 0.0);
  if (variant > 4.5) return Paint(vec3(1.0, 0.24, 0.48), 0.15, 0.12, 0.0, 0.0);
  if (variant > 3.5) return Paint(vec3(0.014, 0.013, 0.022), 0.55, 0.06, 0.0, 0.0);
  if (variant > 2.5) return Paint(vec3(0.1, 0.85, 0.08), 0.2, 0.1, 0.0, 0.0);
  if (variant > 1.5) return metal(vec3(0.55, 0.08, 0.95));
  if (variant > 0.5) return gold();
  return gloss(vec3(0.85, 0.005, 0.04));
}
