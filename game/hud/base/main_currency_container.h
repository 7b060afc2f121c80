#pragma once

#include "engine/ui/text/text_label.h"

namespace Game {

class ResourceData;

// One amount of the currency bar.
class CurrencyDisplay final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> CostTxt;

  void SetAmount(int amount) { SetAmountString(Engine::ToText(amount)); }
  void SetAmountString(std::string text) { CostTxt->SetText(std::move(text)); }
};

// The player's faction currency, gems and, once he has a building that stores it, water.
class MainCurrencyContainer final : public Engine::Component {
 public:
  static constexpr int fromProfile = -1;

  Engine::Ref<CurrencyDisplay> FactionCurrencyContainer, HardCurrencyContainer, WaterCurrencyContainer;

  int TotalFactionCurrency() const { return totalFactionCurrency_; }
  int TotalHardCurrency() const { return totalHardCurrency_; }
  int TotalWaterCurrency() const { return totalWaterCurrency_; }  // that can be stored

  void RefreshFactionCurrencies(int amount = fromProfile);
  void RefreshCurrencies(ResourceData* resourceData, int amount, int total);

 private:
  void OnStarted() override;
  void RefreshWater();
  void RefreshHardCurrency(int amount = fromProfile);

  int totalFactionCurrency_ = 0, totalHardCurrency_ = 0, totalWaterCurrency_ = 0;
};

MainCurrencyContainer* FindMainCurrencies();  // that of the hub
MainCurrencyContainer& MainCurrencies();

// Shows the bar over the menus that ask for it, in a base that stores water and on its map; over the shop always.
class CurrencyBarSwitch final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Shown;

 private:
  void OnFrame() override;
};

}  // namespace Game
