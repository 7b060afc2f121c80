#pragma once

#include "game/items/gacha/gacha_base.h"

namespace Game {

// Forces a row that has waited for as long as its limit says. Rows without a limit are never forced.
class GachaWithLimits : public GachaBase {
 public:
  int GetDrawCount(const std::string& gachaId) const override;
  int GetRemainingDraw(const GachaGroup& group, RewardLevels levels) const override;  // until a row is forced

 protected:
  using Limit = int (LootTableData::*)() const;
  GachaWithLimits(const char* name, Limit limit) : name_(name), limit_(limit) {}

  // {0} to {5} of the event are the gacha, the item, its RollID, how long it has waited, its limit and our name.
  void Trace(const char* event, const std::string& gachaId, const GachaItemData& item, const LootTableData& row) const;

  GachaMemory waiting_;

 private:
  int PreProcess(const std::string& gachaId, DrawableLoot& rows) override;
  bool TakeTurn(const std::string& gachaId, const LootTableData& row);

  const char* name_;
  Limit limit_;
};

// A row waits for openings, whatever is drawn in them.
class GachaGuaranteed final : public GachaWithLimits {
 public:
  GachaGuaranteed();

  static void Describe(Engine::ClassDescription<GachaGuaranteed>& about);
};

// Draws that pass over a row count too, and it begins to wait anew when chance gives it.
class GachaGuaranteedReset final : public GachaWithLimits {
 public:
  GachaGuaranteedReset();

  static void Describe(Engine::ClassDescription<GachaGuaranteedReset>& about);

 private:
  void ProcessLoot(const std::string& gachaId, const LootTableData& row) override;
  void ProcessUnloot(const std::string& gachaId, const LootTableData& row) override;
};

}  // namespace Game
