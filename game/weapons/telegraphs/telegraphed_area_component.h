#pragma once

#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/scene/game_object.h"

namespace Engine {
class ParticleSystem;
}

namespace Game {

GAME_ENUM(TelegraphedAreaType, NONE, CONE, CIRCLE)

// The mark on the ground where a blow is going to land: the particle systems on and below its object. It shows for as
// long as the first of them lives.
class TelegraphedAreaComponent : public Engine::Component {
 public:
  std::string Id;
  TelegraphedAreaType Type = TelegraphedAreaType::NONE;
  Engine::Ref<Engine::GameObject> target;  // that it follows; may be none
  Engine::Event<> OnStart, OnStop;

  void Activate();
  void Activate(float duration);
  void Activate(float duration, Engine::Vector3 position);
  void Deactivate();
  void ChangeDuration(float duration);  // of the systems that aren't playing; they run a hundredth longer

  bool IsShowing() const { return isShowing_; }
  Engine::ParticleSystem* MainVFX() const;
  bool IsAlive() const;
  float Duration() const;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDisabled() override { isShowing_ = false; }

  std::vector<Engine::Ref<Engine::ParticleSystem>> vfxList_;
  bool isShowing_ = false;
};

}  // namespace Game
