/*
 * Compares filling a list of 200 rows again with filling it for the first time. Both turns run the
 * same function; the difference comes from the callback, which ends the game and puts up a new
 * list before the turn that isn't measured.
 */
#include "comparison.h"
#include "content/theme/theme.h"
#include "engine/scene/frame_loop.h"
#include "game/ui/lists/list_base.h"

namespace {

struct RecipeRow : Game::ListItemBase {
  Engine::Ref<Engine::TextLabel> Name, Count;
};

void BuildRecipeRow(Engine::GameObject& root) {
  auto& recipe = root.Add<RecipeRow>();
  const Game::Theme::ListRow row(root);
  row.Picture().Size(Game::Theme::Measure::smallCell);
  recipe.Name = row.Label().Grow();
  recipe.Count = row.Number();
}

// Each filling has other names and counts, and lasts until the rows are laid out.
void RefillingAList(benchmark::State& state) {
  Engine::Ref<Game::ListBase> list;
  int filling = 0;
  const auto fill = [&] {
    // Row 10 reads "Recipe 11" in the first filling and "Recipe 12" in the second, so no text can
    // be kept from the last one.
    ++filling;
    list->SetTotalCount(200);
    Engine::Layouts::Update();
  };
  const auto begin = [&](Turn turn) {
    // The measured turn takes over the list that the other turn has just filled, so that one has
    // to come first.
    if (turn == Turn::Measured) return;
    Engine::EndGame();
    list = Game::Theme::Overlay(Engine::Scenes::Active().Add("Screen")).List().Cover().Listing(&BuildRecipeRow);
    list->OnItemData.Subscribe(*list, [&](const Game::ListEventData& row) {
      const RecipeRow& recipe = *row.Cell->Get<RecipeRow>();
      recipe.Name->SetText(Engine::Format("Recipe {0}", row.ItemIndex + filling));
      recipe.Count->SetText(Engine::ToText(row.ItemIndex * filling % 97));
    });
  };
  Compare(state, /*limit=*/0.3, fill, fill, begin);
  Engine::EndGame();
}
BENCHMARK(RefillingAList)->Name("filling a list of 200 rows again, against the first time")->Iterations(20);

}  // namespace
