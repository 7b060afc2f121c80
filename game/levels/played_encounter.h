#pragma once

#include <memory>

namespace Game {

class EncounterInstance;
struct LiveEvent;

std::shared_ptr<EncounterInstance> PlayedEncounter();  // none without a profile, and outside of an encounter
std::shared_ptr<LiveEvent> LiveEventOf(const EncounterInstance* encounter);  // may be none

// Whether what a level holds is placed as objects of the room, which only its master does.
bool IsLevelShared();

}  // namespace Game
