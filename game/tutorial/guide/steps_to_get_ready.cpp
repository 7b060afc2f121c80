// What does the player lack for a place? Each thing knows its ways, the cheapest first.
#include <algorithm>

#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/building_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/dead_ends.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"
#include "game/ui/hub/ui_manager.h"

namespace Game::Steps {
namespace {

constexpr int hardLevel = 3;  // of places where one weapon may not last

// The things that a place may ask for

// At home, as the backpack hides who comes near.
Step ArmFor(const Demands& /*place*/) {
  return Ways::IsInLevel() ? Step() : Arm();
}

// A boss outlasts who only scratches him.
bool IsUpTo(const Demands& place, const Item& weapon) {
  constexpr float enoughPerLevel = 6;
  return Outfit::HurtPerSecond(weapon, place.Level) >= enoughPerLevel * static_cast<float>(place.Level);
}

// With a weapon that also lasts. Of several that would do, the smith has that of the lowest level ready soonest.
Step ArmWell(const Demands& place) {
  if (!place.HasBoss) return {};
  Items weapons = Outfit::Weapons();
  const Items stored = Ways::IsInLevel() ? Items() : Profile().Inventories.GetStashWeapons()->GetAllItems();
  std::ranges::copy(stored, std::back_inserter(weapons));
  if (weapons.empty()) return {};
  const auto weak = std::ranges::stable_partition(weapons, [&](const Item& each) { return IsUpTo(place, each); });
  const auto strong = std::ranges::subrange(weapons.begin(), weak.begin());
  const auto ready = std::ranges::find_if(strong, &Outfit::LastsAFight);
  const Item& chosen = ready != strong.end() ? *ready
                       : strong.empty()      ? *std::ranges::max_element(weapons, {}, &Outfit::WorthOnceMended)
                                             : *std::ranges::min_element(strong, {}, &UsableItemInstance::Level);
  if (std::ranges::find(stored, chosen) != stored.end()) return Fetch(chosen);
  if (ready != strong.end()) return {};
  return strong.empty() ? Better(chosen) : Mend(chosen);
}

Step TakeASecondWeapon(const Demands& place) {
  const bool isAsked = place.HasBoss || place.Level >= hardLevel;
  return !isAsked || Outfit::SoundWeapons() > 1 ? Step()
         : place.HasBoss                        ? MakeBestWeaponAgainst(place.Level)
                                                : MakeWeapon(nullptr);
}

// A boss fells whom others only hurt.
bool IsDressedFor(const Demands& place) {
  if (!place.IsFixed) return true;
  if (place.HasBoss) return Outfit::BareParts() == 0 && Outfit::LevelOfClothes() >= 2 * place.Level;
  return Outfit::LevelOfArms() + Outfit::LevelOfClothes() >= place.Level;
}

// Who goes there in rags falls again, though nobody would look for clothes for it.
bool IsInRagsFor(const Demands& place) {
  return place.Level > 1 && Outfit::LevelOfClothes() < place.Level;
}

// What the scouts look for comes back before he could find others. His builders keep off what their post takes.
Step HaveLostThingsBack(const Demands& place) {
  if (place.IsOnTheWay) return {};  // to what that costs, perhaps
  if (IsDressedFor(place) && !IsInRagsFor(place) && (!place.HasBoss || Outfit::SoundWeapons() > 1)) return {};
  const auto post = std::dynamic_pointer_cast<RodivBuildingInstance>(Ways::OwnBuilding("RecoveryStation"));
  if (post) return post->RecoveryStarted() && !post->IsRecoveryComplete() ? Await(post, post->RecoveryTimer) : Step();
  Step building = HouseScoutsAtAnyPrice({&asHeIs});
  building.SavesUp = true;
  return building;
}

// Nobody can make clothes, and they are found by luck, so the smith's help comes first.
Step Dress(const Demands& place) {
  if (IsDressedFor(place)) return {};
  if (const Step work = HaveClothesSeenTo(); work.HoldsHim()) return work;
  return Rummage().Because(LocalizationManager::Localize("UI_Txt_Bubble_Clothes"));
}

Step MendAll(const Demands& place) {
  constexpr float halfWorn = 0.5f;
  if (!place.HasBoss) return {};
  if (const Step mending = MendWhatIsWorn(halfWorn); mending.HoldsHim()) return mending;
  return AwaitSmith();
}

// Wounds heal at home.
Step Rest(const Demands& /*place*/) {
  constexpr float fitForTheRoad = 0.6f;  // of his health
  return Profile().Outing.PlayerHealthPercent < fitForTheRoad ? ComeHome() : Step();
}

// The first one comes before anything else, further ones out of what no building will ask for. Where it is hard, they
// come before all buildings, and the first few are worth an outing, which brings enough for all.
Step MakeBandages(const Demands& place) {
  const bool isHard = place.Level >= hardLevel || place.IsFixed;
  const int enough = isHard ? 6 : 3, keptForBuildings = isHard ? 0 : 20;
  CategoryData* kind = CategoryRoles().HealthPack();
  const UsableItemData* bandage = Ways::FirstItemOf(kind);
  const Building workbench = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Workbench());
  if (!bandage || !workbench || !CanHaveRoomFor(*bandage)) return {};
  const int carried = Profile().Resources.GetQuantityBySubCategory(kind), kept = carried > 0 ? keptForBuildings : 0;
  ResourceList flax;
  for (const auto& [resource, quantity] : bandage->Recipe()) flax.AddResource(resource, quantity * (enough - carried));
  const int worthAnOuting = place.HasBoss ? 4 : isHard ? 3 : 0;
  const bool lacksFlax = !Profile().Resources.HasEnoughResources(Ways::IsInLevel() ? flax : bandage->Recipe());
  if (carried < worthAnOuting && lacksFlax) return Pay(flax, bandage->Name(), {&asHeIs});
  const bool canSpare = std::ranges::all_of(bandage->Recipe(), [kept](const auto& cost) {
    return Profile().Resources.GetResourceQuantityFromBackpackAndStash(cost.first) >= cost.second + kept;
  });
  return carried < enough && canSpare ? Craft(kind) : Step();
}

Step HaveABandageAtHand(const Demands& place) {
  const auto isBandage = [](const auto& item) { return item->SubCategory() == CategoryRoles().HealthPack(); };
  if (!place.HasBoss || std::ranges::any_of(Profile().Equipment.GetEquippedConsumable(), isBandage)) return {};
  const auto carried = Profile().Inventories.GetBackpackConsumbles()->GetAllItems();
  const auto bandage = std::ranges::find_if(carried, isBandage);
  if (bandage == carried.end()) return {};
  return Step::Go("put on", (*bandage)->ID(), Ways::ToPutOn(*bandage))
      .Because(LocalizationManager::Localize("UI_Txt_Bubble_BandageAtHand"));
}

// Without water nobody gets far, so for a journey the well may have to fill first.
Step FillSkins(const Demands& place) {
  const Building well = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Well());
  if (!well || !Profile().Map.IsInHomebase) return {};
  const bool isThirsty = place.IsFar && Ways::WaterMissingForAJourney() > 0;
  if (!well->Revealed()) return isThirsty ? Reveal(well) : Step();  // it gives nothing until then
  const int room = PlayerFacts().GetStorageCapacity(CategoryRoles().WaterCurrency());
  const int amount = Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().WaterCurrency());
  const Step wait = isThirsty ? AwaitAt(well, Ways::WaterMissingForAJourney()) : Step();
  if (wait.IsAWait() && wait.Until > ServerClock::GetServerTime()) return wait;
  const Step collect = amount < room / 2 ? CollectFrom(well) : Step();
  return collect.IsToDo() ? collect : Step();
}

