/*
 * Runs several room clients in one process and checks that drops, gear and consumables agree
 * between them. The host creates the room and so starts as its master; the guest joins in the
 * fixture and a latecomer where a test needs one. Each client has its own copy of a networked
 * object, tied to the others by a shared view ID, and the copies lie side by side in the same
 * world. A test acts on one client, lets messages pass with Settle or RunFor, and then looks at
 * the copies of the others.
 */
#include "engine/online/rooms/room_client.h"
#include "forged_call.h"
#include "game/network/rooms/room_network_async.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "game/weapons/traps/beartrap_component.h"
#include "log_lines.h"
#include "online_fixture.h"
#include "supply_fixture.h"

namespace Game {

// A character with little more than a backpack, light enough to give each client one. It is
// registered by name, since clients instantiate objects by template name.
static const Engine::Template porterTemplate("Tests/Porter", [](Engine::GameObject& root) {
  Characters::AddCharacter<CharacterComponent>(root, {"Drovask", "Stillwalker", TargetClass::Ally});
  root.Add<CharacterBackpackComponent>();
});

// All devices have their objects in the one world of the test, so it says itself who touches what.
class SuppliesInARoom : public OnlineFixture, public Arena {
 protected:
  // The order matters: the room has to exist before the guest can join it, and the porter's
  // template is listed before a test spawns one.
  SuppliesInARoom() {
    LogIn();
    EmptyTheProfile();
    Await(RoomNetwork().ConnectToRoomService());
    Await(RoomNetwork().CreateEncounterRoom("Room"));
    RoomNetwork().FigureTemplates.push_back("Tests/Porter");
    Join(guest_, "guest");
  }

  // Joining needs a finished connection, hence the wait in between. Each device name gives its own
  // test player, while the settings are taken from the host.
  void Join(Engine::RoomClient& client, const std::string& device) {
    client.Settings = host_.Settings;
    client.Authentication = TestPlayer(server_, device).Authentication();
    client.Connect();
    RunUntil([&] { return client.IsConnectedAndReady(); });
    client.JoinRoom("Room");
    Settle();
  }
  // Drops in these tests lie at z = 10. With the default z, porters at x = 0, 4 and 8 are about 5,
  // 6.4 and 9.4 away, which is near enough to take them.
  static CharacterComponent& SpawnPorter(Engine::RoomClient& client, float x, float z = 5) {
    auto& porter = *client.Objects().Instantiate("Tests/Porter", {x, 0, z})->Get<CharacterComponent>();
    porter.Backpack->Initialized();
    Await(porter.PrepareEntity(false));
    Settle();
    return porter;
  }
  // Gives this client's own copy, or null if it does not know the view. A search through the scene
  // could return the copy of any client.
  template <class T>
  static T* CopyOn(Engine::RoomClient& client, int viewID) {
    const Engine::NetworkView* view = client.Objects().FindView(viewID);
    return view ? view->Object().Get<T>() : nullptr;
  }
  // Reports the contact to one copy without moving anyone. In a shared world, a real step would
  // touch the copies of all clients at once.
  static void StepOn(int viewID, CharacterComponent& character) {
    auto* collectible = CopyOn<CollectibleComponent>(*character.View()->Client(), viewID);
    collectible->Object().TellContact(&Engine::Component::OnContactBegan, {character.Object(), true});
  }
  // It does not matter whose copy is found first, since all copies of a drop share this ID.
  static int IdOfCollectible() {
    return Engine::Scenes::FindFirst<CollectibleComponent>()->Object().Get<Engine::NetworkView>()->Id();
  }

