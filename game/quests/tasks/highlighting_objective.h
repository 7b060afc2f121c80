#pragma once

#include "game/core/events/highlight_type.h"
#include "game/core/events/item_operation.h"
#include "game/core/events/scene_event_dispatcher.h"
#include "game/quests/tasks/requirement_dialogue.h"

namespace Game {

// An objective that shows the player where to touch, for as long as it is open and its quest is tracked.
class HighlightingObjective : public RequirementDialogue, public Event::ISceneEventHandler {
 public:
  Engine::GraphParameter<Game::HighlightType> HighlightType = Game::HighlightType::dot;
  Engine::GraphParameter<Game::HighlightAnchorType> HighlightAnchorType = Game::HighlightAnchorType::TopRight;

  static void Describe(Engine::ClassDescription<HighlightingObjective>& about);

 protected:
  virtual void ShowHighlight() {}  // by pointing at something, if the graph has asked for it
  void PointAt(std::string targetID, std::string targetCategory = {});
  void PointAtItem(ItemOperation operation, std::string itemID, std::string category, std::string subCategory);
  void PointAtObject(Engine::GameObject& object, Engine::Vector3 offset = {0, 0, 0});

  void Highlight(bool highlight);
  void FollowTracking() { Highlight(IsListening() && Quest().IsTracked()); }
  void Execute() override;
  void OnStop() override;
  void Clear() override;
  void QuestEventHandler_OnQuestTracked(Game::Quest quest) override;
  void SceneEventHandler_OnSceneLoaded(std::string) override { FollowTracking(); }  // the new UI knows of nothing

 private:
  std::function<void()> withdraw_;  // what it shows
};

}  // namespace Game
