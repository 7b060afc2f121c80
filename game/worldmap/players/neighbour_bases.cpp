/*
 * Puts the bases of other players on the globe as encounters with markers. One path takes players
 * from the profile and gives each a free spot near home; the other draws ids from a list sent as
 * text and asks the player directory for their data. CreateBaseEncounter makes the record, the
 * marker and the encounter for a player and ties them together. Positions are handed around local
 * to the map's object and turned into world space where a marker is placed.
 */
#include "game/worldmap/players/neighbour_bases.h"

#include <algorithm>
#include <numbers>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "game/core/json/json.h"
#include "game/core/random/game_random.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/visited_base.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/encounters/encounter_hint_component.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// While this holds, no base list is fetched and no base is created.
static bool HasNoFactionYet() {
  return Profile().Identity.FactionID == "ftue";
}

static bool IsABase(const EncounterInstance& encounter) {
  return encounter.IsOfType(EncounterType::playerBase);
}

void NeighbourBases::ShowThoseOfPlayersMet() {
  const NetManager* net = FindNet();
  if (!net || !map_.IsInitialized() || map_.HidesMarkers() || Profile().Outing.HasEncounter()) return;
  for (const auto& base : EncountersWhere(IsABase)) {
    if (!MarkerOf(*base)) map_.RemoveEncounter(base);  // of the last map, or of a visit that began elsewhere
  }
  const auto players = Profile().People.Players;
  for (const auto& player : players | std::views::reverse) {
    // Counted anew for each player, because the rounds themselves add and remove bases.
    if (std::ssize(EncountersWhere(IsABase)) >= mostShown) return;
    const auto known = WorldMapComponent::GetEncounter(player->BackendID);
    if (known && known->IsInvalid()) map_.RemoveEncounter(known);  // its row wasn't saved with it
    const bool hasSettled = !player->Base.empty() && !player->Name.empty();
    // Passed over are the player himself, those without a base or a name, and those whose valid
    // base is already there.
    if (player->BackendID == net->Connection.BackendID() || !hasSettled || (known && !known->IsInvalid())) continue;
    const Engine::Ref<Engine::GameObject> spot = ChooseSpot();
    // If there is no spot for this player there is none for the next either, so the search ends.
    if (!spot) return;
    const Engine::Vector3 place = map_.Object().Transform.ToLocal(spot->Transform.Position());
    const auto base = CreateBaseEncounter(*player, {place.x, place.y, place.z});
    if (base && base->UIPlacement) base->UIPlacement->SetParent(spot.Get());  // which is taken then
  }
}

Engine::GameObject* NeighbourBases::ChooseSpot() const {
  constexpr float leastFromHome = 9, leastFromMarkers = 5;
  std::vector<PointOfInterest> spots = map_.AvailablePOI();
  std::erase_if(spots, [&](const PointOfInterest& spot) {
    const auto isNear = [&](const auto& other) {
      // An encounter without a marker on the map keeps no spot from being used.
      return other->UIPlacement && glm::distance(other->EncounterPosition, spot.Position()) < leastFromMarkers;
    };
    // A spot must lie in an unlocked region, be free, carry a hint component, and be at least 9
    // units from home and 5 from other markers.
    return !spot.Region->IsUnlocked() || !spot.IsFree() || !spot.Point->Get<EncounterHintComponent>() ||
           map_.GetDistanceFromBase(spot.Position()) < leastFromHome ||
           std::ranges::any_of(Profile().Places.Encounters, isNear);
  });
  // The nearest, so that neighbours are found where they were the last time.
  const auto nearest = std::ranges::min_element(
      spots, {}, [&](const PointOfInterest& spot) { return map_.GetDistanceFromBase(spot.Position()); });
  // Null when no spot passes, which the caller has to test.
  return nearest == spots.end() ? nullptr : nearest->Point.Get();
}

