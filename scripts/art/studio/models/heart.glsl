vec2 map(vec3 p) { return vec2(heart(p + vec3(0.0, 0.02, 0.0)), 0.0); }
Paint paint(int id, vec3 p, vec3 n) { return gloss(mix(vec3(0.62, 0.0, 0.08), vec3(1.0, 0.04, 0.2), p.y + 0.5)); }
