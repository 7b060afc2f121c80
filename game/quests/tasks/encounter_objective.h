#pragma once

#include "game/core/events/encounter_event_dispatcher.h"
#include "game/quests/tasks/highlighting_objective.h"

namespace Game {

// An objective that aims at one encounter of the world map: the named one, or the nearest random one.
class EncounterObjective : public HighlightingObjective, public Event::IEncounterEventHandler {
 public:
  Engine::GraphParameter<std::string> EncounterID;  // empty for any; the pick of a random one is written here
  Engine::GraphParameter<bool> IsRandomEncounter = false;

  static void Describe(Engine::ClassDescription<EncounterObjective>& about);

 protected:
  const Encounter& FindEncounter();  // none while the profile has no such one
  bool IsNamed(const std::string& encounterID) const;
  bool Qualifies(const EncounterInstance& encounter) const;  // any random one does, if that is asked for
  bool IsPlayerInIt() const;

  void Initialize() override;
  void Listen() override { ListenTo<Event::EncounterEventDispatcher>(*this); }
  void EncounterEventHandler_NewEncounterCreated(Encounter encounter) override;

 private:
  void GetRandomEncounter();  // takes the nearest

  Encounter encounter_;
};

Engine::GameObject* MarkerOf(const Encounter& encounter);  // may be none
Encounter NearestRandomEncounter();                        // that can be played; none without one
// Of all unlocked regions, until it is changed again. -1 gives them back their own.
void ChangeRandomEncounterSpawnChancePercent(float percent);

}  // namespace Game
