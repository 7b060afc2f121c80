/*
 * Takes the save of a long-played profile through reading and writing as a whole. One test holds
 * the order of its outermost keys and asks for an equal document after a round trip. The other
 * overwrites random places with hostile values, then loads, plays and saves. Play may throw in
 * that test, but each load and each save has to succeed.
 */
#include "game/profile/save/save_serializer.h"
#include "game/profile/save/saved_profile.h"
#include "played_save.h"

namespace Game {
namespace {

TEST_F(PlayedSave, HasItsKeysInTheirOrderAndIsReadBackTheSame) {
  const Engine::Json saved = Saved();
  std::vector<std::string> keys;
  for (const auto& member : saved.items()) keys.push_back(member.key());
  // A member that is added, renamed or moved in the save fails here, even if it is still read
  // correctly.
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
      "GachaGuaranteed GachaGuaranteedReset LootTablesGuaranteed UntakenUses SharedFights EventChests InvitedToGroup "
      "UnreadLetters IsTrackedByChoice Account");

  SavedProfile read;
  const auto serializer = MakeSaveSerializer();
  serializer->Fill(saved, read);
  // The diff lists the steps that lead from one document to the other: none means equal, and a
  // failure prints just the places that differ.
  EXPECT_EQ(Engine::Json::diff(saved, serializer->Write(read)), Engine::Json::array());
}

// The sanitizers watch while it is loaded, played and saved. HOSTILE_ROUNDS asks for a longer search.
TEST_F(PlayedSave, WithHostileValuesNeverEndsTheGame) {
  const Engine::Json whole = Saved();
  const std::vector<Place> places = FindPlaces(whole);
  // Among them are the limits of 32-bit integers, very early and late dates, names that are valid
  // elsewhere in the document, and references that may lead to an object of another kind.
  const Engine::Json values = Engine::ParseJson(R"([
      null, -1, 0, 2147483647, -2147483648, 1e38, "", "Wood", "Well_5", "Game.Inventory", "Game.WeaponInstance",
      "9999-12-31T23:59:59Z", "0001-01-01T00:00:00Z", {}, [], [null], [{}], {"$ref": "1"}, {"$ref": "7"}])");

  const char* wanted = std::getenv("HOSTILE_ROUNDS");
  const int rounds = wanted ? Engine::Parse<int>(wanted).value() : 25;
  // The number of rounds is also the seed: 25 rounds repeat themselves, but a longer search draws
  // differently from its first round on.
  Engine::Random random(static_cast<uint64_t>(rounds));
  const auto anyOf = [&](const auto& list) -> const auto& {
    return list[static_cast<size_t>(random.Range(0, static_cast<int>(list.size())))];
  };
  for (int round = 0; round < rounds; ++round) {
    Engine::Json hostile = whole;
    std::string changes;
    for (int change = 0; change < 30; ++change) {
      const Place& place = anyOf(places);
      // An earlier change may have removed the place: once /A is null, /A/0/B leads nowhere. A
      // round therefore makes 30 changes at most.
      if (!hostile.contains(place)) continue;
      const Engine::Json& value = hostile[place] = anyOf(values);
      changes += place.to_string() + " = " + Engine::PrintJson(value) + "\n";
    }
    // Flushed before the load, so the changes can be read even if this round ends the process.
    if (wanted) std::cout << "Round " << round << ":\n" << changes << std::flush;
    // This removes the backup too, so the load can't avoid the hostile file.
    std::filesystem::remove_all(Files().Folder() / "Data");
    Files().Write(file, Engine::PrintJson(hostile));
    Reload();
    ASSERT_TRUE(Profile().IsLoaded) << changes;
    Profile().Save.TakeOver();
    // The first exception drops the rest of the 40 steps, and the profile is saved in the state
    // that it left behind.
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
