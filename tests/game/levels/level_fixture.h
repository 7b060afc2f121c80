/*
 * Sets up a begun encounter for level tests and gives them the means to place objects and read
 * what came of them. The constructor first adds the global dispatchers and level actors, then
 * BeginRun creates an encounter, makes it the Outing's current one and initiates it. A test may
 * call BeginRun again for another level or place; Counters then reads the new run.
 */
#pragma once

#include <map>

#include "fight_fixture.h"
#include "game/core/events/encounter_completion_event_dispatcher.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/level_actors_component.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"

namespace Game {

// An arena in which a run of a forest encounter has begun.
class LevelFixture : public FightFixture {
 protected:
  using Amounts = std::map<std::string, int>;

  LevelFixture() {
    global_->Add<Event::EncounterCompletionEventDispatcher>();
    global_->Add<Event::EntityEventDispatcher>();
    global_->Add<LevelActorsComponent>();
    BeginRun(/*level=*/1);
  }

  void BeginRun(int level, const char* place = "AlderGrove") {
    encounter_ = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(place), nullptr, "", false, level);
    Profile().Outing.SetCurrentEncounter(encounter_);
    encounter_->Initiate({}, {});
  }

  const EncounterCompletion& Counters() const { return *encounter_->EncounterCompletion; }

  static Engine::GameObject& Put(std::string_view address, Engine::Vector3 position) {
    return Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>(address), position);
  }

  // Sums by item, so piles of 4 and 6 Wood read as 10. A pile of zero quantity leaves no key, so
  // bare ground equals an empty map.
  static Amounts OnTheGround() {
    Amounts lying;
    for (const auto* pile : Engine::Scenes::FindAll<CollectibleComponent>()) {
      if (pile->Quantity > 0) lying[pile->ItemID] += pile->Quantity;
    }
    return lying;
  }

  // Held here as well as in the Outing, so a test can still read the result after the Outing has
  // dropped the finished run.
  Encounter encounter_;
};

}  // namespace Game
