/*
 * Draws user interfaces off screen and checks single pixels, counts of lit ones, the number of
 * draw calls and whether a frame is drawn at all. The fixture sets a screen of 100 by 100 and
 * covers it with one image, which tests change, cover or disable. Most checks take a fresh picture
 * after each change, so what was drawn before must not linger.
 */
#include "engine/base/colors.h"
#include "engine/device/screen.h"
#include "engine/gpu/display.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/particles/particle_system.h"
#include "engine/render/post/built_in_effects.h"
#include "engine/render/post/post_volume.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/canvas/canvas_scaler.h"
#include "engine/ui/canvas/clip.h"
#include "engine/ui/graphics/dissolve.h"
#include "engine/ui/graphics/raw_image.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "engine/ui/graphics/ui_particles.h"
#include "engine/ui/text/text_label.h"
#include "ui_fixture.h"

using namespace Engine;

class UiDrawing : public UiFixture {
 protected:
  UiDrawing() { Screen::Set({.Width = 100, .Height = 100}); }

  static std::shared_ptr<Sprite> PlainSprite(Pixel color, int side) {
    return std::make_shared<Sprite>(std::make_shared<PictureTexture>(Picture({side, side}, color)));
  }
  // Ten metres before the origin, where it sees ten metres from the bottom to the top.
  static Camera& AddCamera() {
    GameObject& eye = Scenes::Active().Add("Camera");
    eye.Tag = "MainCamera";
    eye.Transform.SetPosition({10, 0, 0});
    eye.Transform.LookAt({0, 0, 0});
    auto& camera = eye.Add<Camera>();
    // Half the height is 0.5 per metre of distance, so at 10 metres the view is 10 metres high and
    // a metre takes 10 pixels.
    camera.FieldOfView = glm::degrees(2 * std::atan(0.5f));
    camera.Background = Rgb(0);
    return camera;
  }
  static int LitPixels() {
    const Picture picture = Display::TakePicture();
    // Looks at red only: white and red count as lit, blue and black as dark. Each call takes a new
    // picture.
    return static_cast<int>(std::ranges::count_if(picture.Pixels(), [](Pixel pixel) { return pixel.r > 127; }));
  }

  static constexpr Pixel black{0, 0, 0, 255}, red{255, 0, 0, 255}, blue{0, 0, 255, 255};
  Image& image = *AddBox(root, "Image", {{0, 0}, {100, 100}}).Get<Image>();
};

TEST_F(UiDrawing, AShapeKeepsItsCrispBorderOnADenseScreen) {
  image.Sprite = ShapeSprite::Of({{.Top = Rgb(0xFF0000), .Corners = 20, .Border = 2, .BorderColor = Rgb(0x0000FF)}});
  root.Add<CanvasScaler>().ReferenceSize = {100, 100};
  Screen::Set({.Width = 300, .Height = 300});
  const Picture picture = Display::TakePicture();
  // At scale 3 the corner has a radius of 60 and its centre at (60, 60). This pixel is about 70
  // away from there, so it lies outside the shape.
  EXPECT_EQ(picture.At(10, 10), black);
  // The border of 2 becomes 6 pixels, 0 to 5, and the next one is red without any blending.
  EXPECT_EQ(picture.At(150, 5), blue);
  EXPECT_EQ(picture.At(150, 6), red);
}

// As a full screen does, whose world behind it is blurred.
TEST_F(UiDrawing, IsLeftOutWhileNothingChanges) {
  Camera& camera = AddCamera();
  GameObject& backdrop = Scenes::Active().Add("Backdrop");
  backdrop.Add<PostVolume>().Profile.Add<WorldBlur>();
  const auto film = std::make_shared<RenderTexture>(PixelSize{40, 40});
  AddBox(root, "View", {{20, 20}, {60, 60}}).Add<RawImage>().Texture = film;
  auto& dissolve = image.Object().Add<Dissolve>();
  const auto photo = std::make_shared<PictureTexture>(Picture({8, 8}, red));
  image.Sprite = std::make_shared<Sprite>(photo);
  ASSERT_TRUE(Gpu::OpenOffScreen());
  EXPECT_TRUE(Display::Draw());

  // One change each of a colour, a texture's pixels, a render texture, the camera and the screen.
  // Draw tells whether it drew, so each must cause exactly one new frame after an idle one.
  const std::function<void()> changes[] = {
      [&] { image.Color.a = 0.5f; },
      [&] { photo->Paste(Picture({2, 2}, blue), 3, 3); },
      [&] { film->Clear({0, 1, 0, 1}); },
      [&] { camera.Object().Transform.SetPosition({9, 0, 0}); },
      [&] { Screen::Set({.Width = 120, .Height = 100}); },
  };
  for (const auto& change : changes) {
    EXPECT_FALSE(Display::Draw());
    change();
    EXPECT_TRUE(Display::Draw());
  }
  dissolve.Location = 0.5f;
  // A picture in the middle of dissolving is drawn anew in each frame, even if its Location stays
  // the same.
  for (int frame = 0; frame < 2; ++frame) EXPECT_TRUE(Display::Draw());
  dissolve.Location = 0;
  // Without the blur the world behind is visible as it is, and then no frame may be left out.
  backdrop.SetActive(false);
  for (int frame = 0; frame < 2; ++frame) EXPECT_TRUE(Display::Draw());
}

