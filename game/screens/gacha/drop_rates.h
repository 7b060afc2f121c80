#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/data/enumerations/rarity.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

// The chance of one rarity.
class DropRateBars final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> RarityImage;
  Engine::Ref<Engine::TextLabel> RarityTitleTxt, RarityPercentTxt;

  const std::string& Title() const { return RarityTitleTxt->Text(); }
  void SetTitle(std::string title) { RarityTitleTxt->SetText(std::move(title)); }
  float Percent() const { return percent_; }
  void SetPercent(float share);  // from 0 to 1
  Engine::Color RarityColor() const { return RarityImage->Color; }
  void SetRarityColor(Engine::Color color);

 private:
  float percent_ = 0;
};

// A bar for each rarity.
struct DropRateList {
  Engine::Ref<Engine::GameObject> Container;
  std::shared_ptr<const Engine::Template> BarTemplate;

  void Show(const std::map<Rarity, float>& shares) const;
};

// The chances of all boxes of an offer together.
class DropRatePopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, SubTitleTxt;
  DropRateList RarityBars;

  void OnPush(const MenuArgument& param) override;  // a DropRatePopupPushParam
};

}  // namespace Game
