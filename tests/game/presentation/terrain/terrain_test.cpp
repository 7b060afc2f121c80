/*
 * Checks the foliage that grows on a ground mesh, along with the terrain events and the colour
 * codes of the ground types. PolyTerrain learns the type from the material of each submesh,
 * TerrainGrid from a picture laid over the mesh. GroundTool prepares the ground and the shared
 * TerrainData, a test adds one of the two components and lets calls, frames or events do the
 * planting, and Roots() reads the result back in world space.
 */
#include <gtest/gtest.h>

#include "engine/physics/colliders.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/presentation/terrain/ground_collider.h"
#include "game/presentation/terrain/poly_terrain.h"
#include "game/presentation/terrain/poly_terrain_parts.h"
#include "game/presentation/terrain/terrain_grid.h"
#include "shipped_game.h"

namespace Game {
namespace {

using Engine::Vector3;

// Registers itself when constructed and runs whatever Hear holds at that moment, so a test can
// swap the reaction between two events.
struct RefreshListener : TerrainEventListener<TerrainRefreshEvent> {
  explicit RefreshListener(std::function<void()> hear) : Hear(std::move(hear)) {
    EventRegister::TerrainEventStartListening(*this);
  }
  void OnTerrainEvent(TerrainRefreshEvent) override { Hear(); }

  std::function<void()> Hear;
};

TEST(TerrainEvents, ReachTheLatestListenerFirstAndNobodyWhoLeftMeanwhile) {
  std::string heard;
  RefreshListener first([&] { heard += "1"; }), second([&] { heard += "2"; }), third([&] { heard += "3"; });
  // A second registration of the same listener neither doubles it nor moves it to the front: the
  // order stays 3, 2, 1.
  EventRegister::TerrainEventStartListening(first);
  TerrainRefreshEvent::Trigger({});
  EXPECT_EQ(std::exchange(heard, ""), "321");

  // The third listener is called first and removes the second and itself while the event is still
  // under way. The second must then be skipped although it was registered when the event began,
  // and the first must still be reached.
  third.Hear = [&] {
    for (RefreshListener* leaving : {&second, &third}) EventRegister::TerrainEventStopListening(*leaving);
  };
  TerrainRefreshEvent::Trigger({});
  EXPECT_EQ(heard, "1");
  EXPECT_FALSE(TerrainEventManager::SubscriptionExist(typeid(TerrainRefreshEvent), second));
}

TEST(TerrainTile, KnowsATypeByItsColour) {
  TerrainData data;
  // The first sample shows that a colour need not match exactly, the last that an alpha of 0 does
  // not spoil a match.
  for (const auto& [sample, expected] : std::vector<std::pair<Engine::Color, int>>{
           {{0.95f, 0.95f, 0.95f}, 0}, {{0.5f, 0.5f, 0.5f}, -1}, {{1, 1, 0}, 5}, {{1, 0, 1, 0}, 7}}) {
    // Starts at a value that no case expects, so the -1 for an unmatched colour proves that the id
    // is written on failure too.
    int id = 99;
    EXPECT_EQ(TerrainTile::GetMeshData(&data, sample, id) != nullptr, expected >= 0);
    EXPECT_EQ(id, expected);
  }
}

// Ground from -10 to 0 on both axes. Its west half is of type 0 and bare, on its east half grow blades of type 1.
class GroundTool : public ShippedGame {
 protected:
  GroundTool() {
    Quality().SetQuality(QualityLevel::HIGH);
    data_->IDs = 1;
    data_->ShellSize = {10, 10};
    data_->Tiles = 2;
    data_->TerrainMaterial = std::make_shared<Engine::Material>("Lit");
    data_->FoliageMaterial = std::make_shared<Engine::Material>("Grass");
    // The tests count this number per tile: two tiles on the east half with 8 blades each give 16
    // roots.
    data_->terrainDatas[1] = {.Color = {0, 0.5f, 0}, .MeshData = {{Blade()}}, .MeshesBySquareMeter = 8};

    // The two submeshes meet at x = -4.9, each with two triangles, so material slot 0 is the west
    // and slot 1 the east.
    Engine::MeshData halves{
        .Positions = {{-10, 0, -10}, {-10, 0, 0}, {-4.9, 0, -10}, {-4.9, 0, 0}, {0, 0, -10}, {0, 0, 0}},
        .Submeshes = {{0, 1, 2, 2, 1, 3}, {2, 3, 4, 4, 3, 5}}};
    // Maps -10..0 to 0..1 on both axes, so the middle of a picture falls on x = -5.
    for (const Vector3 corner : halves.Positions) halves.Coordinates.emplace_back(corner.x / 10 + 1, corner.z / 10 + 1);
    ground_.Add<Engine::MeshRenderer>().SetMesh(std::make_shared<Engine::Mesh>(halves));
  }

