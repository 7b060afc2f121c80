#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/base/event.h"
#include "engine/render/meshes/mesh_data.h"

namespace Engine {

class MeshGeometry;

// The two forms in which a mesh is drawn.
enum class MeshForm {
  Surface,
  Shell,  // for shadows and outlines: one vertex and a smooth normal at each corner, and nothing that glows
};

// Triangles that any number of renderers share. A copy is `std::make_shared<Mesh>(mesh.Data())`.
class Mesh {
 public:
  Mesh();
  explicit Mesh(MeshData data);  // throws as MeshData::Check does
  ~Mesh();

  static const std::shared_ptr<Mesh>& Quad();   // 1 by 1 in x and y around its middle, seen by who looks along z
  static const std::shared_ptr<Mesh>& Plane();  // 10 by 10 in x and z, facing up
  static const std::shared_ptr<Mesh>& Cube();   // 1 across

  std::string Name;
  const MeshData& Data() const { return data_; }
  void SetData(MeshData data);
  void Edit(const std::function<void(MeshData&)>& change);
  Event<> Changed;

  const Box& Bounds() const { return bounds_; }
  size_t SubmeshCount() const { return data_.Submeshes.size(); }
  // For each bone the room that its vertices take, in the bone's own space; none where it moves none.
  std::span<const std::optional<Box>> BoneBounds() const { return boneBounds_; }
  bool IsRigid() const { return isRigid_; }  // no vertex follows more than one bone

  MeshGeometry& OnDevice(MeshForm form) const;

 private:
  void MeasureBones();

  MeshData data_;
  Box bounds_;
  std::vector<std::optional<Box>> boneBounds_;
  bool isRigid_ = true;
  mutable std::array<std::unique_ptr<MeshGeometry>, 2> onDevice_;  // by form
};

}  // namespace Engine
