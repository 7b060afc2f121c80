/*
 * Shows one record at a time and runs what its button stands for. OnPush copies the record and
 * shows either the plain button or the one with a price. A click runs the record's callback if it
 * has one, otherwise the action of its type, whose task is kept so that further clicks are ignored
 * until it has ended.
 */
#include "game/ui/popups/generic_popup.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/core/async/more_async.h"
#include "game/presentation/animation/animator_manager.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/popups/popup_action.h"

namespace Game {

void GenericPopup::OnCreated() {
  currencyButton->ButtonClickSnd = SoundUIData::SKIP_BUTTON_SND;
  actionButton->ButtonComponent()->Clicked.Subscribe<&GenericPopup::OnButtonClick>(*this);
  currencyButton->ButtonComponent()->Clicked.Subscribe<&GenericPopup::OnButtonClick>(*this);
  if (auto* sequencer = Object().Get<AnimatorManager>()) {
    sequencer->AnimationCompleted.Subscribe(*this, [sequencer] { sequencer->ShowHiddenObjects(0.1f); });
  }
}

void GenericPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* data = param.As<GenericPopupData>();
  if (!data) return;
  data_ = *data;
  titleTxt->SetText(data_.title);
  TitleContainer->SetActive(!data_.title.empty());
  descriptionTxt->SetText(data_.dialogText);
  actionButton->ButtonComponent()->SetEnabled(data_.buttonLabel.has_value());
  currencyButton->ButtonComponent()->SetEnabled(data_.buttonLabel.has_value());
  if (data_.buttonLabel) ShowButton();
}

bool GenericPopup::NeedsNoMarker() const {
  // A cancelAction alone doesn't make it a question: only a callback or an action type does.
  const bool isMessage = !data_.callBackAction && data_.actionType == ActionType::Undefined;
  return data_.isAskedByPlayer || isMessage;
}

void GenericPopup::OnAnimationInDone() {
  if (auto* sequencer = Object().Get<AnimatorManager>()) sequencer->RaiseAnimationCompletedEvent();
}

// Needs a label, which it reads unchecked. A cost of 0 shows the plain button, a cost of 50 the
// one with the price.
void GenericPopup::ShowButton() {
  const bool hasCost = data_.buttonCost > 0;
  actionButton->ButtonLabel->SetText(*data_.buttonLabel);
  currencyButton->SetButtonLabel(*data_.buttonLabel);
  if (hasCost) currencyButton->SetCost(data_.buttonCost);
  actionButton->Object().SetActive(!hasCost);
  currencyButton->Object().SetActive(hasCost);
}

void GenericPopup::OnCancelled() {
  isCancelled_ = true;
  // Called through a copy, because a push from inside it could replace data_ and destroy the
  // function while it runs.
  if (const std::function<void()> cancel = data_.cancelAction) cancel();
}

void GenericPopup::OnButtonClick() {
  if (!action_.IsCompleted()) return;
  if (const std::function<void()> callback = data_.callBackAction) return callback();  // it may push another record

  // A popup that the player has closed while its skip was awaited must not take the menu below along.
  const auto close = [popup = Engine::Ref(this)] {
    if (popup && !popup->isCancelled_) Menus().Pop();
  };
  action_ = RunPopupAction(data_, TaskTokenSource.Token(), close);
  MoreAsync::FireAndForgetTask(action_);
}

}  // namespace Game
