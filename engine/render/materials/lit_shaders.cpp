#include "engine/render/materials/shader.h"

namespace Engine {

static constexpr const char* litVertexCode = R"(
uniform vec4 _Color, _BaseColor, _MainTex_ST;
#ifdef TEXTURED
out vec2 coordinates;
#endif
void main() {
  Shade(Place(), vertexColor * instanceTint * _Color * vec4(_BaseColor.rgb, 1), vertexCoordinates.z);
#ifdef TEXTURED
  coordinates = vertexCoordinates.xy * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
})";

static constexpr const char* litFragmentCode = R"(
#ifdef TEXTURED
uniform sampler2D _MainTex;
in vec2 coordinates;
void main() { pixel = Shaded() * texture(_MainTex, coordinates); }
#else
void main() { pixel = Shaded(); }
#endif
)";

// The shell grows along its normals and steps back from the camera, so that it shows around the figure and not on its
// face. Near the ground it steps back less, or the feet would lose theirs.
static constexpr const char* inkVertexCode = R"(
uniform float _Outline;
void main() {
  Placed placed = Place();
  vec3 grown = placed.position + placed.normal * (0.032 * _Outline);
  gl_Position = ToClip(grown + AwayFromCamera(grown) * min(0.16, 0.6 * abs(grown.y)));
})";

// The same with a width in pixels of a screen 720 high, beyond the ink, and so far back that only the rim of the whole
// shows.
static constexpr const char* highlightVertexCode = R"(
uniform float _OutlineWidth;
void main() {
  Placed placed = Place();
  float shareOfScreenAMetre = length(vec3(worldToClip[0].y, worldToClip[1].y, worldToClip[2].y)) / 2.0;
  float metresAPixel = ToClip(placed.position).w / (shareOfScreenAMetre * 720.0);
  vec3 grown = placed.position + placed.normal * (metresAPixel * (_OutlineWidth + 2.5));
  gl_Position = ToClip(grown + AwayFromCamera(grown) * min(0.6, 0.9 * abs(grown.y)));
})";

static ShaderPass OutlinePass(const char* vertexCode, PropertyId width) {
  return {
      .Vertex = vertexCode,
      .Fragment = "uniform vec4 _OutlineColor; void main() { pixel = vec4(_OutlineColor.rgb, 1) * _OutlineColor.a; }",
      .State = {Blending::Opaque, Faces::Back, DepthTest::Nearer, true},
      .Form = MeshForm::Shell,
      .OnlyWith = width};
}

// Scenery and figures differ only in their fill light and their outline.
static ShaderDescription LitShader(std::string name, float figure) {
  return {.Name = std::move(name),
          .Passes = {{ShaderLibrary::Lighting, litVertexCode, litFragmentCode}, OutlinePass(inkVertexCode, "_Outline")},
          .CastsShadows = true,
          .Defaults = {{"_Color", Vector4(1)},
                       {"_BaseColor", Vector4(1)},
                       {"_MainTex_ST", {1, 1, 0, 0}},
                       {"_Fill", Vector4(figure)},
                       {"_Outline", Vector4(figure)},
                       {"_OutlineColor", {0.11f, 0.094f, 0.149f, 1}}},
          .Keywords = {"TEXTURED"}};
}
static const Shader litShader(LitShader("Lit", 0));
static const Shader figureShader(LitShader("Figure", 1));

static const Shader outlineShader([] {
  ShaderPass pass = OutlinePass(highlightVertexCode, "_OutlineWidth");
  pass.State.Blend = Blending::Alpha;
  return ShaderDescription{.Name = "Outline",
                           .Passes = {pass},
                           .Queue = RenderQueue::Outlines,
                           .Defaults = {{"_OutlineColor", Vector4(1)}, {"_OutlineWidth", Vector4(2)}}};
}());

static constexpr const char* grassVertexCode = R"(
uniform vec4 _Color;
uniform float _Sway;
void main() {
  Placed placed = Place();
  float gust = placed.position.x * 0.7 + placed.position.z - time * 1.7;
  placed.position.xz += vec2(sin(gust), 0.4 * sin(gust * 1.7)) * (_Sway * vertexCoordinates.y);
  Shade(placed, vertexColor * instanceTint * _Color, vertexCoordinates.z);
})";

static const Shader grassShader({.Name = "Grass",
                                 .Passes = {{ShaderLibrary::Lighting,
                                             grassVertexCode,
                                             litFragmentCode,
                                             {Blending::Opaque, Faces::Both, DepthTest::Nearer, true}}},
                                 .Defaults = {{"_Color", Vector4(1)}, {"_Sway", Vector4(0.05f)}}});

static constexpr const char* waterVertexCode = R"(
uniform vec4 _Color;
out vec2 onWater;
void main() {
  Placed placed = Place();
  onWater = placed.position.xz;
  vec2 swell = sin(onWater * vec2(1.9, 2.3) + onWater.yx * 0.8 + time * vec2(1.1, -0.9));
  placed.position.y += 0.008 * (swell.x + swell.y);
  placed.normal = normalize(placed.normal + 0.04 * vec3(swell.x, 0, swell.y));
  Shade(placed, vertexColor * instanceTint * _Color, vertexCoordinates.z);
})";

// Short bright crests show where two slow waves meet.
static constexpr const char* waterFragmentCode = R"(
uniform float _Glints;
in vec2 onWater;
void main() {
  pixel = Shaded();
#ifndef LOW_QUALITY
  float ripple = sin(onWater.y * 9.0 + 1.6 * sin(onWater.x * 2.1 + time * 0.7) + time * 1.2);
  float patches = sin(onWater.x * 3.1 - onWater.y * 1.3 - time * 0.5) * sin(onWater.y * 2.3 + onWater.x + time * 0.4);
  pixel.rgb += (pixel.ggg * 0.5 + 0.1 * pixel.a) * (_Glints * smoothstep(0.72, 0.86, ripple * max(patches, 0.0)));
#endif
})";

static const Shader waterShader({.Name = "Water",
                                 .Passes = {{ShaderLibrary::Lighting, waterVertexCode, waterFragmentCode}},
                                 .Defaults = {{"_Color", Vector4(1)}, {"_Glints", Vector4(0.5f)}},
                                 .Keywords = {"LOW_QUALITY"}});

}  // namespace Engine
