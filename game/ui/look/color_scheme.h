#pragma once

#include <vector>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Game {

// The colours that the graphic on its object takes, by the index of a scheme.
class ColorScheme final : public Engine::Component {
 public:
  std::vector<Engine::Color> Colors;
};

// Recolours the graphics below it together. What an index means is up to the caller: released and pressed, even and
// odd.
class ColorSchemeManager final : public Engine::Component {
 public:
  std::vector<Engine::Ref<ColorScheme>> Items;  // those that were not hidden at its creation

  void ApplyColorScheme(int index);

 private:
  void OnCreated() override;
  void Collect(const Engine::GameObject& object);
};

}  // namespace Game
