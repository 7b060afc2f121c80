#pragma once

#include <memory>
#include <optional>

#include "engine/graph/graph_owner.h"
#include "game/core/owned_things.h"
#include "game/data/records/quests/fsm_quest_data.h"

namespace Game {

// A quest of one of the manager's sets, with its graph.
struct QuestNode {
  explicit QuestNode(Quest quest) : QuestInstance(std::move(quest)) {}

  Engine::Ref<Engine::GraphOwner> FSMOwner;  // on an object of its own
  Quest QuestInstance;
  std::shared_ptr<Engine::BehaviourGraph> FSM;     // once it is loaded
  std::optional<Game::FSMQuestData> FSMQuestData;  // of a live event's tier

  bool IsLoading = false;
  bool IsStartWanted = false;  // as soon as there is a graph
  bool IsRoundOver = false;    // a quest that comes back has ended, and may already look new

  std::string GraphAddress() const;  // empty for an event's quest without a tier
  bool IsRunning() const { return FSMOwner && FSMOwner->IsRunning(); }
  void MakeOwner(Engine::GameObject& parent);
  void RunIfWanted();
  void Stop();          // its tasks go on listening
  void DestroyOwner();  // they end at once, also the one that asks for this
};

}  // namespace Game
