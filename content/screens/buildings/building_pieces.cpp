/*
 * Builds the parts that the building screens are put together from: a stage with a model, the
 * offer to build or upgrade, the stat bars and the block of unlocks. The last three put a game
 * component on a piece, fill its references and return that piece, which a caller can assign
 * straight to a field of the component's type. The offer uses the stage too, and leaves its
 * buttons to a helper. Bars, unlocks and the offer's message start hidden, so whoever fills them
 * with data also has to show them.
 */
#include "content/screens/buildings/building_pieces.h"

#include "content/theme/marker_target.h"
#include "engine/animation/animator.h"
#include "game/screens/buildings/building_info_container.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/buildings/building_stats.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/time/timer_box.h"

namespace Game::BuildingLook {

Piece BuildingStage(const Piece& parent, float height) {
  const Piece stage = parent.Stage().Height(height);
  ItemLook::ModelView(stage, height);
  return stage;
}

static void AddOfferButtons(const Piece& column, BuildingInfoContainer& offer) {
  const Piece row = column.Row("Actions").Spaced(Space::usual);
  const Piece time = row.Row("Time").On(Surface::Well).Padded(Space::usual, 0).Height(Measure::roundButton).Spaced(6);
  time.Icon(Symbol::Clock, 24).Toned(Tone::Accent);
  offer.UpgradeTime = time.Object().Add<TimerBox>();
  offer.UpgradeTime->TimerValue = time.Heading();

  const Piece instant = row.Button<CurrencyButton>("InstantButton", {}).Hidden();
  const Piece build = Theme::MarkerTarget(Theme::TimedButton(row, "UpgradeButton").Grow());
  offer.instantUpgradeButton = instant;
  offer.buildButton = build;
  // Both buttons get the same click sound, whichever of them is shown.
  instant.Get<ButtonBehaviour>().ButtonClickSnd = build.Get<ButtonBehaviour>().ButtonClickSnd = "BuildButton";
  // The handlers are bound to the offer itself, so the component has to exist before this helper
  // runs; BuildingOffer adds it first.
  instant.Get<Engine::Button>().Clicked.Subscribe<&BuildingInfoContainer::InstantUpgradeButton_onClick>(offer);
  build.Get<Engine::Button>().Clicked.Subscribe<&BuildingInfoContainer::BuildButton_onClick>(offer);
}

Piece BuildingOffer(const Piece& panel) {
  const Piece column = panel.Column("Offer").Grow().Spaced(Space::gap);
  auto& offer = column.Object().Add<BuildingInfoContainer>();
  offer.myAnimator = ItemLook::AddRecipeEntrance(column);

  const Piece stage = BuildingStage(column, 256);
  offer.levelTxt = stage.Label().Outlined().Pin(Anchor::topRight, {14, Space::gap});
  offer.titleTxt = column.Heading();
  offer.descriptionTxt = column.Prose();
  // Takes up the spare height, so the message, the prices and the buttons keep to the bottom even
  // when the description is short.
  column.Spacer();

  const Piece message = column.Row("Message").Spaced(Space::small).Aligned(Anchor::centre).Hidden();
  message.Icon(Symbol::Lock).Toned(Tone::Bad);
  offer.messageContainer = message;
  offer.warningTxt = message.Label().Toned(Tone::Bad);
  offer.currencyContainer = ItemLook::RecipeRow(column);
  AddOfferButtons(column, offer);
  return column;
}

static BuildingStats::Bar StatBar(const Piece& column, Symbol symbol) {
  const Piece stat = column.Column("Stat").Spaced(Space::tight), words = stat.Row().Spaced(Space::small);
  words.Icon(symbol, 18).Toned(Tone::Dim);
  // Trailing must be called here, since the return line looks up the gauge's child "Trail" and
  // dereferences the result.
  const Piece label = words.Text().Grow(), gauge = Theme::Progress(stat, Tone::Cool).Trailing(0, Tone::Good);
  // The bar's figure stands in the row of words above the gauge, at the far end from the symbol,
  // because the text between them grows.
  gauge.Get<ProgressBar>().fillLabel = words.Label();
  return {stat, label, gauge, Piece(*gauge.Object().FindChild("Trail"))};
}

Piece BuildingBars(const Piece& column) {
  const Piece bars = column.Column("Stats").Spaced(14).Hidden();
  auto& stats = bars.Object().Add<BuildingStats>();
  stats.repairBar = StatBar(bars, Symbol::Repair);
  stats.hourlyBar = StatBar(bars, Symbol::Clock);
  stats.CapacityBar = StatBar(bars, Symbol::Box);
  stats.ProducedBar = StatBar(bars, Symbol::Gift);
  return bars;
}

Piece BuildingUnlocks(const Piece& column) {
  const Piece block = column.Column("Unlocks").Grow().Hidden();
  auto& recipes = block.Object().Add<BuildingRecipes>();
  // Has to be the first label in the block: callers turn the block into a label reference to get
  // the heading, and would get another label if one were added before it.
  block.Caption();
  // Two lists for the same unlocks, a grid of slots and a list of longer rows. Both start hidden,
  // as does the block, so showing the block alone brings up just the heading.
  recipes.RecipeList = block.GridList(0).Listing("UI/DisplaySlot").Hidden();
  recipes.LongRecipeList = block.List().Listing("UI/TransformListItem").Hidden();
  // With no selectable items the rows are there to be read, not chosen.
  recipes.LongRecipeList->MaxSelectableItems = 0;
  return block;
}

}  // namespace Game::BuildingLook
