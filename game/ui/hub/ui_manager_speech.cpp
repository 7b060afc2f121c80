/*
 * Turns requests for dialogues, chapters and speech bubbles into menu pushes and events. Quest
 * commands and dialogue events both end in the ShowDialog that takes one ID, which looks up the
 * lines and pushes the menu. Bubbles aren't drawn here: their listeners get the text, and show it.
 */
#include "engine/base/log.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/quest_tables.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/chapter_popup.h"

namespace Game {

void UIManager::ShowDialog(const std::string& dialogID, std::function<void()> callBackOnSuccess) {
  if (const Table<DialogLineData>* lines = MetaData().Quests.GetDialog(dialogID)) {
    return MenuStack->Push(DialogMenu, DialogMenuPushParams{lines, std::move(callBackOnSuccess)});
  }
  Engine::Log::Error("DIALOGUE ID:[{0}] NOT FOUND !", dialogID);
  // Runs although nothing was shown, so that a quest waiting for the end of this dialogue still
  // hears of it.
  if (callBackOnSuccess) callBackOnSuccess();
}

void UIManager::ShowDialog(const std::vector<std::string>& parameters, std::function<void()> callBackOnSuccess) {
  // With an empty list nothing happens, and the callback isn't called either.
  if (!parameters.empty()) ShowDialog(parameters.front(), std::move(callBackOnSuccess));
}

void UIManager::QuestEventHandler_OnUICommand(std::string command, std::vector<std::string> parameters) {
  if (command == "ShowDialog") ShowDialog(parameters);
}

void UIManager::ShowDialogForQuests(const std::string& dialogueID) {
  // The ID is captured by value: the dialogue ends long after the caller's string may be gone.
  ShowDialog(dialogueID, [dialogueID] { Event::DialogueEventDispatcher::RaiseDialogueCompleted(dialogueID); });
}

void UIManager::MenuEventHandler_OnOpenChapter(std::string title, std::string description) {
  MenuStack->Push(ChapterPopup, ChapterPopupData{.title = std::move(title), .subTitle = std::move(description)});
}

void UIManager::TriggerSpeechBubble(const std::string& playerName, std::string_view stringID, float duration) {
  OnTriggerSpeechBubble.Raise(playerName, LocalizationManager::Localize(stringID), duration);
}

void UIManager::TriggerSpeechBubble(Engine::GameObject& target, const std::string& message, float duration,
                                    Engine::Vector3 offset) {
  OnTriggerSpeechBubbleOnObject.Raise(target, message, duration, offset);
}

}  // namespace Game
