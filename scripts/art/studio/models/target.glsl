// A target with an arrow in its middle.
vec2 map(vec3 p) {
  vec3 q = p.xzy;
  vec2 d = vec2(tube(q, 0.98, 0.1, 0.05), 0.0);
  d = join(d, vec2(hoop(q, 0.98, 0.075), 1.0));
  vec3 tip = vec3(0.0, 0.0, 0.08), end = vec3(0.62, 0.5, 1.02);
  d = join(d, vec2(rod(p, tip, end, 0.035, 0.035), 1.0));
  vec3 way = normalize(end - tip), aside = normalize(cross(way, vec3(0, 1, 0))), up = cross(aside, way);
  vec3 f = p - end;
  float along = dot(f, way), r1 = abs(dot(f, aside)), r2 = abs(dot(f, up));
  float length_ = abs(along + 0.02) - 0.2, reach = 0.2 - 0.35 * (along + 0.02);
  float fins = min(smax(max(r1 - reach * 0.9, r2 - 0.015), length_, 0.02), smax(max(r2 - reach * 0.9, r1 - 0.015), length_, 0.02));
  return join(d, vec2(fins * 0.7, 2.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gold();
  if (id == 2) return gloss(vec3(0.1, 0.75, 1.0));
  float ring = floor(length(p.xy) / 0.2);
  if (ring < 1.0) return gloss(vec3(1.0, 0.62, 0.05));
  return gloss(mod(ring, 2.0) > 0.5 ? vec3(1.0, 0.96, 0.95) : vec3(0.9, 0.03, 0.14));
}
