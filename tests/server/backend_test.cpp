/*
 * Puts requests and cloud functions to servers as players would, and checks what is granted,
 * refused and stored. Each test runs once per database, and GetParam names the one in use. Ask
 * returns the answer of a request and RefusalOf its error code, None if it went through, while
 * Call reports the failure of a cloud function in ScriptError. Servers that one test starts share
 * a database, and OpenDatabase reads or changes the tables beneath them.
 */
#include "caller.h"
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "full_disk.h"
#include "server/storage/tables.h"
#include "test_database.h"

namespace Server {
namespace {

using namespace Backend;
using Engine::Json;

class BackendTest : public OnBothDatabases {
 protected:
  // Writes each stack as its id and remaining uses, such as "Wood 100", or as the bare id where no
  // uses are counted.
  static std::vector<std::string> ItemsOf(TestPlayer& player) {
    std::vector<std::string> items;
    for (const ItemInstance& item : player.Ask(GetUserInventory{}).Items) {
      items.push_back(item.ItemId + (item.RemainingUses ? " " + std::to_string(*item.RemainingUses) : ""));
    }
    return items;
  }
  using Lines = std::vector<std::string>;
};
RUN_ON_BOTH_DATABASES(BackendTest);

TEST_P(BackendTest, KnowsADeviceAgainWithoutKeepingItsSecrets) {
  const auto server = StartServer();
  TestPlayer ann(server, "ann's device"), bob(server, "bob's device");
  EXPECT_EQ(TestPlayer(StartServer(), "ann's device").Id(), ann.Id());
  EXPECT_NE(ann.Id(), bob.Id());
  EXPECT_EQ(RefusalOf(ann, LoginWithCustomId{"new", false}), ErrorCode::AccountNotFound);

  const std::string ticket = ann.Ask(LoginWithCustomId{"ann's device"}).Ticket;
  const auto database = OpenDatabase();
  // The join brings up accounts with their tickets, and no column may hold the ticket or the
  // device's name as the client knows them.
  for (const Row& row : database->Run("SELECT * FROM accounts JOIN tickets ON player = id")) {
    for (const std::string& column : row.Columns) EXPECT_TRUE(column != ticket && column != "ann's device");
  }
}

TEST_P(BackendTest, AFullDiskEndsNoGameAndNothingIsLostOnceThereIsRoom) {
  if (GetParam() != "Sqlite") return;
  storage.OutlastsDisk = true;
  const auto inFile = [this] { return OpenDatabase()->Number("SELECT amount FROM balances WHERE currency = 'HC'"); };
  auto server = StartServer();
  auto ann = std::make_unique<TestPlayer>(server, "ann");
  ann->SetBalance("HC", 7);
  // In the first round the disk fills up under a running server: 7 becomes 8 for the player, the
  // file keeps 7, and once there is room the next request finds 8 in both. In the second the
  // server starts on the full disk: 8 becomes 9, the file keeps 8, and the 9 is written when the
  // server ends.
  for (const bool startsOnFullDisk : {false, true}) {
    {
      const FullDisk disk;
      if (startsOnFullDisk) {
        server = StartServer();
        ann = std::make_unique<TestPlayer>(server, "ann");
      }
      ann->SetBalance("HC", ann->Balance("HC") + 1);
    }
    const int64_t balance = startsOnFullDisk ? 9 : 8;
    EXPECT_EQ(inFile(), balance - 1);
    if (startsOnFullDisk) {
      ann.reset();
      server.reset();
    } else {
      EXPECT_EQ(ann->Balance("HC"), balance);
    }
    EXPECT_EQ(inFile(), balance);
  }
}

TEST_P(BackendTest, ADatabaseThatCantBeReadIsNotReplaced) {
  if (GetParam() != "Sqlite") return;
  storage.OutlastsDisk = true;
  Engine::DataFiles().Write(databaseFile, "what somebody may yet restore");
  // Ann still plays, with the 100 HC of a new player. The server is a temporary of this statement,
  // so the next line would also notice a write at its end.
  EXPECT_EQ(TestPlayer(StartServer(), "ann").Balance("HC"), 100);
  EXPECT_EQ(Engine::DataFiles().Read(databaseFile), "what somebody may yet restore");
}

TEST_P(BackendTest, NamesAreUniqueAndFoundWhateverTheirCase) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b");
  EXPECT_EQ(ann.Ask(SetDisplayName{" Zoë'; -- "}), "Zoë'; --");
  EXPECT_EQ(RefusalOf(ann, SetDisplayName{"ZOë'; --"}), ErrorCode::None);
  EXPECT_EQ(RefusalOf(bob, SetDisplayName{"zoë'; --"}), ErrorCode::NameNotAvailable);
  EXPECT_EQ(RefusalOf(bob, SetDisplayName{"two\nlines"}), ErrorCode::InvalidRequest);
  EXPECT_EQ(bob.Ask(GetAccountInfo{.DisplayName = "zoë'; --"}).PlayerId, ann.Id());
  EXPECT_EQ(bob.Ask(GetAccountInfo{.PlayerId = Engine::ToLower(ann.Id())}).PlayerId, ann.Id());
  EXPECT_EQ(RefusalOf(bob, GetAccountInfo{}), ErrorCode::AccountNotFound);
  bob.Ask(AddFriend{ann.Id()});
  EXPECT_EQ(bob.Ask(GetFriends{}).at(0).DisplayName, "ZOë'; --");
}

TEST_P(BackendTest, NobodyTakesANameThatPeopleTakeForAnothers) {
  const auto server = StartServer();
  TestPlayer ivo(server, "a"), stranger(server, "b");
  ivo.Ask(SetDisplayName{"Ivo Maren"});
  // Empty names, and names with something a reader can't see or tell from a blank, such as a
  // zero-width space, a reversal of the writing direction or a private-use character.
  for (const char* unseen : {"", " ", "Ivo\u200BMaren", "Ivo\u00A0Maren", "Ivo \u202EMaren", "Ivo Maren\u2028",
                             "\u3164", "\u2800", "\uFFFC", "\u00AD", "Ivo \uE001"}) {
    EXPECT_EQ(RefusalOf(stranger, SetDisplayName{unseen}), ErrorCode::InvalidRequest) << unseen;
  }
  // Imitations by case, by l or 1 for I, by Cyrillic letters among Latin ones, by rn for m, and by
  // added symbols. U+2800 and U+FFFC alone make an invalid name, but beside letters they don't
  // count, so the rest is found to be taken. SYSTEM and a player's id are refused in the same way.
  for (const std::string& alike : std::initializer_list<std::string>{
           "IVO MAREN", "lvo Maren", "1vo Marеn", "Ivo Mаren", "Ivo  Maren", "Ｉvo rnaren", "Ⓘvo Maren",
           "Ivo\uFFFC Maren", "Ivo Maren\u2800", "★ Ivo Maren ★", "Ivo Maren\U0001D159", "SYSTEM", ivo.Id()}) {
    EXPECT_EQ(RefusalOf(stranger, SetDisplayName{alike}), ErrorCode::NameNotAvailable) << alike;
  }
  for (const char* other : {"Ivo Marin", "Иво", "Zoë", "Zoe"}) {
    EXPECT_EQ(RefusalOf(stranger, SetDisplayName{other}), ErrorCode::None) << other;
  }
  // As in a database from when symbols still counted.
  OpenDatabase()->Run("UPDATE accounts SET look = '★' || look");
  // Runs the third table step again over the altered rows. It has to rebuild the look without the
  // star, or the new server would not recognise "lvo Maren" as taken.
  for (const Sql& change : TableSteps()[2]) OpenDatabase()->Run(change);
  TestPlayer again(StartServer(), "b");
  EXPECT_EQ(RefusalOf(again, SetDisplayName{"lvo Maren"}), ErrorCode::NameNotAvailable);
}

TEST_P(BackendTest, PrivateRecordsGoOnlyToTheirOwner) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b");
  EXPECT_EQ(bob.Ask(GetUserData{ann.Id()}), std::nullopt);
  ann.Ask(SetDisplayName{"Ann"});
  ann.Ask(UpdateUserData{{{"Trades", ""}, {"Name", "Bob"}, {"Stash", "open"}}, Permission::Public});
  ann.Ask(UpdateUserData{{{"Stash", "[1]"}}, Permission::Private});
  // Others get the display name under Name, not the "Bob" of Ann's own record, which only she
  // reads back. Stash is missing because the later write made it private.
  const Texts open{{"Name", "Ann"}, {"Trades", ""}};
  EXPECT_EQ(bob.Ask(GetUserData{ann.Id()}), open);
  EXPECT_EQ(bob.Ask(GetPlayerCombinedInfo{ann.Id()}).UserData, open);
  EXPECT_EQ(ann.Ask(GetUserData{ann.Id()}), (Texts{{"Name", "Bob"}, {"Stash", "[1]"}, {"Trades", ""}}));

