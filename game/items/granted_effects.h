#pragma once

#include <memory>
#include <vector>

#include "game/effects/gameplay_effect.h"

namespace Engine {
class GameObject;
}

namespace Game {

namespace GameplayEffects {
class ActiveEffectsContainer;
class EffectContext;
}  // namespace GameplayEffects

// The effects that an item grants to whoever holds it and to what it hits. It remembers whom it reached, so that it can
// take them back.
class GrantedEffects {
 public:
  using Applications = std::vector<std::shared_ptr<GameplayEffects::EffectContext>>;

  explicit GrantedEffects(Engine::Referable& item) : item_(item) {}

  GameplayEffects::GameplayEffectList ToOwner;
  GameplayEffects::GameplayEffectList ToTarget;

  // Whoever equips what is equipped already gets its effects anew, not twice.
  void ApplyToOwner(GameplayEffects::ActiveEffectsContainer& host, Engine::GameObject* owner);
  void RemoveFromOwner();

  // Answers what the target accepted. Effects without an end come to a target only once.
  Applications ApplyToTarget(GameplayEffects::ActiveEffectsContainer& host, Engine::GameObject* instigator);
  void RemoveFromTarget(GameplayEffects::ActiveEffectsContainer& host);

 private:
  // What the item did to one target. A new target at the address of a dead one is another.
  struct Hits {
    Engine::Ref<GameplayEffects::ActiveEffectsContainer> Target;
    Applications Accepted;
  };
  std::vector<Hits>::iterator FindHits(GameplayEffects::ActiveEffectsContainer& host);
  Applications ApplyAll(GameplayEffects::GameplayEffectList effects, GameplayEffects::ActiveEffectsContainer& host,
                        Engine::GameObject* instigator);

  Engine::Referable& item_;
  Applications ownerAccepted_;
  std::vector<Hits> hits_;
};

}  // namespace Game
