/*
 * Runs a queue of dialogues through one menu. OnPush appends to dialogues_, and Begin loads the
 * lines of the front entry and plays the entry animation, whose end unlocks the tap after a short
 * pause. Each tap shows the next line; after the last one the menu either goes on to a different
 * dialogue or is popped, and OnPop ends whatever is still queued. The front entry stays in the
 * queue while it is shown, which is how OnPush knows not to begin another.
 */
#include "game/tutorial/dialog_menu.h"

#include "engine/animation/animation_event.h"
#include "engine/animation/animator.h"
#include "engine/animation/tweens.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"

namespace Game {

static const Engine::AnimationEventReceiver<&DialogMenu::ShowEnterAnimationComplete> speakerHasCome(
    "ShowEnterAnimationComplete");
static const Engine::AnimationEventReceiver<&DialogMenu::switchMessageAnimationComplete> lineHasCome(
    "switchMessageAnimationComplete");

static constexpr float secondsBeforeFirstTap = 0.5f;  // a finger that was busy with the game skips nothing

void DialogMenu::OnCreated() {
  BottomInputBlockerIsEnable = false;
  ShowHardCurrency = false;
  ClickAnywhere->SetInteractable(false);
  ClickAnywhere->Clicked.Subscribe<&DialogMenu::TapAnywhereButton_OnClick>(*this);
}

// A second dialogue waits for its turn: a quest waits for the end of the first.
void DialogMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  const auto* dialogue = param.As<DialogMenuPushParams>();
  // Params of another type still add a default entry, since Begin reads front() without asking.
  dialogues_.push_back(dialogue ? *dialogue : DialogMenuPushParams());
  if (dialogues_.size() == 1) Begin();
}

void DialogMenu::Begin() {
  lines_.clear();
  if (const auto* table = dialogues_.front().dialogLines) lines_.assign(table->begin(), table->end());
  curLineIndex_ = 0;
  if (!lines_.empty()) {
    const DialogLineData& first = *lines_.front();
    NpcNameText->SetText(first.FirstNameLocalized() + " <color=#c0be01>" + first.LastNameLocalized() + "</color>");
    NpcNameContainer->SetActive(true);
    if (const std::string& image = first.Image().stringValue; std::exchange(curImage_, image) != image) {
      ImageUtil::Show(NpcImage, image, /*doNativeSize=*/true);
    }
    ShowLine();
  }
  if (!std::exchange(enterAnimationIsRunning_, true)) Play("DialogMenuAnimationIn");
}

void DialogMenu::ShowLine() {
  UIManager->ChangeDialogInfo(false);
  MessageText->SetText(lines_[curLineIndex_]->TextLocalized());
}

void DialogMenu::Play(const std::string& state) {
  AnimatorComponent->SetEnabled(true);
  AnimatorComponent->Play(state);
}

void DialogMenu::OnAnimationInDone() {
  AnimatorComponent->SetEnabled(false);
  Engine::Tweens::After(*this, secondsBeforeFirstTap, [this] { ClickAnywhere->SetInteractable(true); });
}

void DialogMenu::switchMessageAnimationComplete() {
  AnimatorComponent->SetEnabled(false);
}

void DialogMenu::TapAnywhereButton_OnClick() {
  PlayUISound("SelectItem");
  // A sum, because size() - 1 would wrap round when there are no lines; an empty dialogue thus
  // ends at the first tap. With three lines, taps at index 0 and 1 advance and the one at 2 ends
  // it.
  if (curLineIndex_ + 1 < lines_.size()) {
    ++curLineIndex_;
    Play("DialogMenuShowNextMessage");
    return ShowLine();
  }
  ClickAnywhere->SetInteractable(false);
  const auto* heard = dialogues_.front().dialogLines;
  const auto isAnother = [&](const DialogMenuPushParams& dialogue) { return dialogue.dialogLines != heard; };
  // Past this check some other dialogue is queued, so the loop below stops before front() could
  // meet an empty queue.
  if (std::ranges::none_of(dialogues_, isAnother)) {
    return Menus().PopWithAllAbove(*this);  // a screen that opens just now would be closed in its place
  }
  while (!isAnother(dialogues_.front())) EndDialogue();  // one that was asked for twice is heard once
  Begin();
}

void DialogMenu::EndDialogue() {
  // Called before the entry is popped, so a dialogue that the callback pushes finds the queue
  // occupied and doesn't begin at once.
  if (const auto callback = dialogues_.front().callBackOnSuccess) callback();
  dialogues_.pop_front();
}

void DialogMenu::OnPop() {
  while (!dialogues_.empty()) EndDialogue();
  UIManager->ChangeDialogInfo(true);
  Menu::OnPop();
}

}  // namespace Game
