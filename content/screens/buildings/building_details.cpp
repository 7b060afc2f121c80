// The screens about a building that stands: its upgrade, and the two popups that tell of it.
#include "content/screens/buildings/building_pieces.h"
#include "game/presentation/animation/animator_manager.h"
#include "game/screens/buildings/building_info_container.h"
#include "game/screens/buildings/building_info_popups.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/buildings/building_stats.h"
#include "game/screens/buildings/upgrade_menu.h"
#include "game/ui/look/menu_header.h"

namespace Game::BuildingLook {

namespace {

// The UpgradeMenu is added first because the frame is made from it. Panels are then taken from the
// frame in turn: the first tells what the next level brings, the second holds the offer with its
// price and buttons. The menu's references are filled as the pieces are made.
const Engine::Template upgradeMenu(MenuAddresses::UpgradeMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<UpgradeMenu>();
  const Theme::ScreenFrame frame(menu, {});
  menu.menuHeader = Theme::Banner(frame.Header, frame.TitleText);

  const Piece gains = frame.NextPanel(520).Spaced(Space::usual);
  const Piece levels =
      gains.Row("Levels").On(Surface::Well).Padded(Space::usual).Aligned(Anchor::centre).Spaced(Space::usual);
  menu.CurrentLevel = levels.Title();
  // The arrow and the next level share a row of their own, so hiding NextLevelContainer takes both
  // away and leaves the current level standing alone.
  const Piece next = levels.Row("NextLevel").Spaced(Space::usual);
  next.Icon(Symbol::Forward, Measure::pill).Toned(Tone::Dim);
  menu.NextLevelContainer = next;
  menu.NextLevel = next.Title().Toned(Tone::Good);
  menu.StatsHeader = gains.Caption("UI_Txt_AtNextLevel");
  const Piece numbers = gains.Row("Gains").On(Surface::Well).Padded(Space::usual, Space::gap).Spaced(Space::usual);
  menu.GainsContainer = numbers;
  // Names and numbers are two texts side by side, not a row for each gain. A name faces its number
  // only while both texts hold the same lines in the same order.
  menu.GainNames = numbers.Text().Toned(Tone::Dim).Grow();
  menu.GainNumbers = numbers.Text().Toned(Tone::Good).Aligned(Engine::Anchor::topRight);
  menu.BuildingStats = BuildingBars(gains);
  const Piece unlocks = BuildingUnlocks(gains);
  // One piece fills two references: the BuildingRecipes component on the block, and the block's
  // first label, which is its heading.
  menu.BuildingRecipes = unlocks;
  menu.ListNextLevelHeader = unlocks;
  // Reads LongRecipeList through the menu, so it has to come after BuildingRecipes is assigned
  // above.
  frame.EndBelow(Piece(menu.BuildingRecipes->LongRecipeList->Object()));
  menu.NextLevelPicture = gains.Picture().Height(260);
  menu.buildingInfoContainer = BuildingOffer(frame.NextPanel());
});

// Answers the row between the title and the button.
Piece InfoFrame(GenericPopup& popup) {
  // Sets only what GenericPopup itself declares, so both popups below can share the frame and add
  // their own fields to the returned row.
  popup.Object().Add<AnimatorManager>();
  const Theme::PopupFrame frame(popup, {}, Measure::widePopup);
  popup.TitleContainer = frame.Header;
  popup.titleTxt = frame.TitleText;
  // Made ahead of the note and the buttons, though its contents come later: the callers fill it
  // once the frame is complete.
  const Piece body = frame.Row("Body").Filling().Spaced(Space::margin);
  frame.Note("UI_Txt_HintMoveBuilding").Aligned(Anchor::centre);
  // Of the two main buttons, the one with a price starts hidden, so the popup opens with OK alone.
  // The Enter key is tied to the OK button.
  popup.actionButton = Theme::OnEnter(frame.MainButton<ActionButton>("ActionButton", "UI_Btn_OK"));
  popup.currencyButton = frame.MainButton<CurrencyButton>("CurrencyButton", {}).Hidden();
  frame.CloseButton();
  return body;
}

const Engine::Template buildingInfoPopup(MenuAddresses::BuildingInfoPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<BuildingInfoPopup>();
  const Piece body = InfoFrame(popup).Height(330);
  // BuildingStage gives 225 both to the model view and to the stage. The later Height(330)
  // replaces just the stage's own height, to match the body, so the model keeps 225. What is
  // assigned is the label pinned to the stage, not the stage.
  popup.BuildingLvl =
      BuildingStage(body, 225).Width(300).Height(330).Label().Outlined().Pin(Anchor::topRight, {14, Space::gap});

  // Zero width with growth makes the column take what the stage of 300 leaves, however long the
  // description is.
  const Piece facts = body.Column("Facts").Width(0).Grow().Spaced(14);
  // The two spacers stand above and below the description. When both are shown they share the
  // spare height and centre it; hidden, they leave it at the top.
  popup.HeaderSpacers[0] = facts.Spacer().Hidden();
  popup.descriptionTxt = facts.Prose().Toned(Tone::Plain);
  popup.HeaderSpacers[1] = facts.Spacer().Hidden();
  popup.BuildingStats = BuildingBars(facts);
  const Piece unlocks = BuildingUnlocks(facts);
  popup.BuildingRecipes = unlocks;
  popup.RecipeHeader = unlocks;

  const Piece note = facts.Row("Note").On(Surface::Well).Padded(Space::gap).Spaced(Space::small);
  // Despite the name, the note carries good news as well as bad. It starts with the check, and the
  // two sprites and two colours below give the popup what it needs to switch between them.
  popup.WarningContainer = note;
  popup.InfoIco = note.Icon(Symbol::Check);
  popup.InfoText = note.Text().Grow();
  popup.InfoIcoGood = Theme::SpriteOf(Symbol::Check);
  popup.InfoIcoBad = Theme::SpriteOf(Symbol::Lock);
  popup.GoodColor = Theme::ColorOf(Tone::Good);
  popup.BadColor = Theme::ColorOf(Tone::Bad);
});

