// Where is he led while time passes?
#include "game/tutorial/guide/itinerary.h"

#include "engine/scene/frame_loop.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/tutorial/guide/dead_ends.h"
#include "settler.h"

namespace Game {
namespace {

// With a story that leads to an old mill, and woods nearby.
class Traveller : public Settler {
 protected:
  // AlderGrove is made known first and so lies nearer than OldMill (0.1 against 0.2 on the map).
  // When the tests then hear "enter OldMill", it is the story that leads there and not the shorter
  // way.
  Traveller() {
    Wear({"Billhook_03"});
    Know("AlderGrove", 1);
    Know("OldMill", 1);
    story_ = Follow("Story01_Rimeheath", EObjectiveType::EncounterStarted, {"OldMill"});
  }
  // Lets time pass in frames of half a second, asks the itinerary after each one and keeps the
  // last answer. DeedAfter(1) thus asks twice and DeedAfter(10) twenty times, which matters
  // because itinerary_ remembers between calls. At 0 seconds nothing is asked and the deed is that
  // of an empty Step.
  std::string DeedAfter(double seconds) {
    constexpr double look = 0.5;
    Step next;
    for (double passed = 0; passed < seconds; passed += look) {
      Engine::FrameLoop::Step(look);
      next = itinerary_.Next(*story_);
    }
    return next.Deed;
  }

  // Asks once and notes the same step for every touch. With no scene there is nothing to point at,
  // so the step gets a waypoint over the global object.
  void TouchWhatIsMarked(int times) {
    Step next = itinerary_.Next(*story_);
    next.At = Waypoint::Over(global_.Get(), 0);
    for (int touch = 0; touch < times; ++touch) DeadEnds::NoteTouch(next);
  }
  // The two flags are set together, so he is either at home or on the map.
  static void LookAtMap(bool isOpen) {
    Profile().Map.IsInHomebase = !isOpen;
    Profile().Map.IsInWorldMap = isOpen;
  }
  // Goes by way of the map, as a player would, and lets the itinerary look for five seconds on the
  // map and five more at the place. The place must have been made known before.
  void GoTo(const char* place) {
    LookAtMap(true);
    DeedAfter(5);
    Profile().Outing.SetCurrentEncounter(PlaceCalled(place));
    DeedAfter(5);
  }
  // The way back in reverse: out of the place, over the map, then home. The last second gives the
  // itinerary two looks at home before a test asks DeadEnds.
  void ComeBack() {
    Profile().Outing.SetCurrentEncounter(nullptr);
    DeedAfter(5);
    LookAtMap(false);
    DeedAfter(1);
  }

