// What the fog and the outline effect draw with.

#include "engine/assets/catalogue.h"
#include "engine/render/materials/material.h"
#include "engine/render/materials/shader.h"

namespace Game::Lighting {

// Opaque means that the pixel written replaces what was there. A fragment that should keep the
// picture has to read _MainTex and mix it in itself.
static Engine::ShaderPass OverTheScreen(std::string fragmentCode) {
  return {.Library = Engine::ShaderLibrary::FullScreen,
          .Fragment = std::move(fragmentCode),
          .State = {.Blend = Engine::Blending::Opaque}};
}

// Start and end are kilometres behind the ground that the camera looks at, so that one profile suits near and far
// cameras. The second colour tints the far end.
static constexpr const char* distanceFogCode = R"(
uniform vec4 _FogColor, _FogColor2;
uniform float _FogStart, _FogEnd, _Exponent;
void main() {
  float focus = cameraPosition.y / max(-cameraForward.y, 0.2);
  float behind = (DepthInMetres(texture(_CameraDepthTexture, coordinates).r) - focus) / 1000.0;
  float way = clamp((behind - _FogStart) / max(_FogEnd - _FogStart, 1e-5), 1e-4, 1.0);
  vec3 fog = _FogColor.rgb * mix(vec3(1), _FogColor2.rgb, way);
  pixel = vec4(mix(texture(_MainTex, coordinates).rgb, fog, _FogColor.a * pow(way, _Exponent)), 1);
})";

// For a camera 10 m up whose forward y is -0.5, the focus lies 20 m off. With a start of 0.001 and
// an end of 0.016, a point at 28.5 m is 0.0085 km behind it, so way is 0.5; from 36 m on it is 1.
// The lower bound of 0.2 keeps a level view from dividing by zero, and that of 1e-4 keeps the base
// of pow above zero.
static const Engine::Shader distanceFogShader({.Name = "Rovazoda/PostProcess/Fog",
                                               .Passes = {OverTheScreen(distanceFogCode)}});

static constexpr const char* mistVertexCode = R"(
out vec2 onGround;
void main() {
  vec3 position = Place().position;
  onGround = position.xz;
  gl_Position = ToClip(position);
})";

// Banks that drift and change; the more it scatters, the smaller they are.
static constexpr const char* mistFragmentCode = R"(
uniform vec4 _HeightFogColor;
uniform float _Intensity, _ScatterAmount;
in vec2 onGround;
void main() {
  vec2 place = (onGround - vec2(0.35, 0.1) * time) * vec2(0.11, 0.17) * _ScatterAmount;
  vec2 waves = sin(place + 1.4 * sin(place.yx * 0.73 + time * 0.12));
  pixel = vec4(_HeightFogColor.rgb, 1) * (_Intensity * smoothstep(-0.5, 2.0, waves.x + waves.y));
})";

// The two waves add up to between -2 and 2. Below -0.5 there is no mist, at 0.75 half of
// _Intensity, at 2 all of it. The queue is one lower than SeeThrough, so that the mist comes
// before what is drawn in that queue.
static const Engine::Shader mistShader(
    {.Name = "HeightFog",
     .Passes = {{.Vertex = mistVertexCode, .Fragment = mistFragmentCode, .State = Engine::DrawState::SeeThrough()}},
     .Queue = Engine::RenderQueue::SeeThrough - 1});

static const Engine::Asset<Engine::Material> mistMaterial("HeightFog", [] {
  return std::make_shared<Engine::Material>("HeightFog");
});

// Pushes the silhouette back by a hundredth of _DepthOverlap along the view.
static constexpr const char* silhouetteVertexCode = R"(
uniform float _DepthOverlap;
void main() {
  vec3 position = Place().position;
  gl_Position = ToClip(position + AwayFromCamera(position) * (0.01 * _DepthOverlap));
})";

