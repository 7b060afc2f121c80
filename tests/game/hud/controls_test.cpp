/*
 * Plays a level through the controls on the screen and the keys, and checks what reaches the
 * character and what the HUD shows in return. Begin() sets up the HUD with a character, after
 * which a test presses, drags or taps at screen points, or sets keys, and lets time run. Where the
 * moment of an effect isn't fixed, ComesTo() waits for a condition up to a limit. Several tests
 * turn on who is in charge, the player or autoplay, and on which finger holds a control. Items are
 * mostly given before Begin(), so that the character starts with them.
 */
#include "engine/gpu/sprite.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/hud/input/autoplay_button.h"
#include "game/hud/input/hud_skill_btn.h"
#include "game/hud/input/joystick.h"
#include "game/hud/weapons/weapon_box.h"
#include "game/hud/weapons/weapon_wheel.h"
#include "game/items/inventories/inventory.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popups/generic_popup.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "hud_fixture.h"

namespace Game {
namespace {

using HudControls = HudFixture;

TEST_F(HudControls, TheStickWalksTheCharacterUntilItIsLetGo) {
  Begin();
  Press({200, 150});
  MoveTo({400, 150});
  RunFor(0.5);
  // The finger is 200 pixels from where it went down, yet the direction's length stops at 1.
  EXPECT_EQ(ActionHud().joystickArea->Direction(), Engine::Vector2(1, 0));
  EXPECT_GT(Player().Position().x, 0.5f);
  EXPECT_TRUE(hub->JoystickMoved());

  Release();
  RunFor(0.3);
  const Engine::Vector3 stopped = Player().Position();
  RunFor(0.3);
  EXPECT_EQ(Player().Position(), stopped);
}

TEST_F(HudControls, AHeldStickAndAHeldButtonIgnoreAFurtherFinger) {
  Begin();
  const Engine::Vector2 shoot = MiddleOf(*ActionHud().ShootBtn);
  Press({200, 150}, 0);
  MoveTo({400, 150}, 0);
  Press(shoot, 1);
  // Finger 2 goes down and up on the stick and then on the button. Neither its press nor its
  // release may count for the fingers 0 and 1 that hold them.
  for (const Engine::Vector2 point : {Engine::Vector2(120, 150), shoot}) {
    Press(point, 2);
    Release(2);
    RunFor(0.1);
  }
  EXPECT_EQ(ActionHud().joystickArea->Direction(), Engine::Vector2(1, 0));
  EXPECT_TRUE(Player().Controls->WeaponAction.IsPressed());
}

TEST_F(HudControls, TheAutoplayTakesWhatItCanFromOneChestAfterTheOther) {
  Begin();
  // The backpack is filled with health packs, so those in the chests can't be taken. Autoplay has
  // to take the wood, leave the rest and still go on to the next chest.
  const auto bandages = Profile().Inventories.GetBackpackConsumbles();
  while (!bandages->IsFull(/*checkStackable=*/true)) bandages->TryAdd(MakeItem("HealthPack_01"));
  std::vector<ChestComponent*> chests;
  for (const float x : {4.f, 8.f}) {
    const auto found = Engine::Catalogue::Find<Engine::Template>("Containers/Crate");
    auto& chest = *Engine::Instantiate(*found, {x, 0, 0}).Get<ChestComponent>();
    chest.Interactable->Interaction.Subscribe(
        chest, [&](auto&, const auto&) { Menus().Push(UIManager::BackpackMenu, &chest); });
    RunFrames(1);
    chest.Inventory()->Empty();
    for (const char* item : {"HealthPack_01", "Wood"}) chest.Inventory()->TryAdd(MakeItem(item));
    chests.push_back(&chest);
  }
  Player().ConsumableManager->EquipConsumable(MakeItem("HealthPack_01"));
  Hurt(SpawnDummy({4, 0, 1}, TargetClass::Ally), 10);  // whom it leaves to the player
  Player().autoplayCmp->SetIsAutoplay(true);
  // A chest is done when it has been opened and is closed again. One that was never reached is
  // closed too, hence the first condition.
  const auto isDone = [](const ChestComponent* chest) { return chest->WasChestOpened() && !chest->IsChestOpened(); };
  EXPECT_TRUE(ComesTo([] { return Menus().IsTopKey(UIManager::BackpackMenu); }, 20));
  // The popup lies on top of the backpack menu, and autoplay must not close it to get on with its
  // looting.
  Menus().Push(UIManager::GenericPopup, GenericPopupData{.title = "A friend calls"});
  RunFor(2);
  EXPECT_TRUE(Menus().IsTopKey(UIManager::GenericPopup)) << "it waits for the player's own answer";
  Menus().Pop();
  EXPECT_TRUE(ComesTo([&] { return std::ranges::all_of(chests, isDone); }, 30));
  // One piece of wood from each of the two chests.
  EXPECT_EQ(Profile().Inventories.GetBackpackResources()->GetQuantityByItemID("Wood"), 2);
}

TEST_F(HudControls, KeysDoNothingBehindAMenu) {
  Begin();
  Menus().Push(UIManager::AboutPopup);
  RunFor(0.5);
  // D is never let go, so the same press that does nothing behind the popup moves the character
  // once the popup is gone.
  Engine::InputFeed::SetKey(Engine::KeyCode::D, true);
  RunFor(0.5);
  EXPECT_EQ(Player().Position().x, 0);

  Menus().Pop();
  RunFor(1);
  EXPECT_GT(Player().Position().x, 0.5f);
}

TEST_F(HudControls, TheStickKnowsItsDeadZoneAxesAndEightDirections) {
  Begin();
  Joystick& stick = *ActionHud().joystickArea;
  // Calls OnDrag() directly with a point relative to the background's middle, so no finger or
  // frame is involved and the direction can be read at once.
  const auto drag = [&](Engine::Vector2 way) {
    stick.OnDrag({.Position = MiddleOf(*stick.background) + way});
    return stick.Direction();
  };
  EXPECT_EQ(drag({5, 5}), Engine::Vector2(0, 0));
  // Half deflection at 42 pixels, so 84 pixels give the full length of 1.
  EXPECT_EQ(drag({0, -42}), Engine::Vector2(0, -0.5f));
  stick.SnapX = stick.SnapY = true;
  EXPECT_EQ(drag({40, 40}), Engine::Vector2(1, 1));
  // About 10 degrees off the vertical, near enough for the sideways part to be dropped. At 45
  // degrees, as above, both axes snap to 1.
  EXPECT_EQ(drag({10, 57}), Engine::Vector2(0, 1));
  EXPECT_EQ(drag({-57, -10}), Engine::Vector2(-1, 0));
  stick.AxisOptions = AxisOptions::Horizontal;
  // Mostly upwards, but with the vertical axis switched off the small sideways part is what
  // counts, and it snaps to 1.
  EXPECT_EQ(drag({15, 80}), Engine::Vector2(1, 0));
}

TEST_F(HudControls, AHeldButtonHoldsItsActionWhileAnotherFingerSteers) {
  Begin();
  const InputAction& run = Player().Controls->RunAction;
  Press({200, 150});
  MoveTo({200, 300});
  Press(MiddleOf(*ActionHud().runBtn), 1);
  RunFor(0.6);
  EXPECT_TRUE(run.IsPressed() && Player().IsSprinting());
  EXPECT_EQ(ActionHud().hideOnSprintContainer->Alpha, 0);
  EXPECT_LT(ActionHud().sprintFill->FillAmount(), 1);

  // No frame is stepped after the release: the action and the container's Alpha have to change
  // with the event itself.
  Release(1);
  EXPECT_FALSE(run.IsPressed());
  EXPECT_EQ(ActionHud().hideOnSprintContainer->Alpha, 1);
}

TEST_F(HudControls, FindsACharacterWhoComesLate) {
  // The HUD is shown before there is a character, the reverse of the usual order, and the button
  // has to reach the one who comes later.
  ShowHud();
  Await(party.SpawnCharacters());
  CharacterComponent& enemy = SpawnDummy({0, 0, 1.2f});
  Press(MiddleOf(*ActionHud().ShootBtn));
  EXPECT_TRUE(ComesTo([&] { return !enemy.Health()->AtMax(); }, 3));
}

TEST_F(HudControls, TheInteractButtonShowsWhatAPressWouldActOn) {
  Begin();
  HUDSkillBtn& button = *ActionHud().interactBtn;
  EXPECT_FALSE(button.IsSkillEnabled());
  Player().SetEnabled(false);  // it would choose its own targets

  Player().SetCurrentInteractTarget(&AddTarget(TargetClass::Wood | TargetClass::Lootable));
  // A consumable target is set and taken away again, after which the button has to fall back to
  // the interact target, whose Wood class calls for the axe.
  Player().SetCurrentConsumableTarget(&AddTarget(TargetClass::ShovelSpot));
  Player().SetCurrentConsumableTarget(nullptr);
  RunFrames(3);
  EXPECT_TRUE(button.IsSkillEnabled());
  EXPECT_EQ(button.skillIcon->OverrideSprite, Engine::Catalogue::Find<Engine::Sprite>("2d/Items/Axe"));
}

TEST_F(HudControls, TheConsumableButtonHealsAndGoesWithTheLastPack) {
  // The sole pack, so using it empties the stock and the button's container has to disappear.
  const Item pack = Give(backpack, "HealthPack_01");
  Begin();
  Player().ConsumableManager->EquipConsumable(pack);
  Hurt(Player(), 40);
  const float hurt = Player().Health()->Current();
  RunFor(0.6);
  Tap(MiddleOf(*ActionHud().ConsumableBtn));
  EXPECT_TRUE(ComesTo([&] { return !ActionHud().ConsumableBtnContainer->IsActive(); }));
  EXPECT_GT(Player().Health()->Current(), hurt);
}

TEST_F(HudControls, TheConsumableButtonCountsEveryStack) {
  const Item pack = Give(backpack, "HealthPack_01", 5);
  Give(backpack, "HealthPack_01", 3);
  Begin();
  Player().ConsumableManager->EquipConsumable(pack);
  RunFrames(2);
  // Just the stack of 5 is equipped, but the number shown is 5 + 3.
  EXPECT_EQ(ActionHud().ConsumableCount->Text(), "8");
}

TEST_F(HudControls, BandagesAreOneTapAwayWhateverElseIsReady) {
  const Item torch = Give(backpack, "Torch_01");
  Give(backpack, "HealthPack_01", 2);
  Begin();
  // The torch is what the character has ready. The bandage button uses a pack in its place for the
  // moment, and the torch has to come back afterwards.
  Player().ConsumableManager->EquipConsumable(torch);
  Hurt(Player(), 40);
  const float hurt = Player().Health()->Current();
  RunFor(0.6);
  ASSERT_TRUE(TapControl("BandageButton"));
  EXPECT_TRUE(ComesTo([&] { return Player().Health()->Current() > hurt; }));
  EXPECT_FALSE(ActionHud().BandageBtn->IsActive());
  EXPECT_TRUE(ComesTo([&] { return Player().ConsumableManager->ConsumableItem() == torch; }));
}

TEST_F(HudControls, WhoIsNotHurtKeepsWhatHeHasReady) {
  const Item torch = Give(backpack, "Torch_01");
  Give(backpack, "HealthPack_01", 2);
  Begin();
  Player().ConsumableManager->EquipConsumable(torch);
  RunFor(0.6);
  // The tap finds its control, but at full health it must not swap the torch for a pack.
  ASSERT_TRUE(TapControl("BandageButton"));
  RunFrames(3);
  EXPECT_EQ(Player().ConsumableManager->ConsumableItem(), torch);

  Hurt(Player(), 40);
  Engine::InputFeed::SetKey(Engine::KeyCode::H, true);
  EXPECT_TRUE(ComesTo([&] { return Player().Health()->AtMax(); }));
  EXPECT_TRUE(ComesTo([&] { return Player().ConsumableManager->ConsumableItem() == torch; }));
}

TEST_F(HudControls, WhoStrikesIsBandagedAfterTheBlow) {
  Give(backpack, "HealthPack_01", 2);
  Begin();
  Hurt(Player(), 40);
  Engine::InputFeed::SetKey(Engine::KeyCode::Space, true);
  ASSERT_TRUE(ComesTo([&] { return Player().IsAttacking(); }));
  // Space stays down, so the request comes in the middle of an attack. It has to be remembered
  // until the blow is over and then carried out.
  Engine::InputFeed::SetKey(Engine::KeyCode::H, true);
  EXPECT_TRUE(ComesTo([&] { return Player().Health()->AtMax(); }));
}

TEST_F(HudControls, WhoAsksForABandageTakesOverFromAutoplay) {
  Give(backpack, "HealthPack_01", 2);
  Begin();
  SpawnDummy({4, 0, 0});
  ASSERT_TRUE(TapControl("AutoplayButton"));
  // Too little for autoplay to use a pack by itself, so the healing below can be put down to the
  // key.
  Hurt(Player(), 20);  // for which it uses none
  Engine::InputFeed::SetKey(Engine::KeyCode::H, true);
  EXPECT_TRUE(ComesTo([&] { return Player().Health()->AtMax(); }));
  EXPECT_FALSE(Player().IsAutoplay());
}

TEST_F(HudControls, AutoplayBandagesItselfBeforeItFalls) {
  Give(backpack, "Torch_01");
  Give(backpack, "HealthPack_01", 2);
  Begin();
  SpawnDummy({4, 0, 0});
  ASSERT_TRUE(TapControl("AutoplayButton"));
  // Taking 0.7 of the maximum leaves about 0.3. A ratio above 0.4 therefore needs a pack, and
  // autoplay must use it without being switched off.
  Hurt(Player(), 0.7f * Player().Health()->Max());
  EXPECT_TRUE(ComesTo([&] { return Player().Health()->HealthRatio() > 0.4f; }, 5));
  EXPECT_TRUE(Player().IsAutoplay());
}

TEST_F(HudControls, AutoplayFightsUntilTheStickTakesOver) {
  Begin();
  CharacterComponent& enemy = SpawnDummy({4, 0, 0});
  ASSERT_TRUE(TapControl("AutoplayButton"));
  EXPECT_TRUE(ComesTo([&] { return !enemy.Health()->AtMax(); }, 5));
  EXPECT_TRUE(ActionHud().btn_autoplay->IsToggle());

  Press({200, 150});
  MoveTo({100, 150});
  // Touching the stick ends autoplay, and the button has to follow so that it doesn't show a state
  // the character has left.
  EXPECT_FALSE(Player().IsAutoplay() || ActionHud().btn_autoplay->IsToggle());
}

TEST_F(HudControls, AutoplayWalksAroundWhatWouldStopItsArrows) {
  Arm("Longbow_01");
  Begin();
  // The wall stands on the straight line to the enemy, from x 2.5 to 3.5 and from z -2 to 2.
  // Arrows shot from the start would end in it, so the character has to walk round.
  AddWall({3, 1, 0}, {1, 2, 4});
  CharacterComponent& enemy = SpawnDummy({6, 0, 0});
  ASSERT_TRUE(TapControl("AutoplayButton"));
  EXPECT_TRUE(ComesTo([&] { return !enemy.Health()->AtMax(); }, 10));
}

TEST_F(HudControls, AutoplayDoesNotBeatTheAirAcrossAFirePit) {
  Arm("Billhook_01");
  Begin();
  // Lower than the wall in the previous test, with its top at 0.85, and between the character and
  // the enemy at x 2.8. Striking across it would hit nothing, so autoplay has to find a place from
  // which its blows land.
  AddWall({1.1f, 0.4f, 0}, {1.2f, 0.9f, 2});
  CharacterComponent& enemy = SpawnDummy({2.8f, 0, 0});
  ASSERT_TRUE(TapControl("AutoplayButton"));
  EXPECT_TRUE(ComesTo([&] { return !enemy.Health()->AtMax(); }, 10));
}

TEST_F(HudControls, ATapOrADigitSelectsAWeaponAndAnotherTapReloadsIt) {
  // The cast gives access to the ammunition and yields null for a weapon without any, so the armed
  // item has to be an AmmoWeaponInstance.
  const auto revolver = std::dynamic_pointer_cast<AmmoWeaponInstance>(Arm("Revolver_01"));
  Begin();
  Engine::InputFeed::SetKey(Engine::KeyCode::Digit1, true);
  RunFrames(2);
  EXPECT_EQ(Player().HeldWeapon(), Player().WeaponManager->Weapons()[0].Get());

  // Two rounds are missing, which gives the second tap something to reload. The first tap only
  // selects the weapon, and the count still shows the maximum less 2.
  revolver->RemoveAmmo(2);
  const UI::WeaponSlot& slot = *ActionHud().weaponBox->WeaponSlots[1];
  Tap(MiddleOf(slot));
  EXPECT_EQ(Player().HeldWeapon()->WeaponInstance(), revolver);
  EXPECT_EQ(slot.clip->BulletCountTxt->Text(), Engine::ToText(revolver->MaximumAmmoQuantity() - 2));

  Tap(MiddleOf(slot));
  RunFor(0.2);
  EXPECT_GT(slot.reloadBg->FillAmount(), 0);
  EXPECT_TRUE(
      ComesTo([&] { return slot.clip->BulletCountTxt->Text() == Engine::ToText(revolver->MaximumAmmoQuantity()); }));
}

TEST_F(HudControls, ABrokenWeaponLeavesTheRowASecondLaterWhateverIsTappedMeanwhile) {
  const Item billhook = Arm("Billhook_01");
  Begin();
  const UI::WeaponSlot& slot = *ActionHud().weaponBox->WeaponSlots[1];
  Tap(MiddleOf(slot));
  billhook->Break();
  Player().WeaponManager->DeleteWeapon(billhook);
  ASSERT_TRUE(TapControl("WeaponSlot1"));
  RunFor(0.6);
  EXPECT_TRUE(slot.slotBreak->IsActive());
  // The event comes again 0.6 s into the slot's wait of a second. It must not start the wait anew,
  // or the slot would still be there at 1.2 s.
  hub->OnWeaponDestroyed.Raise(1);

  RunFor(0.6);
  EXPECT_FALSE(slot.slotBreak->Object().IsActiveSelf() || slot.IsActive());
  EXPECT_TRUE(PlateOf(Player()).weaponBrokeIcon->IsActive());
  RunFor(0.6);
  EXPECT_FALSE(PlateOf(Player()).weaponBrokeIcon->IsActive());
}

TEST_F(HudControls, TheLoopingWheelRepeatsTheWeaponsInBothDirections) {
  Arm("Billhook_01");
  Arm("Revolver_01");
  Begin();
  const Theme::Piece list = Theme::Piece(ActionHud().Object()).LongList(72).Size(400).CentreOn(Engine::Anchor::centre);
  auto& wheel = list.Object().Add<UI::WeaponWheelLoop>();
  // The wheel fills this list, so it has to be set before LoadList().
  wheel.mLoopListView = list;
  wheel.LoadList();
  RunFrames(3);
  ASSERT_NE(wheel.SelectedSlot(), nullptr);
  EXPECT_EQ(wheel.SelectedSlot()->WeaponInstance, Player().HeldWeapon()->WeaponInstance());

  // The list is endless, so rows below zero are valid. With three weapons they wrap round: -1 + 3
  // is 2, -3 + 3 is 0 and -4 + 6 is 2. A plain % would give negative results in C++.
  wheel.mLoopListView->MoveTo(-4);
  for (const auto [index, weapon] : {std::pair(-1, 2), {-3, 0}, {-4, 2}}) {
    EXPECT_EQ(wheel.mLoopListView->ShownRow(index)->Get<UI::WeaponSlot>()->DataIndex, weapon);
  }
}

TEST_F(HudControls, QuestsFindTheControlsByTheirNames) {
  Begin();
  // The tutorial looks its targets up by text, so renaming a control breaks a quest without any
  // error from the compiler.
  for (const char* name : {"HUD_JoystickContainer", "HUD_MoveButton", "HUD_btn_move", "HUD_ShootButton",
                           "HUD_RunButton", "HUD_InteractButton"}) {
    EXPECT_NE(Tutorial().FindTarget(name), nullptr) << name;
  }
}

}  // namespace
}  // namespace Game
