// Out to a place, and home again.
#include <algorithm>

#include "engine/base/find.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/player_facts.h"
#include "game/items/item_factory_manager.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/played_encounter.h"
#include "game/network/live/live_event_utils.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/steps.h"

namespace Game::Steps {

// Also from below another screen, where there is no way to touch yet: else his next deed would change with each screen.
Step ComeHome() {
  const Waypoint home = Ways::Home();
  return home || Ways::IsAtRestOnMap() ? Step::Go("come home", {}, home) : Step();
}

// Who is out for materials is taken as he is: in an easier place he would only see that they don't grow there, and come
// home. Other places are chosen to suit him. Where he has fallen, more is asked for; but clothes are found by luck, so
// after a few places he tries again as he is. A boss asks for so much that this holds before the first fall, too.
static Demands DemandsOf(const EncounterInstance& place, const Trail& trail) {
  const bool isChosen = trail.Thing || place.IsGeneratedAs(EncounterGenerationType::randomEncounter);
  const bool hasBoss = place.IsOfType(EncounterType::boss);
  constexpr uint32_t most = 2, patience = 4;
  const int falls = static_cast<int>(std::min(most, place.Falls));
  const bool hasLookedRound = falls > 0 ? place.OutingsSinceFall >= patience : hasBoss;
  const bool takesHimAsHeIs = isChosen || hasLookedRound;
  return {.Level = trail.Has(&asHeIs) ? 1 : place.Level + (takesHimAsHeIs || hasBoss ? 0 : falls),
          .HasBoss = hasBoss,
          .IsFixed = !takesHimAsHeIs,
          .IsFar = !Ways::IsNearby(place),
          .IsOnTheWay = trail.Has(&asHeIs),
          .IsHisOwnBase = place.IsOfType(EncounterType::baseDefense)};
}

std::string FirstLand() {
  const auto land = Engine::FirstOrNone(Profile().Map.Regions, [](const auto& each) { return each->Cost().empty(); });
  return land ? land->ID() : "";
}

static Step LookFor(const Ways::LevelWish& wish) {
  if (!Ways::HasRoomForNewPlace(wish)) return Step::Impossible();
  Step search = Step::Go("look round", {}, Ways::ToLookFor(wish));
  search.IsASearch = true;
  return search.Because(LocalizationManager::Localize("UI_Txt_Bubble_LookAround"));
}

Step GetReadyHereFor(const EncounterInstance& place, const Trail& trail) {
  return GetReadyFor(DemandsOf(place, trail));
}

// An event may ask for a kind of weapon. Who can't get one can do nothing on the map.
static Step HaveWhatIsAskedAt(const EncounterInstance& place) {
  const auto event = LiveEventOf(&place);
  const auto entry = LiveEventUtils::CheckRequirements(event.get(), Profile(), ItemFactory());
  if (entry.Success) return {};
  Step way = Step::Impossible();
  for (const auto& [item, isMet] : entry.RequiredItemsChecks) way = way.Or(HaveWeaponOf(*item->SubCategory()));
  return way.Or(ComeHome());
}

// Whatever he lacks for it comes before the way there.
static Step SetOutFor(const Demands& place, const Step& outing) {
  return GetReadyFor(place).Then(outing);
}

static bool CanPayFor(const EncounterInstance& place) {
  return Profile().Resources.HasEnoughResources(place.GetExplorationCost());
}

// While a place rests from the last visit, others of its land will do. Who can't grow the food for one goes to an
// easier one, or looks for that: he would have to go out for the food too.
Step Enter(const Encounter& place, const Trail& trail) {
  if (!place) return Step::Impossible();
  if (Ways::IsInLevel()) {
    return Profile().Outing.EncounterID() == place->EncounterID() ? Step()
                                                                  : GetReadyHereFor(*place, trail).Then(ComeHome());
  }
  if (!Ways::IsOpen(place)) return EnterPlaceWith({.RegionID = place->RegionID}, trail);
  if (const Step entry = HaveWhatIsAskedAt(*place); entry.Is != Step::Case::Nothing) return entry;
  const ResourceList missing = Profile().Resources.GetMissingResources(place->GetExplorationCost());
  if (missing.empty()) {
    Step outing = Step::Go("enter", place->EncounterID(), Ways::Into(place));
    outing.Place = place->EncounterID();
    return SetOutFor(DemandsOf(*place, trail), outing);
  }
  const bool canGrowIt =
      std::ranges::all_of(missing, [](const auto& part) { return ProducerOf(part.first) != nullptr; });
  if (canGrowIt) return Pay(place->GetExplorationCost(), place->Name(), trail);
  const auto easier = Ways::PlaceWith({});
  return easier && CanPayFor(*easier) ? Enter(easier, trail) : SetOutFor({.IsFar = true}, LookFor({}));
}

// Who has just been there twice in a row would rather see another one, if he has the water to look for it.
static bool IsTiredOf(const EncounterInstance& place) {
  return RecentPlaces::VisitsInARow(place.EncounterID()) > 1 && !Ways::IsChosen(place) &&
         Ways::WaterMissingForAJourney() <= 0;
}

// It may be a harder one.
static Encounter AnotherThan(const Encounter& place, Ways::LevelWish wish) {
  wish.OtherThan = place->EncounterID();
  const auto other = Ways::PlaceWith(wish);
  return other && Ways::IsWithinReach(*other) ? other : place;
}

// Places grow with his hall, and some of those stand nearby. Who is taken as he is shall not fall there for what an
// easier land has, too; least of all who is out for what he lacks for another place.
static Ways::LevelWish NoHarderThanNeeded(Ways::LevelWish wish, const Trail& trail) {
  if (!trail.Thing) return wish;  // he gets ready for it
  const MapRegionInstance* easiest = nullptr;
  for (const auto& land : Profile().Map.Regions) {
    const bool isOpen =
        land->State() == RegionState::unlocked && (wish.RegionID.empty() || wish.RegionID == land->ID());
    const bool hasIt = !wish.Resource || land->PotentialLoots().Contains(wish.Resource);
    const bool isEasier = !easiest || land->MaxEncounterLevel() < easiest->MaxEncounterLevel();
    if (isOpen && hasIt && isEasier) easiest = land.get();
  }
  if (!easiest) return wish;
  const bool isGettingReady = wish.Resource && trail.Has(&asHeIs);
  if (isGettingReady) wish.RegionID = easiest->ID();
  const int belowHisHall = isGettingReady ? 0 : PlayerFacts().HQLevel() - 1;
  wish.MostLevel = std::min(wish.MostLevel, std::max(easiest->MaxEncounterLevel(), belowHisHall));
  return wish;
}

// Where a land has no room for new places, he makes some by going to any of them. One that he has chosen on the map may
// be another than he got ready for, and would send him home again.
Step EnterPlaceWith(const Ways::LevelWish& anyWish, const Trail& trail) {
  const Ways::LevelWish wish = NoHarderThanNeeded(anyWish, trail);
  auto place = Ways::PlaceWith(wish);
  const bool isTired = place && IsTiredOf(*place);
  const Step search = !place || isTired ? LookFor(wish) : Step::Impossible();
  if (search.IsToDo()) return SetOutFor({.IsFar = true}, search);
  if (isTired) place = AnotherThan(place, wish);
  if (!place) place = Ways::PlaceWith({.RegionID = wish.RegionID, .MostLevel = wish.MostLevel});
  return place ? Enter(place, Ways::IsChosen(*place) ? Trail{&asHeIs, &trail} : trail) : search;
}

}  // namespace Game::Steps
