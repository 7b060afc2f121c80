/*
 * Makes the small parts that several item, building and map screens use: a row of costs, short
 * animations, round marks and three templates for list entries. The functions add to a piece they
 * are given and return what the caller needs to keep. The templates are found by address, so other
 * screens can list them without including anything from here. Clips find their targets by the
 * names of child pieces, which makes those names part of the contract.
 */
#include "content/screens/items/item_widgets.h"

#include "content/screens/hud/hud_motion.h"
#include "engine/scene/scene.h"
#include "game/screens/items/recipes/building_stats_list_item.h"
#include "game/screens/items/recipes/craft_notification_item.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/items/recipes/transform_list_item.h"

namespace Game::ItemLook {

using Engine::AnimationClip;
using Engine::Pose;

Piece RecipeRow(const Piece& parent) {
  const Piece row = parent.Row("Recipe").Aligned(Anchor::centre);
  auto& recipe = row.Object().Add<CraftingContainer>();
  // The container fixes how many cells there are. All are made in advance and hidden, so a recipe
  // with fewer costs leaves the rest unseen.
  for (size_t place = 0; place < recipe.CurrencyItemList.size(); ++place) {
    const Piece cell = Theme::RecipeCell(row).Hidden();
    // The same cell fills both lists, once as the container to switch and once as the item to
    // fill, so an index means the same cell in either.
    recipe.CurrencyContainerList[place] = cell;
    recipe.CurrencyItemList[place] = cell;
  }
  return row;
}

Engine::Animator& AddRecipeEntrance(const Piece& piece) {
  // The group must be there for the clip to fade. The empty name in the keys means the piece
  // itself, which goes from 0.3 to full strength in 0.2 s.
  HudLook::AddGroup(piece);
  return HudLook::AddClips(piece, {AnimationClip::Once("CraftingRecipesIn", 0.2f)
                                       .Key(0, HudLook::Faded("", 0.3f))
                                       .Key(0.2f, HudLook::Faded("", 1), Engine::Ease::OutQuart)});
}

// The row needs a child named "Selection", since that is what the clip scales, from 1.08 back to
// 1.
void AddSelectionBounce(const Piece& row) {
  HudLook::AddClips(row, {AnimationClip::Once("ListItemSelect", 0.2f)
                              .Key(0, Pose().Scale("Selection", 1.08f))
                              .Key(0.2f, Pose().Scale("Selection", 1), Engine::Ease::OutBack)});
}

Piece Mark(const Piece& parent, std::string name, Symbol symbol, Tone tone) {
  const Piece disc = parent.Area(std::move(name)).On(Theme::BadgeSprite(tone)).Size(Measure::badge).Hidden();
  // A bad mark carries a plain sign; the other tones carry a dark one.
  disc.Icon(symbol, 16).Toned(tone == Tone::Bad ? Tone::Plain : Tone::Dark).CentreOn(Anchor::centre);
  return disc;
}

static const Engine::Template transformCard("UI/TransformListItem", [](Engine::GameObject& root) {
  auto& card = root.Add<TransformListItem>();
  const Theme::ListRow row(root);
  card.Bg = row;
  // Both backgrounds are stored in advance, so the card can change between them without a lookup.
  card.BgNormal = Theme::SpriteOf(Surface::Card);
  card.BgLocked = Theme::SpriteOf(Surface::Well);
  // The object is made active and its image switched off, so selecting a card is a matter of
  // enabling the image.
  row.Selection.Object().SetActive(true);
  card.selectedBorder = row.Selection;
  card.selectedBorder->SetEnabled(false);
  AddSelectionBounce(row);

  const Piece square = row.Area("Thing").Size(Measure::costCell).On(Theme::CellSprite(Rarity::Common));
  card.itemIcon = square.Picture().Cover(Space::tight);
  card.QuantitiyTxt = square.Number().Pin(Anchor::bottomRight, {6, 3});
  const Piece words = row.Column().Grow().Spaced(2);
  card.titleTxt = words.Label();
  const Piece lock = words.Row("Locked").Spaced(Space::tight).Hidden();
  lock.Icon(Symbol::Lock, 16).Toned(Tone::Dim);
  card.lockedContainer = lock;
  card.unlockLabel = lock.Note().Grow();
  card.LevelLabel = row.Text().Toned(Tone::Accent);
  // Both marks are made here and start hidden, as whether the costs can be met is not known while
  // building.
  card.EnabledIco = Mark(row, "Affordable", Symbol::Check, Tone::Good);
  card.WarningIco = Mark(row, "Lacking", Symbol::Alert, Tone::Bad);
  card.newLabel = Theme::CornerWord(square).Translates("UI_Txt_New");
});

static const Engine::Template statRow("UI/StatRow", [](Engine::GameObject& root) {
  auto& stat = root.Add<BuildingStatsListItem>();
  const Piece row = Piece(root).On(Surface::Well).Height(Measure::pill);
  stat.statTitleTxt = row.Text().Toned(Tone::Dim).Pin(Anchor::left, {Space::gap, 0});
  stat.statValueTxt = row.Label().Pin(Anchor::right, {Space::gap, 0});
  stat.statNextValueTxt = row.Label().Toned(Tone::Good).Pin(Anchor::right, {Space::gap, 0});
});

static const Engine::Template craftNotification("UI/CraftNotification", [](Engine::GameObject& root) {
  auto& notification = root.Add<CraftNotificationItem>();
  const Piece card = HudLook::CoveringLabels(Piece(root).Arranging(Engine::Horizontal));
  card.On(Surface::Panel).Padded(Space::small);
  notification.iconImg = card.Width(Measure::sidePanel).Picture().Size(Measure::smallCell);
  // The words grow between the picture and the skip button, which keep their own sizes.
  const Piece words = card.Column().Grow().Spaced(Space::tight);
  notification.titleTxt = words.Prose().Toned(Tone::Plain);  // a long one takes two lines
  notification.notificationCountdown = Theme::Countdown(words);
  const Piece skip = card.RoundButton("SkipButton", Symbol::Speed, Measure::tab);
  skip.Get<Engine::Button>().Clicked.Subscribe<&CraftNotificationItem::SkipButton_OnClick>(notification);
  // The card springs from half size to full size in 0.3 s. The animator is kept so that the
  // notification can play the clip by name.
  notification.animator = HudLook::AddClips(card, {AnimationClip::Once("CraftNotificationBegin", 0.3f)
                                                       .Key(0, Pose().Scale("", 0.5f))
                                                       .Key(0.3f, Pose().Scale("", 1), Engine::Ease::OutBack)});
});

}  // namespace Game::ItemLook
