/*
 * Gives pieces of the HUD their movement and fading. Most helpers here attach components to the
 * object behind the piece they are given, then hand back that piece or the new component, so calls
 * can be nested while a widget is being built. Looping and waiting clips go through an animator
 * whose controller is made on the spot, whereas popping up and sparks are set by plain numbers.
 */
#include "content/screens/hud/hud_motion.h"

#include "engine/animation/animator_controller.h"
#include "engine/render/particles/particle_system.h"
#include "engine/ui/animated_properties.h"
#include "engine/ui/graphics/ui_particles.h"
#include "game/ui/look/motion_scaling.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/look/world_label.h"

namespace Game::HudLook {

Engine::Pose Faded(std::string part, float alpha) {
  return Engine::Pose().Set(std::move(part), Engine::UiProperty::groupAlpha, alpha);
}

// Reuses a group that is already there, so asking twice for the same piece gives the same group.
Engine::CanvasGroup& AddGroup(const Piece& piece) {
  auto* group = piece.Object().Get<Engine::CanvasGroup>();
  return group ? *group : piece.Object().Add<Engine::CanvasGroup>();
}

Engine::Animator& AddClips(const Piece& piece, std::initializer_list<Engine::AnimationClip> clips) {
  const auto controller = std::make_shared<Engine::AnimatorController>();
  Engine::AnimatorLayer& layer = controller->AddLayer("Clips");
  // An empty state goes in ahead of clips that do not loop, so the animator has something to rest
  // in until a clip is played by name. A looping first clip takes that first place itself, as in
  // Pulsing. The first clip alone decides, so the list must hold at least one.
  if (!clips.begin()->IsLooping()) layer.AddState("Still");
  for (const Engine::AnimationClip& clip : clips) layer.AddState(clip.Name(), clip);
  auto& animator = piece.Object().Add<Engine::Animator>();
  animator.SetController(controller);
  return animator;
}

Piece Pulsing(const Piece& piece, std::string stateName) {
  AddClips(
      piece,
      {Engine::AnimationClip::Loop(std::move(stateName), 0.8f).Key(0, {}).Key(0.4f, Engine::Pose().Scale("", 1.25f))});
  return piece;
}

Piece PoppingUp(const Piece& piece) {
  auto& bounce = piece.Object().Add<BounceIn>();
  bounce.duration = 0.25f;
  // Starts at half size, overshoots to 1.1 at 65% of the time, about 0.16 s into the 0.25 s, and
  // settles at 1.
  bounce.curve = Engine::Curve::Through({{0, 0.5f}, {0.65f, 1.1f}, {1, 1}});
  return piece;
}

void KeepLegible(const Piece& label, UiBinderComponent& binder) {
  auto& legible = label.Object().Add<WorldLabel>();
  legible.Binder = binder;
  legible.Group = AddGroup(label);
}

Piece CoveringLabels(const Piece& panel) {
  panel.Object().Add<CoversWorldLabels>();
  return panel;
}

Engine::ParticleSystem& AddSparkles(const Piece& piece, int count, float speed) {
  Engine::ParticleSystem& sparks = piece.Object().Add<Engine::UiParticles>().System();
  sparks.SetDuration(0.1f);
  sparks.SetStartLifetime({0.4f, 0.8f});
  sparks.Bursts = {{.Count = count}};
  sparks.Emitter = {.Form = Engine::EmitterShape::Kind::Ring, .Radius = 0.1f};
  sparks.StartSpeed = {speed / 2, speed};
  sparks.Drag = 3;
  sparks.StartSize = {0.12f, 0.26f};
  sparks.StartColor = Theme::ColorOf(Tone::Accent);
  // A spark keeps its full colour for the first half of its life and fades out over the second.
  sparks.ColorOverLife = {{0.5f, {1, 1, 1, 1}}, {1, {1, 1, 1, 0}}};
  return sparks;
}

}  // namespace Game::HudLook
