/*
 * Fills the perk and stat rows of the panel and compares the item with what the player has
 * equipped. ShowPerksAndStats empties both containers, adds perks, then branches to the gear or
 * the weapon stats, and finally hides whatever stayed empty. An owned item is read through item_,
 * while one that nobody owns is described from its record and rarity alone. Rows are created as
 * children of the containers, and their number decides both visibility and striping, so the old
 * ones must be gone before new ones are added.
 */
#include <algorithm>
#include <vector>

#include "engine/scene/scene.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/stats/weapon_strength.h"
#include "game/effects/tags/drovask_tags.h"
#include "game/hud/vitals/vitals.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/items/slots/context_menu_instance.h"
#include "game/ui/look/optional_parts.h"

namespace Game {
namespace {

using GameplayEffects::GameplayStat;

// Title is a localization key. IsLessBetter marks a stat where the smaller value wins, such as
// reload time.
struct WeaponStatRow {
  const char* Title;
  float Value;
  bool IsLessBetter = false;
};
using WeaponStatRows = std::vector<WeaponStatRow>;

// An owned weapon has numbers of its own; of any other the record tells.
WeaponStatRows GetWeaponStatsList(const UsableItemData* data, const UsableItemInstance* item) {
  // A record that is not a weapon's gives an empty list, and so no stat rows.
  const auto* record = dynamic_cast<const WeaponData*>(data);
  if (!record) return {};
  const auto* weapon = dynamic_cast<const WeaponInstance*>(item);
  const GameplayEffects::AmmoWeaponGameplayStats asNew(*record);
  const GameplayEffects::WeaponGameplayStats* owned = weapon ? weapon->WeaponStats() : nullptr;
  // The reference may point at asNew, which therefore has to live as long as stats is used.
  const GameplayEffects::WeaponGameplayStats& stats = owned ? *owned : asNew;
  WeaponStatRows rows = {{"UI_Txt_statsDamage", stats.Damage()},
                         {"UI_Txt_statsAttackSpeed", stats.AttackSpeed()},
                         {"UI_Txt_statsOptimalRange", GameplayEffects::BestRange(stats)}};
  const auto* shots = stats.Find(GameplayStat::MaximumAmmoQuantity);
  const auto* reload = stats.Find(GameplayStat::ReloadTime);
  // A magazine size or reload time that is absent or 0 gets no row, so a weapon has between three
  // and five.
  if (shots && *shots != 0) rows.push_back({"UI_Txt_statsMagazineSize", *shots});
  if (reload && *reload != 0) rows.push_back({"UI_Txt_statsReloadTime", *reload, /*IsLessBetter=*/true});
  return rows;
}

// One for an uncommon item, four for a legendary one.
int GetNbPerkByRarity(Rarity rarity) {
  // A rarity outside this range gives 0, and the caller then adds no placeholders.
  return rarity >= Rarity::Uncommon && rarity <= Rarity::Legendary ? static_cast<int>(rarity) - 1 : 0;
}

// The loop ends only because DestroyNow takes the child out at once; with a deferred destruction
// the container would never become empty.
void RemoveRows(Engine::GameObject& container) {
  while (!container.Children().empty()) Engine::DestroyNow(*container.Children().back());
}

}  // namespace

void ContextMenuInstance::ShowPerksAndStats(const UsableItemData* record, Rarity rarity) {
  RemoveRows(*PerksContainer);
  RemoveRows(*StatsContainer);
  if (record) {
    if (item_) AddPerks();
    // Perks of an item nobody owns are not known yet, so its rarity decides how many placeholders
    // stand in for them.
    for (int perk = 0; !item_ && perk < GetNbPerkByRarity(rarity); ++perk) AddPerk("????");
    const auto* gear = dynamic_cast<const GearData*>(record);
    // Everything that isn't gear goes to the weapon branch, which adds nothing for a record of
    // another kind.
    gear ? AddGearStat(*gear) : AddWeaponStats(*record);
  }
  // Judged by the rows themselves, since AddPerks may add none even for an owned item.
  const bool hasPerks = !PerksContainer->Children().empty();
  PerksContainer->SetActive(hasPerks);
  for (const auto& separator : {PerksTopSeparator, PerksBottomSeparator}) ShowPart(separator, hasPerks);
  StatsContainer->SetActive(!StatsContainer->Children().empty());
}

void ContextMenuInstance::AddPerks() {
  GameplayEffects::GameplayEffectList perks;
  for (const auto* effects :
       {&item_->EquipEffectsToMySelf(), &item_->EquipEffectsToOwner(), &item_->EquipEffectsToTarget()}) {
    std::ranges::copy_if(*effects, std::back_inserter(perks),
                         [](auto& effect) { return !effect->Description.empty(); });
  }
  if (item_->ItemType() == EItemType::Gear) {
    // The count is taken before the Hide tag is looked at, so hidden effects with a description
    // count too.
    if (perks.size() == 1) return;  // its health, which is shown as a stat
    // The comparer only moves the level-based health to the end, and the stable sort keeps the
    // others in order: A, health, B becomes A, B, health.
    std::ranges::stable_sort(perks, PerkComparer(), [](auto& perk) -> std::string_view { return perk->ID; });
  }
  for (const auto& perk : perks) {
    if (!perk->EffectTags.HasTag(DrovaskTags::UI::Hide)) AddPerk(LocalizationManager::Localize(perk->Description));
  }
}

void ContextMenuInstance::AddPerk(std::string text) {
  auto& row = *Engine::Instantiate(*PerksListItemPrefab, &*PerksContainer).Get<ContextMenuStatsItem>();
  row.SetStatTitle("- " + std::move(text));
  row.SetShowValue(false);
  row.SetShowBg(false);
}

void ContextMenuInstance::AddGearStat(const GearData& gear) {
  // Compared with the piece worn in the same slot. With nothing worn the comparison is against 0,
  // so the whole health counts as gain.
  const Item worn = Profile().Inventories.GetPlayerEquippedInventoryGears()->GetGear(gear.GearSlot());
  const auto* wornRecord = worn ? dynamic_cast<const GearData*>(worn->Data()) : nullptr;
  const float wornHealth = wornRecord ? wornRecord->MaxHealthAdded() : 0;
  AddStat("UI_Txt_statsGearExtraHealth", gear.MaxHealthAdded(), wornHealth);

  Vitals* vitals = FindPlayerVitals();
  // Only an owned piece that would change the health gets a preview. With 120 against a worn 80
  // the bar is given +40, with 80 against 120 it is given -40.
  healthBarPreviewDisplayed_ = item_ && vitals && gear.MaxHealthAdded() != wornHealth;
  if (healthBarPreviewDisplayed_) {
    vitals->UpdateHealthbar(/*maxChanged=*/true, /*showPreview=*/true, gear.MaxHealthAdded() - wornHealth);
  }
}

void ContextMenuInstance::AddWeaponStats(const UsableItemData& record) {
  const auto inHand = Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllEquippedItems();
  // Only the first equipped weapon is compared. With none equipped the list is empty.
  const WeaponStatRows compared =
      inHand.empty() ? WeaponStatRows() : GetWeaponStatsList(inHand.front()->Data(), inHand.front().get());
  size_t place = 0;
  for (const auto& [title, value, isLessBetter] : GetWeaponStatsList(&record, item_.get())) {
    // Rows are matched by position. One without a counterpart is compared with its own value,
    // which shows as no difference: with five rows against three, the last two do so.
    AddStat(title, value, place < compared.size() ? compared[place].Value : value, isLessBetter);
    ++place;
  }
}

void ContextMenuInstance::AddStat(const char* titleKey, float value, float equipped, bool isLessBetter) {
  // Counted before the new row is added, so the first, third and fifth rows get the background.
  const bool isEven = StatsContainer->Children().size() % 2 == 0;
  auto& row = *Engine::Instantiate(*StatsListItemPrefab, &*StatsContainer).Get<ContextMenuStatsItem>();
  row.SetStatTitle(LocalizationManager::Localize(titleKey));
  row.SetStatValue(value);
  row.SetShowBg(isEven);
  row.ShowDiff(value, equipped, isLessBetter);
}

}  // namespace Game
