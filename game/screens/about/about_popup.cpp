/*
 * Runs the about page and the credits opened from it. The buttons are wired once on creation,
 * while the player's ID and the version are read anew at each push. The click handlers open
 * another menu or, for customer care, a browser page whose address carries facts about the player
 * and the device. The net manager may be absent, and its parts of the texts are then left empty.
 */
#include "game/screens/about/about_popup.h"

#include "engine/device/browser.h"
#include "engine/device/device_facts.h"
#include "engine/device/web_request.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/client/app_version.h"
#include "game/network/client/net_configuration.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/tracking/tracking_settings.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/scrolling_text_popup.h"

namespace Game {

static std::string PlayersBackendID() {
  const NetManager* net = FindNet();
  return net ? net->Connection.BackendID() : "";
}

void AboutPopup::OnCreated() {
  KeepVisibleBelow = false;
  Legal.Link();
  LinkToPage(*HelpButton, "Link_Kelvane_Help");
  CreditButton->Clicked.Subscribe<&AboutPopup::onCreditClick>(*this);
  ParentalInfoButton->Clicked.Subscribe<&AboutPopup::onParentalInfoClick>(*this);
  CustomerCareButton->Clicked.Subscribe<&AboutPopup::onCustomerCareClick>(*this);
}

void AboutPopup::OnPush(const MenuArgument&) {
  Popup::OnPush({});
  const NetManager* net = FindNet();
  PlayerIDValueTxt->SetText(PlayersBackendID());
  // With version "1.2", build "34" and letter "b" this reads "1.2.34b", and without a net manager
  // "1.2.34".
  VersionNumberText->SetText(AppVersion::GetVersion() + "." + AppVersion::BuildNumber() +
                             (net ? net->Configuration.BuildLetter : ""));
}

void AboutPopup::onCreditClick() {
  Menus().Push(MenuAddresses::CreditPopup);
}

void AboutPopup::onParentalInfoClick() {
  // Any system name other than exactly "iOS" gets the Android text.
  const bool isApplePhone = Engine::DeviceFacts::Get().OperatingSystem == "iOS";
  Menus().Push(
      MenuAddresses::ScrollingTextPopup,
      ScrollingTextPopupPushParam{.Title = LocalizationManager::Localize("UI_Btn_ParentalInfo"),
                                  .Content = LocalizationManager::Localize(
                                      isApplePhone ? "UI_Txt_ParentalInfo_IOS" : "UI_Txt_ParentalInfo_Android")});
}

// The address tells who the player is: it must never reach a log.
void AboutPopup::onCustomerCareClick() {
  const Engine::DeviceFacts& device = Engine::DeviceFacts::Get();
  const std::string version = AppVersion::GetVersion();
  // The pairs go into the address in this order. The age is not the real one: it is "0" for an
  // underage player and "18" for everyone else.
  const std::pair<std::string, std::string> facts[] = {
      {"ctg", "SUPPORT"},
      {"from", "TOQV"},
      {"op", "ZEOX"},
      {"clientid", TrackingSetting("SupportClientId") + ":" + version + ":android:googleplay"},
      {"google_adid", device.UniqueIdentifier},
      {"extra_4", PlayersBackendID()},
      {"game_ver", version},
      {"user_age", Profile().Identity.IsUnderage ? "0" : "18"},
      {"can_open_external_pages", "1"},
      {"is_ingamebrowser", "1"},
      {"os", device.OperatingSystem},
      {"in_game_username", Profile().Identity.PlayerName()},
      {"lg", device.Language},
      {"d", device.OperatingSystemVersion}};
  std::vector<std::string> query;
  // Values are escaped because a player's name may hold "&" or "=", which would break the query
  // apart. The keys are plain literals and need no escaping.
  for (const auto& [key, value] : facts) query.push_back(key + "=" + Engine::EscapeForAddress(value));
  // Join puts "&" only between pairs, as in "lg=en&d=14", and nothing is added before the first.
  // The localized link must therefore end where a query can begin.
  Engine::Browser::Open(LocalizationManager::Localize("Link_Kelvane_Customer_Care") + Engine::Join(query, "&"));
}

void CreditPopup::OnCreated() {
  Popup::OnCreated();
  // This is set after the base's OnCreated, so the value given here is the one that stands.
  KeepVisibleBelow = false;
}

}  // namespace Game
