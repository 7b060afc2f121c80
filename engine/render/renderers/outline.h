#pragma once

#include "engine/render/renderers/mesh_renderer.h"

namespace Engine {

// Draws a coloured line around the meshes on and below its object while it is active. It does so by giving each of
// their renderers one more material, called "OutlineFill".
class Outline final : public Component {
 public:
  Outline();

  Color OutlineColor() const { return material_->GetColor("_OutlineColor"); }
  void SetOutlineColor(Color color);
  float OutlineWidth() const { return material_->GetFloat("_OutlineWidth"); }
  void SetOutlineWidth(float width);  // in pixels of a screen 720 high
  void ShowThroughThings();           // from then on also where something hides the object

  const std::vector<Ref<MeshRenderer>>& Renderers() const { return renderers_; }
  void Reapply();  // after renderers have come, or their materials were exchanged

 private:
  void OnCreated() override { FindRenderers(); }
  void OnEnabled() override { Reapply(); }
  void OnDisabled() override { TakeOff(); }
  void Take(std::string_view shader);
  void FindRenderers();
  void TakeOff();
  std::vector<Material*> MaterialAndCopies() const;

  std::shared_ptr<Material> material_;
  std::vector<Ref<MeshRenderer>> renderers_;
};

}  // namespace Engine
