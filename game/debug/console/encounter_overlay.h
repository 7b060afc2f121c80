#pragma once

#include "engine/scene/component.h"

namespace Engine {
class TextLabel;
}

namespace Game {

class UiBinderComponent;

// What testers read over the encounter that is selected on the map, as long as ShowEncounterInfo is on.
class EncounterOverlay final : public Engine::Component {
 public:
  Engine::Ref<UiBinderComponent> Plate;
  Engine::Ref<Engine::TextLabel> Text;

 private:
  void OnFrame() override;
};

}  // namespace Game
