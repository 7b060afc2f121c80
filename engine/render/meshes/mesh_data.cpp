/*
 * Checks, measures, joins, blends and merges the raw lists of a mesh. ForVertexLists is the hub:
 * checking, copying, comparing and appending go through it, so that the lists of vertex values
 * stay equally long or empty. Merging builds on appending: vertices go in first, and the number of
 * the first one then shifts the triangles' corners. The functions other than Check index the lists
 * without testing them, so they count on data that would pass it.
 */
#include "engine/render/meshes/mesh_data.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <unordered_map>

#include "engine/base/byte_hash.h"

namespace Engine {

// Calls the function for each list of vertex values, with the value that stands in for a missing one.
static void ForVertexLists(auto visit) {
  visit(&MeshData::Positions, Vector3(0));
  visit(&MeshData::Normals, up);
  visit(&MeshData::Colors, Color{});
  visit(&MeshData::Coordinates, Vector2(0));
  visit(&MeshData::Glows, 0.0f);
  visit(&MeshData::BoneWeights, BoneWeight{});
}

// Vertices without a triangle, or with only flattened ones, sum up to zero, and normalizing that
// would divide by zero.
static Vector3 NormalOrUp(Vector3 direction) {
  return glm::dot(direction, direction) > 1e-30f ? glm::normalize(direction) : up;
}

std::vector<uint32_t> MeshData::Triangles() const {
  std::vector<uint32_t> all;
  for (const auto& submesh : Submeshes) all.insert(all.end(), submesh.begin(), submesh.end());
  return all;
}

Box MeshData::Bounds() const {
  if (Positions.empty()) return {};
  // Starting from the first position rather than an empty box keeps the origin out of the bounds
  // of a mesh that lies far from it.
  Box around{Positions.front(), Positions.front()};
  for (const Vector3& position : Positions) around = BoxAround(around, {position, position});
  return around;
}

void MeshData::Check() const {
  const auto checkLength = [&](const auto& list) {
    if (!list.empty() && list.size() != Positions.size()) {
      throw std::invalid_argument("A list of a mesh doesn't have one value for each vertex.");
    }
  };
  ForVertexLists([&](auto list, auto) { checkLength(this->*list); });
  // Bone numbers count even where their share is 0: 47 passes, 48 throws.
  for (const BoneWeight& weight : BoneWeights) {
    if (std::ranges::max(weight.Bones) >= BoneWeight::mostBones) {
      throw std::invalid_argument("A mesh has too many bones.");
    }
  }
  for (const BlendShape& shape : BlendShapes) {
    for (const BlendShape::Frame& frame : shape.Frames) {
      checkLength(frame.PositionChanges);
      checkLength(frame.NormalChanges);
    }
  }
  for (const auto& submesh : Submeshes) {
    // An empty submesh is allowed, and must be tested for first, since the maximum of an empty
    // range is undefined.
    if (submesh.size() % 3 != 0 || (!submesh.empty() && std::ranges::max(submesh) >= Positions.size())) {
      throw std::invalid_argument("A triangle of a mesh lacks a vertex.");
    }
  }
}

void MeshData::RecalculateNormals() {
  Normals.assign(Positions.size(), Vector3(0));
  const std::vector<uint32_t> corners = Triangles();
  for (size_t first = 0; first + 2 < corners.size(); first += 3) {
    const Vector3 a = Positions[corners[first]], b = Positions[corners[first + 1]], c = Positions[corners[first + 2]];
    // The cross product is as long as twice the triangle's area, so large triangles pull a shared
    // normal harder than small ones.
    for (size_t corner = first; corner < first + 3; ++corner) Normals[corners[corner]] += glm::cross(b - a, c - a);
  }
  std::ranges::transform(Normals, Normals.begin(), NormalOrUp);
}

// Lists that are empty in the source are skipped, so the target must start empty or have the same
// lists filled; otherwise their lengths drift apart.
static void CopyVertex(const MeshData& from, uint32_t vertex, MeshData& to) {
  ForVertexLists([&](auto list, auto) {
    if (!(from.*list).empty()) (to.*list).push_back((from.*list)[vertex]);
  });
}

// Byte for byte.
static bool AreEqual(const MeshData& one, uint32_t vertex, const MeshData& other, uint32_t otherVertex) {
  bool areEqual = true;
  ForVertexLists([&](auto list, auto missing) {
    if (areEqual && !(one.*list).empty()) {
      areEqual = std::memcmp(&(one.*list)[vertex], &(other.*list)[otherVertex], sizeof missing) == 0;
    }
  });
  return areEqual;
}

void MeshData::JoinEqualVertices() {
  if (!BlendShapes.empty()) return;  // they may part what is equal now
  MeshData joined;
  constexpr uint32_t none = UINT32_MAX;
  // Vertices of one place are linked from the latest to the first.
  std::unordered_map<Vector3, uint32_t, ByteHash> latestAt;
  std::vector<uint32_t> earlier;
  latestAt.reserve(Positions.size());
  for (auto& submesh : Submeshes) {
    // Vertices are renumbered in the order in which triangles first use them, and those that no
    // triangle uses are left out.
    for (uint32_t& vertex : submesh) {
      uint32_t& latest = latestAt.try_emplace(Positions[vertex], none).first->second;
      uint32_t same = latest;
      while (same != none && !AreEqual(*this, vertex, joined, same)) same = earlier[same];
      if (same == none) {
        same = static_cast<uint32_t>(joined.Positions.size());
        // The new vertex becomes the head of its place's chain and remembers the former head. If
        // vertex 4 stood here and 9 differs from it, earlier[9] becomes 4 and latest 9. The list
        // grows in step with the joined positions, so both share their numbers.
        earlier.push_back(std::exchange(latest, same));
        CopyVertex(*this, vertex, joined);
      }
      vertex = same;
    }
  }
  // The old lists must last until here, because the loop reads vertices by their old numbers.
  ForVertexLists([&](auto list, auto) { this->*list = std::move(joined.*list); });
}

uint32_t MeshData::AppendVertices(const MeshData& other, const Matrix4& placement) {
  const size_t first = Positions.size(), end = first + other.Positions.size();
  // A list that just one side has is filled up for the other. With 2 vertices here, 3 added and
  // colours only in the added ones, the first resize makes 2 white ones, the insertion brings 5,
  // and the last resize changes nothing. The other mesh must not be this one, since a vector can't
  // insert its own range.
  ForVertexLists([&](auto list, auto missing) {
    auto& values = this->*list;
    if (values.empty() && (other.*list).empty()) return;
    values.resize(first, missing);
    values.insert(values.end(), (other.*list).begin(), (other.*list).end());
    values.resize(end, missing);
  });
  // The inverse transpose keeps normals square to the surface under uneven scale: stretched by 2
  // along x, (1, 1, 0) turns towards (0.5, 1, 0).
  const glm::mat3 forNormals = glm::transpose(glm::inverse(glm::mat3(placement)));
  for (size_t vertex = first; vertex < end; ++vertex) {
    Positions[vertex] = placement * Vector4(Positions[vertex], 1);
    if (!other.Normals.empty()) Normals[vertex] = NormalOrUp(forNormals * Normals[vertex]);
  }
  return static_cast<uint32_t>(first);
}

// A mirror turns triangles inside out, unless two corners change places.
static void AppendTriangles(std::span<const uint32_t> corners, uint32_t firstVertex, const Matrix4& placement,
                            std::vector<uint32_t>& to) {
  // Scale (-1, 1, 1) has determinant -1, so corners 4, 5, 6 go in as 4, 6, 5.
  const bool mirrors = glm::determinant(glm::mat3(placement)) < 0;
  for (size_t first = 0; first + 2 < corners.size(); first += 3) {
    for (const size_t corner : {0, mirrors ? 2 : 1, mirrors ? 1 : 2}) {
      to.push_back(firstVertex + corners[first + corner]);
    }
  }
}

void MeshData::Append(const MeshData& other, const Matrix4& placement) {
  const uint32_t first = AppendVertices(other, placement);
  Submeshes.resize(std::max(Submeshes.size(), other.Submeshes.size()));
  for (size_t submesh = 0; submesh < other.Submeshes.size(); ++submesh) {
    AppendTriangles(other.Submeshes[submesh], first, placement, Submeshes[submesh]);
  }
}

static void AddChanges(const BlendShape::Frame& frame, float share, MeshData& to) {
  for (size_t i = 0; i < frame.PositionChanges.size(); ++i) to.Positions[i] += frame.PositionChanges[i] * share;
  if (to.Normals.empty()) return;
  for (size_t i = 0; i < frame.NormalChanges.size(); ++i) to.Normals[i] += frame.NormalChanges[i] * share;
}

static void LeanTowards(const BlendShape& shape, float weight, MeshData& data) {
  if (shape.Frames.empty() || weight <= 0) return;
  // The search needs frames in rising order. It finds the first frame at or above the weight, so
  // the one before lies strictly below and the division further down can't be by zero. Beyond the
  // last frame, that frame applies in full.
  const auto next = std::ranges::lower_bound(shape.Frames, weight, {}, &BlendShape::Frame::Weight);
  if (next == shape.Frames.end()) return AddChanges(shape.Frames.back(), 1, data);

  const bool isFirst = next == shape.Frames.begin();
  const float before = isFirst ? 0 : std::prev(next)->Weight;
  // With frames at 0.5 and 1, weight 0.75 takes half of both. Weight 0.25 takes half of the first,
  // as the unchanged mesh counts as a frame at 0.
  const float share = (weight - before) / (next->Weight - before);
  AddChanges(*next, share, data);
  if (!isFirst) AddChanges(*std::prev(next), 1 - share, data);
}

MeshData MeshData::Blended(std::span<const float> blendShapeWeights) const {
  MeshData blended = *this;
  // Shapes without a weight stay out, and surplus weights are ignored.
  for (size_t shape = 0; shape < std::min(BlendShapes.size(), blendShapeWeights.size()); ++shape) {
    LeanTowards(BlendShapes[shape], blendShapeWeights[shape], blended);
  }
  return blended;
}

// With only the vertices that the submesh uses.
static MeshData SubmeshAlone(const MeshData& whole, size_t submesh) {
  MeshData alone{.Submeshes = {whole.Submeshes.at(submesh)}};
  std::unordered_map<uint32_t, uint32_t> newNumbers;
  for (uint32_t& vertex : alone.Submeshes.front()) {
    // The number is taken before the vertex is copied, so it is the place that the copy will get:
    // corners 7, 9, 8 become 0, 1, 2.
    const auto [place, isNew] = newNumbers.try_emplace(vertex, alone.Positions.size());
    if (isNew) CopyVertex(whole, vertex, alone);
    vertex = place->second;
  }
  return alone;
}

MeshData MergeMeshes(std::span<const MeshPart> parts, MergeInto into) {
  MeshData merged;
  for (const MeshPart& part : parts) {
    // With SubmeshForEach, submesh i belongs to part i; otherwise the first part opens the one
    // that the rest join.
    if (merged.Submeshes.empty() || into == MergeInto::SubmeshForEach) merged.Submeshes.emplace_back();
    const auto append = [&](const MeshData& mesh) {
      const uint32_t first = merged.AppendVertices(mesh, part.Placement);
      AppendTriangles(mesh.Submeshes.front(), first, part.Placement, merged.Submeshes.back());
    };
    // A mesh with a single submesh goes in whole, which spares a copy but also brings vertices
    // that it doesn't use.
    part.Submesh == 0 && part.From->Submeshes.size() == 1 ? append(*part.From)
                                                          : append(SubmeshAlone(*part.From, part.Submesh));
  }
  return merged;
}

}  // namespace Engine
