/*
 * Ties a quest to the graph that plays it, on an owner object below a given parent. A wish to
 * start waits in IsStartWanted until both graph and owner exist; Stop and DestroyOwner withdraw
 * it.
 */
#include "game/quests/quest_node.h"

#include "game/profile/quests/quest_instance.h"

namespace Game {

std::string QuestNode::GraphAddress() const {
  if (!QuestInstance->IsEvent()) return QuestInstance->QuestID;
  return FSMQuestData ? FSMQuestData->Addressable : "";
}

void QuestNode::MakeOwner(Engine::GameObject& parent) {
  FSMOwner = parent.AddChild("Quest ID: " + QuestInstance->QuestID).Add<Engine::GraphOwner>();
  if (!FSMQuestData) return;
  for (const auto& [key, value] : FSMQuestData->Variables) {
    // This one variable gets the quest's own ID, whatever value the tier's data hold for it.
    FSMOwner->Blackboard().Set(key, key == "ObjectiveStart_QuestID" ? QuestInstance->QuestID : value);
  }
}

void QuestNode::RunIfWanted() {
  if (!FSM || !FSMOwner) return;
  // The wish is used up even if the graph is already running, so it can't start it again later.
  if (std::exchange(IsStartWanted, false) && !IsRunning()) FSMOwner->Start(*FSM);
}

void QuestNode::Stop() {
  IsStartWanted = false;
  if (FSMOwner) FSMOwner->Stop();
}

void QuestNode::DestroyOwner() {
  IsStartWanted = false;
  // The member is emptied before the object goes, so code that runs during the destruction finds
  // no owner here.
  if (const auto owner = std::exchange(FSMOwner, nullptr)) Engine::DestroyNow(owner->Object());
}

}  // namespace Game
