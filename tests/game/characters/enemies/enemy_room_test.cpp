/*
 * Runs two devices of one room inside a single process: the master makes the enemies, the guest
 * holds copies of them, and both must agree on blows, deaths, levels and victories. Most tests let
 * the guest enter, create an object through the master, prepare it and look up the guest's copy by
 * the view id that both share. Messages need frames to cross the room, so a wait stands between an
 * act on one side and the check on the other. Several tests then let the master leave, after which
 * the guest has to carry on alone.
 */
#include "enemy_fixture.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/online/rooms/room_client.h"
#include "forged_call.h"
#include "game/characters/bosses/boss_hand.h"
#include "game/characters/bosses/forest_prime_boss_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/data/tables/encounter_tables.h"
#include "game/effects/effect_context_network.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "test_server.h"

namespace Game {
namespace {

// Lets effects name game objects by view id across the room. An object without a view gives none,
// and an id that isn't found gives null. The lookup asks the main client only, so an id shared by
// original and copy leads to the guest's copy.
struct GuestsViews : Engine::Component, GameplayEffects::INetworkViews {
  int GetViewID(const Engine::GameObject& object) const override {
    const auto* view = object.Get<Engine::NetworkView>();
    return view ? view->Id() : none;
  }
  Engine::GameObject* FindObject(int viewID) const override {
    const Engine::NetworkView* view = Engine::RoomClient::Main().Objects().FindView(viewID);
    return view ? &view->Object() : nullptr;
  }
};

// The copies of both devices stand on one floor.
class EnemiesInARoom : public EnemyFixture {
 protected:
  EnemiesInARoom() {
    using GameplayEffects::EffectContext, GameplayEffects::EffectContextNetwork;
    global_->Add<GuestsViews>();
    // Registered before anyone enters, so that both clients can pass effect contexts from the
    // start. The writer dereferences its pointer, so an empty context must not be sent.
    Engine::CustomTypes::Register<EffectContext>(
        EffectContextNetwork::customTypeCode,
        [](const std::shared_ptr<EffectContext>& context) { return EffectContextNetwork::SerializeToBytes(*context); },
        &EffectContextNetwork::DeserializeFromBytes);
    // The first to enter the room becomes its master, so this has to come before the guest enters
    // in any test.
    Enter(master_, "master");
  }

  // Both clients name the same room, so the first call creates it and the next one joins it. The
  // connection gets its frames before the join is asked for, and the join gets more before the
  // caller goes on.
  void Enter(Engine::RoomClient& client, const char* device) {
    client.Settings.RealtimeApplicationId = "RovazodaRooms";
    client.Authentication = TestPlayer(server_, device).Authentication();
    client.Connect();
    RunFrames(2);
    client.JoinOrCreateRoom("Room", {});
    RunFrames(10);
  }
  template <class Character = EnemyComponent>
  static Character& Prepared(Engine::GameObject* object) {
    auto& character = *Engine::Ref(object)->Get<Character>();
    Await(character.PrepareEntity(false));
    // Gives the other client time to receive the object; CopyOf called right after creation could
    // find nothing.
    RunFrames(10);
    return character;
  }
  template <class Character>
  static Character& CopyOf(const Character& original, Engine::RoomClient& at) {
    return *Engine::Ref(at.Objects().FindView(original.View()->Id()))->Object().template Get<Character>();
  }