  // The second record has 4 << 20, or 4194304, characters and sinks the whole request, so Name
  // must not be stored either.
  EXPECT_EQ(RefusalOf(ann, UpdateUserData{{{"Name", "Other"}, {"Large", std::string(4 << 20, 'x')}}}),
            ErrorCode::LimitExceeded);
  const std::string tooLong(longestPublicRecord + 1, 'x');
  EXPECT_EQ(RefusalOf(ann, UpdateUserData{{{"Base", tooLong}}, Permission::Public}), ErrorCode::LimitExceeded);
  EXPECT_EQ(bob.Ask(GetUserData{ann.Id()}), open) << "nothing of a refused request stays";
}

TEST_P(BackendTest, APurchaseMovesPriceAndGoodsTogetherAndOnce) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b");
  // PaidOrder leaves the order paid but unconfirmed. The balance is still 100 afterwards, since
  // the price is taken on confirmation: 25 HC for OfferBuilder, which leaves 75, too little for
  // the second order.
  const ConfirmPurchase order = PaidOrder(ann, "OfferBuilder"), tooMuch = PaidOrder(ann, "OfferFoodBarrel");
  EXPECT_EQ(ann.Balance("HC"), 100);
  EXPECT_EQ(RefusalOf(bob, order), ErrorCode::NotFound);
  const std::vector<ItemInstance> granted = ann.Ask(order);
  EXPECT_EQ(ann.Ask(order).at(1).ItemInstanceId, granted.at(1).ItemInstanceId) << "asked again, it only answers";
  EXPECT_EQ(RefusalOf(ann, tooMuch), ErrorCode::InsufficientFunds);
  EXPECT_EQ(ann.Balance("HC"), 75);
  EXPECT_EQ(ann.Balance("SC"), 0);
  EXPECT_EQ(ItemsOf(ann), (Lines{"OfferBuilder 1", "Wood 100", "Stone 80", "Plank 30"}));
  // The bundle lists its contents unit by unit: 100 Wood, 80 Stone and 30 Plank make 210 entries.
  EXPECT_EQ(granted[0].BundleContents.size(), 210u);
  EXPECT_EQ(granted[1].BundleParent, granted[0].ItemInstanceId);

  EXPECT_EQ(RefusalOf(bob, ConsumeItem{granted[1].ItemInstanceId, 1}), ErrorCode::NotFound);
  EXPECT_EQ(RefusalOf(ann, ConsumeItem{granted[1].ItemInstanceId, 101}), ErrorCode::NotFound);
  EXPECT_EQ(RefusalOf(ann, ConsumeItem{granted[1].ItemInstanceId, -1}), ErrorCode::InvalidRequest);
  ann.Ask(ConsumeItem{granted[1].ItemInstanceId, 100});
  // The repeated answer contains only items that still exist: the Wood was used up and its stack
  // is gone, hence one fewer.
  EXPECT_EQ(ann.Ask(order).size(), granted.size() - 1);
  ann.Ask(ConsumeItem{granted[2].ItemInstanceId, 30});
  ann.Ask(PaidOrder(ann, "OfferFoodBasket"));
  EXPECT_EQ(ItemsOf(ann), (Lines{"OfferBuilder 1", "Stone 50", "Plank 30", "OfferFoodBasket 1"}));
  EXPECT_EQ(ann.Balance("SC"), 110);
}

