/*
 * Runs two devices against one test server and checks that the copy of a player on the second
 * device holds what the player himself does on the first. The fixture connects the owner and
 * spawns his character; a test calls JoinAndWatch when it wants the guest, so whatever happened
 * before has to reach him as a late joiner. Nothing arrives by itself: messages travel only while
 * Pass steps the frames, which is why deeds are followed by a short wait before anything is
 * compared.
 */
#include <random>

#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "forged_call.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "shooting_range.h"
#include "test_server.h"

namespace Game {

// Stands outside the tests because it is asked for by its name, and the name has to be known by
// then.
static const Engine::Template namedWeapon("Tests/Weapons/Named", [](Engine::GameObject& root) {
  root.Add<Engine::NetworkView>();
  root.Add<WeaponStatsComponent>();
});

// A player's character and its copy on another device stand on one floor.
class SharedWeapons : public ShootingRange {
 protected:
  SharedWeapons() {
    Join(ownersDevice_, "owner");
    owner_ = ownersDevice_.Objects().Instantiate("Characters/Drovask")->Get<PlayerComponent>();
    Await(owner_->PrepareEntity(/*isMainEntity=*/true));
    Pass(0.2);
  }

  // Settings and identity have to be in place before Connect, and the connection needs some frames
  // before a room can be asked for. Both devices name the same room: the first one creates it and
  // the second one finds it.
  void Join(Engine::RoomClient& device, const char* name) {
    device.Settings.RealtimeApplicationId = "RovazodaRooms";
    device.Authentication = TestPlayer(server_, name).Authentication();
    device.Connect();
    Pass(0.1);
    device.JoinOrCreateRoom("Range", {});
    Pass(0.5);
  }
  PlayerComponent& JoinAndWatch() {
    Join(guestsDevice_, "guest");
    // The copy bears the same view ID as the original, which is how it is found among the guest's
    // objects.
    return *Engine::Ref(guestsDevice_.Objects().FindView(owner_->View()->Id()))->Object().Get<PlayerComponent>();
  }
  // The tests count on the latest find being the weapon in hand.
  void OwnerFinds(const std::string& id) {
    owner_->Backpack->TryAddItem(MakeItem(id));
    Pass(0.3);
  }

