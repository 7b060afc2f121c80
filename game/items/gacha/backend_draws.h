#pragma once

#include <string>
#include <vector>

#include "engine/async/task.h"
#include "engine/base/handle.h"

namespace Game {

// An entry of the backend's answer.
struct GachaDrawResult {
  std::string Item;  // its identifier
  int Quantity = 0;
};

// Rewards that the backend draws. A draw that fails throws what the backend said. Levels of -1 are the player's own.
class IBackendDraws : public virtual Engine::Referable {
 public:
  using Results = std::vector<GachaDrawResult>;
  virtual Engine::Task<Results> DrawFromLootTableGroup(std::string tableId);
  virtual Engine::Task<Results> DrawFromGacha(std::string gachaId, int playerLevel, int encounterLevel);
};

// Those of the backend client. Without one, every draw fails.
IBackendDraws& BackendDraws();

}  // namespace Game
