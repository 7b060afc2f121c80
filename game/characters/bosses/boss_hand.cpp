/*
 * Turns a bone of a boss into a target with its own health, and ties its being targetable to its
 * being shown and alive. AddTo has to make the hand, because the other methods use the health and
 * the target without a check. Burst hides the hand and Restore heals and shows it again.
 */
#include "game/characters/bosses/boss_hand.h"

#include "engine/render/renderers/outline.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/loading/asset_loader.h"
#include "game/presentation/hits/impact_vfx.h"

namespace Game {

BossHand& BossHand::AddTo(Engine::GameObject& bone, Engine::GameObject* shape, Engine::GameObject* shoulder) {
  auto& hand = bone.Add<BossHand>();
  hand.shape_ = shape;
  hand.shoulder_ = shoulder;
  hand.health_ = bone.Add<HealthComponent>();
  hand.target_ = bone.Add<TargetableComponent>();
  hand.target_->targetClasses = TargetClass::Enemy;
  bone.Add<ImpactVFX>();
  return hand;
}

HealthComponent& BossHand::Health() const {
  return *health_;
}

// Both are asked, since a hand that has died can stay shown until its clip lets it burst.
bool BossHand::IsWhole() const {
  return isShown_ && health_->IsAliveOnServer();
}

void BossHand::SetShown(bool isShown) {
  if (isShown == isShown_) return;
  // This must be set before IsWhole is asked below, which reads it. A hand that is shown but dead
  // is unregistered.
  isShown_ = isShown;
  if (shape_) shape_->SetActive(isShown);
  IsWhole() ? target_->RegisterTarget() : target_->UnregisterTarget();
}

Engine::Task<> BossHand::LoadImpactEffect(std::string address) {
  if (address.empty()) co_return;
  const auto effect = co_await AssetLoader::GetAsync<Engine::Template>(address);
  Object().Get<ImpactVFX>()->VFXTemplate = effect;
}

Engine::Task<> BossHand::Burst(std::string effectAddress) {
  target_->OutlineList.clear();
  if (outline_) Engine::Destroy(*outline_);
  // Hidden before the effect is loaded, so a slow load doesn't leave a destroyed hand standing as
  // a target.
  SetShown(false);
  if (effectAddress.empty()) co_return;
  const auto effect = co_await AssetLoader::GetAsync<Engine::Template>(effectAddress);
  if (effect && shoulder_) Engine::Instantiate(*effect, shoulder_.Get());
}

void BossHand::AddOutline() {
  if (outline_ || !shape_ || !IsWhole()) return;
  outline_ = shape_->Add<Engine::Outline>();
  outline_->ShowThroughThings();
  target_->OutlineList.push_back(outline_);
  target_->Toggle(false);
}

void BossHand::Restore() {
  // Health comes first, because SetShown registers the hand as a target only if it is alive.
  health_->RestoreToFullHealth();
  SetShown(true);
}

}  // namespace Game
