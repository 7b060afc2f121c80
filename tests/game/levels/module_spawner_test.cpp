/*
 * Tests how ModuleSpawnerComponent picks modules for the slots of a shell, keeps a single rarity
 * chest among them and places the modules of a live event, and how a visual module is loaded. The
 * fixture gives all module types the same bare template, so only the choice and the spawners'
 * populations matter. A test builds a shell with AddShell, awaits Init, then reads modulesSpawned
 * and counts spawners by their EncounterId.
 */
#include <set>

#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/modules/module_spawner_component.h"
#include "game/levels/modules/visual_module_loader_component.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/network/live/live_event.h"
#include "level_fixture.h"

namespace Game {
namespace {

// Three treasure places in every module make a surplus certain: a shell with n modules offers 3n,
// of which one may stay active.
const Engine::Template bareModule("Test/BareModule", [](Engine::GameObject& root) {
  for (int each = 0; each < 3; ++each) {
    root.AddChild("Treasure").Add<EncounterSpawner>().EncounterCategory = EncounterSpawnType::rarityContainer;
  }
  root.AddChild("Guards").Add<EncounterSpawner>().EncounterCategory = EncounterSpawnType::enemy;
});

class Modules : public LevelFixture {
 protected:
  Modules() {
    Data().Encounters.GetEncounter("AlderGrove")->SetShellToLoad("ForestShell");
    for (EncounterTypeData* module : Data().Encounters.GetModulesTypeData()) module->SetTemplate(bareModule.Address());
  }

  // Slots are added in the order of the sizes, which tests rely on when they index GetSlots.
  // Earlier shells stay in the scene, so CountSpawners looks below the newest one only.
  ModuleSpawnerComponent& AddShell(std::vector<std::string> sizes) {
    shell_ = Engine::Scenes::Active().Add("Shell");
    for (const std::string& size : sizes) shell_->AddChild("Slot").Add<ModuleSlotComponent>().Size = size;
    return shell_->AddChild("Spawner").Add<ModuleSpawnerComponent>();
  }

  auto CountSpawners(std::string_view population) const {
    return std::ranges::count(shell_->GetAllBelow<EncounterSpawner>(), population, &EncounterSpawner::EncounterId);
  }

  Engine::Ref<Engine::GameObject> shell_;
};

TEST_F(Modules, EachLevelHasOneRarityChestAndNoModuleTwice) {
  for (int level = 0; level < 10; ++level) {
    auto& spawner = AddShell({"3x3", "3x3", "2x2", "2x2", "2x2", "1x1", "1x1", "1x1", "1x1", "1x1"});
    // Not awaited, so that the second Init overlaps it. If both spawned, a slot would have two
    // children.
    const Engine::Task<> first = spawner.Init();
    Await(spawner.Init());

    std::set<EncounterTypeData*> different;
    for (const auto& [module, slot] : spawner.modulesSpawned) {
      EXPECT_TRUE(different.insert(module).second);
      EXPECT_EQ(slot->Size, module->Size());
      EXPECT_EQ(slot->Type, module->Type());
      EXPECT_EQ(slot->Object().Children().size(), 1u);
      EXPECT_FALSE(module->HasRarityChest());
    }
    EXPECT_EQ(CountSpawners("Strongboxes"), 1);
    // One guard spawner per module and one treasure are left: with 5 modules, 6 of the 20
    // spawners.
    EXPECT_EQ(shell_->GetAllBelow<EncounterSpawner>().size(), different.size() + 1) << "the other treasures are off";
    EXPECT_GE(CountSpawners("ForestEnemies"), 2);
  }
}

TEST_F(Modules, APrescribedLandmarkCountsAndAnInactiveSlotIsTaken) {
  auto& spawner = AddShell({"3x3", "3x3", "2x2"});
  spawner.GetSlots()[0]->Type = EncounterSpawnType::Landmark;
  spawner.GetSlots()[2]->Object().SetActive(false);
  Await(spawner.Init());
  // Of three slots only the landmark gets a module. The other 3x3 stays free because the landmark
  // uses up that share, and the inactive 2x2 counts as occupied.
  ASSERT_EQ(spawner.modulesSpawned.size(), 1u);
  EXPECT_EQ(spawner.modulesSpawned[0].Slot, spawner.GetSlots()[0]);
}

TEST_F(Modules, ThoseOfALiveEventStandWhereItSaysAlsoOffline) {
  const auto event = std::make_shared<LiveEvent>();
  auto& entries = event->EncounterCustomData.emplace().Modules;
  entries.resize(2);
  entries[0].ID = "Lost";
  // No template has this address; the entry must be passed over without keeping the next one from
  // being placed.
  entries[0].Template = "Test/NoSuchModule";
  entries[1].ID = "Camp";
  entries[1].Template = bareModule.Address();
  entries[1].EncounterPopulation = "Raiders";
  entries[1].Position = {3, 0, 4};
  auto& spawner = AddShell({"2x2"});
  Await(spawner.Init(event));
  EXPECT_TRUE(spawner.Spawned && spawner.GetSlots().empty());
  EXPECT_EQ(shell_->FindChild("Camp")->Transform.Position(), Engine::Vector3(3, 0, 4));
  EXPECT_EQ(CountSpawners("Raiders"), 1);
}

TEST_F(Modules, ThoseWithAMinimumAreDrawnFirst) {
  std::vector<EncounterDifficulty> order;
  const MinMaxIntList population("difficulty2:0_2,Difficulty1:1_2,epic:0_0,difficulty3:2_2");
  for (const auto& props : ModuleSpawnerComponent::LoadProps(population)) order.push_back(props.Difficulty);
  using enum EncounterDifficulty;
  // The order follows the falling minimum: 2, 1, 0. The entry whose maximum is 0 is dropped, and
  // names match whatever their case.
  EXPECT_EQ(order, (std::vector{difficulty3, difficulty1, difficulty2}));
  EXPECT_THROW(ModuleSpawnerComponent::LoadProps(MinMaxIntList("dreadful:1")), std::invalid_argument);
}

TEST_F(Modules, AreDrawnByWeight) {
  std::array<int, 3> drawn{};
  for (int draw = 0; draw < 4000; ++draw) ++drawn[ModuleSpawnerComponent::GetRandomWeightedIndex(std::array{1, 0, 3})];
  // Weights 1, 0 and 3 give the first index a quarter of 4000 draws. The margin of 200 is about
  // seven standard deviations, so chance hardly ever breaks it.
  EXPECT_NEAR(drawn[0], 1000, 200);
  EXPECT_EQ(drawn[1], 0);
  // With no weight at all the draw ends on the last index instead of failing.
  EXPECT_EQ(ModuleSpawnerComponent::GetRandomWeightedIndex(std::array{0, 0, 0}), 2u);
}

TEST_F(Modules, AVisualIsBuiltOnceAtATimeAndAlsoAfterAFailure) {
  auto& loader = Engine::Scenes::Active().Add("Module").Add<VisualModuleLoaderComponent>();
  loader.prefabName = "Modules/Nowhere";
  // The failed load has to finish and leave the loader free, or the rounds below would build
  // nothing.
  Await(loader.CreateVisualModule());
  loader.prefabName = bareModule.Address();
  for (int round = 0; round < 2; ++round) {
    // Two overlapping calls per round, and a second round over an existing visual, must still end
    // with one child.
    Await(Engine::WhenAll({loader.CreateVisualModule(), loader.CreateVisualModule()}));
    RunFrames(1);
    EXPECT_EQ(loader.Object().Children().size(), 1u);
  }
}

}  // namespace
}  // namespace Game
