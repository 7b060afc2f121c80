/*
 * Drives the generic popup from outside: a request through GlobalEventManager brings it up, a tap
 * or a raised click answers it, and the tests read its text, the gems, the skip counter and the
 * menu then on top. The fixture opens a RecordingMenu first, so a later Shown<RecordingMenu>()
 * doubles as the check that the popup has gone. Answers are awaited, so frames must run between a
 * tap and what it is expected to change.
 */
#include "game/ui/popups/generic_popup.h"

#include "game/items/blueprint_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/screens/items/menus/rodiv_menu.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/screen_requests.h"
#include "game/ui/popups/global_event_manager.h"
#include "stand_in_screens.h"

namespace Game {

namespace {

// The real one, at an address for which nothing stands in.
const Engine::Template recoveryMenu("Tests/RecoveryMenu", [](Engine::GameObject& root) {
  // The lookup runs when the menu is built, not while statics are initialised, so the order in
  // which the two templates come into being doesn't matter.
  Engine::Catalogue::Find<Engine::Template>(UIManager::RodivMenu)->Build(root);
});

class TheGenericPopup : public MenuFixture {
 protected:
  TheGenericPopup() {
    global_->Add<ScreenRequests>();
    // Buildings and crafts add to the same counter, so a test that skips one of each must expect
    // 2.
    GlobalEventManager::Events().BuildingUpgradeTimerSkipped.Subscribe(hub, [this](const Building&) { ++skips; });
    GlobalEventManager::Events().CraftItemTimerSkipped.Subscribe(hub, [this](const Item&) { ++skips; });
    Open<RecordingMenu>("UI/ScreenOfTests");
  }
  // The timer starts at the present server time, so the wait is still running when a test asks to
  // skip it.
  static Building UnderConstruction() {
    const Building well = Place("Well_1");
    well->SetTimer(TimerInstance(TimerType::Constructing, ServerClock::GetServerTime(), 3600));
    return well;
  }
  // Wears a billhook down to 0 and hands over the exact repair cost, so that AttemptRepair has a
  // reason and the means to start. The returned item is the first in the queue, which is the one a
  // skip request has to name; the queue must therefore be empty beforehand.
  template <class Smithy>
  Item BeginRepairIn(Smithy& smithy) {
    const Item billhook = Give(backpack, "Billhook_01");
    WearDown(billhook, 0);
    Give(backpack, smithy.GetRepairCost(*billhook));
    EXPECT_TRUE(smithy.AttemptRepair(billhook));
    return smithy.Queue()->GetFirstItem();
  }
  static std::string Says() { return Shown<GenericPopup>().descriptionTxt->Text(); }
  // Shown comes first so that the tap meets a popup that is really there. A failed ASSERT_TRUE
  // leaves only this function: the calling test goes on, with the failure recorded.
  static void Press(const char* button) {
    Shown<GenericPopup>();
    ASSERT_TRUE(TapControl(button));
    Frames(10);
    Settle();
  }

