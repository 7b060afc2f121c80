/*
 * Draws small textures onto off-screen targets and compares the pixels read back. The fixture's
 * SetUp opens a context before a test's body runs, and Show then works in a fixed order: target,
 * state, program, texture, geometry. The pictures are built from flat colors, so a wrong texel,
 * clip or blend factor shows up as a different pixel.
 */
#include <gtest/gtest.h>

#include "engine/device/device_facts.h"
#include "engine/gpu/draw_state.h"
#include "engine/gpu/geometry.h"
#include "engine/gpu/render_texture.h"
#include "engine/gpu/shader_program.h"

using namespace Engine;

class GpuDrawing : public testing::Test {
 protected:
  void SetUp() override { ASSERT_TRUE(Gpu::OpenOffScreen()); }

  // The fixture's members are constructed before SetUp runs, so the square gets its data at the
  // first drawing, when a context is open.
  void Show(const Texture& texture, RenderTexture& target, DrawState state = {}) {
    if (!square.IsFilled()) {
      square.SetVertices(std::array<Vector2, 4>{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}});
      square.SetIndices(std::array<uint32_t, 6>{0, 1, 2, 0, 2, 3});
    }
    target.Activate();
    state.Apply();
    program.Use();
    program.Set("shown", texture);
    square.Draw(0, 6);
  }

  static constexpr Pixel red{255, 0, 0, 255}, green{0, 255, 0, 255};
  Geometry square{{sizeof(Vector2), {{0, 2, 0}}}};
  // The corner serves twice: as the place in the texture and, taken from 0..1 to -1..1, as the
  // position. So the square covers the whole target.
  ShaderProgram program{"Test",
                        "layout(location = 0) in vec2 corner; out vec2 place;"
                        "void main() { place = corner; gl_Position = vec4(corner * 2.0 - 1.0, 0, 1); }",
                        "in vec2 place; uniform sampler2D shown; out vec4 color;"
                        "void main() { color = texture(shown, place); }"};
};

TEST_F(GpuDrawing, ShowsWhatWasPastedAfterTheFirstDrawing) {
  PictureTexture texture(Picture({2, 2}, red));
  RenderTexture target({2, 2});
  Show(texture, target);
  texture.Paste(Picture({1, 1}, green), 0, 1);
  Show(texture, target);

  EXPECT_EQ(target.Read().At(0, 1), green);
  EXPECT_EQ(target.Read().At(0, 0), red);
  EXPECT_EQ(Gpu::Counts().DrawCalls, 2);
  EXPECT_EQ(Gpu::Counts().Triangles, 4);
}

TEST_F(GpuDrawing, BlendsWithinTheClipAndResolvesSamples) {
  RenderTexture sampled({2, 1}, TargetFormat::ColorAndDepth, 4), plain({2, 1});
  sampled.Clear({0, 0, 1, 1});
  sampled.CopyTo(plain);
  // Alpha 51 is 51 / 255 = 0.2, so blue drops to 255 * 0.8 = 204, while red is added unscaled and
  // stays 51. The clip begins at x = 1 and spares the first pixel.
  Show(PictureTexture(Picture({1, 1}, {51, 0, 0, 51})), plain, {.Clip = PixelArea{1, 0, 1, 1}});

  EXPECT_EQ(plain.Read().At(0, 0), (Pixel{0, 0, 255, 255}));
  EXPECT_EQ(plain.Read().At(1, 0), (Pixel{51, 0, 204, 255}));
}

TEST_F(GpuDrawing, GoesOnInTheNextContext) {
  const PictureTexture texture(Picture({1, 1}, green));
  RenderTexture target({1, 1});
  Show(texture, target);
  Gpu::Close();
  EXPECT_EQ(target.Read().At(0, 0), Pixel{});

  ASSERT_TRUE(Gpu::OpenOffScreen());
  Show(texture, target);
  EXPECT_EQ(target.Read().At(0, 0), green);
  EXPECT_TRUE(DeviceFacts::Get().GraphicsVersion.starts_with("OpenGL ES 3"));
}

TEST_F(GpuDrawing, TheTextureLimitLeavesOutTheFullSize) {
  Picture stripes({2, 2}, red);
  stripes.Paste(Picture({1, 2}, green), 1, 0);
  const PictureTexture texture(stripes, {.HasSmallerCopies = true});
  RenderTexture target({2, 2});
  Show(texture, target);
  EXPECT_EQ(target.Read().At(0, 0), red);
  // The 2x2 size is now over the limit, which leaves the 1x1 copy. It is the mean of a red and a
  // green column, so green is about 255 / 2.
  Gpu::SetTextureLimit(1);
  Show(texture, target);
  EXPECT_NEAR(target.Read().At(0, 0).g, 128, 2);
}

TEST_F(GpuDrawing, ABrokenShaderIsNamedEachTime) {
  ShaderProgram broken("Broken", "void main() { nonsense; }", "void main() {}");
  EXPECT_THROW(broken.Use(), std::runtime_error);
  EXPECT_THROW(broken.Use(), std::runtime_error);
}

TEST(TemporaryTextures, AreHandedOutAgainOnceLetGo) {
  auto first = RenderTexture::Temporary({8, 8});
  const RenderTexture* address = first.get();
  EXPECT_NE(RenderTexture::Temporary({8, 8}), first);
  first.reset();
  // The texture let go is free by now, but its height differs from the one asked for here.
  EXPECT_NE(RenderTexture::Temporary({8, 4}).get(), address);
  EXPECT_EQ(RenderTexture::Temporary({8, 8}).get(), address);
}
