// Round faces for reactions: features are painted on, what stands out is solid.
// 0 joy, 1 in love, 2 cool, 3 wink, 4 cry, 5 angry, 6 wow, 7 sleepy, 8 kiss, 9 hot, 10 cold, 11 party, 12 dazzled,
// 13 cat, 14 sheep.
int mood() { return int(variant + 0.5); }
bool is(int a) { return mood() == a; }

float drop(vec3 p, float s) {
  p /= s;
  return smin(ball(p, 0.5), rod(p, vec3(0, 0, 0), vec3(0, 0.95, 0), 0.42, 0.03), 0.15) * s;
}
float star(vec3 p, float s) {
  float a = atan(p.x, p.y), r = length(p.xy), slice = PI * 0.4;
  a = abs(mod(a + slice * 0.5, slice) - slice * 0.5);
  return smax(dot(vec2(cos(a), sin(a)) * r - vec2(s, 0), normalize(vec2(0.5, 0.78))) * 0.85, abs(p.z) - 0.09 * (1.3 - r / s), 0.02);
}
vec2 map(vec3 p) {
  vec3 q = vec3(abs(p.x), p.yz);
  vec2 d = vec2(egg(p, vec3(1.0, 0.98, 0.92)), 0.0);
  if (is(0)) d = join(d, vec2(drop(vec3(spin(0.5) * (q.xy - vec2(0.82, -0.02)), q.z - 0.5), 0.3), 2.0));
  if (is(1) || is(13)) d = join(d, vec2(heart((q - vec3(0.36, 0.22, 0.82)) / 0.3) * 0.3, 1.0));
  if (is(2)) {
    d = join(d, vec2(box(q - vec3(0.4, 0.2, 0.84), vec3(0.34, 0.22, 0.08), 0.08), 3.0));
    d = join(d, vec2(min(box(p - vec3(0, 0.3, 0.9), vec3(0.2, 0.05, 0.05), 0.03), box(q - vec3(0.86, 0.28, 0.42), vec3(0.06, 0.05, 0.42), 0.03)), 3.0));
  }
  if (is(4)) d = join(d, vec2(rod(q, vec3(0.4, 0.05, 0.83), vec3(0.42, -0.62, 0.66), 0.1, 0.13), 2.0));
  if (is(7)) d = join(d, vec2(ball(p - vec3(0.3, -0.05, 1.0), 0.22 + 0.02 * sin(clock)), 2.0));
  if (is(8)) d = join(d, vec2(heart((p - vec3(0.72, -0.45, 0.8)) / 0.25) * 0.25, 1.0));
  if (is(9)) d = join(d, vec2(min(drop(p - vec3(-0.62, 0.55, 0.62), 0.22), drop(p - vec3(0.8, 0.2, 0.5), 0.2)), 2.0));
  if (is(9) || is(3)) d = join(d, vec2(egg(p - vec3(0, -0.52, 0.84), vec3(0.17, 0.22, 0.1)), 4.0));
  if (is(10)) for (float i = 0.0; i < 5.0; i++) {
    float x = (i - 2.0) * 0.36;
    d = join(d, vec2(rod(p, vec3(x, 0.98 - x * x * 0.45, 0.4), vec3(x, 0.62 - x * x * 0.4 - 0.1 * mod(i, 2.0), 0.78), 0.12, 0.015), 2.0));
  }
  if (is(11)) {
    vec3 h = p - vec3(0.12, 0.82, 0.1);
    h.xy *= spin(0.2);
    d = join(d, vec2(cone(h, 0.42, 0.03, 0.62, 0.03) * 0.9, 5.0));
    d = join(d, vec2(ball(h - vec3(0, 0.66, 0), 0.1), 6.0));
  }
  if (is(12)) d = join(d, vec2(star(q - vec3(0.37, 0.2, 0.83), 0.3), 6.0));
  if (is(13)) d = join(d, vec2(rod(q, vec3(0.56, 0.6, 0.05), vec3(0.74, 1.08, 0.05), 0.3, 0.06), 0.0));
  if (is(14)) {
    for (float i = 0.0; i < 11.0; i++) {
      float a = i / 11.0 * 2.0 * PI;
      d = join(d, vec2(ball(p - vec3(cos(a) * 0.88, 0.1 + sin(a) * 0.86, -0.05), 0.3), 7.0));
    }
    d = join(d, vec2(ball(p - vec3(0, 0.82, 0.42), 0.3), 7.0));
    d = join(d, vec2(egg(vec3(spin(0.5) * (q.xy - vec2(1.08, 0.1)), q.z - 0.1), vec3(0.26, 0.11, 0.1)), 0.0));
  }
  return d;
}