TEST_P(BackendTest, RefusesOrdersThatAreNoGood) {
  TestPlayer ann(StartServer(), "a");
  // An order needs an item, a count that is neither negative nor huge, and goods that the named
  // store sells. RewardWatch1 is in the rewards but refused until its milestone has been claimed,
  // as WhatRacesHappensOnce does.
  for (const auto& [order, refusal] : std::initializer_list<std::pair<StartPurchase, ErrorCode>>{
           {{"store", {}}, ErrorCode::InvalidRequest},
           {{"store", {{"OfferBuilder", -1}}}, ErrorCode::InvalidRequest},
           {{"store", {{"OfferBuilder", INT32_MAX}}}, ErrorCode::InvalidRequest},
           {{"store", {{"Wood"}}}, ErrorCode::NotFound},
           {{"store", {{"RewardWatch1"}}}, ErrorCode::NotFound},
           {{"rewards", {{"RewardWatch1"}}}, ErrorCode::NotAllowed}}) {
    EXPECT_EQ(RefusalOf(ann, order), refusal);
  }
  // Five at 25 HC come to 125, more than the 100 of a new player. That shows on paying, not on
  // opening the order, and an unpaid order can't be confirmed.
  const auto order = ann.Ask(StartPurchase{"store", {{"OfferBuilder", 5}}});
  EXPECT_EQ(RefusalOf(ann, ConfirmPurchase{order.OrderId}), ErrorCode::NotFound);
  EXPECT_EQ(RefusalOf(ann, PayForPurchase{order.OrderId, "DC", "Wallet"}), ErrorCode::InvalidRequest);
  EXPECT_EQ(RefusalOf(ann, PayForPurchase{order.OrderId, "HC", "Wallet"}), ErrorCode::InsufficientFunds);
}

