#include "content/globe/look/materials.h"

#include <string>

#include "content/globe/geography.h"
#include "engine/base/text.h"

namespace Game::Globe {

// A place belongs to the nearest centre, and far out at sea to none. The array is no longer than it must be, because
// Mesa unrolls the loop to the array's length. Its w is 1 where the region is unlocked.
static const std::string palenessCode = Engine::Format("uniform vec4 _regionsPos[{0}];", Regions().size()) + R"(
uniform float _regionMarkersAmount, _DesaturationAmount, _MaxDistance;
float Paleness(vec3 position) {
  float toLocked = 1000.0, toOpen = 1000.0;
  for (int i = 0; i < int(_regionMarkersAmount); ++i) {
    float away = distance(position, _regionsPos[i].xyz);
    if (_regionsPos[i].w > 0.5) toOpen = min(toOpen, away);
    else toLocked = min(toLocked, away);
  }
  return _DesaturationAmount * smoothstep(-1.0, 7.0, toOpen - toLocked) *
         (1.0 - smoothstep(_MaxDistance, 1.4 * _MaxDistance, toLocked));
}
void ShadePale(Placed placed) {
  vec4 color = vertexColor * instanceTint;
  vec3 grey = dot(color.rgb, vec3(0.3, 0.55, 0.15)) * vec3(0.84, 0.93, 1.08);
  Shade(placed, vec4(mix(color.rgb, grey, Paleness(placed.position)), color.a), vertexCoordinates.z);
}
)";

static const Engine::Shader globeMiniatureShader({.Name = "GlobeMiniature",
                                                  .Passes = {{Engine::ShaderLibrary::Lighting,
                                                              palenessCode + "void main() { ShadePale(Place()); }",
                                                              "void main() { pixel = Shaded(); }"}},
                                                  .CastsShadows = true,
                                                  .Defaults = {{"_Fill", Engine::Vector4(0)}}});

// The scores are those by which the map decides a point's biome: the least wins.
static constexpr const char* territoryVertexCode = R"(
uniform vec4 _PosA, _PosB, _PosC, _PosD;
out vec4 scores;
float Score(vec3 position, vec4 epicentre) { return distance(position, epicentre.xyz) - epicentre.w / 20.0; }
void main() {
  Placed placed = Place();
  scores = vec4(Score(placed.position, _PosA), Score(placed.position, _PosB), Score(placed.position, _PosC),
                Score(placed.position, _PosD));
  ShadePale(placed);
})";

// Only tundra and forest are a faction's. Each hems its land in its colour; from above it sends out waves.
static constexpr const char* territoryFragmentCode = R"(
uniform float _Waves, _FrontierWidth;
uniform vec4 _TundraColor, _ForestColor;
in vec4 scores;
void main() {
  pixel = Shaded();
  float own = min(scores.x, scores.y);
  float depth = 0.5 * min(min(max(scores.x, scores.y), min(scores.z, scores.w)) - own, 2.0 * (20.0 - own));
  float width = _FrontierWidth * (1.0 + 0.8 * _Waves);
  float hem = smoothstep(width + 0.06, width, depth) * 0.85 + 0.3 * smoothstep(4.0 * width, 0.0, depth);
  float waves = _Waves * (0.1 + 0.3 * smoothstep(0.7, 1.0, sin(1.3 * own - 2.0 * time)));
  float cover = min(1.0, hem * mix(0.55, 1.0, _Waves) + waves) * smoothstep(0.0, 0.06, depth);
  pixel.rgb = mix(pixel.rgb, (scores.x < scores.y ? _TundraColor : _ForestColor).rgb, cover);
})";

static const Engine::Shader globeGroundShader({.Name = "GlobeGround",
                                               .Passes = {{Engine::ShaderLibrary::Lighting,
                                                           palenessCode + territoryVertexCode, territoryFragmentCode}},
                                               .Defaults = {{"_Fill", Engine::Vector4(0)},
                                                            {"_FrontierWidth", Engine::Vector4(0.3f)},
                                                            {"_TundraColor", {0.45f, 0.76f, 1, 1}},
                                                            {"_ForestColor", {0.78f, 1, 0.45f, 1}}}});

LandMaterials::LandMaterials()
    : Ground(std::make_shared<Engine::Material>(globeGroundShader)),
      Miniatures(std::make_shared<Engine::Material>(globeMiniatureShader)),
      Sea(std::make_shared<Engine::Material>(globeMiniatureShader)) {}

}  // namespace Game::Globe