  // Members are destroyed from the last to the first, so the server outlives both devices that are
  // connected to it.
  TestServer server_;
  Engine::RoomClient ownersDevice_, guestsDevice_;
  Engine::Ref<PlayerComponent> owner_;
};

TEST_F(SharedWeapons, ALateJoinerSeesTheLastWeaponAndFollowsSwitchesAndReloads) {
  OwnerFinds("Longbow_01");
  OwnerFinds("Billhook_01");
  PlayerComponent& copy = JoinAndWatch();
  ASSERT_TRUE(copy.HeldWeapon());
  EXPECT_EQ(copy.HeldWeapon()->WeaponID(), "Billhook_01");

  OwnerFinds("Revolver_01");
  Await(owner_->BroadcastInventory());
  Pass(0.3);
  ASSERT_TRUE(copy.HeldWeapon());
  EXPECT_EQ(copy.HeldWeapon()->WeaponID(), owner_->HeldWeapon()->WeaponID());
  // The whole inventory was told again to somebody who knew most of it. The old weapon has to be
  // gone, not left beside the new one.
  EXPECT_EQ(copy.Object().GetAllBelow<WeaponComponent>().size(), 1u);

  owner_->WeaponManager->SwitchWeapon(owner_->WeaponManager->GetAvailableWeaponAt(1), WeaponSlot::Primary, true);
  Pass(0.2);
  // Nobody has fired, so a round is taken on both devices to give them something to reload.
  for (PlayerComponent* each : {owner_.Get(), &copy}) each->HeldWeapon()->AmmoWeapon()->RemoveAmmo(1);
  owner_->Reload();
  Pass(0.2);
  EXPECT_TRUE(copy.IsReloading());
}

TEST_F(SharedWeapons, ACopyThatIsStillInItsAttackFollowsASwitchAllTheSame) {
  OwnerFinds("Billhook_01");
  PlayerComponent& copy = JoinAndWatch();
  SetStats(*copy.HeldWeapon(), {{Stat::AttackSpeed, 10}});
  copy.HeldWeapon()->shouldAim = false;
  copy.CharacterAnimator()->AimingTransitionTime = frame;
  // Only the copy attacks, on its own device. No time passes before the owner switches, so the
  // news reaches it in the middle of the attack.
  ASSERT_TRUE(copy.WeaponManager->UseWeapon());
  owner_->WeaponManager->SwitchWeapon(owner_->WeaponManager->GetAvailableWeaponAt(0), WeaponSlot::Primary, true);
  Pass(0.4);
  EXPECT_EQ(copy.HeldWeapon()->WeaponID(), "Punch_01");
}

// The weapon gets its name before the guest is there, so he has to learn it on joining.
TEST_F(SharedWeapons, AWeaponIsNamedForWhoJoinsLaterToo) {
  Engine::GameObject& named = *ownersDevice_.Objects().Instantiate("Tests/Weapons/Named");
  auto& weapon = *named.Get<WeaponStatsComponent>();
  weapon.Initialize("Billhook", 3);
  JoinAndWatch();
  const int id = named.Get<Engine::NetworkView>()->Id();
  const auto& copy = *guestsDevice_.Objects().FindView(id)->Object().Get<WeaponStatsComponent>();
  EXPECT_EQ(copy.WeaponID, "Billhook");
  EXPECT_EQ(copy.Level(), 3);
  // Without this, two weapons that both do no damage would pass as equal.
  EXPECT_GT(weapon.Damage(), 0);
  EXPECT_EQ(copy.Damage(), weapon.Damage());
}

// The line falls silent in the middle of anything, and then tells all at once.
TEST_F(SharedWeapons, AfterAnyGapInTheLineACopyHoldsWhatItsOwnerDoes) {
  for (const char* id : {"Longbow_01", "Billhook_01", "Revolver_01", "Axe_01"}) OwnerFinds(id);
  const PlayerComponent& copy = JoinAndWatch();
  auto &enemy = PutPost(TargetClass::Enemy, {-1, 0, 1}), &tree = PutPost(TargetClass::Wood, {1, 0, 1});
  // A fixed seed repeats the same deeds in each run, so a round that fails can be played again.
  std::mt19937 dice(2);
  const auto below = [&](int end) { return std::uniform_int_distribution(0, end - 1)(dice); };
  const auto attack = [&] {
    owner_->SetCurrentTarget(AsTarget(enemy));
    owner_->UseWeapon();
  };
  const auto fell = [&] {
    owner_->SetCurrentInteractTarget(AsTarget(tree));
    owner_->UseInteract(/*forceInteract=*/true);
  };
  const auto take = [&] {
    auto& manager = *owner_->WeaponManager;
    manager.SwitchWeapon(manager.GetAvailableWeaponAt(below(4)), WeaponSlot::Primary, /*shouldThrowEvent=*/true);
  };
  const auto tellAll = [&] { Await(owner_->BroadcastInventory()); };
  // The dice below pick from six, so a new deed needs a new number there. Attacks and switches
  // stand twice and come up twice as often.
  const std::vector<std::function<void()>> deeds{attack, attack, take, take, fell, tellAll};

  for (int round = 0; round < 100; ++round) {
    for (int deed = 0; deed < 4; ++deed) {
      // Thrown anew before every deed: the line is held up one time in three, and a gap may last
      // over several deeds.
      server_.HoldUp(Engine::OnlineService::Rooms, below(3) == 0);
      deeds[static_cast<size_t>(below(6))]();
      // Anything from 0 to 0.9 seconds. With 0, two deeds fall into the same frame.
      Pass(below(10) * 0.1);
    }
    // The line has to be open again and the last attacks over before the two are compared, for in
    // between they may well differ.
    server_.HoldUp(Engine::OnlineService::Rooms, false);
    Pass(4);
    ASSERT_TRUE(copy.HeldWeapon()) << round;
    ASSERT_EQ(copy.HeldWeapon()->WeaponID(), owner_->HeldWeapon()->WeaponID()) << round;
  }
}

TEST_F(SharedWeapons, OnlyTheOwnerDecidesWhatHeHolds) {
  OwnerFinds("Billhook_01");
  // The call goes out from the guest's copy and asks for a switch that the owner never made.
  ForgeCall(*JoinAndWatch().View(), "SynchSwitchWeapon", 0, std::string("Punch_01"), true);
  Pass(0.3);
  EXPECT_EQ(owner_->HeldWeapon()->WeaponID(), "Billhook_01");
}

}  // namespace Game
