// A die that shows the face 1 to 6 given by `variant`.
vec2 map(vec3 p) { return vec2(box(p, vec3(0.74), 0.2), 0.0); }

// Spots of a face by their number, in a square from -1 to 1.
float spots(vec2 f, float n) {
  float d = 9.0;
  vec2 s = abs(f);
  if (mod(n, 2.0) > 0.5) d = length(f);
  if (n > 3.5) d = min(d, length(s - 0.5));
  else if (n > 1.5) d = min(d, min(length(f - vec2(0.5, 0.5)), length(f + vec2(0.5, 0.5))));
  if (n > 5.5) d = min(d, length(vec2(s.x - 0.5, f.y)));
  return d;
}
Paint paint(int id, vec3 p, vec3 n) {
  vec3 side = abs(p);
  float front = floor(variant + 0.5), number = front;
  vec2 face = p.xy;
  if (side.y > max(side.x, side.z)) { face = p.xz; number = mod(front + 1.0, 6.0) + 1.0; if (number == 7.0 - front) number = mod(number, 6.0) + 1.0; }
  else if (side.x > side.z) { face = p.zy; number = mod(front + 3.0, 6.0) + 1.0; if (number == 7.0 - front || number == front) number = mod(number, 6.0) + 1.0; }
  if (spots(face / 0.74, number) < 0.19) return gloss(vec3(1.0, 0.97, 0.9));
  return gloss(mix(vec3(0.25, 0.01, 0.6), vec3(0.62, 0.08, 0.95), 0.5 + 0.5 * p.y));
}
