/*
 * Changes the units and the durability of a stack and answers whether the action was allowed. Use
 * and ApplyDurabilityHit both take durability first, and a unit only when an item that can't be
 * repaired is worn out; Use also takes one from what doesn't break. A refused action returns
 * before it changes anything. The flags and numbers are all that changes here, so the inventory
 * has to deal with an empty stack itself.
 */
#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/type_name.h"
#include "game/items/limited_units.h"
#include "game/items/usable_item_instance.h"

// Units, wear, and what can be done with a stack.
namespace Game {

bool UsableItemInstance::AddQuantity(int amount) {
  return LimitedUnits::Add(quantity_, amount, MaximumStack());
}
int UsableItemInstance::TryAddQuantity(int amount) {
  return LimitedUnits::Fill(quantity_, amount, MaximumStack());
}
bool UsableItemInstance::RemoveQuantity(int amount) {
  return LimitedUnits::Remove(quantity_, amount);
}

void UsableItemInstance::LoseUnit() {
  quantity_ = std::max(0, quantity_ - 1);
}

float UsableItemInstance::RemainingDurabilityInPurcent() const {
  const int maximum = MaximumDurability();
  // 30 of 120 gives 0.25. A maximum below 1 answers 0, which also avoids a division by zero.
  return maximum < 1 ? 0 : static_cast<float>(durability_) / static_cast<float>(maximum);
}

bool UsableItemInstance::CanBeRepair() const {
  return IsBreakable() && IsRepairable() && (IsBroken() || RemainingDurabilityInPurcent() < 1);
}

bool UsableItemInstance::Use() {
  if (IsBreakable()) {
    if (!HasDurabilityLeft()) return false;
    LoseDurability();
    // With 10 left and 10 lost per use, a repairable item stays at 0 and keeps its unit. One that
    // can't be repaired goes on and loses a unit.
    if (IsRepairable() || durability_ > 0) return true;
  }
  LoseUnit();
  return true;
}

bool UsableItemInstance::HasDurabilityLeft() const {
  if (durability_ > 0) return true;
  Engine::Log::Error("[{0}] Can NOT use Item:[{1}] with no durability left.", Engine::ShortTypeName(typeid(*this)),
                     Name());
  return false;
}

void UsableItemInstance::LoseDurability() {
  durability_ = std::max(0, durability_ - DurabilityLostByHit());
}

bool UsableItemInstance::ApplyDurabilityHit() {
  if (!HasDurabilityLeft()) return false;
  WearByHit();
  // Also true when the target was of a class that doesn't wear this item.
  if (durability_ > 0) return true;
  if (!IsRepairable()) LoseUnit();
  // At 0 durability the stack grants nothing, so what the holder already has from it is taken
  // back.
  RemoveGameplayEffectFromOwner();
  return true;
}

// The classes are compared as a whole: a tree that a quest asks for doesn't wear the axe.
void UsableItemInstance::WearByHit() {
  const TargetClass hit = target ? target->TargetClasses() : TargetClass::None;
  switch (ItemType()) {
    case EItemType::Gear:
      // Gear wears whatever was hit, even without a target.
      return LoseDurability();
    case EItemType::Tool:
      if (hit == TargetClass::Wood || hit == TargetClass::Stone || hit == TargetClass::Iron ||
          hit == TargetClass::Chest || hit == TargetClass::ShovelSpot) {
        LoseDurability();
      }
      return;
    default:
      if (hit != TargetClass::Enemy && hit != (TargetClass::Enemy | TargetClass::QuestObjective)) return;
      LoseDurability();
      // The target is set here, since without one the class would be None and the line above would
      // have returned. Once a dead one is let go, further hits cost nothing until a new target is
      // set.
      if (target->IsDead()) target = nullptr;
  }
}

bool UsableItemInstance::Repair() {
  // What is at its full durability is refused, so LastItemOperationExecuted doesn't report a
  // repair that did nothing.
  if (!IsRepairable() || RemainingDurabilityInPurcent() >= 1) return false;
  durability_ = MaximumDurability();
  LastItemOperationExecuted = ItemOperation::Repair;
  return true;
}

bool UsableItemInstance::Break() {
  if (!IsBreakable()) return false;
  durability_ = 0;
  return true;
}

void UsableItemInstance::Weather() {
  // 90 becomes 30. 2 / 3 is 0 in whole numbers, and the lower limit makes it 1.
  if (!IsBroken()) durability_ = std::max(1, durability_ / 3);
}

bool UsableItemInstance::Equip() {
  if (!IsEquippable()) return false;
  if (quantity_ < 1) {
    Engine::Log::Error("[{0}] Can NOT Equip Item:[{1}] with no quantity left.", Engine::ShortTypeName(typeid(*this)),
                       Name());
    return false;
  }
  // Sets only the flag. The effects on the holder are applied separately, with
  // ApplyGameplayEffectToOwner.
  isEquipped_ = true;
  return true;
}

bool UsableItemInstance::Unequip() {
  if (!IsEquippable()) return false;
  isEquipped_ = false;
  return true;
}

bool UsableItemInstance::Drop() {
  if (!IsDroppable()) return false;
  quantity_ = 0;
  return true;
}

bool UsableItemInstance::Destroy() {
  if (!IsDestroyable()) return false;
  quantity_ = 0;
  return true;
}

}  // namespace Game
