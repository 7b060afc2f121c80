/*
 * Spoils, removes or blocks the files of the profile, loads again and checks both the player who
 * comes out and the files that are left. A whole backup stands in for a damaged file; without one,
 * the readable part of the file counts, and if there is none a new player begins. What was not
 * taken over whole is kept under a numbered name before a save replaces it. If that copy can't be
 * made, saving is refused.
 */
#include "game/data/tables/character_tables.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/save/player_save.h"
#include "save_fixture.h"

namespace Game {
namespace {

using DamagedSave = SaveFixture;

TEST_F(DamagedSave, GivesWayToTheBackupAndIsKept) {
  SaveAs("Ivo");
  const std::string whole = Files().Read(file);
  int copies = 0;
  // In turn: an empty file, half a file, JSON that is no object, lists nested so deep that a
  // parser calling itself for each level could run out of stack, and one value of the wrong kind.
  for (const std::string& damaged :
       {std::string(), whole.substr(0, whole.size() / 2), std::string("[1, 2]"), std::string(100'000, '['),
        Engine::Replace(whole, R"("SawAgeGate": false)", R"("SawAgeGate": [])")}) {
    Files().Write(file, damaged);
    Reload();
    EXPECT_EQ(Profile().Identity.PlayerName(), "Ivo") << damaged;
    // The load has also put the whole content back, so the next turn damages a good file again.
    EXPECT_EQ(Files().Read(file), whole);
    EXPECT_EQ(Files().Read(Engine::Format("{0}.damaged-{1}", file, ++copies)), damaged);
  }
}

TEST_F(DamagedSave, WithoutABackupCountsAsFarAsItGoes) {
  Profile().Experience.AddXP(100);
  const size_t blueprints = Profile().Crafting.Blueprints.size();
  SaveAs("Ivo");
  // The order of the keys decides what survives: totalXPGained stands before Blueprints and is
  // kept, while Player comes after it and has to be filled in.
  const std::string whole = Files().Read(file), beginning = whole.substr(0, whole.find(R"("Blueprints")"));
  Files().Write(file, beginning);
  Files().Delete(backup);
  Reload();
  // A load that copied each time would leave a second copy here.
  Reload();
  EXPECT_FALSE(Files().Exists("Data/Meta/profile.json.damaged-2")) << "one copy is enough";
  EXPECT_EQ(Profile().Experience.TotalXPGained(), 100);
  EXPECT_EQ(Profile().Crafting.Blueprints.size(), blueprints) << "a player without any could never research";
  EXPECT_EQ(Profile().Identity.Player.Data(), Data().Characters.GetPlayerLevelData(1));
  EXPECT_TRUE(Profile().Save.SaveToStorage());
  EXPECT_EQ(Files().Read(damagedCopy), beginning);
}

TEST_F(DamagedSave, ThatIsGoneComesBackFromItsBackup) {
  SaveAs("Ivo");
  Files().Delete(file);
  Reload();
  EXPECT_EQ(Profile().Identity.PlayerName(), "Ivo");
  EXPECT_EQ(Profile().Save.DamagedFile, "") << "nothing is missing";
}

TEST_F(DamagedSave, OfWhichNothingIsLeftMakesANewPlayer) {
  Files().Write(file, "nonsense");
  Reload();
  EXPECT_TRUE(Profile().IsNew);
  EXPECT_TRUE(Profile().Save.SaveToStorage());
  EXPECT_EQ(Files().Read(damagedCopy), "nonsense");
  EXPECT_EQ(Profile().Save.DamagedFile, damagedCopy);
}

TEST_F(DamagedSave, OfANewerGameIsKeptBeforeThisOneSaves) {
  SaveAs("Ivo");
  const std::string newer = Files().Read(file);
  // The version has a file of its own, so the profile stays whole and readable. It is the number
  // alone that makes the next save keep a copy.
  Files().Write("Data/Meta/version.json", R"({"MajorVersion": 0, "MinorVersion": 13})");
  Reload();
  SaveAs("Tobb");
  EXPECT_EQ(Profile().Save.DamagedFile, damagedCopy);
  EXPECT_EQ(Files().Read(damagedCopy), newer);
}

TEST_F(DamagedSave, WhatThisVersionDoesNotKnowCostsOnlyItself) {
  Profile().Inbox.AddInboxInventoryMessages(MakeItem("Billhook_01"));
  SaveAs("Ivo");
  Engine::Json saved = Saved();
  // Each line brings in something else that can't be resolved: a currency, a type, an empty entry,
  // a building and a member.
  saved["Currencies"]["Seashells"] = 5;
  saved["InboxInventoryMessages"].push_back({{"$type", "Game.Spaceship, Game"}});
  saved["InboxInventoryMessages"].push_back(nullptr);
  saved["Buildings"].push_back({{"ID", "Observatory_1"}});
  saved["Telescope"] = true;
  Files().Write(file, Engine::PrintJson(saved));
  // Without the backup nothing can stand in, so the result comes from the changed file.
  Files().Delete(backup);
  Reload();
  EXPECT_EQ(Profile().Identity.PlayerName(), "Ivo");
  // Of three entries, the item that was added before the save is left.
  EXPECT_EQ(Profile().Inbox.InboxInventoryMessages.size(), 1u);
  EXPECT_EQ(Files().Read(damagedCopy), Engine::PrintJson(saved));
}

TEST_F(DamagedSave, ThatCanNotBeCopiedIsNeverOverwritten) {
  Files().Write(file, "nonsense");
  // A folder that is not empty has the name of the copy, so no file can take its place.
  std::filesystem::create_directories(Files().Folder() / damagedCopy / "in the way");
  Reload();
  EXPECT_TRUE(Profile().IsLoaded) << "the game goes on";
  EXPECT_FALSE(Profile().Save.SaveToStorage());
  EXPECT_EQ(Files().Read(file), "nonsense");
}

TEST_F(DamagedSave, AFailedUpgradeKeepsTheProfile) {
  SaveAs("Ivo");
  for (const char* copy : {"Data/Meta/version.json", "Data/Meta/version.json.bak"}) Files().Delete(copy);
  // The same trick makes writing the version fail. Its file had to be deleted first, since no
  // folder can be made where a file stands.
  std::filesystem::create_directories(Files().Folder() / "Data/Meta/version.json/in the way");
  Reload();
  EXPECT_EQ(CountInLog("The profile can't be saved: "), 1);
  EXPECT_EQ(Profile().Identity.PlayerName(), "Ivo");
  EXPECT_EQ(Saved()["Player"]["PlayerName"], "Ivo");
}

}  // namespace
}  // namespace Game
