// A great cat on the prowl, its nose towards +x. Tigers of snow, ice and fire, a lion, and a cat from the Nile.
const int SNOW = 0, ICE = 1, FIRE = 2, LION = 3, NILE = 4;
int kind() { return int(variant + 0.5); }

float leg(vec3 q, vec3 hip, float stride, float thick) {
  vec3 knee = hip + vec3(stride * 0.5 + 0.05, -0.36, 0.0);
  vec3 foot = hip + vec3(stride - 0.02, -0.7, 0.0);
  float d = smin(rod(q, hip, knee, thick * 1.25, thick), rod(q, knee, foot, thick, thick * 0.86), 0.06);
  return smin(d, egg(q - foot - vec3(0.07, -0.03, 0), vec3(0.17, 0.09, 0.12)), 0.05);
}
vec3 toHead(vec3 p) {
  vec3 h = p - vec3(0.83, 0.5, 0.0);
  // The head is turned towards the viewer.
  h.xz *= spin(0.62);
  h.xy *= spin(0.06 * sin(clock * 2.0));
  return h;
}
vec2 map(vec3 p) {
  float far = length(p * vec3(0.86, 1.0, 1.0)) - 1.32;
  if (far > 0.15) return vec2(far, 0.0);
  p += vec3(0.06, 0.06, 0);
  int k = kind();
  bool slim = k == NILE;
  float walk = 0.16 * sin(clock * 5.0);
  float girth = slim ? 0.82 : 1.0;
  float body = smin(egg(p - vec3(0.42, 0.12, 0), vec3(0.46, 0.4, 0.33) * girth), egg(p - vec3(-0.5, 0.1, 0), vec3(0.42, 0.36, 0.3) * girth), 0.3);
  body = smin(body, egg(p - vec3(-0.05, 0.1, 0), vec3(0.6, 0.3, 0.27) * girth), 0.12);
  float thick = slim ? 0.095 : 0.13;
  float legs = leg(p, vec3(0.5, -0.08, 0.21), 0.12 + walk, thick);
  legs = min(legs, leg(p, vec3(0.5, -0.08, -0.21), -0.1 - walk, thick));
  legs = min(legs, leg(p, vec3(-0.56, -0.06, 0.2), -0.14 - walk, thick * 1.06));
  legs = min(legs, leg(p, vec3(-0.56, -0.06, -0.2), 0.14 + walk, thick * 1.06));
  float d = smin(body, legs, 0.1);
  d = smin(d, rod(p, vec3(0.55, 0.28, 0), vec3(0.78, 0.46, 0), 0.24 * girth, 0.2 * girth), 0.14);

  float sway = 0.12 * sin(clock * 3.0);
  vec3 t1 = vec3(-0.86, 0.22, 0), t2 = vec3(-1.12, 0.46, sway), t3 = vec3(-1.0, 0.82, sway * 1.6);
  float tail = smin(rod(p, t1, t2, 0.075, 0.065), rod(p, t2, t3, 0.065, 0.055), 0.08);
  d = smin(d, tail, 0.08);
  vec2 r = vec2(d, 0.0);

  // A saddle cloth with a golden hem, for the rider.
  float side = max(abs(p.x + 0.06) - 0.25, -0.08 - p.y);
  r = join(r, vec2(smax(smin(body, p.y + 9.0, 0.1) - 0.035, side, 0.02), 10.0));
  vec3 tassel = vec3(mod(p.x + 0.06 + 0.05, 0.1) - 0.05, p.y + 0.1, abs(p.z) - 0.3 * girth);
  r = join(r, vec2(max(egg(tassel, vec3(0.03, 0.05, 0.03)), abs(p.x + 0.06) - 0.25), 6.0));
  r = join(r, vec2(egg(p - vec3(-0.06, 0.47 - 0.05 * (1.0 - girth) * 5.0, 0), vec3(0.23, 0.09, 0.2)), 11.0));

  vec3 h = toHead(p), e = vec3(h.xy, abs(h.z));
  float s = slim ? 0.86 : 1.0;
  float skull = egg(h, vec3(0.27, 0.27, 0.29) * s);
  skull = smin(skull, egg(e - vec3(0.1, -0.09, 0.13) * s, vec3(0.17, 0.13, 0.14) * s), 0.08);
  float ear = slim ? cone(vec3(e.x, spin(0.3) * (e.yz - vec2(0.2, 0.13))), 0.13, 0.015, 0.34, 0.03)
                   : egg(e - vec3(-0.03, 0.25, 0.2), vec3(0.05, 0.12, 0.12));
  skull = smin(skull, ear * 0.85, 0.04);
  r = join(r, vec2(skull, 1.0));
  r = join(r, vec2(egg(e - vec3(0.255, -0.1, 0.055) * s, vec3(0.09, 0.075, 0.085) * s), 2.0));
  r = join(r, vec2(egg(h - vec3(0.33, -0.035, 0) * s, vec3(0.045, 0.035, 0.055) * s), 3.0));
  r = join(r, vec2(egg(e - vec3(0.232, 0.055, 0.12) * s, vec3(0.04, 0.055, 0.05) * s), 4.0));

  if (k == LION) {
    vec3 m = p - vec3(0.7, 0.42, 0);
    m.xz *= spin(0.5);
    m.xy *= spin(0.35);
    vec3 lock_ = fold(vec3(m.y, m.x, m.z), 15.0);
    float mane = egg(m + vec3(0.08, 0, 0), vec3(0.3, 0.5, 0.48));
    mane = smin(mane, rod(lock_, vec3(0.3, -0.02, 0), vec3(0.62, -0.14 + 0.03 * sin(clock * 4.0), 0), 0.13, 0.02), 0.05);
    r = join(r, vec2(smax(mane, -egg(h - vec3(0.2, 0, 0), vec3(0.34, 0.31, 0.33)), 0.05) * 0.7, 5.0));
    r = join(r, vec2(egg(p - t3, vec3(0.1, 0.15, 0.1)), 5.0));
  } else {
    // A collar with a stone.
    vec3 c = p - vec3(0.655, 0.345, 0);
    c.xy *= spin(0.75);
    r = join(r, vec2(length(vec2(length(c.xz) - 0.285 * girth, c.y)) - 0.04, 6.0));
    r = join(r, vec2(egg(c - vec3(0.33 * girth, -0.05, 0.06), vec3(0.05, 0.085, 0.07)), 7.0));
  }
  if (k == FIRE) {
    for (float i = 0.0; i < 6.0; i++) {
      if (i == 2.0 || i == 3.0) continue;
      vec3 root = vec3(0.5 - i * 0.22, 0.44 - 0.03 * abs(i - 2.0), 0);
      float tall = 0.24 + 0.07 * sin(clock * 9.0 + i * 2.1);
      r = join(r, vec2(rod(p, root, root + vec3(-0.16, tall, 0.05 * sin(clock * 7.0 + i)), 0.085, 0.008) * 0.8, 8.0));
    }
    r = join(r, vec2(rod(p, t3, t3 + vec3(-0.05, 0.3, 0.04 * sin(clock * 8.0)), 0.1, 0.01) * 0.8, 8.0));
  }
  if (k == ICE) {
    for (float i = 0.0; i < 6.0; i++) {
      if (i == 2.0 || i == 3.0) continue;
      vec3 q = p - vec3(0.5 - i * 0.21, 0.4, 0.0);
      q.xy *= spin(0.35 + 0.1 * sin(i * 2.0));
      float spike = cone(fold(q, 5.0).xyz, 0.085, 0.006, 0.22 + 0.08 * mod(i, 2.0), 0.01);
      r = join(r, vec2(spike * 0.8, 9.0));
    }
  }
  return r;
}

