#pragma once

#include <memory>

#include "engine/ui/text/text_label.h"
#include "game/core/owned_things.h"
#include "game/screens/gacha/reward_slots.h"

namespace Game {

class ActionButton;
class ButtonBehaviour;
class GachaGroup;
class JournalMenu;
class ObjectiveManualCompleteInstance;
class RemotePicture;
struct RewardPreview;

// The two looks of the button that tracks a quest.
class QuestTrackerContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> ActivContent, InactivContent;
  Engine::Ref<Engine::TextLabel> ActivText, InactivText;  // may be none

  void Setup(Quest data);
  void RefreshTrakingStatus();

 private:
  Quest questInstance_;
};

// What a quest's card and its full page share: picture, rewards, and buttons that hand their taps to the journal.
class QuestView : public Engine::Component {
 public:
  Engine::Ref<RemotePicture> QuestImg;  // may be none
  Engine::Ref<Engine::GameObject> ReadyToClaimBorder;
  RewardSlots RewardSlots;
  Engine::Ref<QuestTrackerContainer> questTracker;
  Engine::Ref<ButtonBehaviour> TrackQuest_btn;
  Engine::Ref<ActionButton> ClaimReward_btn, Goto_btn;
  Engine::Ref<ActionButton> StartQuest_btn;  // hands over what an offering asks for

  const Quest& QuestInstance() const { return questInstance_; }

  void CompleteQuestObjective_OnClick();
  void gotoObjective_OnClick();
  void claimReward_OnClick();
  void trackQuest_OnClick();
  void startQuest_OnClick();  // for a template that has such a button

 protected:
  void OnCreated() override;
  void ShowButtons() const;  // all but that of an offering
  void ShowItemRewards(const RewardPreview& preview, int slotsForNone) const;
  std::shared_ptr<ObjectiveManualCompleteInstance> Offering() const;  // the current objective, if it is one

  Quest questInstance_;
  Engine::Ref<JournalMenu> parentMenu_;
  std::shared_ptr<GachaGroup> gachaGroup_;  // that is shown as the reward
};

}  // namespace Game
