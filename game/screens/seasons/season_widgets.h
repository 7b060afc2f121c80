// The small widgets of seasons and factions. The ladder uses the first; the others are for screens that want them.
#pragma once

#include <string>

#include "game/ui/tabs/tab_item.h"

namespace Game {

class ProgressBar;
class SeasonTierCountItem;
namespace UI {
struct SeasonMilestoneData;
struct SeasonPlayerData;
}  // namespace UI

// A faction's tab. Its string type is the faction's identifier.
class SeasonTabItem final : public TabItem {
 public:
  Engine::Ref<Engine::Image> TabImageBorder, TabImage;
  Engine::Ref<Engine::TextLabel> TabText;
  Engine::Ref<ButtonWidget> Widget;
  Engine::Color ActiveTabColor, InnactiveTabColor;

  void SetImage(std::string address) const;
  void SetLabel(std::string label) const;
  void ShowWidget() const;
  void HideWidget() const;
  void UpdateLayout() override;
};

// The tier that the player has claimed last, and the way to the next.
// Waiting: for screen designers.
class SeasonCurrentTierContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, ProgressTxt;
  Engine::Ref<SeasonTierCountItem> CurrentTier, NextTier;
  Engine::Ref<ProgressBar> progressBar;
  Engine::Ref<ActionButton> SkipButton;  // tiers can't be skipped: it does nothing

  void Setup(const UI::SeasonMilestoneData& tier, const UI::SeasonPlayerData& player);
};

// The states of a tier, without its reward.
// Waiting: for screen designers.
class SeasonTierRegularItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> selectedBorder, FreeReadyVfx, PaidReadyVfx, ClaimedContainer, BattlePassTag;

  void Setup(bool isFree, bool isReached, bool isClaimed, bool isBattlePassBought);
};

// A faction's arms, in a list to choose from.
// Waiting: for screen designers.
class FactionListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> Icon, SelectedBg;
  Engine::Ref<Engine::GameObject> selectedBorder, lockedState, normalState;
  Engine::Event<FactionListItem&> OnClick;
  int SelectedIndex = 0;  // for lists to keep their row in

  bool IsSelected() const { return selectedBorder->IsActiveSelf(); }
  void SetIsSelected(bool selected);
  bool IsLocked() const { return lockedState->IsActiveSelf(); }
  void SetIsLocked(bool locked);
  const std::string& IconPath() const { return iconPath_; }
  void SetIconPath(std::string address);
  const std::string& SelectedBgPath() const { return selectedBgPath_; }
  void SetSelectedBgPath(std::string address);
  void OnFactionClick() { OnClick.Raise(*this); }

 private:
  std::string iconPath_, selectedBgPath_;
};

}  // namespace Game
