#pragma once

#include <string>

namespace Game {
struct Step;
}

// What the player has tried in vain rests for a while, whatever the reason: he is led to something else meanwhile. What
// he hasn't tried can't have been in vain. At home and on the map he tries by touching what is marked, in a level by
// heading for it.
namespace Game::DeadEnds {

bool Has(const std::string& pursuit);  // a quest, an errand or a deed
bool Has(const Step& step);            // what it serves, or its deed
void Add(const std::string& pursuit);
void Reopen(const std::string& pursuit);

void NoteTouch(const Step& step);  // of what is marked for it
void NoteLook(const Step& step);   // each time that he is shown it
void BeginLevel();                 // his time there counts from now on
bool HasTriedHere();               // anything that was marked in it, be it the way out

}  // namespace Game::DeadEnds
