// Playing cards: the aces of spades, hearts and diamonds (0 to 2), and coloured ones: red 5, blue 2, green turn, wild (3 to 6).
float sheet(vec3 p, vec2 b, float r, float h) {
  vec2 q = abs(p.xy) - b + r;
  float d = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - r;
  return smax(d, abs(p.z) - h, 0.01);
}
vec3 bent(vec3 p) { p.z += 0.12 * p.y * p.y - 0.05 * p.x * p.x; return p; }
vec2 map(vec3 p) { return vec2(sheet(bent(p), vec2(0.66, 0.95), 0.12, 0.022) * 0.85, 0.0); }
float stroke(vec2 p, vec2 a, vec2 b, float w) {
  vec2 pa = p - a, ba = b - a;
  return length(pa - ba * clamp(dot(pa, ba) / dot(ba, ba), 0.0, 1.0)) - w;
}
float heart2(vec2 p) {
  p.x = abs(p.x); p.y += 0.5;
  if (p.y + p.x > 1.0) return length(p - vec2(0.25, 0.75)) - 0.3536;
  vec2 a = p - vec2(0, 1), b = p - 0.5 * max(p.x + p.y, 0.0);
  return sqrt(min(dot(a, a), dot(b, b))) * sign(p.x - p.y);
}
float suit(vec2 p) {
  if (variant < 0.5) return min(heart2(vec2(p.x, -p.y + 0.12) * 1.0), stroke(p, vec2(0, -0.2), vec2(0, -0.55), 0.07 + 0.16 * max(-p.y - 0.34, 0.0)));
  if (variant < 1.5) return heart2(p);
  return (abs(p.x) * 1.35 + abs(p.y)) - 0.6;
}
float letter(vec2 p) {
  return min(stroke(p, vec2(-0.1, -0.14), vec2(0, 0.14), 0.026), min(stroke(p, vec2(0.1, -0.14), vec2(0, 0.14), 0.026), stroke(p, vec2(-0.06, -0.05), vec2(0.06, -0.05), 0.02)));
}
float sign5(vec2 p) {
  float w = 0.075;
  if (variant < 3.5) {
    float d = min(stroke(p, vec2(0.17, 0.33), vec2(-0.15, 0.33), w), stroke(p, vec2(-0.15, 0.33), vec2(-0.17, 0.06), w));
    vec2 q = p - vec2(-0.02, -0.12);
    float bow = abs(length(q) - 0.21) - w;
    return min(d, q.x < -0.1 && q.y < 0.14 && q.y > -0.1 ? 1.0 : bow);
  }
  if (variant < 4.5) {
    vec2 q = p - vec2(0, 0.15);
    float bow = q.y > -0.02 || q.x > 0.12 ? abs(length(q) - 0.18) - w : 1.0;
    return min(bow, min(stroke(p, vec2(0.16, 0.06), vec2(-0.19, -0.32), w), stroke(p, vec2(-0.19, -0.32), vec2(0.2, -0.32), w)));
  }
  float a = abs(length(p) - 0.26) - w;
  float gap = min(stroke(p, vec2(0.1, 0.1), vec2(0.5, 0.5), 0.09), stroke(p, vec2(-0.1, -0.1), vec2(-0.5, -0.5), 0.09));
  return max(a, -gap);
}
vec3 quarter(vec2 p) {
  return p.x > 0.0 ? (p.y > 0.0 ? vec3(0.02, 0.25, 0.95) : vec3(0.02, 0.6, 0.15)) : (p.y > 0.0 ? vec3(0.9, 0.03, 0.05) : vec3(1.0, 0.6, 0.02));
}
Paint paint(int id, vec3 p, vec3 n) {
  vec3 white = vec3(0.97, 0.95, 0.92);
  vec2 q = p.xy;
  vec2 e = abs(q) - vec2(0.57, 0.86) + 0.08;
  float border = length(max(e, 0.0)) + min(max(e.x, e.y), 0.0) - 0.08;
  if (variant < 2.5) {
    vec3 ink = variant < 0.5 ? vec3(0.02, 0.01, 0.05) : vec3(0.85, 0.01, 0.05);
    vec2 corner = vec2(q.x, q.y) * (q.y > 0.0 ? 1.0 : -1.0);
    float d = suit(q * 1.15) / 1.15;
    d = min(d, letter(corner - vec2(-0.47, 0.7)));
    d = min(d, suit((corner - vec2(-0.47, 0.43)) * 5.0) / 5.0);
    return Paint(mix(ink, white, smoothstep(-0.006, 0.006, d)), 0.0, 0.3, 0.0, 0.0);
  }
  vec3 color = variant < 3.5 ? vec3(0.9, 0.03, 0.05) : variant < 4.5 ? vec3(0.02, 0.22, 0.95) : variant < 5.5 ? vec3(0.02, 0.58, 0.14) : vec3(0.02, 0.015, 0.05);
  vec3 dark = color * 0.45;
  float r = length(q);
  if (variant > 5.5) {
    // Four petals around a spark.
    vec2 t = vec2(max(abs(q.x), abs(q.y)), min(abs(q.x), abs(q.y)));
    float petal = length(vec2(t.x - 0.27, t.y * 1.75)) - 0.21;
    color = mix(quarter(spin(0.785) * q), color, smoothstep(-0.006, 0.006, petal));
    if (r < 0.075) color = white;
  } else {
    color = mix(dark, color, smoothstep(-0.006, 0.006, r - 0.47));
    color = mix(white, color, smoothstep(-0.006, 0.006, sign5(q)));
  }
  vec2 corner = abs(q) - vec2(0.42, 0.7);
  if (abs(corner.x) + abs(corner.y) < 0.075) color = white;
  return Paint(mix(color, white, smoothstep(-0.006, 0.006, border)), 0.0, 0.25, 0.0, 0.0);
}