void NeighbourBases::FetchSomeOfBaseList(const std::string& baseListText) {
  constexpr int mostDraws = 5;
  if (!map_.IsInitialized() || HasNoFactionYet() || !FindPlayerDirectory()) return;
  std::vector<std::string> ids;
  // A list without "Data" counts as empty. Ids that aren't text, such as numbers, are written out
  // as text.
  for (const Engine::Json& id : Json::LoadObject(baseListText).value("Data", Engine::Json::array())) {
    ids.push_back(id.is_string() ? id.get<std::string>() : Json::ToCompactString(id));
  }
  Profile().Places.CleanupDeadEncounters();

  for (int draw = 0; draw < mostDraws && draw < std::ssize(ids); ++draw) {
    const auto drawn = ids.begin() + GameRandom::NonDeterministic().Next(0, static_cast<int>(ids.size()));
    // Copied before the erase, which destroys the string and makes the iterator invalid. Erasing
    // keeps the same entry from being drawn twice.
    const std::string id = *drawn;
    ids.erase(drawn);
    // His own id uses up a draw, and nothing is fetched for it.
    if (id == Net().Connection.BackendID()) continue;
    Engine::Log::Information("BASE>> Fetching data for {0}", id);
    PlayerDirectory().FetchPublicUserdata(id);
  }
}

Encounter NeighbourBases::CreateBaseEncounter(const PublicPlayerData& player, std::vector<float> position) {
  // Without a biome for the faction there is no base, so callers must expect null.
  if (HasNoFactionYet() || !BiomeOfFaction(player.Faction)) return nullptr;
  // From here on there are three coordinates, which the indexing below relies on.
  position = GetValidEncounterPosition(std::move(position));
  Engine::Log::Information("BASE>> Creating base for {0}", player.BackendID);
  const std::shared_ptr<EncounterData> record = MakeVisitedBaseData(player);
  const Engine::Vector3 place = map_.Object().Transform.ToWorld(Engine::Vector3(position[0], position[1], position[2]));
  Engine::GameObject& marker = map_.Markers().Place(player.BackendID, map_.Object(), place);
  const auto base = Profile().Places.CreateEncounter(*record, &marker, "", /*forceDataID=*/true);
  base->AssignData(record);
  base->IsRevealed = true;
  // The ID is kept over Bind and put back afterwards, so the base ends with the one it got at its
  // creation.
  const std::string id = base->ID;
  map_.Markers().Bind(marker, base);
  base->ID = id;
  // Comes last, so that whoever listens finds the base revealed and bound to its marker.
  map_.TriggerAllRegionsUpdated();
  return base;
}

std::vector<float> NeighbourBases::GetValidEncounterPosition(std::vector<float> position) const {
  // A position is used as it is if it has three coordinates and isn't zero; otherwise one is drawn
  // around the home base.
  if (position.size() == 3 && !IsNowhere({position[0], position[1], position[2]})) return position;
  Engine::Random& chance = Engine::Random::Shared();
  const int radius = radiuses[GameRandom::NonDeterministic().Next(0, static_cast<int>(radiuses.size()))];
  // The root spreads the places evenly over the disc: half the radius holds a quarter of the area,
  // and a fraction of 0.25 gives just half the radius.
  const float away = static_cast<float>(radius) * std::sqrt(chance.Fraction(0, 1));
  const float angle = chance.Fraction(0, 2 * std::numbers::pi_v<float>);
  const Engine::Transform& globe = map_.Object().Transform;
  const Engine::Vector3 drawn =
      map_.Homebase()->Transform.LocalPosition() + Engine::Vector3(std::cos(angle), std::sin(angle), 0) * away;
  // The drawn point may lie off the ground, so it goes to world space for the nearest walkable
  // point and back to local, which the caller expects.
  const Engine::Vector3 place = globe.ToLocal(map_.NearestWalkablePoint(globe.ToWorld(drawn)));
  return {place.x, place.y, place.z};
}

}  // namespace Game
