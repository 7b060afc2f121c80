// The way to each kind of objective. Where the player can't pay, it leads to what he lacks first.
#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"
#include "game/tutorial/guide/ways_to_pay.h"
#include "game/tutorial/tutorial_manager.h"

namespace Game::Ways {
namespace {

Waypoint ToEquipWeapon(const std::string& subCategoryID) {
  // Kept in a local, since the iterator found below points into this list.
  const auto weapons = Profile().Inventories.GetBackpackWeapons()->GetAllItems();
  const auto weapon = std::ranges::find_if(
      weapons, [&](const auto& each) { return IDOf(each->SubCategory()) == subCategoryID && !each->IsBroken(); });
  return weapon == weapons.end() ? Waypoint() : ToPutOn(*weapon);
}

// Without a resource, or with one that can't be had, the way is empty. The whole amount must be
// there before the offering button is shown; until then the quest's title tells what the gathering
// is for.
Waypoint ToHandOver(const QuestInstance& quest, ResourceData* resource) {
  if (!resource) return {};
  ResourceList price;
  price.AddResource(resource, quest.Objective()->AmountRequired);
  if (Profile().Resources.HasEnoughResources(price)) return ToJournalFor(quest, quest.QuestID + "_OfferingButton");
  return CanBeHad(resource) ? ToPay(price, LocalizationManager::Localize(quest.Data()->Title())) : Waypoint();
}

// The map

// Keywords name it by its identifier, or by the key of its name.
std::shared_ptr<EncounterInstance> EncounterNamedBy(const std::string& keyword) {
  return Engine::FirstOrNone(Profile().Places.Encounters, [&](const auto& encounter) {
    // The data is tested first because the name is read through it, so an encounter without data
    // isn't found by its identifier either.
    return encounter->Data() && (encounter->EncounterID() == keyword || encounter->Data()->Name() == keyword);
  });
}

// The quest's enemies are where it has sent the player before, or else in the same land.
std::shared_ptr<EncounterInstance> PlaceOf(const QuestInstance& quest) {
  // The first started-encounter objective whose first keyword names a known encounter wins; one
  // that names none is passed over. Null tells the callers that the quest has no place of its own.
  for (const auto& objective : quest.Objectives()) {
    if (objective->ObjectiveType != EObjectiveType::EncounterStarted || objective->ObjectiveKeyWordID.empty()) continue;
    if (const auto place = EncounterNamedBy(objective->ObjectiveKeyWordID.front())) return place;
  }
  return nullptr;
}

Waypoint ToFight(const QuestInstance& quest, const std::string& placeName) {
  auto place = EncounterNamedBy(placeName);
  // The quest's own place is not looked up here: inside a level only the named place counts, and
  // after it an enemy on the spot.
  if (IsInLevel()) return Into(place).Or(ToEnemy());
  if (!place) place = PlaceOf(quest);
  return place ? ToEnter(place) : ToLevelWith({});
}

// Who has left the speaker's place without a word is led back there.
Waypoint ToSpeakerOf(const QuestInstance& quest, const std::string& speaker) {
  const auto place = IsInLevel() ? nullptr : PlaceOf(quest);
  return place ? ToEnter(place) : ToSpeaker(speaker);
}

// A weapon two levels below its target often glances off. Other places are chosen to suit him, but a boss waits where
// he is: so the smith betters what the player has.
Waypoint ToBetterArmsFor(const EncounterInstance& boss) {
  const auto weapons = Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems();
  const auto best = std::ranges::max_element(weapons, {}, &UsableItemInstance::Level);
  const Building smithy = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Gunsmith());
  // Against a boss of level 6 a best weapon of level 5 will do and the way is empty; one of level
  // 4 goes on to the smith. The empty list is tested first, as there is nothing to read a level
  // from.
  if (best == weapons.end() || (*best)->Level() >= boss.Level - 1 || !smithy) return {};
  const UpgradeData* upgrade = MetaData().Recipes.GetUpgradeItemData(**best);
  if (!upgrade) return {};
  // The smithy's own state comes before the price: a site is revealed, work under way is waited
  // for or fetched, and too low a level is raised. Otherwise he would gather for an upgrade that
  // can't be started yet.
  if (IsASite(smithy)) return ToReveal(smithy);
  if (IsAtWork(smithy)) return Home().Or(ToCollectFrom(smithy));
  if (smithy->Level() < upgrade->BuildingLevel()) return ToUpgrade(smithy);
  const ResourceList& price = upgrade->RecipeResources();
  if (!Profile().Resources.HasEnoughResources(price)) return ToPay(price, (*best)->Data()->Name());
  return ToSmithingOf(**best, smithy, "UpgradeButton");
}

// Things of a kind that no land yields lie in lockers.
Waypoint ToRummage() {
  constexpr int levelWithLockers = 2;  // as the table of containers has it
  // Whoever is in a level already is led to a container there, whatever the number of that level.
  return IsInLevel() ? ToContainer() : ToLevelWith({.LeastLevel = levelWithLockers});
}

// Nobody can make them, and a boss fells who wears rags, however often he tries.
Waypoint ToClothesFor(const EncounterInstance& boss) {
  // The sum over all clothes is set against the boss's level. Pieces of level 2 and 2 and a broken
  // one of level 3 make 4: enough for a boss of level 4, but not of level 5.
  int levels = 0;
  for (const auto& worn : Profile().Inventories.GetPlayerEquippedInventoryGears()->GetAllItems()) {
    levels += worn->IsBroken() ? 0 : worn->Level();
  }
  if (levels >= boss.Level) return {};
  return ToRummage().Because(LocalizationManager::Localize("UI_Txt_Bubble_Clothes"));
}

// Nobody is led to a fight with bare hands, but the first quests arm him themselves.
Waypoint ToArmsFor(const QuestInstance& quest) {
  using enum EObjectiveType;
  const EObjectiveType type = quest.Objective()->ObjectiveType;
  // Other kinds of objective get an empty way from here, which lets ToObjectiveOf go on to its own
  // switch.
  const bool leadsToFight = type == EnemyKilled || type == EncounterStarted || type == EncounterStarsCompletion;
  if (!leadsToFight || !Profile().Quests.IsOnboardingCompleted) return {};
  // Armed and in a level, he isn't stopped for anything better. At home even an armed player is
  // asked, because ToRearm also finds better things to wear in the backpack.
  const auto toRearm = IsArmed() && IsInLevel() ? std::nullopt : ToRearm();
  if (toRearm) return IsInLevel() ? toRearm->Or(Home()) : *toRearm;
  if (IsArmed()) {
    const auto place = PlaceOf(quest);
    // In the boss's own encounter the time to prepare is over. In any other level the boss still
    // counts as ahead.
    const bool isThere = place && IsInLevel() && Profile().Outing.EncounterID() == place->EncounterID();
    const bool isBossAhead = place && !isThere && place->IsOfType(EncounterType::boss);
    const Waypoint toBetter = isBossAhead ? ToBetterArmsFor(*place) : Waypoint();
    // Without a boss ahead this returns an empty way, and the objective itself takes over. With
    // one, a way or a wait at the smithy comes before clothes, and those before the last
    // preparations.
    if (!isBossAhead || toBetter || toBetter.IsAWait()) return toBetter;
    return ToClothesFor(*place).Or(ToGetReadyForBoss());
  }
  // Reached only without a sound weapon, when nothing can be worn, claimed, mended or made at the
  // moment. So he gathers for the simplest weapon; an empty price means that there is none to
  // gather for.
  const ResourceList price = PriceOfArms();
  return price.empty() ? Waypoint() : ToPay(price, LocalizationManager::Localize("UI_HUD_Weapons"));
}

// Materials, which pay from there as well.
Waypoint ToPutAway() {
  const Building store = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Stash());
  if (!store || !store->Revealed()) return {};
  const auto carried = Profile().Inventories.GetBackpackResources()->GetAllItems();
  const auto room = Profile().Inventories.GetStashResources();
  // The first material of which the stash can take one more, so that a full kind doesn't block the
  // others.
  const auto fitting = std::ranges::find_if(carried, [&](const auto& each) { return !room->IsFull(*each, 1); });
  if (fitting == carried.end()) return {};
  // Written from the last step back to the first: the move itself, the tab it needs, and the panel
  // of the store, which has to be open before either.
  return ToMove(*fitting, InventoryType::backpack, (*fitting)->Index())
      .Or(Waypoint::AtControl("StashMenu_ResourceTab"))
      .Or(ToPanelOf(store, BuildingOptions::GoInButton));
}

