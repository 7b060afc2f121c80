/*
 * Fills the popup's texts and sets which of its buttons can be seen. Setup takes each text from
 * the backend's JSON, with a usual key to fall back on, and keeps the confirm action for
 * onConfirmClick. It can be called again for the same popup.
 */
#include "game/screens/start/version_check_popup.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"

namespace Game {

static Engine::Json WordsOfTheBackend() {
  const NetManager* net = FindNet();
  // No NetManager, no string and broken JSON all give an empty value, which leaves Setup with the
  // usual keys.
  if (!net || net->Configuration.AvailableString.empty()) return {};
  try {
    return Engine::ParseJson(net->Configuration.AvailableString);
  } catch (const Engine::JsonError& error) {
    Engine::Log::Error("Error parsing NetManager.Instance.AvailabeString {0}", error.what());
    return {};
  }
}

void VersionCheckPopup::Setup(bool canBeSkip, std::function<void()> callBackConfirm) {
  const Engine::Json words = WordsOfTheBackend();
  const auto show = [&words](const Engine::Component& place, const char* member, const char* usualKey) {
    place.Object()
        .GetBelow<Engine::TextLabel>(Engine::GameObject::Which::All)
        ->SetText(LocalizationManager::Localize(JsonTokenExtentions::SafeGetString(words, member, usualKey)));
  };
  const bool isServerOlder = FindNet() && Net().Configuration.IsServerOlder();
  show(*TitleTxt, "titleText", isServerOlder ? "UI_Txt_OlderServer_title" : "UI_Txt_NewAppVersion_title");
  show(*DescriptionTxt, "descriptionText",
       isServerOlder ? "UI_Txt_OlderServer_description" : "UI_Txt_NewAppVersion_description");
  show(*CancelButton, "cancelText", "UI_Txt_NewAppVersion_skipButton");
  show(*ConfirmButton, "confirmText", "UI_Txt_NewAppVersion_button");

  callBackConfirm_ = std::move(callBackConfirm);
  CancelButton->Object().SetActive(canBeSkip);
  // The member is tested here, as the parameter has been moved from.
  ConfirmButton->Object().SetActive(callBackConfirm_ != nullptr);
  // Unsubscribing first keeps a single subscription when Setup is called again; otherwise one
  // click would run the action several times.
  ConfirmButton->Clicked.Unsubscribe<&VersionCheckPopup::onConfirmClick>(*this);
  ConfirmButton->Clicked.Subscribe<&VersionCheckPopup::onConfirmClick>(*this);
}

void VersionCheckPopup::onConfirmClick() {
  if (callBackConfirm_) callBackConfirm_();
}

}  // namespace Game
