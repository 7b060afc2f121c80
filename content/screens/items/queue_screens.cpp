/*
 * Builds the workshop screens: repair, upgrade, transformation and weapon crafting. They share one
 * frame with the choice on the left, the details in the middle and the queue on the right; the
 * frame wires up the queue, and each template fills the other two panels. Helpers add the item
 * lists, the head of the details and the offers with costs and a button. The order matters: an
 * info component is added before the helpers write into it, and an offer must exist before its
 * click can be subscribed to.
 */
#include "content/screens/contests/contest_pieces.h"
#include "content/screens/items/grid_pieces.h"
#include "content/theme/marker_target.h"
#include "content/theme/tabs.h"
#include "engine/animation/animator.h"
#include "engine/scene/scene.h"
#include "game/core/localization/localization_manager.h"
#include "game/screens/items/queues/queue_rows.h"
#include "game/screens/items/queues/repair_menu.h"
#include "game/screens/items/queues/transform_menu.h"
#include "game/screens/items/queues/upgrade_item_menu.h"
#include "game/screens/items/weapon_info/weapon_crafting_menu.h"
#include "game/screens/items/weapon_info/weapon_info_container.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/hub/menu_addresses.h"
#include "game/ui/look/menu_header.h"

namespace Game::ItemLook {
namespace {

const Engine::Template workableItem("UI/RepairListItem", [](Engine::GameObject& root) {
  auto& slot = root.Add<RepairListItem>();
  const Piece place = Piece(root).On(Theme::CellSprite(Rarity::None)).Pressable();
  slot.InventoryManagedSelection = false;  // its list does that
  // The name is needed by AddSelectionBounce below, whose clip scales a child called "Selection".
  slot.selectedBorder = place.Decoration(Theme::SpriteOf(Surface::Selection), "Selection");
  slot.selectedBorder->SetEnabled(false);
  // The cell takes no touches, so a press anywhere on it reaches the place, which is what can be
  // selected.
  slot.Item = Theme::ItemCell(place).Cover().Untouchable().Hidden();
  // The slot has a tutorial component of its own, so the one of the cell inside is dropped and
  // there is a single target for each entry.
  slot.Item->TutorialObjectComponent = nullptr;
  slot.tutorialComponent = root.Add<TutorialObjectComponent>();
  AddSelectionBounce(place);
});

const Engine::Template queuePlace("UI/RepairListQueueItem", [](Engine::GameObject& root) {
  auto& cell = root.Add<RepairListQueueItem>();
  const Piece place = Piece(root).Height(74).On(Surface::Well).Pressable();
  // The sign for an empty place and the card for a filled one occupy the same spot. Each has its
  // own reference, and the queue item has to show one and hide the other.
  cell.EmptyContainer = place.Icon(Symbol::Clock, Measure::largeSymbol).Toned(Tone::Faint).CentreOn(Anchor::centre);
  const Piece card = place.Card().Cover().Padded(Space::tight).Spaced(Space::small);
  cell.FilledContainer = card;
  cell.UIinventoryItem = Theme::ItemCell(card, Measure::costCell).Untouchable();
  cell.UIinventoryItem->TutorialObjectComponent = nullptr;  // quests point at what can still be chosen

  const Piece words = card.Column().Grow().Spaced(Space::tight);
  cell.NameTxt = words.Prose().Toned(Tone::Plain);  // a long one takes two lines
  cell.countdown = Theme::Countdown(words);
  // Countdown, ready line and skip button are kept as separate references, since a finished entry
  // needs other parts than one still in work.
  const Piece ready = words.Row("Ready").Spaced(Space::tight);
  ready.Icon(Symbol::Check).Toned(Tone::Good);
  ready.Label("UI_Txt_Ready").Toned(Tone::Good);
  cell.ReadyContainer = ready;
  const Piece skip = card.RoundButton("SkipButton", Symbol::Speed, Measure::field);
  cell.SkipContainer = skip;
  skip.Get<Engine::Button>().Clicked.Subscribe<&RepairListQueueItem::SkipButton_OnClick>(cell);
});

// What can be chosen on the left, the queue on the right, and the chosen thing between them.
struct QueueFrame : Theme::ScreenFrame {
  // The base gets an empty title, because the banner set up below provides the header and uses the
  // frame's title text.
  QueueFrame(QueueMenu& menu, std::string_view choiceKey, float choiceWidth, std::string_view queueKey)
      : ScreenFrame(menu, {}), Choice(NextPanel(choiceWidth)), Details(NextPanel()) {
    menu.content = Object();
    menu.menuHeader = Theme::Banner(Header, TitleText);
    Choice.Label(choiceKey);

    // The third panel is requested here, after the two in the initialiser list, which puts the
    // queue last.
    const Piece queue = NextPanel(Measure::sidePanel);
    queue.Label(queueKey);
    const Piece places = queue.List("Queue").Spaced(6).Listing(queuePlace.Address());
    EndBelow(places);
    menu.FreeQueueList = places;
    const Piece collect = Theme::MarkerTarget(queue.Button("CollectAllButton", "UI_Btn_CollectAll", Symbol::Hand));
    // The button starts hidden. Hidden hands the piece back, so the same expression can fill the
    // field.
    menu.CollectAllButton = collect.Hidden();
    collect.Get<Engine::Button>().Clicked.Subscribe<&QueueMenu::CollectAllButton_OnClick>(menu);
  }

