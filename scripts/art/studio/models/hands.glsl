// 0 a stone, 1 a sheet of paper, 2 a pair of scissors.
vec2 map(vec3 p) {
  if (variant < 0.5) {
    float d = egg(p, vec3(1.0, 0.78, 0.8));
    for (float i = 0.0; i < 7.0; i++) {
      vec3 n = normalize(vec3(sin(i * 2.1), cos(i * 1.7 + 0.6), sin(i * 3.3 + 1.0)));
      d = smax(d, dot(p, n) - 0.72 - 0.04 * sin(i * 5.0), 0.06);
    }
    return vec2(d + 0.012 * noise(p * 9.0), 0.0);
  }
  if (variant < 1.5) {
    p.z -= 0.13 * sin(p.y * 2.6) + 0.16 * smoothstep(0.3, 0.9, p.x + p.y * 0.6);
    return vec2(box(p, vec3(0.7, 0.92, 0.025), 0.02) * 0.8, 1.0);
  }
  vec2 d = vec2(9.0, 0.0);
  for (float i = -1.0; i < 2.0; i += 2.0) {
    vec3 q = p + vec3(0, 0.05, 0);
    q.xy *= spin(i * 0.36);
    q.z -= i * 0.035;
    float blade = smax(box(q - vec3(0, 0.5, 0), vec3(0.13, 0.56, 0.03), 0.02), dot(q.xy - vec2(0.0, 1.0), normalize(vec2(i * 0.9, 0.35))), 0.02);
    d = join(d, vec2(blade, 2.0));
    float grip = length(vec2(length((q.xy - vec2(i * -0.08, -0.62)) * vec2(1.15, 0.85)) - 0.26, q.z)) - 0.085;
    d = join(d, vec2(smin(grip, rod(q, vec3(0, -0.05, 0), vec3(i * -0.02, -0.3, 0), 0.1, 0.08), 0.06), 3.0));
  }
  return join(d, vec2(tube((p + vec3(0, 0.05, 0)).xzy, 0.085, 0.11, 0.02), 4.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return satin(abs(fract(p.y * 5.0) - 0.5) < 0.04 && abs(p.x) < 0.55 ? vec3(0.35, 0.55, 0.95) : vec3(0.98, 0.96, 0.9));
  if (id == 2) return metal(vec3(0.85, 0.88, 0.95));
  if (id == 3) return gloss(vec3(0.95, 0.03, 0.15));
  if (id == 4) return gold();
  return satin(mix(vec3(0.32, 0.3, 0.38), vec3(0.6, 0.58, 0.68), noise(p * 5.0)));
}
