/*
 * Registers the scene "Widgets", whose one component waits for the item factory and then builds
 * the whole sheet in a single frame. One panel holds a grid of item slots with a row of costs
 * below, the other tabs, buttons, times and a list. The theme makes the widgets, and the sample
 * states go in through the setters of the game's own components, so the sheet shows what those
 * make of them.
 */
#include "content/theme/theme.h"
#include "game/core/global_components_accessor.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/item_factory_manager.h"
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/buttons/ui_selector.h"
#include "game/ui/items/currency_list_item.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/time/string_utilities.h"

// The shared widgets in all their states, to look at: ./play --scene Widgets. The captions are for developers.
namespace Game::Showcase {
namespace {

using Theme::Piece;

class WidgetSheet final : public Engine::Component {
  // The factory may be missing or not yet initialized in the first frames, so this asks again each
  // frame until it is ready.
  void OnFrame() override {
    factory_ = GlobalComponentsAccessor::GetGlobalComponent<ItemFactoryManager>();
    if (!factory_ || !factory_->IsInitialized()) return;
    // Switching itself off before building makes this a one-time job; otherwise every frame would
    // add another sheet.
    SetEnabled(false);
    const Theme::ScreenFrame screen(Object().AddChild("Sheet"), {});
    screen.TitleText.Says("Widgets");
    const Piece cells = screen.Panel().Grow();
    // The first two groups add eight slots each, to match the 8 here, and the third adds seven. A
    // slot more or less in a group shifts all that follow.
    const Piece grid = cells.Grid(8, {Theme::Measure::cell, 102});
    AddOwnedItems(grid);
    AddStates(grid);
    AddRecords(grid);
    AddCosts(cells.Row().Spaced(Theme::Space::margin).Aligned(Engine::Anchor::top));
    const Piece controls = screen.Panel().Width(440);
    AddTabs(controls);
    AddButtons(controls);
    AddTimes(controls);
    AddList(controls);
  }

  // The slot comes back without an item set up. Callers that want one must switch the display on
  // and fill Item themselves.
  static DisplaySlot& AddSlot(const Piece& grid, std::string caption) {
    const Piece column = grid.Column().Spaced(Theme::Space::tight).Aligned(Engine::Anchor::top);
    auto& slot = Theme::ItemSlot(column).Get<DisplaySlot>();
    column.Note().Says(std::move(caption));
    return slot;
  }

  // This needs factory_, so it may run only after OnFrame has found it. The slot is returned so
  // that the caller can put a further state on top of the finished item.
  DisplaySlot& AddOwned(const Piece& grid, std::string caption, const std::string& id, int quantity = 1) const {
    DisplaySlot& slot = AddSlot(grid, std::move(caption));
    slot.SetItemIsDisplayed(true);
    slot.Item->SetupUsableData(factory_->CreateItemInstance(MetaData().GetItemByID(id), quantity));
    return slot;
  }

  void AddOwnedItems(const Piece& grid) const {
    AddOwned(grid, "common", "Billhook_01");
    // Durability is a fraction, and is set after AddOwned has set up the item.
    AddOwned(grid, "uncommon", "LongbowUncommon_02").Item->SetDurability(0.6f);
    AddOwned(grid, "rare", "RevolverRare_03");
    AddOwned(grid, "epic", "ShotgunEpic_04").Item->SetDurability(0.8f);
    AddOwned(grid, "legendary", "LongRifleLegendary_05");
    AddOwned(grid, "stack", "Wood", 12);
    AddOwned(grid, "consumable", "HealthPack_01", 4);
    AddOwned(grid, "worn", "Pickaxe_01").Item->SetDurability(0.2f);
  }

  void AddStates(const Piece& grid) const {
    AddOwned(grid, "selected", "BillhookRare_01").SetIsSelected(true);
    AddOwned(grid, "equipped", "Axe_01").Item->SetIsEquipped(true);
    AddOwned(grid, "new", "IronOre", 9).Item->SetShowNewLabel(true);
    InventoryItem& broken = *AddOwned(grid, "broken", "Shotgun_01").Item;
    // Durability and the broken state are separate setters, so this sample sets both.
    broken.SetDurability(0);
    broken.SetIsBroken(true);
    InventoryItem& crafting = *AddOwned(grid, "crafting", "Plank").Item;
    crafting.SetIsCrafting(true);
    // The countdown has an object of its own, which is switched on here besides the crafting
    // state.
    crafting.countdown->Object().SetActive(true);
    crafting.countdown->Setup(RunningTimer());
    InventoryItem& locked = *AddOwned(grid, "locked", "Stone").Item;
    locked.SetIsLocked(true);
    locked.SetLockedLabel(LocalizationManager::LocalizeWithVar("UI_Lvl_x", 8));
    AddOwned(grid, "warning", "Resin", 2).SetHasWarning(true);
    AddOwned(grid, "checked", "Brick", 14).SetHasCheck(true);
  }

  void AddRecords(const Piece& grid) const {
    // These cells go without the factory: they show a record or a mere kind of item. The return
    // type is spelt out because a deduced one would be a value, and the setters would then change
    // a copy instead of the item in the slot.
    const auto addCell = [&](std::string caption) -> InventoryItem& {
      DisplaySlot& slot = AddSlot(grid, std::move(caption));
      slot.SetItemIsDisplayed(true);
      return *slot.Item;
    };
    addCell("record").SetupData(*MetaData().GetItemByID("PatrolRifle_02"));
    addCell("any weapon").SetGeneric(EItemType::Weapon, 0);
    addCell("any gear").SetGeneric(EItemType::Gear, 1);
    addCell("any goods").SetGeneric(EItemType::Resource, 2);
    AddOwned(grid, "mods", "Stuttergun_01").Item->SetupMods(true, {{"Damage", 1}, {"Range", 1}});
    // Nothing is displayed in this one on purpose, unlike in the cells from addCell.
    AddSlot(grid, "empty");
    Theme::DragSlot(grid.Column().Aligned(Engine::Anchor::top), Theme::Symbol::Clothes);
  }

