// Frames around a user's picture: a band in the plane of the picture, and the ornaments of each variant.
// `clock` runs from 0 to 1 and repeats.
const float R = 0.9;
const float TURN = 6.2831853;

int kind() { return int(variant + 0.5); }
// Folds the plane of the picture: x points outwards, y along the band.
vec3 around(vec3 p, float n, float phase) {
  p.xy *= spin(phase);
  vec3 q = fold(p.xzy, n);
  return q.xzy;
}
float sector(vec3 p, float n, float phase) { p.xy *= spin(phase); return mod(sliceOf(p.xzy, n) + n, n); }
float band(vec3 p, float r, float thick) { return length(vec2(length(p.xy) - r, p.z)) - thick; }
float rope(vec3 p, float r, float thick, float twists) {
  vec2 c = vec2(length(p.xy) - r, p.z);
  float a = atan(p.y, p.x), b = atan(c.y, c.x);
  return (length(c) - thick * (0.86 + 0.2 * abs(cos(b + a * twists)))) * 0.7;
}
float star(vec3 p, float s) {
  float a = atan(p.y, p.x) + PI * 0.5, r = length(p.xy);
  float slice = TURN / 5.0;
  a = abs(mod(a + slice * 0.5, slice) - slice * 0.5);
  vec2 q = vec2(cos(a), sin(a)) * r;
  float edge = dot(q - vec2(s, 0), normalize(vec2(0.5, 0.78)));
  return smax(edge * 0.85, abs(p.z) - 0.06 * (1.2 - r / s), 0.02);
}
float feather(vec3 p, float angle, float long_, vec2 root) {
  p.xy = spin(angle) * (p.xy - root);
  p.y -= 0.25 * p.x * p.x;
  return egg(p - vec3(long_ * 0.5, 0, 0), vec3(long_ * 0.55, 0.075, 0.04));
}
float wings(vec3 p, float beat) {
  vec3 q = vec3(abs(p.x), p.y, p.z);
  float d = 1e3;
  for (float i = 0.0; i < 7.0; i++) {
    vec2 root = vec2(0.86 + 0.02 * i, 0.3 - i * 0.095);
    d = min(d, feather(q - vec3(0, 0, 0.03 + i * 0.014), -1.12 + i * 0.2 - beat * (0.4 + i * 0.08), 0.45 - i * 0.04, root));
  }
  return d;
}
float flames(vec3 p, float n, float tall) {
  vec3 q = around(p, n, 0.0);
  float id = sector(p, n, 0.0);
  float h = tall * (0.75 + 0.35 * sin(TURN * (clock * 2.0 + id * 0.37)));
  float x = (q.x - R) / h;
  q.y += 0.035 * sin(x * 5.0 - TURN * clock * 2.0 + id * 2.0) * x;
  return rod(q, vec3(R, 0, 0), vec3(R + h, 0, 0), 0.085, 0.008) * 0.75;
}
float leaf(vec3 q, vec3 at, float lean, float s) {
  q -= at;
  q.xy *= spin(lean);
  q.z -= 0.12 * s - abs(q.x) * 0.35;
  return smax(length(vec2(abs(q.x) + s * 0.62, q.y)) - s * 1.02, abs(q.z) - 0.02, 0.015) * 0.8;
}
float flower(vec3 q, float s) {
  float r = length(q.xy) / s, a = atan(q.y, q.x);
  float petals = 0.05 * abs(sin(a * 2.5 + r * 2.0)) + 0.03 * sin(r * 26.0 - a * 2.0) * smoothstep(1.0, 0.3, r);
  return (egg(q, vec3(s * 0.92, s * 0.92, s * 0.7)) - petals * s) * 0.6;
}
float note(vec3 q) {
  float d = egg(vec3(spin(0.4) * (q.xy + vec2(0.06, 0.1)), q.z), vec3(0.085, 0.06, 0.045));
  d = min(d, egg(vec3(spin(0.4) * (q.xy - vec2(0.13, -0.06)), q.z), vec3(0.085, 0.06, 0.045)));
  d = min(d, min(rod(q, vec3(0.01, -0.08, 0), vec3(0.01, 0.16, 0), 0.018, 0.018), rod(q, vec3(0.2, -0.04, 0), vec3(0.2, 0.2, 0), 0.018, 0.018)));
  return min(d, rod(q, vec3(0.01, 0.16, 0), vec3(0.2, 0.2, 0), 0.032, 0.032));
}
float crownlet(vec3 p, float s) {
  vec3 q = (p - vec3(0, R + 0.02, 0.08)) / s;
  float d = rod(vec3(abs(q.x), q.y - 0.12 * q.x * q.x, q.z), vec3(0, 0.02, 0), vec3(0.42, 0.02, 0), 0.07, 0.07);
  for (float i = -2.0; i < 3.0; i++) {
    vec3 tip = vec3(i * 0.26, 0.44 - 0.05 * abs(i), 0.0);
    d = smin(d, rod(q, vec3(i * 0.19, 0.05, 0), tip, 0.11, 0.025), 0.05);
    d = min(d, ball(q - tip, 0.055));
  }
  return d * s;
}
vec2 gems(vec2 d, vec3 p, float n, float size, float phase, float out_) {
  vec3 q = around(p, n, phase);
  return join(d, vec2(egg(q - vec3(out_, 0, 0.075), vec3(size * 0.8, size, 0.06)), 1.0 + mod(sector(p, n, phase), 2.0)));
}