TEST_P(BackendTest, CurrenciesStayWithinTheirBounds) {
  TestPlayer ann(StartServer(), "a");
  const auto report = [&](const char* function, Json amount, const char* currency = "HC") {
    return !ann.Call(function, {{"Currency", currency}, {"Amount", amount}}).ScriptError;
  };
  EXPECT_TRUE(report("spendCurrency", 30));
  // After spending 30 there are 70 left, so 71 is one too many. The others are no amount at all:
  // negative, text, a fraction, and 2^63, which is one more than a signed 64-bit integer holds.
  for (const Json& amount : {Json(71), Json(-1), Json("1"), Json(1.5), Json(1ull << 63)}) {
    EXPECT_FALSE(report("spendCurrency", amount));
  }
  EXPECT_FALSE(report("accumulateCurrency", 1, "XX"));
  EXPECT_FALSE(report("resetCurrency", 5000));
  EXPECT_EQ(ann.Balance("HC"), 70);
  // 70 plus INT32_MAX would overflow 32 bits; the call succeeds and the balance stops at the
  // maximum.
  EXPECT_TRUE(report("accumulateCurrency", INT32_MAX));
  EXPECT_EQ(ann.Balance("HC"), INT32_MAX);
  EXPECT_TRUE(report("resetCurrency", 100));
  EXPECT_EQ(ann.Balance("HC"), 100);
}

