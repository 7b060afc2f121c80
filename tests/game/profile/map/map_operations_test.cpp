/*
 * Tests a player's profile on the world map, from finding places and unlocking regions to
 * travelling, fighting an encounter and remembering other players. The fixture listens to
 * encounter and region events itself and writes each as a word and an id into one list, so a test
 * can compare what happened, and in which order, with a single expectation. Tests usually place an
 * encounter on a marker, act through the profile and then look at stock, state or that list. Where
 * a test saves and reloads, it looks its objects up again afterwards instead of trusting an
 * earlier pointer.
 */
#include "engine/device/files.h"
#include "game/core/events/region_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/debug_player_profile_component.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/fake_player_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_state_fixture.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"

namespace Game {
namespace {

class MapOperations : public PlayerStateFixture,
                      public Event::IEncounterEventHandler,
                      public Event::IRegionEventHandler {
 protected:
  // The player stands at the origin, so the x of a marker is also its distance from him. The range
  // and travel tests count on that.
  MapOperations() {
    Event::EncounterEventDispatcher::Register(*this);
    Event::RegionEventDispatcher::Register(*this);
    Profile().Map.WorldMapPosition = {0, 0, 0};
  }
  // Puts a new marker on the map and asks for an encounter there. With the level left at -1 the
  // profile picks one itself: 1 without a headquarters, 3 with Headquarters_3. An explicit level
  // is kept as given.
  Encounter Place(const std::string& id, float x = 1, int level = -1) {
    Engine::GameObject& marker = global_->AddChild(id);
    marker.Transform.SetLocalPosition({x, 0, 0});
    return Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(id), &marker, "", false, level);
  }
  // The number serves as the id and also as the age: a higher one was updated and online later.
  // Two calls with the same number give two objects with one id, which is how tests check that
  // players are matched by id and not by pointer.
  static std::shared_ptr<PublicPlayerData> Stranger(int number) {
    const auto player = std::make_shared<PublicPlayerData>();
    player->BackendID = Engine::ToText(number);
    player->LastUpdated += std::chrono::seconds(number);
    player->LastOnlineTimestamp = number;
    return player;
  }

  void EncounterEventHandler_NewEncounterCreated(Encounter e) override { heard_.push_back("new " + e->EncounterID()); }
  void EncounterEventHandler_OnEncounterCompleted(Encounter e) override {
    heard_.push_back("done " + e->EncounterID());
  }
  void EncounterEventHandler_OnSpawnEncounter(std::string id, Quest) override { heard_.push_back("spawn " + id); }
  void RegionEventHandler_OnRegionUnlocked(std::shared_ptr<MapRegionInstance> region) override {
    heard_.push_back("unlocked " + region->ID());
  }

