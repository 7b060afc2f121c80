/*
 * Holds the GLSL that goes before a pass's own code, in pieces that the two functions at the end
 * join for each stage. For lit passes the vertex code calls Place and hands the result to Shade,
 * which works out a sunny and a shady colour or, by pixel, passes on what they need; Shaded then
 * mixes the two by what Sunshine finds in the shadow map. The pieces rely on macros such as
 * MOST_BONES and SHADOW_TAPS, so the definitions must come first.
 */
#include "engine/render/materials/shader_library.h"

namespace Engine {

// DepthInMetres reckons both kinds of projection and lets cameraDepths.z, which must be exactly 0
// or 1, choose. With near 0.5 and far 100, a depth of 0.5 is 50 / 50.25, about 1 metre, in
// perspective but 50.25 metres without it.
static constexpr const char* cameraCode = R"(
uniform mat4 worldToClip;
uniform vec3 cameraPosition, cameraForward;
uniform vec2 cameraPixels;
uniform vec3 cameraDepths;  // near, far, and 1 without perspective
uniform float time;

vec3 AwayFromCamera(vec3 position) { return mix(normalize(position - cameraPosition), cameraForward, cameraDepths.z); }

// From a value of a depth texture to metres in front of the camera.
float DepthInMetres(float depth) {
  float near = cameraDepths.x, far = cameraDepths.y;
  return mix(near * far / (far - depth * (far - near)), mix(near, far, depth), cameraDepths.z);
}
)";

// Each column of a mat3x4 here holds one row of the transform, with the shift in w, so the vector
// stands on the left in the products. The matrix takes locations 6 to 8, which is why the tint
// begins at 9. With bones the instance's rows are not read, so the bone rows must lead all the way
// into the world. Normals are divided by the squared scale because the rows multiply by the scale
// once more: at a scale of 2 along x, x is quartered, then doubled, and ends halved, as a normal
// needs. The 1e-12 avoids dividing by 0 on a flattened axis.
static constexpr const char* meshVertexCode = R"(
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec3 vertexCoordinates;  // z is the glow
layout(location = 4) in vec4 vertexBones;
layout(location = 5) in vec4 vertexBoneShares;
layout(location = 6) in mat3x4 instanceRows;
layout(location = 9) in vec4 instanceTint;
layout(location = 10) in vec4 instanceCustom1;
layout(location = 11) in vec4 instanceCustom2;

#if BONES_A_VERTEX > 0
uniform vec4 boneRows[3 * MOST_BONES];
mat3x4 BoneRows(float bone) {
  int first = 3 * int(bone);
  return mat3x4(boneRows[first], boneRows[first + 1], boneRows[first + 2]);
}
#endif

struct Placed {
  vec3 position;
  vec3 normal;
};

// The vertex in the world.
Placed Place() {
#if BONES_A_VERTEX == 0
  mat3x4 rows = instanceRows;
#elif BONES_A_VERTEX == 1
  mat3x4 rows = BoneRows(vertexBones.x);
#else
  mat3x4 rows = BoneRows(vertexBones.x) * vertexBoneShares.x + BoneRows(vertexBones.y) * vertexBoneShares.y +
                BoneRows(vertexBones.z) * vertexBoneShares.z + BoneRows(vertexBones.w) * vertexBoneShares.w;
#endif
  vec3 squaredScale = (rows[0] * rows[0] + rows[1] * rows[1] + rows[2] * rows[2]).xyz + 1e-12;
  return Placed(vec4(vertexPosition, 1) * rows, normalize(vec4(vertexNormal / squaredScale, 0) * rows));
}

vec4 ToClip(vec3 position) { return worldToClip * vec4(position, 1); }
)";

static constexpr const char* fragmentCode = R"(
layout(location = 0) out vec4 pixel;  // its colour multiplied by its alpha
)";

// Light, tone curve, fog and vignette are reckoned at the vertices, once with the sun and once without. All that is
// left for a pixel is to choose between the two, which is what keeps a software rasteriser fast.
static constexpr const char* lightingCode = R"(
uniform vec3 sunDirection, sunLight, skyLight, groundLight, fillDirection, fillLight;
uniform float shadowStrength, _Fill;
uniform vec4 _FlashColor;
uniform int lampCount;
// Three for each lamp: its place and 1 / range; its light and how much of that reaches a surface that faces away; its
// cone, where dot(xyz, direction to the lamp) + w is 0 at the edge. With an array of each, the loop's counter would be an
// index, and Mesa would unroll it to its most turns: that made every vertex a third dearer, with and without lamps.
uniform vec4 lamps[3 * MOST_LAMPS];
uniform vec4 fogColor, vignetteColor;
uniform vec2 fogDistances;

