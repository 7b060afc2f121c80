/*
 * Tests cameras by the numbers they compute and by the pixels they draw. The fixture supplies a
 * main camera that looks along z from 10 units before the origin, and helpers to place meshes,
 * draw a frame and read its color at a point of the world. For virtual cameras, a director on the
 * main camera's object picks the live one and moves the main camera to it, so those tests read its
 * position after FrameLoop::Step.
 */
#include "engine/render/cameras/camera_director.h"
#include "engine/render/drawing/immediate_lines.h"
#include "engine/render/drawing/render_quality.h"
#include "render_fixture.h"

using Cameras = RenderFixture;

TEST_F(Cameras, MapPointsToTheScreenAndBack) {
  Screen::Set({.Width = 200, .Height = 100});
  // The view is 10 units high and, at this shape of screen, 20 wide, so 10 pixels make a unit: 100
  // + 50 and 50 - 25. The third number is the depth in front of the camera.
  EXPECT_TRUE(IsAt(camera.WorldToScreen({5, -2.5f, 0}), {150, 25, 10}));
  EXPECT_TRUE(IsAt(camera.ScreenToRay({150, 25}).At(9.7f), {5, -2.5f, 0}));

  camera.IsOrthographic = false;
  camera.FieldOfView = 90;
  // At 90 degrees and depth 10 half the view is 10 units high and 20 wide, so the point lies three
  // quarters across and at the top edge.
  EXPECT_TRUE(IsAt(camera.WorldToViewport({10, 10, 0}), {0.75f, 1, 10}));
  EXPECT_LT(camera.WorldToViewport({0, 0, -20}).z, 0);

  camera.Object().Transform.SetRotation(FromAngles({20, 30, 10}));
  const Vector3 point(4, -3, 2), onScreen = camera.WorldToScreen(point);
  const Ray ray = camera.ScreenToRay(onScreen);
  EXPECT_TRUE(IsAt(ray.At(glm::distance(ray.Origin, point)), point));
  const Vector4 clip = camera.ProjectionMatrix() * camera.ViewMatrix() * Vector4(point, 1);
  EXPECT_NEAR((clip.x / clip.w + 1) * 100, onScreen.x, 1e-3);
}

