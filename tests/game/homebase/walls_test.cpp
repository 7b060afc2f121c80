/*
 * Checks the free form mode, in which walls are laid on the edges between cells, gathered as
 * pending pieces and then paid for together or dropped. StartLayingOut() gives the wood, loads the
 * base and enters the mode; taps add or remove pieces, and Press() confirms or cancels the lot.
 * Pieces are built over several frames after a confirmation, so the tests step frames before they
 * look at the profile. Unlike other buildings, walls store world coordinates in GridPosition.
 */
#include "base_fixture.h"
#include "game/profile/buildings/player_homebase.h"
#include "online_fixture.h"

namespace Game {
namespace {

class Walls : public BaseFixture {
 protected:
  // Offsets from a cell's middle. A cell is 2 wide, so its edge is 1 away and these taps land
  // inside the cell, close to the edge they mean.
  static constexpr Vector3 southEdge{0, 0, -0.8f}, eastEdge{0.8f, 0, 0.2f};

  Walls() { Stand("Headquarters_1", {9, 14}); }
  // The wood and whatever a test has stood up must be in the profile before Load(), so tests call
  // Stand() first.
  void StartLayingOut(int wood) {
    Give(backpack, "Wood", wood);
    Load();
    facade_->StartPreview(*Plan("Wall_1"));
  }
  void Press(bool confirm) { facade_->GetFreeFormData()->Confirm(confirm); }
  static Vector3 PillarOf(const BuildingComponent& wall) {
    return glm::round(wall.ParentPillar->Children().back()->Transform.Position());
  }
};

TEST_F(Walls, AreLaidOutOnEdgesAndPaidForTogether) {
  StartLayingOut(10);
  facade_->StartPreview(*Plan("Wall_1"));
  Heard costs(home_->FreeFormUIUpdate);
  Tap(MiddleOf({4, 4}) + southEdge);
  Tap(MiddleOf({8, 4}) + eastEdge);
  EXPECT_EQ(costs.Firsts(), (std::vector{ResourceList("Wood:2"), ResourceList("Wood:4")}));
  EXPECT_EQ(Owned("Wood"), 10);
  const Vector3 pillar = PillarOf(*home_->Structures->Children().back()->Get<BuildingComponent>());

  // The second press and the tap come while the two pieces are being built. Neither may add a wall
  // or take more wood: 10 less twice 2 leaves 6.
  Press(true);
  Press(true);
  Tap(MiddleOf({12, 4}) + southEdge);  // while they are built
  Frames(20);
  ASSERT_EQ(Profile().Homebase.Buildings.size(), 3);
  EXPECT_EQ(Owned("Wood"), 6);
  EXPECT_EQ(ObjectCount(), 3);
  // Index 0 is the headquarters. The piece laid last is built first, so the east wall comes before
  // the south one.
  const Building east = Profile().Homebase.Buildings[1], south = Profile().Homebase.Buildings[2];
  // The middle of cell (4, 4) is (-7, 0, -7), and its south edge lies 1 lower in z.
  EXPECT_EQ(PositionOf(south), Vector3(-7, 0, -8));
  EXPECT_EQ(south->Rotation, 270);
  EXPECT_EQ(east->GridPosition, Vector2(2, -7));
  EXPECT_EQ(PillarOf(ObjectOf(east)), pillar);
  EXPECT_EQ(costs.Firsts().back(), ResourceList("Wood:0"));
  EXPECT_TRUE(facade_->IsFreeForm());
}

TEST_F(Walls, ATapTakesAPendingPieceAwayButNoBuiltOne) {
  Stand("Wall_1", {1, -8}, 270);
  StartLayingOut(10);
  Heard canConfirm(home_->CanValidateFreeForm);
  Tap(MiddleOf({4, 4}) + southEdge);
  // Height 0.5 aims at the wall's body. The first of these taps meets the built wall, which stays;
  // the second meets the pending piece, and without it there is nothing to confirm.
  Tap({1, 0.5f, -8});
  Tap({-7, 0.5f, -8});
  EXPECT_EQ(canConfirm.Firsts(), (std::vector{true, true, false}));
  EXPECT_EQ(ObjectCount(), 2);
  EXPECT_EQ(Profile().Homebase.Buildings.size(), 2);
}

TEST_F(Walls, OnlyAWallKeepsAnotherOffItsEdge) {
  Stand("Bench_1", {1, 4});  // the same numbers as the first edge has in the world
  StartLayingOut(10);
  // The edge is at (1, 0, 4) in the world, and the bench is in grid cell (1, 4). The two must not
  // be taken for the same place.
  Tap(Vector3(1, 0, 5) + southEdge);
  EXPECT_EQ(home_->FreeFormBuildingCount(), 1);
  home_->SpawnStructure(*home_->Object().Get<GridComponent>()->GetCellAt({8, 10}));
  Frames(2);
  EXPECT_EQ(home_->FreeFormBuildingCount(), 1);
}

TEST_F(Walls, NoneRunsThroughABuilding) {
  StartLayingOut(20);
  Heard refused(facade_->WallRefused);
  const Vector3 hall = {0, 0, 10};
  // The hall covers x from -4 to 4 and z from 6 to 14. The first three edges lie inside it, the
  // others on its outline, where walls are allowed.
  const Vector3 throughIt[] = {{0, 0, 7}, {1, 0, 8}, {-2, 0, 9}}, besideIt[] = {{1, 0, 6}, {-1, 0, 6}, {4, 0, 7}};
  // Nudged a tenth of the way to the hall's middle, so (0, 0, 7) is tapped at (0, 0, 7.3). The
  // edges beside it are nudged outwards instead.
  for (const Vector3 edge : throughIt) Tap(edge + 0.1f * (hall - edge));
  EXPECT_EQ(refused.size(), 3);
  EXPECT_EQ(Marks("InvalidCell"), 1);
  for (const Vector3 edge : besideIt) Tap(edge - 0.05f * (hall - edge));
  EXPECT_EQ(home_->FreeFormBuildingCount(), 3);
  EXPECT_EQ(Marks("InvalidCell"), 0);

  Press(true);
  Frames(40);
  EXPECT_EQ(Profile().Homebase.Buildings.size(), 4);
}

TEST_F(Walls, NoneIsBuiltUnlessAllCanBePaidAndACancelDropsThem) {
  StartLayingOut(3);
  Heard failed(home_->FreeFormPlacementFailed);
  Tap(MiddleOf({4, 4}) + southEdge);
  Tap(MiddleOf({6, 4}) + southEdge);
  Press(true);
  ASSERT_EQ(failed.size(), 1);
  // The failure names the price of all pieces, 2 + 2, though the 3 wood would have paid for one.
  EXPECT_EQ(failed.front(), std::tuple(NotEnoughResources, ResourceList("Wood:4")));

  Press(false);
  Frames(1);
  EXPECT_EQ(ObjectCount(), 1);
  EXPECT_EQ(Owned("Wood"), 3);
  EXPECT_FALSE(facade_->IsFreeForm() || home_->SelectionMode());
}

TEST_F(Walls, ALiftedOneIsMovedPutBackOrTornDown) {
  const Building wall = Stand("Wall_1", {-7, -8}, 270);
  Load();
  Hold({-7, 0, -8});
  Tap(MiddleOf({8, 4}) + eastEdge);
  EXPECT_EQ(PositionOf(wall), Vector3(2, 0, -7));
  EXPECT_EQ(wall->GridPosition, Vector2(-7, -8)) << "until it is confirmed";
  facade_->CancelPlacement(ObjectOf(wall));
  EXPECT_EQ(PositionOf(wall), Vector3(-7, 0, -8));
  EXPECT_EQ(wall->Rotation, 270);

  for (const float height : {0.5f, 2.f}) {
    Frames(30);  // or it would be a double tap
    Hold({-7, 0, -8});
    Frames(30);
    Tap({-7, height, -8});
    EXPECT_EQ(Profile().Homebase.Buildings.size(), 1) << height;
    EXPECT_EQ(ObjectCount(), 1);
    EXPECT_FALSE(home_->SelectionMode());
    // The tap on the lifted wall has torn it down, so the next round needs a new one.
    Await(home_->SpawnBuilding(Stand("Wall_1", {-7, -8}, 270), /*positionFromData=*/true, /*upgrade=*/false));
  }
}

TEST_F(Walls, NoBuildingIsSetUponOne) {
  Stand("Wall_1", {-6, -7}, 0);
  Give(backpack, "Wood", 60);
  Give(backpack, "Stone", 60);
  Load();
  Heard moved(facade_->OnBuildingMoved);
  facade_->StartPreview(*Plan("Well_1"));
  Frames(3);
  // At (5, 5) the well would span x from -8 to -4, with the wall at x -6 running through it. At
  // (6, 5) it starts at -6, and the wall merely touches its side.
  TapCell({5, 5});
  TapCell({6, 5});
  EXPECT_EQ(moved.Firsts(), (std::vector{Success, CellInUse, Success}));
}

TEST_F(Walls, AMovedOneSurvivesASecondClick) {
  const Building wall = Stand("Wall_1", {-7, -8}, 270);
  Load();
  Hold({-7, 0, -8});
  // The second place is the edge the wall came from, which is why it ends at (-7, 0, -8).
  for (const Vector3 place : {MiddleOf({8, 4}) + eastEdge, MiddleOf({4, 4}) + southEdge}) {
    for (int click = 0; click < 2; ++click) {
      Frames(30);
      Tap(place);
    }
  }
  EXPECT_EQ(Profile().Homebase.Buildings.size(), 2);
  EXPECT_EQ(PositionOf(wall), Vector3(-7, 0, -8)) << "where it stood";
}

TEST_F(Walls, WhatIsBeyondTheLimitStaysPendingWithAWordWhy) {
  // These 39 lie far off the grid, so they use up the limit without being in the way. One of the
  // two pieces below still fits and is paid for; the other stays pending.
  for (int wall = 1; wall < 40; ++wall) Stand("Wall_1", {100 + 2 * wall, 0});  // of the forty that are allowed
  StartLayingOut(10);
  Heard failed(home_->FreeFormPlacementFailed);
  Tap(MiddleOf({4, 4}) + southEdge);
  Tap(MiddleOf({6, 4}) + southEdge);
  Press(true);
  Frames(20);
  EXPECT_EQ(failed.Firsts(), std::vector{ResponseStatus::BuildingLimitReached});
  EXPECT_EQ(home_->FreeFormBuildingCount(), 1);
  EXPECT_EQ(Owned("Wood"), 8);
}

}  // namespace
}  // namespace Game