  // A single triangle whose first corner is the origin. Roots() depends on both: it steps through
  // a tile's mesh by three corners and takes the first of each three as the place where a blade
  // stands.
  static std::shared_ptr<Engine::Mesh> Blade() {
    return std::make_shared<Engine::Mesh>(
        Engine::MeshData{.Positions = {{0, 0, 0}, {0, 1, 0}, {0.01f, 0, 0}}, .Submeshes = {{0, 1, 2}}});
  }

  PolyTerrain& AddPolyTerrain() {
    auto& renderer = *ground_.Get<Engine::MeshRenderer>();
    PolyTerrain::Materials types;
    for (const int id : {0, 1}) {
      types.push_back(std::make_shared<Engine::Material>("Unlit"));
      types.back()->SetMainColor(TerrainData::colorCode[id]);
    }
    renderer.SetSharedMaterials(types);
    ground_.SetLayer(GameLayers::MainGround);
    ShapeLike(ground_.Add<Engine::MeshCollider>(), renderer.Mesh().get());
    // The ground is off while the component is added and given its data, so that both fields are
    // filled by the time it comes on.
    ground_.SetActive(false);
    auto& terrain = ground_.Add<PolyTerrain>();
    terrain.terrainData = data_;
    terrain.groundMaterial = data_->TerrainMaterial;
    ground_.SetActive(true);
    return terrain;
  }

  TerrainGrid& AddGrid() {
    Engine::Picture map({64, 64}, Engine::ToPixel({0.5f, 0.5f, 0.5f}));
    // Only the east half gets the colour of type 1. The grey of the rest matches no type, so
    // nothing may grow there even though type 0 is given a blade below.
    map.Paste(Engine::Picture({32, 64}, Engine::ToPixel(TerrainData::colorCode[1])), 32, 0);
    data_->textureID = std::make_shared<Engine::PictureTexture>(map);
    data_->ShellSize = {6, 8};
    ground_.Transform.SetPosition({4, 0, 4});
    // Takes back the move of the ground, so the mesh stays at -10..0 in the world but lies at
    // -14..-4 in local space. A mix-up of the two spaces would shift the blades by 4.
    ground_.Get<Engine::MeshRenderer>()->Mesh()->Edit([](Engine::MeshData& mesh) {
      for (Vector3& corner : mesh.Positions) corner -= Vector3(4, 0, 4);
    });
    data_->terrainDatas[0].MeshData.Meshes = {Blade()};
    auto& grid = ground_.Add<TerrainGrid>();
    grid.terrainData = data_;
    return grid;
  }

  std::vector<Vector3> Roots() const {
    std::vector<Vector3> roots;
    for (const TerrainTile* tile : TerrainTile::ChildrenOf(ground_)) {
      const auto& mesh = tile->Object().Get<Engine::MeshRenderer>()->Mesh();
      // A tile without a mesh counts as one without blades.
      for (size_t first = 0; mesh && first < mesh->Data().Positions.size(); first += 3) {
        roots.push_back(tile->Object().Transform.ToWorld(mesh->Data().Positions[first]));
      }
    }
    return roots;
  }

  // The house covers x from -5.1 to 0.1 and z from -3 to 0, the whole width of the east half. Its
  // bounds serve as the area of the refresh event.
  static Engine::Box BuildOnNorthEast() {
    Engine::GameObject& house = Engine::Scenes::Active().Add("House");
    house.Transform.SetPosition({-2.5f, 1, -1.5f});
    house.Add<Engine::BoxCollider>().SetSize({5.2f, 2, 3});
    return house.Get<Engine::Collider>()->Bounds();
  }

  static void Run(int frames) {
    while (frames-- > 0) Engine::FrameLoop::Step(0.02);
  }

