// The shaders that draw the world: figures with their shadows and outlines, soft sprites, and the smoothing of edges.
#pragma once
#include <string_view>

namespace ShaderTexts {

// All light is computed at the vertices, in linear space; pixels are only interpolated. So fog, lamps, rim light, grading and
// vignette are nearly free even without a graphics card.
inline constexpr std::string_view figureVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;   // a: glow
layout(location = 3) in uvec2 detail;  // joint, openness
layout(location = 4) in uint firstRow;
layout(location = 5) in vec4 cover;    // laid over it by its fourth part
layout(location = 6) in vec4 tint;
layout(location = 7) in vec4 state;    // dust, grey, what is left of it, how far it stands out
uniform samplerBuffer joints;
uniform mat4 view;
uniform vec3 dust, shadowColour, eye, sunWay, sunLight, skyLight, groundLight, fillLight, rimLight, fogColour, fogRange, grade;
uniform vec3 lampAt[8], lampLight[8];
uniform float isPicture;   // 1: its alpha says what is covered
uniform float takesShade;  // 1: shadows may fall on it
uniform float isParallel;  // 1: nothing gets smaller with its distance
out vec4 shade;
#ifdef DISSOLVE
flat out float left;
#endif

vec3 Light(vec3 at, vec3 facing, vec3 toEye, float open) {
    float front = max(dot(facing, toEye), 0.0), side = dot(facing, sunWay), edge = 1.0 - front;
    vec3 light = (mix(groundLight, skyLight, facing.y * 0.5 + 0.5) + fillLight * front) * open;
    light += sunLight * max(side, 0.0) * mix(0.5, 1.0, open);
    light += rimLight * edge * edge * edge * max(side + 0.35, 0.0) * open;
    for (int i = 0; i < 8; ++i) {
        vec3 way = lampAt[i] - at;
        float far = dot(way, way), length = sqrt(far) + 1e-4;
        light += lampLight[i] * (max(dot(facing, way) * 0.7 + length * 0.3, 0.0) / (length + length * far * far * 0.35));
    }
    return light;
}

void main() {
    int row = int(firstRow + detail.x * 3u);
    vec4 x = texelFetch(joints, row), y = texelFetch(joints, row + 1), z = texelFetch(joints, row + 2), local = vec4(position, 1.0);
    vec3 at = vec3(dot(x, local), dot(y, local), dot(z, local));
    vec3 facing = normalize(vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal)));
    float range = distance(eye, at);
#ifdef DISSOLVE
    left = state.z;
#endif
#if defined(SHADOW)  // pressed flat on the ground along the sunlight; it draws back under what dissolves
    gl_Position = view * vec4(at - vec3(0.0, at.y, 0.0) - (sunWay / sunWay.y - vec3(0.0, 1.0, 0.0)) * at.y * clamp(state.z * 2.0 - 1.0, 0.0, 1.0), 1.0);
    shade = vec4(shadowColour, 0.0);
#elif defined(LINE)  // swollen by two pixels, whatever the distance and the lens; a coloured line by more, and behind all that it surrounds
    float lens = length(vec3(view[0].y, view[1].y, view[2].y));
    gl_Position = view * vec4(at + facing * mix(range, 1.0, isParallel) * (0.003 + 0.005 * cover.a) / lens, 1.0);
    vec4 behind = view * vec4(at + (at - eye) / range * 0.4 * cover.a, 1.0);
    gl_Position.z = behind.z / behind.w * gl_Position.w;
    shade = vec4(mix(shadowColour * 0.4, cover.rgb, cover.a), isPicture);
