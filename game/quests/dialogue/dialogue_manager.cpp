/*
 * Keeps, for each target, a queue of dialogues, and starts the first of them when the local player
 * walks in the target's trigger. Objectives fill and empty the queues by name, and the trigger
 * component looks its own name up at each contact, so a dialogue added during a visit is noticed
 * too.
 */
#include "game/quests/dialogue/dialogue_manager.h"

#include <algorithm>
#include <utility>

#include "game/characters/character/character_component.h"
#include "game/core/events/dialogue_event_dispatcher.h"
#include "game/core/services.h"

namespace Game {

DialogueManager* FindDialogues() {
  return GlobalService<DialogueManager>();
}

DialogueManager& Dialogues() {
  return Existing(FindDialogues());
}

void DialogueManager::AddPendingDialogueObjective(const std::string& target, const std::string& dialogueID) {
  if (target.empty() || dialogueID.empty()) return;
  std::vector<std::string>& pending = pendingDialoguesObjectives_[target];
  // Adding a dialogue again neither doubles it nor moves it back in the queue.
  if (std::ranges::count(pending, dialogueID) == 0) pending.push_back(dialogueID);
}

void DialogueManager::RemovePendingDialogueObjective(const std::string& target, const std::string& dialogueID) {
  const auto entry = pendingDialoguesObjectives_.find(target);
  if (entry == pendingDialoguesObjectives_.end()) return;
  std::erase(entry->second, dialogueID);
  if (entry->second.empty()) pendingDialoguesObjectives_.erase(entry);
}

std::vector<std::string> DialogueManager::GetDialogue(const std::string& target) const {
  const auto entry = pendingDialoguesObjectives_.find(target);
  return entry == pendingDialoguesObjectives_.end() ? std::vector<std::string>() : entry->second;
}

void TriggerDialogueComponent::OnContactBegan(const Engine::Contact& contact) {
  // Forgetting the last offer lets a new visit start the same dialogue again.
  offered_.clear();
  OnContactStayed(contact);
}

void TriggerDialogueComponent::OnContactStayed(const Engine::Contact& contact) {
  const auto* visitor = contact.IsTrigger ? contact.Other.Get<CharacterComponent>() : nullptr;
  if (!visitor || visitor->TargetClass != TargetClass::Player || visitor->IsDead() || !visitor->IsMine()) return;
  if (!visitor->IsMoving) return;
  const DialogueManager* dialogues = FindDialogues();
  if (!dialogues) return;
  const auto pending = dialogues->GetDialogue(ObjectName);
  const std::string next = pending.empty() ? "" : pending.front();
  // The exchange remembers the offer and tells whether it is new, so repeated contacts don't
  // restart a dialogue, while the next in the queue can start within the same visit.
  if (std::exchange(offered_, next) != next && !next.empty()) Event::DialogueEventDispatcher::RaiseStartDialogue(next);
}

}  // namespace Game
