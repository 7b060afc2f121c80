/*
 * Plays two sides of a networked room in one process and checks that a character and its copy
 * agree. The host's client owns original_, the game's main client holds copy_, and a test acts on
 * one of them, lets the messages travel with Settle and looks at the other. The constructor sets
 * up the host and his character, while Join is left to the tests, since some need things to happen
 * before the game enters the room. SpawnOwn adds a character that the game itself owns.
 */
#include "engine/navigation/navigation_agent.h"
#include "engine/online/rooms/room_client.h"
#include "fight_fixture.h"
#include "forged_call.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/effects/code_built_effects.h"
#include "game/items/inventories/category_inventory.h"
#include "game/network/client/net_connection.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/room_network_async.h"
#include "game/profile/stock/item_stacks.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "online_fixture.h"

namespace Game {

// A host has his character in a room; the game joins him and has its copy. Both stand in this one process.
class SharedCharacters : public OnlineFixture, public Arena {
 protected:
  SharedCharacters() {
    LogIn();
    Await(RoomNetwork().ConnectToRoomService());
    // The host takes over the server settings of the main client but logs in with his own account,
    // so the room sees two different players.
    host_.Settings = Engine::RoomClient::Main().Settings;
    host_.Authentication = hostPlayer_.Authentication();
    host_.Connect();
    // Connecting and creating a room take time, so the process must run on until the host is
    // ready, and then until he is inside, before he can instantiate anything shared.
    RunUntil([&] { return host_.IsConnectedAndReady(); });
    host_.CreateRoom("Encounter_1", {});
    RunUntil([&] { return host_.IsInRoom(); });
    original_ = host_.Objects().Instantiate("Characters/Drovask")->Get<PlayerComponent>();
    Await(original_->PrepareEntity(/*isMainCharacter=*/false));
    original_->NavMeshAgent->Radius = 0;  // or the two would push each other aside
  }

  void Join() {
    Await(RoomNetwork().JoinEncounterRoom("Encounter_1"));
    Settle();
    // Both sides know the character by the same view id, which is how the copy is found. A second
    // Join looks it up anew.
    copy_ = Engine::RoomClient::Main().Objects().FindView(original_->View()->Id())->Object().Get<PlayerComponent>();
    ASSERT_TRUE(copy_->IsReady());
  }
  CharacterComponent& SpawnOwn() {
    auto& spawner = Engine::Scenes::Active().Add("Spawner").Add<PlayerPartySpawnerComponent>();
    // Both names are set, and the network spawn switched on, so that the host gets a copy too. The
    // tests call this after Join, when there is a room to spawn in.
    spawner.mainCharacterAssetName = spawner.NetworkMainCharacter = "Characters/Drovask";
    spawner.IsNetworkSpawn = true;
    Await(spawner.SpawnCharacters());
    return *spawner.LocalPlayer()->Get<CharacterComponent>();
  }

