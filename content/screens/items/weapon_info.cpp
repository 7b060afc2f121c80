/*
 * Registers the panel that presents a weapon with its picture, description, stats and recipe, and
 * from which it can be built. The template lays out the widgets and stores them in
 * WeaponInfoContainer, whose BuildButton_OnClick receives the click on the timed button.
 */
#include "content/screens/items/item_widgets.h"
#include "content/theme/marker_target.h"
#include "engine/animation/animator.h"
#include "engine/assets/catalogue.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/items/weapon_info/weapon_info_container.h"
#include "game/ui/buttons/button_with_time.h"

namespace Game::ItemLook {

static const Engine::Template weaponInfo("UI/WeaponInfoContainer", [](Engine::GameObject& root) {
  auto& info = root.Add<WeaponInfoContainer>();
  const Piece panel = Piece(root).Arranging(Engine::Vertical).Spaced(Space::small);
  const Piece head = panel.Row("Head");
  info.titleTxt = head.Heading();
  info.levelTxt = head.Label().Toned(Tone::Accent).Grow();
  info.categoryTitleTxt = head.Note();
  const Piece stage = panel.Stage().Grow();
  info.weaponImage = stage.Picture().Size(140).CentreOn(Anchor::centre);
  info.descriptionTxt = panel.Prose().Aligned(Anchor::centre);
  info.statsList = panel.Column("Stats").Spaced(Space::tight).Listing("UI/StatRow");

  const Piece recipe = RecipeRow(panel);
  // The recipe row has two roles: it is the container for the costs and the piece that the
  // entrance animation moves.
  info.currencyContainer = recipe;
  info.myAnimator = AddRecipeEntrance(recipe);
  const Piece warning = panel.Prose().Toned(Tone::Accent).Aligned(Anchor::centre).Hidden();
  // Container and text are the same hidden piece, so showing messageContainer also shows the
  // warning.
  info.messageContainer = warning;
  info.warningTxt = warning;
  const Piece build = Theme::MarkerTarget(Theme::TimedButton(panel, "BuildButton"));
  info.buildButton = build;
  build.Get<ButtonBehaviour>().ButtonClickSnd = "BuildButton";
  build.Get<Engine::Button>().Clicked.Subscribe<&WeaponInfoContainer::BuildButton_OnClick>(info);
});

}  // namespace Game::ItemLook
