/*
 * Supplies what a region's ground is drawn with: shaders for foliage and typed ground, a material
 * for each ground type, and the tussocks. `TerrainDataOf` gathers them for one shell in the
 * region's colours. `AddSurvivorWatch` then ties the player's place to that data's foliage
 * material, so that grass gives way, and publishes it to all shaders.
 */
#include "content/places/site/materials.h"

#include "engine/assets/catalogue.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/render/materials/material.h"
#include "game/characters/character/character_component.h"
#include "game/levels/game_manager.h"
#include "game/presentation/terrain/poly_terrain_parts.h"
#include "game/presentation/terrain/terrain_data.h"

namespace Game::Places {
namespace {

using Engine::ShaderLibrary;
using Engine::Vector3;
using Engine::Vector4;

// Wind and push both grow with the height, so roots stay fixed. A gust repeats every
// `_WaveAndDistance.y` along x + z. The swizzle `xzy` puts -0.4 into the vertical, so pushed
// blades go outwards and down; 1e-4 keeps `normalize` from a zero vector right at the pusher. A
// `_Pusher.w` of 0 switches the push off.
constexpr const char* foliageVertexCode = R"(
uniform vec4 _WaveAndDistance;  // how far the wind bends a tip, the length of its waves, their speed
uniform vec4 _SecondaryColor, _Pusher;
uniform float _ApplyWind, _Gradient, _GradientHeight, _Radius;
void main() {
  Placed placed = Place();
  float height = vertexCoordinates.y;
  float gust = (placed.position.x + placed.position.z) * 6.28 / _WaveAndDistance.y - time * _WaveAndDistance.z;
  vec2 aside = placed.position.xz - _Pusher.xz;
  float push = _Pusher.w * max(1.0 - length(aside) / _Radius, 0.0) * height;
  placed.position.xz += vec2(sin(gust), 0.4 * sin(gust * 1.7)) * (_ApplyWind * _WaveAndDistance.x * height);
  placed.position += vec3(normalize(aside + 1e-4) * 0.9, -0.4).xzy * push;
  Shade(placed, mix(vertexColor, _SecondaryColor, _Gradient * min(height / _GradientHeight, 1.0)), 0.0);
})";

// Both faces are drawn because a blade is a single triangle, seen from either side. Until
// something sets `_Pusher`, its zero leaves the grass upright.
const Engine::Shader foliageShader({.Name = "Foliage",
                                    .Passes = {{ShaderLibrary::Lighting,
                                                foliageVertexCode,
                                                "void main() { pixel = Shaded(); }",
                                                {Engine::Blending::Opaque, Engine::Faces::Both,
                                                 Engine::DepthTest::Nearer, true}}},
                                    .Defaults = {{"_WaveAndDistance", {0.1f, 20, 1, 1}},
                                                 {"_ApplyWind", Vector4(1)},
                                                 {"_Gradient", Vector4(0)},
                                                 {"_GradientHeight", Vector4(1)},
                                                 {"_Pusher", Vector4(0)},
                                                 {"_Radius", Vector4(1.3f)},
                                                 {"_Fill", Vector4(0)}}});

constexpr const char* typedGroundVertexCode = R"(
out vec2 coordinates;
void main() {
  coordinates = vertexCoordinates.xy;
  Shade(Place(), vec4(1), 0.0);
})";

// The colour code comes from an ID map, or from the submesh's reference.
constexpr const char* typedGroundFragmentCode = R"(
uniform sampler2D _MainTex;
uniform vec4 _reference, _ID0, _ID1, _ID2, _ID3, _ID4, _ID5, _ID6, _ID7;
uniform float _range, _fuzziness;
in vec2 coordinates;
vec3 code, color;
void Mask(vec3 type, vec4 ofType) {
  color = mix(color, ofType.rgb, clamp(1.0 - (distance(code, type) - _range) / max(_fuzziness, 1e-5), 0.0, 1.0));
}
void main() {
#ifdef TEXTURED
  code = round(texture(_MainTex, coordinates).rgb);
#else
  code = round(_reference.rgb);
#endif
  color = _ID0.rgb;
  Mask(vec3(0, 1, 1), _ID1);
  Mask(vec3(0, 0, 1), _ID2);
  Mask(vec3(0, 0, 0), _ID3);
  Mask(vec3(0, 1, 0), _ID4);
  Mask(vec3(1, 1, 0), _ID5);
  Mask(vec3(1, 0, 0), _ID6);
  Mask(vec3(1, 0, 1), _ID7);
  pixel = Shaded() * vec4(color, 1);
})";

const Engine::Shader typedGroundShader(
    {.Name = "TypedGround",
     .Passes = {{ShaderLibrary::Lighting, typedGroundVertexCode, typedGroundFragmentCode}},
     .Defaults = {{"_range", Vector4(0.5f)}, {"_fuzziness", Vector4(0.1f)}, {"_Fill", Vector4(0)}},
     .Keywords = {"TEXTURED"}});

