/*
 * Keeps a mesh's data together with what is derived from it: its bounds, the room of its bones and
 * up to two device copies. New data passes through SetData, which checks and measures it at once
 * but only marks the device copies stale; OnDevice refills a copy when it is next asked for. The
 * quad, plane and cube are built on first use and then shared.
 */
#include "engine/render/meshes/mesh.h"

#include "engine/render/meshes/mesh_geometry.h"

namespace Engine {

Mesh::Mesh() = default;

Mesh::Mesh(MeshData data) {
  SetData(std::move(data));
}

Mesh::~Mesh() = default;

// Check comes before the first assignment, so data that it rejects leaves the mesh as it was.
// Changed comes last, so listeners already find the new bounds.
void Mesh::SetData(MeshData data) {
  data.Check();
  data_ = std::move(data);
  bounds_ = data_.Bounds();
  MeasureBones();
  for (const auto& geometry : onDevice_) {
    if (geometry) geometry->MarkStale();
  }
  Changed.Raise();
}

// The change works on a copy, so if it throws or breaks a rule of Check, the old data stays.
void Mesh::Edit(const std::function<void(MeshData&)>& change) {
  MeshData data = data_;
  change(data);
  SetData(std::move(data));
}

void Mesh::MeasureBones() {
  boneBounds_.clear();
  isRigid_ = true;
  for (size_t vertex = 0; vertex < data_.BoneWeights.size(); ++vertex) {
    const BoneWeight& weight = data_.BoneWeights[vertex];
    for (int share = 0; share < 4; ++share) {
      if (weight.Shares[share] <= 0) continue;
      // A share outside the first slot clears the flag, even for {0, 1, 0, 0}, where one bone does
      // all the moving.
      isRigid_ &= share == 0;
      const size_t bone = weight.Bones[share];
      const Vector3 point = data_.BindPose(bone) * Vector4(data_.Positions[vertex], 1);
      if (boneBounds_.size() <= bone) boneBounds_.resize(bone + 1);
      boneBounds_[bone] = BoxAround(boneBounds_[bone].value_or(Box{point, point}), {point, point});
    }
  }
}

MeshGeometry& Mesh::OnDevice(MeshForm form) const {
  std::unique_ptr<MeshGeometry>& geometry = onDevice_[static_cast<size_t>(form)];
  if (!geometry) geometry = std::make_unique<MeshGeometry>();
  if (geometry->IsStale()) geometry->Fill(data_, form);
  return *geometry;
}

// A square around a point, whose front faces along the cross product of its two sides.
static MeshData SquareData(Vector3 middle, Vector3 upwards, Vector3 across) {
  MeshData square{.Coordinates = {{0, 0}, {0, 1}, {1, 1}, {1, 0}}, .Submeshes = {{0, 1, 2, 0, 2, 3}}};
  for (const Vector2& corner : square.Coordinates) {
    square.Positions.push_back(middle + across * (corner.x - 0.5f) + upwards * (corner.y - 0.5f));
  }
  square.RecalculateNormals();
  return square;
}

const std::shared_ptr<Mesh>& Mesh::Quad() {
  static const auto quad = std::make_shared<Mesh>(SquareData(Vector3(0), up, right));
  return quad;
}

const std::shared_ptr<Mesh>& Mesh::Plane() {
  static const auto plane = [] {
    MeshData tiles;  // light is reckoned at the vertices, so it needs some
    for (int x = -5; x < 5; ++x) {
      for (int z = -5; z < 5; ++z) tiles.Append(SquareData(Vector3(x + 0.5f, 0, z + 0.5f), forward, right));
    }
    // This has to come before the join: with each tile's own coordinates, neighbours would differ
    // at their common corners. Now x from -5 to 5 gives 0 to 1, and the 400 vertices join into 11
    // by 11.
    for (size_t vertex = 0; vertex < tiles.Positions.size(); ++vertex) {
      tiles.Coordinates[vertex] = Vector2(tiles.Positions[vertex].x, tiles.Positions[vertex].z) / 10.0f + 0.5f;
    }
    tiles.JoinEqualVertices();
    return std::make_shared<Mesh>(std::move(tiles));
  }();
  return plane;
}

const std::shared_ptr<Mesh>& Mesh::Cube() {
  static const auto cube = [] {
    MeshData sides;
    for (const Vector3 outwards : {right, -right, up, -up, forward, -forward}) {
      // The upward side must not be parallel to the outward one, or the cross product would be
      // zero.
      const Vector3 upwards = outwards.y == 0 ? up : forward;
      sides.Append(SquareData(outwards * 0.5f, upwards, glm::cross(outwards, upwards)));
    }
    return std::make_shared<Mesh>(std::move(sides));
  }();
  return cube;
}

}  // namespace Engine
