// How behaviour graphs act on the world map.
// Waiting: for graph authors.
#include "engine/graph/graph_parameter.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

// Waits until a map is in view and set up. One that sleeps behind the base isn't found.
class WorldMapAction : public Engine::ActionTask {
  // Runs once per execution, with a map that is set up. The base class ends the action afterwards,
  // so an override doesn't call EndAction itself.
  virtual void ActOn(WorldMapComponent& map) = 0;

  // The first try is made at once, so with a map at hand the action is over without waiting for a
  // frame.
  void OnExecute() final { OnFrame(); }
  void OnFrame() final {
    // Looked up anew on each try, since the map may appear only while the action waits.
    auto* map = Engine::Scenes::FindFirst<WorldMapComponent>();
    if (!map || !map->IsInitialized()) return;
    ActOn(*map);
    EndAction();
  }
};

class SetActiveWorldmapEncounters final : public WorldMapAction {
 public:
  static void Describe(Engine::ClassDescription<SetActiveWorldmapEncounters>& about) {
    // Names ActionTask as the base, because WorldMapAction has no description of its own.
    about.Base<Engine::ActionTask>()
        .Field<&SetActiveWorldmapEncounters::active_>("Active")
        .Field<&SetActiveWorldmapEncounters::exceptHomebase_>("ExceptHomebase");
  }

 private:
  void ActOn(WorldMapComponent& map) override {
    map.SetActiveEncounters(active_, exceptHomebase_);
    // The other players' figures are held by the profile, not by the map, so they have to be
    // switched separately.
    Profile().People.SetActiveFakePlayers(active_);
  }

  bool active_ = true, exceptHomebase_ = false;
};

class SetPlayerWorldmapPosition final : public WorldMapAction {
 public:
  static void Describe(Engine::ClassDescription<SetPlayerWorldmapPosition>& about) {
    about.Base<Engine::ActionTask>().Field<&SetPlayerWorldmapPosition::position_>("position");
  }

 private:
  // SetPlayerPosition expects world coordinates. On an unturned, unscaled map at (10, 0, 0), the
  // position (0, 1, 0) becomes (10, 1, 0).
  void ActOn(WorldMapComponent& map) override { map.SetPlayerPosition(map.Object().Transform.ToWorld(position_)); }

  Engine::Vector3 position_{0, 0, 0};  // in the map's own coordinates
};

// For the next map that is built.
class SetCurrentWorldMap final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<SetCurrentWorldMap>& about) {
    about.Base<ActionTask>().Field<&SetCurrentWorldMap::worldMapID_>("WorldMapID");
  }

 private:
  // Writes to the profile alone and needs no map, so unlike the actions above it ends at once.
  void OnExecute() override {
    Profile().Map.CurrentWorldmap = MetaData().WorldMap.GetWorldmap(worldMapID_);
    EndAction();
  }

  // Applies when the graph sets no ID.
  std::string worldMapID_ = "Progression";
};

class IsWorldmapReady final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<IsWorldmapReady>& about) { about.Base<ConditionTask>(); }

 private:
  // True as soon as a map is found, whether or not it is set up; the actions above wait for the
  // set-up themselves.
  bool OnCheck() override { return Engine::Scenes::FindFirst<WorldMapComponent>() != nullptr; }
};

// These objects are built when the program starts and tie each class to the name in quotes, which
// is independent of the C++ name.
const Engine::Described<SetActiveWorldmapEncounters> setActiveEncountersClass("Game.SetActiveWorldmapEncounters");
const Engine::Described<SetPlayerWorldmapPosition> setPlayerPositionClass("Game.SetPlayerWorldmapPosition");
const Engine::Described<SetCurrentWorldMap> setCurrentWorldMapClass("Game.SetCurrentWorldMap");
const Engine::Described<IsWorldmapReady> isWorldmapReadyClass("Game.IsWorldmapReady");

}  // namespace
}  // namespace Game
