/*
 * Opens the reward and unlock popups and the reward container as the game would, with a filled
 * parameter struct, and then reads what they show. Time passes only through the frame calls of the
 * fixture, so the animation tests depend on exact frame counts and on the order of their steps.
 * Helper functions turn a popup's cells into one line of text, which lets a single comparison
 * cover order, quantity and the label for new items. Some tests go on to close the popup, and
 * check who was called back and which screen is left.
 */
#include "content/screens/popups/reward_popups.h"

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/graphics/ui_particles.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/main_popup_container.h"
#include "game/ui/rewards/new_unlocked_popup.h"
#include "game/ui/rewards/reward_popup.h"
#include "game/ui/rewards/rewards_list.h"
#include "stand_in_screens.h"

namespace Game {
namespace {

// The container sits in a bare popup under a key of the tests' own, so that it can be opened
// through the menu stack and set up by hand.
const Engine::Template containerPopup("Tests/ContainerPopup", [](Engine::GameObject& root) {
  Theme::AddPopupContainer(Theme::PopupFrame(root.Add<Popup>(), {}));
});

class RewardPopups : public MenuFixture {
 protected:
  // Takes two of each id: a stackable resource then shows one cell with 2, while gear shows two
  // cells with 1.
  static LootList Loot(std::initializer_list<const char*> ids) {
    LootList loot;
    for (const char* id : ids) loot.AddItem(Record(id), 2);
    return loot;
  }
  // "Wood 2, Stone 1 new"
  static std::string CellsOf(const Engine::Component& popup) {
    std::vector<std::string> cells;
    for (const InventoryItem* cell : popup.Object().GetAllBelow<InventoryItem>()) {
      cells.push_back(Engine::Format("{0} {1}{2}", cell->ID, cell->Quantity(), cell->ShowNewLabel() ? " new" : ""));
    }
    return Engine::Join(cells, ", ");
  }
  // Goes by the scale and not by the number of slots, because the cells are already in the tree
  // before their turn comes. A slot that still waits has an x scale of 0.
  static size_t CountShownCells(const Engine::Component& popup) {
    return std::ranges::count_if(popup.Object().GetAllBelow<DisplaySlot>(),
                                 [](const DisplaySlot* slot) { return slot->Object().Transform.LocalScale().x > 0; });
  }
  // Takes the first rare record of the table, so the tests build their expectations from its ID.
  // Without any rare resource it throws, so that no test goes on with an empty item.
  static Item RareItem() {
    for (UsableItemData* record : Data().Resources.GetResources()) {
      if (record->Rarity() == Rarity::Rare) return MakeItem(record->ID());
    }
    throw std::runtime_error("No resource is rare");
  }
};

TEST_F(RewardPopups, CountOutTheirItemsBeforeTheButtonComes) {
  const Item rare = RareItem();
  // The three sources are given in another order than they are shown in: first the item instances,
  // then LootList, then resourcesList.
  Menus().Push(UIManager::RewardsPopup, RewardsLootParam{.resourcesList = Loot({"Fibre"}),
                                                         .LootList = Loot({"Wood", "Stone"}),
                                                         .UsableItemInstanceList = {rare},
                                                         .ShowTargetInventoryMessage = true,
                                                         .AddedToBackpackStashSuccess = false});
  Settle();
  const RewardPopup& popup = *Menus().GetMenu<RewardPopup>();
  EXPECT_EQ(CellsOf(popup), rare->ID() + " 1, Wood 2, Stone 2, Fibre 2");
  // Both flags matter here: the message was asked for, and AddedToBackpackStashSuccess being false
  // turns it into the one about the inbox.
  EXPECT_EQ(popup.LootText->Text(), "There was no room for everything: the rest waits in your inbox.");

  // The counts add up from here: no cell at frame 33, two at frame 50, four at frame 70.
  Frames(33);
  EXPECT_EQ(CountShownCells(popup), 0);
  Frames(17);
  EXPECT_EQ(CountShownCells(popup), 2);
  Frames(20);
  EXPECT_EQ(CountShownCells(popup), 4);
  // At frame 70 the last cell is out but the button is still invisible; at frame 100 it is fully
  // there.
  EXPECT_EQ(popup.ConfirmGroup->Alpha, 0);
  Frames(30);
  EXPECT_EQ(popup.ConfirmGroup->Alpha, 1);
  EXPECT_EQ(popup.Object().GetAllBelow<Engine::UiParticles>().size(), 2);  // behind and before the rare one
}

TEST_F(RewardPopups, OnlyWhatCanLieInTheStorehouseIsSaidToDoSo) {
  // The storehouse has to stand before the popups open, since the text for Wood speaks of it.
  Place("Stash_1");
  const auto messageFor = [&](const char* item) {
    const RewardsLootParam rewards{.resourcesList = Loot({item}), .ShowTargetInventoryMessage = true};
    // The text is copied into a string of its own, so that it doesn't depend on the popup that the
    // next line closes.
    const std::string message = Open<RewardPopup>(UIManager::RewardsPopup, rewards).LootText->Text();
    // Without the pop, the second reward would join the popup that is still open instead of
    // getting its own message.
    Menus().Pop();
    return message;
  };
  EXPECT_EQ(messageFor("Wood"), "It is all yours. What your backpack couldn’t hold lies in the storehouse.");
  EXPECT_EQ(messageFor("Gem"), "It is all yours.");
}

TEST_F(RewardPopups, EqualPiecesOfGearHaveACellEach) {
  // Both records have a count of 2 in the loot. Wood stacks into one cell, and the billhooks split
  // into two cells of 1.
  Menus().Push(UIManager::RewardsPopup, RewardsLootParam{.LootList = Loot({"Wood", "Billhook_01"})});
  Settle();
  EXPECT_EQ(CellsOf(*Menus().GetMenu<RewardPopup>()), "Wood 2, Billhook_01 1, Billhook_01 1");
}

TEST_F(RewardPopups, AListThatIsCutShortShowsItsEndWithoutCompleting) {
  RewardsList& list = *Open<RewardPopup>(UIManager::RewardsPopup).RewardsList;
  // Lets the opening of the popup run out before the subscription, so that nothing it sets off is
  // counted as a completion.
  Frames(60);
  int completions = 0;
  list.AnimComplete.Subscribe(hub, [&] { ++completions; });
  list.PopulateList({{RareItem(), 1}, {RareItem(), 1}, {RareItem(), 1}});
  // A rare cell has one effect behind it and one before it. With the front ones cleared, three
  // rare cells leave 3 effects and not 6.
  list.FgVfxByRarity.clear();
  list.AnimateList();
  Frames(3);
  // After three frames the run is stopped first and then put at its end. The sixty frames that
  // follow give a late completion time to show itself, and none may come.
  list.KillAnimation();
  list.GotoFinishedState();
  Frames(60);
  EXPECT_EQ(CountShownCells(list), 3);
  EXPECT_EQ(list.Object().GetAllBelow<Engine::UiParticles>().size(), 3);
  EXPECT_EQ(completions, 0);
}

TEST_F(RewardPopups, RewardsThatComeMeanwhileJoinAndEachCallsBackOnce) {
  // One string for both callbacks keeps their order as well as their number: a callback that ran
  // twice would show as a doubled letter.
  std::string heard;
  Open<RewardPopup>(UIManager::RewardsPopup,
                    RewardsLootParam{.LootList = Loot({"Wood"}), .CallBack = [&] { heard += "a"; }});
  // The first popup is still open, so this second opening adds Stone to it, and the cells of both
  // rewards stand in one list.
  const auto& popup = Open<RewardPopup>(
      UIManager::RewardsPopup, RewardsLootParam{.LootList = Loot({"Stone"}), .CallBack = [&] { heard += "b"; }});
  EXPECT_EQ(CellsOf(popup), "Wood 2, Stone 2");
  // A single tap closes the shared popup, and both callbacks run, in the order in which the
  // rewards came.
  Tap({10, 10});
  Shown<EmptyHud>();
  EXPECT_EQ(heard, "ab");
}

TEST_F(RewardPopups, AnUnlockIsPagedThroughUntilItCloses) {
  auto& popup = Open<NewUnlockedPopup>(
      UIManager::NewUnlockedPopup,
      NewUnlockedPopupParam{.TotalCount = 6,
                            .CurBuildingData = Plan("Well_1"),
                            .UsableItemList = {Record("Billhook_01")},
                            .BuildingList = {Plan("Garden_1")},
                            .newFeatureList = {Data().Presentation.GetUnlockableFeature("FeatureShop")}});
  // One item, one building and one feature make three entries. Neither TotalCount nor
  // CurBuildingData changes that number.
  EXPECT_EQ(popup.RewardList->ChildCount(), 3);
  EXPECT_FALSE(popup.SmallList->IsActive());
  for (const char* title : {"New: Weapon", "New building", "New: Feature"}) {
    popup.showNextItem();
    EXPECT_EQ(popup.TitleTxt->Text(), title);
  }
  // The three calls before this went through the three entries; the fourth finds none left and
  // closes the popup.
  popup.showNextItem();
  Shown<EmptyHud>();
}

TEST_F(RewardPopups, UnlockedHeadquartersLeadToThePlayersOwn) {
  const StandInScreens screens;
  // The player's own headquarters must stand beforehand: the unlock names only the plan of the
  // next level, and the screen it leads to is given this building.
  const Building headquarters = Place("Headquarters_1");
  Open<NewUnlockedPopup>(UIManager::NewUnlockedPopup, NewUnlockedPopupParam{.BuildingList = {Plan("Headquarters_2")}})
      .showNextItem();
  EXPECT_EQ(Shown<RecordingMenu>().Pushed.As<BuildingInfoParams>()->BuildingInstance, headquarters);
  // The hud and the building screen make two, so the popup is gone and doesn't lie between them.
  EXPECT_EQ(Menus().Count(), 2);
}

TEST_F(RewardPopups, AContainerMarksWhatIsSeenForTheFirstTimeAndUnpacksBundles) {
  auto& container = *Open<Popup>("Tests/ContainerPopup").Object().GetBelow<MainPopupContainer>();
  // This first showing of Hide also counts as seeing it, which is why Hide has no label in the
  // second setup below.
  container.Setup({.displayNewLabel = true, .LootList = Loot({"Hide"})});
  Frames(2);
  EXPECT_EQ(CellsOf(container), "Hide 2 new");
  EXPECT_FALSE(container.rewardListScrollRect->IsEnabled());

  const auto bundle = std::make_shared<BundleInstance>();
  bundle->BundledItems = {MakeItem("Hide", 3), MakeItem("Resin", 4)};
  bool wasCalledBack = false;
  container.Setup({.displayNewLabel = true,
                   .ActionButtonCallBackClick = [&] { wasCalledBack = true; },
                   .LootList = Loot({"Wood"}),
                   .UsableItemInstanceList = Items{bundle}});
  // The second setup replaces the cell of the first. The bundle shows as its contents, Hide 3 and
  // Resin 4, and the Wood given beside it has no cell.
  Frames(2);
  EXPECT_EQ(CellsOf(container), "Hide 3, Resin 4 new");
  EXPECT_FALSE(TapControl("CloseButton"));
  // The tap stands first in the condition, because the callback can only have run once the button
  // was hit. The popup then closes and uncovers the hud.
  EXPECT_TRUE(TapControl("ActionButton") && wasCalledBack);
  Shown<EmptyHud>();
}

}  // namespace
}  // namespace Game
