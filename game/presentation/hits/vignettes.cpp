/*
 * Drives the alpha of two images from the health of the local player. The dispatcher names that
 * player, whose health events switch the images on and off, while the frame update animates those
 * that are active.
 */
#include "game/presentation/hits/vignettes.h"

#include "engine/scene/frame_loop.h"
#include "engine/ui/graphics/image.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"

namespace Game {

void Vignettes::OnEnabled() {
  HideBoth();
  if (Event::PlayerPartySpawnerEventDispatcher::Exists()) Event::PlayerPartySpawnerEventDispatcher::Register(*this);
  // The player may have been announced before this registered.
  if (const auto* main = FindMainCharacter()) PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(&main->Object());
}

void Vignettes::PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(Engine::GameObject* player) {
  // Leaving the old health component first also keeps the handlers from being attached twice when
  // the same player is named again.
  if (health_) {
    health_->HealthChangedEvent.Unsubscribe<&Vignettes::OnHealthChanged>(*this);
    health_->DeathEvent.Unsubscribe<&Vignettes::OnDeath>(*this);
  }
  health_ = player ? player->Get<HealthComponent>() : nullptr;
  if (!health_) return;
  health_->HealthChangedEvent.Subscribe<&Vignettes::OnHealthChanged>(*this);
  health_->DeathEvent.Subscribe<&Vignettes::OnDeath>(*this);
}

void Vignettes::OnHealthChanged(HealthComponent&, const HealthChangedEventArgs& change) {
  if (change.NewHealth == change.PreviousHealth) return;
  const bool isLoss = change.NewHealth < change.PreviousHealth;
  // A hit while the image is still shown does not restart its time.
  if (isLoss && !hitVignette->Object().IsActiveSelf()) {
    hitVignette->Object().SetActive(true);
    hitTime_ = hitTimer;
  }
  // With a lowPercent of 0.25 and a maximum of 200, a loss shows the image only if it leaves less
  // than 50.
  if (!isLoss || change.NewHealth < lowPercent * change.MaxHealth) lowVignette->Object().SetActive(isLoss);
}

void Vignettes::HideBoth() {
  hitTime_ = 0;
  hitVignette->Object().SetActive(false);
  lowVignette->Object().SetActive(false);
}

void Vignettes::OnFrame() {
  hitTime_ -= Engine::Time::Delta();
  if (hitTime_ > 0) {
    // With 0.2 of 0.5 seconds left, the curve is read at 0.6. A hitTimer of 0 does not get here,
    // so nothing is divided by it.
    hitVignette->Color.a = hitCurve.Evaluate(1 - hitTime_ / hitTimer);
  } else {
    hitVignette->Object().SetActive(false);
  }

  if (!health_ || !lowVignette->Object().IsActiveSelf()) return;
  lowTime_ += Engine::Time::Delta();
  // The remainder of a division by 0 would be NaN, so a curve without length is not wrapped.
  if (lowCurve.LastTime() > 0) lowTime_ = std::fmod(lowTime_, lowCurve.LastTime());
  // The image grows stronger as health falls: at a ratio of 0.1 and a limit of 0.25 the factor is
  // 0.6, and from the limit upwards it is 0.
  lowVignette->Color.a = lowCurve.Evaluate(lowTime_) * std::max(0.f, 1 - health_->HealthRatio() / lowPercent);
}

}  // namespace Game
