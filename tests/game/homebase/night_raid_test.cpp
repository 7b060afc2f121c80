/*
 * Plays the raid on the gate, alone and with others in the room: victory and defeat, falling and
 * being helped up, loot, the result screen, and the copy of the battle that a joining player sees.
 * A test first changes the buildings and the wave tables and then calls Enter, because the level
 * is made from them. After that it runs the game until outcomes, filled by the encounter event,
 * tells how the battle ended.
 */
#include <numeric>

#include "engine/assets/catalogue.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/render/cameras/camera.h"
#include "forged_call.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/structures/non_living_component.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/homebase/defense/base_defense_manager.h"
#include "game/homebase/defense/raid_size.h"
#include "game/homebase/defense/wave_component.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/game_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup_data.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "scripted_game.h"

namespace Game {
namespace {

struct NightRaid : ScriptedGame, Event::IEncounterEventHandler {
  NightRaid() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    Event::EncounterEventDispatcher::Register(*this);
  }
  // Each report adds an entry, whoever sends it. With two battle managers in one process, a raid
  // that ends for both gives two entries.
  void EncounterEventHandler_OnEncounterQuestStatusUpdate(Encounter, bool won) override { outcomes.push_back(won); }

  static void Build(const std::string& row, Engine::Vector2 cell) {
    Profile().Homebase.Buildings.push_back(
        HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>(row), cell));
    Profile().Homebase.Buildings.back()->SetRevealed(true);
  }
  // Lays the given cells over the first wave's row. Fields that are not named keep their values,
  // so a test can change the delays and leave the raiders as they are.
  static void AddToFirstWave(std::string_view cells) {
    JsonTokenExtentions::Populate(Engine::ParseJson(cells),
                                  *(*MetaData().Encounters.GetBaseDefenseWaves("NightRaid"))[0]);
  }
  static int SizeOfFirstWave() {
    const std::vector<int>& counts = (*MetaData().Encounters.GetBaseDefenseWaves("NightRaid"))[0]->EnemyCount();
    return std::accumulate(counts.begin(), counts.end(), 0);
  }
  // Waves are numbered from 0 here: {1, 2} leaves only the first of the three with raiders. To
  // have an effect on the level it has to come before Enter.
  static void EmptyWaves(std::initializer_list<int> numbers) {
    for (const int number : numbers) {
      const_cast<std::vector<int>&>((*MetaData().Encounters.GetBaseDefenseWaves("NightRaid"))[number]->EnemyCount())
          .clear();
    }
  }
  void Enter(int level = 1) {
    Play(Engine::Format("run StartNewEncounter NightRaid {0}", level));
    // The manager may be there before its battle has begun, so both are awaited.
    RunUntil([] { return Engine::Scenes::FindFirst<BaseDefenseManager>() && !Battle().IsGameOver(); });
    AwaitArrival();
  }
  static BaseDefenseManager& Battle() { return *Engine::Scenes::FindFirst<BaseDefenseManager>(); }
  static HealthComponent& Gate() { return *Battle().Target->Get<HealthComponent>(); }
  static PlayerComponent& AddAlly() {
    const auto look = Engine::Catalogue::Find<Engine::Template>("Characters/Drovask");
    auto& ally = *Engine::Instantiate(*look, ActionLevel().mc->Position()).Get<PlayerComponent>();
    Await(ally.PrepareEntity(/*isMainEntity=*/false));
    // Keeps the raiders' blows from deciding the test. A forced kill still fells him, which the
    // test with the falling friend relies on.
    ally.Health()->SetInvulnerable(true);
    return ally;
  }
  static void FightUntil(const std::function<bool()>& isReached) { RunUntil(isReached, 0.1); }
  void LeaveByTheResult() {
    Play("wait 4.5");
    Play("tap ActionButton");
    RunUntil([] { return SceneChanger().IsHomebaseLoaded(); });
  }
  // Raiders that are not ready yet are passed over, so it is called again and again within
  // FightUntil until the late ones have been caught as well.
  static void KillRaiders() {
    for (EnemyComponent* raider : Engine::Scenes::FindAll<EnemyComponent>()) {
      if (raider->IsReady() && !raider->IsDead()) raider->Health()->Kill(/*forceKill=*/true);
    }
  }

  // The guest uses the main client's settings but logs in as a player of his own, so that the room
  // holds two different players.
  void Connect(Engine::RoomClient& guest) {
    guest.Settings = Engine::RoomClient::Main().Settings;
    guest.Authentication = TestPlayer(server_, "guest").Authentication();
    guest.Connect();
    RunUntil([&] { return guest.IsConnectedAndReady(); });
  }

