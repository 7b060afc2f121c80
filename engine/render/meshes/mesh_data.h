#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/box.h"

namespace Engine {

// The bones that move one vertex; their shares add up to 1. `BoneWeight{{3}}` follows bone 3 alone.
struct BoneWeight {
  static constexpr size_t mostBones = 48;  // of one mesh

  std::array<uint8_t, 4> Bones{};
  Vector4 Shares{1, 0, 0, 0};
  friend bool operator==(const BoneWeight&, const BoneWeight&) = default;
};

// Another form of a mesh that a skinned renderer can lean towards.
struct BlendShape {
  struct Frame {
    float Weight = 1;  // at which it is reached
    std::vector<Vector3> PositionChanges{};
    std::vector<Vector3> NormalChanges{};  // may be empty
  };
  std::string Name;
  std::vector<Frame> Frames{};  // by rising weight
};

// What a mesh is made of. Each list of vertex values is empty, or as long as Positions.
struct MeshData {
  std::vector<Vector3> Positions{};
  std::vector<Vector3> Normals{};
  std::vector<Color> Colors{};         // as on the screen; white without
  std::vector<Vector2> Coordinates{};  // on the texture; for grass, y says how much the wind moves the vertex
  // From 0, lit like anything, to 1: shines in its own colour. Above 0.75 it has neither shadow nor outline.
  std::vector<float> Glows{};
  std::vector<BoneWeight> BoneWeights{};

  // Three vertices a triangle, clockwise as seen from outside. Each submesh has a material of its own.
  std::vector<std::vector<uint32_t>> Submeshes{};

  std::vector<Matrix4> BindPoses{};  // from the mesh's space to each bone's; without, the vertices are there already
  std::vector<std::string> BoneNames{};
  std::vector<BlendShape> BlendShapes{};

  std::vector<uint32_t> Triangles() const;  // of all submeshes
  Box Bounds() const;
  Matrix4 BindPose(size_t bone) const { return bone < BindPoses.size() ? BindPoses[bone] : Matrix4(1); }
  void Check() const;  // throws std::invalid_argument where the lists don't fit together

  void RecalculateNormals();  // smooth where triangles share a vertex
  void JoinEqualVertices();   // the same picture for less work
  // Adds the vertices of another, moved by a matrix, and answers the number of the first. Blend shapes stay behind.
  uint32_t AppendVertices(const MeshData& other, const Matrix4& placement);
  // The same with its triangles, which join the submeshes of the same numbers.
  void Append(const MeshData& other, const Matrix4& placement = Matrix4(1));
  MeshData Blended(std::span<const float> blendShapeWeights) const;
};

// One piece of a merged mesh.
struct MeshPart {
  const MeshData* From = nullptr;
  size_t Submesh = 0;
  Matrix4 Placement{1};
};
enum class MergeInto { OneSubmesh, SubmeshForEach };
MeshData MergeMeshes(std::span<const MeshPart> parts, MergeInto into);

}  // namespace Engine
