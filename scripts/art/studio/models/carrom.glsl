// A carrom board in the middle of a game.
vec2 map(vec3 p) {
  float frame = max(box(p, vec3(1.0, 0.1, 1.0), 0.04), -box(p - vec3(0, 0.1, 0), vec3(0.85, 0.08, 0.85), 0.01));
  vec2 d = vec2(frame, 0.0);
  vec3 q = p - vec3(0, 0.055, 0);
  for (float i = 0.0; i < 9.0; i++) {
    float ring = i < 1.0 ? 0.0 : i < 6.0 ? 0.155 : 0.42 + 0.06 * i;
    float a = i < 6.0 ? i * 1.2566 : i * 2.1;
    vec3 c = q - vec3(cos(a) * ring, 0, sin(a) * ring);
    d = join(d, vec2(tube(c, 0.072, 0.03, 0.012), i < 1.0 ? 1.0 : mod(i, 2.0) < 0.5 ? 2.0 : 3.0));
  }
  return join(d, vec2(tube(q - vec3(0.16, 0.005, 0.57), 0.1, 0.035, 0.015), 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(0.9, 0.02, 0.08));
  if (id == 2) return gloss(vec3(0.95, 0.85, 0.66));
  if (id == 3) return gloss(vec3(0.035, 0.02, 0.025));
  if (id == 4) return gloss(length(p.xz - vec2(0.16, 0.57)) < 0.055 ? vec3(1.0, 0.75, 0.1) : vec3(0.05, 0.4, 0.95));
  float grain = 0.85 + 0.3 * noise(vec3(p.x * 30.0, p.y * 10.0, p.z * 2.5));
  vec2 q = abs(p.xz);
  float far = max(q.x, q.y), near = min(q.x, q.y);
  if (far > 0.845 || p.y > 0.06) return Paint(vec3(0.28, 0.07, 0.02) * grain, 0.0, 0.18, 0.0, 0.0);
  vec3 color = vec3(0.93, 0.6, 0.26) * grain;
  float pocket = length(q - 0.76);
  float r = length(p.xz);
  vec3 red = vec3(0.65, 0.02, 0.05);
  float lines = min(abs(far - 0.62), abs(far - 0.52)) - 0.007;
  lines = max(lines, near - 0.5);
  lines = min(lines, abs(r - 0.25) - 0.008);
  lines = min(lines, max(abs(q.x - q.y) - 0.008, max(0.34 - near, near - 0.66)));
  color = mix(vec3(0.05, 0.02, 0.02), color, smoothstep(-0.003, 0.004, lines));
  color = mix(red, color, smoothstep(0.045, 0.052, length(q - vec2(0.5, 0.57))) * smoothstep(0.045, 0.052, length(q - vec2(0.57, 0.5))));
  if (pocket < 0.085) return matte(vec3(0.006));
  return Paint(color, 0.0, 0.13, 0.0, 0.0);
}
