// The figures of players who were met, which make the map look inhabited.
#include <algorithm>

#include "engine/assets/catalogue.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "game/core/owned_things.h"
#include "game/core/sequences/sequence_extensions.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/players/fake_player_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// Leaves out encounters without data and those that are online. Figures are given this function
// itself rather than its result, so they can ask for the list anew.
static std::vector<Encounter> EncountersForFigures() {
  return EncountersWhere(
      [](const auto& encounter) { return encounter.Data() && !encounter.Data()->OnlineEncounter(); });
}

// Makes figures for the players met, at random points of unlocked regions, and then decides which
// of them are seen. A call before the map is initialized does nothing unless forced.
void WorldMapComponent::GenerateFakePlayers(bool force) {
  if (!initialized_ && !force) return;
  std::vector<PointOfInterest> points = AvailablePOI();
  std::erase_if(points, [](const PointOfInterest& point) { return !point.Region->IsUnlocked(); });
  if (points.empty()) return;

  const auto open = std::ranges::count_if(regions_, [](const auto& region) { return region->IsUnlocked(); });
  const std::string ownID = FindNet() ? Net().Connection.BackendID() : "";
  float wanted = NbFakePlayersPerRegion * static_cast<float>(open);
  // The loop runs over a copy of the list, so it stays valid if CreateFigure changes the profile's
  // people.
  for (const auto& player : std::vector(Profile().People.Players)) {
    if (player->BackendID == ownID) continue;
    // A fraction counts as one more figure: 2.5 per region in 3 open regions makes 7.5, which lets
    // 8 through. The own player is skipped before this and uses up none.
    if (wanted-- <= 0) break;
    CreateFigure(player, SequenceExtensions::RandomElement(points).Position());
  }
  AdjustFakePlayerState();
}

void WorldMapComponent::CreateFigure(std::shared_ptr<PublicPlayerData> player, Engine::Vector3 position) {
  bool isNew = false;
  const auto instance = Profile().People.FindAndInitializeNetPlayer(player, isNew);
  const std::string name = "FakePlayer_" + player->BackendID;
  const auto prefab = Engine::Catalogue::Find<Engine::Template>(FakePlayerPrefab);
  // The name holds the backend ID, so calling again makes no second figure for a player who has
  // one.
  if (!prefab || Object().FindChild(name)) return;
  Engine::Log::Information("GenerateFakePlayers: Generating {0}", player->Name);

  Engine::GameObject& object = Engine::Instantiate(*prefab, position, Engine::noRotation, &Object());
  object.Name = name;
  instance->Create(object);
  // Figures start hidden; AdjustFakePlayerState shows those it picks.
  object.SetActive(false);
  if (auto* figure = object.Get<FakePlayerComponent>()) {
    figure->FakePlayer = instance;
    figure->Initalize(&EncountersForFigures);
    figure->SetPlayer(&MapPlayer());
  }
  RotateMapObject(object);
}

// Brings hidden figures into play until their number reaches a share of the encounters that aren't
// player bases. The settings fall back to 0.5 and 50 where the table has no row.
void WorldMapComponent::AdjustFakePlayerState() {
  const auto setting = [](FakePlayerConfigOption option, float otherwise) {
    const FakePlayerConfigData* row = FakePlayerSetting(option);
    return row ? row->Minimum() : otherwise;
  };
  const float ratio = setting(FakePlayerConfigOption::PlayerEncounterRatio, 0.5f);
  const float weight = setting(FakePlayerConfigOption::PlayerDirectInEncounterWeight, 50);
  const std::vector<Encounter> encounters = EncountersForFigures();
  const auto places = std::ranges::count_if(
      encounters, [](const Encounter& each) { return !each->IsOfType(EncounterType::playerBase); });
  auto players = static_cast<float>(std::ranges::count(Profile().People.Players, false, &PublicPlayerData::IsOnline));
  auto pool = Profile().People.NetPlayers;
  // Leaves those who have a figure and whose state is still unknown, so nobody already in play is
  // drawn again and the loop can use FakePlayerObject without a test.
  std::erase_if(pool,
                [](const auto& each) { return each->State() != NetPlayerState::unknown || !each->FakePlayerObject; });

  // With a ratio of 0.5, 10 places and a starting count of 2, the goal is 5 and three are drawn.
  // Each pass takes one from the pool, so the loop ends even if the goal is out of reach.
  for (; !pool.empty() && players < ratio * static_cast<float>(places); ++players) {
    const auto player = SequenceExtensions::RandomElement(pool);
    std::erase(pool, player);
    // A weight of 50 wins against a draw of 50 and loses against 51.
    const bool intoEncounter = weight >= static_cast<float>(GameRandom::NonDeterministic().Next(0, 101));
    // The list can't be empty here, since the loop runs only if at least one place was counted.
    if (intoEncounter) player->CurrentEncounter = encounters.back();
    if (auto* figure = player->FakePlayerObject->Get<FakePlayerComponent>()) figure->ForceOnline(intoEncounter);
    // The state is read after ForceOnline; a figure whose state is still unknown then stays
    // hidden.
    player->FakePlayerObject->SetActive(player->State() != NetPlayerState::unknown);
  }
}

}  // namespace Game
