vec3 tail(vec3 p) { vec3 t = p - vec3(0, -0.42, -0.24); t.yz *= spin(-0.16); return t; }
vec2 map(vec3 p) {
  p.y += 0.05;
  vec3 t = tail(p);
  float r = length(t.xy), a = atan(t.x, t.y);
  float scallop = abs(fract(a * 15.0 / PI + 0.5) - 0.5) * 2.0;
  float reach = 1.3 - 0.09 * scallop * scallop;
  float sway = 0.05 * sin(a * 4.0 + clock * 3.0) * r;
  float fan = smax(smax(abs(t.z - 0.1 * r * r + sway) - 0.018 - 0.018 * (1.0 - scallop), r - reach, 0.03), abs(a) - 1.75, 0.04) * 0.7;
  vec2 d = vec2(fan, 0.0);
  float body = egg(p - vec3(0, -0.5, 0.06), vec3(0.27, 0.36, 0.3));
  float neck = rod(p, vec3(0, -0.4, 0.12), vec3(0.0, 0.02, 0.3), 0.2, 0.105);
  neck = smin(neck, rod(p, vec3(0, 0.02, 0.3), vec3(0, 0.28, 0.26), 0.105, 0.1), 0.08);
  d = join(d, vec2(smin(smin(body, neck, 0.12), ball(p - vec3(0, 0.33, 0.3), 0.135), 0.05), 1.0));
  d = join(d, vec2(rod(p, vec3(0, 0.32, 0.42), vec3(0, 0.27, 0.56), 0.045, 0.008), 2.0));
  vec3 q = vec3(abs(p.x), p.yz);
  d = join(d, vec2(ball(q - vec3(0.085, 0.36, 0.39), 0.03), 3.0));
  for (float i = -2.0; i < 3.0; i++) {
    vec3 tip = vec3(i * 0.07, 0.62 - 0.015 * i * i, 0.24);
    d = join(d, vec2(rod(p, vec3(0, 0.44, 0.28), tip, 0.008, 0.008), 2.0));
    d = join(d, vec2(ball(p - tip, 0.032), 4.0));
  }
  float legs = rod(q, vec3(0.1, -0.75, 0.1), vec3(0.1, -1.02, 0.12), 0.03, 0.025);
  return join(d, vec2(min(legs, rod(q, vec3(0.1, -1.02, 0.1), vec3(0.12, -1.03, 0.26), 0.025, 0.018)), 2.0));
}
Paint paint(int id, vec3 p, vec3 n) {
  p.y += 0.05;
  if (id == 1) return Paint(mix(vec3(0.0, 0.12, 0.62), vec3(0.0, 0.5, 0.72), 0.5 + 0.5 * n.y), 0.55, 0.25, 0.05, 0.0);
  if (id == 2) return gold();
  if (id == 3) return gloss(vec3(0.02));
  if (id == 4) return jewel(vec3(0.1, 0.7, 1.0));
  vec3 t = tail(p);
  float r = length(t.xy), a = atan(t.x, t.y) * 15.0 / PI;
  float row = floor(r / 0.23);
  vec2 c = vec2((fract(a + 0.5 + 0.5 * mod(row, 2.0)) - 0.5) * r * PI / 15.0, r - (row + 0.58) * 0.23);
  float eye = length(c * vec2(1.15, 0.85)) / (0.045 + 0.035 * smoothstep(0.3, 1.2, r));
  vec3 green = mix(vec3(0.0, 0.22, 0.12), vec3(0.04, 0.55, 0.2), 0.5 + 0.5 * sin(r * 40.0 + abs(c.x) * 90.0));
  vec3 color = eye < 0.34 ? vec3(0.02, 0.02, 0.35) : eye < 0.62 ? vec3(0.0, 0.55, 0.85) : eye < 0.85 ? vec3(0.55, 0.28, 0.02) : eye < 1.05 ? vec3(0.95, 0.72, 0.1) : green;
  return Paint(color, 0.25, 0.35, 0.12, 0.0);
}
