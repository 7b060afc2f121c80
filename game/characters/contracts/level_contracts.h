#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/game_object.h"

// What characters ask of the things in a level. Components answer, and each may be absent.
namespace Game {

class CharacterComponent;
class PlayerComponent;
class TargetableComponent;
class UsableItemInstance;

// A targetable component that does something when a character uses it.
class IInteractable : public virtual Engine::Referable {
 public:
  enum class Use {
    ByHand,    // the plain interactable
    WithItem,  // a tool is swung at it, and it is told which
    Otherwise,
  };

  virtual Use HowItIsUsed() const = 0;
  virtual bool IsCloseEnough(const CharacterComponent& character) const = 0;
  virtual void Interact(CharacterComponent& character, std::shared_ptr<UsableItemInstance> item,
                        bool forceInteract) = 0;
};

class IOpenableChest : public virtual Engine::Referable {
 public:
  virtual bool WasChestOpened() const = 0;
};

class IRopeAnchor : public virtual Engine::Referable {
 public:
  virtual bool IsWaitingForRope() const = 0;  // it has a rope manager, whose rope isn't deployed
};

class ILevelExit : public virtual Engine::Referable {
 public:
  virtual std::vector<Engine::Ref<Engine::GameObject>> PossibleExits() const = 0;
};

class IEnemySpawnPoint : public virtual Engine::Referable {
 public:
  virtual std::string EnemyTemplate() const = 0;  // an address; may be empty
};

// At the root of the template "UI_Icon".
class IInteractIcon : public virtual Engine::Referable {
 public:
  virtual void Init(PlayerComponent& player, TargetableComponent& target) = 0;
  virtual void CalculationForNoAccess() = 0;
  virtual bool ShowsNoAccess() const = 0;
  virtual void DisplaySpeechBubble() = 0;
};

// On a target whose icon changes while the player aims at it.
class IAimedAtIcon : public virtual Engine::Referable {
 public:
  virtual void ChangeIcon(bool isAiming) = 0;
};

// An outline that is drawn after the picture.
class ITintedOutline : public virtual Engine::Referable {
 public:
  virtual void SetColor(Engine::Color color) = 0;
};

class IFollowCamera : public virtual Engine::Referable {
 public:
  virtual void ChangeTarget(Engine::GameObject* target) = 0;
};

// On the object that is tagged "MainCamera".
class ICameraShaker : public virtual Engine::Referable {
 public:
  virtual void FadeShakeCamera(float duration, float amplitude, float frequency) = 0;
};

}  // namespace Game