  // Members are initialised in the order of this declaration, whatever the constructor's list
  // says. Choice must stay before Details, or the two panels would change places.
  Piece Choice, Details;
};

// Builds what every kind of work has in common: the costs, a hidden warning and the button. The
// caller stores the result in its info component and then subscribes to the click, since the
// method to call differs from menu to menu.
WorkOffer AddOffer(const Piece& column, std::string buttonName, std::string_view key) {
  WorkOffer offer;
  offer.currencyContainer = RecipeRow(column);
  const Piece warning = column.Prose().Toned(Tone::Accent).Aligned(Anchor::centre).Hidden();
  // The warning is a single piece: one field is for switching it, the other for writing its text.
  offer.messageContainer = warning;
  offer.warningTxt = warning;
  offer.button = Theme::MarkerTarget(Theme::TimedButton(column, std::move(buttonName)));
  // The text is localised here, as TimedButton is given a name but no key.
  offer.button->SetText(LocalizationManager::Localize(key));
  return offer;
}

// Returns the live event of the button, not a copy, so subscribing to the result takes effect. The
// offer must come from AddOffer, as its button is dereferenced without a check.
Engine::Event<>& ClickOf(const WorkOffer& offer) {
  return offer.button->Object().Get<Engine::Button>()->Clicked;
}

Piece AddItemLists(const Piece& panel, ItemListsMenu& menu) {
  // The keys run parallel to menu.Lists: the caption at an index names the source at that index.
  // The menu may therefore have no more than four lists, and a new one needs a key here.
  const char* keys[] = {"UI_Menu_QuestItems", "UI_Txt_FromCharacter", "UI_Txt_FromBackpack", "UI_Txt_FromStash"};
  const Piece lists = panel.List("Items");
  Theme::ScreenFrame::EndBelow(lists);
  for (size_t source = 0; source < menu.Lists.size(); ++source) {
    const Piece section = lists.Column().Padded(Space::small, 0).Spaced(Space::small);
    section.Caption(keys[source]);
    // Caption and grid lie in one container, so a source with nothing to offer can be hidden along
    // with its caption.
    menu.Lists[source].Container = section;
    // Two cells of 96 take 192 of the 256 that the repair and upgrade menus give this panel.
    menu.Lists[source].List = section.Grid(2, {96, 96}).Listing(workableItem.Address());
    menu.Lists[source].List->ItemSelectSnd.clear();  // the rows have their own
  }
  return lists;
}

// Answers the stage, on which the item is to be shown. The rest of the panel goes below it, into the main content.
Piece AddItemHead(const Piece& panel, ItemInfoContainer& info, std::string_view workshopPicture,
                  std::string_view emptyTitle, std::string_view emptyText) {
  const Piece empty = Theme::EmptyNote(panel, workshopPicture, emptyTitle);
  empty.Text(emptyText).Toned(Tone::Dim);
  // The note and the main column below are kept as separate references, because the panel shows
  // one or the other.
  info.EmptyContent = empty;

  const Piece main = panel.Column("Main").Grow().Spaced(Space::small);
  info.MainContent = main;
  // The entrance is added to the whole column, so what callers put into the main content later
  // fades in with it.
  info.myAnimator = AddRecipeEntrance(main);
  const Piece head = main.Row("Head");
  const Piece disc = head.Area("Class").On(Theme::BadgeSprite(Tone::Plain)).Size(Measure::pill);
  info.RarityIcoBg = disc;
  info.RarityIco = disc.Picture().Cover(3);
  info.RarityIco->Color = Theme::Palette::night;
  info.titleTxt = head.Heading();
  // The level grows and so pushes the caption with the rarity to the right end of the row.
  info.levelTxt = head.Label().Grow();
  info.RarityText = head.Caption();
  info.HeaderDivider = main.Line();

  const Piece stage = main.Stage(Rarity::Common).Grow();
  // The stage is captured by value: the local variable is gone by the time the event is raised,
  // and a reference to it would dangle.
  info.RarityChanged.Subscribe(stage.Object(), [stage](Rarity rarity) { stage.On(Theme::StageSprite(rarity)); });
  return stage;
}

const Engine::Template repairMenu(MenuAddresses::RepairMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<RepairMenu>();
  const QueueFrame screen(menu, "UI_Txt_AvailRepairItem", 256, "UI_Txt_RepairQueue");
  AddItemLists(screen.Choice, menu);

  // The component comes before AddItemHead, which fills its fields, among them the MainContent
  // used for the offer further down.
  auto& info = screen.Details.Object().Add<RepairInfoContainer>();
  menu.RepairInfoContainer = info;
  const Piece stage =
      AddItemHead(screen.Details, info, "2d/Buildings/Armory_1", "UI_Title_noRepair", "UI_Txt_noRepair");
  info.weaponImage = stage.Picture().Size(Measure::popupStage).CentreOn(Anchor::centre);
  // The button lies on the stage, over the picture's corner, and not with the offer below.
  const Piece salvage = stage.Button("SalvageButton", "UI_Btn_Salvage", Symbol::Recycle);
  Theme::MarkerTarget(salvage.Pin(Anchor::bottomRight, {Space::gap, Space::usual}));
  salvage.Get<Engine::Button>().Clicked.Subscribe<&RepairInfoContainer::RecycleItem_OnClick>(info);
  info.Repair = AddOffer(Piece(*info.MainContent), "RepairButton", "UI_Btn_Repair");
  ClickOf(info.Repair).Subscribe<&RepairInfoContainer::RepairButton_OnClick>(info);
});

const Engine::Template upgradeItemMenu(MenuAddresses::UpgradeItemMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<UpgradeItemMenu>();
  const QueueFrame screen(menu, "UI_Txt_AvailRepairUpgradeItem", 256, "UI_Txt_RepairUpgradeItemQueue");
  // AddItemLists returns the scrolling list around the sections, which is what the menu keeps
  // here.
  menu.ItemListScrollRect = Piece(AddItemLists(screen.Choice, menu).Object());

  auto& info = screen.Details.Object().Add<UpgradeItemInfoContainer>();
  menu.InfoContainer = info;
  // This screen puts the model view on the stage where the repair menu has a flat picture, so the
  // stage that AddItemHead returns is passed straight on.
  ModelView(AddItemHead(screen.Details, info, "2d/Buildings/Gunsmith_1", "UI_Title_noRepairUpgrade",
                        "UI_Txt_noRepairUpgrade"),
            164);
  const Piece main(*info.MainContent);
  const Piece stats = main.Row();
  info.statsList = stats.Column("Stats").Grow().Spaced(Space::tight).Listing("UI/StatRow");
  info.NextLevelHeader = stats.Label().Toned(Tone::Good);

  const Piece offers = main.Row("Offers").Filling().Height(236);
  // Makes one card for each call, so the order of the calls below puts repair before upgrade. The
  // spacer comes first and pushes costs and button to the bottom, which keeps the two buttons
  // level even if one card has a warning or a longer recipe.
  const auto side = [&] {
    const Piece card = offers.Panel("Offer").On(Surface::Card).Padded(Space::gap).Spaced(Space::tight).Grow();
    card.Spacer();
    return card;
  };
  info.Repair = AddOffer(side(), "RepairButton", "UI_Btn_Repair");
  info.Upgrade = AddOffer(side(), "UpgradeButton", "UI_Btn_UpgradeItem");
  ClickOf(info.Repair).Subscribe<&UpgradeItemInfoContainer::OnRepairButtonClick>(info);
  ClickOf(info.Upgrade).Subscribe<&UpgradeItemInfoContainer::OnUpgradeButtonClick>(info);
});

