/*
 * Sends draws through the game's network code to the fixture's server and checks what the callers
 * hear. One test starts from the game's own gacha code, the other feeds the client good and
 * useless answers. Each draw in the latter must end in exactly one callback.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/network/store/net_draws.h"
#include "game/profile/stock/item_stacks.h"
#include "store_fixture.h"

namespace Game {

TEST_F(BackendStore, TheBackendDrawsForTheGame) {
  LogIn();
  EXPECT_TRUE(Net().Draws.IsGacha(MetaData().Draws.GetGachaData("TravellersBag")->MetaID()));
  EXPECT_FALSE(Await(Gacha::DrawFromGachaAsync({}, "TravellersBag")).LootList.empty());
  // Loot alone would not show who drew it; the count shows that one call reached the server.
  EXPECT_EQ(server_.Count("drawFromGacha"), 1);
}

TEST_F(BackendStore, ADrawThatGivesNothingHasFailed) {
  LogIn();
  std::vector<std::string> heard;
  const auto onResult = [&](const auto& results) {
    heard.push_back(results[0].Item + Engine::ToText(results[0].Quantity));
  };
  const auto onError = [&](const Backend::Error&) { heard.push_back("failed"); };
  Net().Draws.DrawFromGacha("Plank", onResult, onError, -1, -1);
  // Nothing has settled yet, so the refusal must come from within the call.
  EXPECT_EQ(heard.size(), 1u);
  // One good answer, then an empty list, broken JSON and an entry that is no object.
  for (const char* response : {R"([{"Item": "Wood", "Quantity": 5}])", "[]", "[{", "[7]"}) {
    server_.AnswerWith("drawFromLootTableGroup", {.Result = {{"response", response}}});
    Net().Draws.DrawFromLootTableGroup("Any", onResult, onError);
    Settle();
  }
  EXPECT_EQ(Engine::Join(heard, " "), "failed Wood5 failed failed failed");
}

}  // namespace Game
