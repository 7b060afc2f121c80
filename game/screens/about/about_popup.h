#pragma once

#include "game/screens/about/legal_pages.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class TextLabel;
}

namespace Game {

// Who the player is to the backend, which version this is, and the ways to help, credits and the legal pages.
class AboutPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> PlayerIDValueTxt, VersionNumberText;
  Engine::Ref<Engine::Button> HelpButton, CreditButton, ParentalInfoButton, CustomerCareButton;
  LegalPages Legal;

  void OnPush(const MenuArgument& param) override;

 private:
  void OnCreated() override;

  void onCreditClick();
  void onParentalInfoClick();
  void onCustomerCareClick();
};

// Takes the place of the page from which it was opened, until it closes.
class CreditPopup final : public Popup {
 private:
  void OnCreated() override;
};

}  // namespace Game