// Stripes run down the flanks and round the legs and the tail.
float stripes(vec3 p) {
  float bend = 0.09 * sin(p.y * 6.0) + 0.05 * noise(p * 5.0);
  float wide = 0.5 + 0.5 * sin((p.x + bend) * 21.0);
  float rings = 0.5 + 0.5 * sin(p.y * 26.0);
  float on = mix(wide, rings, step(p.y, -0.22) + step(p.x, -0.93) * step(0.25, p.y));
  return smoothstep(0.62, 0.78, on);
}
Paint fur(vec3 p, vec3 coat, vec3 stripe, vec3 belly) {
  vec3 c = mix(belly, coat, smoothstep(-0.16, 0.02, p.y + 0.1 * noise(p * 6.0)));
  return satin(mix(c, stripe, stripes(p) * smoothstep(-0.75, -0.5, p.y)));
}
Paint paint(int id, vec3 p, vec3 n) {
  p += vec3(0.06, 0.06, 0);
  int k = kind();
  vec3 h = toHead(p), e = vec3(h.xy, abs(h.z));
  if (id == 3) return gloss(k == NILE || k == FIRE ? vec3(0.02) : vec3(0.85, 0.2, 0.3));
  if (id == 4) {
    vec3 iris = k == LION ? vec3(1.0, 0.5, 0.02) : k == FIRE ? vec3(1.0, 0.8, 0.1) : k == NILE ? vec3(0.1, 0.9, 0.4) : vec3(0.08, 0.55, 1.0);
    bool pupil = length((e.yz - vec2(0.055, 0.12)) * vec2(0.7, 1.6)) < 0.022;
    return Paint(pupil ? vec3(0.0) : iris, 0.0, 0.04, pupil ? 0.0 : 0.45, 0.0);
  }
  if (id == 5) return satin(mix(vec3(0.62, 0.16, 0.01), vec3(0.95, 0.42, 0.05), 0.5 + 0.5 * sin(atan(p.y - 0.42, p.z) * 15.0)));
  if (id == 6) return gold();
  if (id == 7) return jewel(k == ICE ? vec3(0.1, 0.6, 1.0) : k == NILE ? vec3(0.05, 0.9, 0.5) : vec3(1.0, 0.05, 0.2));
  if (id == 8) return Paint(mix(vec3(1.0, 0.12, 0.0), vec3(1.0, 0.7, 0.1), smoothstep(0.75, 0.45, p.y)), 0.0, 0.4, 0.9, 0.0);
  if (id == 9) return jewel(vec3(0.45, 0.85, 1.0));
  if (id == 10 || id == 11) {
    vec2 cell = abs(fract(vec2(p.x + 0.06, p.y * 0.9 + abs(p.z) * 0.4) * 7.0) - 0.5);
    bool hem = abs(p.x + 0.06) > 0.205 || p.y < -0.035;
    if (id == 10 && (hem || cell.x + cell.y < 0.17)) return gold();
    vec3 cloth = k == SNOW ? vec3(0.45, 0.02, 0.6) : k == ICE ? vec3(0.06, 0.1, 0.7) : k == NILE ? vec3(0.0, 0.42, 0.45) : k == LION ? vec3(0.7, 0.0, 0.1) : vec3(0.3, 0.0, 0.4);
    return satin(id == 11 ? cloth * 1.25 : cloth);
  }
  if (id == 2) {
    bool whisker = length(fract(e.xy * 26.0) - 0.5) < 0.16 && e.z > 0.07;
    vec3 pale = k == NILE ? vec3(0.05, 0.045, 0.07) : k == ICE ? vec3(0.8, 0.95, 1.0) : vec3(1.0, 0.94, 0.88);
    return satin(whisker ? pale * 0.3 : pale);
  }
  vec3 coat, stripe, belly;
  if (k == SNOW) { coat = vec3(0.92, 0.9, 0.95); stripe = vec3(0.03, 0.03, 0.06); belly = vec3(1.0, 0.98, 1.0); }
  else if (k == ICE) { coat = vec3(0.32, 0.72, 1.0); stripe = vec3(0.02, 0.16, 0.6); belly = vec3(0.85, 0.97, 1.0); }
  else if (k == FIRE) { coat = vec3(0.95, 0.2, 0.01); stripe = vec3(0.12, 0.0, 0.0); belly = vec3(1.0, 0.62, 0.2); }
  else if (k == LION) { coat = vec3(0.95, 0.5, 0.09); stripe = coat; belly = vec3(1.0, 0.75, 0.4); }
  else { coat = vec3(0.035, 0.03, 0.06); stripe = coat; belly = coat; }
  if (id == 1) {
    // The brow is striped too, and pale rings lie round the eyes.
    float brow = smoothstep(0.7, 0.85, 0.5 + 0.5 * sin(e.z * 46.0 + 1.57)) * step(0.12, h.y) * step(0.0, h.x);
    float cheek = smoothstep(0.75, 0.9, 0.5 + 0.5 * sin(h.y * 40.0)) * step(0.2, e.z) * step(h.y, 0.1);
    vec3 c = mix(coat, belly, smoothstep(0.09, 0.06, length(e.yz - vec2(0.06, 0.125))) * 0.8 * step(0.12, h.x));
    c = mix(c, belly, step(h.y, -0.12) * 0.7);
    if (k == NILE && length((e.yz - vec2(0.05, 0.13)) * vec2(1.4, 0.75)) < 0.075 && h.x > 0.1) return gold();
    bool inner = h.y > 0.2 && e.z > 0.13 && e.z < 0.27 && n.x * cos(0.62) + n.z * sin(0.62) > 0.55;
    if (inner) return satin(k == NILE ? vec3(0.5, 0.25, 0.1) : vec3(1.0, 0.55, 0.6));
    return satin(mix(c, stripe, max(brow, cheek)));
  }
  if (k == NILE) {
    float hoop_ = step(abs(p.y + 0.56), 0.035) + step(abs(length(p.xy - vec2(-1.08, 0.6)) - 0.14), 0.02) * step(p.x, -0.9);
    if (hoop_ > 0.5) return gold();
    return Paint(coat, 0.2, 0.22, 0.0, 0.0);
  }
  return fur(p, coat, stripe, belly);
}
