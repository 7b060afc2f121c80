/*
 * Asks the guide for its next step in many states of the world map, a few of them at home, and
 * checks the answer: the deed as text, the waypoint to touch, or the marker on the screen. A test
 * sets up the profile, places, quests and camera first, then asks, often changes one thing and
 * asks again, so the difference between two answers is what counts. Questions go straight to
 * Steps, Ways or an Itinerary, or else a quest is tracked and the running tutorial is left to show
 * its marker. The fixture plays scripted taps and waits, which give screens and camera time to
 * settle before the next question.
 */
#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/quest_tables.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/screens/map/map_plates.h"
#include "game/tutorial/guide/itinerary.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "guide_fixture.h"

namespace Game {
namespace {

TEST_F(TheGuide, MakesRoomForNewPlacesWhereALandIsFull) {
  OpenMap();
  const auto grove = FindGrove();
  // The grove doesn't meet this wish: though it is known, the first answer is to look round, and
  // the waypoint lies on some other object.
  const Ways::LevelWish lockers{.LeastLevel = 2};
  EXPECT_EQ(Steps::EnterPlaceWith(lockers).Deed, "look round");
  const Waypoint search = Steps::EnterPlaceWith(lockers).At;
  EXPECT_TRUE(search && search.Object != grove->UIPlacement);
  // One place is now the limit and the grove takes it up, so looking round would turn up nothing.
  // The same question then points at the grove itself, since going there is what makes room.
  Cheats().DebugNewNumberOfMaxEncounters = 1;
  EXPECT_EQ(Steps::EnterPlaceWith(lockers).At.Object, grove->UIPlacement);
}

TEST_F(TheGuide, SeesAtHomeThatALandHasNoRoomForNewPlaces) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  FindGrove();
  EXPECT_EQ(Steps::EnterPlaceWith({.LeastLevel = 2}).Deed, "look round");
  Cheats().DebugNewNumberOfMaxEncounters = 1;
  // The wish is the same as before the limit, but with the land full the deed names the place that
  // is in the way.
  EXPECT_EQ(Steps::EnterPlaceWith({.LeastLevel = 2}).Deed, "enter AlderGrove");
}

TEST_F(TheGuide, LeadsToAHarderPlaceWhoIsTiredOfTheEasyOneWhereALandIsFull) {
  OpenEmptyMap();
  FindGrove();
  Find("MillRuins", /*level=*/3);
  Cheats().DebugNewNumberOfMaxEncounters = 1;
  // Each round asks before it notes a visit, so the three answers belong to zero, one and two
  // noted visits. One visit isn't enough to tire him of the grove; after the second the mill of
  // level 3 takes its place.
  for (const char* next : {"enter AlderGrove", "enter AlderGrove", "enter MillRuins"}) {
    EXPECT_EQ(Steps::EnterPlaceWith({}).Deed, next);
    RecentPlaces::NoteVisit("AlderGrove");
  }
}

// At home he is sent out for that, too.
TEST_F(TheGuide, LooksRoundThoughHeCanOnlyWaitForATool) {
  OpenEmptyMap();
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  Profile().Homebase.HQ = Own("Headquarters_5", {9, 9});
  Own("Workbench_1", {2, 2});
  const auto post = std::dynamic_pointer_cast<RodivBuildingInstance>(Own("RecoveryStation_1", {5, 5}));
  post->PreRecoveryInventory->TryAdd(CreateItems(MetaData().GetItemByID("HideCap_01"), 1).front());
  ASSERT_TRUE(post->StartRecovery());
  Find("MillRuins", /*level=*/4);
  // The two questions differ in the resource alone. For wood the guide is content to wait for the
  // station, which is busy with the cap; for iron ore it has something better to do and sends him
  // to look round.
  EXPECT_EQ(Steps::Get(MetaData().Resources.GetResource("Wood")).Deed, "await RecoveryStation");
  EXPECT_EQ(Steps::Get(MetaData().Resources.GetResource("IronOre")).Deed, "look round");
}

// The name of the grove lies over the first point only while the view is on that.
TEST_F(TheGuide, DoesNotTurnTheMapToAndFroBetweenTwoPoints) {
  OpenEmptyMap();
  const Waypoint first = Ways::ToLookFor({});
  const Engine::Vector3 there = first.Object->Transform.Position();
  // The camera's own up axis is used so that the offsets below mean up and down on the screen,
  // whichever way the camera is tilted. Minus four puts the grove just below the first point.
  const Engine::Vector3 north = Engine::Camera::Main()->Object().Transform.Up();
  FindGrove(there - 4.f * north);
  // Turns the view, lets it come to rest and only then asks again, because what covers a point
  // depends on where the camera stands.
  const auto lookTo = [this](Engine::Vector3 position) {
    Views().WorldCameraComponent()->MoveToPositionToLookAt(position);
    Play("wait 1.5");
    return Ways::ToLookFor({});
  };
  const Waypoint second = lookTo(there);
  EXPECT_NE(second, first);
  // From here the first point is free again. Going back to it would turn the view, cover it once
  // more and start the whole round afresh, so the second point has to stay.
  EXPECT_EQ(lookTo(there + 12.f * north), second);
}

TEST_F(TheGuide, MarksALandByItsLabelWhereTheNameOfAPlaceCoversThePointBelow) {
  OpenEmptyMap();
  const MapRegionInstance& land = *Profile().Map.GetMapRegion("Rimeheath");
  // Asked before the grove exists, to learn which point of the map has to be covered.
  const Waypoint before = Ways::ToUnlock(land);
  const Engine::Vector3 point = before.Object->Transform.Position();
  FindGrove(point - 4.f * Engine::Camera::Main()->Object().Transform.Up());
  Views().WorldCameraComponent()->MoveToPositionToLookAt(point);
  Play("wait 1.5");
  EXPECT_TRUE(Ways::ToUnlock(land).Object->GetAbove<MapRegionUI>());
}

TEST_F(TheGuide, LeadsHomeFromTheMapWhereHisQuestCantGoOn) {
  OpenMap();
  Play("tap BackButton\nwait 1");  // the new season
  // This quest is put together by hand instead of being started by the quest manager, so its
  // state, the visibility of its objective and the start of that objective are all set here.
  const auto quest = QuestInstance::Create(*MetaData().Quests.GetQuestData("Repeat_Radios"));
  quest->State = EQuestState::InProgress;
  ObjectiveInstanceData radio;
  radio.ObjectiveType = EObjectiveType::OfferingResources;
  radio.ObjectiveKeyWordID = {"SilentRadio"};
  radio.AmountRequired = 1;
  quest->AddObjective(std::make_shared<ObjectiveInstance>(radio));
  quest->Objectives().front()->IsVisible = true;
  quest->Objectives().front()->StartObjective(0);
  EXPECT_EQ(Itinerary().Next(*quest).Deed, "come home");
  Profile().Outing.SetCurrentEncounter(FindGrove());
  EXPECT_EQ(Itinerary().Next(*quest).Deed, "") << "he is being let in";
}

// He is hurt, and would be sent out as soon as he opens a screen.
TEST_F(TheGuide, LeadsHomeFromTheMapWhateverScreenIsOpen) {
  OpenMap();
  Play("tap BackButton\nwait 1\ntap BackpackButton\nwait for menu:BackpackMenu");
  // The same health at home gives the deed "nothing" in the readiness tests; out on the map it is
  // a reason to return.
  Profile().Outing.PlayerHealthPercent = 0.3f;
  EXPECT_EQ(Steps::GetReadyFor({}).Deed, "come home");
}

// The panel of a place hides the marker on the way home.
TEST_F(TheGuide, LeadsOutOfThePanelOfAPlaceThatIsNoLongerWanted) {
  OpenMap();
  Play("tap BackButton\nwait 1");  // the new season
  FindGrove();
  Quests().ForceStartQuest("Repeat_Radios");
  // The marker follows the tracked quest, so starting the quest alone would not do.
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Repeat_Radios"));
  Play("wait 2\ntap object:AlderGrove\nwait for menu:MapExploreMenu\nwait 3");
  ASSERT_TRUE(Tutorial().Marker());
  // The marker is hung under the control that it marks, so its parent's name tells which one that
  // is.
  EXPECT_EQ(Tutorial().Marker()->Parent()->Name, "CloseButton");
}

// Its panel takes a moment to open.
TEST_F(TheGuide, AsksNobodyToTravelToAPlaceNearby) {
  OpenEmptyMap();
  Profile().Map.WorldMapPosition = FindGrove()->EncounterPosition;
  Play("tap object:AlderGrove");
  // Sixty steps of 1/60 second make one second, looked at frame by frame: a travel button marked
  // for a single frame while the panel opens would slip through a check at the end.
  for (int frame = 0; frame < 60; ++frame) {
    Engine::FrameLoop::Step(1 / 60.0);
    ASSERT_EQ(Ways::ToLookFor({}).Control, "") << frame;
  }
}

TEST_F(TheGuide, LeadsHomeFromTheMapWhereHisQuestOnlyWaits) {
  OpenMap();
  Quests().ForceStartQuest("Repeat_SpareBillhook");
  // One itinerary is kept for all eight rounds, unlike the temporary ones above, so whatever it
  // carries from one question to the next has its effect. The answer of the last second is the one
  // checked.
  Itinerary itinerary;
  Step next;
  for (int second = 0; second < 8; ++second) {
    Play("wait 1");
    next = itinerary.Next(*Quests().GetStartedQuest("Repeat_SpareBillhook"));
  }
  EXPECT_EQ(next.Deed, "come home");
}

TEST_F(TheGuide, TurnsTheMapBackForWhoHasLookedRound) {
  OpenEmptyMap();
  FindGrove();
  Quests().ForceStartQuest("Daily_Scavenger");
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Daily_Scavenger"));
  // Having no marker counts as out of sight. The position is compared with the screen's rectangle
  // directly, without a projection.
  const auto isInSight = [] {
    const Engine::GameObject* marker = Tutorial().Marker();
    return marker &&
           Engine::Rect{{0, 0}, Engine::Screen::Size()}.Contains(Engine::Vector2(marker->Transform.Position()));
  };
  Play("wait 3");
  ASSERT_TRUE(isInSight());
  for (int stroke = 0; stroke < 4; ++stroke) Play("drag 400,450 +500,0");
  // Five seconds after the last stroke the view is still his; by ten the guide has turned it back
  // to the marker.
  Play("wait 5");
  EXPECT_FALSE(isInSight()) << "he looks round";
  Play("wait 5");
  EXPECT_TRUE(isInSight());
}

TEST_F(TheGuide, StaysOutForWhatGrowsThoughTheRestHasToWait) {
  Own("Furnace_2", {16, 9});
  OpenMap();
  Play("tap BackButton\nwait 1");  // the new season
  FindGrove();
  RecentPlaces::NoteVisit("AlderGrove");
  ResourceList cost;
  // Two resources share one cost. That one of them has to wait must not bring him home while the
  // other can be gathered in the grove, even though a visit there has just been noted.
  for (const char* id : {"Powder", "Wood"}) cost.AddResource(MetaData().Resources.GetResource(id), 50);
  EXPECT_EQ(Steps::Pay(cost, /*purpose=*/"").Deed, "enter AlderGrove");
}

}  // namespace
}  // namespace Game