TEST_F(UiDrawing, FillsCoverTheirShareFromTheirSide) {
  struct Case {
    FillMethod Method;
    bool Backwards;
    float Amount;
    glm::ivec2 Lit, Dark;
  };
  for (const Case& filled : {Case{FillMethod::Horizontal, false, 0.3f, {10, 50}, {90, 50}},
                             Case{FillMethod::Vertical, true, 0.4f, {50, 90}, {50, 10}},
                             Case{FillMethod::Bar, true, 0.2f, {90, 50}, {10, 50}},
                             Case{FillMethod::Radial, false, 0.125f, {60, 90}, {90, 60}},
                             Case{FillMethod::Radial, true, 0.75f, {90, 10}, {90, 90}}}) {
    image.Fill = filled.Method;
    image.FillsBackwards = filled.Backwards;
    image.SetFillAmount(filled.Amount);
    // The screen has 10,000 pixels, so 0.3 means 3000. The tolerance is for the pixels along
    // slanted edges.
    EXPECT_NEAR(LitPixels(), filled.Amount * 10'000, 50);
    const Picture picture = Display::TakePicture();
    EXPECT_EQ(picture.At(filled.Lit.x, filled.Lit.y).r, 255);
    EXPECT_EQ(picture.At(filled.Dark.x, filled.Dark.y), black);
  }
}

TEST_F(UiDrawing, ClipsCutTurnedChildrenAndGroupsFadeThem) {
  image.SetEnabled(false);
  GameObject& window = AddBox(root, "Window", {{20, 20}, {60, 50}});
  window.Get<Image>()->SetEnabled(false);
  window.Add<Clip>();
  AddBox(window, "Turned", {{-100, -100}, {200, 200}}).Transform.SetLocalRotation(FromAngles({0, 0, 30}));
  // An Alpha above 1 counts as 1. Otherwise the 0.5 of the outer group, which is multiplied with
  // it, would not bring the red down to 128.
  window.Add<CanvasGroup>().Alpha = 7;
  // The turned child is larger than the window, so exactly the window's 40 by 30 pixels are lit.
  EXPECT_EQ(LitPixels(), 40 * 30);
  root.Add<CanvasGroup>().Alpha = 0.5f;
  EXPECT_NEAR(Display::TakePicture().At(30, 30).r, 128, 1);
}

TEST_F(UiDrawing, ShowsTheOverrideAndWhatATextureHoldsNow) {
  image.Sprite = PlainSprite(red, 300);
  image.OverrideSprite = PlainSprite(blue, 8);
  EXPECT_EQ(Display::TakePicture().At(0, 99), blue);
  image.OverrideSprite = nullptr;
  EXPECT_EQ(Display::TakePicture().At(0, 99), red);
  // The texture has been drawn before, so a copy kept from then would still show red. Only the
  // half from row 150 on is changed.
  static_cast<PictureTexture&>(*image.Sprite->Texture).Paste(Picture({300, 150}, blue), 0, 150);
  EXPECT_EQ(Display::TakePicture().At(0, 99), blue);
  EXPECT_EQ(Display::TakePicture().At(0, 0), red);

  const auto target = std::make_shared<RenderTexture>(PixelSize{4, 4});
  target->Clear(Rgb(0x0000FF));
  root.AddChild("Raw").Add<RawImage>().Texture = target;
  EXPECT_EQ(Display::TakePicture().At(0, 0), blue);
}

TEST_F(UiDrawing, BoxesPicturesAndLettersShareOneDrawCallEvenWhenTheAtlasOverflows) {
  for (int i = 0; i < 130; ++i) {
    GameObject& cell = AddBox(root, "Cell", {{0, 0}, {100, 100}});
    // The pictures together have 1.3 million pixels. All cells lie on top of each other, and only
    // the last is blue, so its colour shows that the order survives.
    cell.Get<Image>()->Sprite = PlainSprite(i == 129 ? blue : red, 100);
    auto& label = cell.AddChild("Count").Add<TextLabel>();
    label.SetText(std::to_string(i));
    label.Outline = 2;
  }
  EXPECT_EQ(Display::TakePicture().At(99, 99), blue);
  EXPECT_EQ(Gpu::Counts().DrawCalls, 1);
  // The blue cell on top counts as dark, so what is lit here comes from its label.
  EXPECT_GT(LitPixels(), 40);
}

TEST_F(UiDrawing, ADissolvingPictureGoesPatchByPatch) {
  auto& dissolve = image.Object().Add<Dissolve>();
  dissolve.PatchSize = 10;
  EXPECT_EQ(LitPixels(), 10'000);
  dissolve.Location = 0.55f;
  // Patches of 10 make 100 in all, and they vanish whole and scattered, so the share is only
  // roughly half.
  EXPECT_NEAR(LitPixels(), 5000, 2500);
  dissolve.Location = 1;
  EXPECT_EQ(LitPixels(), 0);
}

TEST_F(UiDrawing, ATextInTheWorldFacesTheCamerasThatSeeItsLayer) {
  image.SetEnabled(false);
  Camera& camera = AddCamera();
  GameObject& sign = Scenes::Active().Add("Sign");
  sign.SetLayer(3);
  AddWorldText(sign, 4).SetText("█");
  const int near = LitPixels();
  EXPECT_GT(near, 800);
  sign.Transform.SetPosition({-10, 0, 0});
  // Twice the distance halves width and height, which leaves a quarter of the pixels.
  EXPECT_NEAR(LitPixels(), near / 4.0, near / 20.0);
  // Behind the camera, which stands at 10 and looks towards 0.
  sign.Transform.SetPosition({20, 0, 0});
  EXPECT_EQ(LitPixels(), 0);
  sign.Transform.SetPosition({0, 0, 0});
  // The sign is on layer 3, so a camera that sees only layer 0 leaves it out.
  camera.CullingMask = LayerBit(0);
  EXPECT_EQ(LitPixels(), 0);
}

TEST_F(UiDrawing, ParticlesLieAmongTheGraphicsAtTheirScale) {
  image.SetEnabled(false);
  auto& sparks = root.AddChild("Sparks").Add<UiParticles>();
  sparks.Sprite = PlainSprite(red, 4);
  sparks.Scale = 20;
  sparks.System().Emit({.Position = Vector3(1, 0, 0), .Velocity = Vector3(0), .Size = Vector3(1), .Lifetime = 0.2f});
  // A position of 1 at scale 20 is 20 pixels right of the centre at 50. The particle is 20 wide
  // and reaches from 60 to 80.
  EXPECT_EQ(Display::TakePicture().At(70, 50), red);
  AddBox(root, "Cover", {{70, 0}, {100, 100}}).Get<Image>()->Color = Rgb(0);
  // The cover comes later among the children and so lies on top. It hides everything from 70 on
  // and leaves 10 by 20 pixels.
  EXPECT_EQ(LitPixels(), 10 * 20);
  FrameLoop::StepThrough(0.3);
  EXPECT_EQ(LitPixels(), 0);
}

TEST_F(UiDrawing, TheBordersOfASpriteDontStretch) {
  Picture framed({8, 8}, red);
  framed.Paste(Picture({4, 4}, blue), 2, 2);
  // Without smoothing, red and blue don't mix at the edge, and the count can be exact.
  image.Sprite = std::make_shared<Sprite>(std::make_shared<PictureTexture>(framed, Sampling{.IsSmooth = false}));
  image.Sprite->Border = Vector4(2);
  // The red frame stays 2 pixels wide. Stretched with the picture from 8 to 100, it would be 25.
  EXPECT_EQ(LitPixels(), 100 * 100 - 96 * 96);
}
