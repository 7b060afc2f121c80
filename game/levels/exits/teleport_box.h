#pragma once

#include "engine/scene/component.h"

namespace Engine {
class BoxCollider;
}

namespace Game {

class CharacterComponent;

// A box at the edge of a level. The player who stands in it for two seconds leaves.
class TeleportBox : public Engine::Component {
 public:
  static constexpr float secondsToLeave = 2;

  // Waiting: for level designers, all but BackHomeBase.
  enum class TypeOfTrigger { BackHomeBase, GoOtherLevel, GoSpawningPlace };

  TypeOfTrigger Trigger = TypeOfTrigger::BackHomeBase;
  Engine::Ref<Engine::GameObject> RespawnPlace;  // of GoSpawningPlace
  Engine::Ref<Engine::BoxCollider> Box;
  Engine::Ref<Engine::GameObject> stayVFX, FillVFX;  // while it waits, and while the time runs
  bool wasEntered = false;

  Engine::Event<TeleportBox&> onStartExit, onCancelExit;
  Engine::Event<> ComeBackToWorld;

  void DisableTeleport();
  void EnableTeleport();
  void VFXTimerManagement(bool start);

 private:
  void OnContactBegan(const Engine::Contact& contact) override;
  void OnContactEnded(const Engine::Contact& contact) override;
  void SendToRespawnPlace(CharacterComponent& character);
  Engine::Routine ExitTimer(Engine::Ref<CharacterComponent> character);
};

}  // namespace Game