  StandInScreens screens;
  int skips = 0;
};

TEST_F(TheGenericPopup, SkipsAWaitOnceHoweverOftenItIsPushedAndTapped) {
  SetGems(1000);
  const Building well = UnderConstruction();
  // Taken before the skip, because the price is reckoned from the timer and the server time.
  const int price = SkipPrice(well->Timer(), ServerClock::GetServerTime());
  GlobalEventManager::SkipTimerRequest(well);
  GlobalEventManager::SkipTimerRequest(well);
  EXPECT_EQ(Says(), "Finish Well (Lvl 1) now?");
  CurrencyButton& button = *Shown<GenericPopup>().currencyButton;
  EXPECT_EQ(button.Cost(), price);

  // Both clicks are raised with no frame between them, so the second arrives while the first is
  // still being answered. Paying twice would leave 1000 - 2 * price.
  button.ButtonComponent()->Clicked.Raise();
  button.ButtonComponent()->Clicked.Raise();
  Frames(10);
  Shown<RecordingMenu>();
  EXPECT_EQ(skips, 1);
  EXPECT_EQ(Gems(), 1000 - price);
}

TEST_F(TheGenericPopup, ClosedWhileItsSkipIsAwaitedItLeavesTheScreenBelow) {
  SetGems(1000);
  GlobalEventManager::SkipTimerRequest(UnderConstruction());
  Shown<GenericPopup>().currencyButton->ButtonComponent()->Clicked.Raise();
  // No frame has run since the click, so the popup closes before its answer is in. The skip still
  // counts, but its completion must not pop the RecordingMenu as well.
  Menus().CancelAndPop();
  Shown<RecordingMenu>();
  EXPECT_EQ(skips, 1);
}

TEST_F(TheGenericPopup, AnOfferThatCannotBePaidLeadsToTheShop) {
  SetGems(0);
  GlobalEventManager::SkipTimerRequest(UnderConstruction());
  Press("CurrencyButton");
  EXPECT_EQ(Says(), "Get more gems in the shop.");
  // The HUD, the RecordingMenu and one popup: the offer of the shop takes the place of the first
  // question instead of adding a fourth menu.
  EXPECT_EQ(Menus().Count(), 3);
  Press("Go to shop");
  // This is a different RecordingMenu from the fixture's own, as the shop parameter it was pushed
  // with shows.
  EXPECT_EQ(Shown<RecordingMenu>().Pushed.As<ShopMenuPushParam>()->TabsShopTypeRedirection, ShopType::HCStore);
  EXPECT_EQ(skips, 0);
}

TEST_F(TheGenericPopup, AWaitThatHasEndedMeanwhileJustClosesIt) {
  const Building well = UnderConstruction();
  GlobalEventManager::SkipTimerRequest(well);
  // Ends the wait behind the popup's back. The tap then has nothing left to skip, so it must close
  // the popup without raising the event.
  well->SetTimer({});
  Press("CurrencyButton");
  Shown<RecordingMenu>();

  const auto armory = std::dynamic_pointer_cast<RepairBuildingInstance>(Place("Armory_1"));
  const Item queued = BeginRepairIn(*armory);
  // The same for an item in a queue, whose request also names the inventory and the building.
  GlobalEventManager::SkipTimerRequest(queued, InventoryType::repair, armory);
  queued->SetTimer({});
  Press("CurrencyButton");
  Shown<RecordingMenu>();
  EXPECT_EQ(skips, 0);
}

TEST_F(TheGenericPopup, ASkippedRecoveryClosesItsMenuToo) {
  SetGems(1000);
  const auto station = std::dynamic_pointer_cast<RodivBuildingInstance>(Place("RecoveryStation_1"));
  station->PreRecoveryInventory->TryAdd(MakeItem("Billhook_01"));
  ASSERT_TRUE(station->StartRecovery());
  // The recovery menu lies between the RecordingMenu and the popup, so one press has to close two
  // menus for the last Shown to succeed.
  Open<RodivMenu>("Tests/RecoveryMenu");
  GlobalEventManager::SkipTimerRequest(station);
  Press("CurrencyButton");
  Shown<RecordingMenu>();
  EXPECT_EQ(Carried("Billhook_01"), 1);
}

TEST_F(TheGenericPopup, SkipsInAQueueOnlyWithABuildingThatHasOne) {
  SetGems(1000);
  const auto gunsmith = std::dynamic_pointer_cast<RepairUpgradeBuildingInstance>(Place("Gunsmith_1"));
  const Item queued = BeginRepairIn(*gunsmith);

  // The well has no queue to skip in. The failure is told in the popup, which stays open, and the
  // next request replaces its text.
  GlobalEventManager::SkipTimerRequest(queued, InventoryType::transform, Place("Well_1"));
  Press("CurrencyButton");
  EXPECT_EQ(Says(), "That didn’t work (Exception).");

  GlobalEventManager::SkipTimerRequest(queued, InventoryType::repairUpgradeItem, gunsmith);
  EXPECT_EQ(Says(), "Finish repairing " + queued->Name() + " now?");
  Press("CurrencyButton");
  Shown<RecordingMenu>();
  // One and not two, since the attempt with the well raised no event.
  EXPECT_EQ(skips, 1);
}

TEST_F(TheGenericPopup, SkipsARepairInTheArmory) {
  SetGems(1000);
  const auto armory = std::dynamic_pointer_cast<RepairBuildingInstance>(Place("Armory_1"));
  GlobalEventManager::SkipTimerRequest(BeginRepairIn(*armory), InventoryType::repair, armory);
  Press("CurrencyButton");
  Shown<RecordingMenu>();
  // Collecting succeeds because the skip has ended the repair; the count of 1 shows that the
  // billhook came back once.
  EXPECT_TRUE(armory->CollectAll());
  EXPECT_EQ(Carried("Billhook_01"), 1);
}

TEST_F(TheGenericPopup, SkipsCraftsAndResearch) {
  SetGems(1000);
  const Item axe = Give(backpack, "Axe_01");
  axe->SetTimer(CreateTimer(TimerType::Constructing, 3600, false));
  GlobalEventManager::SkipCraftTimerRequest(axe);
  Press("CurrencyButton");
  EXPECT_FALSE(axe->Timer());
  EXPECT_EQ(skips, 1);

  Place("Headquarters_2");
  Place("Armory_1");
  // Compares each blueprint's subcategory with the billhook's category. The result is dereferenced
  // unchecked, so the profile must hold such a blueprint.
  const auto blueprint = *std::ranges::find(Profile().Crafting.Blueprints, Data().GetCategory("Billhook"),
                                            [](const auto& one) { return one->Data()->SubCategory(); });
  // The recipe of the next level pays for the upgrade, which is started without instant so that
  // there is a wait to skip.
  Give(backpack, blueprint->NextData()->Recipe());
  ASSERT_EQ(Await(Profile().Crafting.UpgradeItemTask({}, blueprint, /*instant=*/false)).Status, Success);
  // Ten instead of one tells research from crafts in the same counter: one craft and one research
  // make 11, while a research that also raised the craft event would make 12.
  GlobalEventManager::Events().ResearchTimerSkipped.Subscribe(hub, [this](const auto&) { skips += 10; });
  GlobalEventManager::UpgradeWeaponFailedEvent(BuildersAreBusy);
  EXPECT_EQ(Says(), "Finish upgrading Billhook now?");
  Press("Finish now");
  Shown<RecordingMenu>();
  EXPECT_EQ(blueprint->Data()->Level(), 2);
  EXPECT_EQ(skips, 11);
}

// With nobody at work the status is shown as a plain error. With a well under construction, either
// status leads to an offer to finish it.
TEST_F(TheGenericPopup, BusyBuildersAreOfferedASkipWhenThereIsOne) {
  GlobalEventManager::BuildStructureRequestFailedEvent(BuildersAreBusy);
  EXPECT_EQ(Says(), "That didn’t work (BuildersAreBusy).");
  const Building well = UnderConstruction();
  for (const ResponseStatus status : {BuildersAreBusy, BuildingNotRevealed}) {
    GlobalEventManager::BuildStructureRequestFailedEvent(status);
    EXPECT_EQ(Says(), "They are still at work: Well. Finish it now?");
    EXPECT_EQ(Shown<GenericPopup>().currencyButton->Cost(), SkipPrice(well->Timer(), ServerClock::GetServerTime()));
  }
  // Here a wait that has ended doesn't close the popup, as it does for a skip requested directly;
  // the tap leads on to another text.
  well->SetTimer({});
  Press("CurrencyButton");
  EXPECT_EQ(Says(), LocalizationManager::Localize("UI_Txt_BeforeYouStart"));
}

TEST_F(TheGenericPopup, RunsTheCallbacksOfItsLatestRecord) {
  std::string heard;
  // The callbacks run after this lambda has returned, so they copy the name and refer only to the
  // string that outlives them.
  const auto record = [&](const std::string& name) {
    return GenericPopupData{.callBackAction = [&heard, name] { heard += name + " pressed;"; },
                            .cancelAction = [&heard, name] { heard += name + " cancelled;"; }};
  };
  Menus().Push(UIManager::GenericPopup, record("first"));
  // Pushed before the first has been shown. The popup must answer with this record, so "first"
  // appears nowhere in what is heard.
  Menus().Push(UIManager::GenericPopup, record("second"));
  Press("ActionButton");

  GenericPopupData withoutButton = record("third");
  withoutButton.buttonLabel.reset();
  Open<GenericPopup>(UIManager::GenericPopup, withoutButton);
  // The result of the tap is left unchecked: without a label it must do nothing, which shows in
  // the missing "third pressed;".
  TapControl("ActionButton");
  Press("CloseButton");
  EXPECT_EQ(heard, "second pressed;third cancelled;");
  Shown<RecordingMenu>();
}

}  // namespace
}  // namespace Game