  std::vector<bool> outcomes;
};

TEST_F(NightRaid, TowersAndSpikesWinItAndWallsStrengthenTheGate) {
  for (const Engine::Vector2 cell : {Engine::Vector2(6, 5), {11, 5}, {9, 8}}) Build("Watchtower_3", cell);
  for (const float x : {7.f, 8.f, 9.f, 10.f}) Build("SpikeRow_1", {x, 10});
  Build("Pillar_1", {1, 0});
  // One Wall_1 at 3 and two Wall_2 at 5 and 7. They stand before Enter, as the gate's maximum is
  // checked right after it.
  for (const float x : {3.f, 5.f, 7.f}) Build(x < 4 ? "Wall_1" : "Wall_2", {x, 0});
  Enter();
  EXPECT_EQ(Gate().Max(), 620);
  Heard waves(Battle().WaveEvent);
  Heard cleared(Battle().WaveComplete);
  // The timer is skipped at every look, so that no time passes between waves. The player does
  // nothing, and the defences have to win alone.
  FightUntil([&] {
    Battle().SkipCurrentWaveTimer();
    return !outcomes.empty();
  });
  EXPECT_EQ(outcomes, std::vector{true});
  EXPECT_TRUE(Profile().Outing.CurrentEncounter()->Success);
  EXPECT_EQ(cleared.size(), 3);
  // Waves are counted from 1 in the event, so the last of three says 3.
  EXPECT_EQ(waves.Firsts().back().CurrentWave, 3);
  LeaveByTheResult();
}

TEST_F(NightRaid, TheGatesHealthIsSeenAboveTheWeapons) {
  Enter();
  Play("key W 1.5");
  const Engine::GameObject& bar = *Battle().Target->FindChild("GateHealth");
  // The view's height runs from 0 at the bottom to 1 at the top, so the bar has to be above the
  // lowest fifth.
  EXPECT_GT(Engine::Camera::Main()->WorldToViewport(bar.Transform.Position()).y, 0.2f);
}

TEST_F(NightRaid, RaidersFellAWeakTowerAndThenTheGate) {
  Build("Watchtower_1", {9, 12});
  // Counts belong to the names at the same place: 6, 3 and 2 make 11 raiders.
  AddToFirstWave(
      R"({"Enemies": ["Raider_Stillwalker", "Raider_Thornback", "Raider_Cinderling"], "EnemyCount": [6, 3, 2]})");
  Enter();
  const Engine::Ref tower = Engine::Scenes::FindFirst<NonLivingComponent>();
  Battle().SkipCurrentWaveTimer();
  // The tower stands in the way, so it has to be dead by the time the gate has lost more than 40
  // percent.
  FightUntil([] { return Gate().HealthRatio() < 0.6f; });
  EXPECT_TRUE(tower->IsDead());
  EXPECT_EQ(Battle().healthBar->GetFloat("_Step"), Gate().HealthRatio());
  FightUntil([&] { return !outcomes.empty(); });
  EXPECT_FALSE(Gate().Alive());
  // The player dies after the gate has fallen, and this must not report a second defeat.
  ActionLevel().mc->Health()->Kill(/*forceKill=*/true);
  EXPECT_EQ(outcomes, std::vector{false});
}

TEST_F(NightRaid, TheLevelOfTheEncounterIsThatOfTheRaidersAndTheirWeapons) {
  Enter(/*level=*/3);
  Battle().SkipCurrentWaveTimer();
  const EnemyComponent* raider = nullptr;
  // A raider gets his weapon some time after he appears, so both are awaited. He is looked up anew
  // each time, as the one seen before may be gone.
  FightUntil([&] {
    raider = Engine::Scenes::FindFirst<EnemyComponent>();
    return raider && raider->HeldWeapon();
  });
  EXPECT_EQ(raider->CharacterStats->Level(), 3);
  EXPECT_EQ(raider->HeldWeapon()->Level(), 3);
}

TEST_F(NightRaid, MoreRaidersComeToAHigherHall) {
  // Levels 1 and 2 both bring 20 raiders, level 5 brings 27. Entering at level 5 then checks that
  // the waves in the level add up to the same number.
  for (const auto& [level, raiders] : {std::pair(1, 20), {2, 20}, {5, 27}}) {
    const auto raid = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("NightRaid"), nullptr, "",
                                                       /*forceDataID=*/false, level);
    EXPECT_EQ(RaidersOf(*raid), raiders) << "at level " << level;
  }
  Enter(5);
  int sent = 0;
  for (const WaveComponent* wave : Engine::Scenes::FindAll<WaveComponent>()) sent += wave->TotalToSpawn();
  EXPECT_EQ(sent, 27);
}

