#pragma once

#include <memory>

#include "engine/graph/graph_parameter.h"

namespace Game {

class QuestInstance;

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
  bool IsOwnQuest(const std::shared_ptr<QuestInstance>& quest) const { return quest == quest_; }

 private:
  void OnExecute() final { HasWork() ? Execute() : EndAction(); }
  virtual bool HasWork() const { return HasQuest(); }

  std::shared_ptr<QuestInstance> quest_;
};

// Of any of the manager's sets; none for an unknown identifier, and without a manager.
std::shared_ptr<QuestInstance> FindQuest(const std::string& questID);
std::shared_ptr<QuestInstance> FindStartedQuest(const std::string& questID);

}  // namespace Game
