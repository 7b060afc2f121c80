/*
 * Gives an object the name by which quests find it and keeps it in the tutorial's pool. The name
 * is settled on creation; below a menu it waits until the menu's push is complete. Every change of
 * name goes through Register, which joins the pool at once or, without a tutorial yet, when the
 * manager reports ready.
 */
#include "game/tutorial/tutorial_object_component.h"

#include "game/tutorial/tutorial_manager.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tab_item.h"

namespace Game {

void TutorialObjectComponent::OnCreated() {
  if (HasMenuPrefix) myMenu_ = Object().GetAbove<Menu>();
  // A name that was set survives only inside a menu; elsewhere the tab's type replaces it.
  if (const auto* tab = Object().GetAbove<TabItem>(); tab && (Name.empty() || !myMenu_)) {
    Name = ToText(tab->Type) + "Tab";
  }
  if (Name.empty()) return;
  if (!myMenu_) return RegisterForTutorial(Name, UIClickCallbackType::SubCategory);
  myMenu_->OnPushComplete.Subscribe<&TutorialObjectComponent::RegisterInMenu>(*this);  // a push may rename the menu
  if (myMenu_->PushIsComplete) RegisterInMenu();
}

void TutorialObjectComponent::RegisterInMenu() {
  menuName_ = myMenu_->MenuName;
  Register(menuName_ + "_" + Name, UIClickCallbackType::SubCategory);
}

void TutorialObjectComponent::RegisterForTutorial(const std::string& id, UIClickCallbackType type) {
  // Otherwise the next push would put the menu's name back in place of this id.
  if (myMenu_) myMenu_->OnPushComplete.Unsubscribe<&TutorialObjectComponent::RegisterInMenu>(*this);
  Register(id, type);
}

void TutorialObjectComponent::Register(std::string name, UIClickCallbackType type) {
  // The old entry goes while registeredName_ and type_ still describe it. On the first call the
  // name is empty and nothing is removed.
  RemoveFromPool(type_);
  registeredName_ = std::move(name);
  type_ = type;
  if (FindTutorial()) return JoinPool();
  TutorialManager::Ready().Subscribe<&TutorialObjectComponent::JoinPool>(*this);
}

void TutorialObjectComponent::JoinPool() {
  TutorialManager::Ready().Unsubscribe<&TutorialObjectComponent::JoinPool>(*this);
  Tutorial().AddToPool(*this, type_);
}

void TutorialObjectComponent::RemoveFromPool(UIClickCallbackType) {
  if (registeredName_.empty()) return;
  TutorialManager::Ready().Unsubscribe<&TutorialObjectComponent::JoinPool>(*this);
  if (auto* presenter = FindTutorial()) presenter->RemoveFromPool(*this);
}

}  // namespace Game
