/*
 * Puts the whole globe together as the template "Worldmap_Progression". The root carries the path
 * line and the WorldMapComponent, which gets the names of the templates it needs and references to
 * the walkable land, the unlock effect and the clouds. AddLand has to come before AddRegions,
 * because the fog and the paleness work on the ground and sea that it returns.
 */
#include "content/globe/frontiers.h"
#include "content/globe/look/land.h"
#include "content/globe/regions.h"
#include "content/globe/signs.h"
#include "content/globe/surfaces.h"
#include "content/kit/model.h"
#include "content/lighting/lighting.h"
#include "engine/render/particles/particle_system.h"
#include "engine/render/renderers/line_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/worldmap/fog/desaturation_world_map.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/world_map_component.h"

namespace Game::Globe {

// The avatar keeps its feet dry.
static Engine::GameObject& AddWalkableLand(Engine::GameObject& globe) {
  auto& land = globe.AddChild("Walkable").Add<Engine::MeshCollider>();
  land.SetEnabled(false);
  // CutOut asks this of the middle of each triangle, so the edge of the land follows the grid of
  // cells and not the exact shore.
  land.SetMesh(CutOut([](Place place) { return DistanceInland(place) > 1.2f; }));
  return land.Object();
}

// It shimmers through the woods that it crosses.
static void AddPathLine(Engine::GameObject& globe) {
  auto& line = globe.Add<Engine::LineRenderer>();
  line.Width = 0.24f;
  auto hidden = std::make_shared<Engine::Material>("Transparent");
  // The second material draws the line again, but just where something nearer already covers it,
  // at 45 percent. The first material draws the open stretches as before.
  hidden->State = Engine::DrawState{.Depth = Engine::DepthTest::Farther};
  hidden->SetColor("_TintColor", {1, 1, 1, 0.45f});
  line.SetSharedMaterials({line.SharedMaterial(), hidden});
}

static Engine::GameObject& AddUnlockEffect(Engine::GameObject& globe) {
  // AddSparks returns the object inactive, with the speed and lifetime of a burst. The lines below
  // replace the emitter as a whole, cone included, and the size.
  Engine::GameObject& effect = AddSparks(globe, "RegionUnlockEffect", 40, 80);
  auto& sparks = *effect.Get<Engine::ParticleSystem>();
  sparks.Emitter = {.Form = Engine::EmitterShape::Kind::Sphere, .Radius = 9};
  sparks.StartSize = {0.6f, 1.2f};
  sparks.StartColor = amber;
  return effect;
}

static void AddRegions(Engine::GameObject& globe, const Land& land) {
  auto& fog = globe.Add<FogOfWarObject>();
  fog.FogOfWar = globe.AddChild("FogOfWar");
  // The fog gets the ground's shared material itself, not a copy, so what it sets there shows on
  // the ground.
  fog.FoWMaterials = {land.Ground.Get<Engine::Renderer>()->SharedMaterial()};
  Engine::GameObject& regions = globe.AddChild("Regions");
  for (const Region& region : Regions()) {
    AddRegion(regions, *fog.FogOfWar, region);
    // The biome's number is the index, and at() throws if a new biome has no slot. Of two regions
    // with one biome the later would stay.
    fog.FactionEpicenter.at(static_cast<size_t>(region.Biome)) = AddEpicentre(globe, region);
  }
  AddStandards(globe);

  auto& paleness = regions.Add<DesaturationWorldMap>();
  paleness.worldmapLv = {land.Ground, land.Miniatures};
  paleness.worldmapLv.back() = land.Sea;
  paleness.amountDesaturation = 0.7f;
}

static const Engine::Template progressionMap("Worldmap_Progression", [](Engine::GameObject& root) {
  root.Tag = "WorldMap";
  // The world camera's mask is set to this same layer.
  root.SetLayer(GameLayers::WorldMap);
  root.Add<Engine::SphereCollider>().SetRadius(radius);
  AddPathLine(root);

  auto& map = root.Add<WorldMapComponent>();
  map.MapPlayerPrefab = "Map/Avatar";
  map.EncounterPrefab = "Map/Marker";
  map.ForestHomebasePrefab = "Map/ForestHomebase";
  map.TundraHomebasePrefab = "Map/TundraHomebase";
  map.TravelMarkerPrefab = "Map/TravelMarker";
  map.FakePlayerPrefab = "Map/FakePlayer";
  map.navMeshGameObject = AddWalkableLand(root);
  map.RegionUnlockEffect = AddUnlockEffect(root);
  map.validPath = Engine::Rgb(0xFBF1DC);
  map.invalidPath = Engine::Rgb(0xFF4848);

  const Land land = AddLand(root);
  map.clouds = land.Clouds;
  AddRegions(root, land);
  Lighting::AddLight(root, "WorldMap");
});

}  // namespace Game::Globe
