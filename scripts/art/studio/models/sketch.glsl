// A sheet of paper with a child's drawing: a house, a tree, the sun.
float stroke(vec2 p, vec2 a, vec2 b) {
  vec2 pa = p - a, ba = b - a;
  return length(pa - ba * clamp(dot(pa, ba) / dot(ba, ba), 0.0, 1.0)) - 0.018;
}
vec2 map(vec3 p) {
  p.z += 0.1 * p.x * p.x;
  return vec2(box(p, vec3(0.98, 0.74, 0.02), 0.018) * 0.9, 0.0);
}
Paint paint(int id, vec3 p, vec3 n) {
  vec2 q = p.xy + 0.012 * vec2(sin(p.y * 17.0), sin(p.x * 15.0));
  vec3 c = vec3(0.97, 0.95, 0.9);
  float sun = length(q - vec2(0.62, 0.42));
  vec2 s = q - vec2(0.62, 0.42);
  float beam = abs(fract(atan(s.y, s.x) / 0.6283) - 0.5);
  if (sun < 0.13 || (sun > 0.17 && sun < 0.25 && beam < 0.13)) c = vec3(1.0, 0.6, 0.02);
  float wall = max(abs(q.x + 0.25) - 0.3, abs(q.y + 0.22) - 0.24);
  if (wall < 0.0) c = vec3(1.0, 0.8, 0.55);
  float roof = max(q.y - 0.36 + abs(q.x + 0.25) * 0.85, -q.y + 0.02);
  if (roof < 0.0) c = vec3(0.9, 0.08, 0.2);
  if (max(abs(q.x + 0.37) - 0.07, abs(q.y + 0.32) - 0.14) < 0.0) c = vec3(0.35, 0.12, 0.6);
  if (max(abs(q.x + 0.1) - 0.08, abs(q.y + 0.18) - 0.08) < 0.0) c = vec3(0.1, 0.55, 0.95);
  float ink = min(abs(wall), abs(roof) / 1.2) - 0.014;
  if (length(q - vec2(0.34, -0.02)) < 0.2 + 0.02 * sin(atan(q.y + 0.02, q.x - 0.34) * 9.0)) c = vec3(0.05, 0.6, 0.2);
  if (max(abs(q.x - 0.34) - 0.035, abs(q.y + 0.33) - 0.13) < 0.0) c = vec3(0.4, 0.17, 0.05);
  float ground = abs(q.y + 0.47 + 0.02 * sin(q.x * 8.0)) - 0.02;
  if (ground < 0.0) c = vec3(0.1, 0.65, 0.2);
  c = mix(vec3(0.12, 0.05, 0.25), c, smoothstep(-0.004, 0.004, ink));
  return Paint(c, 0.0, 0.5, 0.0, 0.0);
}
