#pragma once

#include <memory>
#include <string>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/look/color_scheme.h"

namespace Game {

// Stands beside a button that begins some work, and says below its label how long that takes.
class ButtonWithTime final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> buttonLabel, timeLabel;
  Engine::Ref<Engine::GameObject> timerContainer;
  Engine::Ref<Engine::Image> Bg, Ico;
  std::shared_ptr<Engine::Sprite> BgActive, BgInactive;
  Engine::Ref<ColorSchemeManager> ColorManager;  // 0 interactable, 1 not

  const std::string& Text() const { return text_; }
  void SetText(std::string text);
  const std::string& BuildTime() const { return buildTime_; }
  void SetBuildTime(std::string countdown);
  int TimeSeconds() const { return timeSeconds_; }
  void SetTimeSeconds(int seconds);  // without any, the label stands alone
  void SetIcoAsset(std::shared_ptr<Engine::Sprite> sprite) { Ico->OverrideSprite = std::move(sprite); }
  bool IsInteractable() const { return isInteractable_; }
  void SetInteractable(bool interactable);

 private:
  void OnCreated() override;

  std::string text_, buildTime_;
  int timeSeconds_ = 0;
  bool isInteractable_ = false;
};

}  // namespace Game
