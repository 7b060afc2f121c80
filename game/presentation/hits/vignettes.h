#pragma once

#include "engine/base/curve.h"
#include "engine/scene/component.h"
#include "game/core/events/player_party_spawner_event_dispatcher.h"

namespace Engine {
class Image;
}

namespace Game {

class HealthComponent;
struct DamageReceivedEventArgs;
struct HealthChangedEventArgs;

// Reddens the edge of the screen when the main character is hit, and while little health is left.
class Vignettes final : public Engine::Component, public Event::IPlayerPartySpawnerEventHandler {
 public:
  Engine::Ref<Engine::Image> hitVignette, lowVignette;
  float hitTimer = 0;      // seconds
  Engine::Curve hitCurve;  // the alpha, from 0 to 1 of that time
  Engine::Curve lowCurve;  // the alpha, over seconds; it begins anew after its last key
  float lowPercent = 0.25f;

  void PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(Engine::GameObject* player) override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnHealthChanged(HealthComponent&, const HealthChangedEventArgs& change);
  void OnDeath(HealthComponent&, const DamageReceivedEventArgs&) { HideBoth(); }
  void HideBoth();

  Engine::Ref<HealthComponent> health_;
  float hitTime_ = 0, lowTime_ = 0;
};

}  // namespace Game