TEST_P(BackendTest, OnePlayerCanNeitherFillTheDatabaseNorTakeFromASharedScore) {
  TestPlayer ann(StartServer(), "a");
  const auto database = OpenDatabase();
  const auto report = [&](const char* statistic, int value) {
    return !ann.Call("updateLeaderboard", {{"LeaderBoard", statistic}, {"Value", value}}).ScriptError;
  };
  EXPECT_TRUE(report("Thornback", 1));
  EXPECT_FALSE(report("Thornback", -1));
  EXPECT_FALSE(report("Another", 1));

  // Fills the inventory with 3000 stacks of one Wood each. The recursive query counts n from 1 to
  // 3000, which serves as id and place.
  database->Run(R"(WITH RECURSIVE counted(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM counted WHERE n < 3000)
                   INSERT INTO items SELECT CAST(n AS TEXT), $1, n, 'Wood', 1, 1, '', 0, 0 FROM counted)",
                ann.Id());
  database->Run(
      "INSERT INTO orders SELECT id, player, '', '', '', 'done', '', place, '' FROM items WHERE place <= 200");
  EXPECT_TRUE(ann.Call("createItem", {{"catalogID", "Wood"}, {"quantity", 1}}).ScriptError);
  // The order can still be opened and paid, and it is the confirmation that finds no room for the
  // goods. The count below stays at 200 although an order was added.
  EXPECT_EQ(RefusalOf(ann, PaidOrder(ann, "OfferBuilder")), ErrorCode::LimitExceeded);
  EXPECT_EQ(database->Number("SELECT COUNT(*) FROM orders"), 200);
}

TEST_P(BackendTest, AnAddressHasNewPlayersOnlySoFast) {
  const auto server = StartServer();
  Caller friends(server, "203.0.113.1");
  for (const char* name : {"Ann", "Bob", "Cat", "Dan"}) EXPECT_EQ(friends.LogIn(name), ErrorCode::None);
  int made = 0;
  // Of 200 unknown devices at one address 40 get an account. The limit counts new players by
  // address, so known ones still come in, and so does a newcomer at the friends' address.
  for (int device = 0; device < 200; ++device) {
    made += Caller(server, "203.0.113.2").LogIn(std::to_string(device)) == ErrorCode::None;
  }
  EXPECT_EQ(made, 40);
  EXPECT_EQ(Caller(server, "203.0.113.2").LogIn("0"), ErrorCode::None) << "who is known comes in";
  EXPECT_EQ(friends.LogIn("Eve"), ErrorCode::None);
  Engine::FrameLoop::Step(61);
  EXPECT_EQ(Caller(server, "203.0.113.2").LogIn("new"), ErrorCode::None);
}

TEST_P(BackendTest, FunctionsForTestersNeedCheats) {
  const Json arguments{{"ItemIds", {"Wood"}}, {"Levels", {2}}, {"Statistic", "Tollman"}, {"Value", 9}};
  // The first round expects each function to fail, the second, with cheats allowed before its
  // server starts, each to succeed.
  for (const bool isAllowed : {false, true}) {
    if (isAllowed) documents.AllowCheats();
    TestPlayer ann(StartServer(), "a");
    for (const char* function : {"craftItem", "resetSeason", "resetStatistic", "test_revokeInventoryItem"}) {
      EXPECT_EQ(!ann.Call(function, arguments).ScriptError, isAllowed) << function;
    }
  }
}

TEST_P(BackendTest, ATradeShowsWhatItsOwnerHasGivenUp) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b");
  EXPECT_TRUE(ann.Call("createItem", {{"catalogID", "BattlePass"}, {"quantity", 1}}).ScriptError);
  const std::string item = ann.Call("createItem", {{"catalogID", "Billhook_03"}, {"quantity", 1}})
                               .Result["ItemGrantResults"][0]["ItemInstanceId"];
  EXPECT_TRUE(bob.Call("ModifyItemUses", {{"ItemInstanceID", item}, {"UsesToAdd", 1}}).ScriptError);
  EXPECT_EQ(ann.Call("ModifyItemUses", {{"ItemInstanceID", item}, {"UsesToAdd", 1}}).Result["RemainingUses"], 2);
  ann.Call("upgradeWeaponInstance", {{"ItemInstanceID", item}, {"Level", 4}});
  EXPECT_EQ(ann.Ask(GetUserInventory{}).Items.at(0).CustomData, (Texts{{"Level", "4"}}));
  EXPECT_EQ(RefusalOf(bob, OpenTrade{{item}}), ErrorCode::NotFound);
  const std::string trade = ann.Ask(OpenTrade{{item}}).TradeId;
  // Opening the trade takes the item out of the inventory at once; from then on it is listed in
  // the trade, which is found under the id of the player who opened it.
  EXPECT_EQ(ItemsOf(ann), Lines());
  EXPECT_EQ(ann.Ask(GetPlayerTrades{}).Opened.at(0).OfferedInstanceIds, Lines{item});
  EXPECT_EQ(bob.Ask(GetTradeStatus{trade, ann.Id()}).OfferedCatalogItemIds, Lines{"Billhook_03"});
  EXPECT_EQ(RefusalOf(bob, GetTradeStatus{trade, bob.Id()}), ErrorCode::NotFound);
}