  // Events in the order they were raised, as in "new OldMill" or "done AlderGrove".
  Lines heard_;
};

TEST_F(MapOperations, TwoOfAKindHaveDifferentNamesAsLongAsThereAreEnough) {
  const size_t names = Data().Encounters.GetEncounter("AlderGrove")->Names().size();
  ASSERT_GT(names, 1u);
  std::set<std::string> drawn;
  // As many encounters are placed as there are names, so a set of that size means that no name was
  // drawn twice.
  for (size_t number = 0; number < names; ++number) drawn.insert(Place("AlderGrove", 1.f + number)->Name());
  EXPECT_EQ(drawn.size(), names);
  // With all names in use, one more encounter must share a name instead of going without.
  EXPECT_TRUE(drawn.contains(Place("AlderGrove", 50)->Name()));
}

TEST_F(MapOperations, ARegionNeedsTheRadarAndItsWholePrice) {
  Profile().Map.GetMapRegion("Rimeheath");  // a well of level 2, 10 planks and 50 food
  const auto region = [] { return Profile().Map.GetMapRegion("Rimeheath"); };
  const auto unlock = [] { return Await(Profile().Map.UnlockMapRegionRequest({}, "Rimeheath", true)).Status; };
  EXPECT_EQ(Profile().Map.ValidateUnlockMapRegion(Profile().Map.GetMapRegion("Nowhere")),
            ResponseStatus::InvalidRegion);
  // Until the well is revealed the region isn't even locked, so the state is refused before the
  // price is looked at.
  EXPECT_EQ(unlock(), ResponseStatus::InvalidRegionState);
  Event::BuildingEventDispatcher::RaiseBuildingRevealed(Build("Well_2"));
  EXPECT_EQ(region()->State(), RegionState::locked);
  EXPECT_EQ(unlock(), ResponseStatus::NotEnoughResources);

  Give("Plank", 6);
  // The price is counted over the given planks and those in the stash together: 6 + 4 make the 10
  // that are needed, and afterwards not one is left.
  Profile().Inventories.GetStashResources()->TryAdd(MakeItem("Plank", 4));
  Give("Food", 60);
  EXPECT_EQ(unlock(), ResponseStatus::Success);
  EXPECT_EQ(heard_, Lines{"unlocked Rimeheath"});
  EXPECT_FALSE(Profile().Resources.HasEnoughResource(Data().Resources.GetResource("Plank"), 1));
  EXPECT_EQ(Owned("Food"), 10);
  EXPECT_EQ(region()->PreviousState, RegionState::locked);

  // Only the id and the state are saved. The radar level checked after the reload therefore can't
  // come from the save.
  EXPECT_EQ(KeysOf(Saved(region())), "$id id state");
  SaveAndReload();
  EXPECT_EQ(region()->State(), RegionState::unlocked);
  EXPECT_EQ(region()->RadarLevel(), 2);
}

// Unlike the request above, the task doesn't insist on the whole price: there are no planks here
// and it still succeeds. The food goes from 120 to 70, so the second tap reports success without
// taking another 50.
TEST_F(MapOperations, TheUnlockTaskTakesWhatThereIsButNeverTwice) {
  const auto region = Profile().Map.GetMapRegion("Rimeheath");
  Give("Food", 120);
  for (int tap = 0; tap < 2; ++tap) {
    EXPECT_EQ(Await(Profile().Map.UnlockMapRegionTask({}, region)).Status, ResponseStatus::Success);
  }
  EXPECT_EQ(Owned("Food"), 70);
  EXPECT_EQ(Await(Profile().Map.UnlockMapRegionTask({}, nullptr)).Status, ResponseStatus::InvalidRegion);
}

TEST_F(MapOperations, TravelCostsWaterWhichACancelGivesBack) {
  Build("Headquarters_1");  // stores it
  Give("Water", 5);
  const auto travel = [](float distance) {
    return Await(Profile().Map.TravelToDestinationTask({}, distance, {9, 0, 0})).Status;
  };
  // With 5 water a trip of 25 is refused, while one of 24 goes through and takes 4.
  EXPECT_EQ(travel(25), ResponseStatus::NotEnoughResources);
  EXPECT_EQ(travel(24), ResponseStatus::Success);
  EXPECT_EQ(Owned("Water"), 1);
  EXPECT_EQ(Profile().Map.WorldMapPosition.x, 9);
  EXPECT_EQ(travel(3), ResponseStatus::NotEnoughResources);
  // The cancel is told the distance of the trip and gives back its 4. That this makes 5 again also
  // shows that the refused trip of 3 took nothing. The player ends up at the position handed in,
  // not where he started.
  Await(Profile().Map.CancelTravelTask({}, 24, {4, 0, 0}));
  EXPECT_EQ(Owned("Water"), 5);
  EXPECT_EQ(Profile().Map.WorldMapPosition.x, 4);

  // He stands at x = 4. A base 0.9 away counts as being at home, one exactly 1 away no longer
  // does.
  Profile().Map.BasePosition = {4.9f, 0, 0};
  EXPECT_TRUE(Profile().Map.IsPlayerRespawnIntoHomebase());
  Profile().Map.BasePosition = {5, 0, 0};
  EXPECT_FALSE(Profile().Map.IsPlayerRespawnIntoHomebase());
}

TEST_F(MapOperations, AUniqueEncounterIsMadeOnce) {
  const Encounter farm = Place("BurntFarm");
  // Placing a unique encounter again returns the same object, moved to the new marker, and raises
  // no second "new". OldMill isn't unique, so it is heard twice below.
  EXPECT_EQ(Place("BurntFarm", 2), farm);
  EXPECT_EQ(farm->EncounterPosition.x, 2);
  EXPECT_EQ(farm->Level, 1);
  Profile().Homebase.HQ = Build("Headquarters_3");
  EXPECT_EQ(Place("OldMill")->Level, 3);
  EXPECT_EQ(Place("OldMill", 2, 4)->Level, 4);
  EXPECT_EQ(heard_, (Lines{"new BurntFarm", "new OldMill", "new OldMill"}));
}

TEST_F(MapOperations, AQuestBringsItsEncounterAndEndsIt) {
  PlayerPlaces& places = Profile().Places;
  const auto quest = QuestInstance::Create(*Data().Quests.GetQuestData("FTUE_01"));
  // Switched off in the table first, so that the check for Enabled below proves that the quest
  // switches it on.
  Data().Encounters.GetEncounter("NightRaid")->SetEnabled(false);
  // OldMill is only announced with "spawn" and gets no entry, which is why the raid is found at
  // index 0. NightRaid is created the first time and reused the second.
  for (const char* id : {"OldMill", "NightRaid", "NightRaid"}) {
    quest->EncounterID = id;
    EXPECT_TRUE(places.CreateOrEnableQuestEncounter(quest));
  }
  const Encounter raid = places.Encounters.at(0);
  EXPECT_TRUE(raid->IsRevealed && raid->Data()->Enabled() && raid->QuestInstance == quest);
  EXPECT_EQ(raid->Level, 1);
  Profile().Homebase.HQ = Build("Headquarters_3");
  // Asking again for an encounter that exists brings its level up to the present headquarters,
  // from 1 to 3, and announces it once more. That is the third "spawn NightRaid" in the list.
  places.CreateOrEnableQuestEncounter(quest);
  EXPECT_EQ(raid->Level, 3);
  places.EncounterQuestCompleted("NightRaid");
  EXPECT_EQ(heard_, (Lines{"spawn OldMill", "new NightRaid", "spawn NightRaid", "spawn NightRaid", "spawn NightRaid",
                           "done NightRaid"}));

  // The raid came from a quest and has no marker, so it outlives its completion. The farm was
  // placed on one and goes.
  Place("BurntFarm");
  places.EncounterQuestCompleted("BurntFarm");
  EXPECT_EQ(places.Encounters, std::vector{raid}) << "only one with a marker is removed";
}

TEST_F(MapOperations, AQuestThatComesBackFindsItsPlaceOpen) {
  PlayerPlaces& places = Profile().Places;
  const auto quest = QuestInstance::Create(*Data().Quests.GetQuestData("Weekly_LongNight"));
  quest->EncounterID = "LongNight";
  places.CreateOrEnableQuestEncounter(quest);
  places.EncounterQuestCompleted("LongNight");  // away from the map, where it has no marker
  // The entry left behind by the completion is opened again instead of being joined by a second
  // one.
  places.CreateOrEnableQuestEncounter(quest);
  ASSERT_EQ(places.Encounters.size(), 1u);
  EXPECT_TRUE(places.Encounters.front()->AwaitsItsTry());
}

TEST_F(MapOperations, RandomEncountersGoWhenTheirPeriodIsOver) {
  PlayerPlaces& places = Profile().Places;
  // Keeps hold of the marker only, because the encounter itself is about to be dropped.
  const Engine::Ref<Engine::GameObject> marker = Place("AlderGrove")->UIPlacement;
  const Encounter mill = Place("OldMill");
  // An encounter without any data, as something for the cleanup to find.
  places.Encounters.push_back(std::make_shared<EncounterInstance>());
  // The first call starts the period of 12 hours and removes nothing: all three are still there
  // one second before its end. The call at exactly 12 hours takes AlderGrove, but OldMill isn't a
  // random one and stays.
  EXPECT_TRUE(places.ResetRandomEncounters());
  PassSeconds(12 * 3600 - 1);
  EXPECT_FALSE(places.ResetRandomEncounters());
  EXPECT_EQ(places.Encounters.size(), 3u);
  PassSeconds(1);
  EXPECT_TRUE(places.ResetRandomEncounters());
  // The marker is looked at one frame later, when its destruction has taken effect.
  Engine::FrameLoop::Step(0.02);
  EXPECT_FALSE(marker);
  places.CleanupDeadEncounters();
  EXPECT_EQ(places.Encounters, std::vector{mill});
}

// Each step mends one fault and expects the next to show, which pins the order of the checks. The
// price comes before the distance, and the state before the distance too, since the far mill is
// still out of range when its cooldown is reported.
TEST_F(MapOperations, AnEncounterIsRefusedForItsFirstFault) {
  using enum ResponseStatus;
  const auto validate = [](const Encounter& encounter) {
    return Profile().Outing.ValidateInitiateEncounter(encounter);
  };
  EXPECT_EQ(validate(nullptr), InvalidEncounter);
  EXPECT_EQ(validate(Place("TollBridge")), InvalidRegion);
  const Encounter far = Place("OldMill", 15.1f, 2);  // 5 food; the player sees 15 units far
  EXPECT_EQ(validate(far), Success) << "during the first steps";
  Profile().Quests.IsFTUECompleted = true;
  EXPECT_EQ(validate(far), NotEnoughResources);
  Give("Food", 5);
  EXPECT_EQ(validate(far), OutOfRange);
  // Exactly 15 is still within sight. The food is there from before, as validating takes nothing.
  EXPECT_EQ(validate(Place("OldMill", 15)), Success);
  far->State = EncounterState::inCooldown;
  EXPECT_EQ(validate(far), InvalidEncounterState);
}

TEST_F(MapOperations, APlaceIsOpenWhileItsQuestIs) {
  using enum ResponseStatus;
  const Encounter mill = Place("OldMill");
  const auto quest = QuestInstance::Create(*Data().Quests.GetQuestData("Story01_Rimeheath"));
  mill->SetQuestInstance(quest);
  // The first pair is spelled out because the compiler deduces the type of the list from it; bare
  // braces alone wouldn't give one.
  for (const auto& [state, entry] : {std::pair(EQuestState::InProgress, Success),
                                     {EQuestState::ReadyToStart, InvalidEncounterState},
                                     {EQuestState::Completed, InvalidEncounterState}}) {
    quest->State = state;
    EXPECT_EQ(Profile().Outing.EntryTo(mill), entry) << ToText(state);
  }
}

TEST_F(MapOperations, ARunIsPaidAndItsResultKept) {
  PlayerOuting& outing = Profile().Outing;
  PlayerMap& map = Profile().Map;
  const Encounter grove = Place("AlderGrove", 3, 2);
  Give("Food", 7);
  Profile().People.Players = {Stranger(1), Stranger(2)};
  // Allies are looked up by id among the known players. Stranger 3 isn't known and is left out,
  // and stranger 2 is replaced by the object already in the list.
  EXPECT_EQ(Await(outing.InitiateEncounterTask({}, grove, {Stranger(3), Stranger(2)})).Time,
            ServerClock::GetServerTime());
  EXPECT_EQ(grove->Allies, std::vector{Profile().People.Players[1]});
  // A run at level 2 costs 5 of the 7 food.
  EXPECT_EQ(Owned("Food"), 2);
  EXPECT_EQ(map.WorldMapPosition.x, 3);
  EXPECT_EQ(outing.EncounterID(), "AlderGrove");
  EXPECT_EQ(outing.EncounterLevel(), 2);

  const auto weapon = MakeItem("Billhook_01");
  Profile().Inventories.EquippedWeapons->onItemBroken.Raise(weapon);
  grove->LootedItems["Wood"] = 1;
  EXPECT_EQ(Await(outing.CompleteEncounterTask({})).Status, ResponseStatus::Success);
  // Broken after the end of the run, so it must not be added to the items of the encounter that is
  // over.
  Profile().Inventories.EquippedWeapons->onItemBroken.Raise(MakeItem("Longbow_01"));
  EXPECT_EQ(grove->BrokenItems, std::vector{weapon});
  EXPECT_TRUE(grove->Success && outing.LastEncounter == grove && Profile().Places.Encounters.empty());
  EXPECT_EQ(heard_.back(), "done AlderGrove");
  // The finished run is kept as the last encounter but is no longer the current one, so there is
  // nothing left to complete.
  EXPECT_EQ(Await(outing.CompleteEncounterTask({})).Status, ResponseStatus::InvalidEncounter);

  Await(map.SwitchToCameraViewTask({}, CameraViewMode::homebase));
  EXPECT_TRUE(map.IsBackpackTransfered);
  Await(map.SwitchToCameraViewTask({}, CameraViewMode::worldMap));
  EXPECT_FALSE(map.IsBackpackTransfered);
}

TEST_F(MapOperations, FallsAreRememberedUntilHeWinsThere) {
  Place("OldKnotsHollow");
  Place("OldMill");
  // Looks the boss up each time, because the reload in between replaces the encounters.
  const auto boss = [] { return Profile().Places.Encounters.at(0); };
  // Coming back and winning are set apart: the first goes to the completion, the second is the
  // encounter's own flag. Only a run he doesn't come back from counts as a fall, and only a win
  // clears the count.
  const auto goTo = [](const Encounter& place, bool comesBack, bool wins) {
    Profile().Outing.SetCurrentEncounter(place);
    place->Success = wins;
    Profile().Outing.ApplyCompleteEncounter(comesBack);
  };
  goTo(boss(), /*comesBack=*/false, /*wins=*/false);
  // An outing elsewhere is counted at the place where he fell.
  goTo(Profile().Places.Encounters.at(1), /*comesBack=*/true, /*wins=*/false);
  SaveAndReload();
  EXPECT_EQ(boss()->Falls, 1u);
  EXPECT_EQ(boss()->OutingsSinceFall, 1u);
  goTo(boss(), /*comesBack=*/true, /*wins=*/false);  // he has left him standing
  EXPECT_EQ(boss()->Falls, 1u);
  goTo(boss(), /*comesBack=*/true, /*wins=*/true);
  EXPECT_EQ(boss()->Falls, 0u);
}

TEST_F(MapOperations, AnOutpostCanBePlayedAgainFromACleanSlate) {
  PlayerOuting& outing = Profile().Outing;
  // Unlocked directly, without price or radar. This raises no event either, as the list below
  // holds nothing but the new bridge.
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  const Encounter bridge = Place("TollBridge");
  outing.ApplyInitiateEncounter(bridge, {});
  // These two leave traces of the first run, which the second start has to wipe.
  bridge->OnItemBroken(MakeItem("Longbow_01"));
  bridge->SetMinFps(3);
  // Going home without success ends the run but doesn't complete the place: it is ready again and
  // no "done" is heard.
  Await(outing.ReturnToHomebaseTask({}, false));
  EXPECT_TRUE(!bridge->Success && bridge->State == EncounterState::ready && !outing.HasEncounter());
  EXPECT_EQ(Profile().Map.CurrentViewMode, CameraViewMode::homebase);
  EXPECT_EQ(heard_, Lines{"new TollBridge"});

  outing.ApplyInitiateEncounter(bridge, {});
  EXPECT_TRUE(bridge->BrokenItems.empty() && bridge->MinFps() > 3 && !outing.LastEncounter);
}

TEST_F(MapOperations, OnlyATestSceneGetsAnEncounterMadeUp) {
  EXPECT_EQ(Profile().Outing.CurrentEncounter(), nullptr);
  global_->Add<DebugPlayerProfileComponent>().FootStepWeather = "Mud";
  // Asked before CurrentEncounter, because it is that call which makes the encounter up from the
  // component.
  EXPECT_FALSE(Profile().Outing.HasEncounter());
  EXPECT_EQ(Profile().Outing.CurrentEncounter()->FootStepWeathers(), "Mud");
  EXPECT_TRUE(Profile().Outing.IsGenerateDefaultEncounter);
}

TEST_F(MapOperations, AFullCacheOfPlayersKeepsFriendsAndThoseWhoWereAskedForLast) {
  // Filled from the newest to the oldest, two more than the 300 that are kept.
  for (int number = 302; number > 0; --number) Profile().People.Players.push_back(Stranger(number));
  Profile().People.AddFriend("1");
  Profile().People.CheckPlayerCacheSize();
  ASSERT_EQ(Profile().People.Players.size(), 300u);
  // Strangers 2 and 3 are the oldest without a friendship and go; 1 is older still but a friend.
  // What remains runs from the oldest stranger, 4, upwards, with the friend at the end.
  EXPECT_EQ(Profile().People.Players.front()->BackendID + " " + Profile().People.Players.back()->BackendID, "4 1");

  Profile().People.RemoveSeenPlayer("302");
  Profile().People.Players.back()->IsOnline = true;
  SaveAndReload();
  const auto ordered = Profile().People.OrderedPlayerData();
  // Number 1 comes first although he is the oldest, being a friend and online. After him comes
  // 301, the latest of the others now that 302 is removed.
  EXPECT_EQ(ordered[0]->BackendID + " " + ordered[1]->BackendID, "1 301");
}

// As they lie in saves that an older build has filled.
TEST_F(MapOperations, WhatStrangersHaveWrittenTakesLittleOfTheSave) {
  for (int number = 1; number <= 40; ++number) {
    const auto stranger = Profile().People.Players.emplace_back(Stranger(number));
    // Number 40 has a name that is too long and 39 a base of 4 MiB. The others have bases of
    // 100,000 characters, more than the save will hold for all of them.
    stranger->Name = number == 40 ? std::string(1'500, 'A') : "Ada";
    stranger->Base = std::string(number == 39 ? 4 << 20 : 100'000, 'x');
  }
  SaveAndReload();
  std::string kept;
  for (const auto& stranger : Profile().People.Players) {
    // One sign for each player: n for a lost name, b for a lost base, a dot for both kept. The
    // name is asked first, so an n says nothing about the base.
    kept += stranger->Name.empty() ? 'n' : stranger->Base.empty() ? 'b' : '.';
  }
  EXPECT_EQ(kept, std::string(37, 'b') + ".bn");  // the newest keep what isn't too long
}

TEST_F(MapOperations, ThreeHundredStrangersWhoWantToFillTheSaveTakeLessThanAMegabyte) {
  for (int number = 1; number <= 300; ++number) {
    const auto stranger = Profile().People.Players.emplace_back(Stranger(number));
    for (const char* word : {"Name", "Faction", "Level", "PlayerLevel", "Image", "ImageOnMap"}) {
      // The character needs an escape of six in JSON, so each of these texts grows sixfold when it
      // is written.
      for (const int length : {16, 100}) stranger->ReadRecord(word, std::string(length, '\1'));
    }
    for (const char* list : {"Weapons", "Gear", "Tools", "Trades", "Base"}) {
      // Five lists of 2,500 come to 75,000 bytes a stranger once escaped, or 22.5 million for all
      // 300. To stay below the limit each may take some 3,300 on average.
      stranger->ReadRecord(list, std::string(2'500, '\1'));
    }
  }
  Profile().People.BoundRecords();
  SaveAndReload();
  EXPECT_EQ(Profile().People.Players.size(), 300u);
  EXPECT_LT(Engine::DataFiles().Read("Data/Meta/profile.json").size(), 1'000'000u);
}

TEST_F(MapOperations, EachStrangerHasOneFigure) {
  PlayerPeople& people = Profile().People;
  bool added = false;
  const auto data = Stranger(7);
  data->Level = "4";
  const auto player = people.FindAndInitializeNetPlayer(data, added);
  EXPECT_TRUE(added && player->Level == 4 && player->IsOnline() && !player->Online());
  // Another object with the same id finds the figure made before. The flag is written on both
  // outcomes, so it turns false here without being reset by the test.
  EXPECT_EQ(people.FindAndInitializeNetPlayer(Stranger(7), added), player);
  EXPECT_FALSE(added);
  EXPECT_EQ(people.FindAndInitializeNetPlayer(Stranger(8), added), people.OrderedPlayers().at(0));

  player->Create(global_->AddChild("Figure"));
  people.SetActiveFakePlayers(false);
  EXPECT_FALSE(player->FakePlayerObject->IsActive());
}

TEST_F(MapOperations, AChestStaysOpenedInItsRoomAlsoAfterARestart) {
  SharedFights& fights = Profile().Outing.Fights;
  fights.Enter("Mill", "OldMill", "Shell");
  const auto left = std::make_shared<Inventory>(6, 6);
  left->TryAdd(MakeItem("Stone", 2));
  fights.KeepOpenedChest("Mill", {1, 2, 3.456f}, left);
  fights.NoteProgress("Mill", {.EnemiesMet = 5, .IsWon = true});
  const auto serializer = MakeSaveSerializer();
  // The record is written and read back in place, so every check below runs on what the save has
  // kept, including the position with its decimals.
  fights = serializer->Read<SharedFights>(serializer->Write(fights));
  ASSERT_TRUE(fights.FindOpenedChest("Mill", {1, 2, 3.456f}));
  EXPECT_EQ(fights.FindOpenedChest("Mill", {1, 2, 3.456f})->GetQuantityByItemID("Stone"), 2);
  EXPECT_TRUE(fights.ProgressIn("Mill").EnemiesMet == 5 && fights.ProgressIn("Mill").IsWon);
  // A chest is known by its room and its position together; either of them being different is
  // enough to miss it.
  EXPECT_FALSE(fights.FindOpenedChest("Mill", {1, 2, 5}) || fights.FindOpenedChest("Bridge", {1, 2, 3.456f}));

  ASSERT_TRUE(fights.FindBrokenOff());
  EXPECT_EQ(fights.FindBrokenOff()->EncounterID, "OldMill");

  // The Mill was entered first of all and would be the oldest, but entering it again makes it
  // recent. The last four are then Grove, Mill, Quarry and Camp, and Bridge is dropped.
  for (const char* room : {"Bridge", "Grove", "Mill", "Quarry", "Camp"}) fights.Enter(room, room, "");
  EXPECT_TRUE(fights.Knows("Mill") && !fights.Knows("Bridge")) << "the last four";
}

}  // namespace
}  // namespace Game
