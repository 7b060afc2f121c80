#pragma once

#include "engine/scene/component.h"
#include "game/ui/rewards/rewards_popup_container_param.h"

namespace Engine {
class ScrollView;
class Template;
class TextLabel;
}  // namespace Engine

namespace Game {

class ActionButton;
class DisplaySlot;

// The body that the popups of results, purchases and boxes share: texts, a row of items and a button.
class MainPopupContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt, lootTxt;
  Engine::Ref<Engine::ScrollView> rewardListScrollRect;  // its content is the row
  std::shared_ptr<const Engine::Template> CellTemplate;
  Engine::Ref<ActionButton> actionButton;
  Engine::Ref<Engine::GameObject> closeButton;

  void Setup(const RewardsPopupContainerParam& data);
  void ActionButtonOnClick();  // pops, then calls back

 private:
  void OnCreated() override;
  void ShowTexts();
  void Fill(const LootList& loot);
  void Fill(const Items& items);
  void ShowRow(const std::vector<DisplaySlot*>& slots);
  void MarkWhatIsNew(const std::vector<DisplaySlot*>& slots) const;
  Engine::Task<> CentreOrScroll();
  Engine::GameObject& Row() const;

  RewardsPopupContainerParam data_;
};

}  // namespace Game
