/*
 * Builds small shapes, grounds and one picture, and measures what comes out: signed volumes, bone
 * indices, shared border points, heights and pixel colours. Shapes and grounds are judged by their
 * mesh data alone, while the studio test opens an off-screen GPU and reads pixels. That test rests
 * on three catalogue entries that stand at namespace scope above it, so they exist before any test
 * runs and refer to each other by address.
 */
#include <gtest/gtest.h>

#include "content/kit/model.h"
#include "content/kit/scenery/ground.h"
#include "content/kit/studio.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"

namespace Game::Kit {
namespace {

using namespace Engine;

// Below 0 for a solid that is inside out.
float VolumeOf(const MeshData& mesh) {
  float volume = 0;
  const std::vector<uint32_t> corners = mesh.Triangles();
  for (size_t i = 0; i < corners.size(); i += 3) {
    const auto at = [&](size_t corner) { return mesh.Positions[corners[i + corner]]; };
    // Each triangle spans a tetrahedron with the origin, and its signed volume is a dot (b x c) /
    // 6. Parts outside a closed solid cancel, so the sum doesn't depend on where the solid stands.
    volume += glm::dot(at(0), glm::cross(at(1), at(2))) / 6;
  }
  return volume;
}

TEST(KitShape, SolidsAreClosedAndFaceOutwardsAlsoWhenMirrored) {
  // The box holds 1 * 2 * 3 = 6. The rod with four sides has a square section with a diagonal of
  // 2, so an area of 2 times a length of 3 makes 6 as well.
  const std::tuple<const char*, float, Model::Builder> solids[] = {
      {"box", 6, [](Shape& shape) { shape.Box({5, 0, 0}, {1, 2, 3}, 0, {.Bevel = 0, .Turn = {10, 20, 30}}); }},
      {"bevelled box", 0.9453, [](Shape& shape) { shape.Box({5, 0, 0}, 1, 0, {.Bevel = 0.1}); }},
      {"rod", 6, [](Shape& shape) { shape.Rod({5, 0, 0}, {5, 0, 3}, 1, 0, {.Sides = 4}); }},
      {"blob", 2.536, [](Shape& shape) { shape.Blob({5, 0, 0}, 1, Palette::rock, {.Jitter = 0}); }},
      {"plate", 3.017, [](Shape& shape) { shape.Plate({{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}, 0, {.Thickness = 1}); }}};
  for (const auto& [name, volume, draw] : solids) {
    Shape shape;
    shape.BothSides([&] { draw(shape); });
    // Both halves must count as positive. If mirroring kept the winding of the triangles, they
    // would cancel to about 0.
    EXPECT_NEAR(VolumeOf(shape.Finish()), 2 * volume, 0.01) << name;
  }
}

TEST(KitShape, TheMirroredHalfFollowsTheLeftBones) {
  Shape shape{Skeleton()};
  shape.BothSides([&] { shape.On("RightHand", [&] { shape.Box({0, 0, 0}, 0.1, Palette::skin); }); });
  const MeshData mesh = shape.Finish();

  ASSERT_EQ(mesh.BoneNames, (std::vector<std::string>{"RightHand", "LeftHand"}));
  for (size_t i = 0; i < mesh.Positions.size(); ++i) {
    const uint8_t bone = mesh.BoneWeights[i].Bones[0];
    EXPECT_EQ(bone, mesh.Positions[i].x > 0 ? 0 : 1);
    // The bind pose takes a vertex into the space of its bone. A cube of 0.1 around the bone has
    // its corners 0.087 away, so a vertex bound to the wrong hand would exceed 0.1.
    EXPECT_LT(glm::length(Vector3(mesh.BindPose(bone) * Vector4(mesh.Positions[i], 1))), 0.1);
  }
}

TEST(KitGround, TilesMeetWithoutCracksAndNothingGrowsOnPathsOrInPonds) {
  Ground ground(forest, {{0, 0}, {12, 6}}, {{0, 0}, {12, 6}});
  ground.AddPath({{5, 0}, {8, 6}});
  ground.AddPond({2, 3}, {2, 3}, 1.5);
  GameObject& root = Scenes::Active().Add("Place");
  ground.Build(root);

  std::vector<std::set<std::pair<float, float>>> knots;
  int blades = 0;
  for (const MeshRenderer* renderer : root.GetAllBelow<MeshRenderer>()) {
    const MeshData& mesh = renderer->Mesh()->Data();
    const bool isLand = renderer->Object().Name == "Land", isGrowth = renderer->Object().Name == "Growth";
    if (isLand) knots.emplace_back();
    for (size_t vertex = 0; vertex < mesh.Positions.size(); ++vertex) {
      const Vector2 point{mesh.Positions[vertex].x, mesh.Positions[vertex].z};
      if (isLand) knots.back().emplace(point.x, point.y);
      if (!isGrowth || mesh.Coordinates[vertex].y == 0) continue;  // it doesn't sway
      ++blades;
      ASSERT_GT(std::min(ground.DistanceToPath(point), ground.DistanceToWater(point)), -0.4);
    }
  }
  EXPECT_GT(blades, 300);
  ASSERT_EQ(knots.size(), 2u);
  const auto shared = std::ranges::count_if(knots[0], [&](const auto& knot) { return knots[1].contains(knot); });
  EXPECT_EQ(shared, 13 + 2) << "the knots of their border, and where the path's two edges cross it";
  EXPECT_LT(ground.PointAt({2, 3}).y, Ground::waterLevel);
}

TEST(KitGround, OneGoesOnWhereAnotherEnds) {
  constexpr Plot played{{0, 0}, {12, 6}};
  Ground south(forest, {{0, 0}, {12.8, 25.6}}, played, 3);
  const Ground north(forest, {{0, 25.6}, {12.8, 51.2}}, played, 11);
  south.AddPath({{5, 20}, {5, 25.6}});
  const auto heightsAt = [&](Vector2 point) { return std::pair(south.PointAt(point).y, north.PointAt(point).y); };
  // The path that only the south knows reaches the border at x = 5, and even there the heights
  // must agree.
  for (const float east : {1.f, 5.f, 9.f}) {
    const auto [one, other] = heightsAt({east, 25.6});
    EXPECT_FLOAT_EQ(one, other) << east;
  }
  // On flat ground the equalities above would prove nothing.
  EXPECT_NE(south.PointAt({9, 20}).y, south.PointAt({9, 25.6}).y);
}

const Model testPost("Test/Post",
                     [](Shape& shape) { shape.Box({40, 7, 0}, {1, 4, 1}, Glowing(0xFF0000), {.Bevel = 0}); });
const PictureOfModel testPostPicture("Test/PostPicture", "Test/Post", {.From = {0, 0, 1}, .Size = {64, 64}});
const SceneContent sceneThatAsksForAPicture("Test/AsksForAPicture",
                                            [](Scene&) { Catalogue::Find<Sprite>("Test/PostPicture"); });

TEST(KitStudio, FitsAndOutlinesAModelEvenWhileASceneIsBuilt) {
  ASSERT_TRUE(Gpu::OpenOffScreen());
  Scenes::Load("Test/AsksForAPicture");
  // Taking the picture must not leave a scene of its own behind.
  EXPECT_EQ(Scenes::Loaded().size(), 1u);

  const auto sprite = Catalogue::Find<Sprite>("Test/PostPicture");
  const Picture& picture = dynamic_cast<PictureTexture&>(*sprite->Texture).Picture();
  // The post is four times as high as it is wide. Filling about 50 rows, it is some 12 columns
  // wide around column 32, so column 10 stays empty; its dark outline follows below at row 59.
  for (const int y : {7, 32, 56}) EXPECT_GT(picture.At(32, y).r, 220) << y;
  EXPECT_GT(picture.At(32, 59).a, 200);
  EXPECT_LT(picture.At(32, 59).r, 30);
  EXPECT_EQ(picture.At(32, 63), Pixel());
  EXPECT_EQ(picture.At(10, 32), Pixel());
}

}  // namespace
}  // namespace Game::Kit