vec3 Tone(vec3 light) { return pow(1.12 * light * (1.0 + light / 5.0) / (1.0 + 0.55 * light), vec3(1.0 / 2.2)); }

vec3 LightOfLamps(vec3 position, vec3 normal) {
  vec3 sum = vec3(0);
  for (int i = 0; i < lampCount; ++i) {
    vec4 place = lamps[3 * i], light = lamps[3 * i + 1], cone = lamps[3 * i + 2];
    vec3 toLamp = place.xyz - position;
    float away = length(toLamp) + 1e-5;
    toLamp /= away;
    float nearness = max(1.0 - away * place.w, 0.0);
    float inCone = clamp(dot(cone.xyz, toLamp) + cone.w, 0.0, 1.0);
    float facing = mix(max(dot(normal, toLamp), 0.0), 1.0, light.w);
    sum += light.rgb * (nearness * nearness * nearness * inCone * facing);
  }
  return sum;
}

void Illuminate(vec3 position, vec3 normal, vec3 color, float glow, out vec3 sunny, out vec3 shady) {
  vec3 around = mix(groundLight, skyLight, normal.y * 0.5 + 0.5) + LightOfLamps(position, normal) +
                fillLight * (_Fill * max(dot(normal, fillDirection), 0.0));
  vec3 sun = sunLight * max(dot(normal, sunDirection), 0.0);
  vec3 albedo = pow(max(color, 0.0), vec3(2.2));
  sunny = mix(Tone(albedo * (around + sun)), color, glow);
  shady = mix(Tone(albedo * (around + sun * (1.0 - shadowStrength))), color, glow);

  float fog = fogColor.a * smoothstep(fogDistances.x, fogDistances.y, distance(cameraPosition, position)) *
              exp(-0.12 * max(position.y, 0.0));
  vec4 clip = worldToClip * vec4(position, 1);
  vec2 onScreen = clip.xy / max(clip.w, 1e-3);
  float edge = smoothstep(0.3, 1.75, dot(onScreen, onScreen * vec2(1, 0.8)));
  vec3 vignette = mix(vec3(1), vignetteColor.rgb, vignetteColor.a * edge * (1.0 - glow));
  sunny = mix(mix(sunny, _FlashColor.rgb, _FlashColor.a), fogColor.rgb, fog) * vignette;
  shady = mix(mix(shady, _FlashColor.rgb, _FlashColor.a), fogColor.rgb, fog) * vignette;
}

#if LIT_BY_PIXEL
BETWEEN_STAGES vec3 surfacePosition, surfaceNormal;
BETWEEN_STAGES vec4 surfaceColorAndGlow;
#else
BETWEEN_STAGES vec3 sunnyColor, shadyColor;
#endif
BETWEEN_STAGES vec4 shadowPlaceAndAlpha;
)";

// The place in the shadow map is taken a little along the normal, which keeps a surface from
// shading itself. Its w is dropped, so worldToShadow must be a projection without perspective.
// Illuminate applies the tone curve before flash, fog and vignette, so those colours appear as
// they are given. A glow of 1 shows the plain colour without light or vignette, though fog still
// covers it. A lamp's light falls with the cube of its nearness: halfway along its range, 0.5 *
// 0.5 * 0.5 leaves an eighth.
static constexpr const char* lightingVertexCode = R"(
uniform mat4 worldToShadow;
uniform float shadowOffset;

// All that a lit vertex shader has to do.
void Shade(Placed placed, vec4 color, float glow) {
  gl_Position = ToClip(placed.position);
  shadowPlaceAndAlpha = vec4((worldToShadow * vec4(placed.position + placed.normal * shadowOffset, 1)).xyz, color.a);
#if LIT_BY_PIXEL
  surfacePosition = placed.position;
  surfaceNormal = placed.normal;
  surfaceColorAndGlow = vec4(color.rgb, glow);
#else
  Illuminate(placed.position, placed.normal, color.rgb, glow, sunnyColor, shadyColor);
#endif
}
)";

