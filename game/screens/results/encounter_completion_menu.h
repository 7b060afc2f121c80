#pragma once

#include <array>
#include <memory>

#include "engine/animation/tweens.h"
#include "game/core/owned_things.h"
#include "game/screens/results/completion_stars.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class RectTransform;
class Template;
class TextLabel;
}  // namespace Engine

namespace Game {

class ActionButton;
class UIItemList;

// What the player has achieved in the profile's last encounter: first the stars and goals that it had, then what was
// looted and broken, if anything. A tap during either only skips to its end. When he leaves, the marker on the map is
// used up.
class EncounterCompletionMenu final : public Menu {
 public:
  struct Star {
    Engine::Ref<Engine::GameObject> Whole;
    Engine::Ref<Engine::Image> Fill;
    Engine::Ref<StarInfoListItem> Goal;  // earned stars come first, so this line need not be its reason
  };

  Engine::Ref<Engine::GameObject> MainBackground, Screen2, TapToSkipBlocker;
  Engine::Ref<Engine::RectTransform> StarContainer;
  std::array<Star, starsOfAnEncounter> Stars;
  std::shared_ptr<const Engine::Template> StarVFXPrefab;
  Engine::Ref<Engine::CanvasGroup> TitleGroup, ButtonGroup;
  Engine::Ref<Engine::TextLabel> Title;
  Engine::Ref<Game::ActionButton> ActionButton;  // in its group
  Engine::Ref<UIItemList> LootedItems, BrokenItems;

  Engine::TweenOptions PopupOpen{.Seconds = 0.35f, .Delay = 0.5f, .Ease = Engine::Ease::OutBack};
  Engine::TweenOptions StarScale{.Seconds = 0.35f, .Ease = Engine::Ease::OutBack};
  Engine::TweenOptions StarDetailFade{.Seconds = 0.35f};
  Engine::TweenOptions StarScaleDown{.Seconds = 0.45f, .Ease = Engine::Ease::OutQuart};
  Engine::TweenOptions StarMoveUp{.Seconds = 0.25f};
  Engine::TweenOptions TitleMoveUp{.Seconds = 0.25f, .Delay = 0.15f};
  float ForwardNodeOffset = 3;  // by which the marker steps out from under the avatar

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;
  void OnActionButtonClick();
  void InputBlockerOnClick() override { OnActionButtonClick(); }

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;

  void FillLists();
  void ShowGoals();
  void ShowStars(size_t earned, size_t offered);
  void ShowEncounterOnMap() const;

  void AnimateIn();
  void AnimateStars();
  void LandStar(size_t star) const;
  void AnimateGoals();
  void GoToSecondScreen();
  void AnimateLootedList();
  void AnimateBrokenList();
  void AnimateButtonIn();
  void OfferButton();

  void KillAnimations();
  void SkipAnimations();
  void PlayCompletionSequence() const;

  Encounter encounter_;
  float buttonY_ = 0;
  int numberOfScreen_ = 1, curScreen_ = 1;
  bool hasBothLists_ = false;  // of what was looted and what has broken
  bool animSkipped_ = false;   // or over
};

}  // namespace Game
