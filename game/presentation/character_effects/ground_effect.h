#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/scene/scene.h"
#include "game/core/owned_things.h"

namespace Game {

class CharacterComponent;
class LightingManager;
class VisualAnchorsComponent;

// What a character kicks up from the ground outside. Which that is depends on the place, so it does nothing until Init.
class GroundEffect : public Engine::Component {
 public:
  std::string VFXTemplate;  // an address; with an empty one there is no effect

  void Init();                              // may be called again, with another template
  void InitWithFSM();                       // with that of the current encounter; nothing without one
  void InitializeFor(Encounter encounter);  // which may be none
  virtual void OnStop() = 0;

 protected:
  bool IsOutside() const;  // false where nobody lights the scene
  VisualAnchorsComponent* Anchors() const;

  Engine::Ref<CharacterComponent> character_;
  std::shared_ptr<const Engine::Template> prefabVFX_;  // may be none

 private:
  virtual std::optional<std::string> TemplateOf(const EncounterInstance& encounter) const = 0;
  virtual void Listen() = 0;
  virtual void OnLoaded() {}
  Engine::Task<> LoadVFX();

  Engine::Ref<LightingManager> lightingManager_;
};

}  // namespace Game
