/*
 * Enters models into the catalogue by name and hangs them on objects. A Model only registers its
 * builder; the first MeshOf for that name runs it, and builtModels then holds the mesh. Place goes
 * through AddPart for the child and Show for the renderer, and Show fetches the mesh through
 * MeshOf.
 */
#include "content/kit/model.h"

#include <stdexcept>

#include "engine/assets/catalogue.h"
#include "engine/base/game_static.h"

namespace Game::Kit {

// The catalogue forgets what nobody holds, and the next arrow or enemy would have to be built again.
static Engine::GameStatic<std::vector<std::shared_ptr<Engine::Mesh>>> builtModels;

Model::Model(const std::string& name, Builder build, std::optional<Physique> bones) {
  // The builder runs long after this constructor has returned, so name, build and bones are
  // captured by value.
  const Engine::Asset<Engine::Mesh> entry("Meshes/" + name, [name, build = std::move(build), bones] {
    // With bones the shape starts from a skeleton of that physique, without them from nothing.
    Shape shape = bones ? Shape(Skeleton(*bones)) : Shape();
    build(shape);
    const auto mesh = std::make_shared<Engine::Mesh>(shape.Finish());
    mesh->Name = name;
    return builtModels->emplace_back(mesh);
  });
}

std::shared_ptr<Engine::Mesh> MeshOf(std::string_view model) {
  auto mesh = Engine::Catalogue::Find<Engine::Mesh>("Meshes/" + std::string(model));
  // A misspelt name ends here and not as an object that shows nothing.
  if (!mesh) throw std::invalid_argument("There is no model " + std::string(model));
  return mesh;
}

Engine::MeshRenderer& Show(Engine::GameObject& object, std::string_view model, std::string_view material) {
  auto& renderer = object.Add<Engine::MeshRenderer>();
  renderer.SetMesh(MeshOf(model));
  renderer.SetSharedMaterial(Engine::Material::Shared(material));
  return renderer;
}

Engine::GameObject& Place(Engine::GameObject& parent, std::string_view model, const Placement& placement,
                          std::string_view material) {
  return Show(AddPart(parent, std::string(model), placement), model, material).Object();
}

Engine::GameObject& AddPart(Engine::GameObject& parent, std::string name, const Placement& placement) {
  Engine::GameObject& part = parent.AddChild(std::move(name));
  part.Transform.SetLocalPosition(placement.Position);
  part.Transform.SetLocalRotation(Engine::FromAngles(placement.Turn));
  part.Transform.SetLocalScale(placement.Scale);
  return part;
}

}  // namespace Game::Kit
