#pragma once

#include "game/weapons/telegraphs/telegraphed_area_component.h"

namespace Game {

class DamagingColliderComponent;

// A mark and then damage, without a weapon: a hazard of the level. The zone lies on the same object.
class DamagingTelegraphedAreaComponent : public Engine::Component {
 public:
  Engine::Ref<TelegraphedAreaComponent> telegraphedArea;
  Engine::Ref<Engine::ParticleSystem> DamageVFX;
  float telegraphedDuration = 1;
  float damagingDuration = 1;
  Engine::Event<> OnStartDamaging, OnStopDamaging;

  void Activate(Engine::Vector3 position);
  void Activate(Engine::Vector3 position, float forcedTelegraphedDuration, float forcedDamagingDuration);
  void Deactivate();
  bool IsUnderWay() const;  // it shows its mark, or hurts

 private:
  void OnCreated() override;
  void OnFrame() override;
  void StartDamaging();

  Engine::Ref<DamagingColliderComponent> damagingCollider_;
  float currentCountdown_ = 0;
};

}  // namespace Game