// The cascades lie side by side in one map: the middle of number 2 of 4 is at x = (0.5 + 2) / 4 =
// 0.625. The loop runs backwards so that the lowest number that contains the place wins, and the
// limit of 0.495 leaves a border for the taps beside it. Any SHADOW_TAPS above 1 gives the same
// four taps, set askew around the place. By pixel, the normal is normalized again because
// interpolation shortens it.
static constexpr const char* lightingFragmentCode = R"(
#if SHADOW_TAPS > 0
uniform sampler2DShadow shadowMap;
uniform vec2 shadowTexel;
uniform vec4 shadowCascades[SHADOW_CASCADES];  // scale and offset from the shadow's space to each one's square
#endif

float Sunshine() {
#if SHADOW_TAPS == 0
  return 1.0;
#else
  vec3 place = vec3(0, 0, -1);  // in the sun, outside of all cascades
  for (int i = SHADOW_CASCADES - 1; i >= 0; --i) {
    vec2 within = shadowPlaceAndAlpha.xy * shadowCascades[i].xy + shadowCascades[i].zw;
    vec2 fromMiddle = abs(within - 0.5);
    vec3 onMap = vec3((within.x + float(i)) / float(SHADOW_CASCADES), within.y, shadowPlaceAndAlpha.z);
    place = max(fromMiddle.x, fromMiddle.y) < 0.495 ? onMap : place;
  }
#if SHADOW_TAPS == 1
  return texture(shadowMap, place);
#else
  vec3 one = vec3(shadowTexel * vec2(1.1, 0.44), 0), other = vec3(shadowTexel * vec2(-0.44, 1.1), 0);
  return 0.25 * (texture(shadowMap, place + one) + texture(shadowMap, place - one) +
                 texture(shadowMap, place + other) + texture(shadowMap, place - other));
#endif
#endif
}

// The colour of this pixel of what Shade was given.
vec4 Shaded() {
#if LIT_BY_PIXEL
  vec3 sunnyColor, shadyColor;
  Illuminate(surfacePosition, normalize(surfaceNormal), surfaceColorAndGlow.rgb, surfaceColorAndGlow.a, sunnyColor,
             shadyColor);
#endif
  return vec4(mix(shadyColor, sunnyColor, Sunshine()), 1) * shadowPlaceAndAlpha.a;
}
)";

// Needs no vertex buffer, only a draw of three vertices. Numbers 0, 1 and 2 land on (-1, -1), (3,
// -1) and (-1, 3), one triangle that covers the whole screen, where the coordinates run from 0 to
// 1.
static constexpr const char* fullScreenVertexCode = R"(
out vec2 coordinates;
void main() {
  coordinates = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
  gl_Position = vec4(coordinates * 2.0 - 1.0, 0, 1);
}
)";

// These names are taken in every full-screen pass, whose own code must not declare them again.
// DepthInMetres turns what is read from _CameraDepthTexture into metres.
static constexpr const char* fullScreenFragmentCode = R"(
in vec2 coordinates;
uniform sampler2D _MainTex, _CameraDepthTexture;
)";

std::string VertexLibrary(ShaderLibrary library) {
  // This already contains main, so such a pass must leave its own vertex code empty.
  if (library == ShaderLibrary::FullScreen) return fullScreenVertexCode;
  const std::string meshes = std::string(cameraCode) + meshVertexCode;
  if (library == ShaderLibrary::Meshes) return meshes;
  // The #define has no line end of its own; the line break with which lightingCode begins closes
  // it. Both stages take the same lightingCode, once with out and once with in, so what passes
  // between them cannot differ.
  return meshes + "#define BETWEEN_STAGES out" + lightingCode + lightingVertexCode;
}

std::string FragmentLibrary(ShaderLibrary library) {
  const std::string meshes = std::string(cameraCode) + fragmentCode;
  if (library == ShaderLibrary::Meshes) return meshes;
  // Unlike the vertex stage, this one also gets the camera's uniforms, so effects can work with
  // depth and time.
  if (library == ShaderLibrary::FullScreen) return meshes + fullScreenFragmentCode;
  return meshes + "#define BETWEEN_STAGES in" + lightingCode + lightingFragmentCode;
}

}  // namespace Engine