// Gives the shared card a tutorial component, which the common template lacks. It is passed to the
// lists as a function in place of an address, so no further template has to be registered.
void BuildMarkedCard(Engine::GameObject& card) {
  Prefab("UI/TransformListItem")->Build(card);
  card.Add<TutorialObjectComponent>();
}

const Engine::Template transformMenu(MenuAddresses::TransformMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<TransformMenu>();
  const QueueFrame screen(menu, "UI_Txt_AvailRecipes", 360, "UI_Txt_TransformQueue");
  const Piece recipes = screen.Choice.List("Recipes").Listing(&BuildMarkedCard);
  screen.EndBelow(recipes);
  menu.AvailableResourcesList = recipes;
  menu.AvailableResourcesList->ItemSelectSnd.clear();

  // The info component sits on this column and not on the panel, so its fade covers exactly the
  // pieces added here.
  const Piece details = screen.Details.Column("Recipe").Grow();
  auto& info = details.Object().Add<TransformInfoContainer>();
  menu.TransformInfoContainer = info;
  info.myAnimator = AddRecipeEntrance(details);
  info.titleTxt = details.Heading().Aligned(Anchor::centre);
  const Piece stage = details.Stage().Grow();
  info.itemImage = stage.Picture().Size(Measure::popupStage).CentreOn(Anchor::centre);
  info.QuantityTxt = stage.Title().Outlined().Pin(Anchor::bottomRight, {Space::usual, Space::gap});
  info.Transform = AddOffer(details, "TransformButton", "UI_Btn_Transform");
  // This replaces the button's usual click sound for this offer; the other offers keep theirs.
  info.Transform.button->Object().Get<ButtonBehaviour>()->ButtonClickSnd = "BuildButton";
  ClickOf(info.Transform).Subscribe<&TransformInfoContainer::TransformButton_OnClick>(info);
});

const Engine::Template weaponCraftingMenu(MenuAddresses::WeaponCraftingMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<WeaponCraftingMenu>();
  const QueueFrame screen(menu, "UI_Txt_AvailRecipes", 360, "UI_Txt_TransformQueue");
  // The tabs are added before the list and so stand above it in the same panel.
  const Theme::Tabs tabs(screen.Choice);
  tabs.Tab(TabsType::Weapon, "UI_Menu_Weapons", Symbol::Sword);
  tabs.Tab(TabsType::Research, "Research", Symbol::Book);
  menu.tabs = tabs;
  menu.AvailableList = screen.Choice.List("Weapons").Listing(&BuildMarkedCard);
  menu.AvailableList->ItemSelectSnd.clear();

  const Piece details = screen.Details.Area("Details").Grow();
  // The details come ready made from a template found by address. It must be built before the next
  // line, since the piece can turn into the reference only once the component is on its object.
  Prefab("UI/WeaponInfoContainer")->Build(details.Object());
  menu.WeaponInfo = details;
});

}  // namespace
}  // namespace Game::ItemLook
