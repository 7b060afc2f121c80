/*
 * Shows the player where to touch and takes that back again. A derived ShowHighlight calls one of
 * the PointAt methods, which raises the menu event and stores the matching undo in withdraw_;
 * Highlight(false) runs that undo. FollowTracking chooses between the two, and is called on start,
 * when the own quest's tracking event arrives and after a scene has loaded.
 */
#include "game/quests/tasks/highlighting_objective.h"

#include "engine/graph/graph_owner.h"
#include "engine/reflect/description.h"
#include "game/core/events/menu_event_dispatcher.h"

namespace Game {

using Event::MenuEventDispatcher;

static const Engine::Described<HighlightingObjective> highlightingObjectiveClass("Game.HighlightingObjective");

void HighlightingObjective::Describe(Engine::ClassDescription<HighlightingObjective>& about) {
  about.Base<RequirementDialogue>()
      .Field<&HighlightingObjective::HighlightType>("HighlightType")
      .Field<&HighlightingObjective::HighlightAnchorType>("HighlightAnchorType");
}

void HighlightingObjective::PointAt(std::string targetID, std::string targetCategory) {
  withdraw_ = MenuEventDispatcher::RaiseClearHighlight;
  MenuEventDispatcher::RaiseHighlightUI(targetID, targetCategory, HighlightType.Get(), HighlightAnchorType.Get());
}

void HighlightingObjective::PointAtItem(ItemOperation operation, std::string itemID, std::string category,
                                        std::string subCategory) {
  withdraw_ = MenuEventDispatcher::RaiseClearHighlight;
  MenuEventDispatcher::RaiseHighlightUIByItemOperation(itemID, operation, category, subCategory, HighlightType.Get(),
                                                       HighlightAnchorType.Get());
}

void HighlightingObjective::PointAtObject(Engine::GameObject& object, Engine::Vector3 offset) {
  // The undo runs long after this call has returned, so it carries its own handle to the object
  // instead of the reference.
  withdraw_ = [target = Engine::Ref(object)] { MenuEventDispatcher::RaiseClearHighlightGameObject(target.Get()); };
  // This is a dot whatever the graph has set: HighlightType and HighlightAnchorType are not read
  // here.
  MenuEventDispatcher::RaiseHighlightGameObject(&object, offset, Game::HighlightType::dot);
}

// It withdraws only what it has shown itself: there is one marker for all quests.
void HighlightingObjective::Highlight(bool highlight) {
  if (highlight) return ShowHighlight();
  // withdraw_ is emptied before the undo is called, so a second Highlight(false), even one made
  // from within the undo, does nothing.
  if (const auto withdraw = std::exchange(withdraw_, nullptr)) withdraw();
}

void HighlightingObjective::Execute() {
  RequirementDialogue::Execute();
  // This is asked after the base's Execute, so it sees the state which that left behind. An
  // objective that is not listening by then does not subscribe to scene events.
  if (IsListening()) ListenTo<Event::SceneEventDispatcher>(*this);
  FollowTracking();
}

void HighlightingObjective::QuestEventHandler_OnQuestTracked(Game::Quest quest) {
  RequirementDialogue::QuestEventHandler_OnQuestTracked(quest);
  if (IsOwnQuest(quest)) FollowTracking();
}

void HighlightingObjective::OnStop() {
  RequirementDialogue::OnStop();
  if (!Owner().IsRunning()) Highlight(false);  // its quest is paused, or has expired
}

void HighlightingObjective::Clear() {
  RequirementDialogue::Clear();
  Highlight(false);
}

}  // namespace Game
