// Where is he led while time passes?
#include "game/tutorial/guide/itinerary.h"

#include "engine/scene/frame_loop.h"
#include "game/core/owned_things.h"
#include "settler.h"

namespace Game {
namespace {

// With a story that leads to an old mill, and woods nearby.
class Traveller : public Settler {
 protected:
  Traveller() {
    Wear({"Billhook_03"});
    Know("AlderGrove", 1);
    Know("OldMill", 1);
    story_ = Follow("Story01_Rimeheath", EObjectiveType::EncounterStarted, {"OldMill"});
  }
  std::string DeedAfter(double seconds) {
    constexpr double look = 0.5;
    Step next;
    for (double passed = 0; passed < seconds; passed += look) {
      Engine::FrameLoop::Step(look);
      next = itinerary_.Next(*story_);
    }
    return next.Deed;
  }

  Quest story_;
  Itinerary itinerary_;
};

TEST_F(Traveller, IsLedToSomethingElseWhereNothingComesOfHisQuest) {
  EXPECT_EQ(DeedAfter(150), "enter OldMill");
  EXPECT_EQ(DeedAfter(60), "enter AlderGrove");
  EXPECT_EQ(DeedAfter(660), "enter OldMill");
}

TEST_F(Traveller, StaysWithHisQuestWhileHeGetsOn) {
  for (int minute = 0; minute < 6; ++minute) {
    Have({{"Stone", 1}});
    EXPECT_EQ(DeedAfter(60), "enter OldMill");
  }
}

TEST_F(Traveller, HasTimeForErrandsWhereHisQuestCantGoOn) {
  story_ = Follow("Repeat_Radios", EObjectiveType::OfferingResources, {"SilentRadio"});
  EXPECT_EQ(DeedAfter(1), "");
  EXPECT_EQ(DeedAfter(10), "enter OldMill");
}

TEST_F(Traveller, DoesErrandsWhileHisSecondHallIsBuilt) {
  Profile().Homebase.Buildings.clear();
  Own("Headquarters_1");
  BeginToRaiseTheLast();
  story_ = Follow("Onboarding02_UpgradeGrimoireLevel2", EObjectiveType::BuildingAtLevel, {"Headquarters"}, 2);
  EXPECT_EQ(DeedAfter(1), "enter OldMill");
}

}  // namespace
}  // namespace Game
