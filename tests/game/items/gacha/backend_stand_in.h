#pragma once

#include <stdexcept>

#include "engine/async/completion_source.h"
#include "engine/base/text.h"
#include "engine/scene/component.h"
#include "game/items/gacha/backend_draws.h"

namespace Game {

// A backend that draws what the test says, once the test lets it.
class BackendStandIn : public Engine::Component, public IBackendDraws {
 public:
  std::vector<std::string> Asked;

  Engine::Task<Results> DrawFromLootTableGroup(std::string tableId) override { return Ask("loot " + tableId); }
  Engine::Task<Results> DrawFromGacha(std::string gachaId, int playerLevel, int encounterLevel) override {
    return Ask(Engine::Format("{0} {1} {2}", gachaId, playerLevel, encounterLevel));
  }

  // The last one that was asked for.
  void Answer(Results results) { LastDraw().TrySetResult(std::move(results)); }
  void Fail() { LastDraw().TrySetError(std::make_exception_ptr(std::runtime_error("No"))); }

 private:
  Engine::CompletionSource<Results> LastDraw() const {
    return draws_.back();
  }  // the next one may be asked for meanwhile
  Engine::Task<Results> Ask(std::string draw) {
    Asked.push_back(std::move(draw));
    return draws_.emplace_back().Task();
  }

  std::vector<Engine::CompletionSource<Results>> draws_;
};

}  // namespace Game