  Engine::RoomClient& host_ = Engine::RoomClient::Main();
  Engine::RoomClient guest_, latecomer_;
};

TEST_F(SuppliesInARoom, OfTwoWhoStepOnADropAtOnceOnlyOneGetsIt) {
  Join(latecomer_, "latecomer");
  const std::array porters{&SpawnPorter(guest_, 0), &SpawnPorter(latecomer_, 4), &SpawnPorter(host_, 8)};
  // Two takers are the guest and the latecomer, neither of them the master; with three, the host
  // competes as well.
  for (size_t takers : {2u, 3u}) {
    porters[0]->Backpack->DropItem("Collectibles/Weapon", {0, 0, 10}, "Revolver_02", 1);
    Settle();
    EXPECT_EQ(OnTheGround(), std::vector<std::string>(3, "Revolver_02 1"));  // once on each device

    const int drop = IdOfCollectible();
    // No time passes between the contacts, so all requests are under way before any answer
    // arrives.
    for (CharacterComponent* porter : std::span(porters).first(takers)) StepOn(drop, *porter);
    RunFor(1.5);
    int taken = 0;
    for (CharacterComponent* porter : porters) {
      taken += porter->Backpack->GetQuantity("Weapon", "Revolver_02");
      // Emptied after counting, so that the next round starts from zero.
      porter->Backpack->DestroyEntireBackpack();
    }
    EXPECT_EQ(taken, 1);
    // Inactive objects count too, so a copy that was merely hidden would be found.
    EXPECT_FALSE(Engine::Scenes::FindFirst<CollectibleComponent>(Engine::GameObject::Which::All));
  }
}

TEST_F(SuppliesInARoom, NobodyTakesOrDestroysADropFromAfar) {
  // At z = -10 the porter is 20 away from the drop, too far to take it.
  CharacterComponent& porter = SpawnPorter(guest_, 0, /*z=*/-10);
  SpawnPorter(host_, 4).Backpack->DropItem("Collectibles/Weapon", {0, 0, 10}, "Revolver_02", 1);
  Settle();
  const int drop = IdOfCollectible();
  StepOn(drop, porter);
  // Sends the call for the drop's removal straight to its view, without a pickup. The distance has
  // to hold it back as well, so the drop remains on both devices.
  ForgeCall(*guest_.Objects().FindView(drop), "DestroyCollectible");
  RunFor(1.5);
  EXPECT_EQ(porter.Backpack->GetQuantity("Weapon", "Revolver_02"), 0);
  EXPECT_EQ(OnTheGround(), std::vector<std::string>(2, "Revolver_02 1"));
}

TEST_F(SuppliesInARoom, ALatePlayerFindsTheRestAndCanTakeItWhenTheMasterHasLeft) {
  auto& player = *host_.Objects().Instantiate("Characters/Drovask")->Get<PlayerComponent>();
  Await(player.PrepareEntity(true));
  Settle();
  const int stack = MetaData().GetItemByID("Rope_01")->MaximumStack();
  // All the rope that fits into the consumables. With a stack of 5 and 10 slots that is 50; 52 are
  // dropped, and 2 remain for the latecomer.
  const int room = stack * Profile().Inventories.GetBackpackConsumbles()->CurrentMaximumCapacity();
  player.Backpack->DropItem("Collectibles/Rope", {0, 0, 10}, "Rope_01", room + 2);
  Settle();
  const int drop = IdOfCollectible();
  StepOn(drop, player);
  // Checked without waiting: the host is the master and gets the items at once.
  EXPECT_EQ(Carried("Rope_01"), room);

  Join(latecomer_, "latecomer");
  // The latecomer joined after the host took his share, so he has to learn the reduced amount, and
  // a new master has to know it too.
  Await(RoomNetwork().LeaveRoom());
  CharacterComponent& porter = SpawnPorter(latecomer_, 4);
  StepOn(drop, porter);
  RunFor(1.5);
  EXPECT_EQ(porter.Backpack->GetQuantity("Consumable", "Rope_01"), 2);
  EXPECT_EQ(OnTheGround(), std::vector<std::string>{});
}

TEST_F(SuppliesInARoom, TheMasterMakesOnlyWhatTheTablesAllow) {
  CharacterComponent& porter = SpawnPorter(guest_, 0);
  const LogLines log;
  const Engine::Vector3 place{0, 0, 10};
  // The four drops each break one rule: a template that is no collectible, an item that cannot be
  // had, a quantity of zero and one that is far too large.
  porter.Backpack->DropItem("Characters/Drovask", place, "Wood", 1);
  porter.Backpack->DropItem("Collectibles/Wood", place, "Moonlight", 1);
  porter.Backpack->DropItem("Collectibles/Wood", place, "Wood", 0);
  porter.Backpack->DropItem("Collectibles/Wood", place, "Wood", 2'000'000'000);
  const int ofTheHost = SpawnPorter(host_, 4).View()->Id();
  // Here the request itself would be fine, but the guest sends it through a porter that belongs to
  // the host.
  ForgeCall(*guest_.Objects().FindView(ofTheHost), "SyncDropItem", std::string("Collectibles/Wood"), place,
            std::string("Wood"), 1, std::string());
  Settle();
  // Just the two porters; a single accepted drop would add a third view.
  EXPECT_EQ(host_.Objects().Views().size(), 2u);
}

TEST_F(SuppliesInARoom, CopiesWearAndUseWhatTheirOwnerDoes) {
  Profile().Identity.ProfileImage.clear();  // nobody here could read the record that tells his looks
  for (const char* id : {"HideCap_01", "HideJerkin_01"}) Profile().Stock.TryAddToEquippedGears(id, 1);
  auto& player = *host_.Objects().Instantiate("Characters/Drovask")->Get<PlayerComponent>();
  Await(player.PrepareEntity(true));
  RunFor(1.5);
  const auto& copy = *CopyOn<PlayerComponent>(guest_, player.View()->Id());
  const Engine::Mesh* cap = HeadOf(player);
  EXPECT_EQ(HeadOf(copy), cap);

  // Takes the cap off before the latecomer joins. He must see the present state, and the guest,
  // who saw the cap, must see it go.
  InventoryBase::Trade(Profile().Inventories.EquippedGears, EquippedGearInventory::headSlot,
                       Profile().Inventories.GetBackpackGears(), -1, 1);
  Join(latecomer_, "latecomer");
  RunFor(1.5);
  EXPECT_NE(HeadOf(player), cap);
  EXPECT_EQ(HeadOf(copy), HeadOf(player));
  EXPECT_EQ(HeadOf(*CopyOn<PlayerComponent>(latecomer_, player.View()->Id())), HeadOf(player));

  player.Backpack->TryAddItem("JawTrap_01", 2);  // found after the snapshot
  Profile().Equipment.EquipConsumable(Profile().Inventories.GetBackpackItemByID("JawTrap_01"));
  for (int use = 0; use < 2; ++use) {
    ASSERT_TRUE(player.ConsumableManager->UseConsumable());
    ASSERT_TRUE(ComesTo([&] { return !player.IsUsingConsumable(); }));
  }
  RunFor(1);
  EXPECT_EQ(Engine::Scenes::FindAll<BeartrapComponent>().size(), 6u);  // two on each device

  // The head is free since the trade, so this cap is put on at once and the copy has to follow,
  // including the health it adds.
  Profile().Stock.TryAddToEquippedGears("HideCap_02", 1);
  player.Backpack->TryAddItem("Axe_01", 1);
  RunFor(2);
  EXPECT_EQ(HeadOf(copy), HeadOf(player));
  EXPECT_EQ(copy.Health()->Max(), player.Health()->Max());
  EXPECT_TRUE(copy.WeaponManager->HasAxe());
}

// Of the fallen one's figures, each device sees its own only.
TEST_F(SuppliesInARoom, APackThatDoesNotRaiseAFriendIsKept) {
  const auto spawn = [](Engine::RoomClient& client) -> PlayerComponent& {
    auto& player = *client.Objects().Instantiate("Characters/Drovask")->Get<PlayerComponent>();
    Await(player.PrepareEntity(false));
    return player;
  };
  const Engine::Ref fallen = spawn(guest_), helper = spawn(host_);
  RunFor(1.5);
  // Kept before anything happens to the figure, as the same ID finds the host's copy of it.
  const int id = fallen->View()->Id();
  const auto& copy = *CopyOn<PlayerComponent>(host_, id);
  const auto isOver = [&] { return !helper->IsUsingConsumable(); };
  const auto packs = [&] { return helper->Backpack->GetQuantity("Consumable", "HealthPack_01"); };
  helper->Backpack->TryAddItem("HealthPack_01", 2);
  ASSERT_TRUE(helper->ConsumableManager->EquipFirstAvailableConsumable());

  // The host must choose its own copy as the target, so the guest's figure is out of the registry
  // while the use begins. One frame later they change places, because raising him is up to the
  // guest's device, which has to find its own figure.
  const auto help = [&] {
    Hurt(*fallen, 10'000);
    // The death has to reach the host's copy first, or there would be nobody to raise.
    Settle();
    ASSERT_TRUE(copy.IsDead());
    Registry().UnregisterTarget(*AsTarget(*fallen));
    RunFrames(3);
    ASSERT_TRUE(helper->ConsumableManager->UseConsumable());
    RunFrames(1);
    Registry().RegisterTarget(*AsTarget(*fallen));
    Registry().UnregisterTarget(*AsTarget(copy));
  };
  help();
  ASSERT_TRUE(ComesTo(isOver));
  EXPECT_FALSE(fallen->IsDead() || copy.IsDead());
  // The first help succeeds and costs one of the two packs.
  EXPECT_EQ(packs(), 1);

  help();
  RunFor(2);
  // The guest leaves in the middle of the use, so nobody is there to be raised. The use still
  // ends, and the second pack is kept.
  guest_.LeaveRoom();
  ASSERT_TRUE(ComesTo(isOver));
  EXPECT_EQ(packs(), 1);
}

}  // namespace Game