vec3 tumble(vec3 p) {
  vec3 q = around(p, 6.0, TURN / 12.0) - vec3(R + 0.05, 0, 0.1);
  q.xz *= spin(TURN * clock + 0.5);
  q.yz *= spin(0.6);
  return q;
}

vec2 map(vec3 p) {
  int k = kind();
  float wave = sin(TURN * clock);
  vec2 d = vec2(min(band(p, R - 0.075, 0.035), band(p, R + 0.06, 0.03)), 0.0);
  if (k == 0) {  // stars that travel along a halo
    d.x = min(d.x, rope(p, R, 0.075, 9.0));
    vec3 q = around(p, 8.0, TURN * clock / 8.0);
    q.xy = vec2(-q.y, q.x - R - 0.12);
    d = join(d, vec2(star(vec3(q.xy, q.z - 0.04), 0.145), 3.0));
    d = gems(d, p, 8.0, 0.05, TURN * clock / 8.0 + TURN / 16.0, R);
  } else if (k == 1) {  // a wreath with rubies
    for (float i = -1.0; i < 2.0; i += 2.0) {
      vec3 q = around(p, 18.0, i * 0.09);
      d = join(d, vec2(leaf(q, vec3(R + i * 0.09, 0, 0.02), i * 0.65, 0.17), 0.0));
    }
    d = gems(d, p, 6.0, 0.085, TURN / 12.0, R);
    d = join(d, vec2(egg(p - vec3(0, R + 0.08, 0.12), vec3(0.12, 0.15, 0.09)), 1.0));
  } else if (k == 2) {  // scrolls
    d.x = min(d.x, rope(p, R, 0.07, 14.0));
    vec3 q = around(p, 10.0, 0.0);
    float curl = length(vec2(length(q.xy - vec2(R + 0.11, 0.05)) - 0.075, q.z)) - 0.026;
    d.x = min(d.x, min(curl, length(vec2(length(q.xy - vec2(R + 0.11, -0.09)) - 0.06, q.z)) - 0.022));
    d = gems(d, p, 10.0, 0.055, TURN / 20.0, R + 0.09);
    d = join(d, vec2(crownlet(p, 0.62), 0.0));
  } else if (k == 3) {  // roses
    vec3 q = around(p, 9.0, TURN / 36.0);
    d = join(d, vec2(flower(q - vec3(R + 0.02, 0, 0.06), 0.19 + 0.01 * wave), 4.0));
    q = around(p, 9.0, TURN / 36.0 + TURN / 18.0);
    d = join(d, vec2(min(leaf(q, vec3(R + 0.12, 0.03, 0.02), 0.5, 0.15), leaf(q, vec3(R - 0.06, -0.03, 0.02), 2.4, 0.12)), 5.0));
  } else if (k == 4) {  // wings and a heart
    d.x = min(d.x, rope(p, R, 0.06, 12.0));
    d = join(d, vec2(wings(p, 0.12 * wave), 6.0));
    float s = 0.2 + 0.018 * sin(TURN * clock * 2.0);
    d = join(d, vec2(heart((p - vec3(0, -R - 0.05, 0.1)) / s) * s, 1.0));
    d = join(d, vec2(crownlet(p, 0.55), 0.0));
  } else if (k == 5) {  // music
    d.x = min(d.x, band(p, R, 0.055));
    vec3 q = around(p, 5.0, TURN * 0.05);
    float id = sector(p, 5.0, TURN * 0.05);
    float turn_ = atan(p.y, p.x) - atan(q.y, q.x);
    q.xy = spin(-turn_) * (q.xy - vec2(R + 0.13, 0));
    q.xy *= spin(0.25 * sin(TURN * (clock + id * 0.4)));
    d = join(d, vec2(note((q - vec3(-0.06, 0.02 * sin(TURN * (clock * 2.0 + id * 0.3)), 0.06)) / 1.15) * 1.15, 3.0));
    d = gems(d, p, 30.0, 0.03, 0.0, R);
  } else if (k == 6) {  // wings of fire
    d = join(d, vec2(wings(p, 0.16 * wave), 7.0));
    d = join(d, vec2(flames(p, 22.0, 0.2), 7.0));
    d = gems(d, p, 10.0, 0.05, 0.0, R);
  } else if (k == 7) {  // dice
    d.x = min(d.x, rope(p, R, 0.07, 10.0));
    d = join(d, vec2(box(tumble(p), vec3(0.115), 0.03), 8.0));
    d = gems(d, p, 6.0, 0.06, 0.0, R);
  } else if (k == 8) {  // green fire
    d.x = min(d.x, rope(p, R, 0.06, 12.0));
    d = join(d, vec2(flames(p, 26.0, 0.27), 9.0));
    d = gems(d, p, 8.0, 0.055, 0.0, R);
  } else if (k == 9) {  // horns and scales
    vec3 q = around(p, 34.0, 0.0);
    d = join(d, vec2(egg(q - vec3(R, 0.03, 0.03), vec3(0.1, 0.1, 0.06)), 10.0));
    vec3 h = vec3(abs(p.x), p.yz);
    float horn = smin(rod(h, vec3(0.32, 0.88, 0.05), vec3(0.62, 1.08, 0.08), 0.1, 0.06), rod(h, vec3(0.62, 1.08, 0.08), vec3(0.6, 1.28, 0.1), 0.06, 0.012), 0.06);
    d = join(d, vec2(horn, 0.0));
    d = join(d, vec2(flames(p, 16.0, 0.16), 7.0));
    d = join(d, vec2(egg(p - vec3(0, R + 0.06, 0.12), vec3(0.1, 0.14, 0.08)), 1.0));
  } else if (k == 10) {  // cricket
    d.x = min(d.x, band(p, R, 0.06));
    for (float i = -1.0; i < 2.0; i += 2.0) {
      vec3 b = p - vec3(0, -R - 0.02, 0.06);
      b.xy *= spin(i * 0.95);
      float bat = min(box(b - vec3(0, -0.1, i * 0.03), vec3(0.07, 0.22, 0.03), 0.03), rod(b, vec3(0, 0.1, i * 0.03), vec3(0, 0.32, i * 0.03), 0.025, 0.025));
      d = join(d, vec2(bat, 11.0));
    }
    vec3 c = p - vec3(0, -R + 0.02, 0.17);
    d = join(d, vec2(ball(c, 0.12), 12.0));
    vec3 q = around(p, 12.0, 0.0);
    d = join(d, vec2(leaf(q, vec3(R + 0.06, 0, 0.03), 0.8, 0.13), 5.0));
    d = join(d, vec2(crownlet(p, 0.6), 0.0));
  } else {  // a mane around a crest
    vec3 q = around(p, 28.0, 0.06 * wave);
    d.x = min(d.x, rod(q, vec3(R, 0.0, 0.0), vec3(R + 0.26, 0.05, 0.02), 0.075, 0.01) * 0.8);
    d.x = min(d.x, rope(p, R, 0.075, 10.0));
    d = gems(d, p, 12.0, 0.05, 0.0, R);
    d = join(d, vec2(crownlet(p, 0.8), 0.0));
  }
  return d;
}

