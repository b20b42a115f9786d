#pragma once

namespace engine {

// The light of the whole game, once for every kind of surface. FULL: per pixel with nine shadow taps; else per corner,
// with the sun's part kept apart, so that one shadow tap a pixel can still take it away.
inline constexpr const char* ShadingCode = R"(
uniform vec3 eye, toSun, sun, sky, ground, rim;

struct Lit { vec3 still, sunny; };

Lit Shade(vec3 a, vec4 surface, vec3 N, vec3 at) {
    float o = surface.x, g = surface.y, e = surface.z, r = surface.w;
    vec3 V = normalize(eye - at), H = normalize(toSun + V);
    float h = (N.y + 1.0) * 0.5, f = 1.0 - clamp(dot(N, V), 0.0, 1.0);
    f = f * f * f;
    float d = clamp((dot(N, toSun) + 0.25) / 1.25, 0.0, 1.0);
    vec3 open = o + 0.8 * (1.0 - o) * (1.0 - o) * a;
#ifdef FULL
    float power = 12.0 + 148.0 * g * g;
#else
    float power = 32.0;
#endif
    Lit lit;
    lit.still = a * mix(ground, sky, h) * open + sky * 0.35 * g * g * o * f + rim * f * h * r * o * (0.35 + 0.65 * a);
    lit.sunny = a * sun * d * (1.0 + o) * 0.5
              + sun * pow(max(dot(N, H), 0.0), power) * g * g * (0.12 + 0.9 * g * g);
    lit.still = mix(lit.still, a, e);
    lit.sunny *= 1.0 - e;
    return lit;
}
)";

inline constexpr const char* CornerCode = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 coordinate;
layout(location = 3) in vec4 colour;
layout(location = 4) in vec4 surface;
layout(location = 5) in vec4 bones;
layout(location = 6) in vec4 weights;

uniform mat4 toClip, toWorld, toShadow;
uniform vec4 tint, textureArea;
#ifdef SKINNED
uniform vec4 pose[192];
mat4 Bone(float b) {
    int i = int(b) * 3;
    return transpose(mat4(pose[i], pose[i + 1], pose[i + 2], vec4(0.0, 0.0, 0.0, 1.0)));
}
#endif

out vec3 worldAt, worldNormal, shadowAt;
out vec2 textureAt;
out vec4 albedo, finish;
out vec3 stillLight, sunnyLight;
out float sunward;

void main() {
#ifdef SKINNED
    mat4 place = Bone(bones.x) * weights.x + Bone(bones.y) * weights.y + Bone(bones.z) * weights.z + Bone(bones.w) * weights.w;
#else
    mat4 place = toWorld;
#endif
    vec4 at = place * vec4(position, 1.0);
    mat3 turn = mat3(place);
    vec3 inverseSizes = 1.0 / max(vec3(dot(turn[0], turn[0]), dot(turn[1], turn[1]), dot(turn[2], turn[2])), vec3(1e-9));
    vec3 N = normalize(turn * (normal * inverseSizes));
    worldAt = at.xyz;
    worldNormal = N;
    textureAt = coordinate * textureArea.xy + textureArea.zw;
    albedo = vec4(colour.rgb * colour.rgb * tint.rgb * tint.rgb, colour.a * tint.a);
    finish = surface;
    sunward = dot(N, toSun);
    shadowAt = (toShadow * vec4(at.xyz + N * 0.025, 1.0)).xyz * 0.5 + 0.5;
#if defined(LIT) && !defined(FULL)
    Lit lit = Shade(albedo.rgb, surface, N, at.xyz);
    stillLight = lit.still;
    sunnyLight = lit.sunny;
#endif
    gl_Position = toClip * at;
}
)";

inline constexpr const char* PixelCode = R"(
in vec3 worldAt, worldNormal, shadowAt;
in vec2 textureAt;
in vec4 albedo, finish;
in vec3 stillLight, sunnyLight;
in float sunward;
out vec4 pixel;

uniform sampler2D picture;
uniform mediump sampler2DShadow shadows;
uniform vec4 haze;    // colour, share
uniform vec2 hazeReach;
uniform float cutOff;

float Shadow() {
    vec2 middle = abs(shadowAt.xy - 0.5);
    float edge = max(middle.x, middle.y);
    if (edge > 0.49 || shadowAt.z > 1.0) return 1.0;
#ifdef FULL
    float light = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            light += texture(shadows, vec3(shadowAt.xy + vec2(x, y) * (2.2 / 2048.0), shadowAt.z));
    light /= 9.0;
#else
    float light = texture(shadows, shadowAt);
#endif
    return mix(light, 1.0, smoothstep(0.44, 0.49, edge));
}

vec3 Finish(vec3 c) {
    vec3 t = max(c - 0.8, 0.0);
    c = min(c, 0.8) + t / (1.0 + 4.0 * t);
    float grey = dot(c, vec3(0.2126, 0.7152, 0.0722));
    c = max(mix(vec3(grey), c, 1.08), 0.0);
    return sqrt(c);
}

void main() {
    vec4 a = albedo;
#ifdef TEXTURED
    vec4 seen = texture(picture, textureAt);
    a *= vec4(seen.rgb * seen.rgb, seen.a);
    if (a.a < cutOff) discard;
#endif
#ifdef BLOB
    // A soft rounded rectangle, strongest in the middle.
    vec2 q = max(abs(textureAt * 2.0 - 1.0) - 0.35, 0.0) / 0.65;
    a.a *= 1.0 - smoothstep(0.0, 1.0, length(q));
#endif
#ifdef LIT
    float s = mix(1.0, Shadow(), smoothstep(-0.05, 0.20, sunward));
#ifdef FULL
    Lit lit = Shade(a.rgb, finish, normalize(worldNormal), worldAt);
    vec3 c = lit.still + lit.sunny * s;
#else
    vec3 c = stillLight + sunnyLight * s;
#ifdef TEXTURED
    c *= seen.rgb * seen.rgb;
#endif
#endif
    float far = clamp((distance(eye, worldAt) - hazeReach.x) / hazeReach.y, 0.0, 1.0);
    c = mix(c, haze.rgb, haze.a * far * far);
    pixel = vec4(Finish(c), a.a);
#else
    pixel = vec4(sqrt(a.rgb), a.a);
#endif
}
)";

inline constexpr const char* SkyCorners = R"(
out vec2 at;
void main() {
    at = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    gl_Position = vec4(at, 0.99999, 1.0);
}
)";

inline constexpr const char* SkyPixels = R"(
in vec2 at;
out vec4 pixel;
uniform vec3 horizon, zenith;
uniform mat4 toWorldDirection;
void main() {
    vec3 way = normalize((toWorldDirection * vec4(at, 1.0, 1.0)).xyz);
    float t = smoothstep(0.0, 0.75, way.y);
    vec3 c = mix(horizon * horizon, zenith * zenith, t);
    pixel = vec4(sqrt(c), 1.0);
}
)";

}  // namespace engine