float oval(vec2 p, vec2 at, vec2 r) { return length((p - at) / r) - 1.0; }
// A bow between two ends; positive bends hang down like a smile.
float bow(vec2 p, vec2 at, float wide, float bend, float thick) {
  p -= at;
  return max(abs(p.y + bend * (1.0 - p.x * p.x / (wide * wide))) - thick, abs(p.x) - wide);
}
Paint paint(int id, vec3 p, vec3 n) {
  if (id == 1) return gloss(vec3(0.95, 0.0, 0.1));
  if (id == 2) return Paint(vec3(0.25, 0.7, 1.0), 0.0, 0.05, 0.2, 0.0);
  if (id == 3) return gloss(vec3(0.012));
  if (id == 4) return gloss(vec3(0.95, 0.12, 0.2));
  if (id == 5) return satin(mod(floor((p.y + p.x * 0.7) * 7.0), 2.0) < 0.5 ? vec3(0.95, 0.05, 0.4) : vec3(0.2, 0.45, 1.0));
  if (id == 6) return gold();
  if (id == 7) return matte(vec3(0.98, 0.95, 1.0));
  vec3 skin = mix(vec3(1.0, 0.42, 0.0), vec3(1.0, 0.72, 0.04), smoothstep(-1.0, 0.6, p.y));
  if (is(5)) skin = mix(vec3(1.0, 0.3, 0.02), vec3(0.9, 0.01, 0.02), smoothstep(-0.3, 0.7, p.y));
  if (is(9)) skin = mix(vec3(1.0, 0.4, 0.02), vec3(0.95, 0.05, 0.02), smoothstep(-0.6, 0.8, p.y));
  if (is(10)) skin = mix(vec3(0.2, 0.55, 1.0), vec3(0.05, 0.2, 0.85), smoothstep(-0.6, 0.9, p.y));
  if (is(13)) skin = mix(vec3(1.0, 0.85, 0.7), vec3(1.0, 0.4, 0.06), smoothstep(-0.35, 0.1, p.y));
  if (is(14)) skin = vec3(0.95, 0.62, 0.45);
  if (p.z < 0.0) return gloss(skin);
  vec2 f = p.xy, s = vec2(abs(f.x), f.y);
  vec3 ink = vec3(0.12, 0.03, 0.0);
  float blush = oval(s, vec2(0.6, -0.18), vec2(0.2, 0.13));
  if (is(0) || is(1) || is(8) || is(11) || is(12) || is(13) || is(14)) skin = mix(skin, vec3(1.0, 0.15, 0.12), 0.5 * smoothstep(0.3, -0.9, blush));
  Paint face = gloss(skin);
  face.rough = 0.25;

  float eyes = 1.0;
  if (is(0)) eyes = bow(s, vec2(0.36, 0.12), 0.19, -0.14, 0.045);
  if (is(3)) eyes = f.x < 0.0 ? oval(f, vec2(-0.36, 0.2), vec2(0.11, 0.16)) : bow(f, vec2(0.38, 0.14), 0.19, -0.1, 0.045);
  if (is(4) || is(10) || is(11) || is(14)) eyes = oval(s, vec2(0.36, 0.2), vec2(0.11, 0.16));
  if (is(5)) eyes = min(oval(s, vec2(0.36, 0.12), vec2(0.1, 0.13)), bow(vec2(s.x, s.y - s.x * 0.55), vec2(0.38, 0.14), 0.22, 0.0, 0.05));
  if (is(6)) eyes = oval(s, vec2(0.34, 0.28), vec2(0.12, 0.17));
  if (is(7)) eyes = bow(s, vec2(0.38, 0.18), 0.19, 0.07, 0.04);
  if (is(8)) eyes = f.x < 0.0 ? oval(f, vec2(-0.36, 0.2), vec2(0.1, 0.15)) : bow(f, vec2(0.38, 0.16), 0.18, -0.1, 0.045);
  if (is(9)) eyes = bow(vec2(s.x, s.y + 0.2 * s.x), vec2(0.36, 0.28), 0.2, 0.0, 0.045);
  if (eyes < 0.0) {
    bool shine = length(s - vec2(0.33, 0.28)) < 0.042 && !is(0) && !is(7) && !is(9);
    return matte(shine ? vec3(1.2) : ink * 0.4);
  }

  float open = max(oval(f, vec2(0, -0.2), vec2(0.52, 0.52)), f.y + 0.2);
  if (is(0) || is(1) || is(11) || is(12)) {
    if (open < 0.0) return gloss(f.y > -0.31 ? vec3(1.0) : oval(f, vec2(0, -0.72), vec2(0.3, 0.24)) < 0.0 ? vec3(1.0, 0.16, 0.22) : vec3(0.32, 0.01, 0.02));
    return face;
  }
  float mouth = 1.0;
  if (is(2)) mouth = bow(vec2(f.x, f.y - 0.12 * f.x), vec2(0.05, -0.36), 0.34, 0.12, 0.045);
  if (is(3) || is(9)) mouth = bow(f, vec2(0, -0.32), 0.36, 0.1, 0.045);
  if (is(4)) mouth = bow(f, vec2(0, -0.62), 0.26, -0.16, 0.05);
  if (is(5)) mouth = bow(f, vec2(0, -0.56), 0.3, -0.13, 0.05);
  if (is(6)) mouth = oval(f, vec2(0, -0.38), vec2(0.2, 0.27));
  if (is(7)) mouth = oval(f, vec2(0.05, -0.4), vec2(0.12, 0.09));
  if (is(8)) mouth = min(bow(vec2(f.y, -f.x), vec2(-0.36, 0.02), 0.09, 0.07, 0.035), bow(vec2(f.y, -f.x), vec2(-0.53, 0.02), 0.09, 0.07, 0.035));
  if (is(10) && max(abs(f.x) - 0.36, abs(f.y + 0.42) - 0.13) < 0.0)
    return gloss(min(abs(fract(f.x * 5.5) - 0.5) * 0.18, abs(f.y + 0.42 + 0.03 * sin(f.x * 30.0))) < 0.014 ? ink : vec3(1.0));
  if (is(13) || is(14)) {
    mouth = min(bow(s, vec2(0.11, -0.25), 0.11, 0.1, 0.032), oval(f, vec2(0, -0.16), vec2(0.1, 0.07)));
    if (is(13)) mouth = min(mouth, min(bow(vec2(s.x, s.y - 0.12 * s.x), vec2(0.72, -0.3), 0.2, 0.0, 0.014), bow(vec2(s.x, s.y + 0.1 * s.x), vec2(0.72, -0.2), 0.2, 0.0, 0.014)));
  }
  if (mouth < 0.0) return satin(is(8) ? vec3(0.75, 0.0, 0.08) : ink * 0.5);
  return face;
}
