// Who lacks one thing for another, and that for the first
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/json/json.h"
#include "game/network/live/net_live_content.h"
#include "game/profile/cheat_flags.h"
#include "guide_fixture.h"
#include "settler.h"

namespace Game {
namespace {

// Makes settlers by chance, so that the guide meets mixtures of buildings, tools and stores that
// nobody would think of writing down.
class AnySettler : public Settler {
 protected:
  void ChangeHisStores() {
    // The backpack and the stash are both emptied first, so no stock carries over from an earlier
    // life.
    for (const auto& inventories : {Profile().Inventories.Backpack, Profile().Inventories.Stash}) {
      for (const auto& inventory : inventories) inventory->Empty();
    }
    for (const char* material : {"Wood", "Stone", "Fibre", "IronOre", "Plank", "IronBar", "Brick"}) {
      if (IsSo()) Have({{material, 1}});
    }
    if (IsSo()) TakeAllRoomForMaterialsWith("Hide");
  }
  void ChangeHisBaseAndTools() {
    LiveAtHall(chance_.Range(2, 6));
    for (const char* kind : {"Stash", "Workbench", "Sawpit", "Furnace", "Gunsmith"}) {
      // A level of 0 stands for having no such building, and nothing is added then.
      if (const int level = chance_.Range(0, 3)) Own(Engine::Format("{0}_{1}", kind, level).c_str());
    }
    for (const char* thing : {"HealthPack_01", "Axe_01", "Pickaxe_01"}) {
      if (!Profile().Inventories.HasItemInBackpack(thing) && IsSo()) Carry(thing);
    }
  }

 private:
  bool IsSo() { return chance_.Range(0, 2) == 0; }

  // The fixed seed gives the same lives in the same order in each run, so a failure can be
  // repeated.
  Engine::Random chance_{1};
};

// An event may ask for a bow where all wood is.
TEST_F(TheGuide, GivesUpABowWhoseWoodGrowsOnlyWhereOneIsAskedFor) {
  OpenEmptyMap();
  const auto grove = FindGrove();
  Own("Workbench_1", {2, 2});
  Cheats().DebugNewNumberOfMaxEncounters = 1;
  // The answer has to be in place before the events are fetched, and Settle lets it arrive before
  // the guide is asked.
  server_.AnswerWith("fetchEvents", {.Result = {{"response", {{"Data", {{"x", Engine::ParseJson(R"({"Events": [
    {"ID": "Hunt", "EncounterID": "AlderGrove", "Enabled": true, "Requirements": {"LevelRange": [1, 5], "Items": [
      {"Rule": "MustHave", "Level": 1, "Category": "Weapon", "SubCategory": "Longbow"}]}}]})")}}}}}}});
  Net().LiveContent.FetchEvents();
  Settle();
  EXPECT_EQ(Steps::Enter(grove).Deed, "come home");
}

// From there he would be sent out again.
TEST_F(TheGuide, CallsNobodyHomeForWhatHeCantGetThereEither) {
  OpenEmptyMap();
  ResourceList saltpetre;
  saltpetre.AddResource(MetaData().Resources.GetResource("Saltpetre"), 1);
  // Impossible is the honest answer here: calling him home would be no help, since he can't get
  // saltpetre there either.
  EXPECT_EQ(Steps::Pay(saltpetre, /*purpose=*/"").Is, Step::Case::Impossible);
}

// Else he would ask himself in a circle until the stack ends.
TEST_F(AnySettler, GetsAnAnswer) {
  Wear({"Billhook_03"});
  const Place quarry = Know("IceQuarry", 3, "Rimeheath");
  for (int life = 0; life < 1000; ++life) {
    // The stores change in every twentieth life, 50 times in 1000, while the base and tools change
    // in each. One set of stores is thus tried with many bases.
    if (life % 20 == 0) ChangeHisStores();
    ChangeHisBaseAndTools();
    // A deed or "impossible" will both do. What counts is that an answer comes back at all, and
    // that it isn't "nothing" for a place he has yet to enter.
    EXPECT_NE(Steps::Enter(quarry).Is, Step::Case::Nothing);
  }
}

}  // namespace
}  // namespace Game
