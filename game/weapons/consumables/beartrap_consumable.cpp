/*
 * Spreads the laying of traps over the time of a use and ends the use with the animation. Consume
 * sets the number of traps, OnUpdate lays them as its timer passes each share of the time, and
 * after the last one asks the animator to finish. The animator's OnBackpackOver then closes the
 * use.
 */
#include "game/weapons/consumables/beartrap_consumable.h"

#include "engine/navigation/navigation.h"
#include "engine/scene/scene.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {

Engine::Vector3 BeartrapConsumable::CheckPosition(Engine::Vector3 position) {
  return Engine::Navigation::NearestPoint(position, 1).value_or(position);
}

void BeartrapConsumable::Consume() {
  Animator().OnBackpackOver.Subscribe<&BeartrapConsumable::OnBackpackOver>(*this);
  // At least one, because OnUpdate divides by it.
  numberOfTrap_ = std::max(1.f, ConsumableInstance->WeaponData()->NumberOfSpawn());
}

void BeartrapConsumable::OnUpdate(float deltaTime) {
  if (!canPlaceTrap_) return;
  const float timeForATrap = manager_->timerMax / numberOfTrap_;
  // With a timerMax of 6 and three traps, each share is 2 seconds, so they are laid at 2, 4 and 6
  // seconds.
  if (internalTimer_ >= timeForATrap * static_cast<float>(numberOfTrapCreated_ + 1)) {
    PlaceTrap();
    canPlaceTrap_ = static_cast<float>(++numberOfTrapCreated_) < numberOfTrap_;
    if (!canPlaceTrap_) Animator().ToEndConsume(ID);
  }
  internalTimer_ += deltaTime;
}

void BeartrapConsumable::PlaceTrap() {
  const auto& positions = character_->TrapPositions;
  // A trap without a prefab or position is skipped, but OnUpdate still counts it, so the use comes
  // to its end.
  if (!prefab_ || numberOfTrapCreated_ >= positions.size() || !positions[numberOfTrapCreated_]) return;
  PlayPrimaryVFX(&Engine::Instantiate(*prefab_, CheckPosition(positions[numberOfTrapCreated_]->Transform.Position())));
}

// The clip of a use before, which ended by its timer, may still be running out.
void BeartrapConsumable::OnBackpackOver() {
  if (canPlaceTrap_) return;
  // Ending the use may make the manager drop this component, which must live until EndAnimation
  // has run.
  const auto kept = shared_from_this();
  EndConsumeFunction();
  EndAnimation();
}

}  // namespace Game
