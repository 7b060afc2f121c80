/*
 * Checks how meshes, skinned figures, sprites, lines, outlines and detail groups become pixels,
 * and what that costs. Tests build a scene with the fixture, draw, and compare single points with
 * exact colours; Gpu::Counts() then tells how many draw calls and triangles the picture took,
 * where a quad is 2 triangles. Visibility and bounds are also asked without drawing.
 */
#include "engine/render/renderers/detail_group.h"
#include "engine/render/renderers/line_renderer.h"
#include "engine/render/renderers/outline.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "engine/render/renderers/sprite_renderer.h"
#include "render_fixture.h"

using Renderers = RenderFixture;

// Submesh 0 is a square at the origin, submesh 1 another two metres to the right; each follows the bone of its number.
static std::shared_ptr<Mesh> TwoSquares() {
  Matrix4 aside(1);
  aside[3].x = 2;
  const MeshData& square = Mesh::Quad()->Data();
  MeshData data = MergeMeshes(std::array{MeshPart{&square}, MeshPart{&square, 0, aside}}, MergeInto::SubmeshForEach);
  // The first four vertices keep the default weight, which follows bone 0; the next four name bone
  // 1.
  data.BoneWeights.resize(4);
  data.BoneWeights.resize(8, {{1}});
  data.BoneNames = {"Hips", "Hand"};
  // Takes the second square from x = 2 back to the origin of its bone, so that it appears wherever
  // the hand is.
  data.BindPoses = {Matrix4(1), glm::inverse(aside)};
  return std::make_shared<Mesh>(std::move(data));
}

TEST_F(Renderers, AreVisibleByPlaceAndLayerWithoutAContext) {
  // The camera sees up to x = 5. A cube at 5.4 begins at 4.9 and just shows; at 5.6 it begins at
  // 5.1 and does not. Nothing is drawn here, so no context is needed.
  MeshRenderer& cube = PutMesh(Mesh::Cube(), "Lit", {5.4f, 0, 0});
  EXPECT_EQ(cube.Bounds().min, Vector3(4.9f, -0.5f, -0.5f));
  EXPECT_TRUE(cube.IsVisible());
  camera.CullingMask = ~LayerBit(0);
  EXPECT_FALSE(cube.IsVisible());
  camera.CullingMask = allLayers;
  cube.Object().Transform.SetPosition({5.6f, 0, 0});
  EXPECT_FALSE(cube.IsVisible());
}

TEST_F(Renderers, EqualOnesShareADrawCallAndUnseenOnesCostNothing) {
  // The quads at 7 and 500 are out of view, which leaves 3 * 2 = 6 triangles. Different tints must
  // not split the draw call.
  for (const float x : {-2.0f, 0.0f, 2.0f, 7.0f, 500.0f}) {
    PutMesh(Mesh::Quad(), "Unlit", {x, 0, 0}, {x < 0 ? 0.0f : 1, 1, 0, 1});
  }
  Draw();
  EXPECT_EQ(Gpu::Counts().DrawCalls, 1);
  EXPECT_EQ(Gpu::Counts().Triangles, 6);
  EXPECT_EQ(At({-2, 0, 0}), green);
  EXPECT_EQ(At({2, 0, 0}), (Pixel{255, 255, 0, 255}));
}

TEST_F(Renderers, AreFoundAfterMovingChangingAndGoing) {
  GameObject& cart = Scenes::Active().Add("Cart");
  // Has a mesh of its own, since Edit() below would otherwise move the neighbour's quad too.
  MeshRenderer& load = PutMesh(std::make_shared<Mesh>(Mesh::Quad()->Data()), "Unlit");
  MeshRenderer& neighbour = PutMesh(Mesh::Quad(), "Unlit", {0, 3, 0});
  load.Object().SetParent(&cart);
  for (const float x : {100.0f, 2.0f, -300.0f}) {
    cart.Transform.SetPosition({x, 0, 0});
    Draw();
    EXPECT_EQ(At({2, 0, 0}), x == 2 ? white : black) << x;
  }
  // The cart is at x = -300, so vertices moved by 300 end up at the origin. The bounds must follow
  // the edit, or the quad would still count as out of view.
  load.Mesh()->Edit([](MeshData& data) {
    for (Vector3& position : data.Positions) position.x += 300;
  });
  Draw();
  EXPECT_EQ(At({0, 0, 0}), white);

  neighbour.SetEnabled(false);
  // Takes the load with it, being its parent.
  DestroyNow(cart);
  Draw();
  EXPECT_EQ(Gpu::Counts().Triangles, 0);
}

