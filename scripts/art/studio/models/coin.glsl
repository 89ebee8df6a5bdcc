vec2 map(vec3 p) {
  vec3 q = p.xzy;
  float d = tube(q, 0.95, 0.11, 0.05);
  float dish = tube(vec3(q.x, abs(q.y) - 0.14, q.z), 0.76, 0.07, 0.03);
  d = smax(d, -dish, 0.03);
  float a = atan(p.y, p.x), r = length(p.xy);
  float star = r * (1.0 + 0.38 * cos(a * 5.0 - PI * 0.5)) - 0.4;
  return vec2(min(d, smax(star * 0.55, abs(p.z) - 0.105, 0.03)), 0.0);
}
Paint paint(int id, vec3 p, vec3 n) { return gold(); }
