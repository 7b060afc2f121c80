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
#include "game/profile/save/save_serializer.h"
#include "game/profile/save/saved_profile.h"
#include "game/profile/store/player_shop.h"
#include "save_fixture.h"

namespace Game {
namespace {

// A profile that has been played for a while.
class PlayedSave : public SaveFixture {
 protected:
  PlayedSave() {
    Engine::Random::SeedNext(11);
    RandomPlayer player(11);
    for (int step = 0; step < 1'000; ++step) player.Step();
    Profile().Inbox.InboxInventoryMessages.resize(std::min<size_t>(Profile().Inbox.InboxInventoryMessages.size(), 3));
    Profile().Quests.DailyPoolTimer = Profile().Quests.WeeklyPoolTimer = Profile().Places.EncounterResetTime =
        TimerInstance();
    Profile().Identity.FactionSeasonID = Profile().Map.HomeBaseRegionID = "First";
    Profile().Outing.SetCurrentSpecificEncounter("OldMill");
    Profile().People.Players.push_back(std::make_shared<PublicPlayerData>());
    Profile().Shop.HandleServerSingleItems({.ItemId = "Billhook", .ItemInstanceId = "gift"});
    const Engine::Backend::CatalogItem offer{
        .ItemId = "Wood", .CustomData = R"({"TimeLimit": "1d"})", .Bundle = {{{"Wood"}, {{"HC", 5}}}}};
    Profile().Shop.LoadStore("offers", {&offer, 1}, {{"Wood", offer}}, {});
    Profile().Save.SaveToStorage();
  }

  static bool IsSameKind(const Engine::Json& a, const Engine::Json& b) {
    return a.type() == b.type() || (a.is_number() && b.is_number());
  }
  // One place for each way that leads into the document, whatever the positions in its lists.
  static void FindPlaces(const Engine::Json& token, const Engine::Json::json_pointer& place, const std::string& way,
                         std::map<std::string, Engine::Json::json_pointer>& places) {
    if (!way.empty()) places.emplace(way, place);
    if (!token.is_structured()) return;
    for (const auto& [key, part] : token.items()) {
      FindPlaces(part, place / key, way + "/" + (token.is_array() ? "*" : key), places);
    }
  }
};

TEST_F(PlayedSave, HasItsKeysInTheirOrderAndIsReadBackTheSame) {
  const Engine::Json saved = Saved();
  std::vector<std::string> keys;
  for (const auto& member : saved.items()) keys.push_back(member.key());
  EXPECT_EQ(
      Engine::Join(keys, " "),
      "$id lastTrackedQuestID CollectedItemsIds WorldMapPosition FTUELevelStarted Friends ProfileImage ImageOnMap "
      "PlayerHealthPercent PlayerMaxHealth playerMaxHealthWithPerks OpenPrivateMessages CurrentChannel totalXPGained "
      "currentXP seed IsUnderage SawAgeGate m_CurrentSpecificEncounter _lastServerTime Buildings NewCraftingItemsIDs "
      "LastTimeWatchedAd LastTimeGotFreePack LastTimeSawOffer LimitedPurchaseCount TimeLimitedPurchases FactionID "
      "FactionSeasonID FactionWeight Grimoire IsFTUECompleted IsOnboardingCompleted CanAccessNews CanAccessSeason "
      "DailyPoolTimer WeeklyPoolTimer m_Stash m_Backpack Currencies EquippedWeapons EquippedGears InboxServerMessages "
      "InboxInventoryMessages IsStarterPackRedeem lostInventory Stores Store Blueprints BasePosition HomeBaseRegionID "
      "Regions Encounters Players IsBackpackTransfered CurrentWorldmap EncounterResetTime Player GachaDefault GachaBox "
      "GachaGuaranteed GachaGuaranteedReset LootTablesGuaranteed UntakenUses");

  SavedProfile read;
  const auto serializer = MakeSaveSerializer();
  serializer->Fill(saved, read);
  EXPECT_EQ(Engine::Json::diff(saved, serializer->Write(read)), Engine::Json::array());
}

// The sanitizers watch while it is loaded, played and saved. HOSTILE_ROUNDS asks for a longer search.
TEST_F(PlayedSave, WithHostileValuesNeverEndsTheGame) {
  const Engine::Json whole = Saved();
  std::map<std::string, Engine::Json::json_pointer> byWay;
  FindPlaces(whole, Engine::Json::json_pointer(), "", byWay);
  const std::vector<std::pair<std::string, Engine::Json::json_pointer>> places(byWay.begin(), byWay.end());
  const Engine::Json values = Engine::ParseJson(R"([
      null, -1, 0, 2147483647, -2147483648, 1e38, "", "Wood", "Well_5", "Game.Inventory", "Game.WeaponInstance",
      "9999-12-31T23:59:59Z", "0001-01-01T00:00:00Z", {}, [], [null], [{}], {"$ref": "1"}, {"$ref": "7"}])");

  const char* wanted = std::getenv("HOSTILE_ROUNDS");
  const int rounds = wanted ? Engine::Parse<int>(wanted).value() : 25;
  Engine::Random random(static_cast<uint64_t>(rounds));
  const auto anyOf = [&](const auto& list) -> const auto& {
    return list[static_cast<size_t>(random.Range(0, static_cast<int>(list.size())))];
  };
  for (int round = 0; round < rounds; ++round) {
    Engine::Json hostile = whole;
    std::string changes;
    for (int change = 0; change < 30; ++change) {
      const auto& [way, place] = anyOf(places);
      const Engine::Json& value = anyOf(values);
      // A value of another kind ends the reading, and with it what the other changes could show.
      if (!hostile.contains(place) || (change > 0 && !value.is_null() && !IsSameKind(hostile[place], value))) continue;
      hostile[place] = value;
      changes += way + " = " + Engine::PrintJson(value) + "\n";
    }
    if (wanted) std::cout << "Round " << round << ":\n" << changes << std::flush;
    std::filesystem::remove_all(Files().Folder() / "Data");
    Files().Write(file, Engine::PrintJson(hostile));
    Reload();
    ASSERT_TRUE(Profile().IsLoaded) << changes;
    try {
      RandomPlayer player(random.Next());
      for (int step = 0; step < 40; ++step) player.Step();
    } catch (const std::exception&) {  // in the game it ends one hook
    }
    ASSERT_TRUE(Profile().Save.SaveToStorage()) << changes;
  }
}

}  // namespace
}  // namespace Game
