/*
 * Adds an outline material to the renderers below the object, and takes it off again. Reapply
 * removes it from the renderers of the last search, searches anew and adds it. The setters write
 * to the outline's material and to the copies that renderers made of it, so that all keep the same
 * look.
 */
#include "engine/render/renderers/outline.h"

namespace Engine {

static constexpr std::string_view outlineMaterialName = "OutlineFill";

// By its name, since a renderer may have made a copy of its own.
static bool IsOutlineMaterial(const std::shared_ptr<Material>& material) {
  return material && material->Name == outlineMaterialName;
}

Outline::Outline() {
  Take("Outline");
}

void Outline::Take(std::string_view shader) {
  material_ = std::make_shared<Material>(shader);
  material_->Name = outlineMaterialName;
}

void Outline::ShowThroughThings() {
  // Both are read before Take replaces the material that holds them.
  const Color color = OutlineColor();
  const float width = OutlineWidth();
  Take("OutlineInFront");
  Reapply();
  SetOutlineColor(color);
  SetOutlineWidth(width);
}

void Outline::SetOutlineColor(Color color) {
  for (Material* material : MaterialAndCopies()) material->SetColor("_OutlineColor", color);
}

void Outline::SetOutlineWidth(float width) {
  for (Material* material : MaterialAndCopies()) material->SetFloat("_OutlineWidth", width);
}

std::vector<Material*> Outline::MaterialAndCopies() const {
  // The outline's own material is always among them, so values set while it is inactive are kept
  // for later.
  std::vector<Material*> materials{material_.get()};
  for (const Ref<MeshRenderer>& renderer : renderers_) {
    if (!renderer || !IsActive()) continue;
    for (const auto& material : renderer->SharedMaterials()) {
      if (IsOutlineMaterial(material)) materials.push_back(material.get());
    }
  }
  return materials;
}

void Outline::Reapply() {
  // While inactive only the list is renewed; OnEnabled comes back here to add the material.
  if (!IsActive()) return FindRenderers();
  TakeOff();  // also from those that have left
  FindRenderers();
  for (const Ref<MeshRenderer>& renderer : renderers_) {
    Renderer::MaterialList materials = renderer->SharedMaterials();
    std::erase_if(materials, IsOutlineMaterial);  // another outline's, further up
    if (renderer->Mesh() && materials.size() < renderer->Mesh()->SubmeshCount()) {
      // A material draws the whole mesh only behind those of the submeshes. With three submeshes
      // and one material, two empty places are added, and the outline becomes the fourth.
      materials.resize(renderer->Mesh()->SubmeshCount());
    }
    // HasBody let in only renderers that have a first material.
    if (renderer->SharedMaterial()->Shader().Name() == "Tall") material_->SetKeyword("OPENS", true);
    materials.push_back(material_);
    renderer->SetSharedMaterials(std::move(materials));
  }
}

// Glows and texts in the world have no body to draw around.
static bool HasBody(const MeshRenderer& renderer) {
  return renderer.SharedMaterial() && renderer.SharedMaterial()->StateOf(0).WritesDepth;
}

void Outline::FindRenderers() {
  renderers_.clear();
  for (MeshRenderer* renderer : Object().GetAllBelow<MeshRenderer>(GameObject::Which::All)) {
    if (HasBody(*renderer)) renderers_.emplace_back(renderer);
  }
}

void Outline::TakeOff() {
  for (const Ref<MeshRenderer>& renderer : renderers_) {
    if (!renderer) continue;
    Renderer::MaterialList materials = renderer->SharedMaterials();
    std::erase_if(materials, IsOutlineMaterial);
    // SetSharedMaterials also forgets the renderer's own copy of the outline material.
    renderer->SetSharedMaterials(std::move(materials));
  }
}

}  // namespace Engine
