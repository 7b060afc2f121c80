/*
 * Builds the screens that move things between inventories: the backpack with the worn gear and
 * loot, the stash, a grid for transforming and the recovery of lost items. Each template adds its
 * menu component, opens a screen frame and asks it for one panel after another. On a panel a grid
 * component is added first, because the shared helpers for slots, tabs and gauges write their
 * references into it. The menu keeps references to the grids, and the buttons call methods of a
 * menu or of a grid directly.
 */
#include "content/screens/contests/contest_pieces.h"
#include "content/screens/items/grid_pieces.h"
#include "content/theme/marker_target.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "engine/scene/scene.h"
#include "game/screens/items/grids/transform_grid.h"
#include "game/screens/items/menus/backpack_menu.h"
#include "game/screens/items/menus/rodiv_menu.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/menu_addresses.h"
#include "game/ui/look/menu_header.h"

namespace Game::ItemLook {
namespace {

constexpr float wornPitch = 118;  // from one slot beside the figure to the next, with its caption

const Engine::Template wornSlot("UI/WornSlot", [](Engine::GameObject& root) {
  // The common slot has to be built first, since the next line fetches the InventorySlot and its
  // icon from the same object.
  Prefab("UI/InventorySlot")->Build(root);
  Engine::Image& placeholder = *root.Get<InventorySlot>()->Icon;
  placeholder.Rectangle().SetSize({60, 60});
  placeholder.Sprite = Engine::Catalogue::Find<Engine::Sprite>("2d/Items/Billhook");  // gear has its own
  // The icon is switched on and dimmed, so an empty slot hints at what belongs in it.
  placeholder.SetEnabled(true);
  placeholder.Opacity = 0.7f;
});

// Builds a column of worn slots with captions at one side of the figure. The grid class is a
// template parameter, since gear and weapons use different components but the same layout. The
// height is meant for three slots: 3 * 118 = 354.
template <class Grid>
Grid& AddWornSlots(const Piece& area, Engine::Vector2 corner, std::initializer_list<const char*> captionKeys) {
  const Piece side = area.Area("Worn").Width(Measure::cell).Height(3 * wornPitch).Pin(corner, {0, Space::small});
  side.Object().Add<Engine::CanvasGroup>();
  auto& grid = side.Object().Add<Grid>();
  grid.type = InventoryType::player;
  grid.InventorySlotPrefab = Prefab(wornSlot.Address());
  // The gap is the pitch less the cell, so slot and gap together make 118 and the slots stay in
  // step with the captions.
  grid.content = side.Column("Slots").Spaced(wornPitch - Measure::cell).Pin(Anchor::top);
  float y = Measure::cell + 6;
  // The exchange yields the present y and moves it on by one pitch. The captions therefore stand
  // at cell + 6, cell + 124 and cell + 242, each 6 below the bottom edge of its slot.
  for (const char* key : captionKeys) side.Caption(key).Pin(Anchor::top, {0, std::exchange(y, y + wornPitch)});
  return grid;
}

void AddCharacter(const Piece& panel, BackpackMenu& menu) {
  const Piece character = panel.Column("Character").Grow();
  // The whole column is handed over, so figure, worn slots and hint can be switched together when
  // the loot needs the room.
  menu.characterContainer = character;
  const Piece area = character.Area("Figure").Grow();
  area.Decoration(Theme::GlowSprite(Tone::Cool));
  SurvivorView(area, 500);
  menu.GearInventory = AddWornSlots<GearUIInventory>(area, Anchor::left, {"Head", "UI_Txt_SlotBody", "Legs"});
  // The order follows the captions above: head, body, legs.
  for (const char* picture : {"2d/Items/HideCapBrown", "2d/Items/HideJerkinBrown", "2d/Items/HideBreechesGrey"}) {
    menu.GearInventory->gearIcons.push_back(Engine::Catalogue::Find<Engine::Sprite>(picture));
  }
  menu.WeaponInventory =
      AddWornSlots<CharacterUIInventory>(area, Anchor::right, {"UI_Txt_Weapon", "UI_Txt_Weapon", "UI_Txt_Weapon"});
  Hint(character, "UI_Txt_HintEquip");
}

ChestUiInventory& AddLoot(const Piece& panel) {
  // The loot shares its panel with the character, and both grow, so it starts hidden.
  const Piece column = panel.Column("Loot").Grow().Hidden();
  auto& loot = column.Object().Add<ChestUiInventory>();
  const Piece head = column.Row().On(Surface::Well).Padded(Space::gap, Space::tight);
  loot.lootImg = head.Picture().Size(Measure::costCell);
  const Piece words = head.Column().Grow().Spaced(0);
  words.Heading("UI_Menu_Loot");
  words.Note("UI_Txt_HintMove");
  AddSlots(column, loot, 5, 86);

  const Piece buttons = column.Row();
  const Piece close = buttons.Button("CloseButton", "UI_Btn_Close");
  // Both buttons call the loot grid itself, so this panel needs nothing from the menu around it.
  close.Get<Engine::Button>().Clicked.Subscribe<&ChestUiInventory::CloseMenu>(loot);
  const Piece collect = buttons.MainButton<ActionButton>("CollectAllButton", "UI_Btn_CollectAll", Symbol::Hand).Grow();
  Theme::MarkerTarget(collect).Get<Engine::Button>().Clicked.Subscribe<&ChestUiInventory::CollectAll>(loot);
  loot.CollectAllButton = collect;
  return loot;
}

const Engine::Template backpackMenu(MenuAddresses::BackpackMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<BackpackMenu>();
  menu.openMenuSnd = "OpenBackpack";
  const Theme::ScreenFrame screen(menu, "UI_HUD_Equipment");
  Theme::OnKey(screen.BackButton, Engine::KeyCode::B);
  const Piece survivor = screen.NextPanel(540);
  VitalsDock(survivor.Row().Aligned(Anchor::centre));
  AddCharacter(survivor, menu);
  menu.LootInventory = AddLoot(survivor);
  // 24 is the number of places built for locks, not the capacity, which comes from the inventory.
  menu.BackpackInventory = AddBackpack(screen.NextPanel(), 96, 24);
});

const Engine::Template stashMenu(MenuAddresses::StashMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<StashMenu>();
  menu.openMenuSnd = "OpenBackpack";
  const Theme::ScreenFrame screen(menu, "Vault_Name_1");
  const Piece carried = screen.NextPanel();
  menu.BackpackInventory = AddBackpack(carried, 84, 24);
  const Piece store = carried.MainButton("StoreAllButton", "UI_Btn_StoreAll", Symbol::Forward);
  // The receiver is the backpack's grid, not the stash's: the button works on what is carried.
  store.Get<Engine::Button>().Clicked.Subscribe<&UIInventoryInstance::CollectAll>(*menu.BackpackInventory);

  const Piece panel = screen.NextPanel();
  // The reference must be set before the calls below, which dereference it.
  menu.StashInventory = panel.Object().Add<StashUiInventory>();
  Hint(panel, "UI_Txt_HintMove");
  AddSlots(panel, *menu.StashInventory, 6, 84);
  AddRoomGauge(panel, *menu.StashInventory);
});

