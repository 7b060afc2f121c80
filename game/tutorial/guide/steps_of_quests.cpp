// The next step of a quest, by the kind of its open objective.
#include <algorithm>
#include <limits>

#include "engine/base/find.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_completion.h"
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
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"

namespace Game::Steps {
namespace {

Step InLevel(std::string_view verb, std::string_view what, const Waypoint& at) {
  // OutOfLevel() is a waypoint with a meaning of its own. It is turned into ComeHome() here, so
  // FightHere and MeetSomebodyOf can hand over what Ways tells them without testing for it.
  return at == Ways::OutOfLevel() ? ComeHome() : Step::Go(verb, what, at);
}

Step EquipWeapon(const std::string& subCategoryID) {
  const auto weapons = Profile().Inventories.GetBackpackWeapons()->GetAllItems();
  // The backpack alone is searched, and broken weapons are passed over. If nothing fits, the step
  // is impossible; no weapon is made for it here.
  const auto weapon = std::ranges::find_if(
      weapons, [&](const auto& each) { return IDOf(each->SubCategory()) == subCategoryID && !each->IsBroken(); });
  return weapon == weapons.end() ? Step::Impossible() : Step::Go("put on", (*weapon)->ID(), Ways::ToPutOn(*weapon));
}

Step HandOver(const QuestInstance& quest, ResourceData* resource, const Trail& trail) {
  if (!resource) return Step::Impossible();
  ResourceList price;
  // The whole amount has to be in his hands at once, so the price is all that the objective
  // requires. Until then Pay gathers it, with the quest's title as the purpose.
  price.AddResource(resource, quest.Objective()->AmountRequired);
  if (!Profile().Resources.HasEnoughResources(price)) {
    return Pay(price, LocalizationManager::Localize(quest.Data()->Title()), trail);
  }
  // The names of button and row are put together from the quest's ID: for a quest "Q1" they are
  // "Q1_OfferingButton" and "JournalMenu_Q1".
  return Step::Go("hand over", resource->ID(), Ways::ToJournalFor(quest, quest.QuestID + "_OfferingButton"))
      .InRow("JournalMenu_" + quest.QuestID);
}

// Places

// Keywords name it by its identifier, or by the key of its name.
Encounter EncounterNamedBy(const std::string& keyword) {
  // Data() is tested before the names are compared, as an encounter may come without it. An
  // unknown keyword finds none, and callers have to reckon with that.
  return Engine::FirstOrNone(Profile().Places.Encounters, [&](const auto& encounter) {
    return encounter->Data() && (encounter->EncounterID() == keyword || encounter->Data()->Name() == keyword);
  });
}

// The quest's enemies are where it has sent the player before, or else in the same land.
Encounter PlaceOf(const QuestInstance& quest) {
  // The first objective that names a known place wins. One with an unknown name is passed over and
  // the search goes on. If none is found, Fight takes whatever place suits, and MeetSomebodyOf
  // leads him nowhere else.
  for (const auto& objective : quest.Objectives()) {
    if (objective->ObjectiveType != EObjectiveType::EncounterStarted || objective->ObjectiveKeyWordID.empty()) continue;
    if (const auto place = EncounterNamedBy(objective->ObjectiveKeyWordID.front())) return place;
  }
  return nullptr;
}

Step TakeInHand(const Item& weapon) {
  // No weapon and no way to take it in hand both end in an empty step, so callers can hang the
  // fight on it with Then.
  const Waypoint slot = weapon ? Ways::ToTakeInHand(*weapon) : Waypoint();
  return slot ? Step::Go("take in hand", weapon->ID(), slot) : Step();
}

// Who has a rifle need not stand under a boss's fists. When those fly, it is too late to look for it in the backpack.
Step TakeStrongestInHand(int enemyLevel) {
  const Item atHand = Outfit::StrongestOf(Outfit::WeaponsAtHand(), enemyLevel),
             strongest = Outfit::StrongestOf(Outfit::Weapons(), enemyLevel);
  // Under attack, the choice narrows to what is at hand, even if something stronger is in the
  // backpack.
  if (strongest != atHand && !Ways::IsUnderAttack()) {
    return Step::Go("put on", strongest->ID(), Ways::ToPutOn(strongest));
  }
  return TakeInHand(atHand);
}

Step FightHere() {
  // To be called in a level only, for the current encounter is read without a test. Fight sees to
  // that by dealing first with a player who is in none.
  const auto place = Profile().Outing.CurrentEncounter();
  const Step arming = place->IsOfType(EncounterType::boss) ? TakeStrongestInHand(place->Level) : Step();
  return arming.Then(InLevel("fight", {}, Ways::ToEnemy()));
}

// In another land are others.
Step Fight(const QuestInstance& quest, const std::string& placeName) {
  // A place that the objective names itself goes before one that is found through the quest's
  // earlier objectives. The difference matters below: a named place must be reached exactly.
  const auto named = EncounterNamedBy(placeName), place = named ? named : PlaceOf(quest);
  if (!Ways::IsInLevel()) return place ? Enter(place) : EnterPlaceWith({});
  if (!place || Profile().Outing.EncounterID() == place->EncounterID()) return FightHere();
  // Suppose that an earlier objective points to a place in region R. In another place of R he may
  // fight on the spot; in any other region he gets ready for the quest's place and then comes
  // home. If the objective named the place itself, even R is not enough.
  const bool mayBeHere = !named && Profile().Outing.CurrentEncounter()->RegionID == place->RegionID;
  return GetReadyHereFor(*place).Then(mayBeHere ? FightHere() : ComeHome());
}

// Who has left the quest's people too early is led back there.
Step MeetSomebodyOf(const QuestInstance& quest, std::string_view verb, const std::string& whom, const Waypoint& here) {
  const auto place = PlaceOf(quest);
  // Without a known place he is taken to be in the right one, and what counts is whether there is
  // a way to that person from here.
  const bool isElsewhere = place && !(Ways::IsInLevel() && Profile().Outing.EncounterID() == place->EncounterID());
  if (isElsewhere) return Enter(place);
  return here ? InLevel(verb, whom, here) : Step();
}

// The enemies bring the first star, what can be gathered the second one.
Step EarnStars(const QuestInstance& quest) {
  const auto& keywords = quest.Objective()->ObjectiveKeyWordID;  // perhaps a place, the stars, and another number
  const auto named = keywords.empty() ? nullptr : EncounterNamedBy(keywords.front());
  // A named place has to be the one he is in, since stars earned elsewhere would not be those
  // asked for. Without a name the current one will do.
  if (named && !(Ways::IsInLevel() && Profile().Outing.EncounterID() == named->EncounterID())) return Enter(named);
  if (!Ways::IsInLevel()) return EnterPlaceWith({});
  const auto place = Profile().Outing.CurrentEncounter();
  const EncounterCompletion* goals = place ? place->EncounterCompletion.get() : nullptr;
  // This is the index of the number of stars. With a place first, as in {place, "2"}, it is 1, and
  // two stars are wanted. With {"2"} alone it is 0, with the same result. A missing or unreadable
  // number counts as 1.
  const size_t stars = named ? 1 : 0;
  const int wanted = keywords.size() > stars ? Engine::Parse<int>(keywords[stars]).value_or(1) : 1;
  // Without goals there is nothing to earn here, so he is sent home just like one who has enough
  // stars.
  if (!goals || goals->StarsEarned() >= wanted) return ComeHome();
  if (!goals->IsEnnemiesGoalCompleted()) return InLevel("fight", "for a star", Ways::ToEnemy());
  if (const Step gathering = GatherHere(); gathering.IsToDo()) return gathering;
  const Waypoint container = Ways::ToContainer();
  // When there is neither something to gather nor a container to open in this level, new tools are
  // tried before he is sent home.
  return container == Ways::OutOfLevel() ? ReplaceTools(/*resource=*/nullptr).Or(ComeHome())
                                         : Step::Go("open", "containers", container);
}

// With a weapon of that kind in his hand. Keywords have the key of its name. It is put on where he fights, for at home
// he is asked to wear the best.
Step FightWith(const std::string& nameOfWeapon) {
  // What stands before the first underscore names the category: "Rifle_Name" gives "Rifle".
  // Without an underscore find gives npos, and substr keeps the whole name.
  const CategoryData* kind = MetaData().GetExistingCategory(nameOfWeapon.substr(0, nameOfWeapon.find('_')));
  if (!kind) return Step::Impossible();
  // An impossible way is returned as well. HaveWeaponOf has nothing to say when the same search as
  // below finds a sound weapon of that kind, which is why the weapon is read there without a test.
  if (const Step way = HaveWeaponOf(*kind); way.Is != Step::Case::Nothing) return way;
  if (!Ways::IsInLevel()) return EnterPlaceWith({});
  const auto atHand = Outfit::WeaponsAtHand();
  const Item weapon = Outfit::SoundOneOf(Outfit::Weapons(), *kind);
  if (std::ranges::count(atHand, weapon) == 0) return Step::Go("put on", weapon->ID(), Ways::ToPutOn(weapon));
  return TakeInHand(weapon).Then(InLevel("fight", {}, Ways::ToEnemy()));
}

// Of what he carries in vain, what is worth least; else the simplest weapon, made for that.
Step TakeAnythingApart() {
  auto items = Profile().Inventories.GetBackpackWeapons()->GetAllItems();
  std::ranges::copy(Profile().Inventories.GetBackpackGears()->GetAllItems(), std::back_inserter(items));
  // Left out are things that cannot be recycled and those that he would do better to wear, now or
  // once mended. What remains is compared by its worth once mended, so a good piece isn't given up
  // just because it is broken now.
  std::erase_if(items, [](const Item& item) {
    return !item->IsRecyclable() || Outfit::IsBetterThanWorn(item) || Outfit::WouldBeBetterOnceMended(item);
  });
  const auto least = std::ranges::min_element(items, {}, &Outfit::WorthOnceMended);
  return least == items.end() ? MakeWeapon(nullptr) : TakeApart(*least);
}

Step CraftAnyOf(const std::string& kind, const Trail& trail) {
  // A quest that names no kind is served with health packs.
  return Craft(kind.empty() ? CategoryRoles().HealthPack() : MetaData().GetExistingCategory(kind), trail);
}

Step Open(const std::shared_ptr<MapRegionInstance>& region, const Trail& trail) {
  if (!region) return Step::Impossible();
  return Profile().Resources.HasEnoughResources(region->Cost())
             ? Step::Go("unlock", region->ID(), Ways::ToUnlock(*region))
             : Pay(region->Cost(), region->Name(), trail);
}

Step OpenMap() {
  const Waypoint map = Ways::ToMap();
  return map ? Step::Go("open", "map", map) : Step();
}

// Nobody is led to a fight with bare hands, but the first quests arm him themselves.
Step ArmForObjective(const ObjectiveInstance& objective) {
  using enum EObjectiveType;
  const EObjectiveType type = objective.ObjectiveType;
  // WeaponKills is not among these, because FightWith looks after the weapon itself, and it has to
  // be of one kind.
  const bool leadsToFight = type == EnemyKilled || type == EncounterStarted || type == EncounterStarsCompletion;
  if (!leadsToFight || !Profile().Quests.IsOnboardingCompleted) return {};
  // In a level it is enough to be armed. Outside, ArmAtAnyPrice is asked even for one who is
  // armed, as it begins with better things to put on or to fetch.
  return Ways::IsInLevel() && Outfit::IsArmed() ? Step() : ArmAtAnyPrice();
}

// Materials lie in lockers for who could take any along.
Step RummageFor(const std::string& kind) {
  bool areMaterials = false, hasRoom = false;
  for (const ResourceData* each : MetaData().Resources.GetResources()) {
    if (IDOf(each->SubCategory()) != kind) continue;
    areMaterials = true;
    // Room for one material of the kind is enough. A kind that no material belongs to leaves
    // areMaterials false, and he goes to rummage however full his backpack is.
    hasRoom |= !Profile().Inventories.IsBackpackFull(*each);
  }
  // Putting materials away counts just outside a level. Within one, a backpack without room for
  // the kind means that he goes home first.
  const bool canMakeRoom = !Ways::IsInLevel() && PutMaterialsAway().IsToDo();
  return areMaterials && !hasRoom && !canMakeRoom ? Step::Impossible().Or(ComeHome()) : Rummage();
}

Step Pursue(const QuestInstance& quest, const Trail& trail) {
  // The objective is read without a test; ObjectiveOf has made sure that there is one and that it
  // has started.
  const ObjectiveInstance& objective = *quest.Objective();
  const std::vector<std::string>& keywords = objective.ObjectiveKeyWordID;
  // With a single keyword, first and last are the same. They differ where an objective has
  // several, so each case below has to pick the right end of the list.
  const std::string first = keywords.empty() ? "" : keywords.front(), last = keywords.empty() ? "" : keywords.back();
  // clang-format off
  switch (objective.ObjectiveType) {
    case EObjectiveType::ConstructBuilding:  return Build(last, trail);
    case EObjectiveType::RevealBuilding:     return Reveal(Ways::OwnBuilding(last));
    case EObjectiveType::BuildingAtLevel:    return Upgrade(Ways::OwnBuilding(last), trail);
    case EObjectiveType::CraftItem:          return CraftAnyOf(last, trail);
    case EObjectiveType::EquipItem:          return EquipWeapon(last);
    // MendWhatIsWorn is empty while the smith works and has nothing ready. AwaitSmith then fills
    // the gap with the wait for him.
    case EObjectiveType::RepairItem:         return MendWhatIsWorn(/*most=*/0.99f).Then(AwaitSmith());
    // There are three cases: without a keyword he puts materials away, a keyword that is no
    // resource is taken for a kind to rummage for, and a resource falls through to be got like the
    // others.
    case EObjectiveType::ItemLooted:         if (last.empty()) return PutMaterialsAway();
                                             if (!MetaData().Resources.GetResource(last)) return RummageFor(last);
                                             [[fallthrough]];
    case EObjectiveType::ResourceCollected:
    case EObjectiveType::TransformItem:
    // What has been counted already is taken off: of 10 required with 4 counted, Get is asked for
    // 6.
    case EObjectiveType::CollectItem:        return Get(MetaData().Resources.GetResource(last), objective.AmountRequired - objective.Count, trail).Or(ComeHome());
    case EObjectiveType::RecycleItem:        return TakeAnythingApart();
    case EObjectiveType::EnemyKilled:        return Fight(quest, first);
    case EObjectiveType::WeaponKills:        return FightWith(keywords.size() > 1 ? keywords[1] : "");
    case EObjectiveType::EncounterStarted:   return Enter(EncounterNamedBy(first));
    case EObjectiveType::EncounterStarsCompletion: return EarnStars(quest);
    // A place that still awaits its try is entered. Otherwise this falls through, and he is shown
    // the map.
    case EObjectiveType::EncounterCompleted: if (const auto place = EncounterNamedBy(first); place && place->AwaitsItsTry()) return Enter(place);
                                             [[fallthrough]];
    case EObjectiveType::GoToWorldmap:       return OpenMap();
    case EObjectiveType::BackToBase:         return ComeHome();
    case EObjectiveType::OfferingResources:  return HandOver(quest, MetaData().Resources.GetResource(first), trail);
    case EObjectiveType::DialogueCompleted:  return MeetSomebodyOf(quest, "talk to", first, Ways::ToSpeaker(first));
    case EObjectiveType::MultiplayerCoop:    return MeetSomebodyOf(quest, "take along", "", Ways::ToTakeAlong());
    case EObjectiveType::UnlockRegion:       return Open(Profile().Map.GetMapRegion(first), trail);
    case EObjectiveType::ClaimReward:        return Claim(quest);
    default:                                 return {};
  }
  // clang-format on
}

}  // namespace

// Things of a kind that no land yields lie in lockers.
Step Rummage() {
  constexpr int levelWithLockers = 2;  // as the table of containers has it
  if (Ways::IsInLevel()) return InLevel("open", "containers", Ways::ToContainer());
  // One who can face level 2 at most is kept to the first land, while from 3 on the region is left
  // open. The least level of 2 holds for both.
  const bool isWeak = Outfit::LevelHeCanFace() <= levelWithLockers;
  // A Trail compares addresses, not values, so &asHeIs is a mark of its own although its char is 0
  // like that of afterHall.
  return EnterPlaceWith({.RegionID = isWeak ? FirstLand() : "", .LeastLevel = levelWithLockers}, {&asHeIs});
}

Step GatherHere() {
  Step best;
  int least = std::numeric_limits<int>::max();
  const auto place = Ways::IsInLevel() ? Profile().Outing.CurrentEncounter() : nullptr;
  for (const auto& [resource, chance] : place ? place->Data()->PotentialLoots() : ResourceList()) {
    const int owned = Profile().Resources.GetResourceQuantityFromBackpackAndStash(resource);
    // The way is looked up just for what he has less of than the best so far. With 12, 5 and 8
    // owned, and a source for each, 12 is taken first, 5 replaces it, and 8 is not looked up.
    const Waypoint source = owned < least ? Ways::ToHarvest(resource) : Waypoint();
    if (!source || source == Ways::OutOfLevel()) continue;
    best = Step::Go("gather", resource->ID(), source);
    // The bound sinks only once a source has been found. A scarcer material that cannot be
    // harvested here thus doesn't shut out the others.
    least = owned;
  }
  return best;
}

Step Claim(const QuestInstance& quest) {
  return Step::Go("claim", quest.QuestID, Ways::ToJournalFor(quest, "ClaimButton"))
      .InRow("JournalMenu_" + quest.QuestID);
}

Step ObjectiveOf(const QuestInstance& quest, const Trail& trail) {
  const auto objective = quest.Objective();
  if (!objective || !objective->IsStarted()) return {};
  // The order matters: being about to fall goes before everything that the quest wants, and in a
  // raid no step may lead him out, so both come before arming.
  if (Ways::IsInLevel() && Ways::IsAboutToFall()) return ComeHome();
  if (Ways::IsInRaid()) return {};  // who leaves it has lost
  const Step arming = ArmForObjective(*objective);
  return arming.HoldsHim() ? arming : Pursue(quest, trail);
}

}  // namespace Game::Steps
