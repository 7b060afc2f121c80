#pragma once

#include <memory>
#include <string>

#include "engine/base/enumeration.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/look/remote_picture.h"

// How other screens show a reward that the player hasn't got yet.
namespace Game {

class ActionButton;
class DisplaySlot;
class GachaData;
class GachaGroup;

// A box, with a button that tells what may be in it. Each set-up forgets the one before.
class RewardGachaContainer : public Engine::Component {
 public:
  Engine::Ref<RemotePicture> GachaFrontImg;
  Engine::Ref<ActionButton> InfoButton;

  void Setup(std::shared_ptr<GachaGroup> gachaGroup);  // none shows nothing
  void Setup(const GachaData& gachaData);              // its picture alone
  void Setup(std::string imagePath, std::shared_ptr<GachaGroup> gachaGroup);
  void InfoButton_OnClick();

 protected:
  void OnCreated() override;

 private:
  void ShowPicture(const std::string& picture) const;

  std::shared_ptr<GachaGroup> gachaGroup_;
  std::string imagePath_;
};

GAME_ENUM(RewardItemState, Locked, BattlePass, Claim, Claimed)

// An item with the score that it asks for, or else a button to claim it.
// Waiting: for screen designers.
class RewardItem final : public Engine::Component {
 public:
  Engine::Color battlePassColor, claimColor;
  Engine::Ref<DisplaySlot> Slot;
  Engine::Ref<Engine::GameObject> scoreContainer, button, arrow;
  Engine::Ref<Engine::TextLabel> scoreLabel, buttonLabel;
  Engine::Ref<Engine::CanvasGroup> canvasGroup;
  Engine::Event<RewardItem&> OnClick;

  RewardItemState ItemState() const { return itemState_; }
  void SetItemState(RewardItemState state);
  void OnItemClick() { OnClick.Raise(*this); }

 private:
  RewardItemState itemState_ = RewardItemState::Locked;
};

}  // namespace Game
