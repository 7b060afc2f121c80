/*
 * Wires the legal buttons to web pages whose addresses are localized texts.
 */
#include "game/screens/about/legal_pages.h"

#include "engine/device/browser.h"
#include "engine/ui/controls/button.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

void LinkToPage(Engine::Button& button, std::string addressKey) {
  // The key is copied because the handler outlives this call, and looked up at the click, so the
  // language of that moment counts.
  button.Clicked.Subscribe(button, [addressKey] { Engine::Browser::Open(LocalizationManager::Localize(addressKey)); });
}

void LegalPages::Link() const {
  LinkToPage(*PrivacyButton, "Link_Kelvane_Privacy");
  LinkToPage(*TermsButton, "Link_Kelvane_Terms");
  LinkToPage(*EulaButton, "Link_EULA");
}

}  // namespace Game
