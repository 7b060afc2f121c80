#pragma once

#include <functional>
#include <string>

#include "engine/base/enumeration.h"
#include "engine/base/subscriptions.h"
#include "engine/ui/events/pointer_event.h"
#include "game/ui/menus/menu_argument.h"

namespace Engine {
class Animator;
class Canvas;
class Raycaster;
}  // namespace Engine

namespace Game {

class MenuHeader;
class UIManager;

// The names are those of triggers of the menu's animator.
GAME_ENUM(MenuAnimationIn, OnePanelSlideIn, TwoPanelSlideIn, ThreePanelSlideIn, None)
GAME_ENUM(MenuAnimationOut, BackpackMenuOut, BaseMenuOut, None)

// What the stack tells a menu.
class IMenu : public virtual Engine::Referable {
 public:
  virtual void OnPush(const MenuArgument& param) = 0;           // again when it is pushed while it is stacked
  virtual void OnPrePop(std::function<void()> onComplete) = 0;  // not when it goes with others
  virtual void OnPop() = 0;
  virtual void OnFocusIn() = 0;  // it has become the top
  virtual void OnFocusOut() = 0;
  virtual void OnCancelled() = 0;  // the player closes it without an answer; the pop follows
};

// A screen, a popup or a HUD on the menu stack. An override calls its base first, unless it means to replace it.
class Menu : public Engine::Component, public IMenu, public Engine::IClickHandler {
 public:
  Engine::Ref<Game::UIManager> UIManager;  // from its push on
  std::string MenuName;                    // that of its class, which some extend at the push
  std::string MenuCategory;                // of the tab that was clicked last
  bool PushIsComplete = false;
  Engine::Event<> OnPushComplete;

  // How the stack treats it. A menu sets these when it is created.
  bool KeepVisibleBelow = false;
  bool FreezeVisibility = false;  // menus above never hide it
  bool ShowVitals = false;
  bool KeepFtueGoDotVisible = false;
  bool ShowHardCurrency = true;
  bool BottomInputBlockerIsEnable = true;
  bool BottomInputBlockerIsVisible = true;
  float BottomInputBlockerAlpha = 0.75f;  // at 0 the blocker keeps the colour of its template
  bool BackgroundCloseIsEnable = true;
  std::string openMenuSnd;
  std::string closeMenuSnd = "CloseMenu";

  // How it is drawn and moves. The theme's frames set that.
  Engine::Ref<Engine::Canvas> MenuCanvas;
  Engine::Ref<Engine::Raycaster> MenuGraphicRaycaster;
  MenuAnimationIn menuAnimationIn = MenuAnimationIn::None;
  MenuAnimationOut menuAnimationOut = MenuAnimationOut::None;

  Engine::Ref<MenuHeader> menuHeader;            // may be none
  Engine::Ref<Engine::GameObject> InputBlocker;  // that some screens show while they wait

  void OnPush(const MenuArgument& param) override;
  void OnPrePop(std::function<void()> onComplete) override;
  void OnPop() override;
  void OnFocusIn() override;
  void OnFocusOut() override;
  void OnCancelled() override {}

  virtual void InputBlockerOnClick();
  virtual void ApplyRedirectionParam(const MenuArgument&) {}  // of a redirection that finds it on top
  virtual void OnTabClicked(const std::string& category);

  // The ends of its animations call these.
  virtual void OnAnimationInDone() {}
  void prePopComplete();

  // Both are cancelled when it is destroyed.
  Engine::CancellationToken CancellationToken() const { return cancellationTokenSource_.Token(); }
  Engine::CancellationSource TaskTokenSource;

 protected:
  void OnEnabled() override;
  void OnDestroyed() override;
  void OnPointerClick(const Engine::PointerEvent&) override;

  // Where it subscribes to what it hears WhileStacked or WhileOnTop: given that, a subscription ends by itself.
  virtual void RegisterBaseListeners() {}
  virtual void RegisterFocusedListeners() {}
  // For what else must end then. They may come when nothing is registered.
  virtual void UnregisterBaseListeners() { WhileStacked.End(); }
  virtual void UnregisterFocusedListeners() { WhileOnTop.End(); }
  Engine::Subscriptions WhileStacked, WhileOnTop;
  void PopItself();  // it hears no more, and goes with all above it

  Engine::Ref<Engine::Animator> AnimatorComponent;

 private:
  void OnAdded() final;
  bool TriggerAnimation(const std::string& trigger);
  void BlockInput(bool blocked) const;

  Engine::CancellationSource cancellationTokenSource_;
  std::function<void()> onPrePopComplete_;
};

// A menu that leaves the one below in sight. One with an OnCreated of its own has the settings of a plain menu.
class Popup : public Menu {
 protected:
  void OnCreated() override;
};

// Lets the button on its object pop the top menu, without cancelling it.
class CloseButton final : public Engine::Component {
 public:
  void CloseCurrentMenu();

 private:
  void OnCreated() override;
};

}  // namespace Game
