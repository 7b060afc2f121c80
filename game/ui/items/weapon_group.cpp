/*
 * Finds the weapon group in an item's gameplay tags, and builds the names of its icon and
 * description from it.
 */
#include "game/ui/items/weapon_group.h"

#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/effects/tags/drovask_tags.h"
#include "game/effects/tags/gameplay_tag_collection.h"

namespace Game {

std::string WeaponGroupOf(const GameplayEffects::GameplayTagCollection& tags) {
  for (const GameplayEffects::GameplayTag& tag : tags) {
    if (!tag.Matches(DrovaskTags::WeaponGroupType::WeaponGroup)) continue;
    const std::vector<std::string_view> levels = Engine::Split(tag.Name(), '.');
    // The second level is the group: a matching tag "X.Shotgun.Y" would give "Shotgun". The first
    // such tag wins.
    if (levels.size() > 1) return std::string(levels[1]);  // the parent tag itself names no class
  }
  return {};
}

// The icon's name takes the group in lower case, the text key as it stands: "Shotgun" gives
// "class_shotgun_icon" and "UI_weapon_type_Shotgun_Description".
std::string IconOfWeaponGroup(const std::string& group) {
  return "class_" + Engine::ToLower(group) + "_icon";
}

std::string DescriptionOfWeaponGroup(const std::string& group) {
  return LocalizationManager::Localize("UI_weapon_type_" + group + "_Description");
}

}  // namespace Game