TEST_F(NightRaid, AWaveIsCompleteOnlyWhenAllHaveComeAndAnEmptyOneBlocksNothing) {
  // Spreads the arrivals over up to six seconds, so that some raiders fall before the last have
  // come. The wave must not be complete in such a gap.
  AddToFirstWave(R"({"MinDelay": 0, "MaxDelay": 6})");
  EmptyWaves({1, 2});
  Enter();
  Heard cleared(Battle().WaveComplete);
  Heard counts(Battle().UpdateEnemyCount);
  EXPECT_TRUE(Battle().CanSkipWaveTimer());
  Battle().SkipCurrentWaveTimer();
  Play("wait 0.1");
  // With the wave under way the timer can't be skipped; before the first wave and after a
  // completed one it can.
  EXPECT_FALSE(Battle().CanSkipWaveTimer());
  FightUntil([&] {
    KillRaiders();
    return !cleared.empty();
  });
  EXPECT_TRUE(Battle().CanSkipWaveTimer());
  EXPECT_EQ(counts.size(), 2 * SizeOfFirstWave());  // each has come and fallen
  // The two empty waves have nobody to fall, so skipping their timers has to be enough to reach
  // the victory.
  FightUntil([&] {
    Battle().SkipCurrentWaveTimer();
    return !outcomes.empty();
  });
  EXPECT_EQ(outcomes, std::vector{true});
}

// But not what he threw away himself.
TEST_F(NightRaid, TheWinnerGetsWhatLiesOnTheField) {
  // Without raiders the victory comes by the timers alone, and nothing but the two drops below
  // lies on the field.
  EmptyWaves({0, 1, 2});
  Enter();
  const CharacterComponent& player = *ActionLevel().mc;
  const auto drop = [&](const std::string& item, const std::string& by) {
    const auto look = Engine::Catalogue::Find<Engine::Template>("Collectibles/" + item);
    // Eight units away from the player, who does not move, so the wood can only come to him
    // through the victory.
    Engine::Instantiate(*look, player.Position() + Engine::Vector3(8, 0, 0))
        .Get<CollectibleComponent>()
        ->Fill(item, 3, by);
  };
  drop("Wood", "");
  // Marked with the player's own identity as the one who dropped it, unlike the wood, so it stays
  // behind.
  drop("Stone", CollectibleComponent::IdentityOf(player));
  FightUntil([&] {
    Battle().SkipCurrentWaveTimer();
    return !outcomes.empty();
  });
  Play("wait for ActionButton\nexpect item:Wood = 3\nexpect item:Stone = 0");
  EXPECT_TRUE(Profile().Outing.CurrentEncounter()->LootedItems.Find("Wood"));  // in time for the list of the result
}

TEST_F(NightRaid, ThePlayersDeathLosesIt) {
  Enter();
  ActionLevel().mc->Health()->Kill(/*forceKill=*/true);
  // No frame runs between the kill and this check: with no friend standing, the defeat is reported
  // within the call.
  EXPECT_EQ(outcomes, std::vector{false});
  LeaveByTheResult();
}

TEST_F(NightRaid, WhoFallsBesideAFriendMayBeHelpedUpAndWinsWithHimUnlessThatOneFallsToo) {
  for (const bool friendStands : {true, false}) {
    EmptyWaves({1, 2});
    Enter();
    PlayerComponent& ally = AddAlly();
    HealthComponent& player = *ActionLevel().mc->Health();
    // He falls and is helped up twice, to show that the screen of the fallen goes away each time
    // and comes back with the next fall. The third time he stays down.
    for (int falls = 0; falls < 2; ++falls) {
      player.Kill(/*forceKill=*/true);
      RunUntil([] { return Reads("Your friends still hold the gate."); });
      player.Revive(0);
      Play("wait for menu:ActionHUD\nwait 4\nexpect menu = HUD");
    }
    player.Kill(/*forceKill=*/true);
    Play("wait for menu:BaseDefenceResultScreenPopup");
    // As long as a friend stands, the player's fall decides nothing.
    EXPECT_TRUE(outcomes.empty());
    if (!friendStands) ally.Health()->Kill(/*forceKill=*/true);
    FightUntil([&] {
      Battle().SkipCurrentWaveTimer();
      KillRaiders();
      return !outcomes.empty();
    });
    // Empties the list for the next round, whose FightUntil would otherwise end at once.
    EXPECT_EQ(std::exchange(outcomes, {}), std::vector{friendStands});
    Play(friendStands ? "wait for Victory!" : "wait for Defeat");
    LeaveByTheResult();
    // The next round enters the raid again, so the way home has to be finished first.
    AwaitArrival();
  }
}

