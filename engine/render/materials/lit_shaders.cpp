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

// How far a place lies beside the camera's line of sight to the peephole, and how far in front of it. What is lower
// than a knee stays.
static const std::string peepholeVertexCode = R"(
uniform vec4 _Peephole;  // on the ground; w is 0 without one
out vec4 besideAndBefore;
void MeasureFromPeephole(vec3 position) {
  vec3 chest = _Peephole.xyz + vec3(0, 1.1, 0), away = position - chest;
  vec3 sight = normalize(cameraPosition - chest);
  float before = min(dot(away.xz, normalize(sight.xz + 1e-4)), position.y - _Peephole.y - 0.5);
  besideAndBefore = vec4(away - sight * dot(away, sight), before * _Peephole.w);
})";

static const std::string peepholeFragmentCode = R"(
in vec4 besideAndBefore;
float Openness() {
  return (1.0 - smoothstep(0.75, 1.05, length(besideAndBefore.xyz))) * smoothstep(0.2, 0.7, besideAndBefore.w);
})";

static const std::string tallVertexCode = peepholeVertexCode + R"(
void main() {
  Placed placed = Place();
  MeasureFromPeephole(placed.position);
  Shade(placed, vertexColor * instanceTint, vertexCoordinates.z);
})";

static const std::string tallFragmentCode = peepholeFragmentCode + R"(
void main() {
  if (Openness() > fract(dot(floor(gl_FragCoord.xy), vec2(0.5, 0.25))) + 0.12) discard;
  pixel = Shaded();
})";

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
static const std::string highlightVertexCode = peepholeVertexCode + R"(
uniform float _OutlineWidth;
vec4 PlaceOfShell() {
  Placed placed = Place();
  MeasureFromPeephole(placed.position);
  float shareOfScreenAMetre = length(vec3(worldToClip[0].y, worldToClip[1].y, worldToClip[2].y)) / 2.0;
  float metresAPixel = ToClip(placed.position).w / (shareOfScreenAMetre * 720.0);
  vec3 grown = placed.position + placed.normal * (metresAPixel * (_OutlineWidth + 2.5));
  return ToClip(grown + AwayFromCamera(grown) * min(0.6, 0.9 * abs(grown.y)));
})";

// Before everything else that is drawn: first the thing's own surfaces, and behind all of them the rim, so that it runs
// around the whole and not around each part.
static constexpr const char* inFrontCode = R"(
vec4 InFront(vec4 clip) { return vec4(clip.xy, -0.9995 * clip.w, clip.w); }
vec4 BehindSurfaces(vec4 clip) { return vec4(clip.xy, -0.999 * clip.w, clip.w); })";

// Around what opens, the shell opens too: it would fill the hole.
static const std::string outlineFragmentCode = "#ifdef OPENS" + peepholeFragmentCode + R"(
#endif
uniform vec4 _OutlineColor;
void main() {
#ifdef OPENS
  if (Openness() > 0.02) discard;
#endif
  pixel = vec4(_OutlineColor.rgb, 1) * _OutlineColor.a;
})";

static ShaderPass OutlinePass(std::string vertexCode, PropertyId width) {
  return {.Vertex = std::move(vertexCode),
          .Fragment = outlineFragmentCode,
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

// For scenery that could hide somebody: it opens around the global "_Peephole".
static const Shader tallShader({.Name = "Tall",
                                .Passes = {{ShaderLibrary::Lighting, tallVertexCode, tallFragmentCode}},
                                .CastsShadows = true,
                                .Defaults = {{"_Fill", Vector4(0)}}});

static ShaderDescription HighlightShader(std::string name, std::vector<ShaderPass> passes, int queue) {
  return {.Name = std::move(name),
          .Passes = std::move(passes),
          .Queue = queue,
          .Defaults = {{"_OutlineColor", Vector4(1)}, {"_OutlineWidth", Vector4(2)}},
          .Keywords = {"OPENS"}};
}

static const Shader outlineShader([] {
  ShaderPass rim = OutlinePass(highlightVertexCode + "void main() { gl_Position = PlaceOfShell(); }", "_OutlineWidth");
  rim.State.Blend = Blending::Alpha;
  return HighlightShader("Outline", {rim}, RenderQueue::Outlines);
}());

// Only depths, which keep the rim off the thing itself.
static ShaderPass SilhouettePass(std::string vertexCode, DepthTest test) {
  return {.Vertex = std::move(vertexCode),
          .Fragment = "void main() {}",
          .State = {Blending::Opaque, Faces::Front, test, /*WritesDepth=*/true, /*WritesColor=*/false},
          .Form = MeshForm::Shell,
          .OnlyWith = "_OutlineWidth"};
}

// Also where something hides the thing. The last pass puts its true depth back, for the effects that come after it.
static const Shader outlineInFrontShader([] {
  const std::string code = highlightVertexCode + inFrontCode;
  ShaderPass rim = OutlinePass(code + "void main() { gl_Position = BehindSurfaces(PlaceOfShell()); }", "_OutlineWidth");
  rim.State.Blend = Blending::Alpha;
  rim.State.WritesDepth = false;
  const auto silhouette = [&](const char* place, DepthTest test) {
    return SilhouettePass(std::string(inFrontCode) + "void main() { gl_Position = " + place + "; }", test);
  };
  return HighlightShader("OutlineInFront",
                         {silhouette("InFront(ToClip(Place().position))", DepthTest::Nearer), rim,
                          silhouette("ToClip(Place().position)", DepthTest::Always)},
                         RenderQueue::Outlines + 1);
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
