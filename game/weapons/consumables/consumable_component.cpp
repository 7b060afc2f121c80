/*
 * Runs what the kinds of consumable share: it remembers who uses the item and on whom, loads the
 * item's template, hands over to the kind's Consume and reports the two ends of the use.
 * ConsumableInstance must be set before StartConsume, which reads the template's address from it.
 * Each end has its own flag and is reported at most once, so a kind may reach both together
 * through Finish or one after the other.
 */
#include "game/weapons/consumables/consumable_component.h"

#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/loading/asset_loader.h"
#include "game/loading/spawn.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

ConsumableComponent::ConsumableComponent(Kind kind)
    : ID(std::move(kind.ID)), targetClass(kind.Targets), needTarget(kind.NeedsTarget), opening(kind.Opening) {}

bool ConsumableComponent::CanBeUsed(CharacterConsumableManagerComponent& manager) const {
  return !needTarget || manager.CurrentTarget();
}

Engine::Task<> ConsumableComponent::StartConsume(Engine::Ref<CharacterConsumableManagerComponent> manager) {
  manager_ = manager;
  character_ = manager->CharacterComponent();
  // Taken before the wait, so a change of the manager's target during loading doesn't redirect the
  // use.
  target_ = manager->CurrentTarget();
  const std::string& address = ConsumableInstance->WeaponData()->SpawnPrefab();
  if (!address.empty()) prefab_ = co_await AssetLoader::GetAsync<Engine::Template>(address);
  // During the load the user may vanish or Cancel may end the use; Consume would then act for
  // nobody, or after the end was told.
  if (!manager || hasEnded_) co_return;
  isConsuming_ = true;
  Consume();
}

void ConsumableComponent::Finish() {
  const auto self = shared_from_this();
  EndAnimation();
  EndConsumeFunction();
}

void ConsumableComponent::EndAnimation() {
  if (std::exchange(hasEnded_, true)) return;
  const auto self = shared_from_this();  // the manager lets go of it in there
  isConsuming_ = false;
  OnEndConsume.Raise();
}

void ConsumableComponent::EndConsumeFunction() {
  // Without a manager, as when Cancel comes before StartConsume, there is nobody to tell, yet the
  // use counts as over.
  if (!std::exchange(isOver_, true) && manager_) manager_->ConsumeOver();
}

CharacterAnimatorComponent& ConsumableComponent::Animator() const {
  return *character_->CharacterAnimator();
}

Engine::GameObject& ConsumableComponent::Hand() const {
  const VisualCharacterLoaderComponent* visual = character_->VisualCharacter();
  const bool hasHand = visual && visual->Anchors && visual->Anchors->WeaponHand;
  return hasHand ? *visual->Anchors->WeaponHand : character_->Object();
}

void ConsumableComponent::PutInHand(Engine::GameObject& object) const {
  object.Transform.SetPosition(Hand().Transform.Position());
  object.Transform.SetRotation(Hand().Transform.Rotation());
}

void ConsumableComponent::PlayPrimaryVFX(Engine::GameObject* parent) const {
  MoreAsync::FireAndForgetTask(SpawnBelow(ConsumableInstance->WeaponData()->PrimaryVFX(), parent));
}

std::shared_ptr<GameplayEffects::GameplayStatCollection> ConsumableComponent::GetGameplayStats() const {
  return ConsumableInstance->GetGameplayStats();
}

}  // namespace Game
