/*
 * Renders a small scene and reads pixels back to test the outline and fog effects. The outline
 * component sits on the square, while its settings live in the profile of the shared post volume,
 * which Effect reaches. Tests override those settings, draw and probe points given in world
 * coordinates.
 */
#include "content/lighting/lighting.h"
#include "engine/render/drawing/render_quality.h"
#include "engine/render/post/post_volume.h"
#include "engine/render/render_fixture.h"
#include "game/presentation/outline/post_process_outline.h"
#include "game/presentation/outline/post_process_outline_component.h"
#include "game/presentation/post_processing_fog.h"

namespace Game {

// A white square of two metres, which are twenty pixels, with a red outline of three.
class OutlinedSquare : public RenderFixture {
 protected:
  // Sampling and edge smoothing are off so that pixels keep pure colours near edges. The members
  // declared below are already built when this body runs.
  OutlinedSquare() {
    RenderQuality::Current().Samples = 0;
    RenderQuality::Current().SmoothsEdges = false;
    Lighting::AddLight(Scenes::Active().Add("Lighting"));
    square.Object().Transform.SetLocalScale(Vector3(2));
    outline.SetColor({1, 0, 0, 1});
  }
  static PostProcessOutline& Effect() { return *PostVolume::FindOrCreate().Profile.Get<PostProcessOutline>(); }

  MeshRenderer& square = PutMesh(Mesh::Quad(), "Unlit");
  PostProcessOutlineComponent& outline = square.Object().Add<PostProcessOutlineComponent>();
};

TEST_F(OutlinedSquare, HasItsLineForAsLongAsTheComponentIsOn) {
  Draw();
  // The square ends at x 1 and three pixels are 0.3 metres, so the line covers 1 to 1.3. The
  // probes lie inside the square, on the line and beyond it.
  EXPECT_TRUE(IsAbout(At({0.85f, 0, 0}), white));
  EXPECT_TRUE(IsAbout(At({1.15f, 0, 0}), red));
  EXPECT_TRUE(IsAbout(At({1.45f, 0, 0}), black));

  outline.SetEnabled(false);
  EXPECT_FALSE(Effect().IsActive);
  Draw();
  EXPECT_TRUE(IsAbout(At({1.15f, 0, 0}), black));
}

TEST_F(OutlinedSquare, HasNoneWhereItIsHiddenUnlessThatIsInverted) {
  // This blue quad covers x 0.5 to 1.5 in front of the square, hiding the line at 1.15 but leaving
  // the one at -1.15 open. Inverting swaps which of the two is drawn.
  PutMesh(Mesh::Quad(), "Unlit", {1, 0, -1}, {0, 0, 1, 1});
  for (const bool isInverted : {false, true}) {
    Effect().InvertDepthCulling.Override(isInverted);
    Draw();
    EXPECT_TRUE(IsAbout(At({1.15f, 0, 0}), isInverted ? red : blue));
    EXPECT_TRUE(IsAbout(At({-1.15f, 0, 0}), isInverted ? black : red));
  }
}

TEST_F(OutlinedSquare, GlowsFurtherWhenItIsBlurred) {
  Effect().BlurOutline.Override(true);
  Effect().DownsampleSize.Override(128);
  Effect().Iterations.Override(3);
  Draw();
  // Without blur this point was black. The glow must reach it but not spread as far as x 4.
  EXPECT_GT(At({1.45f, 0, 0}).r, 60);
  EXPECT_TRUE(IsAbout(At({4, 0, 0}), black));
}

TEST_F(OutlinedSquare, FogHidesWhatLiesFarBehind) {
  auto& fog = PostVolume::FindOrCreate().Profile.Add<PostProcessingFog>();
  fog.fogColor.Override({0, 1, 0, 1});
  fog.fogStart.Override(0.05f);
  fog.fogEnd.Override(0.1f);
  Draw();
  EXPECT_TRUE(IsAbout(At({0, 0, 0}), white));
  // The near square keeps its white, while the empty background counts as far and takes the fog's
  // colour.
  EXPECT_TRUE(IsAbout(At({4, 0, 0}), green));
}

}  // namespace Game
