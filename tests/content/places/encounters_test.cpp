/*
 * Starts the shipped encounters with known seeds, waits for each level and has an inspector search
 * it for what a player could not reach or find. The inspector answers with sentences, and an empty
 * list means that the level can be played. It first gathers footholds, which are the player's
 * position and the far ends of the passages that can be reached, and later asks for paths from
 * these. A second fixture instantiates module templates on their own and compares their size and
 * spawn places with their table rows.
 */
#include "content/places/modules/module.h"
#include "engine/assets/catalogue.h"
#include "engine/base/random.h"
#include "engine/navigation/navigation.h"
#include "game/characters/character/character_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/random/game_random.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/exits/teleport_box.h"
#include "game/levels/game_manager.h"
#include "game/levels/interaction/teleport_interactable_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/levels/modules/module_spawner_component.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "scripted_game.h"
#include "shipped_game.h"

namespace Game {
namespace {

using Engine::Navigation;
using Engine::Scenes;
using Engine::Vector3;

// Walks through the level that is loaded, and notes what a player could not do there.
class LevelInspector {
 public:
  std::vector<std::string> Complaints;

  LevelInspector() {
    // This has to come first: the searches for spawn points, targets and exits start from the
    // footholds it finds.
    FollowPassages();
    InspectModules();
    InspectSpawnPoints();
    InspectTargets();
    InspectExits();
    InspectMaterials();
  }

 private:
  void Complain(const Engine::GameObject& about, std::string_view what) {
    std::string path = about.Name;
    // The names above are put in front up to, but without, "Slots". An object "Guard" in "Pack" in
    // a module "Camp" below "Slots" is reported as "Camp/Pack/Guard".
    for (const auto* above = about.Parent(); above && above->Name != "Slots"; above = above->Parent()) {
      path = above->Name + "/" + path;
    }
    Complaints.push_back(Engine::Format("{0} at {1} {2}", path, about.Transform.Position(), what));
  }

  // One foothold with a good path is enough. A goal that is more than 1 above or below, or more
  // than 65 away from, each foothold counts as unreached without any search.
  bool LeadsNear(Vector3 goal, float reach) const {
    return std::ranges::any_of(footholds_, [&](Vector3 foothold) {
      if (std::abs(foothold.y - goal.y) > 1 || distance(foothold, goal) > 65) return false;  // a failing search is dear
      const Engine::NavigationPath path = Navigation::FindPath(foothold, goal);
      // A path may stop short of its goal, so its last corner has to be measured too.
      return !path.Corners.empty() && distance(path.Corners.back(), goal) <= reach;
    });
  }
  // The nearest side of a thing may be the one that is walled in.
  bool LeadsTo(Vector3 goal, float reach) const {
    const Vector3 sides[] = {{0, 0, 0}, -Engine::forward, Engine::right, -Engine::right, Engine::forward};
    // The middle is tried with the full reach, and each side from a point 0.7 of it away with the
    // remaining 0.4. For a reach of 1.6 that means 1.12 to the side and 0.64 around that point.
    return std::ranges::any_of(
        sides, [&](Vector3 side) { return LeadsNear(goal + side * reach * 0.7f, reach * (1 - 0.6f * length(side))); });
  }

  void FollowPassages() {
    footholds_ = {ActionLevel().mc->Position()};
    for (const auto* passage : Scenes::FindAll<TeleportInteractableComponent>()) {  // the way in comes first
      if (!LeadsNear(passage->startPosition->Transform.Position(), 0.5f)) {
        Complain(passage->Object(), "is a passage that no path reaches");
      } else {
        // The far end counts from the next passage on, so a passage must be listed after the one
        // that leads to it.
        footholds_.push_back(passage->endPosition->Transform.Position());
      }
    }
  }

