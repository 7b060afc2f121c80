/*
 * Dresses a figure in the gear that the profile has equipped and keeps it in step through the
 * inventory's two events. Init puts on the pieces already worn, then takes over the looks of the
 * profile image. Without a profile or an equipped inventory it stops after the base setup.
 */
#include "game/weapons/gear/player_gear_combiner_component.h"

#include "game/core/async/more_async.h"
#include "game/data/records/items/category_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

void PlayerGearCombinerComponent::Init() {
  CharacterGearCombinerComponent::Init();
  const auto worn = FindProfile() ? Profile().Inventories.GetPlayerEquippedInventoryGears() : nullptr;
  if (!worn) return;
  // The flag stays set, so a repeated Init dresses the figure again without subscribing a second
  // time.
  if (!std::exchange(isFollowingProfile_, true)) {
    worn->onItemEquipped.Subscribe<&PlayerGearCombinerComponent::OnEquip>(*this);
    worn->onItemUnequipped.Subscribe<&PlayerGearCombinerComponent::OnUnequip>(*this);
  }
  for (const auto& gear : worn->GetEquippedGears()) OnEquip(gear);
  MoreAsync::FireAndForgetTask(TakeLooks(Profile().Identity.ProfileImage));
}

void PlayerGearCombinerComponent::OnEquip(Item item) {
  // Nobody waits for the dressing, so it may still be running when this returns.
  if (auto gear = std::dynamic_pointer_cast<GearInstance>(item)) MoreAsync::FireAndForgetTask(Equip(std::move(gear)));
}

void PlayerGearCombinerComponent::OnUnequip(Item item) {
  const auto* gear = dynamic_cast<const GearInstance*>(item.get());
  if (gear && gear->GearSlot()) Unequip(gear->GearSlot()->ID());
}

}  // namespace Game
