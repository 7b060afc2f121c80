/*
 * Fills a panel with buttons sorted by category, and a second row with one button for each
 * category that hides the others. The two lists, of categories and of buttons, must match what
 * stands in the containers, so both are changed together with them.
 */
#include "game/debug/panels/debug_menu.h"

#include <algorithm>

#include "engine/scene/game_object.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/debug/panels/debug_button.h"

namespace Game {

void DebugMenu::AddDebugButton(const std::string& label, const std::string& category, std::function<void()> callback) {
  if (std::ranges::count(categoryFilterList_, category) == 0) AddCategory(category);
  DebugButton& button = DebugButton::Make(*buttonPrefab, *buttonContainer, label, std::move(callback));
  button.Category = category;
  debugButtonList_.emplace_back(button);
  if (auto* view = buttonContainer->GetAbove<Engine::ScrollView>()) view->SetNormalizedPosition(Engine::Vertical, 1);
}

void DebugMenu::AddCategory(const std::string& category) {
  categoryFilterList_.push_back(category);
  // The category is copied, because the filter outlives this call.
  const auto filter = [this, category] { filterByCategory(category); };
  DebugButton::Make(*categoryButtonPrefab, *categoryContainer, category, filter).Category = category;
}

// The buttons of the categories go too: each would stand there twice once the panel is filled again.
void DebugMenu::ClearButtons() {
  for (const auto& container : {buttonContainer, categoryContainer}) {
    for (const auto& button : container->Children()) Engine::Destroy(*button);
  }
  categoryFilterList_.clear();
  // The filter goes through this list, so it mustn't keep buttons that were destroyed.
  debugButtonList_.clear();
  // Puts the button that shows all categories back, ahead of those still to come.
  AddCategory(showAllCategory);
}

void DebugMenu::filterByCategory(const std::string& selectedCategory) {
  for (const auto& button : debugButtonList_) {
    button->Object().SetActive(selectedCategory == showAllCategory || selectedCategory == button->Category);
  }
}

void DebugMenu::hideMenu() {
  Object().SetActive(false);
}

}  // namespace Game
