// The buttons and rows of the context menu.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/button_behaviour.h"

namespace Game {

class ContextMenuBtn final : public ButtonBehaviour {
 public:
  Engine::Ref<Engine::TextLabel> labelTxt;
  std::function<void(ContextMenuBtn&)> OnClick;

  const std::string& Label() const { return labelTxt->Text(); }
  void SetLabel(std::string label) { labelTxt->SetText(std::move(label)); }
  void SetIsEnable(bool enable) override;
  void button_onClick() override;
};

class ContextMenuPerksItem : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> bg;
  Engine::Ref<Engine::TextLabel> StatsTitleTxt;

  void SetStatTitle(std::string title) { StatsTitleTxt->SetText(std::move(title)); }
  void SetShowBg(bool shown) { bg->SetEnabled(shown); }
};

// The same with a value, which can be held against another.
class ContextMenuStatsItem final : public ContextMenuPerksItem {
 public:
  enum class statDiffType { Same, Better, Worst };

  Engine::Ref<Engine::TextLabel> StatsValueTxt;
  Engine::Ref<Engine::TextLabel> DifferenceTxt;  // may be none
  Engine::Ref<Engine::GameObject> UpArrow, DownArrow;

  float StatValue() const { return statValue_; }
  void SetStatValue(float value);
  void SetShowValue(bool shown) { StatsValueTxt->Object().SetActive(shown); }  // else the title has its room
  statDiffType StatDiff() const { return statDiff_; }
  void ShowDiff(float selectedValue, float comparedValue, bool isLessBetter = false);

 private:
  float statValue_ = 0;
  statDiffType statDiff_ = statDiffType::Same;
};

// Orders the identifiers of perks: that of the health which comes with the level goes last.
struct PerkComparer {
  bool operator()(std::string_view first, std::string_view second) const {
    return first != second && second == "GE_IncreaseMaxHealth_LevelBased";
  }
};

// A weapon's mod: its picture, its name and what it adds.
// Waiting: for screen designers.
class ContextMenuModsItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> ModIcon;
  Engine::Ref<Engine::TextLabel> ModTxt;

  void SetModIconPath(std::string address);
  void SetModTitle(std::string title);
  void SetModValue(float percent);

 private:
  std::string modTitle_;
  float modValue_ = 0;
};

}  // namespace Game
