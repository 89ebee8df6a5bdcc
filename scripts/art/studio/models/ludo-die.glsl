// An ivory die with sunk pips, the one in red; its variant is the number that faces forwards.
float pipsOf(vec2 f, float n) {
  float d = 9.0;
  vec2 s = abs(f);
  if (mod(n, 2.0) > 0.5) d = n < 1.5 ? length(f) * 0.72 : length(f);
  if (n > 3.5) d = min(d, length(s - 0.5));
  else if (n > 1.5) d = min(d, min(length(f - vec2(0.5, 0.5)), length(f + vec2(0.5, 0.5))));
  if (n > 5.5) d = min(d, length(vec2(s.x - 0.5, f.y)));
  return d;
}
// Opposite faces make seven: the front, what lies on top of it, and what is on its right.
vec3 facesOf(float front) {
  if (front < 1.5) return vec3(1, 2, 3);
  if (front < 2.5) return vec3(2, 6, 3);
  if (front < 3.5) return vec3(3, 2, 6);
  if (front < 4.5) return vec3(4, 2, 1);
  if (front < 5.5) return vec3(5, 1, 3);
  return vec3(6, 5, 3);
}
float numberAt(vec3 p, out vec2 face) {
  vec3 side = abs(p), faces = facesOf(floor(variant + 0.5));
  if (side.z >= max(side.x, side.y)) { face = p.xy; return p.z > 0.0 ? faces.x : 7.0 - faces.x; }
  if (side.y > side.x) { face = p.xz; return p.y > 0.0 ? faces.y : 7.0 - faces.y; }
  face = p.zy;
  return p.x > 0.0 ? faces.z : 7.0 - faces.z;
}
vec2 map(vec3 p) {
  float d = box(p, vec3(0.76), 0.22);
  if (d > 0.1) return vec2(d, 0.0);
  vec2 face;
  float n = numberAt(p, face);
  float pip = pipsOf(face / 0.76, n) * 0.76;
  return vec2(d + 0.05 * smoothstep(0.15, 0.08, pip), 0.0);
}
Paint paint(int id, vec3 p, vec3 n) {
  vec2 face;
  float number = numberAt(p, face);
  vec3 pip = number < 1.5 ? vec3(0.85, 0.01, 0.05) : vec3(0.03, 0.015, 0.07);
  return gloss(pipsOf(face / 0.76, number) < 0.185 ? pip : vec3(0.98, 0.94, 0.86));
}
