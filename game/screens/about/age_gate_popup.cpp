/*
 * Asks for the player's age and opens the way on once it reaches the minimum. A change of the text
 * runs through OnAgeChanged into ValidateAge, which switches the warning and the button by
 * actualAge_. The button, or submitting the field, leads to onAcceptClick, which writes the
 * profile, reports and destroys the popup.
 */
#include "game/screens/about/age_gate_popup.h"

#include "engine/base/numbers.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/text/text_label.h"
#include "game/core/dates/calendar.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void AgeGatePopup::Setup(std::function<void()> callBackConfirm, int minimumAge) {
  ageGateConfirm_ = std::move(callBackConfirm);
  minimumAge_ = minimumAge;
}

void AgeGatePopup::OnStarted() {
  if (Profile().Identity.SawAgeGate) return Engine::Destroy(Object());

  Legal.Link();
  AcceptButton->Clicked.Subscribe<&AgeGatePopup::onAcceptClick>(*this);
  // Both stay hidden until something is typed: actualAge_ starts at 0, which would already call
  // for the warning.
  AcceptButton->Object().SetActive(false);
  UnderAgeWarning->Object().SetActive(false);
  inputFieldTxt->SetCharacterLimit(2);
  inputFieldTxt->Changed.Subscribe<&AgeGatePopup::OnAgeChanged>(*this);
  inputFieldTxt->Submitted.Subscribe(*this, [this](const std::string&) {
    if (AcceptButton->IsUsable()) onAcceptClick();
  });
  inputFieldTxt->Focus();
}

void AgeGatePopup::OnAgeChanged(const std::string& text) {
  const std::optional<int> age = Engine::Parse<int>(text);
  actualAge_ = age.value_or(0);
  // Text that is no number counts as 0 and is wiped.
  if (!age) inputFieldTxt->SetText("");
  ValidateAge();
}

void AgeGatePopup::ValidateAge() {
  UnderAgeWarning->SetText(LocalizationManager::LocalizeWithVar("UI_Txt_underAgeWarning", minimumAge_));
  // With a minimum of 16, the 1 of 18 brings the warning for a moment, and the 8 swaps it for the
  // button.
  UnderAgeWarning->Object().SetActive(actualAge_ < minimumAge_);
  AcceptButton->Object().SetActive(actualAge_ >= minimumAge_);
}

void AgeGatePopup::onAcceptClick() {
  PlayerProfileComponent& profile = Profile();
  profile.Identity.SawAgeGate = true;
  profile.Identity.IsUnderage = actualAge_ < minimumAge_;
  profile.MarkProfileAsChanged();
  // Called after the flags are set, so the callback already finds them in the profile.
  if (ageGateConfirm_) ageGateConfirm_();
  Object().SetActive(false);

  if (TrackingManager* tracking = FindTracking()) {
    // Sends a year, not the age: 30 typed in 2025 gives 1995.
    tracking->TrackAgeInput(static_cast<int>(CalendarDay(ServerClock::GetServerTime()).year()) - actualAge_);
  }
  AgeGateClose.Raise();
  Engine::Destroy(Object());
}

}  // namespace Game
