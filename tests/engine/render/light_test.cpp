/*
 * Renders a grey plane under a sun or lamps and compares single pixels with the colours sunny and
 * shady. The tests share one ground, sun and camera; they change settings or add objects, call
 * Draw() and then read the picture through At(). As the sun slants along +x at 45 degrees, a thing
 * at height h throws its shadow h metres to the right, and the places where shadows are looked for
 * follow from that.
 */
#include "engine/render/drawing/render_quality.h"
#include "render_fixture.h"

// Grey ground seen from above, under a sun that comes from the left at 45 degrees.
class Lighting : public RenderFixture {
 protected:
  Lighting() { LookDown(); }

  // By the tone curve, from sky (0.21, 0.32, 0.52) and sun (1.62, 1.2, 0.66) on a grey of one half.
  static constexpr Pixel sunny{148, 139, 129, 255}, shady{66, 79, 98, 255};
  MeshRenderer& ground = PutMesh(Mesh::Plane(), "Lit", {0, 0, 0}, {0.5f, 0.5f, 0.5f, 1});
  Light& sun = Put<Light>({0, 0, 0}, {45, 90, 0});
};

// The cube is 9 metres up at x = -7, so its shadow lands around x = -7 + 9 = 2. It reaches a metre
// to either side in x and half a metre in z, which leaves the origin and the points 2 metres off
// in z in full sun.
TEST_F(Lighting, ShadowsFallFromBeyondThePictureAtEveryQuality) {
  PutMesh(Mesh::Cube(), "Lit", {-7, 9, 0});
  camera.IsOrthographic = false;
  camera.Object().Transform.SetPosition({0, 10, -10});
  camera.Object().Transform.LookAt({0, 0, 0});
  // Only the first element spells out std::pair; the braced ones take their type from it.
  // UsePreset gets 0, 0 and 2 in the three rounds.
  for (const auto& [kind, cascades] : {std::pair(ShadowKind::Soft, 1), {ShadowKind::Hard, 0}, {ShadowKind::Soft, 4}}) {
    sun.Shadows = kind;
    RenderQuality::Current().ShadowCascades = cascades;
    RenderQuality::Current().UsePreset(cascades / 2);
    Draw();
    EXPECT_TRUE(IsAbout(At({2, 0, 0}), shady)) << cascades;
    for (const Vector3 open : {Vector3(0, 0, 0), {2, 0, 2}, {2, 0, -2}}) {
      EXPECT_TRUE(IsAbout(At(open), sunny)) << cascades;
    }
  }
}

TEST_F(Lighting, ShadowsCanBeTakenAwayInManyWays) {
  MeshRenderer& cube = PutMesh(Mesh::Cube(), "Lit", {0, 2, 0});
  // Changes one setting, draws and puts the old value back, so that each call starts from the full
  // shadow. The setting comes by reference, since changing a copy would not reach the renderer.
  const auto expectSunnyWith = [&](auto& setting, auto value) {
    const auto before = std::exchange(setting, value);
    Draw();
    EXPECT_TRUE(IsAbout(At({2, 0, 0}), sunny));
    setting = before;
  };
  expectSunnyWith(cube.CastsShadows, false);
  expectSunnyWith(ground.ReceivesShadows, false);
  expectSunnyWith(sun.Shadows, ShadowKind::None);
  expectSunnyWith(sun.ShadowStrength, 0.001f);
  expectSunnyWith(RenderQuality::Current().ShadowDistance, 0.0f);
  // With everything restored the shadow must be back; otherwise the checks above would also pass
  // in a scene that never had one.
  Draw();
  EXPECT_TRUE(IsAbout(At({2, 0, 0}), shady));
}

TEST_F(Lighting, ShadowsOfStillThingsAreKeptUntilAnyOfThemChanges) {
  MeshRenderer& cube = PutMesh(Mesh::Cube(), "Lit", {0, 2, 0});
  Transform& walker = PutMesh(Mesh::Cube(), "Lit", {0, 2, 4}).Object().Transform;
  // The walker shifts by a millimetre from frame to frame, so it is never still while the cube is.
  // Its own shadow at {2, 0, 4} has to be there in every call, whatever happens to the kept ones.
  const auto isShadyAt = [&](Vector3 place) {
    for (int frame = 0; frame < 40; ++frame) {
      walker.SetPosition({0, 2, 4 + 0.001f * static_cast<float>(frame % 2)});
      Display::Draw();
    }
    Draw();
    EXPECT_TRUE(IsAbout(At({2, 0, 4}), shady));
    return IsAbout(At(place), shady);
  };
  // Keeps the ground out of the shadow map, so that the drop in the count below is just the cube:
  // 6 faces of 2 triangles.
  ground.CastsShadows = false;
  Draw();
  const int64_t trianglesAtFirst = Gpu::Counts().Triangles;
  EXPECT_TRUE(isShadyAt({2, 0, 0}));
  EXPECT_EQ(Gpu::Counts().Triangles, trianglesAtFirst - 12) << "the cube is in the map already";

  cube.CastsShadows = false;
  EXPECT_FALSE(isShadyAt({2, 0, 0}));
  cube.CastsShadows = true;
  EXPECT_TRUE(isShadyAt({2, 0, 0}));
  // The shadow goes along in z, from {2, 0, 0} to {2, 0, -3}, and must not stay behind at the old
  // place.
  cube.Object().Transform.SetPosition({0, 2, -3});
  EXPECT_FALSE(isShadyAt({2, 0, 0}));
  EXPECT_TRUE(isShadyAt({2, 0, -3}));
  camera.Object().Transform.SetPosition({1, 10, 0});
  EXPECT_TRUE(isShadyAt({2, 0, -3}));
  cube.SetEnabled(false);
  EXPECT_FALSE(isShadyAt({2, 0, -3}));
}