  static void AddCosts(const Piece& row) {
    // Id, owned, needed. The rows cover more than enough (40 of 12), too few (3 of 8), exactly
    // enough (6 of 6), none at all (0 of 2) and a number with four digits.
    const std::tuple<const char*, int, int> recipe[] = {
        {"Wood", 40, 12}, {"Stone", 3, 8}, {"IronBar", 6, 6}, {"Powder", 0, 2}, {"Gem", 1250, 400}};
    for (int index = 0; const auto& [id, owned, needed] : recipe) {
      const Piece cell = Theme::RecipeCell(row);
      auto& arrows = cell.Get<CurrencyListItemContainer>();
      // SetArrow gets the cell's index, 0 to 4, and the count of 5. It has to run before
      // CurrentArrow is handed on to the cost below.
      arrows.SetArrow(index++, std::size(recipe));
      auto& cost = cell.Get<CurrencyListItem>();
      cost.CurrentArrow = arrows.CurrentArrow;
      cost.SetResourceData(MetaData().GetResource(id));
      // The picture's path is read back from the resource, so SetResourceData must come first.
      cost.SetImgPath(cost.ResourceData()->Image());
      cost.SetCurrent(owned);
      cost.SetCost(needed);
    }
  }

  static void AddTabs(const Piece& panel) {
    const Theme::Tabs tabs(panel);
    tabs.Tab(TabsType::Weapon, "UI_Menu_Weapons", Theme::Symbol::Sword);
    // The TabItem is kept by reference, as its notification needs two steps: the amount, and
    // switching its object on.
    const auto& gear = tabs.Tab(TabsType::Gear, "UI_Menu_Gear", Theme::Symbol::Clothes).Get<TabItem>();
    gear.NotificationCount->SetAmount(3);
    gear.NotificationCount->Object().SetActive(true);
    tabs.Tab(TabsType::Resource, "UI_Menu_Goods", Theme::Symbol::Tree).Get<TabItem>().SetIsLocked(true);
  }

  static void AddButtons(const Piece& panel) {
    const Piece actions = panel.Row();
    auto& marked = actions.Button<ActionButton>("Marked", "UI_Btn_Repair").Grow().Get<ActionButton>();
    marked.Widget->SetStringID("UI_Txt_New");
    marked.ShowWidget();
    actions.MainButton<ActionButton>("Disabled", "UI_Btn_Equip").Grow().Get<ActionButton>().SetIsEnable(false);
    const Piece priced = panel.Row();
    priced.MainButton<CurrencyButton>("Priced", "UI_Btn_Repair").Grow().Get<CurrencyButton>().SetCost(25);
    // No cost is set here, so this shows the button with its label alone.
    priced.Button<CurrencyButton>("Free", "UI_Store_Free").Grow();
    const Piece timed = panel.Row();
    // One button with time left and one with none: 4000 seconds are 1 hour, 6 minutes and 40
    // seconds, while 0 also makes the button not interactable.
    for (const int seconds : {4000, 0}) {
      auto& button = Theme::TimedButton(timed, "Timed").Grow().Get<ButtonWithTime>();
      button.SetText(LocalizationManager::Localize("UI_Btn_Repair"));
      button.SetTimeSeconds(seconds);
      button.SetBuildTime(StringUtilities::GetShortCountdown(seconds));
      button.SetInteractable(seconds > 0);
    }
  }

  static void AddTimes(const Piece& panel) {
    Theme::RemainingTime(panel).Get<RemainingTimeUI>().Setup(11'100, "Ends in");
    Theme::Countdown(panel).Get<CountdownUI>().Setup(RunningTimer());
    const Piece row = panel.Row();
    Theme::Selector(row).Grow().Get<UiSelector>().SetTitle("Alderwood");
    Theme::SearchBar(row, {}).Grow();
  }

  void AddList(const Piece& panel) {
    // The first handler builds an empty row with a label; OnItemData later writes the cell's name
    // into it.
    auto& list = Theme::WithScrollHints(panel.List())
                     .Listing([](Engine::GameObject& root) { Theme::ListRow(root).Label(); })
                     .Get<ListBase>();
    list.OnItemData.Subscribe(*this, [](const ListEventData& row) { Piece(*row.Cell).Says(row.Cell->Name); });
    // One handler serves both events. It compares the row with SelectedIndex instead of relying on
    // which event came, so a row's mark follows the list's own state.
    for (ListEvents* event : {&list.OnItemSelect, &list.OnItemDeselect}) {
      event->Subscribe(*this, [&list](const ListEventData& row) {
        row.Cell->FindChild("Selection")->SetActive(list.SelectedIndex() == row.ItemIndex);
      });
    }
    // The count and the selection come after the subscriptions, so that any event they raise finds
    // its handler.
    list.SetTotalCount(8);
    list.SetSelectedIndex(1);
  }

  // The start lies three minutes back, so that the timers show as partly run and not as fresh.
  static TimerInstance RunningTimer() {
    return {TimerType::Constructing, Engine::DeviceClock::Utc() - std::chrono::minutes(3), 500};
  }

  Engine::Ref<ItemFactoryManager> factory_;
};

const Engine::SceneContent widgetsScene("Widgets",
                                        [](Engine::Scene& scene) { scene.Add("Widgets").Add<WidgetSheet>(); });

}  // namespace
}  // namespace Game::Showcase