TEST_F(NightRaid, WhoseFriendsWinWhileNewsCoverHisFallReadsTheResult) {
  // He is helped up either before the victory or only after it has been shown. In both cases the
  // result has to be on top in the end.
  for (const bool isUpBefore : {true, false}) {
    EmptyWaves({1, 2});
    Enter();
    AddAlly();
    HealthComponent& player = *ActionLevel().mc->Health();
    player.Kill(/*forceKill=*/true);
    Play("wait for menu:BaseDefenceResultScreenPopup\nwait 1");
    // Lies over the screen of the fallen, so that the victory comes while another popup is on top.
    Menus().Push(UIManager::GenericPopup, GenericPopupData{.title = "Team", .buttonLabel = "OK"});
    Play("wait 1");
    if (isUpBefore) player.Revive(0);
    FightUntil([&] {
      Battle().SkipCurrentWaveTimer();
      KillRaiders();
      return !outcomes.empty();
    });
    Play("wait for Victory!");
    if (!isUpBefore) player.Revive(0);
    Play("wait 2\nexpect menu = BaseDefenceResultScreenPopup");
    outcomes.clear();
    LeaveByTheResult();
    AwaitArrival();
  }
}

TEST_F(NightRaid, WhoStandsWhenTheGateFallsGoesHomeWithAllHeCarries) {
  Enter();
  Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID("Wood"), 3);
  HealthComponent& player = *ActionLevel().mc->Health();
  Gate().Kill(/*forceKill=*/true);
  // The battle is over with the gate's fall, so even a blow of 1000 must leave him at full health.
  player.ApplyDamage({.Amount = 1000});
  EXPECT_TRUE(player.AtMax());
  Play("wait for \"You keep what you carried.\"");
  LeaveByTheResult();
  // At least the three he was given; more is allowed.
  Play("expect item:Wood >= 3");
}

TEST_F(NightRaid, WithoutWavesItIsNotWon) {
  auto& battle = Engine::Scenes::Active().Add("Battle").Add<BaseDefenseManager>();
  // Raised at once, before the manager has had a frame to prepare itself. A battle with no waves
  // must end as a defeat and not count as cleared.
  battle.UIReady.Raise();  // before its first frame
  Settle();
  EXPECT_EQ(outcomes, std::vector{false});
}

TEST_F(NightRaid, WhoJoinsMirrorsTheMasterAndCannotEndIt) {
  JsonTokenExtentions::Populate({{"OnlineEncounter", true}}, *MetaData().Encounters.GetEncounter("NightRaid"));
  EmptyWaves({1, 2});
  Enter();
  BaseDefenseManager& own = Battle();
  own.SkipCurrentWaveTimer();
  Play("wait 5");
  // Takes a quarter of the gate's maximum, so that the effect can be followed on a gate of another
  // size.
  const auto strikeGate = [&] {
    auto& gate = *own.Target->Get<HealthComponent>();
    gate.ApplyDamage({.Amount = gate.Max() / 4});
  };
  // Struck before the guest joins, so he has to learn of it from the state of the room and not
  // from the blow.
  strikeGate();

  Engine::RoomClient guest;
  Connect(guest);
  const Engine::Ref field = Engine::Scenes::FindFirst<NetworkBaseDefenseSpawner>()->Object();
  field->SetActive(false);  // his scene is still being built when he gets what is in the room
  guest.JoinRoom(Engine::RoomClient::Main().RoomName());
  Settle();
  // Both clients live in this process. The guest's copy of the battle is found by the network
  // number it shares with the master's.
  Engine::NetworkView& view = *guest.Objects().FindView(own.Object().Get<Engine::NetworkView>()->Id());
  auto& mirror = *view.Object().Get<BaseDefenseManager>();
  Heard waves(mirror.WaveEvent);
  Heard counts(mirror.UpdateEnemyCount);
  mirror.UIReady.Raise();
  Settle();
  // As long as the guest's field is missing, the mirror must neither begin a wave nor report an
  // end, though its interface is ready.
  EXPECT_TRUE(outcomes.empty() && waves.empty());
  auto& hisGate = Engine::Scenes::Active().Add("HisGate").Add<HealthComponent>();
  for (const auto stat : {GameplayEffects::GameplayStat::HealthMax, GameplayEffects::GameplayStat::Health}) {
    hisGate.InitializeStat(stat, 80);
  }
  // The target is set before the field is switched on, so the mirror finds a gate to apply the
  // waiting damage to.
  field->Get<NetworkBaseDefenseSpawner>()->Field.Target = hisGate.Object();
  field->SetActive(true);
  Settle();
  // Shares of the maximum are carried over, not amounts: one strike leaves 80 * 3 / 4 = 60, the
  // second 40.
  EXPECT_FLOAT_EQ(hisGate.Current(), 60);
  strikeGate();
  Settle();
  EXPECT_FLOAT_EQ(hisGate.Current(), 40);
  EXPECT_EQ(waves.Firsts().at(0).CurrentWave, 1);
  EXPECT_EQ(counts.Firsts(), std::vector{SizeOfFirstWave()});

  // A GameOver sent through the mirror's view must not end the battle, and a count of nine waves
  // sent through the master's view must not replace the three the guest reads from his tables.
  ForgeCall(view, "GameOver", true);
  ForgeCall(*own.Object().Get<Engine::NetworkView>(), "SynchWaveCount", 9, 9);
  Settle();
  EXPECT_TRUE(outcomes.empty());
  FightUntil([&] {
    // Goes through the main client's objects, because a search of the scene would also find the
    // guest's copies of the raiders.
    for (Engine::NetworkView* each : Engine::RoomClient::Main().Objects().Views()) {
      auto* raider = each->Object().Get<EnemyComponent>();
      if (raider && !raider->IsDead()) raider->Health()->Kill(/*forceKill=*/true);
    }
    own.SkipCurrentWaveTimer();
    // The master's battle and the mirror each report their end, so two outcomes are awaited.
    return outcomes.size() == 2;
  });
  EXPECT_EQ(outcomes, (std::vector{true, true}));
  EXPECT_EQ(waves.Firsts().back().TotalWaves, 3) << "by his own tables";
}

