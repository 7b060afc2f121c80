// Weapons in his hands, and how he comes by them.
#include <algorithm>

#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/available_items.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"
#include "game/ui/hub/player_queries.h"

namespace Game::Steps {
namespace {

// What he carries is of no use in the backpack.
Step WearTheBest() {
  // Weapons come first. Clothes are looked at when no weapon in the backpack is better than what
  // he has on him, so each call gives one thing to put on, and the next call finds the rest.
  for (const auto& inventory : {Profile().Inventories.GetBackpackWeapons(), Profile().Inventories.GetBackpackGears()}) {
    auto items = inventory->GetAllItems();
    std::erase_if(items, [](const Item& item) { return !Outfit::IsBetterThanWorn(item); });
    const auto best = std::ranges::max_element(items, {}, &Outfit::WorthOf);
    if (best == items.end()) continue;
    return Step::Go("put on", (*best)->ID(), Ways::ToPutOn(*best))
        .Because(LocalizationManager::Localize("UI_Txt_Bubble_BetterToWear"));
  }
  return {};
}

// They come in the order of the workbench's list, the simplest first.
std::vector<const WeaponData*> WeaponsToMake() {
  std::vector<const WeaponData*> weapons;
  for (const WeaponItemData& entry : GetAvailableWeapons()) {
    const WeaponData& weapon = *entry.Weapon();  // or a tool
    if (entry.IsBuildable() && IsCategory(CategoryRoles().Weapon(), weapon.Category())) weapons.push_back(&weapon);
  }
  return weapons;
}

bool IsOfKind(const WeaponData& weapon, const CategoryData* kind) {
  // Null stands for all kinds, so the first weapon of the list fits.
  return !kind || weapon.SubCategory() == kind;
}

// It waits at the workbench until he comes for it.
template <class Choice>
Step MakeOneOf(Choice choose) {
  const auto workbench =
      std::dynamic_pointer_cast<CraftBuildingInstance>(PlayerQueries::GetCraftWeaponAvailableBuilding());
  if (!workbench) return Step::Impossible();
  if (Ways::IsASite(workbench)) return Reveal(workbench);
  // The queue has to be empty before a new weapon is started, so what lies in it is taken out
  // first, whatever was asked for.
  if (!workbench->Queue()->IsEmpty()) return TakeOutOf(workbench, *workbench->Queue());
  std::vector<const WeaponData*> weapons = WeaponsToMake();
  std::erase_if(weapons, [](const WeaponData* each) {
    // Full weapon slots don't rule a weapon out, because MakeRoomFor deals with them below. Other
    // refusals do.
    const auto answer = Profile().Crafting.ValidateCraftItem(each, /*instant=*/false, /*craftFromBackpackOnly=*/false);
    return answer != ResponseStatus::Success && answer != ResponseStatus::WeaponSlotsFull;
  });
  // The choice is never called with an empty list, and MakeBestWeaponAgainst relies on that when
  // it reads what max_element finds. It may still answer null if no weapon is of the wanted kind.
  const WeaponData* weapon = weapons.empty() ? nullptr : choose(weapons);
  if (!weapon) return Step::Impossible();
  // Impossible is returned too, so nothing is made that he would have no room for.
  if (const Step room = MakeRoomFor(*weapon); room.Is != Step::Case::Nothing) return room;
  return Step::Go("make", weapon->ID(), Ways::ToMakeWeapon(*weapon, workbench));
}

}  // namespace

Step MakeBestWeaponAgainst(int enemyLevel) {
  return MakeOneOf([enemyLevel](const auto& weapons) {
    return *std::ranges::max_element(
        weapons, {}, [enemyLevel](const WeaponData* each) { return Outfit::HurtPerSecond(*each, enemyLevel); });
  });
}

Step Arm() {
  // Better things to wear or to fetch come up even for one who is armed. Only after them does
  // being armed end the search. One without a sound weapon first claims the spare from its quest
  // if that is ready, then has a broken one mended, and makes a new one last.
  if (const Step own = WearTheBest().Then(FetchWhatIsHis()); own.HoldsHim()) return own;
  if (Outfit::IsArmed()) return {};
  const QuestInstance* spares = Ways::OwnQuest(questOfSpares);
  if (spares && spares->IsReadyToClaim()) return Claim(*spares);
  return MendBrokenWeapon().Then(MakeWeapon(nullptr));
}

Step MakeWeapon(const CategoryData* kind) {
  return MakeOneOf([kind](const auto& weapons) -> const WeaponData* {
    const auto first = std::ranges::find_if(weapons, [kind](const WeaponData* each) { return IsOfKind(*each, kind); });
    return first == weapons.end() ? nullptr : *first;
  });
}

Step MakeWeaponAtAnyPrice(const CategoryData* kind) {
  const Step making = MakeWeapon(kind);
  // Without a workbench there is nothing to save for, so the failure is passed on instead of a
  // price.
  if (making.HoldsHim() || !PlayerQueries::GetCraftWeaponAvailableBuilding()) return making;
  const auto weapons = WeaponsToMake();
  const auto first = std::ranges::find_if(weapons, [kind](const WeaponData* each) { return IsOfKind(*each, kind); });
  // The weapon is searched for among all that the workbench lists, not just those that he can make
  // now. He is sent to pay only if materials are what he lacks; a refusal for another reason stays
  // as it was.
  const bool isTooDear = first != weapons.end() && !Profile().Resources.HasEnoughResources((*first)->Recipe());
  return isTooDear ? Pay((*first)->Recipe(), LocalizationManager::Localize("UI_HUD_Weapons")) : making;
}

Step ArmAtAnyPrice() {
  const Step arming = Arm();
  // One who is armed gets what Arm said, even if that is nothing, and never has to pay for another
  // weapon.
  return arming.HoldsHim() || Outfit::IsArmed() ? arming : MakeWeaponAtAnyPrice(nullptr);
}

Step HaveWeaponOf(const CategoryData& kind) {
  if (Outfit::SoundOneOf(Outfit::Weapons(), kind)) return {};
  // The storehouse and the workbench, which come next, are at home.
  if (Ways::IsInLevel()) return ComeHome();
  const Item stored = Outfit::SoundOneOf(Profile().Inventories.GetStashWeapons()->GetAllItems(), kind);
  const Step fetching = stored ? Fetch(stored) : Step::Impossible();
  // If the stored weapon can't be fetched, or there is none, one of that kind is made, with an
  // outing for its materials if need be.
  return fetching.HoldsHim() ? fetching : MakeWeaponAtAnyPrice(&kind);
}

}  // namespace Game::Steps