// Alpha is 1 whatever _OutlineColor holds, because Line and Glow read it as the mark of where a
// silhouette is.
static const Engine::Shader silhouetteShader(
    {.Name = "Rovazoda/PostProcess/Outline",
     .Passes = {{.Vertex = silhouetteVertexCode,
                 .Fragment = "uniform vec4 _OutlineColor; void main() { pixel = vec4(_OutlineColor.rgb, 1); }"}},
     .Defaults = {{"_OutlineColor", Engine::Vector4(1)}}});

// The line lies where there is no silhouette, but one is near.
static constexpr const char* outlineCode = R"(
uniform sampler2D _OutlineSource, _OutlineDepth;
uniform float _LineThicknessX, _LineThicknessY, _FillAmount, _OutlineGlobalIntensity;
uniform float _DrawOnlyVisiblePart, _DepthDiffSign, _overGlow, _hardness;

vec4 Seen(vec2 place) {
  vec4 silhouette = texture(_OutlineSource, place);
#ifdef DEPTH_CULLING
  float behind = DepthInMetres(texture(_OutlineDepth, place).r) - DepthInMetres(texture(_CameraDepthTexture, place).r);
  silhouette *= step(_DepthDiffSign * (behind - 0.05), 0.0);
#endif
  return silhouette;
}

vec4 Line() {
  vec2 reach = vec2(_LineThicknessX, _LineThicknessY);
  vec4 own = Seen(coordinates);
  vec4 near = max(max(Seen(coordinates + reach), Seen(coordinates - reach)),
                  max(Seen(coordinates + reach * vec2(1, -1)), Seen(coordinates - reach * vec2(1, -1))));
  float inside = mix(texture(_OutlineSource, coordinates).a, own.a, _DrawOnlyVisiblePart);
  return (near * (1.0 - inside) + own * _FillAmount) * _OutlineGlobalIntensity;
}

vec4 Glow() {
  vec4 glow = texture(_OutlineSource, coordinates);
  return glow * (pow(min(glow.a * _overGlow, 1.0) + 1e-5, _hardness) / max(glow.a, 1e-3));
}

vec4 OverPicture(vec4 color) { return color + texture(_MainTex, coordinates) * (1.0 - color.a); }
)";

// Appends a main to the shared functions, so color may be any expression built from Line, Glow and
// OverPicture.
static Engine::ShaderPass OutlinePassOf(const std::string& color) {
  return OverTheScreen(outlineCode + ("void main() { pixel = " + color + "; }"));
}

// Inside a silhouette Line leaves only the fill; outside, any of four diagonal neighbours makes
// the line. With DEPTH_CULLING and a _DepthDiffSign of 1, a silhouette 0.03 m behind the scene
// still counts as seen, and one 0.2 m behind does not. Glow divides by its alpha, so that
// _overGlow and _hardness alone shape the falloff.
static const Engine::Shader outlineEffectShader(
    {.Name = "Rovazoda/PostProcess/OutlineEffect",
     .Passes = {OutlinePassOf("OverPicture(Line())"), OutlinePassOf("Line()"), OutlinePassOf("OverPicture(Glow())")},
     .Keywords = {"DEPTH_CULLING"}});

// The weights, 0.294 and twice 0.353, add up to 1, so the picture keeps its brightness. One run
// blurs only along _u_Scale.xy; blurring both ways takes a second run with the other direction.
static constexpr const char* gaussianStepCode = R"(
uniform vec4 _u_Scale;
void main() {
  vec2 aside = 1.333 * _u_Scale.xy;
  pixel = 0.294 * texture(_MainTex, coordinates) +
          0.353 * (texture(_MainTex, coordinates + aside) + texture(_MainTex, coordinates - aside));
})";

static const Engine::Shader gaussianShader({.Name = "Rovazoda/PostProcess/GaussianBlur",
                                            .Passes = {OverTheScreen(gaussianStepCode)}});

}  // namespace Game::Lighting
