#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Engine {
class Template;
}

namespace Game {

class DebugButton;

// A panel of buttons in categories, which a test scene fills. Each category has a button that shows only its own.
class DebugMenu final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> categoryButtonPrefab, buttonPrefab;
  Engine::Ref<Engine::GameObject> categoryContainer, buttonContainer;
  std::string showAllCategory = "Show All";

  void AddDebugButton(const std::string& label, const std::string& category, std::function<void()> callback);
  void ClearButtons();  // leaves the one category that shows all
  void filterByCategory(const std::string& selectedCategory);
  void hideMenu();

 private:
  void AddCategory(const std::string& category);

  std::vector<std::string> categoryFilterList_;
  std::vector<Engine::Ref<DebugButton>> debugButtonList_;
};

}  // namespace Game
