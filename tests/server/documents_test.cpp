/*
 * Holds the documents that ship with the game against its tables, texts and pictures, and against
 * the server that reads them. The fixture reads the documents once and starts a server with one
 * player. Some tests look at the parsed Documents, others ask the server as the game would and
 * read the answers with the game's own types. The last two put an in-process link in place and
 * step frames until the answers have come.
 */
#include "engine/json/serializer.h"
#include "engine/scene/frame_loop.h"
#include "game/data/available_items.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/news_event.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/items/item_data.h"
#include "game/data/records/quests/leaderboard_data.h"
#include "game/data/records/quests/season_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/gacha/gacha_kinds.h"
#include "game/items/loot/reward_context.h"
#include "server/draws/draws.h"
#include "server/host/in_process_link.h"
#include "test_database.h"

namespace Server {
namespace {

using Engine::Json;

class ShippedDocuments : public testing::Test {
 protected:
  // The members are built before this body runs, in the order of their declaration: player needs
  // the server above it.
  ShippedDocuments() { LoadTablesForDraws({}); }
  template <class Document>
  Document Fetch(const char* function) {
    // Takes the first element of the answer's Data list, so the function has to answer with at
    // least one.
    return Engine::Serializer().Read<Document>(player.Call(function).Result["response"]["Data"].front());
  }

