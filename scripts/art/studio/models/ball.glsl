// A billiard ball; its variant is its number: 8, 1, 4, 7, or a striped 11.
float stroke(vec2 p, vec2 a, vec2 b) {
  vec2 pa = p - a, ba = b - a;
  return length(pa - ba * clamp(dot(pa, ba) / dot(ba, ba), 0.0, 1.0)) - 0.045;
}
float digit(vec2 p) {
  if (variant < 1.5) return min(stroke(p, vec2(0.02, -0.2), vec2(0.02, 0.2)), stroke(p, vec2(0.02, 0.2), vec2(-0.08, 0.1)));
  if (variant < 4.5) return min(stroke(p, vec2(0.07, -0.2), vec2(0.07, 0.2)), min(stroke(p, vec2(0.07, 0.2), vec2(-0.12, -0.06)), stroke(p, vec2(-0.12, -0.06), vec2(0.14, -0.06))));
  if (variant < 7.5) return min(stroke(p, vec2(-0.11, 0.19), vec2(0.11, 0.19)), stroke(p, vec2(0.11, 0.19), vec2(-0.04, -0.2)));
  if (variant < 8.5) return min(abs(length(p - vec2(0, 0.105)) - 0.09), abs(length(p + vec2(0, 0.1)) - 0.115)) - 0.04;
  return min(stroke(p, vec2(-0.09, -0.19), vec2(-0.09, 0.19)), stroke(p, vec2(0.09, -0.19), vec2(0.09, 0.19)));
}
vec2 map(vec3 p) { return vec2(ball(p, 0.96), 0.0); }
Paint paint(int id, vec3 p, vec3 n) {
  vec3 color = variant < 1.5 ? vec3(1.0, 0.62, 0.03) : variant < 4.5 ? vec3(0.4, 0.05, 0.75) : variant < 7.5 ? vec3(0.85, 0.04, 0.06) : variant < 8.5 ? vec3(0.015) : vec3(0.9, 0.05, 0.08);
  vec3 white = vec3(0.95, 0.93, 0.88);
  if (variant > 8.5) color = mix(white, color, smoothstep(0.56, 0.54, abs(p.y)));
  float r = length(p.xy);
  if (p.z > 0.0 && r < 0.45) color = mix(mix(vec3(0.02), white, smoothstep(-0.008, 0.008, digit(p.xy))), color, smoothstep(0.43, 0.445, r));
  return Paint(color, 0.0, 0.04, 0.0, 0.0);
}