const Engine::Template transformInputSlot("UI/TransformInputSlot", [](Engine::GameObject& root) {
  auto& slot = root.Add<TransformInputSlot>();
  Prefab("UI/InventorySlot")->Build(root);
  // The sign is centred over the common slot and kept in EmptyContainer, so it can be switched
  // apart from the slot.
  slot.EmptyContainer = Piece(root).Icon(Symbol::Add, Measure::tab).Toned(Tone::Faint).CentreOn(Anchor::centre);
});

const Engine::Template transformGridMenu("UI/TransformMenuOLD", [](Engine::GameObject& root) {
  auto& menu = root.Add<TransformMenuOLD>();
  const Theme::ScreenFrame screen(menu, "UI_Btn_Transform");
  const Piece stash = screen.NextPanel();
  menu.StashInventory = stash.Object().Add<StashUiInventory>();
  AddCategoryTabs(stash, *menu.StashInventory);
  AddSlots(stash, *menu.StashInventory, 6, 84);
  AddRoomGauge(stash, *menu.StashInventory);

  const Piece input = screen.NextPanel(400);
  menu.TransformInventory = input.Object().Add<TransformInventoryUi>();
  AddSlots(input, *menu.TransformInventory, 1, 120);
  // This has to follow AddSlots, which sets the common slot as the prefab and would overwrite an
  // earlier choice.
  menu.TransformInventory->InventorySlotPrefab = Prefab(transformInputSlot.Address());
});

