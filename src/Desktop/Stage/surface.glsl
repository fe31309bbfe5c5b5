    float hem = own.y * 64.0;
#ifdef Skin
    // Nobody is bare below a skirt.
    if (home.y > 751.0 && home.y < 905.0 && abs(home.x) < 185.0) base = vec3(0.16, 0.14, 0.20);
    float bright = dot(base, vec3(0.3, 0.6, 0.1));
    tone2 = mix(vec3(0.62, 0.46, 0.60), vec3(0.76, 0.57, 0.62), smoothstep(0.35, 0.6, bright));
    tone3 = tone2 * vec3(0.74, 0.70, 0.78);
    vec3 face = home - vec3(0.0, 1510.0, 6.0);
    float cheek = length(vec2(abs(face.x) - 62.0, (face.y + 56.0) * 1.35)) / 25.0;
    float blush = smoothstep(1.0, 0.25, cheek) * step(40.0, face.z) * step(-130.0, face.y);
    base = mix(base, base * vec3(1.0, 0.70, 0.68), blush * 0.36);
    if (numbers.x > 0.0) base = mix(base, base * tone2, 0.62 * numbers.x * texture(muscles, vec2(min(abs(home.x) / 450.0, 1.0) * 0.5 + (home.z < 0.0 ? 0.5 : 0.0), (1300.0 - home.y) / 440.0)).r);
#endif
#ifdef Hair
    float across = abs(own.z * 2.0 - 1.0);
    vec3 outward = normalize(home - vec3(0.0, 1510.0, 6.0));
    float strand = smoothstep(0.05, 0.02, abs(own.z - 0.36)) + smoothstep(0.05, 0.02, abs(own.z - 0.70));
    // On black hair the strands catch the light instead.
    float black = step(dot(base, vec3(0.33)), 0.12);
    base = max(base, vec3(0.055, 0.048, 0.07));
    strand *= step(0.004, own.w);
    base = mix(base * (1.0 - 0.16 * strand), base + 0.10 * strand, black);
    float combed = step(own.w, 0.002) * step(0.99, own.z) * smoothstep(0.99, 0.90, outward.y);
    combed *= smoothstep(0.09, 0.03, abs(fract(atan(outward.x, outward.z) * 8.0) - 0.5));
    base = mix(base * (1.0 - 0.13 * combed), base + 0.09 * combed, black);
    // Between coils lies their own shade; on black hair the coils catch the light instead.
    float coil = step(own.w + own.z, 0.004) * smoothstep(0.97, 0.88, own.x);
    base = dot(base, vec3(0.33)) < 0.2 ? base + 0.055 * (1.0 - coil) * step(own.w + own.z, 0.004) : base * (1.0 - 0.2 * coil);
    tone2 = vec3(0.58, 0.44, 0.62);
    tone3 = vec3(0.40, 0.28, 0.46);
#ifdef Soft
    // Short hair lets the skin through.
    alpha = 0.33;
#endif
    float band = dot(outward, normalize(vec3(0.0, 1.0, 0.0) + 0.3 * view_home));
    // One band round the head, hardly broken by the locks: single gleams on a short fringe look like teeth.
    float wide = 0.022 * (1.0 - 0.5 * across * across);
    vec3 shine = (base * 0.4 + 0.09 + 0.07 * black) * smoothstep(0.012, 0.0, abs(band - 0.80) - wide) * step(0.004, own.w) * numbers.x;
#endif
#ifdef Cloth
    // Round the torso and each leg; sleeves have their own direction.
    vec2 place = vec2(atan(home.x, home.z + 1.0) * 110.0, home.y);
    if (home.y < 780.0 && own.z < 0.5) place.x = atan(abs(home.x) - 92.0, home.z + 1.0) * 62.0;
    else if (abs(home.x) > 128.0 + 60.0 * smoothstep(1120.0, 900.0, home.y) && home.y > 860.0) place = vec2(home.z * 1.25, dot(vec2(abs(home.x), home.y), vec2(-0.63, 0.78)));
    float around = place.x;
#ifdef Denim
    base *= 0.94 + 0.12 * noise(home.xy * vec2(0.5, 0.25));
    base = mix(base, base * 1.28 + 0.03, smoothstep(60.0, 10.0, length(vec2((abs(home.x) - 95.0) * 0.9, (home.y - 610.0) * 0.22))) * step(0.0, home.z) * 0.7);
    base = mix(base, second.rgb, 0.7 * line(hem - 7.0, 0.8));
    base *= 1.0 - 0.35 * line(home.x, 0.9) * step(850.0, home.y) * step(0.0, home.z);
    base *= 1.0 - 0.4 * line(hem - 30.0, 0.7) * step(900.0, home.y);