  TestPlayer hostPlayer_{server_, "host"};
  Engine::RoomClient host_;
  Engine::Ref<PlayerComponent> original_, copy_;
};

TEST_F(SharedCharacters, ACopyFollowsItsOwner) {
  Join();
  // The copy must not listen to this device's input, or it would stray from its owner.
  EXPECT_FALSE(copy_->Controls->IsEnabled());
  original_->Controls->ForceMove({1, 0, 0}, /*forceRun=*/true);
  RunFor(1);
  EXPECT_TRUE(copy_->IsMoving);
  // The zero vector ends the forced run, so the copy can catch up before the positions are
  // compared.
  original_->Controls->ForceMove({0, 0, 0}, /*forceRun=*/false);
  original_->StartReaction(2);
  RunFor(1);
  EXPECT_GT(original_->Position().x, 4);
  EXPECT_LT(distance(copy_->Position(), original_->Position()), 0.5f);
  EXPECT_EQ(copy_->ReactionID, 2);
}

TEST_F(SharedCharacters, TheStreamLowersHealthAtOnceAndRaisesItWhenNoHitCanBeOnItsWay) {
  Join();
  original_->Health()->ApplyOwnEffect(GameplayEffects::InitBreakableStats(160));
  Settle();
  EXPECT_EQ(copy_->Health()->Current(), 160) << "he has risen a level";
  Hurt(*original_, 90);
  Settle();
  EXPECT_EQ(copy_->Health()->Current(), 70);

  CharacterComponent& enemy = SpawnOwn();
  enemy.TargetClass = TargetClass::Enemy;
  // The copy drops from 70 to 40 at once, while the owner gains 80, half of 160, and ends at 120
  // with the hit counted. The copy stays at 40 for now, because a higher value in the stream might
  // have been sent before the hit arrived. After 2 quiet seconds it takes over the 120.
  Hurt(*copy_, 30, &enemy.Object());
  original_->Health()->HealPercentage(50);
  Settle();
  EXPECT_EQ(copy_->Health()->Current(), 40);
  RunFor(2);
  EXPECT_EQ(copy_->Health()->Current(), 120);
  EXPECT_EQ(original_->Health()->Current(), 120);
}

TEST_F(SharedCharacters, TheStreamMakesUpForRounding) {
  Join();
  // A gap this small is closed at once, without the wait that a real gain has to go through.
  copy_->Health()->ApplyOwnEffect(GameplayEffects::ForceHealth(99.99999f));
  Settle();
  EXPECT_EQ(copy_->Health()->Current(), 100);
}

TEST_F(SharedCharacters, TheAttackersOwnerHitsAndTheVictimsOwnerDecidesDeath) {
  Join();
  CharacterComponent& own = SpawnOwn();
  // The copy belongs to the host, so his device would have to deal this hit, and here it does
  // nothing.
  Hurt(own, 10, &copy_->Object());
  EXPECT_TRUE(own.Health()->AtMax());

  own.TargetClass = TargetClass::Enemy;  // players don't hurt each other
  Hurt(*copy_, 30, &own.Object());
  Settle();
  EXPECT_EQ(original_->Health()->Current(), 70);
  EXPECT_EQ(copy_->Health()->Current(), 70);

  Hurt(*copy_, 70, &own.Object());
  // The copy has 70 left and takes 70, yet it isn't dead until its owner has said so.
  EXPECT_FALSE(copy_->IsDead());
  Settle();
  EXPECT_TRUE(original_->IsDead() && copy_->IsDead());
}

TEST_F(SharedCharacters, WhatIsOnOneDeviceOnlyHurtsNoFriendsCopyThere) {
  Join();
  // The dummy and the fire exist on this device alone. They may hurt the character owned here, but
  // not the copy, whose owner knows nothing of them.
  CharacterComponent &own = SpawnOwn(), &minion = SpawnDummy({3, 0, 0});
  for (Engine::GameObject* attacker : {&minion.Object(), &Engine::Scenes::Active().Add("Fire")}) {
    const float before = own.Health()->Current();
    Hurt(own, 10, attacker);
    Hurt(*copy_, 10, attacker);
    EXPECT_EQ(own.Health()->Current(), before - 10);
    EXPECT_TRUE(copy_->Health()->AtMax());
  }
}

TEST_F(SharedCharacters, WhoJoinsLateSeesTheDeadUntilTheyAreRevived) {
  // The death comes before Join, so the copy has to learn of it from what the room keeps, not from
  // a message sent at the time.
  Hurt(*original_, 100);
  Join();
  EXPECT_TRUE(copy_->IsDead());
  original_->Revive(60);
  Settle();
  EXPECT_FALSE(copy_->IsDead());
  EXPECT_EQ(copy_->Health()->Current(), 60);

  // On coming back, the old death must not be played again on the revived character.
  Await(RoomNetwork().LeaveRoom());
  Join();
  EXPECT_FALSE(copy_->IsDead());
}

TEST_F(SharedCharacters, WhoJoinsLateSeesADeathWhoseKillerIsGone) {
  Engine::GameObject* killer = host_.Objects().Instantiate("Characters/Drovask");
  Hurt(*original_, 100, killer);
  // The killer is gone before Join, so the late copy has to die without finding who did it.
  host_.Objects().Destroy(*killer->Get<Engine::NetworkView>());
  Join();
  EXPECT_TRUE(copy_->IsDead());
}

TEST_F(SharedCharacters, AStrangersCopyGetsTheHealthOfHisLevelOnceThatIsKnown) {
  Join();
  original_->CharacterStats->ReloadStats(5, TargetClass::Player);
  Hurt(*original_, 10);
  // The owner has more health at level 5 than the copy can hold, so the stream alone can't bring
  // them level. The record with the level must raise the copy's maximum first.
  ASSERT_GT(original_->Health()->Current(), copy_->Health()->Max());

  const auto record = std::make_shared<PublicPlayerData>();
  record->BackendID = hostPlayer_.Id();
  record->PlayerLevel = "5";
  PlayerDirectory().OnPlayerFetched.Raise(record);
  Settle();
  EXPECT_EQ(copy_->Health()->Current(), original_->Health()->Current());
}

TEST_F(SharedCharacters, OnesOwnHealthIsNotThatOfAnOlderRecord) {
  Join();
  CharacterComponent& own = SpawnOwn();
  const float health = own.Health()->Max();
  Me().Ask(Backend::UpdateUserData{{{"PlayerLevel", "5"}}, Backend::Permission::Public});
  PlayerDirectory().FetchPublicUserdata(Me().Id());
  Settle();
  // Makes sure the record with level 5 has arrived; otherwise the check below would pass without
  // testing anything.
  ASSERT_EQ(PlayerDirectory().GetPlayerData(Me().Id())->PlayerLevel, "5");
  own.SetupPlayerInfo();
  EXPECT_EQ(own.Health()->Max(), health);
}

TEST_F(SharedCharacters, AStrangersPlateIsToldTheColourOfHisFaction) {
  // A HUD that keeps just the last faction colour it was told.
  struct PlateReader final : Engine::Component, ICharacterHud {
    void AddPlayerInfo(CharacterComponent&, const PlayerInfoEventArgs& info) override { Color = info.Faction; }
    void ReleaseShootingButton() override {}
    std::string Color;
  };
  auto& hud = Engine::Scenes::Active().Add("HUD").Add<PlateReader>();
  // Has to be in place before Join brings in the character whose plate is to be filled.
  SetCharacterHud(hud);
  Join();
  ForgeCall(*original_->View(), "SynchCharacterBackendID", hostPlayer_.Id());
  Settle();

  const auto record = std::make_shared<PublicPlayerData>();
  record->BackendID = hostPlayer_.Id();
  record->Faction = "tundra";
  PlayerDirectory().OnPlayerFetched.Raise(record);
  EXPECT_EQ(hud.Color, MetaData().WorldMap.GetFaction("tundra")->Color());
}

TEST_F(SharedCharacters, ASnapshotReplacesTheOneBefore) {
  original_->Backpack->TryAddItem("Billhook_01", 1);
  // Sent before Join, so the late copy starts from this snapshot. The second one holds the same
  // weapon and must replace the first, or the copy would own two.
  Await(original_->BroadcastInventory());
  Join();
  EXPECT_EQ(copy_->Backpack->GetWeaponsInventory()->GetAllItems().size(), 1u);
  Await(original_->BroadcastInventory());
  Settle();
  EXPECT_EQ(copy_->Backpack->GetWeaponsInventory()->GetAllItems().size(), 1u);
  EXPECT_NE(copy_->HeldWeapon(), nullptr);
}

TEST_F(SharedCharacters, NobodyCommandsOrHurtsAnothersCharacterOrPassesAsSomebodyElse) {
  Join();
  CharacterComponent& own = SpawnOwn();
  Settle();
  // This goes out from the game's client, which doesn't own the character, so the owner must
  // ignore it.
  ForgeCall(*copy_->View(), "DisableControls");
  // The list type is spelled out because the two pointers differ in type and couldn't be deduced
  // from the braces.
  for (CharacterComponent* attacker : std::initializer_list<CharacterComponent*>{copy_.Get(), &own}) {
    const auto blow =
        GameplayEffects::EffectContext::Create(GameplayEffects::GenericApplyDamageEffect(500), &attacker->Object());
    blow->Target = copy_->Object();
    // A blow of 500 is far beyond the character's health, so a single one let through would show
    // as damage or death.
    ForgeCall(*copy_->View(), "RpcDamage", blow, 500.f);
    ForgeCall(*copy_->View(), "RpcDeath", blow, 500.f);
  }
  // Here the host claims the id of this game's player; the copy must keep the host's own.
  ForgeCall(*original_->View(), "SynchCharacterBackendID", Me().Id());
  Settle();
  EXPECT_TRUE(original_->Controls->IsEnabled() && original_->Health()->AtMax() && !original_->IsDead());
  EXPECT_EQ(copy_->BackendPlayerID, hostPlayer_.Id());
}

}  // namespace Game
