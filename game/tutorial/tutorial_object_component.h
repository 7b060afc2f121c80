#pragma once

#include <string>

#include "game/ui/items/slot_partners.h"

namespace Game {

class Menu;

// Lets quests point at its object, hide and show it, and hear of taps on its button. Templates add it with
// Theme::MarkerTarget; screens name what depends on data with RegisterForTutorial.
class TutorialObjectComponent final : public Engine::Component, public ITutorialTarget {
 public:
  // Inside a menu quests know it as MenuName + "_" + Name, from the end of the menu's push on. A tab names itself.
  std::string Name;
  bool HasMenuPrefix = true;

  const std::string& MenuName() const { return menuName_; }
  const std::string& RegisteredName() const { return registeredName_; }
  void RegisterForTutorial(const std::string& id, UIClickCallbackType type) override;  // in place of its name so far
  void RemoveFromPool(UIClickCallbackType type) override;

 private:
  void OnCreated() override;
  void OnDestroyed() override { RemoveFromPool(type_); }
  void RegisterInMenu();
  void Register(std::string name, UIClickCallbackType type);
  void JoinPool();

  std::string menuName_, registeredName_;
  UIClickCallbackType type_ = UIClickCallbackType::SubCategory;
  Engine::Ref<Menu> myMenu_;
};

}  // namespace Game
