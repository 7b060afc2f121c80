/*
 * Replaces what the figure wears on head, chest and legs with a given set, and puts the renderers
 * that the combining works with on the layer for customizable characters.
 */
#include "game/weapons/gear/character_gear_preview_component.h"

#include "engine/render/renderers/skinned_renderer.h"
#include "game/core/game_layers.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"

namespace Game {

void CharacterGearPreviewComponent::SetEquipedGear(const Items& equippedGears) {
  // Clearing first matters for slots that the new set leaves out, which would otherwise keep their
  // old piece.
  ClearEquiped();
  for (const auto& gear : equippedGears) OnEquip(gear);
}

void CharacterGearPreviewComponent::ClearEquiped() {
  const CategoryDefinitionData& roles = CategoryRoles();
  for (const CategoryData* slot : {roles.Head(), roles.Chest(), roles.Legs()}) {
    // A role without a category has no ID to unequip by, so it is skipped.
    if (slot) Unequip(slot->ID());
  }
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