#else
    gl_Position = view * vec4(at, 1.0);
    vec3 toEye = (eye - at) / range, light = Light(at, facing, toEye, float(detail.y) / 255.0);
    float edge = 1.0 - max(dot(facing, toEye), 0.0);
    light += rimLight * (state.w * edge * (0.8 + 3.0 * max(facing.y, 0.0)));  // on heads and shoulders, above all
    float dusty = state.x * max(smoothstep(0.3, 0.75, facing.y), 0.6 * smoothstep(0.8, 0.0, at.y)) * (1.0 - colour.a);
    vec3 lit = mix(colour.rgb * colour.rgb, dust, dusty) * mix(light, vec3(2.2), colour.a);
    float bright = dot(lit, vec3(0.3, 0.6, 0.1));
    lit = mix(mix(lit, vec3(bright), state.y), bright * 1.8 * tint.rgb, tint.a);
    lit = mix(lit, cover.rgb, cover.a);
    vec2 spot = gl_Position.xy / max(gl_Position.w, 1.0);
    lit *= grade.x * (1.0 - grade.z * min(dot(spot, spot) * 0.5, 1.0));
    lit = max(mix(vec3(dot(lit, vec3(0.3, 0.6, 0.1))), lit, grade.y), 0.0);
    lit = sqrt(lit * (1.0 + lit * 0.12) / (0.75 + lit * 0.62));  // bright light rolls off instead of burning out
    float fog = clamp((range - fogRange.x) / fogRange.y, 0.0, 1.0);
    fog = fog * (2.0 - fog) * mix(0.8, 1.0, exp(-max(at.y, 0.0) / fogRange.z));
    shade = vec4(mix(lit, fogColour, fog), max(0.64 * (1.0 - fog) * takesShade, isPicture));  // fog comes last: it meets the sky in the very same colour
#endif
})";

inline constexpr std::string_view figureFragment = R"(
in vec4 shade;
out vec4 pixel;
#ifdef DISSOLVE
flat in float left;
#endif
void main() {
    pixel = shade;
#ifdef DISSOLVE
    pixel.a = left;
#endif
})";

inline constexpr std::string_view spriteVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 spot;
layout(location = 2) in vec4 colour;
uniform mat4 view;
out vec2 place;
out vec4 shade;
void main() {
    gl_Position = view * vec4(position, 1.0);
    place = spot;
    shade = colour;
})";

inline constexpr std::string_view spriteFragment = R"(
in vec2 place;
in vec4 shade;
out vec4 pixel;
void main() {
    float soft = max(1.0 - dot(place, place), 0.0);
    pixel = shade * soft * soft;
})";

inline constexpr std::string_view smoothVertex = R"(
uniform float foot;  // nothing below it is drawn: -1 is the lower edge, 1 the upper one
void main() { gl_Position = vec4(float(gl_VertexID & 1) * 4.0 - 1.0, gl_VertexID < 2 ? foot : 3.0, 0.0, 1.0); }
)";

// Anti-aliasing: blends pixels along an edge, wherever there is one.
inline constexpr std::string_view smoothFragment = R"(
uniform sampler2D picture;
uniform vec2 size;  // of a pixel
out vec4 pixel;
#ifdef ENLARGE
void main() {
    vec2 place = gl_FragCoord.xy * size;
    vec4 near = textureGather(picture, place + size * 0.5);  // four reds, from the upper left, clockwise
    vec2 edge = vec2(near.w + near.z - near.x - near.y, near.y + near.z - near.x - near.w);
    vec2 along = clamp(edge * 5.0, -0.7, 0.7) * size;
    pixel = 0.5 * (textureLod(picture, place + along, 0.0) + textureLod(picture, place - along, 0.0));
}
#else  // Three plain pixels and two differences cost software drawing a third of what two filtered pixels do.
#ifndef GL_ARB_derivative_control
#define dFdxFine dFdx
#define dFdyFine dFdy
#endif
void main() {
    ivec2 last = textureSize(picture, 0) - 1, at = min(ivec2(gl_FragCoord.xy), last);
    ivec2 way = (at & 1) * 2 - 1, next = clamp(at + way, ivec2(0), last);  // out of the square of four that is drawn at once
    vec4 own = texelFetch(picture, at, 0), beside = texelFetch(picture, ivec2(next.x, at.y), 0), over = texelFetch(picture, ivec2(at.x, next.y), 0);
    vec4 besideWithin = own - float(way.x) * dFdxFine(own), overWithin = own - float(way.y) * dFdyFine(own);
    vec2 along = min(abs(vec2(over.r - overWithin.r, beside.r - besideWithin.r)) * 5.0, 0.7);
    pixel = mix(own, 0.5 * (beside + besideWithin), along.x * (1.0 - 0.5 * along.y));
    pixel = mix(pixel, 0.5 * (over + overWithin), along.y * (1.0 - 0.5 * along.x));
}
#endif
)";

}  // namespace ShaderTexts
