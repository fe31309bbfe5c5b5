// Light from both sides along the outline of what was drawn: strongest at its very edge.
#ifdef Corners
out vec2 at;

void main() {
    at = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(at * 2.0 - 1.0, 0.0, 1.0);
}
#else
in vec2 at;

uniform sampler2D drawn;
uniform vec4 left;
uniform vec4 right;
uniform vec2 wide;

out vec4 result;

float open(vec2 side) {
    float sum = 0.0;
    for (int i = 1; i <= 4; i++) sum += 1.0 - texture(drawn, at + side * wide * (float(i) / 4.0)).a;
    return smoothstep(0.0, 0.8, sum / 4.0);
}

void main() {
    vec4 c = texture(drawn, at);
    if (c.a > 0.0) {
        c.rgb = mix(c.rgb, left.rgb * c.a, left.a * max(open(vec2(-1.0, 0.15)), 0.8 * open(vec2(-0.6, 0.8))));
        c.rgb = mix(c.rgb, right.rgb * c.a, right.a * max(open(vec2(1.0, 0.15)), 0.8 * open(vec2(0.6, 0.8))));
    }
    result = c;
}
#endif