  DocumentFiles files = DocumentFiles::Read(Engine::Assets::Folder());
  TestServer server;
  TestPlayer player{server, "a"};
};

TEST_F(ShippedDocuments, NameWhatTheTablesAndTextsHave) {
  const Documents documents(files);
  const Json texts = Engine::ParseJson(*Engine::Assets::Text("texts/EN"));
  for (const auto& [id, item] : documents.Shop.Catalogue()) {
    // Checked both ways: a consumable that is neither bundle nor container must be in the game's
    // tables, and anything else must not be found there.
    const bool isThing = !item.Bundle && !item.Container && item.IsConsumable;
    EXPECT_EQ(Game::MetaData().Items.GetBundleItemData(id, 1) != nullptr, isThing) << id;
    for (const std::string& key : {item.DisplayName, item.Description}) {
      EXPECT_TRUE(key.empty() || texts.contains(key)) << key;
    }
    Game::StoreData offer;
    offer.SetCustomData(item.CustomData);
    // An offer without a timer has to be on sale in 2100 still, so none can end without showing
    // it.
    EXPECT_TRUE(offer.HasTimer() || offer.IsAvailable(Engine::DateOf(2100, 1, 1))) << id;
  }
  for (const Game::StoreInfoData* section : Game::GetAvailableStores()) {
    EXPECT_FALSE(player.Ask(Backend::GetStoreItems{section->ID()}).empty());
  }
  for (const auto& faction : documents.Seasons.at(0).Factions)
    EXPECT_TRUE(Game::MetaData().WorldMap.GetFaction(faction.Id));
  const std::string characters = *Engine::Assets::Named("tables", "CharacterData");
  for (const std::string& kind : documents.Leaderboards.at(0).Counts) {
    // With its quotes around it, a kind isn't found in a longer name: "Wolf" doesn't match
    // "WolfPack".
    EXPECT_NE(characters.find('"' + kind + '"'), characters.npos);
  }
}

TEST_F(ShippedDocuments, NameOnlyPicturesThatArePublished) {
  for (const auto& [name, document] : files.ByName) {
    // Flattening turns the document into one level of paths and leaves, so a picture is found
    // however deep it is nested.
    const Json leaves = document.flatten();
    for (const Json& leaf : leaves) {
      const std::string text = leaf.is_string() ? leaf.get<std::string>() : "";
      EXPECT_TRUE(!text.ends_with(".png") || files.Published.contains(text)) << name << ": " << text;
    }
  }
}

TEST_F(ShippedDocuments, AreReadByTheGameAndNeverRunOut) {
  // The second is the last hour of February in a year without a leap day; the third lies in a leap
  // year, as 2400 can be divided by 400.
  for (const Engine::DateTime now :
       {Engine::DateOf(2024, 1, 1), Engine::DateOf(2029, 2, 28, 23), Engine::DateOf(2400, 6, 6)}) {
    Engine::DeviceClock::Replace(now);
    // Fetch uses this member too, so the checks further down also ask as the new player, made
    // after the clock was moved.
    player = TestPlayer(server, "a");
    for (const Backend::StoreItem& item : player.Ask(Backend::GetStoreItems{Shop::allOffers})) {
      Game::StoreData offer;
      offer.SetCustomData(item.CustomData);
      int daysOnSale = 0;
      // Days 0 to 27 hold each weekday four times, so an offer for a single day in four weeks
      // still counts.
      for (int day = 0; day < 28; ++day) daysOnSale += offer.IsAvailable(now + std::chrono::days(day));
      EXPECT_GT(daysOnSale, 0) << item.ItemId;
    }
    const Json seasons = player.Call("getSeasonData").Result["response"]["Data"].front()["Seasons"];
    EXPECT_TRUE(Engine::Serializer().Read<Game::SeasonData>(seasons.at(0)).IsOngoing(now));
    EXPECT_TRUE(Fetch<Game::RemoteLeaderboardData>("fetchLeaderboardData").Leaderboards.at(0).IsActive(now));
    const Json news = player.Call("fetchNews").Result["response"]["Data"].front()["News"];
    for (const Json& entry : news) {  // some come round once in four weeks
      // An entry without an end counts as lasting until the year 9000.
      const Engine::DateTime end = *Engine::ParseDate(entry.value("To", "9000-01-01T00:00:00Z"));
      // At 2024-01-01, an end on 2023-12-05 passes, as 28 days later is January 2nd; midnight of
      // 2023-12-04 fails, as that gives just the present moment.
      EXPECT_GT(end + std::chrono::days(28), now);
    }
    // The game's type must keep every entry of the raw answer; one that it passed over would make
    // the sizes differ.
    EXPECT_EQ(Fetch<Game::RemoteNewsData>("fetchNews").News.size(), news.size());
  }
}

TEST_F(ShippedDocuments, ABrokenOneIsRefusedWithFileAndPlace) {
  // Each row names a document, the place in it, the value put there and a part of the message. The
  // part may stand anywhere in the message, so some rows leave out the file or the end.
  for (const auto& [document, place, value, error] :
       std::initializer_list<std::tuple<const char*, const char*, Json, const char*>>{
           {"catalogue", "/Items/1/ItemId", "Wood", "server/catalogue.json: Items[1].ItemId: Wood is there twice"},
           {"catalogue", "/Items/0/Bundle/Gold", 1, "Items[0].Bundle.Gold: this is neither"},
           {"catalogue", "/Items/0/Prices/HC", -1, "Items[0].Prices.HC: a whole number"},
           {"catalogue", "/Items/0/CustomData/EnablePeriods", 5, "Items[0].CustomData.EnablePeriods: a list"},
           {"stores", "/BoxStore/1", "Wood", "server/stores.json: BoxStore[1]: Wood has no price"},
           {"seasons", "/Seasons/0/RepeatEveryDays", 3, "Seasons[0].RepeatEveryDays: a round must"},
           {"seasons", "/Seasons/0/Factions/1/Rewards/2/RewardBundle", "OfferRoad",
            "Factions[1].Rewards[2].RewardBundle: "},
           {"leaderboards", "/Leaderboards/0/From", "soon", "Leaderboards[0].From: a date"},
           {"news", "/News", 5, "server/news.json: News: a list"},
           {"configuration", "/backendAppID", nullptr, "server/configuration.json: backendAppID: a text"}}) {
    // A fresh copy for each row, so that one fault can't hide behind that of the row before.
    DocumentFiles broken = files;
    broken.ByName[document][Json::json_pointer(place)] = value;
    try {
      const Documents documents(broken);
      ADD_FAILURE() << place;
    } catch (const Engine::JsonError& refusal) {
      EXPECT_NE(std::string(refusal.what()).find(error), std::string::npos) << refusal.what();
    }
  }
}

TEST_F(ShippedDocuments, DrawsRememberEachPlayerAndLeaveTheGamesOwnAlone) {
  // Written out as JSON, the memory can be compared by value before and after the draws.
  const auto ownMemory = [] { return Engine::Serializer().Write(Game::RewardContext().Gachas()); };
  const Json before = ownMemory();
  const DrawRequest box{.Source = "HuntersChest", .MustBeGacha = true, .PlayerLevel = 5};
  const std::string first = Draw(box)->Memory;
  DrawRequest again = box;
  // The second draw is handed what the first gave back. Its memory has to be longer, which shows
  // that the draw went on from there instead of beginning anew.
  again.Memory = first;
  EXPECT_GT(Draw(again)->Memory.size(), first.size());
  EXPECT_EQ(ownMemory(), before);

  const Json drawn = player.Call("drawFromLootTableGroup", {{"tableId", "TreeLoot"}}).Result["response"];
  EXPECT_EQ(drawn.at(0)["Item"], "Wood");
  // The same name works as a loot table group just above, but asked for as a gacha it has to end
  // in a script error.
  EXPECT_TRUE(
      player.Call("drawFromGacha", {{"gachaId", "TreeLoot"}, {"playerLevel", -1}, {"encounterLevel", -1}}).ScriptError);
}

TEST_F(ShippedDocuments, AServerWithThreadsDrawsInAFrameAndKeepsTheOrder) {
  Engine::SetServerLink(std::make_shared<InProcessLink>(std::make_shared<GameServer>(files, StorageSettings{})));
  Engine::BackendClient client;
  client.SetTitle(TestServer::gameTitle);
  std::vector<Json> results;
  // FAIL only returns from this lambda, not from the test. The waiting loop therefore looks at
  // HasFailure, or it would wait for answers that no longer come.
  const auto fail = [](const Backend::Error& error) { FAIL() << error.Report(); };
  client.Send(
      Backend::LoginWithCustomId{"a"},
      [&](const Backend::Login&) {
        const Json gacha{{"gachaId", "TravellersBag"}, {"playerLevel", -1}, {"encounterLevel", -1}};
        // Both are sent without waiting in between, and results grows in the order of arrival.
        // Index 0 is the draw's answer only if the server keeps the order of the requests.
        for (const char* function : {"drawFromGacha", "getABSegment"}) {
          client.Send(
              Backend::ExecuteCloudFunction{function, gacha},
              [&](const auto& answer) { results.push_back(answer.Result); }, fail);
        }
      },
      fail);
  while (results.size() < 2 && !HasFailure()) Engine::FrameLoop::Step(1e-6);
  EXPECT_FALSE(results.at(0)["response"].empty());
  EXPECT_TRUE(results.at(1).contains("abGroup"));
}

// Seven clients log in as the same account and each opens the chest once. Sending starts when all
// are logged in, so the draws can overlap on the server. If two of them read the same memory and
// drew the same thing, the set would end with six entries instead of seven.
TEST_F(ShippedDocuments, ABoxGivesNothingTwiceAlsoWhenItIsOpenedOnSeveralLines) {
  Engine::SetServerLink(std::make_shared<InProcessLink>(std::make_shared<GameServer>(files, StorageSettings{})));
  constexpr size_t thingsInChest = 7;
  std::vector<Engine::BackendClient> lines(thingsInChest);
  size_t loggedIn = 0, answered = 0;
  std::set<std::string> things;
  const auto fail = [](const Backend::Error& error) { FAIL() << error.Report(); };
  for (Engine::BackendClient& line : lines) {
    line.SetTitle(TestServer::gameTitle);
    line.Send(Backend::LoginWithCustomId{"a"}, [&](const Backend::Login&) { ++loggedIn; }, fail);
  }
  while (loggedIn < lines.size() && !HasFailure()) Engine::FrameLoop::Step(1e-6);
  const Json chest{{"gachaId", "HuntersChest"}, {"playerLevel", 5}, {"encounterLevel", 1}};
  for (Engine::BackendClient& line : lines) {
    const auto note = [&](const Backend::FunctionResult& answer) {
      // The set drops repeated names, while answered counts every answer; the loop below waits for
      // the count, so a repeated thing shows as a failure and not as endless waiting.
      things.insert(answer.Result["response"].at(0)["Item"]);
      ++answered;
    };
    line.Send(Backend::ExecuteCloudFunction{"drawFromGacha", chest}, note, fail);
  }
  while (answered < lines.size() && !HasFailure()) Engine::FrameLoop::Step(1e-6);
  EXPECT_EQ(things.size(), thingsInChest);
}

}  // namespace
}  // namespace Server
