#pragma once

#include <memory>

#include "engine/async/task.h"
#include "engine/scene/component.h"

namespace Engine {
class Template;
}

namespace Game {

class EncounterTypeData;

// Puts a button for each module below its object.
class ModuleButtonManager final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> prefabButton;  // of a DebugButton

 private:
  void OnStarted() override;
};

// Puts its module into the one slot of the scene, in place of what stood there, and lets the player try it.
class LoadModule final : public Engine::Component {
 public:
  void SetModule(const EncounterTypeData& data) { moduleData_ = &data; }
  Engine::Task<> PlaceNewModule();

 private:
  Engine::Task<> LoadEncounters();

  const EncounterTypeData* moduleData_ = nullptr;
};

}  // namespace Game