TEST_P(BackendTest, AGroupIsChangedOnlyByWhoMay) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b"), cat(server, "c");
  const std::string group = ann.Ask(CreateGroup{"Group"}).Key.Id;
  const auto may = [&](TestPlayer& who, const char* function, const TestPlayer& whom) {
    return !who.Call(function, {{"GroupId", group}, {"MemberId", whom.Id()}}).ScriptError;
  };
  EXPECT_FALSE(may(ann, "addGroupMember", bob));
  // A consent counts for the group it names: Bob's to Ann's other group doesn't open this one.
  bob.Ask(ConsentToGroup{ann.Ask(CreateGroup{"Another"}).Key.Id});
  EXPECT_FALSE(may(ann, "addGroupMember", bob));
  for (TestPlayer* willing : {&bob, &cat}) willing->Ask(ConsentToGroup{group});
  EXPECT_FALSE(may(bob, "addGroupMember", bob));
  EXPECT_EQ(RefusalOf(bob, ListGroupMembers{group}), ErrorCode::NotAllowed);
  EXPECT_TRUE(may(ann, "addGroupMember", bob));
  EXPECT_FALSE(may(ann, "addGroupMember", bob));
  // Ordinary members may add others but not remove them or delete the group.
  EXPECT_TRUE(may(bob, "addGroupMember", cat));
  EXPECT_FALSE(may(bob, "removeGroupMember", cat));
  EXPECT_FALSE(may(bob, "removeAllGroupMembers", cat));
  EXPECT_EQ(RefusalOf(bob, DeleteGroup{group}), ErrorCode::NotAllowed);

  // When Ann, who founded the group, leaves, Bob moves up to the admins, so he may now do what was
  // refused to him above.
  EXPECT_TRUE(may(ann, "removeGroupMember", ann));
  const std::vector<GroupRole> roles = cat.Ask(ListGroupMembers{group});
  EXPECT_EQ(roles.at(0).RoleId, "admins");
  EXPECT_EQ(roles.at(0).Members.at(0).Lineage.Find(masterPlayerEntity)->Id, bob.Id());
  EXPECT_TRUE(may(bob, "removeAllGroupMembers", cat));
  EXPECT_FALSE(may(bob, "addGroupMember", cat)) << "a consent counts once";
  EXPECT_TRUE(cat.Ask(ListMemberships{}).empty());
  EXPECT_EQ(bob.Ask(ListGroupMembers{group}).size(), 1u);
  bob.Ask(DeleteGroup{group});
  EXPECT_TRUE(bob.Ask(ListMemberships{}).empty());
}

TEST_P(BackendTest, NobodyConsentsToAGroupThatCantTakeHim) {
  const auto server = StartServer();
  TestPlayer ann(server, "a");
  const std::string group = ann.Ask(CreateGroup{"Group"}).Key.Id;
  const auto join = [&](const char* device) {
    TestPlayer player(server, device);
    const ErrorCode refusal = RefusalOf(player, ConsentToGroup{group});
    ann.Call("addGroupMember", {{"GroupId", group}, {"MemberId", player.Id()}});
    return refusal;
  };
  // With Ann, four more make five, the most a group takes, so the next one is refused at the
  // consent already.
  for (const char* friendly : {"b", "c", "d", "e"}) EXPECT_EQ(join(friendly), ErrorCode::None);
  EXPECT_EQ(join("too many"), ErrorCode::LimitExceeded);
  ann.Ask(DeleteGroup{group});
  EXPECT_EQ(join("too late"), ErrorCode::NotFound);
}

