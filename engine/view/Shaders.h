#pragma once

namespace engine {

// The lighting of all lit surfaces. With FULL it is computed per pixel, otherwise per vertex. Sunlight is kept separate, so
// that shadows can remove it per pixel.
inline constexpr const char* SharedCode = R"(
layout(std140) uniform View {
    mat4 toClip, toShadow;
    vec4 eye, toSun, sun, sky, ground, rim, haze, hazeReach, shade;
};

#ifdef LIT
struct Light { vec3 still, sunny; float shine; };

// a: colour; surface: openness, gloss, own light, rim; N: normal; at: place in the world
Light Shine(vec3 a, vec4 surface, vec3 N, vec3 at) {
    float o = mix(1.0, surface.x, shade.a), g = surface.y, e = surface.z, r = surface.w;
    vec3 V = normalize(eye.xyz - at), H = normalize(toSun.xyz + V);
    float h = (N.y + 1.0) * 0.5, f = 1.0 - clamp(dot(N, V), 0.0, 1.0);
    f = f * f * f;
    float d = clamp((dot(N, toSun.xyz) + 0.25) / 1.25, 0.0, 1.0);
    vec3 open = o + 0.8 * (1.0 - o) * (1.0 - o) * a;    // shade is tinted, never grey
#ifdef FULL
    float power = 12.0 + 148.0 * g * g;
#else
    float power = 32.0;
#endif
    float spark = pow(max(dot(N, H), 0.0), power) * g * g * (0.12 + 0.9 * g * g);
    Light light;
    light.still = a * mix(ground.rgb, sky.rgb, h) * open + sky.rgb * 0.35 * g * g * o * f
                + rim.rgb * f * h * r * o * (0.35 + 0.65 * a);
    light.sunny = a * sun.rgb * d * (1.0 + o) * 0.5 + sun.rgb * spark;
    light.still = mix(light.still, a, e);
    light.sunny *= 1.0 - e;
    light.shine = spark + 0.35 * f;
    return light;
}
#endif
)";

inline constexpr const char* CornerCode = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 coordinate;
layout(location = 3) in vec4 colour;
layout(location = 4) in vec4 surface;
layout(location = 5) in vec4 bones;
layout(location = 6) in vec4 weights;

uniform mat4 toWorld;
uniform vec4 tint, area;
uniform float push;

#ifdef SKINNED
layout(std140) uniform Pose { vec4 pose[768]; };    // three rows a bone
mat4 Bone(float b) {
    int i = int(b) * 3;
    return transpose(mat4(pose[i], pose[i + 1], pose[i + 2], vec4(0.0, 0.0, 0.0, 1.0)));
}
#endif

#ifndef DEPTH_ONLY
out vec4 albedo;
out vec2 textureAt;
#ifdef LIT
out vec3 worldAt, shadowAt;
#ifdef FULL
out vec3 worldNormal;
out vec4 finish;
#else
out vec3 still, sunny;
out vec2 sunward;    // how much it faces the sun, 0 to 1; shine
#endif
#endif
#endif

void main() {
#ifdef SKINNED
    mat4 place = Bone(bones.x) * weights.x + Bone(bones.y) * weights.y + Bone(bones.z) * weights.z + Bone(bones.w) * weights.w;
#else
    mat4 place = toWorld;
#endif
    vec3 at = (place * vec4(position, 1.0)).xyz;
    vec3 x = place[0].xyz, y = place[1].xyz, z = place[2].xyz, ahead = cross(x, y);    // normals stay perpendicular even if a bone stretches the surface
    vec3 N = normalize(mat3(cross(y, z), cross(z, x), ahead) * normal) * (dot(ahead, z) < 0.0 ? -1.0 : 1.0);
#ifdef SHELL
    at += N * push;
#endif
#ifdef DEPTH_ONLY
    gl_Position = toShadow * vec4(at, 1.0);
#else
    gl_Position = toClip * vec4(at, 1.0);
#ifdef SHELL
    albedo = tint;
#else
    albedo = vec4(colour.rgb * colour.rgb * tint.rgb, colour.a * tint.a);
#endif
    textureAt = coordinate * area.xy + area.zw;
#ifdef LIT
    worldAt = at;
    shadowAt = (toShadow * vec4(at + N * 0.025, 1.0)).xyz * 0.5 + 0.5;
#ifdef FULL
    worldNormal = N;
    finish = surface;
#else
    Light light = Shine(albedo.rgb, surface, N, at);
    still = light.still;
    sunny = light.sunny;
    sunward = vec2(smoothstep(-0.05, 0.20, dot(N, toSun.xyz)), light.shine);
#endif
#endif
#endif
}
)";

