#pragma once

#include <string>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/button_behaviour.h"

namespace Game {

class ResourceList;

// A button with a price in one resource, or with its label alone when it is free.
class CurrencyButton : public ButtonBehaviour {
 public:
  Engine::Ref<Engine::TextLabel> FreeButtonLabelTxt;
  Engine::Ref<Engine::GameObject> costContainer;  // around its label and the cost
  Engine::Ref<Engine::TextLabel> ButtonLabelTxt, CostLabel;
  Engine::Ref<Engine::Image> CostResourceImage;
  Engine::Ref<Engine::Image> DisableBg, MainBg, HighlightBg;  // one of them shows
  bool UseHighLightBg = false;

  const std::string& ButtonLabel() const { return buttonLabel_; }
  void SetButtonLabel(std::string label);
  int Cost() const { return cost_; }
  void SetCost(int cost);                  // at 0 it is free
  void SetCost(const ResourceList& cost);  // it shows the first of them
  bool IsFree() const { return isFree_; }
  void SetIsFree(bool isFree);
  const std::string& CostResourcePath() const { return costResourcePath_; }
  void SetCostResourcePath(std::string address);
  void SetIsEnable(bool enable) override;

 private:
  std::string buttonLabel_, costResourcePath_;
  int cost_ = 0;
  bool isFree_ = false;
};

}  // namespace Game
