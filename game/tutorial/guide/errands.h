// What else than the tracked quest is worth the player's time: other quests, the next building, a store of materials.
#pragma once

#include <functional>
#include <string>

#include "game/tutorial/guide/step.h"

namespace Game {

class QuestInstance;

namespace Errands {

// An errand goes by the name of its quest, building or material.
Step NextOf(const std::string& errand);
std::string ProgressOf(const std::string& errand);  // another one as soon as an outing has brought something
bool IsForMaterials(const std::string& errand);

// Less of what he has just done, and nothing that has led nowhere.
using Freshness = std::function<double(const std::string& errand, const Step& next)>;  // from 0 to 1

// What is worth his next ten minutes, while that quest waits? Empty when nothing can go on.
std::string Best(const QuestInstance& waiting, const Freshness& freshness);

}  // namespace Errands
}  // namespace Game