void AddRecovery(const Piece& panel, RodivMenu& menu) {
  menu.totalItems = panel.Heading();
  const Piece chosen = panel.Column("Chosen").Height(220);
  // The group and the grid sit on the same column, so a change to the group affects the chosen
  // items as a whole.
  menu.rodivListCanvasGroup = chosen.Object().Add<Engine::CanvasGroup>();
  menu.rodivList = chosen.Object().Add<RodivUIInventory>();
  menu.rodivList->type = InventoryType::recoverItem;
  AddSlots(chosen, *menu.rodivList, 4, 96);
  panel.Area("Station").Grow().Picture("2d/Buildings/RecoveryStation").Size(200).CentreOn(Anchor::centre);

  const Piece time = panel.Row().Aligned(Anchor::centre);
  time.Icon(Symbol::Clock, Measure::largeSymbol).Toned(Tone::Accent);
  menu.totalTime = time.Heading();
  // The countdown lies inside this hidden column, so progressBar shows or hides it with everything
  // around it.
  const Piece wait = panel.Column("Wait").Hidden();
  menu.progressBar = wait;
  menu.countdown = Theme::Countdown(wait);

  const Piece button = Theme::MarkerTarget(panel.MainButton("RecoverButton", "UI_Btn_Recover"));
  // One piece serves two fields, because it turns into whatever reference each of them asks for.
  menu.RecoverButton = button;
  menu.recoverBtnLabel = button;
  button.Get<Engine::Button>().Clicked.Subscribe<&RodivMenu::RecoverButton_OnClick>(menu);
}

const Engine::Template recoveryMenu(MenuAddresses::RodivMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<RodivMenu>();
  const Theme::ScreenFrame screen(menu, "RodivBuilding_Name");
  const Piece lost = screen.NextPanel();
  menu.Description = lost.Prose();
  menu.FilterSelector = Theme::Selector(lost);
  menu.lostItemList = lost.Object().Add<LostItemUIInventory>();
  menu.lostItemList->type = InventoryType::lostItem;
  // AddSlots returns the list, which is passed on so that the screen can end below it.
  screen.EndBelow(AddSlots(lost, *menu.lostItemList, 7, 86));
  Hint(lost, "UI_Txt_HintMove");
  menu.NothingLost = Theme::EmptyNote(lost, "2d/Offers/TravellersBag", "UI_Txt_NothingLost");

  const Piece overlay = lost.Area("Overlay").Cover().On(Surface::Popup).Hidden();
  const Piece whereabouts = Theme::EmptyNote(overlay, "2d/Quests/Repeatable");
  // The overlay around the note is already hidden and decides when it is seen. The note itself
  // must be active, or showing the overlay would bring up an empty surface.
  whereabouts.Object().SetActive(true);
  menu.Whereabouts = whereabouts;
  menu.overlay = overlay;
  AddRecovery(screen.NextPanel(490), menu);
});

}  // namespace
}  // namespace Game::ItemLook
