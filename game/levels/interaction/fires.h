#pragma once

#include <algorithm>
#include <string>

#include "engine/scene/component.h"
#include "game/core/owned_things.h"

namespace Engine {
class Animator;
class ParticleSystem;
}  // namespace Engine

namespace Game {

class CharacterComponent;
class InteractableComponent;
namespace GameplayEffects {
class RangeGameplayEffectComponent;
}

// Is lit with a tool, and works on those around it for as long as its effects last. Then it can be lit again.
class CampFireComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::ParticleSystem> Flames;
  Engine::Ref<Engine::GameObject> InactiveFireGO, ActiveFireGO;
  std::string ActivactionFireSFX, StopFireSFX;
  Engine::Ref<GameplayEffects::RangeGameplayEffectComponent> Range;  // else that of its object
  Engine::Ref<InteractableComponent> Interactable;                   // else that of its object

  float ElapseTime = 0, Duration = 1;  // seconds
  float Progress() const { return ElapseTime / std::max(0.1f, Duration); }
  bool IsBurning() const { return isBurning_; }

  void StartFire();
  void StopFire();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void OnInteraction(CharacterComponent& character, Item item);
  void ShowAsLit(bool isLit);

  bool isBurning_ = false;
};

// Burns for good once it has been used.
// Waiting: for level designers.
class FireComponent : public Engine::Component {
 public:
  Engine::Ref<InteractableComponent> Interactable;
  Engine::Ref<Engine::Animator> igniteAnim;  // with the flag "isLit"

  void InteractWithFire(CharacterComponent& character, Item item);

 private:
  void OnStarted() override;
};

}  // namespace Game