  // Declared before the master's client, so it is built earlier and destroyed later than the
  // client that talks to it.
  TestServer server_;
  Engine::RoomClient master_;
  // The process-wide main client, which GuestsViews searches too; the master's client belongs to
  // the fixture alone.
  Engine::RoomClient& guest_ = Engine::RoomClient::Main();
};

TEST_F(EnemiesInARoom, ACopyStrikesOnceForEachBlowAndFightsOnWhenTheMasterLeaves) {
  Engine::GameObject* made = master_.Objects().InstantiateRoomObject("Enemies/Stillwalker");
  made->Get<EnemyComponent>()->UpdateLevel(2);  // before it has its weapons, as on a device that loads for longer
  auto& original = Prepared(made);
  EXPECT_EQ(original.HeldWeapon()->Level(), 2);
  // The guest enters after the level was set, so the copy has to learn it from the state of the
  // room.
  Enter(guest_, "guest");
  EnemyComponent& copy = CopyOf(original, guest_);
  EXPECT_EQ(copy.CharacterStats->Level(), 2);
  EXPECT_EQ(copy.Health()->Max(), original.Health()->Max());
  EXPECT_EQ(copy.HeldWeapon()->Level(), 2);

  int blows = 0, mirrored = 0;
  original.HeldWeapon()->OnWeaponTriggered.Subscribe(original, [&](auto&) { ++blows; });
  copy.HeldWeapon()->OnWeaponTriggered.Subscribe(copy, [&](auto&) { ++mirrored; });
  CharacterComponent& prey = SpawnDummy({0, 0, 1.5f}, TargetClass::Ally);
  ASSERT_TRUE(ComesTo([&] { return blows == 2; }, 20));
  // After two blows the original is kept from striking again, and the wait lets late messages
  // arrive. The copy must then have struck exactly twice: fewer means a lost blow, more a doubled
  // one.
  original.canAggro = false;
  original.SetCurrentTarget(nullptr);
  RunFor(5);
  EXPECT_EQ(mirrored, 2);

  master_.LeaveRoom();
  prey.NavMeshAgent->Warp({0, 0, 2.5f});
  // Read after the master has left, so what is lost from here on must be the work of the copy that
  // the guest has taken over.
  const float health = prey.Health()->Current();
  EXPECT_TRUE(ComesTo([&] { return copy.IsMine() && prey.Health()->Current() < health; }));
}

TEST_F(EnemiesInARoom, TheDeadGoEverywhereButNobodyGoesWithTheMastersScene) {
  Enter(guest_, "guest");
  auto& doomed = Prepared(master_.Objects().InstantiateRoomObject("Enemies/Stillwalker"));
  auto& kept = Prepared(master_.Objects().InstantiateRoomObject("Enemies/Stillwalker", {9, 0, 0}));
  // These turn empty when their objects are destroyed, which the checks below ask about; a plain
  // reference would dangle.
  const Engine::Ref<EnemyComponent> doomedCopy = CopyOf(doomed, guest_), keptCopy = CopyOf(kept, guest_);

  Hurt(doomed, 1000);
  RunFor(0.2);
  EXPECT_TRUE(doomedCopy->IsDead());
  EXPECT_TRUE(ComesTo([&] { return !doomedCopy; }, 3));

  // Static, so the scene is registered under its name once and stays known for as long as the
  // process runs.
  static const Engine::SceneContent mastersLevel("Tests/MastersLevel",
                                                 [](Engine::Scene& scene) { scene.Add("Level"); });
  Engine::Scene& level = Engine::Scenes::Load("Tests/MastersLevel");
  // Ties the master's enemy to that level, so unloading the scene takes it along. The guest has
  // not left any scene, so its copy has to remain.
  kept.Object().SetParent(level.Roots().front().get());
  Engine::Scenes::Unload(level);
  RunFor(0.5);
  EXPECT_TRUE(keptCopy);
}

TEST_F(EnemiesInARoom, ABurstStopsEverywhere) {
  Enter(guest_, "guest");
  auto& original = Prepared(master_.Objects().InstantiateRoomObject("Enemies/Tollman"));
  EnemyComponent& copy = CopyOf(original, guest_);
  // Looping keeps the burst from ending by itself on either side, so the one end counted later
  // must come from StopAttack.
  for (EnemyComponent* each : {&original, &copy}) each->HeldWeapon()->Loop = true;
  int ends = 0;
  copy.HeldWeapon()->OnAttackEnd.Subscribe(copy, [&](auto&) { ++ends; });
  original.UseWeapon();
  RunFrames(5);
  ASSERT_TRUE(copy.IsAttacking() && ends == 0);
  original.StopAttack();
  RunFrames(5);
  EXPECT_EQ(ends, 1);
}

TEST_F(EnemiesInARoom, NobodyDiesWithoutADeadlyBlow) {
  Enter(guest_, "guest");
  auto& original = Prepared(master_.Objects().InstantiateRoomObject("Enemies/Stillwalker"));
  const Engine::Ref<EnemyComponent> copy = CopyOf(original, guest_);
  // Sends the death call without any damage before it. The enemy has to live on at the guest, even
  // after the master has left and the guest is in charge.
  ForgeCall(*original.View(), "DoDeath");
  RunFor(0.2);
  master_.LeaveRoom();
  RunFor(3);
  EXPECT_TRUE(copy && !copy->IsDead());
}

TEST_F(EnemiesInARoom, AGuestCanBreakAHandAndTheBossOutlivesItsMaster) {
  Enter(guest_, "guest");
  auto& original = Prepared<ForestPrimeBossComponent>(master_.Objects().InstantiateRoomObject("Enemies/OldKnot"));
  ForestPrimeBossComponent& copy = CopyOf(original, guest_);
  auto& player = Prepared<PlayerComponent>(guest_.Objects().Instantiate("Characters/Drovask", {0, 0, 15}));
  const auto hasLeftHand = [](ForestPrimeBossComponent& boss) {
    return boss.GetArmHealth(-1)->Object().Get<BossHand>()->IsShown();
  };

  // The blow falls on the guest's copy, yet the hand has to vanish on both sides.
  Hurt(*copy.GetArmHealth(-1), 100, &player.Object());
  EXPECT_TRUE(ComesTo([&] { return !hasLeftHand(original) && !hasLeftHand(copy); }));
  RunFor(0.5);
  // 800 on both devices means that the 100 points were taken once, not once for each device.
  EXPECT_EQ(original.Health()->Current(), 800);
  EXPECT_EQ(copy.Health()->Current(), 800);

  original.Health()->Kill(true);
  RunFor(1);
  master_.LeaveRoom();
  // One second of the death has passed with the master, and the guest has to finish the rest. The
  // full ReviveTime as a limit therefore leaves about a second to spare.
  ASSERT_TRUE(ComesTo([&] { return !copy.IsDead(); }, copy.ReviveTime));
  EXPECT_EQ(copy.CharacterStats->Level(), 2);
  EXPECT_TRUE(hasLeftHand(copy));
  EXPECT_TRUE(ComesTo([&] { return copy.IsAttacking(); }));
}

TEST_F(EnemiesInARoom, AFelledBossIsWonByWhoComesBackButNotByWhoComesLate) {
  // Counts deaths dealt by a weapon of the main entity, the guest's own player. A death without an
  // inflictor, or with one that is no weapon, adds 0.
  struct Kills : Event::IEntityEventHandler {
    Kills() { Event::EntityEventDispatcher::Register(*this); }
    void EntityEventHandler_OnDead(const DamageReceivedEventArgs& death) override {
      const auto* weapon = death.Inflictor ? death.Inflictor->Get<WeaponComponent>() : nullptr;
      ofPlayer += weapon && weapon->Entity()->IsMainEntity;
    }
    int ofPlayer = 0;
  } kills;
  auto& boss = Prepared<ForestPrimeBossComponent>(master_.Objects().InstantiateRoomObject("Enemies/OldKnot"));
  // Keeps the boss dead through all three visits below.
  boss.ReviveTime = 1000;
  boss.Health()->Kill(true);
  RunFor(0.5);
  SpawnPlayer({0, 0, 15});
  const auto encounter = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("OldKnotsHollow"));
  // Plays one visit to the same encounter: sets how many enemies were met before and whether it is
  // already won, lets the guest enter and leave, and returns the success with the kills so far.
  // The encounter is started anew each time, but the kills add up over the calls.
  const auto joinAfter = [&](int enemiesMet, bool isWon) {
    Profile().Outing.SetCurrentEncounter(encounter);
    encounter->Initiate({}, {});
    encounter->EncounterCompletion->GoOnAfter(enemiesMet);
    encounter->Success = isWon;
    Enter(guest_, "guest");
    RunFor(2);
    guest_.LeaveRoom();
    RunFor(1);
    return std::pair(encounter->Success, kills.ofPlayer);
  };
  // Whoever met nobody before finds a dead boss and wins nothing. Whoever had met it wins and gets
  // the kill. In the third visit the total stays at 1, so a victory already won isn't counted
  // again; the order of the three calls matters for that.
  EXPECT_EQ(joinAfter(0, false), std::pair(false, 0));
  EXPECT_EQ(joinAfter(1, false), std::pair(true, 1));
  EXPECT_EQ(joinAfter(1, true), std::pair(true, 1)) << "he saw it fall";
}

}  // namespace
}  // namespace Game
