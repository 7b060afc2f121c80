/*
 * Checks mesh data on the CPU, without a camera or a picture: merging parts, joining vertices,
 * blending shapes and refusing bad edits. The built-in quad, plane and cube serve as input, and
 * the expected numbers follow from their corners, which lie half a metre from the middle in the
 * quad and the cube.
 */
#include "render_fixture.h"

TEST(MeshData, MergesPartsWithTheirPlacementsAndKeepsMirroredOnesRightSideOut) {
  MeshData two = Mesh::Quad()->Data();
  two.Colors.assign(4, {1, 0, 0, 1});
  two.Submeshes = {{0, 1, 2}, {0, 2, 3}};
  // A negative x scale turns the winding of the triangles round. Merging has to turn it back, or
  // the recalculated normal would point forward instead of towards -z.
  Matrix4 mirrored(1);
  mirrored[0].x = -2;
  mirrored[3].y = 10;
  // The parts hold pointers, so the data has to live until the last merge. The first part brings 4
  // vertices; submesh 1 of the second uses only 0, 2 and 3, which makes 7.
  const std::array<MeshPart, 2> parts{{{&Mesh::Quad()->Data()}, {&two, 1, mirrored}}};

  MeshData merged = MergeMeshes(parts, MergeInto::SubmeshForEach);
  merged.RecalculateNormals();
  EXPECT_EQ(merged.Submeshes.size(), 2u);
  EXPECT_EQ(merged.Positions.size(), 7u);
  EXPECT_EQ(merged.Bounds(), (Box{{-1, -0.5f, 0}, {1, 10.5f, 0}}));
  EXPECT_EQ(merged.Colors.front(), Color{});
  EXPECT_EQ(merged.Colors.back(), (Color{1, 0, 0, 1}));
  EXPECT_TRUE(IsAt(merged.Normals.back(), -forward));
  EXPECT_EQ(MergeMeshes(parts, MergeInto::OneSubmesh).Submeshes, std::vector({merged.Triangles()}));
}

TEST(MeshData, JoinsOnlyVerticesThatAreEqualInAll) {
  EXPECT_EQ(Mesh::Plane()->Data().Positions.size(), 121u);
  MeshData cube = Mesh::Cube()->Data();
  cube.JoinEqualVertices();
  // 6 faces with 4 corners each. Corners of neighbouring faces share a position but not a normal,
  // so they are not joined down to 8.
  EXPECT_EQ(cube.Positions.size(), 24u);
  for (size_t i = 0; i < 24; ++i) EXPECT_FLOAT_EQ(glm::dot(cube.Positions[i], cube.Normals[i]), 0.5f);
}

TEST(MeshData, BlendsBetweenTheFramesOfAShape) {
  // The frames sit at weights 0.5 and 1. Weight 0.25 is half of the first frame, 0.75 is halfway
  // from {1, 0, 0} to {1, 4, 0}, and 3 stops at the last frame.
  const MeshData data{.Positions = {{0, 0, 0}}, .BlendShapes = {{"Grow", {{0.5f, {{1, 0, 0}}}, {1, {{1, 4, 0}}}}}}};
  for (const auto& [weight, position] : std::vector<std::pair<float, Vector3>>{
           {0, {0, 0, 0}}, {0.25f, {0.5f, 0, 0}}, {0.75f, {1, 2, 0}}, {3, {1, 4, 0}}}) {
    EXPECT_TRUE(IsAt(data.Blended(std::array{weight}).Positions[0], position)) << weight;
  }
}

TEST(Mesh, RefusesListsThatDoNotFitAndKeepsWhatItHad) {
  Mesh mesh(Mesh::Quad()->Data());
  // In turn: 3 colours for 4 vertices, an index past the last vertex, a list that is no whole
  // triangle, and weights on bone 200.
  const std::vector<std::function<void(MeshData&)>> faults{
      [](MeshData& data) { data.Colors.resize(3); },
      [](MeshData& data) { data.Submeshes = {{0, 1, 4}}; },
      [](MeshData& data) { data.Submeshes = {{0, 1}}; },
      [](MeshData& data) { data.BoneWeights.assign(4, {{200}}); },
  };
  for (const auto& fault : faults) EXPECT_THROW(mesh.Edit(fault), std::invalid_argument);
  EXPECT_EQ(mesh.Data().Triangles().size(), 6u);
}
