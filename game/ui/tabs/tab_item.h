#pragma once

#include <functional>
#include <string>

#include "game/data/enumerations/tabs_type.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/look/notification_count.h"

namespace Game {

// One tab of a row. It takes no taps while it is the active one, or locked.
class TabItem : public Engine::Component, public Engine::IClickHandler {
 public:
  TabsType Type = TabsType::Unavailable;
  std::string StringType;  // a screen's own name for it
  Engine::Ref<ButtonBehaviour> myButton;
  Engine::Ref<Game::NotificationCount> NotificationCount;
  std::function<void(TabItem&)> OnClick;  // its row sets this
  Engine::Event<> LayoutUpdated;

  // This hides Component::IsActive: for a tab the word means that it is the chosen one.
  bool IsActive() const { return isActive_; }
  void SetIsActive(bool active);
  bool IsLocked() const { return isLocked_; }
  void SetIsLocked(bool locked);  // a locked tab is never active
  std::string Category() const { return StringType.empty() ? ToText(Type) : StringType; }

  void OnPointerClick(const Engine::PointerEvent&) override;
  virtual void UpdateLayout();

 protected:
  void OnCreated() override;
  void OnStarted() override { UpdateLayout(); }

 private:
  bool isActive_ = false;
  bool isLocked_ = false;
};

// A tab whose icon and label tell its state by their colour.
class MenuTabItem : public TabItem {
 public:
  Engine::Ref<Engine::Image> tabIcon;
  Engine::Ref<Engine::TextLabel> TabText;
  Engine::Ref<ButtonWidget> Widget;
  Engine::Color ActiveTabColor, InnactiveTabColor;
  float UnlockedTabAlpha = 1, LockedTabAlpha = 0.05f;

  const std::string& Image() const { return image_; }
  void SetImage(std::string address);
  const std::string& Label() const { return label_; }
  void SetLabel(std::string label);
  void ShowWidget();
  void HideWidget();
  void UpdateLayout() override;

 private:
  std::string image_, label_;
};

// A tab that shows one object while it is active, and another while it isn't.
class HorizontalTabItem : public TabItem {
 public:
  Engine::Ref<Engine::TextLabel> TabText;
  Engine::Ref<Engine::GameObject> ActiveState, InactiveState;
  Engine::Color ActiveTabTextColor, InactiveTabTextColor;

  void UpdateLayout() override;
};

}  // namespace Game