// Furnishes one entry of the grimoire's quest list. The list is handed this function through
// Listing and runs it on the root of a row, so it must not rely on anything from the popup.
void GrimoireQuestRow(Engine::GameObject& root) {
  auto& item = root.Add<GrimoireInfoQuestListItem>();
  const Piece row =
      Piece(root).Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::gap, 0).Height(Measure::field);
  // Bullet and check lie in the same square, so showing the check does not shift the words beside
  // it.
  const Piece mark = row.Area("Mark").Size(Measure::badge);
  item.BulletPoint = mark.Decoration(Theme::SpriteOf(Surface::Circle));
  item.readyTag = ItemLook::Mark(mark, "Done", Symbol::Check, Tone::Good).CentreOn(Anchor::centre);
  const Piece words = row.Column().Grow().Spaced(2);
  item.ObjectiveTxt = words.Text();
  item.progressBar = Theme::Progress(words, Tone::Accent, Measure::thinBar);
  item.NormalColor = Theme::ColorOf(Tone::Plain);
  item.CompleteColor = Theme::ColorOf(Tone::Good);
}

// Uses the same frame as the popup above, but shows a still picture instead of a model, and a list
// of quests instead of bars and unlocks.
const Engine::Template grimoirePopup(MenuAddresses::GrimoireBuildingInfoPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<GrimoireBuildingInfoPopup>();
  const Piece body = InfoFrame(popup).Height(310);
  const Piece stage = body.Stage(Rarity::Legendary).Width(300);
  popup.icon = stage.Picture().Cover(Space::usual);
  popup.BuildingLvl = stage.Label().Outlined().Pin(Anchor::topRight, {14, Space::gap});
  // The wide spacing makes room for the list's heading, which is pinned 22 above the list and
  // takes no place in the column. Of the 38, 16 remain between the description and the top of that
  // heading; a smaller spacing would bring them together.
  const Piece facts = body.Column("Facts").Width(0).Grow().Spaced(38);
  popup.descriptionTxt = facts.Prose().Toned(Tone::Plain);
  const Piece quests = facts.List().Listing(&GrimoireQuestRow);
  Piece(quests.Object()).Caption("UI_Txt_QuestsForNextLevel").Pin(Anchor::topLeft, {0, -22});  // shown with the list
  popup.QuestList = quests;
});

}  // namespace

}  // namespace Game::BuildingLook