inline constexpr const char* PixelCode = R"(
in vec4 albedo;
in vec2 textureAt;
#ifdef LIT
in vec3 worldAt, shadowAt;
#ifdef FULL
in vec3 worldNormal;
in vec4 finish;
#else
in vec3 still, sunny;
in vec2 sunward;
#endif
#endif
out vec4 pixel;

uniform sampler2D picture;
uniform mediump sampler2DShadow shadows;
uniform float cutOff;

#ifdef LIT
// 1 in the light. What lies outside of the map counts as lit.
float Unshaded() {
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
    c = max(mix(vec3(dot(c, vec3(0.2126, 0.7152, 0.0722))), c, 1.08), 0.0);
    return sqrt(c);
}
#endif

void main() {
    vec4 a = albedo;
#ifdef TEXTURED
    vec4 seen = texture(picture, textureAt);
    seen.rgb *= seen.rgb;
    a *= seen;
#ifdef CUT_OUT
    if (a.a < cutOff) discard;
#endif
#endif
#ifdef BLOB
    vec2 q = max(abs(textureAt * 2.0 - 1.0) - 0.25, 0.0) / 0.75;
    float away = min(length(q), 1.0);
    a.a *= (1.0 - away * away) * (1.0 - away * away);
#endif
#ifdef LIT
#ifdef FULL
    vec3 N = normalize(worldNormal);
    Light light = Shine(a.rgb, finish, N, worldAt);
    float s = mix(1.0, Unshaded(), smoothstep(-0.05, 0.20, dot(N, toSun.xyz)));
    vec3 c = light.still + light.sunny * mix(shade.rgb, vec3(1.0), s);
    float shine = light.shine;
#else
    float s = mix(1.0, Unshaded(), sunward.x);
    vec3 c = still + sunny * mix(shade.rgb, vec3(1.0), s);
    float shine = sunward.y;
#ifdef TEXTURED
    c *= seen.rgb;
#endif
#endif
    float far = clamp((distance(eye.xyz, worldAt) - hazeReach.x) / hazeReach.y, 0.0, 1.0);
    c = mix(c, haze.rgb, haze.a * far * far);
#ifdef GLASS
    a.a = min(a.a + shine, 1.0);
#endif
    pixel = vec4(Finish(c), a.a);
#else
    pixel = vec4(sqrt(a.rgb), a.a);
#endif
}
)";

// One triangle, clockwise, that covers the whole picture.
inline constexpr const char* WholePicture = R"(
out vec2 at;
void main() {
    at = vec2(gl_VertexID == 2 ? 3.0 : -1.0, gl_VertexID == 1 ? 3.0 : -1.0);
    gl_Position = vec4(at, 1.0, 1.0);
}
)";

inline constexpr const char* SkyPixels = R"(
in vec2 at;
out vec4 pixel;
uniform vec3 horizon, zenith;
uniform mat4 toDirection;
void main() {
    vec3 way = normalize((toDirection * vec4(at, 1.0, 1.0)).xyz);
    pixel = vec4(sqrt(mix(horizon, zenith, clamp(way.y * 3.3, 0.0, 1.0))), 1.0);
}
)";

inline constexpr const char* CopyPixels = R"(
in vec2 at;
out vec4 pixel;
uniform sampler2D picture;
void main() { pixel = texture(picture, at * 0.5 + 0.5); }
)";

}  // namespace engine
