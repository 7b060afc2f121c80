#pragma once

#include "game/items/gacha/gacha_base.h"

namespace Game {

// Gives each row once before one of them comes again.
class GachaBox final : public GachaBase {
 public:
  int GetDrawCount(const std::string& gachaId) const override;
  int GetRemainingDraw(const GachaGroup& group, RewardLevels levels) const override;

  static void Describe(Engine::ClassDescription<GachaBox>& about);

 private:
  int PreProcess(const std::string& gachaId, DrawableLoot& rows) override;
  void ProcessLoot(const std::string& gachaId, const LootTableData& row) override;

  GachaMemory drawn_;
};

}  // namespace Game
