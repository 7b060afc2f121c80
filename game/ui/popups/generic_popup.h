#pragma once

#include "game/ui/menus/menu.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Engine {
class TextLabel;
}

namespace Game {

class ActionButton;
class CurrencyButton;

// The one popup for questions, offers, warnings and errors. Pushed while it is open, it shows the new record and drops
// the old one without its callbacks.
class GenericPopup : public Popup {
 public:
  Engine::Ref<Engine::GameObject> TitleContainer;
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt;
  Engine::Ref<ActionButton> actionButton;
  Engine::Ref<CurrencyButton> currencyButton;  // in its place, when there is a cost

  void OnPush(const MenuArgument& param) override;
  void OnCancelled() override;
  bool NeedsNoMarker() const;         // it asks nothing, or another player asks
  void OnAnimationInDone() override;  // an AnimatorManager beside it begins to reveal its objects

 private:
  void OnCreated() override;
  void ShowButton();
  void OnButtonClick();

  GenericPopupData data_;
  Engine::Task<> action_ = Engine::Task<>::Completed();
  bool isCancelled_ = false;
};

}  // namespace Game
