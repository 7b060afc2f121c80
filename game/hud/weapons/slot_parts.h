// What moves on a slot of the weapon box.
#pragma once

#include <array>
#include <memory>

#include "engine/base/curve.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game::UI {

// The rounds that are left in a magazine. The number jumps with each shot.
class Clip final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> BulletCountTxt;
  Engine::Ref<Engine::GameObject> bulletsContainer;

  void UpdateBullets(int remainingBullets);
  void Clear() const;

 private:
  int prevRemainingBullets_ = 0;
};

// One round, as a picture.
class Bullet final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> bullet;
  std::shared_ptr<Engine::Sprite> filled, empty;

  bool IsFilled() const { return isFilled_; }
  void SetIsFilled(bool isFilled);

 private:
  void OnStarted() override { SetIsFilled(isFilled_); }

  bool isFilled_ = false;
};

// Lets an item pulse for as long as its own object is shown.
class FlashSlot final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> item;
  Engine::Curve curve = Engine::Curve::Linear();
  float duration = 0.5f;
  float fromScale = 1, toScale = 1.1f;

 private:
  void OnEnabled() override { time_ = 0; }
  void OnFrame() override;
  void OnDisabled() override;

  float time_ = 0;
};

// Shakes an item when its own object is shown, and then marks it as broken.
class SlotBreak final : public Engine::Component {
 public:
  Engine::Ref<Engine::RectTransform> item;
  Engine::Ref<Engine::Image> bg, icon;
  Engine::Ref<Engine::GameObject> bullets;
  Engine::Color bgColor;
  Engine::Curve curve = Engine::Curve::Linear();
  float duration = 0.1f;  // of each jolt

 private:
  static constexpr std::array<float, 4> jolts{-8, 8, -6, 6};

  void OnEnabled() override;
  void OnDisabled() override;
  void Next(size_t jolt);

  float restingX_ = 0;
};

// A ring that fills in the time of a reload, and then hides.
class ReloadIcon final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> fill;

  void SetReloadTime(float seconds);

 private:
  void OnFrame() override;

  float reloadTime_ = 0, time_ = 0;
};

}  // namespace Game::UI
