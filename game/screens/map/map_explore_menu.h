#pragma once

#include <memory>

#include "engine/async/task.h"
#include "game/core/owned_things.h"
#include "game/screens/map/map_panel_menu.h"

namespace Game {

class EncounterPanel;
class FakePlayerInstance;

struct EncounterPanelPushParam {
  Encounter EncounterInstance = {};
  bool DestinationReached = false;  // the avatar has just arrived there
};

// Shows the encounter that was tapped, and is the way into it.
class MapExploreMenu final : public MapPanelMenu {
 public:
  Engine::Ref<Game::EncounterPanel> EncounterPanel;
  std::shared_ptr<FakePlayerInstance> selectedAlliesPlayerInstance;  // in the panel's slot; the party goes along

  void OnPush(const MenuArgument& param) override;
  void Setup(Encounter encounterInstance);
  const Encounter& EncounterInstance() const { return encounterInstance_; }
  void attackEncounter();

 private:
  Engine::Task<> Attack();

  Encounter encounterInstance_;
  Encounter attackTarget_;  // that the panel shows, a moment later
  bool isProcessingAttackEncounter_ = false;
};

}  // namespace Game
