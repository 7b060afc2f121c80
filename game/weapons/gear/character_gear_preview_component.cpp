#include "game/weapons/gear/character_gear_preview_component.h"

#include "engine/render/renderers/skinned_renderer.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

void CharacterGearPreviewComponent::Init() {
  CharacterGearCombinerComponent::Init();
  const auto worn = FindProfile() ? Profile().Inventories.GetPlayerEquippedInventoryGears() : nullptr;
  if (!worn) return;
  if (!std::exchange(isFollowingProfile_, true)) {
    worn->onItemEquipped.Subscribe<&CharacterGearPreviewComponent::OnEquip>(*this);
    worn->onItemUnequipped.Subscribe<&CharacterGearPreviewComponent::OnUnequip>(*this);
  }
  for (const auto& gear : worn->GetEquippedGears()) OnEquip(gear);
  MoreAsync::FireAndForgetTask(TakeLooks(Profile().Identity.ProfileImage));
}

void CharacterGearPreviewComponent::SetEquipedGear(const InventoryContents::Items& equippedGears) {
  ClearEquiped();
  for (const auto& gear : equippedGears) OnEquip(gear);
}

void CharacterGearPreviewComponent::ClearEquiped() {
  const CategoryDefinitionData& roles = CategoryRoles();
  for (const CategoryData* slot : {roles.Head(), roles.Chest(), roles.Legs()}) {
    if (slot) Unequip(slot->ID());
  }
}

void CharacterGearPreviewComponent::OnEquip(InventoryContents::Item item) {
  if (auto gear = std::dynamic_pointer_cast<GearInstance>(item)) MoreAsync::FireAndForgetTask(Equip(std::move(gear)));
}

void CharacterGearPreviewComponent::OnUnequip(InventoryContents::Item item) {
  const auto* gear = dynamic_cast<const GearInstance*>(item.get());
  if (gear && gear->GearSlot()) Unequip(gear->GearSlot()->ID());
}

Engine::SkinnedRenderer& CharacterGearPreviewComponent::FindSMR(const std::string& name) {
  Engine::SkinnedRenderer& found = CharacterGearCombinerComponent::FindSMR(name);
  found.Object().SetLayer(GameLayers::CustomizableCharacter);
  return found;
}

void CharacterGearPreviewComponent::ProcessBone(const Engine::SkinnedRenderer& source,
                                                Engine::SkinnedRenderer& target) {
  target.Object().SetLayer(GameLayers::CustomizableCharacter);
  CharacterGearCombinerComponent::ProcessBone(source, target);
}

}  // namespace Game
