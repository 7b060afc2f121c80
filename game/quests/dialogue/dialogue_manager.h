#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

// The dialogues that wait for the player to walk up to somebody.
class DialogueManager final : public Engine::Component {
 public:
  void AddPendingDialogueObjective(const std::string& target, const std::string& dialogueID);
  void RemovePendingDialogueObjective(const std::string& target, const std::string& dialogueID);
  std::vector<std::string> GetDialogue(const std::string& target) const;  // the oldest first

 private:
  std::map<std::string, std::vector<std::string>> pendingDialoguesObjectives_;
};

DialogueManager* FindDialogues();
DialogueManager& Dialogues();

// Starts the first dialogue that waits for its name, once a visit, when the player walks about in the trigger of its
// object. Who only stands there, or is moved there, may be busy with a menu.
class TriggerDialogueComponent final : public Engine::Component {
 public:
  std::string ObjectName;

 private:
  void OnContactBegan(const Engine::Contact& contact) override;
  void OnContactStayed(const Engine::Contact& contact) override;

  std::string offered_;  // since he has come
};

}  // namespace Game
