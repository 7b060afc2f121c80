/*
 * Builds a profile with a past: a random player takes 1,000 steps, some members are then set by
 * hand so that they hold known values, and the result is saved. FindPlaces turns such a saved
 * document into a list of places where tests can put wrong values. Places that differ just by
 * their position in a list count as one, which keeps long lists from crowding out the rest.
 */
#pragma once

#include "game/network/players/public_player_data.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/random_player.h"
#include "game/profile/save/player_save.h"
#include "game/profile/store/player_shop.h"
#include "save_fixture.h"

namespace Game {

// A profile that has been played for a while.
class PlayedSave : public SaveFixture {
 protected:
  PlayedSave() {
    Engine::Random::SeedNext(11);
    RandomPlayer player(11);
    for (int step = 0; step < 1'000; ++step) player.Step();
    // Shortens a long inbox to three and leaves a shorter one as it is: with 2 messages, min gives
    // 2.
    Profile().Inbox.InboxInventoryMessages.resize(std::min<size_t>(Profile().Inbox.InboxInventoryMessages.size(), 3));
    Profile().Quests.DailyPoolTimer = Profile().Quests.WeeklyPoolTimer = Profile().Places.EncounterResetTime =
        TimerInstance();
    Profile().Identity.FactionSeasonID = Profile().Map.HomeBaseRegionID = "First";
    Profile().Outing.SetCurrentSpecificEncounter("OldMill");
    Profile().People.Players.push_back(std::make_shared<PublicPlayerData>());
    Profile().Shop.HandleServerSingleItems({.ItemId = "Billhook", .ItemInstanceId = "gift"});
    const Engine::Backend::CatalogItem offer{
        .ItemId = "Wood", .CustomData = R"({"TimeLimit": "1d"})", .Bundle = {{{"Wood"}, {{"HC", 5}}}}};
    // The offer is handed over twice, as a view of this one local and in a map by its ID.
    Profile().Shop.LoadStore("offers", {&offer, 1}, {{"Wood", offer}}, {});
    Profile().Save.SaveToStorage();
  }

  using Place = Engine::Json::json_pointer;

  // One place for each way that leads into the document, whatever the positions in its lists.
  static std::vector<Place> FindPlaces(const Engine::Json& document) {
    std::map<std::string, Place> byWay;
    AddPlaces(document, Place(), "", byWay);
    std::vector<Place> places;
    for (const auto& [way, place] : byWay) places.push_back(place);
    return places;
  }

 private:
  static void AddPlaces(const Engine::Json& token, const Place& place, const std::string& way,
                        std::map<std::string, Place>& places) {
    // The first place found for a way stays. Later entries of a list are still walked through, so
    // a member that only they have is found as well.
    if (!way.empty()) places.emplace(way, place);
    if (!token.is_structured()) return;
    for (const auto& [key, part] : token.items()) {
      AddPlaces(part, place / key, way + "/" + (token.is_array() ? "*" : key), places);
    }
  }
};

}  // namespace Game
