/*
 * Instantiates the building templates from the catalogue and checks how they look, react and
 * fight. Some tests walk over all building rows of the game data and compare each model with its
 * row. The others raise one or two buildings, put them in a state and let frames run before they
 * look at named child objects or at the health of dummies. Several switch a building off and on
 * again, since its visible state has to survive that.
 */
#include <set>

#include "content/buildings/building_template.h"
#include "content/buildings/measures.h"
#include "engine/physics/physics.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "fight_fixture.h"
#include "game/characters/structures/non_living_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/tables/building_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/profile/buildings/footprint.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game::Buildings {
namespace {

using namespace Engine;

class BuildingTemplates : public FightFixture {
 protected:
  // Throws for an unknown address, so a misspelt template fails with its name instead of
  // dereferencing an empty result.
  static GameObject& Make(const std::string& address, Vector3 position = {0, 0, 0}) {
    const auto from = Catalogue::Find<Template>(address);
    if (!from) throw std::invalid_argument("No such template: " + address);
    return Instantiate(*from, position);
  }
  // Takes the row's name without the folder: "Sawpit_1" is found at "Buildings/Sawpit_1".
  static BuildingComponent& Raise(const std::string& row, Vector3 position = {0, 0, 0}) {
    return *Make("Buildings/" + row, position).Get<BuildingComponent>();
  }
};

TEST_F(BuildingTemplates, EveryLevelHasAModelOfItsOwnThatStaysOnItsCellsHoweverItIsTurned) {
  std::set<std::string> models;
  for (const HomebaseItemData* row : Data().Buildings.GetBuildings()) {
    GameObject& visual = *Make(row->SpawnPrefab()).Get<BuildingComponent>()->BuildingVisual;
    const MeshRenderer& model = *visual.GetBelow<MeshRenderer>();
    // The set spans all rows, so a mesh name that two rows share fails at the second of them.
    EXPECT_TRUE(models.insert(model.Mesh()->Name).second) << row->ID();
    // Three indices make a triangle, and the limit grows with the footprint: a row two cells wide
    // must stay below 250 * 2 * 3 = 1500 triangles.
    EXPECT_LT(model.Mesh()->Data().Triangles().size() / 3,
              250u * static_cast<size_t>(row->CellWidth() * (row->CellWidth() + 1)))
        << row->ID();

    for (const int rotation : {0, 90, 180, 270}) {
      // The visual is turned in place while the footprint is built anew for the same angle, so
      // both must agree on the direction of turning.
      visual.Transform.SetRotation(FromAngles({0, rotation, 0}));
      const Footprint footprint(row, {0, 0}, rotation);
      // Each corner of the bounds is pulled in by this much, so a roof may overhang its cells
      // slightly. Two opposite corners are enough, because the bounds are a box along the axes.
      constexpr float eaves = 0.35f;
      for (const Vector3 corner : {model.Bounds().min + eaves, model.Bounds().max - eaves}) {
        EXPECT_TRUE(footprint.Covers(glm::round(Vector2(corner.x, corner.z) / cellSize)))
            << row->ID() << " at " << rotation;
      }
    }
  }
}

TEST_F(BuildingTemplates, ATapFindsEachOfThem) {
  for (const HomebaseItemData* row : Data().Buildings.GetBuildings()) {
    // Only the rows of the lowest level are tapped.
    if (row->Level() > 1) continue;
    const auto& building = *Make(row->SpawnPrefab()).Get<BuildingComponent>();
    RunFrames(1);
    // Starts 50 above the plot and points straight down, as a tap seen from overhead would.
    const Ray fromAbove{PlotOf(building).Transform.Position() + Vector3(0, 50, 0), {0, -1, 0}};
    const auto hits = Physics::RaycastAll(fromAbove, Physics::endless, allLayers);
    // The hit object may be any part below the building, not just its root.
    const auto isOnIt = [&](const RayHit& hit) { return hit.Object && hit.Object->IsBelow(building.Object()); };
    EXPECT_TRUE(std::ranges::any_of(hits, isOnIt)) << row->ID();
    // Removes the building before the next one is made at the same position, where it would be hit
    // too.
    Destroy(building.Object());
  }
}

TEST_F(BuildingTemplates, ASawTurnsOnlyWhileThereIsWorkAlsoAfterALookAtTheMap) {
  BuildingComponent& sawpit = Raise("Sawpit_1");
  const Transform& blade = sawpit.Object().FindChild("Visual/Plot/Lift/BuildingSawpit_1/SawBlade")->Transform;
  // Compares the blade's rotation across two frames, so asking also moves time on by those frames.
  const auto isTurning = [&] {
    const Quaternion before = blade.Rotation();
    RunFrames(2);
    return blade.Rotation() != before;
  };
  EXPECT_FALSE(isTurning());
  sawpit.StartBuildingInActionVFX();
  RunFor(1.1);
  EXPECT_TRUE(isTurning());
  sawpit.Object().SetActive(false);
  sawpit.Object().SetActive(true);
  EXPECT_TRUE(isTurning());

  // The ready effect arrives while the building is switched off; the blade must still be at rest
  // once it is back.
  sawpit.Object().SetActive(false);
  sawpit.PlayReadyVFX();
  sawpit.Object().SetActive(true);
  RunFrames(1);
  EXPECT_FALSE(isTurning());

  // From here the building has an instance to consult. The same call that set the blade turning
  // above must now leave it still, as this fresh instance has no work left.
  sawpit.AssignInstance(HomebaseItemInstance::Create(*Data().Database.GetObjectAs<HomebaseItemData>("Sawpit_1")));
  sawpit.StartBuildingInActionVFX();
  RunFor(1.1);
  EXPECT_FALSE(isTurning()) << "all its planks are done";
}

TEST_F(BuildingTemplates, RipeRowsStandUntilTheyAreCollectedAlsoAfterALookAtTheMap) {
  BuildingComponent& garden = Raise("Garden_1");
  const GameObject& crops = *garden.Object().FindChild("Visual/Plot/Lift/BuildingGarden_1/GoodsGarden_1");
  // Sends the state, gives it three frames to take effect and reports whether the crops are shown.
  const auto areRipeAfter = [&](const char* state) {
    garden.SendState(state);
    RunFrames(3);
    return crops.IsActive();
  };
  EXPECT_FALSE(areRipeAfter("State04"));
  EXPECT_TRUE(areRipeAfter("State05"));
  // No state is sent again after the switch, so the crops must come back from what the building
  // remembers.
  garden.Object().SetActive(false);
  garden.Object().SetActive(true);
  RunFrames(3);
  EXPECT_TRUE(crops.IsActive());
  EXPECT_FALSE(areRipeAfter("State04"));
}

TEST_F(BuildingTemplates, TheScoutIsAwayFromHisPostWhileThingsAreRecovered) {
  BuildingComponent& post = Raise("RecoveryStation_1");
  const auto owned =
      HomebaseItemInstance::Create(*Data().Buildings.GetBuildingBySubCategory("RecoveryStation", 1), {0, 0}, 0);
  post.AssignInstance(owned);
  const GameObject& scout = *post.Object().FindChild("Visual/Plot/Lift/Scout");
  // The status is changed on the instance and not on the component, so the post has to follow the
  // instance it was assigned.
  owned->UpdateCharacterStatus(false);
  RunFrames(1);
  EXPECT_FALSE(scout.IsActive());
  owned->UpdateCharacterStatus(true);
  EXPECT_TRUE(scout.IsActive());
}

TEST_F(BuildingTemplates, LooseEffectsEndByThemselves) {
  GameObject& structures = Make("Buildings/Bench_1");
  BuildingComponent& well = Raise("Well_1");
  // The well becomes a child of another object so that whatever its effect leaves behind can be
  // counted among that object's children.
  well.Object().SetParent(&structures);
  const size_t before = structures.Children().size();
  well.PlayDestroyVFX();
  // The effect adds one sibling beside the well, which must later go without anyone removing it.
  EXPECT_EQ(structures.Children().size(), before + 1);
  EXPECT_TRUE(ComesTo([&] { return structures.Children().size() == before; }));
}

TEST_F(BuildingTemplates, TowersAndSpikesHurtEnemiesAndSpareThePlayersSide) {
  const auto& tower = *Raise("Watchtower_3").Object().GetBelow<NonLivingComponent>();
  Raise("SpikeRow_1", {18, 0, 18});
  RunFrames(8);
  EXPECT_EQ(tower.Health()->Current(), 600);
  EXPECT_EQ(tower.HeldWeapon()->Level(), 3);

  const CharacterComponent& ally = SpawnDummy({3, 0, 0}, TargetClass::Ally);
  const CharacterComponent& shot = SpawnDummy({8, 0, 0});
  // Stands on the spikes about 25 from the tower, just as far as the dummy beyond reach. That one
  // stays unharmed, so it is the spikes that kill this one.
  const CharacterComponent& pierced = SpawnDummy({18, 0, 18});
  const CharacterComponent& beyondReach = SpawnDummy({-18, 0, 18});
  // Waits for both deaths first, so the ally, who stands closer to the tower than its victim, has
  // been in range all that time.
  EXPECT_TRUE(ComesTo([&] { return shot.IsDead() && pierced.IsDead(); }, 30));
  EXPECT_TRUE(ally.Health()->AtMax());
  EXPECT_TRUE(beyondReach.Health()->AtMax());
}

TEST_F(BuildingTemplates, TheFirstHearthGivesWayToABuildingAndComesBack) {
  const GameObject& fire = *Make("Artzones/Homebase_forest").FindChild("FirstHearth/FirePit");
  GameObject& hall = Raise("Headquarters_1", {3, 0, 3}).Object();
  RunFrames(1);
  EXPECT_FALSE(fire.IsActive());
  // Moving the building off is enough to bring the fire back; it need not be destroyed.
  hall.Transform.SetPosition({13, 0, 13});
  RunFrames(1);
  EXPECT_TRUE(fire.IsActive());
}

}  // namespace
}  // namespace Game::Buildings