// Begins each test in the middle of the first wave, with a guest in the room and mirror_ as his
// copy of the battle. The tables are changed before Enter, and the mirror is ready before the wave
// starts. Three seconds into arrivals that may take six, raiders are still to come, so whoever
// takes over has to finish the wave.
class SharedRaid : public NightRaid {
 protected:
  SharedRaid() {
    JsonTokenExtentions::Populate({{"OnlineEncounter", true}}, *MetaData().Encounters.GetEncounter("NightRaid"));
    AddToFirstWave(R"({"MinDelay": 0, "MaxDelay": 6})");
    EmptyWaves({1, 2});
    Enter();
    Connect(guest_);
    guest_.JoinRoom(Engine::RoomClient::Main().RoomName());
    Settle();
    const int id = Battle().Object().Get<Engine::NetworkView>()->Id();
    mirror_ = guest_.Objects().FindView(id)->Object().Get<BaseDefenseManager>();
    mirror_->UIReady.Raise();
    Battle().SkipCurrentWaveTimer();
    Play("wait 3");  // not all have come
  }

  Engine::RoomClient guest_;
  Engine::Ref<BaseDefenseManager> mirror_;
};

TEST_F(SharedRaid, GoesOnWhenItsMasterLeaves) {
  // Listens to the mirror's own event, since the battle has to be carried to its end by the
  // guest's copy.
  Heard ends(mirror_->BaseDefenseEvent);
  EXPECT_FALSE(mirror_->CanSkipWaveTimer());
  Engine::RoomClient::Main().LeaveRoom();
  FightUntil([&] {
    KillRaiders();
    // Once the master has left, the guest's copy runs the waves: it has to complete this one
    // before its timer can be skipped, and after the victory there is nothing left to skip.
    return mirror_->CanSkipWaveTimer();
  });
  FightUntil([&] {
    mirror_->SkipCurrentWaveTimer();
    return !ends.empty();
  });
  EXPECT_TRUE(ends.Firsts().front().BattleWon);
  EXPECT_FALSE(mirror_->CanSkipWaveTimer());
}

TEST_F(SharedRaid, GoesOnForTheOthersWhenItsNextMasterHasFallen) {
  // The player is down before the master leaves, so the battle passes to someone who has fallen.
  // The wave must still be completed for those who stand.
  ActionLevel().mc->Health()->Kill(/*forceKill=*/true);
  Heard cleared(mirror_->WaveComplete);
  Engine::RoomClient::Main().LeaveRoom();
  FightUntil([&] {
    KillRaiders();
    return !cleared.empty();
  });
}

}  // namespace
}  // namespace Game