vec3 stone(int id) {
  int k = kind();
  if (k == 1 || k == 4 || k == 9) return id == 1 ? vec3(1.0, 0.02, 0.12) : vec3(1.0, 0.85, 0.9);
  if (k == 2 || k == 6) return id == 1 ? vec3(1.0, 0.25, 0.6) : vec3(0.7, 0.3, 1.0);
  if (k == 8) return id == 1 ? vec3(0.05, 0.9, 0.4) : vec3(0.9, 1.0, 0.4);
  return id == 1 ? vec3(0.15, 0.5, 1.0) : vec3(0.75, 0.2, 1.0);
}
Paint blaze(vec3 root, vec3 tip, vec3 p) {
  return Paint(mix(root, tip, smoothstep(0.9, 1.14, length(p.xy))), 0.0, 0.4, 0.45, 0.0);
}
Paint paint(int id, vec3 p, vec3 n) {
  // A gleam runs around the band.
  float a = atan(p.y, p.x) / TURN;
  float gleam = pow(0.5 + 0.5 * cos(TURN * (a - clock)), 24.0);
  Paint s = gold();
  if (kind() == 2 || kind() == 6) s.color = vec3(1.0, 0.5, 0.42);
  if (id == 0) { s.glow = gleam * 0.8; return s; }
  if (id < 3) { s = jewel(stone(id)); s.glow = gleam * 0.7; return s; }
  if (id == 3) { s.glow = 0.15 + gleam * 0.6; return s; }
  if (id == 4) return satin(mix(vec3(0.7, 0.0, 0.12), vec3(1.0, 0.3, 0.5), smoothstep(0.08, 0.2, p.z)));
  if (id == 5) return satin(vec3(0.03, 0.42, 0.12));
  if (id == 6) return Paint(vec3(1.0, 0.9, 0.8), 0.15, 0.3, gleam * 0.3, 0.0);
  if (id == 7) return blaze(vec3(0.95, 0.36, 0.02), vec3(0.85, 0.0, 0.16), p);
  if (id == 8) {
    vec3 q = tumble(p) / 0.115, side = abs(q);
    vec2 face = side.x > max(side.y, side.z) ? q.yz : side.y > side.z ? q.xz : q.xy;
    float pips = side.z > max(side.x, side.y) ? length(face) : length(abs(face) - 0.45);
    return gloss(pips < 0.26 ? vec3(1.0, 0.95, 0.9) : vec3(0.85, 0.0, 0.06));
  }
  if (id == 9) return blaze(vec3(0.45, 0.75, 0.05), vec3(0.0, 0.42, 0.14), p);
  if (id == 10) return metal(vec3(0.85, 0.06, 0.06));
  if (id == 11) return satin(vec3(0.85, 0.6, 0.32));
  if (id == 12) return gloss(abs(p.x + 0.02 * sin(p.y * 60.0)) < 0.012 ? vec3(1.0) : vec3(0.7, 0.0, 0.03));
  return s;
}
