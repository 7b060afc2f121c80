/*
 * Draws simple quads through post effects and checks which effect runs, with which settings and in
 * what order. FarPaint, defined here, colours everything beyond 12 metres, which shows in single
 * pixels whether depth arrived and how volumes were blended. Effects live in the profile of a
 * volume; the camera applies the blended result when the fixture draws. The last test goes round
 * this path and draws into its own target with a command buffer.
 */
#include "engine/render/drawing/command_buffer.h"
#include "engine/render/drawing/render_quality.h"
#include "engine/render/post/built_in_effects.h"
#include "engine/render/post/post_volume.h"
#include "render_fixture.h"

using PostEffects = RenderFixture;

// _MainTex is the picture so far and _CameraDepthTexture the scene's depth. The cleared background
// counts as far too and is painted.
static const Shader farPaintShader({.Name = "Test/FarPaint",
                                    .Passes = {{.Library = ShaderLibrary::FullScreen, .Fragment = R"(
uniform vec4 _Paint;
void main() {
  bool isFar = DepthInMetres(texture(_CameraDepthTexture, coordinates).r) > 12.0;
  pixel = isFar ? _Paint : texture(_MainTex, coordinates);
})"}}});

// Paints over what is more than 12 metres away.
struct FarPaint : PostEffect {
  // Passing *this ties the parameter to its effect, which is how SetAllOverridden and the blending
  // of volumes reach it.
  PostParameter<Color> Paint{*this, {0, 0, 1, 1}};

  // Render() reads _CameraDepthTexture, so the effect has to ask for it.
  bool NeedsDepth() const override { return true; }
  void Render(const PostContext& context) override {
    Material material(farPaintShader);
    material.SetColor("_Paint", Paint.Value);
    DrawFullScreen(context.Source, context.Destination, material);
  }
};

TEST_F(PostEffects, ReadTheDepthAndBlendTheOverriddenSettingsOfVolumes) {
  // From the camera at z = -10 these are 11 and 13 metres away, on either side of the limit of 12.
  const Vector3 near(-2, 0, 1), far(2, 0, 3);
  for (const Vector3 place : {near, far}) PutMesh(Mesh::Quad(), "Unlit", place);
  auto& effect = PostVolume::FindOrCreate().Profile.Add<FarPaint>();
  EXPECT_EQ(PostVolume::FindOrCreate().Profile.Get<FarPaint>(), &effect);
  // Setting the value alone does not override it, so the paint is still the default blue below.
  effect.Paint.Value = {1, 0, 0, 1};
  Draw();
  EXPECT_EQ(At(near), white);
  EXPECT_EQ(At(far), blue);

  effect.SetAllOverridden(true);
  auto& higher = Put<PostVolume>();
  higher.Priority = 2;
  higher.Weight = 0.4f;
  higher.Profile.Add<FarPaint>().Paint.Override({0, 1, 0, 1});
  RenderQuality::Current().Samples = 1;
  Draw();
  // The higher volume counts for 0.4: red is 0.6 * 255 = 153 and green 0.4 * 255 = 102.
  EXPECT_TRUE(IsAbout(At(far), {153, 102, 0, 255}));

  higher.Profile.Get<FarPaint>()->IsActive = false;
  // Enabled is a parameter like the others and counts here because SetAllOverridden included it.
  effect.Enabled.Value = false;
  Draw();
  EXPECT_EQ(At(far), white);
}

TEST_F(PostEffects, BuiltInOnesComeAfterOurOwn) {
  PutMesh(Mesh::Quad(), "Unlit", {0, 0, 0}, {0, 0, 0, 1}).Object().Transform.SetScale(Vector3(4));
  PostProfile& profile = PostVolume::FindOrCreate().Profile;
  profile.Add<WorldBlur>().Radius.Override(60);
  profile.Add<FarPaint>();
  Draw();
  // The blur was added first but has to run last. The black quad ends at x = 2, so just inside it
  // the blur mixes in about half of the blue; painted after the blur, this pixel would stay black.
  EXPECT_NEAR(At({1.95f, 0, 0}).b, 128, 40);
  EXPECT_EQ(At({4.5f, 0, 0}), blue);
}

TEST_F(PostEffects, ABlurredWorldStandsStillUntilTheCameraTurnsOrAnotherScreenOpens) {
  MeshRenderer& thing = PutMesh(Mesh::Quad(), "Unlit");
  thing.Object().Transform.SetScale(Vector3(4));
  GameObject& screen = Put<PostVolume>().Object();
  screen.Get<PostVolume>()->Profile.Add<WorldBlur>();
  // The white quad fills the middle, so a white pixel tells whether the blurred picture in use was
  // taken with the quad in it.
  const auto isSeenAfter = [&](const std::function<void()>& change) {
    change();
    Draw();
    return At({0, 0, 0}) == white;
  };
  EXPECT_TRUE(isSeenAfter([] {}));
  // The quad is gone, but the kept picture still shows it. Only the moved camera below makes a new
  // one, which in turn does not notice that the quad is back.
  EXPECT_TRUE(isSeenAfter([&] { thing.SetEnabled(false); }));
  EXPECT_FALSE(isSeenAfter([&] { camera.Object().Transform.SetPosition({0, 0, -11}); }));
  EXPECT_FALSE(isSeenAfter([&] { thing.SetEnabled(true); }));
  screen.SetActive(false);
  EXPECT_TRUE(isSeenAfter([&] { screen.SetActive(true); }));
}

TEST_F(PostEffects, EdgesAreSmoothedBySamplesOrByAFilter) {
  // At 20 degrees the edges cross pixels. White on black without smoothing gives no value in
  // between, so a grey must come from samples or the filter.
  PutMesh(Mesh::Quad(), "Unlit").Object().Transform.SetRotation(FromAngles({0, 0, 20}));
  const auto hasGreys = [&](int samples, int preset) {
    RenderQuality::Current().Samples = samples;
    RenderQuality::Current().UsePreset(preset);
    Draw();
    return std::ranges::any_of(picture.Pixels(), [](Pixel pixel) { return pixel.r > 20 && pixel.r < 235; });
  };
  EXPECT_TRUE(hasGreys(4, 0));
  EXPECT_TRUE(hasGreys(0, 2));
  EXPECT_FALSE(hasGreys(0, 0));
}

TEST_F(PostEffects, ACommandBufferDrawsRenderersInAMaterialOfItsChoice) {
  MeshRenderer &kept = PutMesh(Mesh::Quad(), "Lit", {2, 0, 0}), &gone = PutMesh(Mesh::Quad(), "Lit", {-2, 0, 0});
  // The override has to hold for the Unlit material that the buffer draws with, not just for the
  // renderer's own.
  kept.Overrides().SetColor("_Color", {0, 1, 0, 1});
  const auto target = [](TargetFormat format) { return std::make_shared<RenderTexture>(PixelSize{100, 100}, format); };
  const auto color = target(TargetFormat::Color);
  CommandBuffer commands;
  commands.SetTarget(color, target(TargetFormat::Depth));
  commands.ClearTarget({0, 0, 0, 0});
  commands.LookThrough(camera);
  commands.DrawRenderer(kept, Material::Shared("Unlit"));
  commands.DrawRenderer(gone, Material::Shared("Unlit"));
  // The commands stay recorded, so the same buffer runs again below. By then one renderer is
  // destroyed, and its command has to be passed over.
  commands.Execute();  // without a context
  DestroyNow(gone.Object());

  ASSERT_TRUE(Gpu::OpenOffScreen());
  commands.Execute();
  // The target has the size of the screen, so At() finds the same places in it.
  picture = color->Read();
  EXPECT_EQ(At({2, 0, 0}), green);
  EXPECT_EQ(At({-2, 0, 0}), Pixel{});
}