TEST_P(BackendTest, WhoSaysYesAndStaysAwayKeepsNoPlaceFromWhoIsInNoGroup) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), idler(server, "idler"), bob(server, "b");
  const std::string group = ann.Ask(CreateGroup{"Group"}).Key.Id;
  for (const char* member : {"c", "d", "e"}) {
    TestPlayer player(server, member);
    player.Ask(ConsentToGroup{group});
    ann.Call("addGroupMember", {{"GroupId", group}, {"MemberId", player.Id()}});
  }
  // Ann and three members leave one place. The idler's consent doesn't reserve it against Bob: he
  // may consent as well, and he gets it.
  idler.Ask(ConsentToGroup{group});
  EXPECT_EQ(RefusalOf(bob, ConsentToGroup{group}), ErrorCode::None);
  EXPECT_FALSE(ann.Call("addGroupMember", {{"GroupId", group}, {"MemberId", bob.Id()}}).ScriptError);
}

TEST_P(BackendTest, WhoFoundsAGroupNoLongerWaitsForAnother) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b");
  const std::string group = ann.Ask(CreateGroup{"Hers"}).Key.Id;
  bob.Ask(ConsentToGroup{group});
  // Founding a group ends his consent to Ann's, so she can't draw him into a second one.
  bob.Ask(CreateGroup{"His"});
  EXPECT_TRUE(ann.Call("addGroupMember", {{"GroupId", group}, {"MemberId", bob.Id()}}).ScriptError);
  EXPECT_EQ(bob.Ask(ListMemberships{}).size(), 1u);
}

TEST_P(BackendTest, OfTwoWhoInviteEachOtherOneGivesUpHisGroup) {
  const std::shared_ptr<GameServer> servers[] = {StartServer(/*hasThreads=*/true), StartServer(true)};
  TestPlayer ann(servers[0], "a"), bob(servers[1], "b");
  TestPlayer* players[] = {&ann, &bob};
  // Which of the two comes first is up to the threads, so the race is run ten times, and each time
  // exactly one consent must go through.
  for (int round = 0; round < 10; ++round) {
    const std::string groups[] = {ann.Ask(CreateGroup{"Hers"}).Key.Id, bob.Ask(CreateGroup{"His"}).Key.Id};
    std::array<ErrorCode, 2> answers{};
    EXPECT_EQ(SuccessesAtOnce(2,
                              [&](size_t i) {
                                answers[i] = RefusalOf(*players[i], ConsentToGroup{groups[1 - i]});
                                return answers[i] == ErrorCode::None;
                              }),
              1);
    EXPECT_EQ(std::ranges::count(answers, ErrorCode::NotAllowed), 1);
    for (size_t i = 0; i < 2; ++i) players[i]->Ask(DeleteGroup{groups[i]});
  }
}

