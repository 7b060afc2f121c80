/*
 * Compares an object's distance from the avatar with the avatar's visibility radius, and shows or
 * hides the object's renderers accordingly. CheckRange does this in one pass and also keeps the
 * avatar's list of surrounding objects up to date; it does nothing before SetPlayer has supplied
 * an avatar. The fade at the horizon is separate and touches only the sprites' alpha. Highlight
 * starts a bounce of the pin, which OnFrame plays.
 */
#include "game/worldmap/visibility_radius_component.h"

#include "engine/render/cameras/camera.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void VisibilityRadiusComponent::SetPlayer(MapPlayerComponent* player) {
  player_ = player;
  Init();
}

WorldMapComponent* VisibilityRadiusComponent::WorldMap() const {
  return player_ && player_->WorldMap ? player_->WorldMap->Get<WorldMapComponent>() : nullptr;
}

void VisibilityRadiusComponent::CheckRange() {
  if (!player_ || !VisibilityCheck()) return;
  const bool isInside = TellAvatarWhetherNear();
  // The stored value is empty at first and differs from both answers, so the first check raises
  // the event even for an object out of range.
  if (std::exchange(isInRange_, isInside) != isInside) VisibilityChanged.Raise(*this);
  SetVisible(isInside && CanBeDisplayed());
}

bool VisibilityRadiusComponent::TellAvatarWhetherNear() {
  const float distance = glm::distance(Object().Transform.Position(), player_->Object().Transform.Position());
  // The border itself is outside: with a radius of 2, a distance of 1.99 is near and 2 is not.
  const bool isNear = distance < player_->VisibilityRadius;
  if (isNear) {
    player_->AddGameObject(Object());
  } else {
    player_->RemoveGameObject(Object());
  }
  return isNear;
}

void VisibilityRadiusComponent::SetVisible(bool visible) {
  visible_ = visible;
  for (Engine::Renderer* renderer : Object().GetAllBelow<Engine::Renderer>(Engine::GameObject::Which::All)) {
    renderer->SetEnabled(visible || renderer == spriteRenderer.Get());
  }
  onVisibleChanged.Raise(visible);
}

void VisibilityRadiusComponent::SetVisibility() {
  if (!player_ || !player_->WorldMap || !Engine::Camera::Main()) return;
  currentAlpha_ = AlphaOnGlobe(Object().Transform.Position(), player_->WorldMap->Transform.Position(), FadeRange);
  for (const auto& sprite : Sprites()) {
    if (sprite) sprite->Color.a = currentAlpha_;
  }
}

const std::vector<Engine::Ref<Engine::SpriteRenderer>>& VisibilityRadiusComponent::Sprites() {
  // The sprites are gathered once and kept. A subclass that changes those below it has to call
  // ForgetSprites, or new ones won't fade.
  if (!sprites_) {
    const auto found = Object().GetAllBelow<Engine::SpriteRenderer>(Engine::GameObject::Which::All);
    sprites_.emplace(found.begin(), found.end());
  }
  return *sprites_;
}

void VisibilityRadiusComponent::Highlight(EncounterFilterMode mode) {
  if (!spriteRenderer) return;
  if (mode == EncounterFilterMode::FilterIn) {
    // Starts the bounce, or starts it over if one is running.
    bounceProgress_ = 0;
  } else {
    spriteRenderer->Color = mode == EncounterFilterMode::FilterOut ? filterOutColor : defaultColor_;
  }
}

void VisibilityRadiusComponent::OnFrame() {
  constexpr float bounceSeconds = 0.1f;
  if (!bounceProgress_ || !spriteRenderer) return;
  *bounceProgress_ += Engine::Time::Delta() / bounceSeconds;
  const float size = bounceCurve.Evaluate(*bounceProgress_);
  spriteRenderer->Object().Transform.SetLocalScale({size, size, 1});
  // A frame of 0.05 seconds adds 0.5, so the bounce is over after two such frames.
  if (*bounceProgress_ >= 1) bounceProgress_.reset();
}

}  // namespace Game
