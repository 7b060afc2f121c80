// What the smith can do for him.
#include <algorithm>
#include <functional>

#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"
#include "game/ui/hub/player_queries.h"

namespace Game::Steps {
namespace {

using Smithy = std::shared_ptr<RepairUpgradeBuildingInstance>;

// He mends and betters clothes and weapons alike; the armoury only mends weapons.
Smithy OwnSmithy() {
  // The cast gives null when there is no such building and also when it is of another class, so
  // callers test the pointer before they read its level or its queue.
  return std::dynamic_pointer_cast<RepairUpgradeBuildingInstance>(PlayerQueries::GetRepairGearAvailableBuilding());
}

// At the smith, who has to be free, and good enough for it.
template <class Recipe>
Step HaveWorkedOn(const Item& item, const Recipe* work, const ResourceList& price, std::string_view verb,
                  const std::string& button) {
  const Smithy smithy = OwnSmithy();
  // The checks go from what stops him longest to what he can do at once. A smithy of too low a
  // level is raised before the price is looked at: if the work needs level 3 and the smithy has 2,
  // the answer is Upgrade, whether or not he could pay. Pay comes up only when the smithy could
  // take the work.
  if (!smithy || !work) return Step::Impossible();
  if (Ways::IsASite(smithy)) return Reveal(smithy);
  if (Ways::IsAtWork(smithy)) return CollectFrom(smithy);
  if (smithy->Level() < work->BuildingLevel()) return Upgrade(smithy);
  if (!Profile().Resources.HasEnoughResources(price)) return Pay(price, item->Data()->Name());
  return Step::Go(verb, item->ID(), Ways::ToSmithingOf(*item, smithy, button));
}

// The best of these that has no more than that left of its durability, can be mended there, and paid for.
Item WornOf(Items items, const RepairUpgradeBuildingInstance& smithy, float most) {
  // The list came by value, so striking things from it leaves the caller's own list whole.
  std::erase_if(items, [&](const Item& item) {
    // The limit itself still counts, so a limit of 0 finds what has no durability left.
    const bool isWorn = item->IsBreakable() && item->RemainingDurabilityInPurcent() <= most;
    // Null stands for two things here, not worn enough and no recipe for mending it. One test
    // below drops both, and it has to come before the level is read.
    const RepairData* repair = isWorn ? MetaData().Recipes.GetRepairData(*item) : nullptr;
    return !repair || repair->BuildingLevel() > smithy.Level() ||
           !Profile().Resources.HasEnoughResources(smithy.GetRepairCost(*item));
  });
  // For an empty list max_element gives end(), which becomes null. Among equals the first one
  // stays.
  const auto best = std::ranges::max_element(items, {}, &Outfit::WorthOnceMended);
  return best == items.end() ? nullptr : *best;
}

// In the smithy as it is, and with what he has.
bool CanBeBettered(const Item& item) {
  const Smithy smithy = OwnSmithy();
  // What is broken counts as having no upgrade, so it has to be mended before it can be bettered.
  const UpgradeData* upgrade = item->IsBroken() ? nullptr : MetaData().Recipes.GetUpgradeItemData(*item);
  return smithy && !Ways::IsASite(smithy) && !Ways::IsAtWork(smithy) && upgrade &&
         upgrade->BuildingLevel() <= smithy->Level() &&
         Profile().Resources.HasEnoughResources(upgrade->RecipeResources());
}

}  // namespace

Step Mend(const Item& item) {
  // The price is asked of the smithy itself. Without one an empty list stands in, which does no
  // harm to the answer: HaveWorkedOn turns to Impossible before it looks at the price.
  const Smithy smithy = OwnSmithy();
  return HaveWorkedOn(item, MetaData().Recipes.GetRepairData(*item),
                      smithy ? smithy->GetRepairCost(*item) : ResourceList(), "mend", "RepairButton");
}

Step Better(const Item& item) {
  // A missing upgrade is passed on as null, and HaveWorkedOn answers that with Impossible; the
  // empty price is never compared.
  const UpgradeData* upgrade = MetaData().Recipes.GetUpgradeItemData(*item);
  return HaveWorkedOn(item, upgrade, upgrade ? upgrade->RecipeResources() : ResourceList(), "better", "UpgradeButton");
}

// While the smith is at something else, or his smithy is being raised, a new weapon is ready sooner.
Step MendBrokenWeapon() {
  const Smithy smithy = OwnSmithy();
  if (!smithy) return Step::Impossible();
  const Items inWork = smithy->Queue()->GetAllItems();
  // A weapon that is already in the queue settles it. The comparison with a new weapon below is
  // not reached then.
  if (std::ranges::count(inWork, EItemType::Weapon, &UsableItemInstance::ItemType) > 0) return CollectFrom(smithy);
  // WornOf has already struck out what is beyond the smithy's level or his means, so Mend has no
  // cause to answer with Upgrade or Pay here. What may still come is a site, a smith at work, or
  // the mending itself.
  const Item weapon = WornOf(Outfit::Weapons(), *smithy, /*most=*/0);
  const Step mending = weapon ? Mend(weapon) : Step::Impossible();
  // A wait is given up just when a weapon can be made now; if none can, waiting for the smith
  // remains the answer.
  return mending.IsAWait() && MakeWeapon(nullptr).IsToDo() ? Step::Impossible() : mending;
}

// The piece worth least goes first. While the smithy is a site or at work, CanBeBettered refuses
// them all, and the step is empty rather than impossible.
static Step BetterHisClothes() {
  Items worn = Profile().Inventories.GetPlayerEquippedInventoryGears()->GetAllItems();
  std::erase_if(worn, std::not_fn(&CanBeBettered));
  const auto least = std::ranges::min_element(worn, {}, &Outfit::WorthOf);
  return least == worn.end() ? Step() : Better(*least);
}

// The price and a busy smith do not count here. Who goes on to Mend meets both there.
bool CouldBeMendedToWear(const Item& item) {
  const Smithy smithy = OwnSmithy();
  const RepairData* repair = MetaData().Recipes.GetRepairData(*item);
  return item->ItemType() == EItemType::Gear && Outfit::WouldBeBetterOnceMended(item) && smithy && repair &&
         repair->BuildingLevel() <= smithy->Level();
}

Step HaveClothesSeenTo() {
  // In a level the smithy is treated as if he had none, so no step about clothes calls him away
  // from there.
  const Smithy smithy = Ways::IsInLevel() ? nullptr : OwnSmithy();
  if (!smithy) return {};
  const Items inWork = Ways::IsASite(smithy) ? Items() : smithy->Queue()->GetAllItems();
  if (std::ranges::count(inWork, EItemType::Gear, &UsableItemInstance::ItemType) > 0) return CollectFrom(smithy);
  const Items carried = Profile().Inventories.GetBackpackGears()->GetAllItems();
  // With something in the queue, end() says that no torn piece is to be brought, and
  // BetterHisClothes decides, which in turn asks for a smith who isn't at work.
  const auto torn = inWork.empty() ? std::ranges::find_if(carried, &CouldBeMendedToWear) : carried.end();
  return torn == carried.end() ? BetterHisClothes() : Mend(*torn);
}

Step AwaitSmith() {
  const Smithy smithy = OwnSmithy();
  return smithy && Ways::IsAtWork(smithy) ? CollectFrom(smithy) : Step();
}

// While it can still be used. Nobody leaves his only weapon with the smith.
Step MendWhatIsWorn(float most) {
  const Smithy smithy = OwnSmithy();
  if (!smithy || Ways::IsASite(smithy)) return {};
  // What is finished has to be looked for before the test for a smith at work, or it would stay in
  // the queue unmentioned while he works on the next piece. A smith who has nothing ready yields
  // no step, so the player is free for other things.
  if (!smithy->Queue()->GetAllCompletedItems().empty()) return CollectFrom(smithy);
  if (Ways::IsAtWork(smithy)) return {};
  Items items = Profile().Equipment.GetEquippedItems();
  // With one sound weapon, that one is struck from the list, while clothes and broken weapons may
  // still go to the smith. From two on, a sound one may go too.
  if (Outfit::SoundWeapons() < 2) {
    std::erase_if(items, [](const Item& item) { return item->ItemType() == EItemType::Weapon && !item->IsBroken(); });
  }
  const Item item = WornOf(items, *smithy, most);
  return item ? Mend(item).Because(LocalizationManager::Localize("UI_Txt_Bubble_Worn")) : Step();
}

// In so short a time that he will hardly miss it.
Step BetterWhatIsWorn() {
  // An upgrade that takes 300 seconds is still accepted, one of 301 is not.
  constexpr int longest = 5 * 60;  // seconds
  for (const Item& item : Profile().Equipment.GetEquippedItems()) {
    // Weapons are skipped while fewer than two are sound, for the same reason as in
    // MendWhatIsWorn.
    if (item->Category() == CategoryRoles().Weapon() && Outfit::SoundWeapons() < 2) continue;
    // CanBeBettered has to be asked first: it has made sure that there is an upgrade, whose time
    // is read right after it. The first thing that passes is taken, in the order in which he wears
    // them, not the best one.
    if (!CanBeBettered(item) || MetaData().Recipes.GetUpgradeItemData(*item)->UpgradeTime() > longest) continue;
    return Better(item).Because(LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_Study", item->Data()->Name()));
  }
  return {};
}

}  // namespace Game::Steps