  void InspectModules() {
    for (const auto* spawner : Scenes::FindAll<ModuleSpawnerComponent>()) {
      if (spawner->modulesSpawned.size() < 3) Complain(spawner->Object(), "has placed fewer than three modules");
      for (const auto& [module, slot] : spawner->modulesSpawned) {
        // A module counts as placed when it has a slot with at least one encounter spawner below
        // it.
        if (!slot || !slot->Object().GetBelow<EncounterSpawner>()) Complain(spawner->Object(), "lacks " + module->ID());
      }
    }
  }

  void InspectSpawnPoints() {
    for (const auto& place : PlayerPartySpawnerComponent::FindAvailableSpawnPositions()->Children()) {
      if (!LeadsNear(place->Transform.Position(), 0.3f)) Complain(*place, "puts a player into a wall");
    }
    for (const auto* spawner : Scenes::FindAll<EncounterSpawner>()) {
      // A spawner with a trigger condition may not have spawned yet, so its empty places are no
      // reason to complain.
      const bool isWaiting = spawner->TriggerCondition != EncounterSpawner::Condition::None;
      for (const auto& place : spawner->Object().Children()) {
        const bool drewBlank = place->Name.ends_with("Nothing to spawn");
        if (place->Children().empty() && !drewBlank && !isWaiting)
          Complain(*place, "lacks the template of what it drew");
        // Only enemies need ground to walk on; the places of other categories aren't searched for
        // paths.
        if (spawner->EncounterCategory != EncounterSpawnType::enemy) continue;
        if (!LeadsNear(place->Transform.Position(), 0.3f)) Complain(*place, "puts an enemy into a wall");
      }
      for (const auto& round : spawner->Paths) {
        // Of each round only the last way point is looked at.
        const Engine::GameObject& turn = *round.WayPoints.back();
        if (!LeadsNear(turn.Transform.Position(), 0.5f)) Complain(turn, "sends a guard into a wall");
      }
    }
  }

  void InspectTargets() {
    constexpr float armsLength = 1.6f;
    for (const auto* target : Scenes::FindAll<TargetableComponent>()) {
      // Characters are left out here, as the places where players and enemies start are inspected
      // separately.
      if (target->Object().GetAbove<CharacterComponent>()) continue;
      if (!LeadsTo(target->Object().Transform.Position(), armsLength)) Complain(target->Object(), "is out of reach");
    }
  }

  void InspectExits() {
    const auto exits = Scenes::FindAll<TeleportBox>();
    if (exits.empty()) Complaints.emplace_back("There is no exit");
    for (const auto* exit : exits) {
      // The height is set to 0, because the middle of a tall box could be more than 1 above a
      // foothold and would then be refused without a search.
      const Vector3 middle = exit->Object().Transform.Position() * Vector3(1, 0, 1);
      if (!LeadsNear(middle, 0.5f)) Complain(exit->Object(), "is an exit that no path reaches");
    }
  }

  // The map has promised them.
  void InspectMaterials() {
    // The chance is ignored: even an unlikely resource must lie in some loot of this level.
    // Materials of other types are passed over.
    for (const auto& [material, chance] : Profile().Outing.CurrentEncounter()->Data()->PotentialLoots()) {
      const auto yieldsIt = [material](const LootComponent* source) {
        return source->LootItems() && source->LootItems()->Quantity(material) > 0;
      };
      const bool isGathered = material->ItemType() == EItemType::Resource;
      if (isGathered && std::ranges::none_of(Scenes::FindAll<LootComponent>(), yieldsIt)) {
        Complaints.push_back("There is no " + material->ID());
      }
    }
  }

  std::vector<Vector3> footholds_;  // the start, and where passages lead
};

class EveryEncounter : public ScriptedGame, public testing::WithParamInterface<BiomeType> {
 protected:
  EveryEncounter() {
    LogIn();
    Cheats().IgnoreCost = true;
    Quality().SetQuality(QualityLevel::VERY_LOW);  // without foliage, which is in nobody's way
  }

  static void RaiseHearthHall() {
    // The same instance goes into both HQ and the list of buildings.
    Profile().Homebase.HQ =
        HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>("Headquarters_1"), {0, 0});
    Profile().Homebase.HQ->SetRevealed(true);
    Profile().Homebase.Buildings.push_back(Profile().Homebase.HQ);
  }