const Engine::Asset<Engine::Material> polyTerrainMaterial("PolyTerrainMaterial", [] {
  return std::make_shared<Engine::Material>(typedGroundShader);
});

// The names follow the order of `colorCode`: its first entry becomes ID0, the next ID1. The
// shell's floor looks them up by these names, so a new order there changes the types of its
// ground. `code` is captured by value because the loop's variable is gone when the function runs
// later.
const auto groundTypeMaterials = [] {
  std::vector<Engine::Asset<Engine::Material>> materials;
  for (const Engine::Color code : TerrainData::colorCode) {
    materials.emplace_back(Engine::Format("ID{0}", materials.size()), [code] {
      const auto material = std::make_shared<Engine::Material>("Unlit");
      material->SetMainColor(code);
      return material;
    });
  }
  return materials;
}();

// Its blades have the ground's normal, as the short grass has.
std::shared_ptr<Engine::Mesh> Tussock(uint64_t seed) {
  Engine::Random random(seed);
  Engine::MeshData blades{.Submeshes = {{}}};
  // Fourteen blades, from 0 to 13 * 0.45 = 5.85, just short of a full turn. Each has three corners
  // of its own and leans outwards, with its tip 2.2 times as far from the middle as its root.
  for (float angle = 0; angle < 6.2f; angle += 0.45f) {
    const Vector3 out{std::sin(angle), 0, std::cos(angle)}, across = Vector3(out.z, 0, -out.x) * 0.055f;
    const Vector3 root = out * random.Fraction(0.03f, 0.24f);
    for (const Vector3 corner :
         {root - across, root + across, root * 2.2f + Engine::up * random.Fraction(0.5f, 0.9f)}) {
      blades.Submeshes[0].push_back(static_cast<uint32_t>(blades.Positions.size()));
      blades.Positions.push_back(corner);
      blades.Normals.push_back(Engine::up);
      // The foliage shader reads this as the height that wind, push and gradient go by: 0 at the
      // root, 0.5 to 0.9 at the tip.
      blades.Coordinates.emplace_back(0, corner.y);
    }
  }
  return std::make_shared<Engine::Mesh>(std::move(blades));
}

class SurvivorWatch final : public Engine::Component {
  void OnLateFrame() override {
    // Without a level or a player the object stays where it was, and the 0 in the fourth component
    // tells shaders that the place doesn't count.
    const CharacterComponent* survivor = FindActionLevel() ? ActionLevel().GetPlayer() : nullptr;
    if (survivor) Object().Transform.SetPosition(survivor->Object().Transform.Position());
    Tell({Object().Transform.Position(), survivor ? 1 : 0});
  }
  // The property is global and would outlast this object, so it is cleared here.
  void OnDisabled() override { Tell(Vector4(0)); }

  static void Tell(Vector4 place) {
    static const Engine::PropertyId peephole("_Peephole");
    Engine::PropertyBlock::Global().SetVector(peephole, place);
  }
};

}  // namespace

// Every call makes new data with a foliage material of its own, so the terrain and the survivor's
// watch must be given the same result.
std::shared_ptr<TerrainData> TerrainDataOf(const Region& region) {
  const auto data = std::make_shared<TerrainData>();
  data->IDs = 1;
  data->ShellSize = {60, 60};
  data->Tiles = 4;  // each is a draw call
  data->WaveAndDistance = {0.12f, 7, 1.7f, 1};
  data->TerrainMaterial = Engine::Material::Shared("Tall");  // for ledges, which keep their own colours
  data->FoliageMaterial = std::make_shared<Engine::Material>(foliageShader);
  // Entry 0 is the meadow and entry 1 the bare ground, as in the floor's submeshes. The tufts'
  // number grows with the climate: a growth of 0.5 gives 16 + 16 = 32 for each square metre,
  // fractions cut off.
  data->terrainDatas[0] = {.Color = region.TallGrass.Dark.Color,
                           .MeshData = {.Meshes = {Tussock(1), Tussock(2)},
                                        .MinMaxWidth = {0.8f, 1.3f},
                                        .MinMaxHeight = {0.7f, 1.15f},
                                        .UseGradient = true,
                                        .SecondaryColor = region.TallGrass.Light.Color,
                                        .GradientHeight = 0.7f},
                           .MeshesBySquareMeter = 16 + static_cast<int>(32 * region.Climate.Growth),
                           .FixedAngle = false};
  data->terrainDatas[1] = {.ID = 1, .Color = region.Climate.Path.Light.Color};
  return data;
}

void AddSurvivorWatch(Engine::GameObject& parent, const TerrainData& terrain) {
  Engine::GameObject& watch = parent.AddChild("SurvivorWatch");
  watch.Add<SurvivorWatch>();
  // Sits on the object that follows the player, and writes to the terrain's own foliage material
  // under the name its shader reads.
  auto& push = watch.Add<PolyTerrainGrassPush>();
  push.material = terrain.FoliageMaterial;
  push.ID = "_Pusher";
}

}  // namespace Game::Places
