#pragma once

#include <vector>

#include "engine/scene/scene.h"

namespace Game {

// The green and red marks on cells. Each slot holds one of either, and shows at most one; slots are never given up.
class CellHighlights {
 public:
  using Template = std::shared_ptr<const Engine::Template>;

  // Without both templates there are no slots, and nothing shows.
  void Create(Engine::GameObject& parent, Template valid, Template invalid);
  void AddSlot();
  int SlotCount() const { return static_cast<int>(slots_.size()); }

  void Show(int slot, Engine::Vector3 position, bool isValid);  // adds slots up to that one
  void HideAll();

 private:
  struct Slot {
    Engine::Ref<Engine::GameObject> invalid, valid;
  };

  Engine::Ref<Engine::GameObject> parent_;
  Template valid_, invalid_;
  std::vector<Slot> slots_;
};

}  // namespace Game
