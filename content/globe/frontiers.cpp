/*
 * Marks on the globe which biome holds what: an epicentre for a region, and a row of posts that
 * carry the standards of Tundra and Forest. Places come from the chart, and PointAt and UprightAt
 * turn them into a point and a stance on the sphere.
 */
#include "content/globe/frontiers.h"

#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"
#include "engine/assets/catalogue.h"
#include "engine/base/text.h"
#include "engine/render/renderers/sprite_renderer.h"
#include "game/presentation/terrain/poly_terrain_parts.h"
#include "game/worldmap/fog/fog_of_war_object.h"

namespace Game::Globe {

// AddStandards finds this model by the biome's text followed by "Standard", so the name must keep
// that form.
static const Kit::Model forestStandard("ForestStandard", [](Kit::Shape& shape) {
  Buildings::DrawFlag(shape, {0, 0, 0}, 2.2, Kit::Glowing(0x9CE05C, 0.4f));
});
static const Kit::Model tundraStandard("TundraStandard", [](Kit::Shape& shape) {
  Buildings::DrawFlag(shape, {0, 0, 0}, 2.2, Kit::Glowing(0x62B2FF, 0.4f));
});

Engine::GameObject& AddEpicentre(Engine::GameObject& globe, const Region& region) {
  constexpr float armsWidth = 11;
  const std::string biome = Engine::ToText(region.Biome);
  Engine::GameObject& epicentre = Kit::AddPart(globe, biome + "Epicenter", {PointAt(region.Centre)});
  epicentre.Transform.SetLocalRotation(UprightAt(region.Centre));
  if (const auto arms = Engine::Catalogue::Find<Engine::Sprite>("2d/Factions/" + Engine::ToLower(biome))) {
    // Makes the arms 11 wide whatever the picture's resolution: at 512 pixels and 100 pixels per
    // unit, the scale is 11 * 100 / 512, about 2.15.
    const float scale = armsWidth * arms->PixelsPerUnit / arms->Size().x;
    Kit::AddPart(epicentre, "Arms", {{0, 3, 0}, {90, 180, 0}, scale}).Add<Engine::SpriteRenderer>().SetSprite(arms);
  }
  return epicentre;
}

void AddStandards(Engine::GameObject& globe) {
  Engine::GameObject& standards = globe.AddChild("Standards");
  for (const Place place : {Place(-26, -0.8), Place(-19, -1.2), Place(-12, -1), Place(-5.5, -1.2), Place(-24, 6),
                            Place(-16, 6.2), Place(-8, 6)}) {
    Engine::GameObject& post = Kit::AddPart(standards, "Post", {PointAt(place)});
    post.Transform.SetLocalRotation(UprightAt(place));
    post.Add<World_PrefabsControl>();
    // Every post gets both standards in the same spot, told apart by the biome number each one
    // carries.
    for (const BiomeType biome : {BiomeType::Tundra, BiomeType::Forest}) {
      Kit::Place(post, Engine::ToText(biome) + "Standard").Add<PrefabBiomeIndex>().myBiome = static_cast<int>(biome);
    }
  }
}

}  // namespace Game::Globe
