#pragma once

#include <memory>

#include "engine/scene/scene.h"
#include "game/characters/cues/entity_cue_handler_component.h"

namespace Game {

struct VisualCueHandler {
  std::string GameplayTag;  // with all tags below it
  std::shared_ptr<const Engine::Template> Spawn;
  Engine::Vector3 Offset{0, 1, 0};  // from the head
};

// Shows cues as things that cling to the entity for as long as their tags last: flames, frost.
class VisualCueHandlerComponent : public EntityCueHandlerComponent {
 public:
  std::vector<VisualCueHandler> VisualCues;  // read when it is created

  void OnTagApplied(const Tag& tag, float elapsed, float duration) override;
  void OnTagUpdated(const Tag&, float, float) override {}
  void OnTagRemoved(const Tag& tag) override;

 private:
  struct RuntimeVisualCueHandler {
    Tag tag;
    std::shared_ptr<const Engine::Template> objectToSpawn;
    Engine::Vector3 offset;
  };
  struct ActiveVisual {
    Tag tag;
    Engine::Ref<Engine::GameObject> spawnedObject;
  };

  void OnCreated() override;

  std::vector<RuntimeVisualCueHandler> runtimeVisualCues_;
  std::vector<ActiveVisual> visualsActive_;
};

}  // namespace Game