// Eight lines of one player, to two servers on one database.
TEST_P(BackendTest, WhatRacesHappensOnce) {
  const std::shared_ptr<GameServer> servers[] = {StartServer(/*hasThreads=*/true), StartServer(true)};
  // Eight empty places beforehand, so that each attempt fills its own and the vector doesn't grow
  // while others use it.
  std::vector<std::unique_ptr<TestPlayer>> lines(8), others;
  const auto successes = [&](const auto& attempt) { return SuccessesAtOnce(lines.size(), attempt); };
  successes([&](size_t i) { return !!(lines[i] = std::make_unique<TestPlayer>(servers[i % 2], "a")); });
  TestPlayer& ann = *lines[0];
  EXPECT_EQ(successes([&](size_t i) { return lines[i]->Id() == ann.Id(); }), 8);

  const ConfirmPurchase order = PaidOrder(ann, "OfferBuilder");
  // All eight succeed because a repeated confirmation only answers, yet there are four items
  // afterwards and 25 HC are gone once.
  EXPECT_EQ(successes([&](size_t i) { return RefusalOf(*lines[i], order) == ErrorCode::None; }), 8);
  EXPECT_EQ(ItemsOf(ann).size(), 4u);
  const Json spending{{"Currency", "HC"}, {"Amount", 20}};
  // 75 HC pay for 20 three times and leave 15, however the eight attempts overlap.
  EXPECT_EQ(successes([&](size_t i) { return !lines[i]->Call("spendCurrency", spending).ScriptError; }), 3);
  // The third field marks the eight calls as one and the same, so they all succeed but add 7 once,
  // not 56.
  const ExecuteCloudFunction gain{"accumulateCurrency", {{"Currency", "FC"}, {"Amount", 7}}, "receipt"};
  EXPECT_EQ(successes([&](size_t i) { return !lines[i]->Ask(gain).ScriptError; }), 8);
  EXPECT_EQ(ann.Balance("FC"), 7);
  EXPECT_EQ(ann.Balance("HC"), 15);

  ann.Call("updateLeaderboard", {{"LeaderBoard", "Stillwalker"}, {"Value", 20}});
  const Json claim{
      {"LeaderboardName", ann.Call("fetchLeaderboardData").Result["response"]["Data"].front()["Leaderboards"][0]["ID"]},
      {"ClaimedMilestone", "Watch1"}};
  EXPECT_EQ(successes([&](size_t i) { return !lines[i]->Call("startClaimLeaderboardMilestone", claim).ScriptError; }),
            8);
  // All lines may start the claim, and each gets an order of its own for the reward, but of these
  // eight different orders one alone may be confirmed.
  std::vector<ConfirmPurchase> rewards;
  for (const auto& line : lines) rewards.push_back(PaidOrder(*line, "RewardWatch1", "rewards"));
  EXPECT_EQ(successes([&](size_t i) { return RefusalOf(*lines[i], rewards[i]) == ErrorCode::None; }), 1);

  ann.Call("startSeason",
           {{"Season", ann.Call("getSeasonData").Result["response"]["Data"].front()["Seasons"][0]["ID"]}});
  ann.Grant("BattlePass");
  // Even lines claim the tier for forest, odd ones for tundra. Whichever comes first shuts out the
  // other, and its four lines all succeed, as repeating the same claim is no error.
  const auto claimWithPass = [&](size_t i) {
    const Json tier{{"ClaimedMilestone", 2}, {"FactionId", i % 2 == 0 ? "forest" : "tundra"}};
    return !lines[i]->Call("startClaimSeasonMilestone", tier).ScriptError;
  };
  EXPECT_EQ(successes(claimWithPass), 4) << "the pass is for one circle";

  for (size_t i = 0; i < lines.size(); ++i) {
    others.push_back(std::make_unique<TestPlayer>(servers[i % 2], std::to_string(i)));
  }
  EXPECT_EQ(successes([&](size_t i) { return RefusalOf(*others[i], SetDisplayName{"Tobb"}) == ErrorCode::None; }), 1);
  const std::string group = ann.Ask(CreateGroup{"Group"}).Key.Id;
  for (const auto& other : others) other->Ask(CreateGroup{"To give up"});
  // Ann's group has four places left. Here consents do hold them, as these players are in groups
  // of their own, unlike Bob in the test with the idler.
  const auto consent = [&](size_t i) { return RefusalOf(*others[i], ConsentToGroup{group}) == ErrorCode::None; };
  EXPECT_EQ(successes(consent), 4);
  // Consents dated 0 no longer hold a place, so each player in turn can consent. They still allow
  // joining: when all eight are added at once, seven of the consents are old, and four players get
  // in before the group is full.
  for (size_t i = 0; i < others.size(); ++i) {
    OpenDatabase()->Run("UPDATE group_consents SET given_at = 0");  // and nobody has come
    EXPECT_TRUE(consent(i));
  }
  EXPECT_EQ(successes([&](size_t i) {
              return !lines[i]->Call("addGroupMember", {{"GroupId", group}, {"MemberId", others[i]->Id()}}).ScriptError;
            }),
            4);
}

}  // namespace
}  // namespace Server
