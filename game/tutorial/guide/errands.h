// What else than the tracked quest is worth the player's time: other quests, the next building, a store of materials.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/tutorial/guide/step.h"

namespace Game {

class QuestInstance;
class ResourceData;

namespace Steps {
struct Savings;
}

class Errand {
 public:
  explicit Errand(std::string name) : Name(std::move(name)) {}
  virtual ~Errand() = default;

  const std::string Name;                    // of its quest, building or material
  virtual Step Next() const = 0;             // nothing once it is over
  virtual std::string Progress() const = 0;  // another one as soon as an outing has brought something
  virtual double GainPerMinute() const = 0;  // in gems, as a player would put it
  virtual bool IsForMaterials() const = 0;
  virtual bool IsDoneByOneOuting() const { return false; }
};

namespace Errands {

std::shared_ptr<const Errand> ForQuest(const QuestInstance& quest);
std::shared_ptr<const Errand> ForBuilding(const Steps::Savings& goal);
std::shared_ptr<const Errand> ForStoreOf(ResourceData& material);

// Less of what he has just done, and nothing that has led nowhere.
using Freshness = std::function<double(const Errand& errand, const Step& next)>;  // from 0 to 1

// What is worth his next ten minutes, while that quest waits? None when nothing can go on.
std::shared_ptr<const Errand> Best(const QuestInstance& waiting, const Freshness& freshness);

}  // namespace Errands
}  // namespace Game
