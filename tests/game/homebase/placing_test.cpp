/*
 * Checks how buildings are previewed, moved, turned, paid for, cancelled and revealed in the two
 * bases, home_ and defences_. A test stands buildings in the profile, calls Load() to have them
 * spawned, and then works through facade_ or through taps and holds on the ground. Previews and
 * confirmed buildings appear some frames after the call, so frames are stepped before the results
 * are read. The checks compare the stored building (GridPosition, Rotation), the object in the
 * scene and the resources left, because a move changes the object at once but the stored data only
 * when it is confirmed.
 */
#include "base_fixture.h"
#include "engine/render/renderers/outline.h"
#include "game/characters/structures/non_living_component.h"
#include "game/homebase/buildings/building_hint_component.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "log_lines.h"
#include "online_fixture.h"

namespace Game {
namespace {

class Placing : public BaseFixture {
 protected:
  Placing() {
    Stand("Headquarters_1", {9, 12});
    Give(backpack, ResourceList("Wood:60,Stone:40"));
  }

  // Starts a preview and returns its building as heard from PreviewStarted. The handler writes to
  // a local variable, so it has to be cleared before the method returns. The preview must have
  // begun within the two frames, as the result is dereferenced unchecked; a test that expects none
  // calls StartPreview() itself.
  BuildingComponent& Preview(const std::string& id) {
    Engine::Ref<BuildingComponent> preview;
    facade_->PreviewStarted.Subscribe(
        *facade_, [&](Engine::GameObject& object, auto) { preview = object.Get<BuildingComponent>(); });
    facade_->StartPreview(*Plan(id));
    Frames(2);
    facade_->PreviewStarted.Clear();
    return *preview;
  }
  void Confirm(const std::string& id) {
    facade_->ConfirmPlacement(*Plan(id));
    Frames(8);
  }
  // Rounded, so that a heading reached by rotation can be compared exactly with an axis such as
  // Engine::right.
  static Vector3 HeadingOfModel(const Building& building) {
    return glm::round(ObjectOf(building).BuildingVisual->Transform.Forward());
  }
};

TEST_F(Placing, EachBaseShowsItsOwnBuildings) {
  const Building well = Stand("Well_1", {3, 4}, 90), tower = Stand("Watchtower_1", {8, 8}, 90);
  const Building lost = Stand("Bench_1", {70, 70});
  well->SetRevealed(false);
  Load();

  // The headquarters, the well and the bench. The tower belongs to defences_, and the bench counts
  // although cell (70, 70) lies off the grid and its object stays at the origin.
  EXPECT_EQ(home_->Buildings().size(), 3);
  EXPECT_EQ(PositionOf(well), MiddleOf({3, 4}));
  // The rotation of 90 turns the model alone; the object that carries it stays unturned.
  EXPECT_EQ(ObjectOf(well).Object().Transform.Rotation(), Engine::noRotation);
  EXPECT_EQ(HeadingOfModel(well), Engine::right);
  EXPECT_TRUE(ObjectOf(well).BuildingConstruction->IsActive());
  EXPECT_EQ(PositionOf(lost), Vector3(0));
  ASSERT_EQ(defences_->Buildings().size(), 1);
  EXPECT_LT(glm::distance(PositionOf(tower), Homebase::defencePlace + MiddleOf({8, 8})), 1e-3f);
}

TEST_F(Placing, ATowerShowsItsRangeWhileItIsMovedButNotInABattle) {
  const Building building = Stand("Watchtower_1", {8, 8});
  Load();
  auto& tower = *ObjectOf(building).Object().GetBelow<NonLivingComponent>();
  // The ring's radius, from its right edge to the tower's middle, or 0 if there is no renderer to
  // be found. The frame lets a change made just before take effect.
  const auto shownReach = [&] {
    Frames(1);
    const auto* ring = tower.zoneVisual->GetBelow<Engine::MeshRenderer>();
    return ring ? std::round(ring->Bounds().max.x - tower.Position().x) : 0;
  };
  EXPECT_EQ(shownReach(), 0);
  defences_->StartEditMode(ObjectOf(building));
  EXPECT_EQ(shownReach(), building->Data()->Range());
  EXPECT_GT(ObjectOf(building).RootOutline->OutlineWidth(), 0) << "it is aimed at by raiders only";
  tower.HideZone();
  EXPECT_EQ(shownReach(), 0);
}

TEST_F(Placing, TheHallKeepsItsDoorFree) {
  Stand("Well_1", {11, 12});
  Load();
  // The well fills columns 10 and 11 of rows 11 and 12, beside the hall. The mailbox therefore
  // goes to the row behind, not in front of the hall.
  EXPECT_EQ(Preview("Mailbox_1").Instance()->GridPosition, Vector2(10, 13)) << "the hall would hide what is nearer";
}

TEST_F(Placing, ANewBuildingIsMovedTurnedPaidForAndRevealed) {
  Load();
  Heard moved(facade_->OnBuildingMoved);
  BuildingComponent& preview = Preview("Well_1");
  EXPECT_EQ(preview.Instance()->GridPosition, Vector2(11, 12)) << "the free cell nearest to the headquarters";
  EXPECT_TRUE(home_->SelectionMode());

  // A building's grid position is the highest cell of its footprint. The well, two cells by two,
  // would cover columns 6 and 7 of rows 8 and 9, and the headquarters at (9, 12) already has
  // columns 6 to 9 of rows 9 to 12.
  TapCell({7, 9});
  EXPECT_EQ(Marks("InvalidCell"), 4);
  TapCell({4, 5});
  facade_->RotateBuilding(preview);
  EXPECT_EQ(Marks("InvalidCell"), 0);
  EXPECT_EQ(Marks("ValidCell"), 4);
  // The first Success is the preview's own first place, then come the two taps and the turn.
  EXPECT_EQ(moved.Firsts(), (std::vector{Success, CellInUse, Success, Success}));

  // No frame passes between the two confirmations, so the second arrives while the first is under
  // way. The wood falls from 60 to 52, the price of one well, and one well is added.
  facade_->ConfirmPlacement(*Plan("Well_1"));
  Confirm("Well_1");  // a second press
  const Building well = Profile().Homebase.Buildings.back();
  EXPECT_EQ(news_.Take(), "built Well_1");
  EXPECT_EQ(Owned("Wood"), 52);
  EXPECT_EQ(PositionOf(well), MiddleOf({4, 5}));
  EXPECT_EQ(HeadingOfModel(well), Engine::right);
  EXPECT_EQ(ObjectCount(), 2);
  EXPECT_FALSE(home_->SelectionMode() || home_->IsPreviewingBuilding() || Marks("ValidCell") > 0);
  // The construction site stands in for the model until RevealBuilding() swaps the two.
  EXPECT_FALSE(ObjectOf(well).BuildingVisual->IsActive());

  PassSeconds(60);
  facade_->RevealBuilding(ObjectOf(well));
  EXPECT_TRUE(ObjectOf(well).BuildingVisual->IsActive());
  EXPECT_FALSE(ObjectOf(well).BuildingConstruction->IsActive());
}

TEST_F(Placing, ARefusedPreviewStaysUntilItIsCancelled) {
  Load();
  Heard failed(facade_->PlacementFailed);
  Heard cancelled(facade_->PlacementCanceled);
  const BuildingComponent& preview = Preview("Well_1");
  TapCell({7, 9});
  Confirm("Well_1");
  EXPECT_EQ(failed.Firsts(), std::vector{CellInUse});
  EXPECT_TRUE(home_->IsPreviewingBuilding());

  facade_->CancelPlacement(preview);
  Frames(1);
  EXPECT_EQ(cancelled.Firsts(), std::vector{true});
  EXPECT_EQ(ObjectCount(), 1);
  EXPECT_EQ(Owned("Wood"), 60);
}

TEST_F(Placing, WithoutRoomThePreviewEndsAndBothBasesTakeTapsAgain) {
  home_->BuildingLimits = home_->Object().AddChild("Limits");
  // With this collider as the limits no cell is left for the well, so the preview has to end by
  // itself and leave just the headquarters behind.
  auto& everywhere = home_->BuildingLimits->Add<Engine::BoxCollider>();
  everywhere.SetSize({50, 1, 50});
  Load();
  Heard noRoom(facade_->NoCellAvailable);
  facade_->StartPreview(*Plan("Well_1"));
  Frames(3);
  EXPECT_EQ(noRoom.size(), 1);
  EXPECT_EQ(ObjectCount(), 1);
  // Starting a preview stops the other base from taking taps, as the watchtower test shows for
  // home_. A preview that fails has to give them back.
  EXPECT_TRUE(defences_->Object().Get<GridComponent>()->GetCellAt({0, 0})->TakesTaps());
}

TEST_F(Placing, OfTwoPreviewsAtOnceTheLaterStays) {
  Load();
  // No frame is stepped here, so the well's preview is still on its way when the bench's begins.
  // The headquarters and the bench make two objects.
  facade_->StartPreview(*Plan("Well_1"));
  EXPECT_EQ(Preview("Bench_1").Data(), Plan("Bench_1"));
  EXPECT_EQ(ObjectCount(), 2);
}

TEST_F(Placing, WhatIsPaidForComesThoughItsPreviewIsCancelled) {
  Load();
  const BuildingComponent& preview = Preview("Well_1");
  // Confirmed and cancelled within the same frame: the payment wins, and the well is built at (11,
  // 12), where its preview stood.
  facade_->ConfirmPlacement(*Plan("Well_1"));
  facade_->CancelPlacement(preview);
  Preview("Bench_1");
  Frames(8);
  EXPECT_EQ(PositionOf(Profile().Homebase.Buildings.back()), MiddleOf({11, 12}));
  EXPECT_TRUE(home_->IsPreviewingBuilding()) << "the bench has nothing to do with it";
}

TEST_F(Placing, ATurnedDefenceStandsAsItsPreviewDid) {
  Load();
  facade_->RotateBuilding(Preview("Watchtower_1"));
  EXPECT_FALSE(home_->Object().Get<GridComponent>()->GetCellAt({0, 0})->TakesTaps());
  Frames(30);
  EXPECT_GT(camera_->VCam().Object().Transform.Position().z, 50) << "the camera has gone there";
  Confirm("Watchtower_1");
  EXPECT_EQ(defences_->Buildings().size(), 1);
  EXPECT_EQ(HeadingOfModel(Profile().Homebase.Buildings.back()), Engine::right);
}

TEST_F(Placing, ATapSelectsAndAHoldLiftsAllButTheFixed) {
  const Building well = Stand("Well_1", {4, 5});
  Load();
  std::vector<std::string> selected;
  facade_->BuildingSelected.Subscribe(*facade_,
                                      [&](BuildingComponent& building) { selected.push_back(building.Data()->ID()); });
  Tap(MiddleOf({3.5, 4.5}));
  // The middle of the headquarters, which can't be lifted. The hold must not select it either, so
  // the well remains the sole entry.
  Hold(MiddleOf({7.5, 10.5}));
  EXPECT_EQ(selected, std::vector<std::string>{"Well_1"});
  EXPECT_FALSE(home_->IsPreviewingBuilding());

  Hold(MiddleOf({3.5, 4.5}));
  TapCell({12, 6});
  EXPECT_EQ(well->GridPosition, Vector2(4, 5)) << "who closes the game now finds it where it stood";
  Confirm("Well_1");
  EXPECT_EQ(well->GridPosition, Vector2(12, 6));
  EXPECT_EQ(PositionOf(well), MiddleOf({12, 6}));
  EXPECT_FALSE(home_->IsPreviewingBuilding());
  EXPECT_EQ(Profile().Homebase.Buildings.size(), 2);
}

TEST_F(Placing, ACancelledMoveIsTakenBack) {
  const Building well = Stand("Well_1", {4, 5}, 270);
  Load();
  home_->StartEditMode(ObjectOf(well));
  TapCell({12, 6});
  facade_->RotateBuilding(ObjectOf(well));
  // A turn adds 90 degrees, and 270 + 90 is a full circle, so the model faces forward. The stored
  // rotation keeps its 270 for the cancel to return to.
  EXPECT_EQ(HeadingOfModel(well), Engine::forward);
  EXPECT_EQ(well->Rotation, 270);
  facade_->CancelPlacement(ObjectOf(well));
  EXPECT_EQ(well->Rotation, 270);
  EXPECT_EQ(well->GridPosition, Vector2(4, 5));
  EXPECT_EQ(PositionOf(well), MiddleOf({4, 5}));
  EXPECT_EQ(HeadingOfModel(well), -Engine::right);
  EXPECT_FALSE(home_->SelectionMode());
}

TEST_F(Placing, DraggingTheViewWithTheMouseLiftsNothing) {
  Stand("Well_1", {7, 6});
  Load();
  Engine::InputFeed::SetPlatform(Engine::PlatformKind::Desktop);
  const Vector2 grip = OnScreen(MiddleOf({6.5, 5.5}));
  Engine::InputFeed::MoveMouse(grip);
  Engine::InputFeed::SetMouseButton(Engine::MouseButton::Primary, true);
  Frames(2);
  // The button stays down on the well for 60 more frames, but the pointer has moved 150 pixels,
  // which makes it a drag of the view and not a hold.
  Engine::InputFeed::MoveMouse(grip + Vector2(150, 0));
  Frames(60);
  EXPECT_FALSE(home_->IsPreviewingBuilding());
}

const Engine::Template hintingWell("Test/HintingWell", [](Engine::GameObject& root) {
  root.Add<BuildingComponent>();
  root.AddChild("Hint").Add<BuildingHintComponent>().BuildingSubcategory = "Wall";
  root.AddChild("Hint").Add<BuildingHintComponent>().BuildingSubcategory = "Bench";  // in the well's own layer
});

TEST_F(Placing, AnUpgradeShowsTheLevelThatWasAppliedAndBringsItsHints) {
  const Building well = Stand("Well_3", {4, 5});
  Plan("Well_5")->SetSpawnPrefab(hintingWell.Address());
  Load();
  Profile().Construction.ApplyUpgradeBuilding(well, /*instant=*/true, {});
  Frames(3);
  EXPECT_TRUE(ObjectOf(well).BuildingConstruction->IsActive());
  EXPECT_EQ(ObjectCount(), 2);

  // Begun after the first upgrade, so that it collects just what the second one logs. That one
  // reaches Well_5, whose prefab has the two hints: the wall gets built, the bench finds its cell
  // in use.
  const LogLines log;
  Profile().Construction.ApplyUpgradeBuilding(well, /*instant=*/true, {});
  Frames(20);
  EXPECT_TRUE(ObjectOf(well).Object().FindChild("Hint"));
  EXPECT_EQ(Profile().Homebase.Buildings.back()->ID(), "Wall_1");
  EXPECT_EQ(ObjectCount(), 3);
  EXPECT_EQ(std::ranges::count(log.lines, "Error adding building from hint: CellInUse"), 1);
}

TEST_F(Placing, AnUpgradeUnderWayAtTheLoadRevealsTheNewModel) {
  const Building well = Stand("Well_1", {4, 5});
  Plan("Well_2")->SetSpawnPrefab(hintingWell.Address());
  well->ApplyUpgrade(Plan("Well_2"), TimerInstance(TimerType::Upgrading, ServerClock::GetServerTime(), 60));
  Load();
  // Until the upgrade is finished the data stays at the old level, while the object is already
  // made from the new level's prefab, as its hints prove.
  EXPECT_EQ(well->Data(), Plan("Well_1"));
  EXPECT_TRUE(ObjectOf(well).Object().FindChild("Hint"));
}

}  // namespace
}  // namespace Game
