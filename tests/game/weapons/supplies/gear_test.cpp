/*
 * Puts gear on and off and checks which mesh the figure shows and how its maximum health changes.
 * For the player the equipped inventory in the profile leads and the figure follows a few frames
 * later; an ally is dressed through his gear manager directly. HeadOf gives the mesh now on the
 * head, and WornMeshOf the one a gear should show. The last two tests cover the preview figure and
 * the loading of a character's visual.
 */
#include "content/kit/model.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/gear/character_gear_preview_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"
#include "supply_fixture.h"

namespace Game {

using WornGear = SupplyFixture;

// Builds the name from the last part of the picture's path plus "Worn": a picture ending in
// "/HideCapGrey" gives "HideCapGreyWorn".
static const Engine::Mesh* WornMeshOf(const UsableItemInstance& gear) {
  const std::string picture = gear.Image();
  return Kit::MeshOf(picture.substr(picture.rfind('/') + 1) + "Worn").get();
}

TEST_F(WornGear, WhatIsFoundIsPutOnWhileItsSlotIsFree) {
  PlayerInventories& inventories = Profile().Inventories;
  PlayerComponent& player = SpawnPlayer();
  const Engine::Mesh* bareHead = HeadOf(player);
  const float bareHealth = player.Health()->Max();

  Give("HideCap_01");
  const auto spare = Give("PaddedHood_01");
  RunFrames(3);
  const auto cap = inventories.EquippedGears->GetItemByID("HideCap_01");
  ASSERT_TRUE(cap);
  EXPECT_EQ(HeadOf(player), WornMeshOf(*cap));
  // The cap adds 8 to the maximum, which has to go again when the head is bare.
  EXPECT_EQ(player.Health()->Max(), bareHealth + 8);
  // The head is taken, so the hood stays in the backpack.
  EXPECT_EQ(spare->Inventory(), inventories.GetBackpackGears());

  // Both slots are filled, so the trade swaps them: the hood goes on and the cap comes off in one
  // step.
  InventoryBase::Trade(inventories.GetBackpackGears(), spare->Index(), inventories.EquippedGears, cap->Index(), 1);
  RunFrames(3);
  const auto hood = inventories.EquippedGears->GetItemByID("PaddedHood_01");
  ASSERT_TRUE(hood);
  EXPECT_EQ(HeadOf(player), WornMeshOf(*hood));
  EXPECT_EQ(player.CharacterGearManagerComponent->Gears().size(), 1u);

  InventoryBase::Trade(inventories.EquippedGears, hood->Index(), inventories.GetBackpackGears(), -1, 1);
  RunFrames(3);
  EXPECT_EQ(HeadOf(player), bareHead);
  EXPECT_EQ(player.Health()->Max(), bareHealth);
}

TEST_F(WornGear, ThePlayerArrivesInWhatHeWears) {
  ASSERT_TRUE(Profile().Stock.TryAddToEquippedGears("HideCap_01", 1));
  PlayerComponent& player = SpawnPlayer();
  const float health = player.Health()->Max();
  const auto cap = Profile().Inventories.EquippedGears->GetItemByID("HideCap_01");
  EXPECT_EQ(HeadOf(player), WornMeshOf(*cap));
  // Equipping what is already worn succeeds, but the health bonus must not be added a second time.
  EXPECT_TRUE(Await(player.CharacterGearManagerComponent->Equip(cap)));
  EXPECT_EQ(player.Health()->Max(), health);
}

TEST_F(WornGear, AnAllyLosesOnlyWhatHeDrops) {
  CharacterComponent& ally = SpawnCarrier({0, 0, 0});
  CharacterGearManagerComponent& gear = *ally.CharacterGearManagerComponent;
  const Engine::Mesh* bareHead = HeadOf(ally);
  for (const char* id : {"HideCap_01", "PaddedHood_01"}) ally.Backpack->TryAddItem(id, 1);
  const auto carried = ally.Backpack->GetGearsInventory();

  // He does not carry the helm, so he cannot put it on.
  EXPECT_FALSE(Await(gear.Equip(std::string("WardenHelm_01"))));
  const auto stillLoading = gear.Equip(std::string("PaddedHood_01"));
  // Comes while the hood is still loading. The later call wins: the pending one ends with false,
  // and the hood must not appear once its mesh has arrived.
  EXPECT_TRUE(gear.Unequip("PaddedHood_01"));
  EXPECT_FALSE(Await(stillLoading));
  EXPECT_EQ(HeadOf(ally), bareHead);

  EXPECT_TRUE(Await(gear.Equip(std::string("HideCap_01"))));
  // The hood is carried but not worn, so dropping it leaves the cap on. Dropping the cap bares the
  // head and removes it from the worn gears.
  ally.Backpack->OnDropItem(carried->GetItemByID("PaddedHood_01"));
  EXPECT_EQ(HeadOf(ally), WornMeshOf(*carried->GetItemByID("HideCap_01")));
  ally.Backpack->OnDropItem(carried->GetItemByID("HideCap_01"));
  EXPECT_EQ(HeadOf(ally), bareHead);
  EXPECT_TRUE(gear.Gears().empty());
}

TEST_F(WornGear, TheSecondMeshOfAPartGoesWithIt) {
  Engine::GameObject& figure = Make("Figures/Preview", {0, 0, 0});
  auto& preview = *figure.Get<CharacterGearPreviewComponent>();
  Engine::GameObject& helmet = Engine::Scenes::Active().Add("Helmet");
  // One helmet made of two meshes, which have to be added and removed together.
  for (const char* model : {"WardenHelmRime", "HideCapGrey"}) {
    helmet.AddChild(model).Add<Engine::SkinnedRenderer>().SetMesh(Kit::MeshOf(model));
  }
  const auto shown = [&] { return figure.GetAllBelow<Engine::SkinnedRenderer>(); };

  preview.AddBodyPart(&helmet, preview.GetSkinnedMeshRenderer(CategoryRoles().Head()));
  // The figure has 3 renderers. The helmet's two replace the head: 3 - 1 + 2 = 4. Without gear it
  // is back to 3, so neither of the two may be left over.
  EXPECT_EQ(shown().size(), 4u);
  for (const auto* renderer : shown()) EXPECT_EQ(renderer->Object().Layer(), GameLayers::CustomizableCharacter);
  preview.SetEquipedGear({});
  preview.Init();
  EXPECT_EQ(shown().size(), 3u);
}

TEST_F(WornGear, AVisualIsLoadedOnceAndAgainAfterAFailure) {
  Engine::GameObject& root = Engine::Scenes::Active().Add("Somebody");
  auto& loader = root.Add<VisualCharacterLoaderComponent>();
  // No such figure exists. The call finishes without a visual and must not keep the next one from
  // loading.
  loader.prefabName = "Figures/Nobody";
  Await(loader.CreateVisualCharacter());
  EXPECT_FALSE(loader.Visual);

  loader.prefabName = "Figures/Tobb";
  loader.rigScale = 2;
  loader.visualOffset = {1, 0, 0};
  root.Transform.SetRotation(Engine::FromAngles({0, 90, 0}));
  const auto first = loader.CreateVisualCharacter();
  // The second call must not build another figure; the single child below proves it.
  EXPECT_TRUE(loader.CreateVisualCharacter().IsCompleted());
  Await(first);
  ASSERT_EQ(root.Children().size(), 1u);
  // The root is turned by 90 degrees, yet the offset still points along the world's x. Turned with
  // the root, it would give an x of 0.
  EXPECT_NEAR(loader.Visual->Transform.Position().x, 1, 1e-5);
  EXPECT_EQ(loader.Visual->Transform.LocalScale(), Engine::Vector3(2));
  EXPECT_TRUE(loader.Anchors && loader.Animator && loader.AnimatorEvents);
}

}  // namespace Game
