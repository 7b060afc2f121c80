#pragma once

#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/render/cameras/camera_view.h"
#include "engine/render/materials/material.h"
#include "engine/render/meshes/mesh_instance.h"
#include "engine/render/renderers/renderer_grid.h"
#include "engine/scene/game_object.h"

namespace Engine {

class DetailGroup;

// What a renderer shows to one camera. Good until the renderer is asked again.
struct ShownMesh {
  const Engine::Mesh* Mesh = nullptr;
  std::span<const MeshInstance> Instances{};
  std::span<const Vector4> BoneRows{};
  const PropertyBlock* Properties = nullptr;
  std::span<const uint32_t> Submeshes{};  // its own among those of a static batch; empty when all are
};

// Something that can be seen, and the room that it takes. It is drawn while it is active.
class Renderer : public Component, private TransformWatcher {
 public:
  using MaterialList = std::vector<std::shared_ptr<Engine::Material>>;

  bool CastsShadows = true;  // if its material does
  bool ReceivesShadows = true;
  int SortingOrder = 0;  // among see-through things higher ones come later, however far they are

  virtual Box Bounds() const = 0;  // in the world
  bool IsVisible() const;          // to any active camera, as things stand now

  // One for each submesh; any further one draws the whole mesh again. Changing one changes it for all who share it.
  const MaterialList& SharedMaterials() const { return materials_; }
  void SetSharedMaterials(MaterialList materials);
  std::shared_ptr<Engine::Material> SharedMaterial() const;  // the first; may be none
  void SetSharedMaterial(std::shared_ptr<Engine::Material> material);
  // These first put copies in the place of the materials, once. The renderer then has draw calls of its own.
  const MaterialList& OwnMaterials();
  Engine::Material& OwnMaterial();  // throws without a material

  // Values in place of those of its materials. While there are any, it has draw calls of its own.
  PropertyBlock& Overrides() { return overrides_; }
  PropertyBlock& Overrides(size_t submesh) { return submeshOverrides_[submesh]; }

  virtual ShownMesh Show(const CameraView& view) = 0;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnBoundsChanged();  // other than by moving
  // One whose bounds change without its telling is measured for every picture.
  virtual bool IsRestless() const { return false; }

 private:
  friend class RendererGrid;
  friend class DetailGroup;
  friend class DrawList;

  void OnMoved() override { OnBoundsChanged(); }
  bool IsShownIn(const CameraView& view) const;
  bool IsInLevel(int level) const { return level >= 0 && (detailLevels_ >> level & 1); }

  MaterialList materials_;
  MaterialList ownCopies_;
  PropertyBlock overrides_;
  std::map<size_t, PropertyBlock> submeshOverrides_;
  RendererGrid::Place place_{*this};
  bool isInGrid_ = false;
  Ref<DetailGroup> detailGroup_;
  uint32_t detailLevels_ = 0;  // a bit for each that it belongs to
};

}  // namespace Engine
