// Petals around a bud: each lies further out, leans further back and curls at its rim.
float petal(vec3 p, float i) {
  float t = i / 15.0;
  float R = 0.13 + 0.4 * t, lean = 0.05 + 0.58 * t * t;
  p.xz *= spin(i * 2.4);
  p.y += 0.42;
  p.xy *= spin(-lean);
  p.y -= 0.42;
  float rim = smoothstep(0.1, 0.5, p.y);
  float wide = R + 0.1 * rim * rim * (0.4 + t);
  float r = length(p.xz), a = atan(p.z, p.x);
  float bowl = r - wide * sqrt(max(0.02, 1.0 - pow(clamp((0.1 - p.y) / 0.56, 0.0, 1.0), 2.0)));
  vec2 flat_ = vec2(a * R / (0.26 + 0.42 * R * 1.5), (p.y - 0.06) / (0.44 - 0.07 * t));
  float outline = (length(flat_) - 1.0) * 0.3;
  return smax(abs(bowl) - 0.016, outline, 0.03);
}
float bloom(vec3 p) {
  float d = egg(p - vec3(0, -0.04, 0), vec3(0.13, 0.42, 0.13));
  for (float i = 0.0; i < 16.0; i++) d = min(d, petal(p, i));
  return min(d, egg(p + vec3(0, 0.3, 0), vec3(0.36, 0.2, 0.36))) * 0.62;
}
float leaf(vec3 p, float side) {
  p -= vec3(side * 0.38, -0.62 - side * 0.08, 0.06);
  p.xy *= spin(side * -0.55);
  p.yz *= spin(-0.7);
  p.y -= 0.25 * p.x * p.x - 0.3 * abs(p.z) * 0.4;
  float outline = length(vec2(p.x, abs(p.z) + 0.2)) - 0.36;
  return smax(outline, abs(p.y) - 0.014, 0.02) * 0.8;
}
vec2 map(vec3 p) {
  vec3 q = p - vec3(0.0, 0.4, 0.05);
  q.yz *= spin(0.75);
  vec2 d = vec2(bloom(q), 0.0);
  vec3 cup = q + vec3(0, 0.44, 0);
  d = join(d, vec2(egg(cup, vec3(0.3, 0.2, 0.3)), 1.0));
  d = join(d, vec2(rod(p, vec3(0, 0.1, -0.2), vec3(0.06, -1.18, 0), 0.055, 0.05), 1.0));
  return join(d, vec2(min(leaf(p, 1.0), leaf(p, -1.0)), 1.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return satin(vec3(0.04, 0.3, 0.05));
  Paint s = satin(mix(vec3(0.4, 0.0, 0.01), vec3(0.92, 0.0, 0.035), smoothstep(-0.2, 0.9, p.y)));
  s.rough = 0.38;
  return s;
}
