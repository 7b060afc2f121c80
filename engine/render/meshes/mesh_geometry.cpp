/*
 * Turns mesh data into vertex and index buffers and draws ranges of submeshes from them. Fill
 * packs the separate lists into one record per vertex, then writes the submeshes' indices one
 * after another and notes where each starts; Draw looks up its range in those starts, so Fill must
 * come first. The shell form keeps the same vertices but points its indices at one vertex for each
 * corner.
 */
#include "engine/render/meshes/mesh_geometry.h"

#include <unordered_map>

#include "engine/base/byte_hash.h"
#include "engine/base/numbers.h"
#include "engine/gpu/pixels.h"

namespace Engine {

namespace {
// As shader_library.cpp declares it.
struct DeviceVertex {
  // LayoutOfVertices takes offsets from these fields, but locations and component counts are
  // written there by hand, so both must change together.
  Vector3 position;
  Vector3 normal;
  glm::u8vec4 color;
  Vector3 coordinatesAndGlow;
  std::array<uint8_t, 4> bones;
  Vector4 boneShares;
};
}  // namespace

static VertexLayout LayoutOfVertices() {
  using enum VertexAttribute::Numbers;
  return {sizeof(DeviceVertex),
          {{0, 3, offsetof(DeviceVertex, position)},
           {1, 3, offsetof(DeviceVertex, normal)},
           {2, 4, offsetof(DeviceVertex, color), ByteShares},
           {3, 3, offsetof(DeviceVertex, coordinatesAndGlow)},
           {4, 4, offsetof(DeviceVertex, bones), Bytes},
           {5, 4, offsetof(DeviceVertex, boneShares)}}};
}

static VertexLayout LayoutOfInstances() {
  // Instance locations follow the vertex's 0 to 5. The size of MeshInstance sets how many there
  // are, so it must stay made of whole four-part vectors.
  constexpr int firstLocation = 6, vectors = sizeof(MeshInstance) / sizeof(Vector4);
  VertexLayout layout{sizeof(MeshInstance)};
  for (int i = 0; i < vectors; ++i) layout.Attributes.push_back({firstLocation + i, 4, i * sizeof(Vector4)});
  return layout;
}

MeshGeometry::MeshGeometry() : geometry_(LayoutOfVertices(), LayoutOfInstances()) {}

static std::vector<DeviceVertex> ToDeviceVertices(const MeshData& data) {
  std::vector<DeviceVertex> vertices(data.Positions.size());
  for (size_t i = 0; i < vertices.size(); ++i) {
    const auto valueOr = [&](const auto& list, auto missing) { return list.empty() ? missing : list[i]; };
    const BoneWeight weight = valueOr(data.BoneWeights, BoneWeight{});
    // Conversion to bytes cuts off the fraction, so the added half rounds: 0.5 becomes 128, and 1
    // becomes 255.5 and then 255.
    vertices[i] = {data.Positions[i],
                   valueOr(data.Normals, up),
                   glm::clamp(AsVector(valueOr(data.Colors, Color{})), 0.0f, 1.0f) * 255.0f + 0.5f,
                   {valueOr(data.Coordinates, Vector2(0)), valueOr(data.Glows, 0.0f)},
                   weight.Bones,
                   weight.Shares};
  }
  return vertices;
}

// Answers for each vertex the first one at its corner, which takes the mean of all their normals.
static std::vector<uint32_t> JoinAtCorners(std::vector<DeviceVertex>& vertices) {
  constexpr float stepsAMetre = 1000;
  std::unordered_map<std::array<int32_t, 4>, uint32_t, ByteHash> firstAtCorner;
  firstAtCorner.reserve(vertices.size());
  std::vector<uint32_t> joinedTo;
  for (const DeviceVertex& vertex : vertices) {
    const Vector3 steps = vertex.position * stepsAMetre;
    // Positions such as 1.0001 and 1.0004 fall on the same step and join. The first bone is part
    // of the key, so touching vertices that follow different first bones stay apart.
    const std::array<int32_t, 4> corner{RoundToInteger(steps.x), RoundToInteger(steps.y), RoundToInteger(steps.z),
                                        vertex.bones[0]};
    const auto [first, isNew] = firstAtCorner.try_emplace(corner, joinedTo.size());
    // This refers to the first vertex's own normal, which is why a new corner adds nothing. At a
    // cube's corner the sum is (1, 1, 1) in some choice of signs, and it isn't normalized here.
    Vector3& sum = vertices[first->second].normal;
    // The two sides of something flat would leave no direction at all.
    if (!isNew && glm::length(sum + vertex.normal) > 0.01f) sum += vertex.normal;
    joinedTo.push_back(first->second);
  }
  return joinedTo;
}

static void AppendShell(const MeshData& data, std::span<const uint32_t> corners, std::span<const uint32_t> joinedTo,
                        std::vector<uint32_t>& indices) {
  constexpr float glowWithoutBody = 0.75f;
  for (size_t first = 0; first < corners.size(); first += 3) {
    // The first corner decides for the whole triangle, and a glow of exactly 0.75 still keeps its
    // shell.
    if (!data.Glows.empty() && data.Glows[corners[first]] > glowWithoutBody) continue;
    for (const uint32_t vertex : corners.subspan(first, 3)) indices.push_back(joinedTo[vertex]);
  }
}

void MeshGeometry::Fill(const MeshData& data, MeshForm form) {
  std::vector<DeviceVertex> vertices = ToDeviceVertices(data);
  const std::vector<uint32_t> joinedTo = form == MeshForm::Shell ? JoinAtCorners(vertices) : std::vector<uint32_t>();
  std::vector<uint32_t> indices;
  submeshStarts_ = {0};
  for (const auto& corners : data.Submeshes) {
    if (form == MeshForm::Shell) {
      AppendShell(data, corners, joinedTo, indices);
    } else {
      indices.insert(indices.end(), corners.begin(), corners.end());
    }
    // Counted from what was written, since the shell may skip triangles. Submeshes of two
    // triangles and one give {0, 6, 9}.
    submeshStarts_.push_back(indices.size());
  }
  geometry_.SetVertices(vertices);
  geometry_.SetIndices(indices);
  // Cleared last, so an upload that throws leaves the copy stale.
  isStale_ = false;
}

void MeshGeometry::Draw(size_t firstSubmesh, size_t submeshCount, std::span<const MeshInstance> instances) {
  // Neighbouring submeshes lie side by side and go out in one call. With starts {0, 6, 9}, submesh
  // 1 alone draws 3 indices from 6; a range past the end throws.
  const size_t first = submeshStarts_.at(firstSubmesh), end = submeshStarts_.at(firstSubmesh + submeshCount);
  geometry_.SetInstances(instances);
  geometry_.Draw(first, end - first, instances.size());
}

}  // namespace Engine