#endif
#ifdef Stripes
    float stripe = numbers.y > 0.5 ? abs(fract(around / numbers.x) - 0.5) : abs(fract(place.y / numbers.x) - 0.5);
    base = mix(base, second.rgb, smoothstep(0.27, 0.24, stripe));
#endif
#ifdef Plaid
    vec2 cell = place / numbers.x;
    vec2 wide = smoothstep(0.30, 0.27, abs(fract(cell) - 0.5));
    vec2 thin = smoothstep(0.045, 0.02, abs(fract(cell + 0.5) - 0.5));
    base = mix(base, second.rgb, 0.5 * (wide.x + wide.y) * 0.9);
    base = mix(base, third.rgb, max(thin.x, thin.y) * 0.9);
#endif
#ifdef Cord
    base *= 0.90 + 0.16 * smoothstep(0.2, 0.5, abs(fract(around / 7.0) - 0.5));
    base *= 1.0 - 0.4 * line(hem - 30.0, 0.7) * step(900.0, home.y);
#endif
#ifdef Zebra
    float wave = place.y / 26.0 + 1.1 * sin(around / 24.0) + 1.6 * noise(place / 44.0);
    base = mix(base, second.rgb, smoothstep(0.27, 0.23, abs(fract(wave) - 0.5)));
#endif
#ifdef Leopard
    vec2 spot = place / 27.0;
    vec2 grid = floor(spot);
    float near = 9.0;
    for (int i = -1; i <= 1; i++) for (int j = -1; j <= 1; j++) {
        vec2 at = grid + vec2(i, j);
        near = min(near, length(spot - at - 0.25 - 0.5 * vec2(hash(at), hash(at + 7.3))));
    }
    base = mix(base, second.rgb, smoothstep(0.36, 0.33, near));
    base = mix(base, third.rgb, smoothstep(0.20, 0.17, near));
#endif
#ifdef Sequins
    vec2 scale = place / 7.0;
    scale.x += 0.5 * mod(floor(scale.y), 2.0);
    float glint = hash(floor(scale));
    float disc = smoothstep(0.52, 0.42, length(fract(scale) - 0.5));
    base = mix(base * 0.62, base * (0.75 + 0.45 * glint), disc);
    float spark = step(0.90, fract(glint * 7.0 + dot(n, vec3(1.7, 2.3, 0.9))));
    base = mix(base, vec3(1.0), disc * spark * 0.85);
#endif
#ifdef Leather
    vec3 mirror = reflect(normalize(eye), n);
    float gleam = smoothstep(0.70, 0.86, dot(mirror, normalize(vec3(-0.25, 0.45, 0.80)))) * 0.6 + smoothstep(0.92, 0.96, dot(mirror, normalize(vec3(0.75, 0.25, 0.55)))) * 0.4;
    base += (base * 0.5 + vec3(0.20, 0.19, 0.25)) * gleam * 0.75;
    base = mix(base, second.rgb, line(hem - 3.8, 3.4) * numbers.w);
#endif
#ifdef Metal
    vec3 mirror = reflect(normalize(eye), n);
    float sky = mirror.y * 0.5 + 0.5;
    base = mix(base * 0.55, base * 1.2 + 0.10, smoothstep(0.42, 0.50, sky));
    base = mix(base, vec3(1.0, 0.98, 0.92), smoothstep(0.80, 0.84, dot(mirror, normalize(vec3(-0.3, 0.7, 0.65)))) * 0.9);
    tone2 = vec3(0.72, 0.60, 0.74);
    deep = 0.5;
#endif
#ifdef Gloss
    vec3 mirror = reflect(normalize(eye), n);
    base *= 0.84 + 0.30 * smoothstep(-0.5, 0.7, mirror.y);
    base = mix(base, vec3(1.0, 0.98, 1.0), 0.75 * smoothstep(0.88, 0.93, dot(mirror, normalize(vec3(-0.3, 0.5, 0.80)))));
    tone2 = vec3(0.66, 0.52, 0.74);
#endif
#ifdef Heather
    base *= 0.95 + 0.10 * noise(place * vec2(0.16, 0.5));
    base *= 1.0 - 0.16 * line(hem - 11.0, 0.6);
#endif
#ifdef Glitter
    vec2 dust = floor(place / 2.6);
    base = mix(base, vec3(1.0), step(0.93, fract(hash(dust) * 5.0 + dot(n, vec3(2.1, 1.3, 0.7)))) * 0.9);
#endif
#ifdef Fade
    base = mix(base, second.rgb, smoothstep(640.0, 180.0, home.y));
#endif
#ifdef Trim
    base = mix(base, second.rgb, smoothstep(numbers.x + 0.6, numbers.x - 0.6, hem));
