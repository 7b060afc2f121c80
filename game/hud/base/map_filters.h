#pragma once

#include <array>
#include <vector>

#include "game/data/records/quests/quest_data.h"
#include "game/ui/buttons/action_button.h"

namespace Game {

// One of the buttons that pick out the encounters of a category of quests on the map.
class MapFilterButton final : public ActionButton {
 public:
  std::shared_ptr<Engine::Sprite> BgActive, BgInactive;
  Engine::Color LabelActiveColor, LabelInactiveColor;  // of the icon too
  std::string StringID;                                // the key of its label

  bool Highlight() const { return highlight_; }
  void SetHighlight(bool highlight);
  void Toggle();  // draws it as it is

 private:
  void OnStarted() override;

  bool highlight_ = false;
};

// At most one of its filters is on.
class MapFilterToggleGroup final : public Engine::Component {
 public:
  static constexpr std::array filterList{EQuestCategory::Onboarding, EQuestCategory::Event, EQuestCategory::Repeatable};

  std::vector<Engine::Ref<MapFilterButton>> ButtonList;  // in that order
  Engine::Event<EQuestCategory, bool> OnFilterChange;

  void OnClickButton(size_t index);
  void UnSelectAll();

 private:
  void Switch(size_t index, bool on);
};

}  // namespace Game
