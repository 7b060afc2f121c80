#pragma once

#include "engine/graph/graph_parameter.h"
#include "game/core/owned_things.h"

namespace Game {

// A step of a quest's graph. Saves know it by its UID.
class ActionTaskUID : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<ActionTaskUID>& about);
};

// One that knows its quest, from the variable that the graph's first node has set. Without a started quest of that
// name it does nothing, and succeeds.
class ActionTaskQuest : public ActionTaskUID {
 public:
  static constexpr char questVariable[] = "QuestID";

  static void Describe(Engine::ClassDescription<ActionTaskQuest>& about);

 protected:
  std::string OnInitialize() override;
  virtual void Execute() = 0;  // each time the graph comes here

  bool HasQuest() const { return quest_ != nullptr; }
  QuestInstance& Quest() const { return *quest_; }
  bool IsOwnQuest(const Game::Quest& quest) const { return quest == quest_; }

 private:
  void OnExecute() final { HasWork() ? Execute() : EndAction(); }
  virtual bool HasWork() const { return HasQuest(); }

  Game::Quest quest_;
};

// Of any of the manager's sets; none for an unknown identifier, and without a manager.
Quest FindQuest(const std::string& questID);
Quest FindStartedQuest(const std::string& questID);

}  // namespace Game
