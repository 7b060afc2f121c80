/*
 * Moves a loot picture towards its target frame by frame, then destroys it and raises an event.
 * Separately, the end of an animator state makes the parent HUD play its backpack effect.
 */
#include "game/hud/action/ui_loot.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/animator.h"
#include "engine/scene/frame_loop.h"
#include "game/hud/action/hud.h"
#include "game/ui/look/image_util.h"

namespace Game {

void UILoot::SetImage(std::string address) const {
  ImageUtil::Show(texture, std::move(address));
}

void UILoot::OnFrame() {
  // A target that has gone ends the flight too, so listeners are told in either case.
  if (time_ >= 1 || !Target) {
    Engine::Destroy(Object());
    return OnLootDestroyed.Raise();
  }
  // Progress runs from 0 to 1: with a duration of 0.5 it takes half a second, whatever the frame
  // rate.
  time_ += Engine::Time::Delta() / duration;
  const Engine::Vector3 aim = Target->Transform.Position() * std::sin(time_);  // it sweeps in from the lower left
  Engine::Transform& placement = Object().Transform;
  placement.SetPosition(glm::mix(placement.Position(), aim, std::clamp(curve.Evaluate(time_), 0.f, 1.f)));
}

void LootBehaviour::OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo&) {
  const Engine::GameObject* parent = animator.Object().Parent();
  if (HUD* hud = parent ? parent->Get<HUD>() : nullptr) hud->PlayBackpackVFX();
}

}  // namespace Game
