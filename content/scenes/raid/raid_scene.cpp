// The night raid: the ground of the defences with all that the player has built there, and a gate to hold.
#include "content/buildings/measures.h"
#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"
#include "content/lighting/lighting.h"
#include "content/props/exits.h"
#include "content/scenes/action_scenes.h"
#include "content/scenes/homebase/building_plot.h"
#include "content/scenes/raid/gate.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/online/rooms/network_view.h"
#include "engine/physics/colliders.h"
#include "game/core/game_layers.h"
#include "game/homebase/defense/base_defense_manager.h"
#include "game/homebase/defense/wave_component.h"
#include "game/homebase/scene/base_defense_component.h"
#include "game/levels/exits/map_border_manager.h"
#include "game/levels/played_encounter.h"
#include "game/loading/scene_loaders.h"
#include "game/profile/map/encounter_instance.h"

namespace Game::Raid {
namespace {

using Engine::GameObject;
using Engine::Vector3;

// Half the width of the floor, and the z where its far side ends: two units beyond the reach of
// the plot. The exit is placed from it too, so a change here moves both.
constexpr float fieldReach = Buildings::plotReach + 2;

// The roads of the art zones, from the field into the woods.
struct Road {
  Vector3 From, To;
};
constexpr Road roads[] = {
    {{0, 0, 15}, {0.3f, 0, 27}}, {{13, 0, 15}, {20.5f, 0, 24.4f}}, {{-13, 0, 15}, {-20.5f, 0, 24.4f}}};

// Lays a box one unit thick along the line between two points. Its middle is sunk by half a unit,
// so that its top is level with the line, and its length lies on local z, which the rotation turns
// along the line. The two points must differ, or there is no direction to turn to.
void AddFloor(GameObject& field, Vector3 from, Vector3 to, float width) {
  GameObject& floor = Kit::AddPart(field, "Floor", {(from + to) / 2.f - Engine::up * 0.5f});
  floor.Transform.SetLocalRotation(Engine::LookAlong(to - from));
  floor.SetLayer(GameLayers::MainGround);
  floor.Add<Engine::BoxCollider>().SetSize({width, 1, glm::distance(from, to)});
}

const Kit::Model brazierModel("Brazier", [](Kit::Shape& shape) {
  Buildings::DrawBasin(shape, {0, 0, 0}, 0.5, 0.75, Buildings::fieldstone, Kit::Glowing(0xFF7A1A));
  Buildings::DrawEmbers(shape, {0, 0.7, 0}, 0.8);
});

// On the corners of cells, so that the fight is seen wherever it is.
void LightBraziers(GameObject& field) {
  for (const Vector3 place : {Vector3(-4, 0, -14), Vector3(4, 0, -14), Vector3(-4, 0, -4), Vector3(4, 0, 2),
                              Vector3(-4, 0, 10), Vector3(12, 0, 8), Vector3(-12, 0, 6)}) {
    GameObject& brazier = Kit::Place(field, "Brazier", {place});
    // A thornback is long: with its feet beside the basin, it would have its head in the fire.
    brazier.Add<Engine::NavigationObstacle>().SetShape(Engine::NavigationObstacle::Form::Cylinder, {2.4f, 1, 2.4f},
                                                       {0, 0.5f, 0});
    Lighting::AddLamp(brazier, {0, 1.5f, 0}, 9);
  }
}

void LayField(GameObject& field) {
  AddFloor(field, {0, 0, gateLine + 0.8f}, {0, 0, fieldReach}, 2 * fieldReach);
  // The floor goes two units beyond To, where the raiders appear, so that they do not start on its
  // edge: the middle road, about 12 units long, gets a floor of about 14.
  for (const Road& road : roads) AddFloor(field, road.From, road.To + glm::normalize(road.To - road.From) * 2.f, 4.5f);
  LightBraziers(field);

  GameObject& party = field.AddChild("PlayerPartyPosition");
  for (const float aside : {0.f, 1.5f, -1.5f, 3.f}) Kit::AddPart(party, "Place", {{aside, 0, gateLine + 4.2f}});

  // Who slips away has lost.
  Props::AddExits(field, {{.Center = {1.5f - fieldReach, 0, -12}, .Size = {3, 3, 5}}});
  // The border manager is looked up below the field, so AddExits has to come first.
  field.GetBelow<MapBorderManager>()->TypeOfScreen = TypeOfScreen::Defeat;
}

// Builds the wave template: a spawn point at the outer end of each road, given half a turn about
// y, and the component that holds their parent.
void BuildWave(GameObject& root) {
  GameObject& points = root.AddChild("SpawnPoints");
  for (const Road& road : roads) Kit::AddPart(points, "Road", {road.To, {0, 180, 0}});
  root.Add<WaveComponent>().spawnPointsParent = points;
}

const Engine::Template sharedManagerTemplate("BaseDefenseManager", [](GameObject& root) {
  root.Add<Engine::NetworkView>();
  root.Add<BaseDefenseManager>();
});

// Answers the field that the scene then fills in, wherever it lives: on a manager placed here for
// a local raid, or in a spawner that also gets the address of the shared manager's template. The
// caller treats both alike.
Battlefield& AddBattle(GameObject& battle) {
  const auto encounter = PlayedEncounter();
  // Read from left to right, so that nothing is asked of a missing encounter or of missing data;
  // either one means a local raid.
  if (!encounter || !encounter->Data() || !encounter->Data()->OnlineEncounter()) {
    return battle.Add<BaseDefenseManager>();
  }
  auto& spawner = battle.Add<NetworkBaseDefenseSpawner>();
  spawner.BaseDefenseManagerPrefab = sharedManagerTemplate.Address();
  return spawner.Field;
}

// Whatever land the base stands in: where the light is the tundra's, its snow has come too.
void LetItSnow(GameObject& defences) {
  const auto encounter = PlayedEncounter();
  const std::vector<std::string> weathers = encounter ? encounter->SceneWeathers() : std::vector<std::string>();
  // The first weather alone decides: a Tundra_ name further back changes nothing, and without an
  // encounter the list is empty.
  if (weathers.empty() || !weathers.front().starts_with("Tundra_")) return;
  // The component has to be on the root by now, so the plot is added before this is called.
  defences.Get<BaseDefenseComponent>()->Artzone = "Artzones/Defence_tundra";
}

const Engine::SceneContent raidScene("BaseDefenseAction", [](Engine::Scene& scene) {
  GameObject& defences = scene.Add("DefenceRoot");
  BuildingPlacementComponent& placement = Homebase::AddDefencePlot(defences);
  LetItSnow(defences);
  placement.IsAction = true;
  scene.Add("DefenceLoader").Add<BaseDefenseLoaderManager>().BuildingPlacement = placement;
  AddActionLevel(scene);

  GameObject& field = scene.Add("Field");
  LayField(field);
  Battlefield& battle = AddBattle(scene.Add("Battle"));
  // The battle keeps this material and the gate is built with the same one, so both work on one
  // object.
  battle.healthBar = std::make_shared<Engine::Material>("GateHealth");
  battle.Target = AddGate(field, battle.healthBar);
  battle.waves = field.AddChild("Waves");
  battle.wavePrefab = Engine::Template::Unlisted("Wave", &BuildWave);
});

}  // namespace
}  // namespace Game::Raid