  std::shared_ptr<TerrainData> data_ = std::make_shared<TerrainData>();
  Engine::GameObject& ground_ = Engine::Scenes::Active().Add("Ground");
};

TEST_F(GroundTool, APolyTerrainPlantsEachTypeOnItsSubmeshAsTheDeviceBears) {
  PolyTerrain& terrain = AddPolyTerrain();
  for (const auto& [level, plants] :
       {std::pair(QualityLevel::HIGH, 16u), {QualityLevel::MEDIUM, 8}, {QualityLevel::LOW, 4}}) {
    Quality().SetQuality(level);
    // Plants anew on the same ground, so the falling counts also show that the old blades are
    // gone.
    terrain.Generate();
    Run(1);
    EXPECT_EQ(Roots().size(), plants);
    for (const Vector3 root : Roots()) EXPECT_GE(root.x, -5);
    EXPECT_EQ(ground_.Children().size(), 2u) << "bare tiles go";
  }
  // One entry for each triangle, two of type 0 and then two of type 1.
  EXPECT_EQ(*terrain.IndextoMaterial(), (std::vector{0, 0, 1, 1}));
  // The row along z comes first in the name, then the column along x. Tiles are 5 wide, so column
  // 1 has its centre at -10 + 5 + 2.5 = -2.5 and row 0 at -10 + 2.5 = -7.5.
  EXPECT_EQ(ground_.FindChild("ID01_Tile_00_01")->Transform.LocalPosition(), Vector3(-2.5f, 0, -7.5f));
}

TEST_F(GroundTool, TheWeakestDeviceGetsNoFoliage) {
  Quality().SetQuality(QualityLevel::VERY_LOW);
  const PolyTerrain& terrain = AddPolyTerrain();
  TerrainGenerationEvent::Trigger();
  EXPECT_FALSE(terrain.isready());
  EXPECT_TRUE(ground_.Children().empty());
}

TEST_F(GroundTool, APolyTerrainDrawsWithOneMaterialWhileItIsOn) {
  PolyTerrain& terrain = AddPolyTerrain();
  Run(1);
  Engine::MeshRenderer& renderer = terrain.Renderer();
  // Both slots share one material instance, so what tells the types apart is the override of each
  // slot.
  EXPECT_EQ(renderer.SharedMaterials(), PolyTerrain::Materials(2, terrain.MaterialInstance()));
  EXPECT_EQ(renderer.Overrides(1).GetColor("_reference"), TerrainData::colorCode[1]);
  EXPECT_EQ(terrain.MaterialInstance()->GetColor("_ID1"), data_->terrainDatas[1].Color);

  terrain.SetEnabled(false);
  // Once switched off, the terrain has to hand back the materials that the renderer had before.
  EXPECT_EQ(renderer.SharedMaterials().at(1)->MainColor(), TerrainData::colorCode[1]);
}

TEST_F(GroundTool, FoliageMakesWayForABuilding) {
  data_->terrainDatas[1].MeshesBySquareMeter = 40;
  AddPolyTerrain();
  Run(1);
  TerrainRefreshEvent::Trigger(BuildOnNorthEast());
  // Still two tiles with 40 blades each: those that would stand in the house are planted beside
  // it, not dropped.
  EXPECT_EQ(Roots().size(), 80u);
  for (const Vector3 root : Roots()) EXPECT_LE(root.z, -2.9);
}

TEST_F(GroundTool, TheTerrainCameraTellsMaterialsItsMatrixAndRests) {
  PolyTerrain& terrain = AddPolyTerrain();
  Engine::GameObject& eye = Engine::Scenes::Active().Add("Eye");
  eye.Transform.SetPosition({1, 20, 3});
  const auto& camera = eye.Add<Engine::Camera>();
  auto& terrainCamera = eye.Add<TerrainCamera>();
  terrainCamera.Materials = {data_->FoliageMaterial};
  terrainCamera.Property = "_GroundView";

  TerrainCameraRenderEvent::Trigger();
  // The first material is listed in the camera's own Materials, while the terrain's instance is
  // reached without being listed.
  for (const auto& material : {data_->FoliageMaterial, terrain.MaterialInstance()}) {
    EXPECT_EQ(material->GetMatrix("_GroundView"), camera.View().WorldToClip());
  }
  EXPECT_FALSE(camera.IsEnabled());
}

TEST_F(GroundTool, AGridPlantsByItsMapAndNeverTwice) {
  const TerrainGrid& grid = AddGrid();
  Run(4);
  // A scene that loads after the planting must not start it again, or the counts below would grow.
  Event::SceneEventDispatcher::RaiseSceneLoaded("Homebase");
  EXPECT_TRUE(grid.isready());
  EXPECT_EQ(ground_.Children().size(), 8u);
  // The mesh corner at -14 plus half a tile of 5 gives -11.5. A tile size taken from the ShellSize
  // of 6 by 8 would give another centre.
  EXPECT_EQ(ground_.FindChild("ID00_Tile_00_00")->Transform.LocalPosition(), Vector3(-11.5f, 0, -11.5f));
  EXPECT_EQ(Roots().size(), 16u);
  for (const Vector3 root : Roots()) EXPECT_TRUE(root.x > -5.1f && root.x < -0.2f) << root.x;

  TerrainRefreshEvent::Trigger(BuildOnNorthEast());
  for (const Vector3 root : Roots()) EXPECT_LE(root.z, -2.9);
}

TEST_F(GroundTool, AGridLeavesOtherGroundsTheirOwnLayerWhenAsked) {
  TerrainGrid& grid = AddGrid();
  grid.changeOnlyIfDefaultLayer = true;
  const auto addGround = [](const std::string& name, int layer) -> Engine::GameObject& {
    Engine::GameObject& other = Engine::Scenes::Active().Add(name);
    other.SetLayer(layer);
    // Both grounds carry the same material name, so the layer alone decides which of them is
    // changed.
    other.Add<Engine::MeshRenderer>().OwnMaterial().Name = "HillGroundMaterial";
    return other;
  };
  const Engine::GameObject &hill = addGround("Hill", GameLayers::Default),
                           &ice = addGround("Ice", GameLayers::SeeThrough);

  EXPECT_EQ(grid.ConfigureGrounds(), TerrainGrid::done);
  EXPECT_EQ(hill.Layer(), GameLayers::Ground);
  EXPECT_EQ(ice.Layer(), GameLayers::SeeThrough);
}

}  // namespace
}  // namespace Game
