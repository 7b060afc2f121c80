/*
 * Keeps the last gem total beside the label that shows it, and follows the profile's changes of
 * that one currency.
 */
#pragma once

#include "engine/ui/text/text_label.h"

namespace Game {

class ResourceData;

// How many gems the player has.
class HardCurrencyContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> HardCurrencyLabel;

  int TotalGem() const { return totalGem_; }
  void SetTotalGem(int total);
  void RefreshCurrency(ResourceData* resource, int quantity, int total);

 private:
  void OnStarted() override;

  int totalGem_ = 0;
};

}  // namespace Game
