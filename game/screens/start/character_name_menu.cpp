/*
 * Asks for a character name and closes its scene once the backend accepts it. Typing updates the
 * confirm button; confirming checks the name locally, locks the form and waits for the backend's
 * answer up to a time limit. Acceptance unloads the scene, a refusal unlocks the form with a
 * message, and a missing answer unlocks it with the network popup.
 */
#include "game/screens/start/character_name_menu.h"

#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/text/text_label.h"
#include "game/core/async/more_async.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/presentation_tables.h"
#include "game/hud/action/hud.h"
#include "game/loading/loading_scene.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/net_accounts.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/operations/responses.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// It outlives the menu, which goes with that scene.
static Engine::Task<> LeaveNameScene() {
  co_await SceneLoader().UnloadScenes({LoadingScene::EnterCharacterNameScene});
  if (HUD* hud = FindActionHud()) hud->Show();
}

void CharacterNameMenu::OnCreated() {
  inputFieldTxt->Changed.Subscribe(*this, [this](const std::string&) { changeButtonState(); });
  inputFieldTxt->Submitted.Subscribe(*this, [this](const std::string&) {
    // Submitting from the field goes past the button, so its state is checked here; this also
    // stops a second request while one is running.
    if (ConfirmButton->IsInteractable()) ConfirmButton_OnClick();
  });
  ConfirmButton->Clicked.Subscribe<&CharacterNameMenu::ConfirmButton_OnClick>(*this);
  NetworkPopupButton->Clicked.Subscribe(*this, [this] { NetworkPopup->SetActive(false); });
}

void CharacterNameMenu::OnStarted() {
  inputFieldTxt->SetCharacterLimit(MetaData().Presentation.GetCharacterNameLimit());
  inputFieldTxt->Focus();
  changeButtonState();
}

std::string CharacterNameMenu::ChosenName() const {
  return std::string(Engine::Trim(inputFieldTxt->Text()));
}

void CharacterNameMenu::changeButtonState() {
  ConfirmButton->SetInteractable(!ChosenName().empty());
  // An earlier verdict no longer fits the edited text, so it goes.
  ValidationTxt->SetText("");
}

void CharacterNameMenu::ConfirmButton_OnClick() {
  const NetManager* net = FindNet();
  // Without a NetManager or factions in the season, no faction is announced and the name still
  // goes ahead.
  if (const auto factions = net ? net->Seasons.GetSeasonFactions() : std::vector<FactionData*>{}; !factions.empty()) {
    Event::PlayerProfileEventDispatcher::RaisePlayerFactionChanged(factions.front());
  }
  if (!ChosenName().empty()) MoreAsync::FireAndForgetTask(confirmPlayerName(ChosenName()));
}

Engine::Task<> CharacterNameMenu::confirmPlayerName(std::string name) {
  if (Profile().Identity.ValidateChangePlayerName(name) != ResponseStatus::Success) co_return;
  SetChecking(true);
  Tell("UI_Txt_CheckName", ValidationGoodColor);

  const std::optional<bool> isAccepted = co_await AskBackend(name);
  if (isAccepted == true) {
    Tell("UI_NameAvailable", ValidationGoodColor);
    // The form stays locked, so no other name can be sent while the scene is being unloaded.
    co_return MoreAsync::FireAndForgetTask(LeaveNameScene());
  }
  SetChecking(false);
  // True has already left above. False shows the refusal and keeps the popup hidden; none clears
  // the text and opens the popup.
  Tell(isAccepted ? "UI_NameUnavailable" : "", ValidationBadColor);
  NetworkPopup->SetActive(!isAccepted);
}

// Whether it has accepted the name. None without a login, or without an answer in time.
Engine::Task<std::optional<bool>> CharacterNameMenu::AskBackend(std::string name) {
  NetManager* net = FindNet();
  if (!net || !net->Connection.ConnectedToBackend()) co_return std::nullopt;

  // The handler writes to this by reference, so it is declared before listening and outlives the
  // subscription.
  std::optional<bool> answer;
  Engine::Referable listening;  // the subscription ends with this call
  // Subscribed before the request, or an answer that arrives while that is awaited would be
  // missed.
  net->Accounts.OnSetNickname.Subscribe(listening, [&answer](bool result) { answer = result; });
  // The limit counts from before the request and in unscaled time, so slowed game time doesn't
  // stretch it.
  const double end = Engine::Time::UnscaledNow() + AnswerTimeout;
  co_await Profile().Identity.ChangePlayerNameTask(Profile().CancellationToken(), name);
  while (!answer && Engine::Time::UnscaledNow() < end) co_await Engine::NextFrame{};
  co_return answer;
}

void CharacterNameMenu::SetChecking(bool checking) {
  InputBlocker->SetActive(checking);
  ConfirmButton->SetInteractable(!checking);
  // Typing would run changeButtonState, which enables the button again in the middle of a check.
  if (checking) inputFieldTxt->DropFocus();
}

void CharacterNameMenu::Tell(std::string_view key, Engine::Color color) {
  ValidationTxt->SetText(key.empty() ? "" : LocalizationManager::Localize(key));
  ValidationTxt->Color = color;
}

}  // namespace Game
