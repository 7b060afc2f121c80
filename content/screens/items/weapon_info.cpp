#include "content/screens/items/item_widgets.h"
#include "content/theme/theme.h"
#include "engine/animation/animator.h"
#include "engine/assets/catalogue.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/items/weapon_info/weapon_info_container.h"
#include "game/ui/buttons/button_with_time.h"

namespace Game::ItemLook {

static const Engine::Template weaponInfo("UI/WeaponInfoContainer", [](Engine::GameObject& root) {
  auto& info = root.Add<WeaponInfoContainer>();
  const Piece panel = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Padded(Theme::Space::usual);
  const Piece heading = panel.Width(Theme::Measure::popup).Row("Heading");
  info.titleTxt = heading.Heading();
  info.levelTxt = heading.Label().Toned(Tone::Accent).Grow();
  info.categoryTitleTxt = heading.Note();
  const Piece stage = panel.Area("Stage").Height(Theme::Measure::minimap).On(Theme::StageSprite(Rarity::Rare));
  info.weaponImage = stage.Picture().Cover(Theme::Space::gap);
  info.descriptionTxt = panel.Prose();
  info.statsList = panel.Column("Stats").Listing("UI/StatRow");

  const Piece recipe = RecipeRow(panel);
  info.currencyContainer = recipe;
  info.myAnimator = AddRecipeEntrance(recipe);
  const Piece message = panel.Card("Message");
  info.messageContainer = message;
  info.warningTxt = message.Prose().Toned(Tone::Bad).Grow();
  const Piece build = Theme::TimedButton(panel, "BuildButton");
  info.buildButton = build;
  build.Get<Engine::Button>().Clicked.Subscribe<&WeaponInfoContainer::BuildButton_OnClick>(info);
});

}  // namespace Game::ItemLook