// A full backpack sends him home, and a fall costs what is in it: the harvest of an evening, where he has to fight his
// way. Once he is at it, he makes room for several outings.
Step EmptyBackpack(const Demands& place) {
  const auto materials = Profile().Inventories.GetBackpackResources();
  const int slots = materials->CurrentMaximumCapacity(), free = slots - materials->CurrentCapacity();
  const bool isAtIt = FindHub() && Menus().IsTopKey(UIManager::StashMenu);
  const int danger = place.IsFixed ? 3 : place.Level >= hardLevel ? 2 : 1, quarters = danger + (isAtIt ? 1 : 0);
  return free < slots * quarters / 4 ? PutMaterialsAway() : Step();
}

// Alone he can't be at every gate.
Step HaveTowers(const Demands& place) {
  return place.IsHisOwnBase ? GuardBase() : Step();
}

// He may lose there what he carries.
Step HaveScouts(const Demands& place) {
  return place.Level >= hardLevel ? HouseScouts() : Step();
}

using Need = Step (*)(const Demands& place);
constexpr Need needs[] = {ArmFor, HaveLostThingsBack, ArmWell,    TakeASecondWeapon, MakeBandages, Dress,     MendAll,
                          Rest,   HaveABandageAtHand, HaveScouts, EmptyBackpack,     FillSkins,    HaveTowers};

}  // namespace

// What he can't get, or has tried in vain, he goes without. In a level he takes what that holds: he may have come for
// just that.
Step GetReadyFor(const Demands& place) {
  const Step home = ComeHome();
  for (const Need need : needs) {
    Step step = need(place);
    const bool isElsewhere = Ways::IsInLevel() && (!step.IsToDo() || step.At == home.At);
    if (!step.HoldsHim() || isElsewhere || DeadEnds::Has(step.Deed)) continue;
    step.SavesUp = step.SavesUp || place.HasBoss;
    return step;
  }
  return {};
}

Step BandageHimself() {
  const Waypoint bandage = Ways::IsInLevel() ? Ways::ToBandage() : Waypoint();
  return bandage ? Step::Go("bandage", {}, bandage) : Step();
}

}  // namespace Game::Steps