#endif
#ifdef Shoe
    base = mix(base, second.rgb, step(home.y, 25.0 + 6.0 * smoothstep(60.0, 125.0, home.z)));
    float lace = abs(fract(home.z / 11.5) - 0.5) * step(abs(abs(home.x) - 100.0), 17.0) * step(2.0, home.z) * step(home.z, 76.0) * step(34.0, home.y);
    base = mix(base, second.rgb, smoothstep(0.27, 0.32, lace));
    base = mix(base, second.rgb, 0.8 * line(hem - 5.0, 1.6));
#endif
#ifdef Plain
    // Seams are darker than the cloth, on black cloth lighter.
    float seam = line(hem - 11.0, 0.6) + 0.7 * line(hem - 0.5, 1.0);
    base = mix(base * (1.0 - 0.16 * seam), base + 0.13 * seam, step(dot(base, vec3(0.33)), 0.30));
#endif
#endif
#ifdef White
    vec2 lid = vec2(abs(home.x) - 46.8, home.y - 1489.0);
    base *= 1.0 - 0.25 * smoothstep(0.72, 0.95, own.w);
    deep = 0.0;
    tone2 = vec3(0.80, 0.74, 0.86);
#endif
#ifdef Iris
    vec2 look = vec2(abs(home.x) - 46.8, home.y - 1489.0 - numbers.y) / numbers.x;
    float ring = length(look);
    if (ring > 1.04) discard;
    base = mix(base * 1.25 + 0.04, base * 0.45, smoothstep(-0.5, 0.75, look.y));
    base = mix(base, base * 0.35, smoothstep(0.78, 0.92, ring));
    base = mix(base, base * 1.5 + 0.06, smoothstep(0.55, 0.2, length(look - vec2(0.0, -0.55))) * 0.5);
    base *= 1.0 - 0.35 * smoothstep(0.72, 0.95, own.w);
    deep = 0.0;
    tone2 = vec3(0.85, 0.80, 0.90);
#endif
#ifdef Pupil
    vec2 look = vec2(home.x * (home.x < 0.0 ? -1.0 : 1.0) - 46.8, home.y - 1489.0 - numbers.y) / numbers.x;
    float left = home.x < 0.0 ? -1.0 : 1.0;
    look.x *= left;
    float dot_ = length(look - vec2(0.0)) - 0.42;
    float glow = length(look - vec2(-0.34, 0.38)) - 0.25;
    float small = length(look - vec2(0.36, -0.36)) - 0.12;
    if (min(dot_, min(glow, small)) > 0.0) discard;
    if (min(glow, small) < 0.0) base = vec3(1.0);
    result = vec4(floored(base), 1.0);
    return;
#endif
#ifdef Flat
    deep = 0.0;
    tone2 = vec3(0.78, 0.66, 0.74);
#ifdef Dim
    base = mix(base * 0.62, vec3(0.26, 0.15, 0.13), 0.35);
#endif
#ifdef Soft
    alpha = 0.62;
#endif
#endif
#ifdef Print
    // Seen from the front, the figure's left is at the right.
    float inked = sign_(vec2(-home.x, home.y - numbers.y) / numbers.x);
    if (inked > 0.0) discard;
    base = mix(base, second.rgb, smoothstep(-0.5, 0.5, (home.y - numbers.y) / numbers.x));
    deep = 0.0;
#endif
#ifdef Tattoo
    vec2 spot;
    float turned = 1.0;
#if defined(OnChest)
    spot = vec2(-home.x, home.y) - vec2(numbers.y, numbers.z);
    turned = step(0.0, home.z);
#elif defined(OnFace)
    spot = vec2(-home.x, home.y - 1510.0) - vec2(numbers.y, numbers.z);
    turned = step(0.0, home.z);
#else
    // Along the arm from the shoulder, and round it; the figure's right is where x is above zero.
    vec2 arm = vec2(abs(home.x), home.y) - vec2(numbers.w, 1250.0);
    spot = vec2(home.z - 6.0, dot(arm, vec2(-0.62, 0.78))) - vec2(0.0, -numbers.z);
    float outer = dot(arm, vec2(0.78, 0.62));
#ifdef Round
    spot.x = atan(home.z - 2.0, outer) * 32.0;
#else
    turned = step(0.0, outer + numbers.y);
#endif
#ifdef OnLeft
    turned *= step(home.x, 0.0);
#else
    turned *= step(0.0, home.x);
#endif
#endif
    float ink = sign_(spot / numbers.x);
    alpha = smoothstep(0.03, -0.03, ink) * turned * 0.82;
    if (alpha < 0.02) discard;
    deep = 0.0;
#endif