  static std::vector<std::string> ComplaintsAbout(EncounterData& record, int level, uint64_t seed) {
    // Both sources of chance are seeded before the encounter is created, so that a layout that
    // fails can be had again with its seed.
    Engine::Random::Shared() = Engine::Random(seed);
    GameRandom::NonDeterministic() = GameRandom(static_cast<int>(seed));
    const auto encounter = Profile().Places.CreateEncounter(record);
    encounter->Level = level;
    encounter->RegionID.clear();  // which may still be locked
    // Failures are returned as text, since gtest's ASSERT macros can't be used in a function that
    // returns a value.
    if (!Await(Profile().Routes.StartEncounter(encounter))) return {"It doesn't start"};
    AwaitArrival();
    if (!FindActionLevel() || !ActionLevel().IsReady()) return {"It never gets ready"};
    return LevelInspector().Complaints;
  }
};

// Easy and hard levels between them draw from all modules.
TEST_P(EveryEncounter, CanBePlayedHoweverItsModulesFall) {
  // The seed counts on across records and levels, so each run of a biome gets its own. Another
  // record in the table shifts the seeds of those after it.
  uint64_t seed = 0;
  for (EncounterData* record : MetaData().Encounters.GetEncounters()) {
    if (record->Biome() != GetParam() || record->EncounterType() == EncounterType::baseDefense) continue;
    const bool isFirstOfAll = record->MaximumPlayerLevel() == 1;
    // The hall is raised before the first record that isn't for level 1 alone, and then stays for
    // the rest of this test.
    if (!isFirstOfAll && !Profile().Homebase.HQ) RaiseHearthHall();
    for (const int level : {1, 5}) {
      EXPECT_EQ(Engine::Join(ComplaintsAbout(*record, level, ++seed), "\n"), "") << record->ID() << ", level " << level;
      // Records for the first level, and those without a shell to load, are played at level 1
      // only.
      if (isFirstOfAll || record->ShellToLoad().empty()) break;
    }
  }
}
INSTANTIATE_TEST_SUITE_P(Shipped, EveryEncounter,
                         testing::Values(BiomeType::Forest, BiomeType::Tundra, BiomeType::Swamp, BiomeType::Desert),
                         [](const auto& info) { return ToText(info.param); });

class ShippedModules : public ShippedGame {};

TEST_F(ShippedModules, HaveTheSizeAndThePlacesThatTheirRowsCountOn) {
  for (const EncounterTypeData* row : Data().Encounters.GetModulesTypeData()) {
    SCOPED_TRACE(row->ID());
    const auto from = Engine::Catalogue::Find<Engine::Template>(row->Template().stringValue);
    ASSERT_TRUE(from);
    Engine::GameObject& module = Engine::Instantiate(*from);
    // A missing spawner counts as 0 places, the same as an empty one.
    const auto places = [&](std::string_view spawner) {
      return module.FindChild(spawner) ? module.FindChild(spawner)->Children().size() : 0;
    };
    // Only x is measured and stands for both sides: a width of two units must match a row that
    // says "2x2".
    EXPECT_EQ(Engine::Format("{0}x{0}", module.Get<ModuleSizeComponent>()->currentSize.x / Places::moduleUnit),
              row->Size());
    EXPECT_EQ(std::pair(places("Trees"), places("Rocks")), (std::pair<size_t, size_t>(3, 2)));
    // The product is above 0 only if guards, pack and boxes all have places, which is what tells
    // other modules from a filler.
    EXPECT_EQ(places("Guards") * places("Pack") * places("Boxes") > 0, row->Type() != EncounterSpawnType::Filler);
    EXPECT_EQ(places("Treasure") > 0, row->Type() == EncounterSpawnType::Landmark);
    Engine::DestroyNow(module);
  }
}

}  // namespace
}  // namespace Game
