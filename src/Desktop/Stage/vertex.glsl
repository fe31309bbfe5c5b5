layout(location = 0) in vec3 place;   // in the world
layout(location = 1) in vec3 normal;
layout(location = 2) in vec3 rest;    // millimetres, on the plain body at rest
layout(location = 3) in vec4 detail;  // light, distance to a hem, two numbers of the material's own

layout(location = 4) in vec3 edge;    // where the outline goes; none where that is along the normal

uniform mat4 view;
uniform mat4 projection;
uniform mat4 sun;
uniform float layer;
uniform vec2 pixel;

out vec3 eye;
out vec3 facing;
out vec3 home;
out vec4 own;
out vec4 shade;

void main() {
#ifdef Shadow
    gl_Position = sun * vec4(place, 1.0);
#else
    vec4 at = view * vec4(place, 1.0);
    eye = at.xyz;
    facing = mat3(view) * normal;
    home = rest;
    own = detail;
    shade = sun * vec4(place + normal * 0.007, 1.0);
    gl_Position = projection * at;
    // Depth alone comes nearer: the picture stays as it is.
    vec4 nearer = projection * vec4(at.xy, at.z + layer, 1.0);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
#ifdef Outline
    vec2 side = dot(edge, edge) > 0.0 ? (mat3(view) * edge).xy : facing.xy;
    gl_Position.xy += side / max(length(side), 0.001) * pixel * 1.3 * gl_Position.w;
#endif
#endif
}
