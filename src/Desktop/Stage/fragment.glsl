in vec3 eye;
in vec3 facing;
in vec3 home;
in vec4 own;
in vec4 shade;

uniform vec4 colour;
uniform vec4 second;
uniform vec4 third;
uniform vec4 numbers;
uniform vec3 light;
uniform vec4 ground;     // floor light, and how far the feet stand in the dark
uniform vec4 left;       // light that edges the figure from either side, and how strongly
uniform vec4 right;
uniform vec4 tone;
uniform vec2 height;     // of feet and head in the eye's space
uniform sampler2DShadow shadows;

uniform sampler2D muscles; // seen from in front, and beside it from behind

uniform vec3 view_home;   // towards the camera, in the figure's own space

out vec4 result;

float line(float distance, float half_width) { return 1.0 - smoothstep(half_width - 0.6, half_width + 0.6, abs(distance)); }
float hash(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }
float noise(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}

//marks
float unshaded() {
    vec3 at = shade.xyz / shade.w * 0.5 + 0.5;
    if (at.x <= 0.0 || at.x >= 1.0 || at.y <= 0.0 || at.y >= 1.0) return 1.0;
    at.z -= 0.0015;
    float sum = texture(shadows, at);
    sum += texture(shadows, at + vec3(0.0011, 0.0004, 0.0));
    sum += texture(shadows, at + vec3(-0.0004, 0.0011, 0.0));
    return smoothstep(0.25, 0.75, sum / 3.0);
}

vec3 floored(vec3 c) {
    float up = clamp((eye.y - height.x) / (height.y - height.x), 0.0, 1.0);
    float dark = ground.a * (1.0 - smoothstep(0.0, 0.62, up));
#ifdef Skin
    // Legs have the same skin as arms, which stand in more light: in the dark of the floor it would look grey.
    dark *= 0.3;
#endif
    return c * tone.rgb * (1.0 - dark) + ground.rgb * dark * 0.5;
}

vec3 lit(vec3 base, vec3 n, vec3 tone2, vec3 tone3, float deep, bool rims) {
    float towards = dot(n, light), open = own.x, thrown = 1.0;
    // What a hand throws on a shirt, a skirt on the thighs, and one leg on the other, would look like a stain.
    float legs = smoothstep(880.0, 800.0, home.y) * smoothstep(110.0, 180.0, home.y) * step(abs(home.x), 260.0);
#ifdef Skin
    thrown = 1.0 - legs;
#endif
#ifdef Cloth
    open = mix(open, 1.0, legs);
    thrown = 0.5 * (1.0 - legs);
    // The shade of dark clothes would be a stain on pale ones.
    float pale = smoothstep(0.42, 0.72, dot(base, vec3(0.45, 0.5, 0.2)));
    tone2 = mix(tone2, vec3(0.80, 0.765, 0.83), pale);
    tone3 = mix(tone3, vec3(0.67, 0.62, 0.72), pale);
#endif
    float day = smoothstep(-0.035, 0.035, towards - 0.08 - 0.55 * (1.0 - open));
    if (day > 0.0) day *= mix(1.0, unshaded(), thrown);
    float night = smoothstep(0.44, 0.40, 0.35 * towards + open) * deep;
    vec3 c = mix(mix(base * tone2, base * tone3, night), base, day);
    if (!rims) return c;
    vec3 v = normalize(-eye);
    float seen = dot(n, v);
    float rim = smoothstep(0.75, 0.81, 1.0 - seen) * smoothstep(-0.30, -0.12, seen) * smoothstep(0.55, 0.7, own.x);
    float one = rim * smoothstep(0.10, 0.22, dot(n, normalize(vec3(0.95, 0.25, -0.55))));
    float other = rim * smoothstep(0.10, 0.22, dot(n, normalize(vec3(-0.95, 0.45, -0.6))));
    // Dark cloth needs its edges most.
    float dark = 0.22 * smoothstep(0.45, 0.1, dot(base, vec3(0.33)));
    c = mix(c, right.rgb, one * min(right.a * (1.0 + 1.4 * dark), 1.0));
    return mix(c, left.rgb, other * min(left.a * (1.0 + 1.4 * dark), 1.0));
}

void main() {
#if defined(Shadow)
    result = vec4(1.0);
#elif defined(Outline)
    result = vec4(floored(colour.rgb * vec3(0.30, 0.20, 0.30)), 1.0);
#else
    vec3 n = normalize(facing);
    vec3 base = colour.rgb;
    float alpha = 1.0;
    vec3 tone2 = vec3(0.60, 0.46, 0.70), tone3 = vec3(0.36, 0.26, 0.46);
    float deep = 1.0;
    bool inner = !gl_FrontFacing;
    if (inner) n = -n;
//surface
    vec3 c = lit(base, n, tone2, tone3, deep, !inner);
#ifdef Hair
    c += shine;
#endif
#ifdef Cloth
    // The mouth of a sleeve is no hole.
    if (inner) c *= 0.8;
    // The outline follows every hem, a little over a pixel wide.
    c = mix(colour.rgb * vec3(0.30, 0.20, 0.30), c, smoothstep(0.7, 1.7, hem / max(fwidth(hem), 0.001)));
#else
    if (inner) c *= 0.55;
#endif
    result = vec4(floored(c), 1.0) * alpha;
#endif
}
