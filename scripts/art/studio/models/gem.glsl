// The cut stones of the gem vault, by their number: round, cushion, octagon, hexagon, shield, drop, brilliant and star.
const vec2 SHIELD[6] = vec2[6](vec2(-0.88, 0.66), vec2(0.0, 0.84), vec2(0.88, 0.66), vec2(0.84, -0.12), vec2(0.0, -0.98), vec2(-0.84, -0.12));
const vec2 BRILLIANT[5] = vec2[5](vec2(-0.98, 0.24), vec2(-0.54, 0.84), vec2(0.54, 0.84), vec2(0.98, 0.24), vec2(0.0, -0.96));
const vec2 DROP[9] = vec2[9](vec2(0.0, 1.0), vec2(0.46, 0.42), vec2(0.8, -0.14), vec2(0.76, -0.6), vec2(0.4, -0.92), vec2(-0.4, -0.92), vec2(-0.76, -0.6), vec2(-0.8, -0.14), vec2(-0.46, 0.42));
float side(vec2 p, vec2 a, vec2 b) { vec2 d = normalize(b - a); return dot(p - a, vec2(-d.y, d.x)); }
// Distance to a regular outline with n sides; `turned` by half a side.
float regular(vec2 p, float n, float r, float turned) {
  float slice = 2.0 * PI / n, a = atan(p.y, p.x) + turned * slice * 0.5;
  return length(p) * cos(mod(a, slice) - slice * 0.5) - r;
}
float outline(vec2 p) {
  float d = -9.0;
  if (variant < 0.5) return regular(p, 12.0, 0.95, 0.0);
  if (variant < 1.5) { vec2 q = abs(p); return max(max(q.x, q.y) - 0.86, max(dot(q, vec2(0.7071)) - 1.02, max(dot(q, vec2(0.924, 0.383)), dot(q, vec2(0.383, 0.924))) - 0.965)); }
  if (variant < 2.5) { vec2 q = abs(p); return max(max(q.x, q.y) - 0.88, dot(q, vec2(0.7071)) - 0.94); }
  if (variant < 3.5) return regular(p, 6.0, 0.86, 0.0);
  if (variant < 4.5) { for (int i = 0; i < 6; i++) d = max(d, side(p, SHIELD[i], SHIELD[(i + 1) % 6])); return d; }
  if (variant < 5.5) { for (int i = 0; i < 9; i++) d = max(d, side(p, DROP[i], DROP[(i + 1) % 9])); return d; }
  for (int i = 0; i < 5; i++) d = max(d, side(p, BRILLIANT[i], BRILLIANT[(i + 1) % 5]));
  return d;
}
float star(vec3 p) {
  float slice = PI / 4.0, a = abs(mod(atan(p.x, p.y) + slice * 0.5, slice) - slice * 0.5);
  vec2 q = length(p.xy) * vec2(sin(a), cos(a));
  vec2 tip = vec2(0.0, 1.06), dent = 0.6 * vec2(sin(slice * 0.5), cos(slice * 0.5));
  vec2 d = normalize(dent - tip);
  float edge = dot(q - tip, vec2(-d.y, d.x));
  return max((edge + 1.1 * (abs(p.z) - 0.02)) / 1.49, abs(p.z) - 0.4) * 0.8;
}
vec2 map(vec3 p) {
  if (variant > 6.5) return vec2(star(p), 0.0);
  float d = outline(p.xy);
  float body = max(d, (d + 0.75 * (p.z - 0.14)) / 1.25);
  // A second row of facets, steeper or flatter, and the table on top.
  float inner = variant < 0.5 ? regular(p.xy, 12.0, 0.9, 1.0) : variant > 2.5 && variant < 3.5 ? regular(p.xy, 6.0, 0.95, 1.0) : d;
  float upper = (inner + 1.5 * (p.z - 0.24)) / 1.803;
  return vec2(max(max(body, upper), max(p.z - 0.46, -p.z - 0.25)) * 0.9, 0.0);
}
vec3 hue() {
  if (variant < 0.5) return vec3(0.36, 0.08, 0.95);
  if (variant < 1.5) return vec3(0.02, 0.2, 0.95);
  if (variant < 2.5) return vec3(0.0, 0.62, 0.27);
  if (variant < 3.5) return vec3(1.0, 0.68, 0.02);
  if (variant < 4.5) return vec3(0.95, 0.02, 0.06);
  if (variant < 5.5) return vec3(1.0, 0.26, 0.01);
  return vec3(0.5, 0.86, 1.0);
}
Paint paint(int id, vec3 p, vec3 n) {
  if (variant > 6.5) {
    float a = atan(p.y, p.x);
    vec3 rainbow = 0.5 + 0.5 * cos(a + vec3(0.0, 2.1, 4.2) + 0.9);
    float r = length(p.xy);
    return Paint(mix(vec3(1.0, 0.9, 0.6), rainbow * vec3(1.0, 0.75, 1.0), smoothstep(0.12, 0.45, r)), 0.0, 0.03, 0.14, 1.0);
  }
  // The reflections of the lower facets, seen through the table.
  vec2 q = p.xy + n.xy * 0.55;
  float a = atan(q.y, q.x) * 8.0 / PI, r = length(q);
  float spark = hash(floor(vec3(a + r * 2.5, a - r * 2.5, r * 3.2)));
  vec3 c = hue() * (0.55 + 1.25 * spark);
  c = mix(c, vec3(1.3), 0.7 * pow(spark, 8.0));
  return Paint(c, 0.0, 0.02, 0.2, 1.0);
}
