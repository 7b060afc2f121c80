#pragma once

#include <memory>

#include "engine/async/task.h"
#include "game/screens/map/map_panel_menu.h"

namespace Game {

class EncounterInstance;
class EncounterPanel;
class FakePlayerInstance;

struct EncounterPanelPushParam {
  std::shared_ptr<Game::EncounterInstance> EncounterInstance = {};
  bool DestinationReached = false;  // the avatar has just arrived there
};

// Shows the encounter that was tapped, and is the way into it.
class MapExploreMenu final : public MapPanelMenu {
 public:
  Engine::Ref<Game::EncounterPanel> EncounterPanel;
  std::shared_ptr<FakePlayerInstance> selectedAlliesPlayerInstance;  // in the panel's slot; the party goes along

  void OnPush(const MenuArgument& param) override;
  void Setup(std::shared_ptr<Game::EncounterInstance> encounterInstance);
  const std::shared_ptr<Game::EncounterInstance>& EncounterInstance() const { return encounterInstance_; }
  void attackEncounter();

 private:
  Engine::Task<> Attack();

  std::shared_ptr<Game::EncounterInstance> encounterInstance_;
  std::shared_ptr<Game::EncounterInstance> attackTarget_;  // that the panel shows, a moment later
  bool isProcessingAttackEncounter_ = false;
};

}  // namespace Game
