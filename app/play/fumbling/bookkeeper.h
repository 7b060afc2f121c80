#pragma once

#include <vector>

#include "app/play/fumbling/holdings.h"
#include "engine/base/event.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/events/region_event_dispatcher.h"

namespace App {

// Watches that nothing of the player's vanishes or doubles:
// - the purse holds what it has announced, and what the backend holds;
// - outside the levels, where things are found and used up, items come and go only with a deed that explains it.
class Bookkeeper : public Game::Event::IBuildingEventHandler,
                   public Game::Event::IPlayerInventoryEventHandler,
                   public Game::Event::IQuestEventHandler,
                   public Game::Event::IRegionEventHandler {
 public:
  Bookkeeper();

  void Check();  // between two steps. Throws std::runtime_error when the books don't balance.

 private:
  using Item = std::shared_ptr<Game::UsableItemInstance>;
  using Building = std::shared_ptr<Game::HomebaseItemInstance>;

  // It waits a moment for its deed, which may be heard of later.
  struct Change {
    std::vector<std::string> Reasons;  // any of them will do
    double Earliest, Latest;
    std::string Complaint;
  };

  void CheckPurse(const Holdings& now) const;
  void AskBackend(const Holdings& now);
  void NoteDeedsWithoutEvents();
  void NoteChanges(const Holdings::Units& before, const Holdings::Units& now, bool areResources);
  void MatchChangesWithDeeds();
  void Explain(std::string_view subject);
  void Explain(std::string_view way, const std::string& itemID);

  void BuildingEventHandler_OnConstructBuilding(Building) override;
  void BuildingEventHandler_OnUpgradeBuilding(Building) override;
  void PlayerInventoryEventHandler_OnCraftItem(Item item) override;
  void PlayerInventoryEventHandler_OnDestoryItem(Item item) override;
  void PlayerInventoryEventHandler_OnDropItem(Item item) override;
  void PlayerInventoryEventHandler_OnRecycleItem(Item item) override;
  void PlayerInventoryEventHandler_OnTransformItem(Item item) override;
  void PlayerInventoryEventHandler_OnItemSpent(std::vector<Item> items) override;
  void PlayerInventoryEventHandler_OnCollectResources(const Game::ResourceList& resources) override;
  void QuestEventHandler_OnQuestAdvance(std::shared_ptr<Game::QuestInstance> quest) override;
  void QuestEventHandler_QuestObjectiveProgress(std::shared_ptr<Game::ObjectiveInstance> objective) override;
  void QuestEventHandler_OnQuestCompleted(std::shared_ptr<Game::QuestInstance>) override;
  void RegionEventHandler_OnRegionUnlocked(std::shared_ptr<Game::MapRegionInstance>) override;

  Holdings last_;
  double lastCheck_;
  Holdings::Units announced_;
  std::map<std::string, double> lastDeeds_;  // when each thing was last explained
  std::vector<Change> changes_;
  size_t gifts_ = 0;
  bool isResearching_ = false;
  double nextQuestion_ = 0;
  std::vector<std::string> disagreements_;  // of the backend's latest answers in a row
};

}  // namespace App