TEST_F(Renderers, NearerValuesWinAndNoneLeaksToTheNext) {
  MeshRenderer& changed = PutMesh(TwoSquares(), "Unlit");
  MeshRenderer& owning = PutMesh(Mesh::Quad(), "Unlit", {0, 2, 0});
  PutMesh(Mesh::Quad(), "Unlit", {0, -2, 0});
  changed.SetSharedMaterials({Material::Shared("Unlit"), Material::Shared("Unlit")});
  // These values are for the whole renderer, those of Overrides(1) for submesh 1 only, where they
  // win. The quad at y = -2 uses the same shared material and has to stay white.
  changed.Overrides().SetColor("_Color", {1, 0, 0, 1});
  changed.Overrides(1).SetColor("_Color", {0, 1, 0, 1});
  owning.OwnMaterial().SetMainColor({0, 0, 1, 1});
  EXPECT_EQ(owning.OwnMaterial().MainColor(), (Color{0, 0, 1, 1}));
  Draw();
  EXPECT_EQ(At({0, 0, 0}), red);
  EXPECT_EQ(At({2, 0, 0}), green);
  EXPECT_EQ(At({0, 2, 0}), blue);
  EXPECT_EQ(At({0, -2, 0}), white);
}

// _Index comes from the material and _Palette from the global values, so green shows that both
// arrived. The keyword switches in code that paints white.
static const Shader keywordTestShader({.Name = "Test/Keywords",
                                       .Passes = {{.Vertex = "void main() { gl_Position = ToClip(Place().position); }",
                                                   .Fragment = R"(
uniform vec4 _Palette[2];
uniform int _Index;
void main() {
  pixel = _Palette[_Index];
#ifdef LOW_QUALITY
  pixel.rgb = vec3(1);
#endif
})"}},
                                       .Keywords = {"LOW_QUALITY"}});

TEST_F(Renderers, ShadersOfContentReadGlobalValuesAndKeywords) {
  PutMesh(Mesh::Quad(), "Test/Keywords").SharedMaterial()->SetInteger("_Index", 1);
  PropertyBlock::Global().SetVectors("_Palette", std::array{Vector4(1, 0, 0, 1), Vector4(0, 1, 0, 1)});
  Draw();
  EXPECT_EQ(At({0, 0, 0}), green);
  Shader::SetGlobalKeyword("LOW_QUALITY", true);
  Draw();
  EXPECT_EQ(At({0, 0, 0}), white);
}

TEST_F(Renderers, SeeThroughOnesGoFromFarToNearUnlessOrdered) {
  // The near quad is put first on purpose. Drawn from far to near, red covers 0.6 of the blue: 0.6
  // * 255 = 153 and 0.4 * 255 = 102.
  PutMesh(Mesh::Quad(), "Transparent", {0, 0, -1}, {1, 0, 0, 0.6f});
  MeshRenderer& far = PutMesh(Mesh::Quad(), "Transparent", {0, 0, 1}, {0, 0, 1, 1});
  Draw();
  EXPECT_TRUE(IsAbout(At({0, 0, 0}), {153, 0, 102, 255}));
  // The order goes before the distance: the far quad now comes last and, being opaque, hides the
  // red one.
  far.SortingOrder = 1;
  Draw();
  EXPECT_EQ(At({0, 0, 0}), blue);
}

TEST_F(Renderers, AMirroredOneKeepsItsFront) {
  // A negative scale turns the winding round, which must not make the quad count as seen from
  // behind. The second quad really is turned away and stays unseen.
  PutMesh(Mesh::Quad(), "Unlit").Object().Transform.SetLocalScale({-1, 1, 1});
  PutMesh(Mesh::Quad(), "Unlit", {2, 0, 0}).Object().Transform.SetRotation(FromAngles({0, 180, 0}));
  Draw();
  EXPECT_EQ(At({0, 0, 0}), white);
  EXPECT_EQ(At({2, 0, 0}), black);
}

TEST_F(Renderers, AStaticBatchIsOneDrawCallOfWhatIsSeenAndOn) {
  GameObject& root = Scenes::Active().Add("Tiles");
  root.Transform.SetPosition({0, 3, 0});
  std::vector<GameObject*> tiles;
  for (const float x : {-2.0f, 0.0f, 2.0f, 50.0f}) {
    // Each tile has its own mesh, so the single draw call has to come from the batch and not from
    // equal meshes.
    tiles.push_back(
        &PutMesh(std::make_shared<Mesh>(Mesh::Quad()->Data()), "Unlit", {x, 0, 0}, {x == 2 ? 1.0f : 0, 0, 0, 1})
             .Object());
    tiles.back()->SetParent(&root);
  }
  MeshRenderer::BatchStatically(tiles, root);
  // The tiles were at y = 0 when they joined the root at 3, and kept their place. With the root at
  // 4 they are at y = 1, so the batch has to follow its root.
  root.Transform.SetPosition({0, 4, 0});
  Draw();
  EXPECT_EQ(Gpu::Counts().DrawCalls, 1);
  EXPECT_EQ(Gpu::Counts().Triangles, 6);
  EXPECT_EQ(At({2, 1, 0}), red);

  // One of the three tiles in view goes, so 6 - 2 = 4 triangles are left, without batching again.
  tiles[1]->SetActive(false);
  Draw();
  EXPECT_EQ(Gpu::Counts().Triangles, 4);
}

TEST_F(Renderers, ASkinnedMeshFollowsBonesThatItFindsByName) {
  GameObject& hips = Scenes::Active().Add("Hips");
  // The figure's own place, far out of view, does not matter; its bones decide where it is seen.
  auto& figure = Put<SkinnedRenderer>({80, 0, 0});
  figure.SetMesh(TwoSquares());
  figure.SetSharedMaterials({Material::Shared("Unlit"), Material::Shared("Unlit")});
  // There is no bone named Hand yet. Once it exists it is found, though it is not a direct child
  // of the hips.
  EXPECT_FALSE(figure.BindTo(hips));
  GameObject& hand = hips.AddChild("Arm").AddChild("Hand");
  EXPECT_TRUE(figure.BindTo(hips));

  hand.Transform.SetPosition({0, 3, 0});
  Draw();
  EXPECT_EQ(figure.Bounds(), (Box{{-0.5f, -0.5f, 0}, {0.5f, 3.5f, 0}}));
  EXPECT_EQ(At({0, 3, 0}), white);
  EXPECT_EQ(At({2, 0, 0}), black);
  EXPECT_EQ(Gpu::Counts().DrawCalls, 1);

  figure.Mesh()->Edit([](MeshData& data) {
    // The first square now hangs half on each bone, and the shape at weight 0.5 moves everything
    // by -1 in x. The hips put its middle at {-1, 0, 0}, the hand at {-1 - 2, 3, 0}, and the mean
    // is {-2, 1.5, 0}. The second square goes to {2 - 1 - 2, 3, 0}.
    std::fill_n(data.BoneWeights.begin(), 4, BoneWeight{{0, 1}, {0.5f, 0.5f, 0, 0}});
    data.BlendShapes = {{"Aside", {{1, std::vector(8, Vector3(-2, 0, 0))}}}};
  });
  figure.SetBlendShapeWeight(0, 0.5f);
  Draw();
  EXPECT_EQ(At({-2, 1.5f, 0}), white);
  EXPECT_EQ(At({-1, 3, 0}), white);
}

TEST_F(Renderers, AFigureHasAnInkLineAndAnOutlineAroundThatWhileItIsOn) {
  // The picture is now 2 metres high, so a pixel is 0.02 metres. The cube ends at x = 0.5, which
  // puts the point at 0.53 one and a half pixels outside it.
  camera.OrthographicSize = 1;
  camera.Background = Color{};
  camera.Object().Transform.SetPosition({0, 1, -10});
  MeshRenderer& figure = PutMesh(Mesh::Cube(), "Figure", {0, 1, 0});
  figure.OwnMaterial().SetFloat("_Outline", 3);
  const Vector3 beside(0.53f, 1, 0);
  Draw();
  EXPECT_EQ(Gpu::Counts().DrawCalls, 2);
  EXPECT_TRUE(IsAbout(At(beside), {28, 24, 38, 255}));
  // Kept to show later that the outline leaves the figure itself unchanged.
  const Pixel face = At({0, 1, 0});

  auto& outline = figure.Object().Add<Outline>();
  // Applying again must not add a second outline material: it stays at the figure's own and one
  // more.
  outline.Reapply();
  EXPECT_EQ(figure.OwnMaterials().size(), 2u);
  outline.SetOutlineColor({1, 0, 0, 1});
  outline.SetOutlineWidth(80);
  Draw();
  EXPECT_EQ(At({0.59f, 1, 0}), red);
  EXPECT_EQ(At({0, 1, 0}), face);

  outline.SetEnabled(false);
  figure.OwnMaterial().SetFloat("_Outline", 0);
  Draw();
  EXPECT_EQ(At(beside), white);
  EXPECT_EQ(Gpu::Counts().DrawCalls, 1);
}

TEST_F(Renderers, AnOutlineCanShowThroughThings) {
  camera.OrthographicSize = 1;
  camera.Object().Transform.SetPosition({0, 1, -10});
  auto& outline = PutMesh(Mesh::Cube(), "Figure", {0, 1, 0}).Object().Add<Outline>();
  outline.SetOutlineColor({1, 0, 0, 1});
  outline.SetOutlineWidth(80);
  // Nearer to the camera than the figure and larger than the view, so it hides figure and outline
  // alike.
  PutMesh(Mesh::Quad(), "Unlit", {0, 1, -3}, {0, 1, 0, 1}).Object().Transform.SetLocalScale(Vector3(4));
  const Vector3 middle(0, 1, 0), beside(0.59f, 1, 0);
  Draw();
  EXPECT_EQ(At(beside), green);

  // Only the outline comes through. At x = 0.3, inside the figure, the green quad still covers it,
  // and the small see-through quad is drawn over everything.
  outline.ShowThroughThings();
  PutMesh(Mesh::Quad(), "Transparent", {0, 1, -5}, {0, 0, 1, 1}).Object().Transform.SetLocalScale(Vector3(0.2f));
  Draw();
  EXPECT_EQ(At(beside), red);
  EXPECT_EQ(At({0.3f, 1, 0}), green);
  EXPECT_EQ(At(middle), blue) << "an effect in front of it all";
}

TEST_F(Renderers, WhatIsTallOpensBeforeThePeepholeAndSoDoesItsOutline) {
  camera.Object().Transform.SetPosition({0, 1.1f, -10});
  const Vector3 chest(0, 1.3f, 0), aside(3, 1.3f, 0);
  PutMesh(Mesh::Quad(), "Unlit", chest, {0, 1, 0, 1});
  // 8 metres wide, from y = 0.9 to 4.9, and nearer to the camera, so it covers both the chest and
  // the point 3 metres aside.
  GameObject& crown = PutMesh(Mesh::Cube(), "Tall", {0, 2.9f, -3}).Object();
  crown.Transform.SetLocalScale({8, 4, 1});
  crown.Add<Outline>();
  Draw();
  const Pixel leaves = At(aside);
  EXPECT_NE(At(chest), green);

  PropertyBlock::Global().SetVector("_Peephole", Vector4(0, -0.4f, 0, 1));
  Draw();
  // The outline lies over the crown, so green shows that both have opened. Aside, the crown must
  // look as before.
  EXPECT_EQ(At(chest), green);
  EXPECT_EQ(At(aside), leaves);
}

TEST_F(Renderers, ASpriteStandsOnItsPivot) {
  Picture sheet({4, 2}, red);
  // Makes the upper row of the right half white, while the row below stays red. The sprite takes
  // only that half.
  sheet.Paste(Picture({2, 1}, white), 2, 1);
  // Without smoothing, each of the 2 by 2 pixels keeps its pure colour.
  auto sprite = std::make_shared<Sprite>(std::make_shared<PictureTexture>(sheet, Sampling{.IsSmooth = false}),
                                         PixelArea{2, 0, 2, 2});
  sprite->PixelsPerUnit = 1;
  sprite->Pivot = {0.5f, 0};
  auto& renderer = Put<SpriteRenderer>();
  renderer.SetSprite(sprite);
  renderer.Color = {0, 1, 0, 0.4f};
  Draw();
  EXPECT_EQ(renderer.Bounds(), (Box{{-1, 0, 0}, {1, 2, 0}}));
  // The white row times the tint is green, at alpha 0.4 over black 102. The red row below has no
  // green to keep, so it turns black.
  EXPECT_TRUE(IsAbout(At({-0.5f, 1.5f, 0}), {0, 102, 0, 255}));
  EXPECT_EQ(At({-0.5f, 0.5f, 0}), black);
}

TEST_F(Renderers, ALineKeepsItsWidthRoundACorner) {
  // The points are places in the world: the object stands 90 metres off and the line still shows.
  auto& line = Put<LineRenderer>({90, 0, 0});
  line.Points = {{-3, 0, 0}, {3, 0, 0}, {3, 4, 0}};
  line.Width = 1;
  Draw();
  EXPECT_EQ(At({2, -0.35f, 0}), white);
  // In the outer corner, where two plain strips ending at {3, 0, 0} would leave a gap.
  EXPECT_EQ(At({3.35f, -0.35f, 0}), white);
  EXPECT_EQ(At({2, 0.65f, 0}), black);
  EXPECT_EQ(At({0, 2, 0}), black);
  line.IsClosed = true;
  Draw();
  // Closing adds the piece from {3, 4, 0} back to {-3, 0, 0}, whose middle is {0, 2, 0}.
  EXPECT_EQ(At({0, 2, 0}), white);
}

TEST_F(Renderers, ADetailGroupChoosesBySizeUnlessForced) {
  MeshRenderer &fine = PutMesh(Mesh::Cube(), "Lit"), &coarse = PutMesh(Mesh::Cube(), "Lit");
  auto& group = Put<DetailGroup>();
  // A level shows while the size in the view is at least its number. A larger view makes the cubes
  // smaller: at 10 they fall between 0.05 and 0.15, at 30 below both, where nothing is shown.
  group.SetLevels({{{fine}, 0.15f}, {{coarse}, 0.05f}});
  const auto shown = [&] { return std::pair(fine.IsVisible(), coarse.IsVisible()); };
  EXPECT_EQ(shown(), std::pair(true, false));
  camera.OrthographicSize = 10;
  EXPECT_EQ(shown(), std::pair(false, true));
  camera.OrthographicSize = 30;
  EXPECT_EQ(shown(), std::pair(false, false));
  // Shows the fine level even though the cubes are too small for either.
  group.ForcedLevel = 0;
  EXPECT_EQ(shown(), std::pair(true, false));
}