Waypoint ToOpen(const std::shared_ptr<MapRegionInstance>& region) {
  // A keyword that names no region ends here, before its cost is read.
  if (!region) return {};
  return Profile().Resources.HasEnoughResources(region->Cost()) ? ToUnlock(*region)
                                                                : ToPay(region->Cost(), region->Name());
}

}  // namespace

// The checks run from the most pressing down, and the kind of objective comes last. ToUpgrade
// calls back into this method when a quest has to be done before the next level of the hall, so
// the two must not be changed apart.
Waypoint ToObjectiveOf(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  if (!objective || !objective->IsStarted()) return {};
  // Stands before the raid check and so wins when both hold.
  if (IsInLevel() && IsAboutToFall()) return OutOfLevel();
  if (IsInRaid()) return {};  // who leaves it has lost

  const Waypoint toArms = ToArmsFor(quest);
  // A wait is an answer too. Without the second test he would be sent on to the fight while what
  // he needs is still being made.
  if (toArms || toArms.IsAWait()) return toArms;

  const std::vector<std::string>& keywords = objective->ObjectiveKeyWordID;
  // Buildings, items and resources to collect are named by the last keyword; fights, encounters,
  // offerings, speakers and regions by the first. Without keywords both are empty, so neither end
  // of an empty list is read.
  const std::string first = keywords.empty() ? "" : keywords.front(), last = keywords.empty() ? "" : keywords.back();
  // clang-format off
  switch (objective->ObjectiveType) {
    case EObjectiveType::ConstructBuilding:  return ToBuild(last);
    case EObjectiveType::RevealBuilding:     return ToReveal(OwnBuilding(last));
    case EObjectiveType::BuildingAtLevel:    return ToUpgrade(OwnBuilding(last));
    case EObjectiveType::CraftItem:          return ToCraft(MetaData().GetExistingCategory(last));
    case EObjectiveType::EquipItem:          return ToEquipWeapon(last);
    // Nearly everything with some wear counts: an item at 0.98 is mended, one at 0.995 is left
    // alone.
    case EObjectiveType::RepairItem:         return ToMendWhatIsWorn(/*most=*/0.99f);
    // Three cases: without a keyword he puts away what he carries; a keyword that names no
    // resource sends him to the lockers; a known resource falls through and is fetched like those
    // below.
    case EObjectiveType::ItemLooted:         if (last.empty()) return ToPutAway();
                                             if (!MetaData().Resources.GetResource(last)) return ToRummage();
                                             [[fallthrough]];
    case EObjectiveType::ResourceCollected:
    case EObjectiveType::TransformItem:
    case EObjectiveType::CollectItem:        return ToGet(MetaData().Resources.GetResource(last)).Or(Home());
    case EObjectiveType::EnemyKilled:        return ToFight(quest, first);
    case EObjectiveType::EncounterStarted:   return ToEnter(EncounterNamedBy(first));
    case EObjectiveType::EncounterStarsCompletion: return IsInLevel() ? ToEnemy() : ToLevelWith({});
    case EObjectiveType::EncounterCompleted:
    case EObjectiveType::GoToWorldmap:       return ToMap();
    case EObjectiveType::BackToBase:         return Home();
    case EObjectiveType::OfferingResources:  return ToHandOver(quest, MetaData().Resources.GetResource(first));
    case EObjectiveType::DialogueCompleted:  return ToSpeakerOf(quest, first);
    case EObjectiveType::UnlockRegion:       return ToOpen(Profile().Map.GetMapRegion(first));
    case EObjectiveType::ClaimReward:        return ToClaim(quest);
    default:                                 return {};
  }
  // clang-format on
}

}  // namespace Game::Ways
