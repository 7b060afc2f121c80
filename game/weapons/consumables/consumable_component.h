#pragma once

#include <memory>

#include "engine/scene/game_object.h"
#include "game/data/enumerations/target_class.h"
#include "game/effects/stats/gameplay_stat_collection.h"

namespace Engine {
class Template;
}

namespace Game {

class CharacterAnimatorComponent;
class CharacterComponent;
class CharacterConsumableManagerComponent;
class ConsumableInstance;
class ITargetable;

// What one kind of consumable does. Despite its name it is on no object: the manager makes one for each use. A use has
// two ends: EndAnimation frees the character and spends a unit, unless nothing has come of it; EndConsumeFunction tells
// that all its work is done.
class ConsumableComponent : public virtual GameplayEffects::IGameplayStatProvider,
                            public std::enable_shared_from_this<ConsumableComponent> {
 public:
  // What the manager plays at the beginning of a use
  enum class Opening { NoAnimation, Animation, TimedAnimation };

  const std::string ID;  // selects the animation
  const TargetClass targetClass;
  const bool needTarget;
  const Opening opening;
  std::shared_ptr<Game::ConsumableInstance> ConsumableInstance;  // from the equip on
  Engine::Event<> OnEndConsume;

  // Loads the item's template, then consumes.
  Engine::Task<> StartConsume(Engine::Ref<CharacterConsumableManagerComponent> manager);
  bool IsConsuming() const { return isConsuming_; }

  virtual bool CanBeUsed(CharacterConsumableManagerComponent& manager) const;
  virtual void OnUpdate(float /*deltaTime*/) {}  // while it is consuming
  virtual void OnDestroy() {}                    // at the end of its animation
  virtual bool SpendsUnit() const { return true; }
  void Cancel() { Finish(); }  // ends the use where it stands

  std::shared_ptr<GameplayEffects::GameplayStatCollection> GetGameplayStats() const override;

 protected:
  struct Kind {
    std::string ID;
    TargetClass Targets = TargetClass::None;
    bool NeedsTarget = false;
    ConsumableComponent::Opening Opening = ConsumableComponent::Opening::TimedAnimation;
  };
  explicit ConsumableComponent(Kind kind);

  virtual void Consume() = 0;
  void EndAnimation();
  void EndConsumeFunction();
  void Finish();  // EndAnimation and EndConsumeFunction

  CharacterAnimatorComponent& Animator() const;
  Engine::GameObject& Hand() const;
  void PutInHand(Engine::GameObject& object) const;  // for this moment
  void PlayPrimaryVFX(Engine::GameObject* parent) const;

  // From the start of the use on
  Engine::Ref<CharacterConsumableManagerComponent> manager_;
  Engine::Ref<CharacterComponent> character_;
  Engine::Ref<ITargetable> target_;
  std::shared_ptr<Engine::Template> prefab_;  // none when it can't be loaded

 private:
  bool isConsuming_ = false;
  bool hasEnded_ = false;
  bool isOver_ = false;
};

}  // namespace Game
