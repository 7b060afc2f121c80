/*
 * Answers a volume that is already in the loaded scenes, or makes one on a new object.
 */
#include "engine/render/post/post_volume.h"

#include "engine/scene/scene.h"

namespace Engine {

PostVolume& PostVolume::FindOrCreate(GameObject* parent) {
  for (PostVolume* found : Scenes::FindAll<PostVolume>()) {
    if (!found->IsPrivate) return *found;
  }
  const std::string name = "PostProcess";
  GameObject& object = parent ? parent->AddChild(name) : Scenes::Active().Add(name);
  // A negative number falls back to layer 0.
  object.SetLayer(std::max(Layers::Number(name), 0));
  return object.Add<PostVolume>();
}

}  // namespace Engine
