// The shader for every DrawnShape of the interface, compiled once for each kind: the PLAIN inside of a box, a rounded BOX, a
// BURNT box (paper), a SPRITE (an icon or a letter's outline), a LETTER, which has no edge or shadow, a VEIL with holes, RAYS and
// a LIVE picture. The shader computes each pixel's distance to the outline; gradient, edge, shadow, shine and burnt rim follow
// from it.
#pragma once
#include <string_view>

namespace InterfaceShader {

inline constexpr std::string_view vertex = R"(
layout(location = 0) in vec4 turnIn;   // pixels of one unit across, and down
layout(location = 1) in vec4 placeIn;  // the middle in pixels, half the size in units
layout(location = 2) in vec4 texelsIn;
layout(location = 3) in vec4 clipIn;
layout(location = 4) in vec4 formIn;
layout(location = 5) in vec4 lightIn;
layout(location = 6) in vec4 aboveIn;
layout(location = 7) in vec4 belowIn;
layout(location = 8) in vec4 edgeIn;
layout(location = 9) in vec4 shadowIn;
uniform vec2 screen;
out vec2 at, world;
flat out vec2 halfSize;
flat out vec4 texels, clip, form, light, above, below, edge, shadow;
flat out float page, pixels;
const float side = 2048.0;  // of a page, as in Atlas
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    pixels = sqrt(max(abs(turnIn.x * turnIn.w - turnIn.y * turnIn.z), 1e-8));
    halfSize = placeIn.zw;
#ifdef SPRITE
    at = corner * (halfSize + 1.0 / pixels + float(shadowIn.a > 0.0) * vec2(0.0, abs(lightIn.x)));
#else
    at = mix(texelsIn.xy, texelsIn.zw, corner * 0.5 + 0.5);
#endif
    world = placeIn.xy + turnIn.xy * at.x + turnIn.zw * at.y;
    gl_Position = vec4(world / screen * 2.0 - 1.0, 0.0, 1.0);
    page = floor(texelsIn.y / side);  // y runs on from page to page
    texels = texelsIn - vec4(0.0, page * side, 0.0, 0.0);
    clip = clipIn; form = formIn; light = lightIn; above = aboveIn; below = belowIn; edge = edgeIn; shadow = shadowIn;
})";

inline constexpr std::string_view fragment = R"(
in vec2 at, world;
flat in vec2 halfSize;
flat in vec4 texels, clip, form, light, above, below, edge, shadow;
flat in float page, pixels;
uniform sampler2DArray atlas;
uniform sampler2D live;
uniform vec4 holes[8];  // of a veil: middle and half the size, in pixels
out vec4 pixel;
const float side = 2048.0, reach = 8.0, noiseSide = 64.0;  // as in Atlas

float Texel(vec2 place, float page) { return textureLod(atlas, vec3(place / side, page), 0.0).r; }
float Noise(vec2 p) { return Texel(fract(p / noiseSide) * noiseSide + 0.5, 0.0) - 0.5; }

float Distance(vec2 p) {
#ifdef SPRITE
    vec2 place = clamp(p / halfSize * 0.5 + 0.5, 0.0, 1.0) * (texels.zw - 1.0) + texels.xy + 0.5;
    float near = Texel(place, page);  // 0 is anywhere beyond reach: a small picture would show that as a faint square
    return near < 0.02 ? 1e6 : (0.5 - near) * 2.0 * reach * form.w - form.z;
#else
    vec2 q = abs(p) - halfSize + form.x;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - form.x;
#endif
}

void main() {
    vec2 inside = clamp(min(world - clip.xy, clip.zw - world) + 0.5, 0.0, 1.0);
#if defined(PLAIN)
    vec4 colour = mix(above, below, at.y / halfSize.y * 0.5 + 0.5);
    pixel = vec4(colour.rgb, 1.0) * colour.a * inside.x * inside.y;
#elif defined(LIVE)
    vec2 spot = at / halfSize;
    float seen = float(max(abs(spot.x), abs(spot.y)) <= 1.0);
    vec4 colour = textureLod(live, vec2(spot.x, -spot.y) * 0.5 + 0.5, 0.0);
    colour.rgb = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.3, 0.55, 0.15))), light.z);
    pixel = colour * above.a * seen * inside.x * inside.y;
#elif defined(RAYS)
    const float sector = 0.5235988, wide = 0.13, soft = 9.0;  // twelve, as wide as their gaps; units at their sides
    float far = length(at), turn = abs(mod(atan(at.x, at.y) + sector * 0.5, sector) - sector * 0.5);
    float ray = smoothstep(soft, -soft, far * (turn - wide)) * (1.0 - smoothstep(0.1, 0.97, far / halfSize.x));
    vec4 colour = mix(above, below, at.y / halfSize.y * 0.5 + 0.5);
    pixel = vec4(colour.rgb, 1.0) * colour.a * ray * inside.x * inside.y;
#elif defined(VEIL)
    float open = 1.0, round = 28.0 * pixels;
    for (int i = 0; i < 8; ++i) {
        vec2 q = abs(world - holes[i].xy) - holes[i].zw + round;
        open = min(open, smoothstep(-1.0, 14.0 * pixels, length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - round));
    }
    pixel = vec4(above.rgb, 1.0) * above.a * open * inside.x * inside.y;
#else
    float d = Distance(at);
    float height = clamp(at.y / halfSize.y * 0.5 + 0.5, 0.0, 1.0);
    vec4 colour = mix(above, below, height);
#ifdef BURNT
    float noise = Noise(at / 48.0) * 0.7 + Noise(at / 14.0) * 0.3;
    d += light.w * (noise * 2.4 + 0.3);
    float heat = clamp(1.0 + (d / light.w + noise * 4.0) / 3.4, 0.0, 1.0);
    colour.rgb = mix(colour.rgb, vec3(0.50, 0.27, 0.12), heat * heat * 0.85);
    colour.rgb = mix(colour.rgb, vec3(0.10, 0.055, 0.035), smoothstep(0.62, 0.95, heat));
#endif
#ifdef LETTER
    pixel = vec4(colour.rgb, 1.0) * colour.a * clamp(0.5 - d * pixels, 0.0, 1.0) * inside.x * inside.y;
#else
    float inner = d + form.y;
#ifndef SPRITE
    colour.rgb += light.z * (1.0 - height) * smoothstep(-7.0, -2.0, inner) * (1.0 - colour.rgb);
#endif
    if (form.y > 0.0) colour = mix(colour, edge, clamp(0.5 + inner * pixels, 0.0, 1.0));
    float cover = clamp(0.5 - d * pixels, 0.0, 1.0);
    colour.a *= cover;
    float softness = max(light.y, 0.5 / pixels);
    float shade = shadow.a * smoothstep(softness, -softness, Distance(at - vec2(0.0, light.x))) * (1.0 - cover);  // none under glass
    pixel = (vec4(colour.rgb * colour.a, colour.a) + vec4(shadow.rgb * shade, shade) * (1.0 - colour.a)) * inside.x * inside.y;
#endif
#endif
})";

}  // namespace InterfaceShader