TEST_F(Lighting, TheSunLeavesOutLayersAndAmbientLightTints) {
  // The sun skips the ground's layer, so only light from the sky is left. The ambient colour
  // multiplies it: red times 0 vanishes, green and blue times 1 stay as in shady.
  ground.Object().SetLayer(7);
  sun.CullingMask = ~LayerBit(7);
  Atmosphere::OfWorld().AmbientLight = {0, 1, 1, 1};
  Draw();
  EXPECT_TRUE(IsAbout(At({0, 0, 0}), {0, shady.g, shady.b, 255}));
}

TEST_F(Lighting, LampsReachAsFarAsTheirRangeAndCone) {
  sun.SetEnabled(false);
  auto& lamp = Put<Light>({0, 1, 0}, {90, 0, 0});
  lamp.Kind = LightKind::Point;
  lamp.Range = 3;
  // At {3.2, 0, 0} the lamp is sqrt(3.2 * 3.2 + 1) = 3.35 metres away, past its range of 3. The
  // loop ends on false, so the spot below is not lit per vertex.
  for (const bool isPerVertex : {true, false}) {
    lamp.IsPerVertex = isPerVertex;
    Draw();
    EXPECT_GT(At({1, 0, 0}).r, shady.r + 15);
    EXPECT_TRUE(IsAbout(At({3.2f, 0, 0}), shady));
  }
  lamp.Kind = LightKind::Spot;
  Draw();
  // Seen from 1 metre up, 0.25 metres aside is 14 degrees off the axis and 0.65 metres is 33, so
  // the edge of the cone has to lie between them.
  EXPECT_GT(At({0.25f, 0, 0}).r, shady.r + 30);
  EXPECT_TRUE(IsAbout(At({0.65f, 0, 0}), shady));  // between two vertices
}

TEST_F(Lighting, FogAndVignetteLieOverTheLightButNotOverWhatGlows) {
  Atmosphere::OfWorld().Vignette = {0, 0, 0, 1};
  Draw();
  EXPECT_TRUE(IsAbout(At({0, 0, 0}), sunny));
  EXPECT_LT(At({4.9f, 0, 4.9f}).r, 10);

  // Works on a copy, so the data of the mesh that Mesh::Plane() returns stays as it is.
  MeshData glowing = Mesh::Plane()->Data();
  glowing.Glows.assign(glowing.Positions.size(), 1);
  ground.SetMesh(std::make_shared<Mesh>(glowing));
  Draw();
  EXPECT_TRUE(IsAbout(At({4.9f, 0, 4.9f}), {128, 128, 128, 255}));

  // The camera is 10 metres up, beyond FogEnd, so the fog has its full alpha of 0.5, even over
  // what glows: red is (255 + 128) / 2 = 191, green and blue are 128 / 2 = 64.
  Atmosphere::OfWorld() = {.Fog = {1, 0, 0, 0.5f}, .FogStart = 1, .FogEnd = 5};
  Draw();
  EXPECT_TRUE(IsAbout(At({0, 0, 0}), {191, 64, 64, 255}));
}

TEST_F(Lighting, ALitMaterialTakesATextureAFlashAndAnAlpha) {
  Material& material = ground.OwnMaterial();
  material.SetMainTexture(std::make_shared<PictureTexture>(Picture({1, 1}, green)));
  Draw();
  EXPECT_TRUE(IsAbout(At({0, 0, 0}), {0, sunny.g, 0, 255}));

  // The flash lifts the texture to its full green, not to white. At alpha 0.4 that gives 0.4 * 255
  // = 102 green over 0.6 * 255 = 153 of the red background.
  material.SetColor("_FlashColor", {1, 1, 1, 1});
  material.SetMainColor({1, 1, 1, 0.4f});
  material.State = DrawState::SeeThrough();
  material.Queue = RenderQueue::SeeThrough;
  camera.Background = Color{1, 0, 0, 1};
  Draw();
  EXPECT_TRUE(IsAbout(At({0, 0, 0}), {153, 102, 0, 255}));
}

TEST_F(Lighting, AStageHasItsOwnLightsAndAtmosphere) {
  camera.Stage = ground.Object();
  camera.OwnAtmosphere = Atmosphere{.AmbientLight = {0, 0, 0, 1}};
  for (const Color color : {Color{0, 1, 0, 1}, Color{0, 0, 1, 1}}) {
    auto& light = Put<Light>({0, 0, 0}, {45, 0, 0});
    // Being below the ground puts the light on the camera's stage. The sun is not below it, so no
    // red may show up.
    light.Object().SetParent(&ground.Object());
    light.Color = color;
  }
  Draw();
  const Pixel seen = At({0, 0, 0});
  EXPECT_EQ(seen.r, 0);
  EXPECT_GT(seen.g, 100);
  EXPECT_NEAR(seen.b, seen.g, 2);  // the second directional one shines as a lamp
}

TEST_F(Lighting, GrassAndWaterMoveWithTime) {
  for (const char* shader : {"Grass", "Water"}) {
    ground.SetSharedMaterial(Material::Shared(shader));
    ground.SharedMaterial()->SetFloat("_Sway", 1);
    Draw();
    // A copy, because the next Draw() overwrites the picture.
    const Picture before = picture;
    FrameLoop::StepThrough(1);
    Draw();
    EXPECT_FALSE(std::ranges::equal(before.Pixels(), picture.Pixels())) << shader;
  }
}
