// Drawn signs, for prints on cloth and ink on skin: below zero is ink. They fill the unit circle.
float bar(vec2 p, vec2 half_size) { vec2 d = abs(p) - half_size; return length(max(d, 0.0)) + min(max(d.x, d.y), 0.0); }
float stroke(vec2 p, vec2 a, vec2 b, float thick) { vec2 d = b - a; return length(p - a - d * clamp(dot(p - a, d) / dot(d, d), 0.0, 1.0)) - thick; }
float ring(vec2 p, float r, float thick) { return abs(length(p) - r) - thick; }

float star(vec2 p, float points, float inner) {
    float a = atan(p.x, p.y), slice = 6.28318 / points;
    a = abs(mod(a + slice * 0.5, slice) - slice * 0.5);
    vec2 q = length(p) * vec2(sin(a), cos(a)), tip = vec2(0.0, 0.95), dip = inner * vec2(sin(slice * 0.5), cos(slice * 0.5));
    vec2 e = dip - tip, n = normalize(vec2(-e.y, e.x));
    return dot(q - tip, n) * sign(dot(n, vec2(1.0, 1.0)) + 0.001);
}

float heart(vec2 p) {
    p = vec2(abs(p.x), p.y + 0.62) / 1.45;
    if (p.y + p.x > 1.0) return (length(p - vec2(0.25, 0.75)) - 0.3536) * 1.45;
    float d = min(dot(p - vec2(0.0, 1.0), p - vec2(0.0, 1.0)), dot(p - 0.5 * max(p.x + p.y, 0.0), p - 0.5 * max(p.x + p.y, 0.0)));
    return sqrt(d) * sign(p.x - p.y) * 1.45;
}

float skull(vec2 p) {
    float head = length((p - vec2(0.0, 0.22)) * vec2(1.0, 1.06)) - 0.68;
    float jaw = bar(p - vec2(0.0, -0.52), vec2(0.30, 0.24)) - 0.08;
    vec2 e = vec2(abs(p.x) - 0.27, p.y - 0.12);
    float holes = min(length(e * vec2(1.0, 0.9)) - 0.19, stroke(p, vec2(0.0, -0.12), vec2(0.0, -0.20), 0.05));
    for (int i = -1; i <= 1; i++) holes = min(holes, stroke(p, vec2(0.17 * float(i), -0.52), vec2(0.17 * float(i), -0.8), 0.022));
    return max(min(head, jaw), -holes);
}

float sign_(vec2 p) {
#if defined(Star)
    return star(p, 5.0, 0.42);
#elif defined(Skull)
    return skull(p);
#elif defined(Sketch)
    vec2 q = p + 0.025 * vec2(sin(p.y * 13.0), sin(p.x * 11.0));
    float lines = abs(skull(q)) - 0.035;
    lines = min(lines, max(skull(p), abs(fract((p.x + p.y) * 5.0) - 0.5) / 5.0 - 0.016));
    return lines;
#elif defined(Globe)
    float d = ring(p, 0.85, 0.055);
    float inside = length(p) - 0.85;
    d = min(d, max(inside, abs(p.x) - 0.035));
    d = min(d, max(inside, abs(length(vec2(p.x * 1.9, p.y)) - 0.85) - 0.05));
    d = min(d, max(inside, abs(p.y) - 0.035));
    return min(d, max(inside, abs(abs(p.y) - 0.45 - 0.10 * p.x * p.x) - 0.032));
#elif defined(Broken)
    vec2 q = p + vec2(0.07, 0.04) * sign(p.x + 0.35 * p.y + 0.08 * sin(p.y * 16.0));
    float disc = max(length(q) - 0.85, 0.13 - length(q));
    disc = max(disc, -ring(q, 0.58, 0.025));
    disc = max(disc, -ring(q, 0.42, 0.025));
    return max(disc, 0.05 - abs(p.x + 0.35 * p.y + 0.08 * sin(p.y * 16.0)));
#elif defined(Crown)
    float base = bar(p - vec2(0.0, -0.55), vec2(0.72, 0.10));
    float zig = abs(fract(p.x / 0.48 + 0.5) - 0.5) * 2.0;
    float points = max(max(abs(p.x) - 0.72, -0.38 - p.y), p.y - 0.45 + zig * 0.72);
    float gems = min(length(vec2(abs(p.x) - 0.48, p.y - 0.58)) - 0.10, length(p - vec2(0.0, 0.62)) - 0.12);
    return min(min(base, points), gems);
#elif defined(Wave)
    float x = floor(p.x / 0.22 + 0.5);
    float high = 0.16 + 0.62 * abs(sin(x * 1.7 + 0.9)) * (1.0 - 0.11 * abs(x));
    return max(bar(vec2(p.x - x * 0.22, p.y), vec2(0.045, high)) - 0.02, abs(p.x) - 0.92);
#elif defined(Heart)
    return heart(p);
#elif defined(Bolt)
    vec2 q = p;
    float up = max(max(q.x * 0.9 + q.y * 0.42 - 0.42, -q.x * 0.9 - q.y * 0.42 - 0.02), -0.12 - q.y);
    q = -p;
    float down = max(max(q.x * 0.9 + q.y * 0.42 - 0.42, -q.x * 0.9 - q.y * 0.42 - 0.02), -0.12 - q.y);
    return max(min(up, down), abs(p.y) - 0.95);
#elif defined(Moon)
    return max(length(p) - 0.85, 0.72 - length(p - vec2(0.38, 0.16)));
#elif defined(Rose)
    float r = length(p), a = atan(p.y, p.x);
    float petals = r - 0.62 - 0.16 * cos(a * 5.0);
    float lines = abs(fract(r * 3.2 + a / 6.28318 * 2.0) - 0.5) / 3.2 - 0.055;
    return max(petals, -lines + 0.02);
#elif defined(Band)
    float y = p.y + 0.16 * sin(p.x * 7.0);
    return min(min(abs(y) - 0.10, abs(abs(p.y) - 0.52) - 0.06), length(vec2(fract(p.x * 1.1) - 0.5, abs(p.y) - 0.3) * vec2(0.9, 1.0)) - 0.07);
#elif defined(Wings)
    vec2 q = vec2(abs(p.x), p.y);
    float d = 1.0;
    for (int i = 0; i < 5; i++) {
        float t = float(i) / 4.0;
        d = min(d, stroke(q, vec2(0.10, 0.20 - 0.16 * t), vec2(0.95 - 0.42 * t, 0.42 - 0.85 * t), 0.050 - 0.015 * t));
    }
    return min(d, length(p * vec2(1.4, 1.0)) - 0.16);
#elif defined(Dots)
    float d = 1.0;
    for (int i = 0; i < 3; i++) d = min(d, length(p - vec2(0.0, 0.6 - 0.6 * float(i))) - 0.20 + 0.03 * float(i));
    return d;
#else
    return length(p) - 0.8;
#endif
}
