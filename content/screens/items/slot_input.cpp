/*
 * Builds the layer that holds a screen's slot controller, its context menu and the picture used
 * while dragging. AddSlotInput creates the layer and hands the menu and the picture to the
 * controller. The menu is put together from a stage, a column of details and a group of buttons,
 * and its widgets are stored in fields of ContextMenuInstance for game code to fill. The rows for
 * stats and perks are registered as templates, which the menu refers to by address. The popup for
 * recycling resources is registered beside them under its own menu address.
 */
#include "content/screens/items/slot_input.h"

#include "content/screens/items/grid_pieces.h"
#include "content/screens/popups/reward_popups.h"
#include "content/theme/marker_target.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/clip.h"
#include "game/screens/items/menus/recycle_resources_popup.h"
#include "game/screens/items/slots/context_menu_instance.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/menu_addresses.h"
#include "game/ui/rewards/main_popup_container.h"

namespace Game::ItemLook {
namespace {

// One builder serves both templates, since both rows carry a ContextMenuStatsItem. isProse changes
// just the padding (0 in place of 3) and the style of the title. The difference and the two arrows
// start hidden, so a fresh row shows its title and value alone.
void FurnishContextRow(Engine::GameObject& root, bool isProse) {
  auto& stat = root.Add<ContextMenuStatsItem>();
  const Piece row = Piece(root).Arranging(Engine::Horizontal).Padded(Space::small, isProse ? 0 : 3).Spaced(2);
  stat.bg = row.Decoration(Theme::SpriteOf(Surface::Well));
  stat.StatsTitleTxt = (isProse ? row.Prose().Toned(Tone::Cool) : row.Text()).Grow();
  stat.DifferenceTxt = row.Text().Toned(Tone::Dim).Hidden();
  stat.UpArrow = row.Icon(Symbol::Up).Toned(Tone::Good).Hidden();
  stat.DownArrow = row.Icon(Symbol::Down).Toned(Tone::Bad).Hidden();
  stat.StatsValueTxt = row.Label();
}

const Engine::Template contextStat("UI/ContextStat", [](Engine::GameObject& root) { FurnishContextRow(root, false); });
const Engine::Template contextPerk("UI/ContextPerk", [](Engine::GameObject& root) { FurnishContextRow(root, true); });

void AddContextStage(const Piece& panel, ContextMenuInstance& menu) {
  const Piece stage = panel.Area("Stage").Height(132);
  stage.Object().Add<Engine::Clip>();
  const Piece ground = stage.Decoration(Theme::StageSprite(Rarity::Common));
  // The handler copies ground because it runs after this function has returned, when a reference
  // to the local would dangle. A rarity that sorts below Common is raised to Common, the sprite
  // the stage starts with.
  menu.RarityChanged.Subscribe(
      ground.Object(), [ground](Rarity rarity) { ground.On(Theme::StageSprite(std::max(rarity, Rarity::Common))); });
  menu.TitleBg = stage.Decoration(Theme::GlowSprite(Tone::Plain));
  menu.TitleBg->Opacity = 0.5f;
  menu.itemIcon = stage.Picture().Cover(Space::small);

  const Piece rarity = stage.Badge(Tone::Dark, 22).Named("Rarity").Padded(12, 0);
  // The container and the text field both refer to this one badge, so hiding the container hides
  // the text as well.
  menu.rarityContainer = rarity.Pin(Anchor::topLeft, {Space::small, Space::small});
  menu.RarityTxt = rarity;
  const Piece level = stage.Row("Level").Spaced(2).Pin(Anchor::topRight, {Space::gap, Space::small});
  menu.LvlContainer = level;
  level.Icon(Symbol::Star).Toned(Tone::Accent);
  menu.LvlTxt = level.Label().Outlined();
  const Piece kind = stage.Row("Class").Spaced(Space::tight).Pin(Anchor::bottomLeft, {Space::small, 6});
  menu.WeaponGroupIconContainer = kind;
  menu.WeaponGroupIcon = kind.Picture().Size(22);
  menu.ClassTxt = kind.Text().Outlined();
}

// Points the behaviour's label at the button itself. The button must already carry a
// ContextMenuBtn, as those made with Button<ContextMenuBtn> and MainButton<ContextMenuBtn> do.
ContextMenuBtn& Labelled(const Piece& button) {
  auto& behaviour = button.Get<ContextMenuBtn>();
  behaviour.labelTxt = button;
  return behaviour;
}

void AddContextButtons(const Piece& column, ContextMenuInstance& menu) {
  const Piece lesser = column.Row().Spaced(Space::small);
  menu.LesserButtons = lesser;
  // Captures by reference, which is sound because the helper is called within this function and
  // not stored. Its three buttons each grow, so they share the width of the row, while Equip
  // stands on its own in the column.
  const auto button = [&](std::string name, std::string_view key, Symbol symbol) -> ContextMenuBtn& {
    return Labelled(Theme::PlainMarkerTarget(lesser.Button<ContextMenuBtn>(std::move(name), key, symbol).Grow()));
  };
  menu.repairButton = button("RepairButton", "UI_Btn_Repair", Symbol::Repair);
  menu.SalvageButton = button("SalvageButton", "UI_Btn_Salvage", Symbol::Recycle);
  menu.DestroyButton = button("DestroyButton", "UI_Btn_Destroy", Symbol::Discard);
  menu.EquipButton =
      Labelled(Theme::PlainMarkerTarget(column.MainButton<ContextMenuBtn>("EquipButton", "UI_Btn_Equip")));
}

ContextMenuInstance& AddContextMenu(const Piece& layer) {
  const Piece holder = layer.Area("ContextMenu").Cover();
  auto& menu = holder.Object().Add<ContextMenuInstance>();
  menu.canvas = holder.Object().Add<Engine::Canvas>();
  const Piece panel = holder.Panel().On(Surface::Popup).Width(312).Padded(Space::small).Spaced(Space::none);
  menu.ContainerRT = panel.Pin(Anchor::topLeft);
  menu.ContainerBorder = panel.Decoration(Theme::SpriteOf(Surface::CellFrame), "Border");
  AddContextStage(panel, menu);

  const Piece details = panel.Column().Padded(Space::small).Spaced(Space::small);
  menu.titleTxt = details.Heading();
  menu.descriptionTxt = details.Prose();
  menu.WeaponTypeText = details.Prose();
  // The two separators have fields of their own, so they can be hidden along with the perks when
  // an item has none.
  menu.PerksTopSeparator = details.Line();
  menu.PerksContainer = details.Column("Perks").Spaced(2);
  menu.PerksBottomSeparator = details.Line();
  menu.StatsContainer = details.Column("Stats").Spaced(Space::none);
  menu.PerksListItemPrefab = Prefab(contextPerk.Address());
  menu.StatsListItemPrefab = Prefab(contextStat.Address());
  AddContextButtons(details, menu);
  return menu;
}

const Engine::Template recyclePopup(MenuAddresses::RecycleResourcesPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<RecycleResourcesPopup>();
  const Theme::PopupFrame frame(popup, {});
  MainPopupContainer& body = Theme::AddPopupContainer(frame);
  popup.MainPopupContainer = body;
  // The shared container brings a loot text and a reward list. They are switched off here, and the
  // row of resources below is shown instead.
  body.lootTxt->Object().SetActive(false);
  body.rewardListScrollRect->Object().SetActive(false);
  popup.resourcesContainer = frame.Row("AtStake").Aligned(Anchor::centre);
  // The row is made after the container's parts and would otherwise stand behind them in the order
  // of children.
  popup.resourcesContainer->SetPlaceAmongChildren(2);
  popup.CurrencyItemPrefab = Prefab("UI/DisplaySlot");
  Theme::MarkerTarget(Piece(body.actionButton->Object()));
});

}  // namespace

InventoryItemManager& AddSlotInput(const Piece& screen) {
  const Piece layer = screen.Area("SlotInput").Cover();
  auto& controller = layer.Object().Add<InventoryItemManager>();
  controller.ContextMenu = AddContextMenu(layer);
  Engine::GameObject& copy = layer.Area("DragItem").Hidden().Object();
  // The template is built into the hidden area itself and not into a new object. That has to
  // happen before the Get below, which finds the DragItemPrefab the template has put there.
  Prefab("UI/DragItem")->Build(copy);
  controller.DragItemCopie = copy.Get<DragItemPrefab>();
  return controller;
}

}  // namespace Game::ItemLook