  // The quest that the itinerary is asked about. Giving it another one leaves the earlier quest in
  // the Grimoire, where it can still supply errands.
  Quest story_;
  Itinerary itinerary_;
};

// Twenty touches without any gain turn him away from OldMill to the other place he knows. Eleven
// minutes later he is sent to OldMill again, so the dead end doesn't last.
TEST_F(Traveller, IsLedToSomethingElseWhereNothingComesOfHisTouches) {
  EXPECT_EQ(DeedAfter(1), "enter OldMill");
  TouchWhatIsMarked(20);
  EXPECT_EQ(DeedAfter(10), "enter AlderGrove");
  EXPECT_EQ(DeedAfter(660), "enter OldMill");
}

// Time alone, here twenty minutes, makes no dead end. The ten rounds also add up to twenty
// touches, as many as turned him away in the test before, but a new Stone in each round counts as
// getting on.
TEST_F(Traveller, StaysWithHisQuestWhileHeRestsOrGetsOn) {
  EXPECT_EQ(DeedAfter(1200), "enter OldMill");
  for (int time = 0; time < 10; ++time) {
    Have({{"Stone", 1}});
    TouchWhatIsMarked(2);
    EXPECT_EQ(DeedAfter(1), "enter OldMill");
  }
}

// The step stays the same for eight touches, yet the list of lost things gets shorter between
// them. Each touch is noted before its item is destroyed, so the next one finds a change.
TEST_F(Traveller, TellsHisScoutsOfOneLostThingAfterAnother) {
  const Step telling = Step::Go("send scouts", "", Waypoint::Over(global_.Get(), 0));
  for (int thing = 0; thing < 8; ++thing) Lose("Billhook_01");
  const auto lost = Profile().Inventories.lostInventory;
  for (; !lost->GetAllItems().empty(); lost->DestroyItem(lost->GetAllItems().front())) DeadEnds::NoteTouch(telling);
  EXPECT_FALSE(DeadEnds::Has(telling));
}

// The errand comes from the first story, which is still in progress beside the radios. Opening the
// map five times without entering any place must not count as having tried it.
TEST_F(Traveller, StaysWithHisErrandThoughHeOnlyLooksAtTheMap) {
  story_ = Follow("Repeat_Radios", EObjectiveType::OfferingResources, {"SilentRadio"});
  const std::string errand = DeedAfter(10);
  for (int time = 0; time < 5; ++time) {
    LookAtMap(true);
    DeedAfter(5);
    LookAtMap(false);
    EXPECT_EQ(DeedAfter(70), errand);
  }
}

// The rounds are a touch at the wrong place, a visit to the right one without a touch, and a touch
// at the right one. Only the last expects a dead end, so no round has to start with one left over.
TEST_F(Traveller, StaysWithHisErrandUnlessHeHasTriedItWhereHeWasSent) {
  story_ = Follow("Repeat_Radios", EObjectiveType::OfferingResources, {"SilentRadio"});
  for (const auto& [place, triesIt] : {std::pair("AlderGrove", true), {"OldMill", false}, {"OldMill", true}}) {
    itinerary_ = {};  // else he would soon be tired of it
    ASSERT_EQ(DeedAfter(10), "enter OldMill");
    GoTo(place);
    if (triesIt) TouchWhatIsMarked(1);
    ComeBack();
    EXPECT_EQ(DeadEnds::Has("Story01_Rimeheath"), triesIt && place == std::string("OldMill"));
  }
}

// His hall takes bricks, and those a furnace.
TEST_F(Traveller, StaysWithAnErrandThatHasBroughtSomeOfWhatItTakesFirst) {
  // This clears the buildings before it sets hall 2, which makes Headquarters_3 the next one.
  LiveAtHall(2);
  Have({{"Plank", 38}, {"Food", 200}});
  story_->State = EQuestState::Completed;
  story_ = Follow("Repeat_Radios", EObjectiveType::OfferingResources, {"SilentRadio"});
  // With 20 stones brought from the grove the errand goes on, though stones are only the first
  // step towards bricks. A second outing that adds 0 makes it a dead end.
  for (const int stones : {20, 0}) {
    itinerary_ = {};
    ASSERT_EQ(DeedAfter(10), "enter AlderGrove");
    GoTo("AlderGrove");
    Have({{"Stone", stones}});
    TouchWhatIsMarked(1);
    ComeBack();
    EXPECT_EQ(DeadEnds::Has("Headquarters_3"), stones == 0);
  }
}

// The flax that he was sent for is gone by the time he is there.
TEST_F(Traveller, StaysWithAnErrandForBandagesThatHeMakesOnHisWayHome) {
  Own("Workbench_1");
  Know("TollBridge", 3, "Rimeheath");
  story_->State = EQuestState::Completed;
  // The returned quest isn't kept, as the Grimoire holds it already. It is there to supply the
  // errand, while story_ becomes the radios.
  Follow("Story02_Sunkenmere", EObjectiveType::EncounterStarted, {"TollBridge"});
  story_ = Follow("Repeat_Radios", EObjectiveType::OfferingResources, {"SilentRadio"});
  for (const std::string harvest : {"Fibre", "Resin"}) {
    itinerary_ = {};
    ASSERT_EQ(DeedAfter(10), "enter AlderGrove");
    GoTo("AlderGrove");
    Have({{harvest.c_str(), 20}});
    TouchWhatIsMarked(1);
    Profile().Outing.SetCurrentEncounter(nullptr);
    DeedAfter(5);
    // The backpack is emptied on the map, before he is home, as if the harvest had been used up on
    // the way. What he gained must therefore have been noticed earlier: Fibre keeps the errand
    // open, Resin does not.
    Profile().Inventories.GetBackpackResources()->Empty();
    ComeBack();
    EXPECT_EQ(DeadEnds::Has("Story02_Sunkenmere"), harvest == "Resin");
  }
}

// For the first second there is no deed at all. The errand is offered only after the quest has
// been stuck for a while, here within the next ten seconds.
TEST_F(Traveller, HasTimeForErrandsWhereHisQuestCantGoOn) {
  story_ = Follow("Repeat_Radios", EObjectiveType::OfferingResources, {"SilentRadio"});
  EXPECT_EQ(DeedAfter(1), "");
  EXPECT_EQ(DeedAfter(10), "enter OldMill");
}

// Whoever is left without a weapon can do none.
TEST_F(Traveller, HearsWhatErrandsWaitFor) {
  Profile().Inventories.GetPlayerEquippedInventoryWeapons()->Empty();
  Own("Gunsmith_1");
  Have({{"Wood", 3}, {"Stone", 2}});
  // The upgrade is asserted to start, so the Gunsmith and the materials have to be there first.
  // Nobody finishes it, which leaves something to await.
  HaveBettered("Longbow_01");
  story_->State = EQuestState::Completed;
  story_ = Follow("Evenings", EObjectiveType::QuestCompleted, {"Repeatable", "Daily"}, 30);
  EXPECT_EQ(DeedAfter(10), "await Gunsmith");
}

// Both quests are followed before the first round begins, so each is asked about while the other
// is in the Grimoire too. The title appears in the reason only for the one that gets nowhere.
TEST_F(Traveller, HearsThatAQuestGetsNowhereUnlessItOnlyWaits) {
  for (const auto& [quest, getsNowhere] :
       {std::pair(Follow("Repeat_Radios", EObjectiveType::OfferingResources, {"SilentRadio"}), true),
        {Follow("Repeat_SpareBillhook", EObjectiveType::DeathAmount, {}), false}}) {
    story_ = quest;
    DeedAfter(10);
    const std::string title = LocalizationManager::Localize(quest->Data()->Title());
    EXPECT_EQ(itinerary_.Next(*quest).Reason.find(title) != std::string::npos, getsNowhere) << title;
  }
}

TEST_F(Traveller, HasTimeForHisFirstQuestsThoughHeTracksOneThatOnlyWaits) {
  Profile().Homebase.Buildings.clear();
  Own("Headquarters_1");
  story_ = Follow("Repeat_SpareBillhook", EObjectiveType::DeathAmount, {});
  EXPECT_EQ(DeedAfter(10), "enter OldMill");
}

TEST_F(Traveller, LoadsHisFurnaceForHisNextHallBeforeHeGoesOut) {
  LiveAtHall(3);
  Own("Furnace_1");
  Have({{"Stone", 12}});
  EXPECT_EQ(DeedAfter(1), "make Brick");
  // Begin works on the building owned last, which is the furnace. Once it is loaded, nothing keeps
  // him from his quest.
  Begin("Furnace1_Brick");
  EXPECT_EQ(DeedAfter(1), "enter OldMill");
}

// The followed quest wants hall 2, which is already being built, so the older story fills the
// time.
TEST_F(Traveller, DoesErrandsWhileHisSecondHallIsBuilt) {
  Profile().Homebase.Buildings.clear();
  Own("Headquarters_1");
  BeginToRaiseTheLast();
  story_ = Follow("Onboarding02_UpgradeGrimoireLevel2", EObjectiveType::BuildingAtLevel, {"Headquarters"}, 2);
  EXPECT_EQ(DeedAfter(1), "enter OldMill");
}

}  // namespace
}  // namespace Game
