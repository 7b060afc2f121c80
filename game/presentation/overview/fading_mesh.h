#pragma once

#include "engine/render/renderers/renderer.h"

namespace Game {

// A renderer with two sets of materials: it wears the see-through one while it fades. Without a renderer, nothing
// happens.
struct FadingMesh {
  Engine::Ref<Engine::Renderer> Mesh;
  Engine::Renderer::MaterialList Opaque, Transparent;

  void SetSeeThrough(bool isSeeThrough) const;
  void SetAlpha(float alpha) const;  // of its first material, which becomes its own
  float Alpha() const;
};

}  // namespace Game
