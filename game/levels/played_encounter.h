#pragma once

#include <memory>

#include "game/core/owned_things.h"

namespace Game {

struct LiveEvent;

Encounter PlayedEncounter();  // none without a profile, and outside of an encounter
std::shared_ptr<LiveEvent> LiveEventOf(const EncounterInstance* encounter);  // may be none

// Whether what a level holds is placed as objects of the room, which only its master does.
bool IsLevelShared();

}  // namespace Game