TEST_F(Cameras, TheMainOneIsActiveAndTagged) {
  Put<Camera>();
  EXPECT_EQ(Camera::Main(), &camera);
  camera.SetEnabled(false);
  EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(Cameras, ShowTheirStageAloneInTheirTargetWhenAsked) {
  PutMesh(Mesh::Cube(), "Unlit", {-2, 0, 0}, {1, 0, 0, 1});
  auto& studio = Put<Camera>({0, 0, -10});
  studio.SetEnabled(false);
  studio.IsOrthographic = true;
  studio.Target = std::make_shared<RenderTexture>(PixelSize{50, 50});
  studio.Background = Color{0, 0, 0, 0};
  studio.Stage = PutMesh(Mesh::Cube(), "Unlit", {2, 0, 0}, {0, 1, 0, 1}).Object();
  studio.RenderNow();  // nothing to draw with yet
  Draw();
  // The disabled studio is left out of the frame, so its target stays empty until RenderNow. At 5
  // pixels a unit, x = 2 is column 35 and the red cube's x = -2 is column 15.
  EXPECT_EQ(studio.Target->Read().At(35, 25), Pixel{});

  const RenderTexture* active = RenderTexture::Active();
  studio.RenderNow();
  EXPECT_EQ(RenderTexture::Active(), active);
  EXPECT_EQ(studio.Target->Read().At(35, 25), green);
  EXPECT_EQ(studio.Target->Read().At(15, 25), Pixel{});
}

TEST_F(Cameras, OneWithoutBackgroundDrawsItsLayersOverTheOthers) {
  PutMesh(Mesh::Cube(), "Unlit", {0, 0, 0}, {1, 0, 0, 1}).Object().Transform.SetScale(Vector3(4));
  PutMesh(Mesh::Cube(), "Unlit", {0, 0, 9}, {0, 1, 0, 1}).Object().SetLayer(5);
  auto& above = Put<Camera>({0, 0, -10});
  above.IsOrthographic = true;
  above.Background.reset();
  above.CullingMask = LayerBit(5);
  // The main camera must draw first, since the other one clears nothing. The green cube lies
  // behind the red one, so it shows only if the first camera's depth no longer counts.
  camera.Order = -1;
  for (const int samples : {4, 1}) {
    RenderQuality::Current().Samples = samples;
    Draw();
    EXPECT_EQ(At({0, 0, 0}), green);
    EXPECT_EQ(At({1.5f, 0, 0}), red);
  }
}

TEST_F(Cameras, DrawImmediateLinesInThatOnePicture) {
  Camera::Beginning().Subscribe(camera,
                                [](Camera&) { ImmediateLines::Draw({-4, 2.05f, 0}, {4, 2.05f, 0}, {0, 0, 1, 1}); });
  Draw();
  EXPECT_EQ(At({3, 2.05f, 0}), blue);
  EXPECT_EQ(At({3, 2.35f, 0}), black);
  Camera::Beginning().Unsubscribe(camera);
  Draw();
  EXPECT_EQ(At({3, 2.05f, 0}), black);
}

TEST_F(Cameras, StretchASmallerPictureOverTheScreen) {
  PutMesh(Mesh::Cube(), "Unlit", {3, 3, 0});
  RenderQuality::Current().ResolutionFactor = 0.5f;
  Draw();
  EXPECT_EQ(camera.ScaledSize(), (PixelSize{50, 50}));
  EXPECT_EQ(At({3, 3, 0}), white);
}

class VirtualCameras : public RenderFixture {
 protected:
  Vector3 Position() const { return camera.Object().Transform.Position(); }

  CameraDirector& director = camera.Object().Add<CameraDirector>();
  VirtualCamera& home = Put<VirtualCamera>({0, 0, 0});
};

TEST_F(VirtualCameras, TheHighestPriorityGoesLiveByTheDefaultBlend) {
  auto& world = Put<VirtualCamera>({8, 0, 0});
  world.Priority = 9;
  world.FieldOfView = 50;
  director.DefaultBlend = {BlendStyle::Linear, 1};
  FrameLoop::Step(0.1);
  EXPECT_TRUE(IsAt(Position(), {0, 0, 0}));  // the first one is cut to

  world.Priority = 13;
  FrameLoop::Step(0.25);
  EXPECT_EQ(director.Live(), &world);
  // A quarter of the one second blend is done: 8 * 0.25 = 2, and the field of view gets from 30 to
  // 30 + 20 * 0.25 = 35.
  EXPECT_TRUE(IsAt(Position(), {2, 0, 0}));
  EXPECT_FLOAT_EQ(camera.FieldOfView, 35);

  world.Priority = 9;  // back, from where it has got to
  FrameLoop::Step(0.25);
  // The new blend starts at x = 2, not at world's 8, and a quarter of it is done: 2 * 0.75 = 1.5.
  EXPECT_TRUE(IsAt(Position(), {1.5f, 0, 0}));

  director.DefaultBlend.Style = BlendStyle::Cut;
  home.Object().SetActive(false);
  FrameLoop::Step(0.01);
  EXPECT_TRUE(IsAt(Position(), {8, 0, 0}));
  EXPECT_FALSE(director.IsBlending());
}

TEST_F(VirtualCameras, FollowAtTheirDistanceAndLookAtTheirTarget) {
  GameObject& hero = Scenes::Active().Add("Hero");
  home.Object().Transform.SetRotation(FromAngles({48, 0, 0}));
  home.Follow = hero;
  home.CameraDistance = 20;
  home.Damping = 0.5f;
  hero.Transform.SetPosition({30, 0, 7});
  FrameLoop::Step(0.02);
  EXPECT_TRUE(IsAt(camera.WorldToViewport({30, 0, 7}), {0.5f, 0.5f, 20}));

  hero.Transform.SetPosition({40, 0, 7});
  FrameLoop::Step(0.25);
  // Half the damping time has passed and a tenth of the 10 units is left, which fits a gap that
  // shrinks to 1% in the whole time.
  EXPECT_NEAR(Position().x, 39, 1e-3);

  home.Follow = nullptr;
  home.LookAt = hero;
  hero.Transform.SetPosition(Position() + 3.0f * right);
  FrameLoop::Step(0.02);
  EXPECT_TRUE(IsAt(camera.Object().Transform.Forward(), right));
}

TEST_F(VirtualCameras, ShakeWithinTheirAmplitudeAndComeToRest) {
  home.Noise.Profile = std::make_shared<NoiseProfile>(NoiseProfile{{{.Frequency = 5, .Position = {0.1f, 0, 0}}}});
  home.Noise.AmplitudeGain = 3;
  home.Noise.Reseed();
  float widest = 0;
  for (int frame = 0; frame < 100; ++frame) {
    FrameLoop::Step(0.02);
    widest = std::max(widest, glm::length(Position()));
  }
  EXPECT_GT(widest, 0.1f);
  // The profile's 0.1 times the gain of 3 bounds the shake at 0.3, with a little room for
  // rounding.
  EXPECT_LT(widest, 0.31f);
  home.Noise.AmplitudeGain = 0;
  FrameLoop::Step(0.02);
  EXPECT_EQ(Position(), Vector3(0));
}
