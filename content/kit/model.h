#pragma once

#include "content/kit/palette.h"
#include "content/kit/shape.h"
#include "engine/render/renderers/mesh_renderer.h"

namespace Game::Kit {

// Enters a shape into the catalogue, as the mesh "Meshes/<name>". It is built when it is first asked for, and kept.
//
//   static const Kit::Model stump("Stump", [](Kit::Shape& shape) { ... });
class Model {
 public:
  using Builder = std::function<void(Shape& shape)>;

  Model(const std::string& name, Builder build, std::optional<Physique> bones = {});
};

std::shared_ptr<Engine::Mesh> MeshOf(std::string_view model);  // throws std::invalid_argument for an unknown one

// Lets an object show a model. What can hurt or help takes the material "Figure", which has an outline.
Engine::MeshRenderer& Show(Engine::GameObject& object, std::string_view model, std::string_view material = "Lit");
// The same on a new child, which is called like the model.
Engine::GameObject& Place(Engine::GameObject& parent, std::string_view model, const Placement& placement = {},
                          std::string_view material = "Lit");
Engine::GameObject& AddPart(Engine::GameObject& parent, std::string name, const Placement& placement = {});

}  // namespace Game::Kit
