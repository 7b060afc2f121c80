/*
 * Builds the short notices at the top of the screen: a pill with an icon and a label, and the
 * animator that slides it in and out. AddToasts puts the manager and the animator on one object,
 * with the toast as its child. The manager keeps the message component, and the end of the way out
 * is reported by an event in the clip.
 */
#include "content/screens/toast.h"

#include "content/theme/theme.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/ui/animated_properties.h"
#include "game/ui/toasts/notification_manager.h"
#include "game/ui/toasts/notification_message.h"

namespace Game::Theme {

static std::shared_ptr<Engine::AnimatorController> ToastMotion() {
  constexpr float seconds = 0.2f;
  // The poses reach the child by its name, "Toast", so the area made in AddToasts has to keep that
  // name.
  const Engine::Pose there = Engine::Pose().Set("Toast", Engine::UiProperty::groupAlpha, 1);
  const Engine::Pose away = Engine::Pose().Set("Toast", Engine::UiProperty::groupAlpha, 0).Move("Toast", {0, 36, 0});
  auto controller = std::make_shared<Engine::AnimatorController>();
  Engine::AnimatorLayer& layer = controller->AddLayer("Toast");
  // The first state has no clip, so nothing moves until one of the other two is played by name.
  layer.AddState("Still");
  layer.AddState("NotificationMessageIn",
                 Engine::AnimationClip::Once("In", seconds).Key(0, away).Key(seconds, there, Engine::Ease::OutBack));
  // The event fires at the last moment of the clip, when the toast is fully faded and 36 units up.
  // Without it the end of a notice would go unreported.
  layer.AddState("NotificationMessageOut", Engine::AnimationClip::Once("Out", seconds)
                                               .Key(0, there)
                                               .Key(seconds, away, Engine::Ease::InQuad)
                                               .Event(seconds, "NotificationMessage_AnimationComplete"));
  return controller;
}

NotificationManager& AddToasts(const Piece& screen) {
  const Piece place = screen.Area("Notifications").Cover();
  auto& manager = place.Object().Add<NotificationManager>();
  place.Object().Add<Engine::Animator>().SetController(ToastMotion());

  // Covers the screen but lets touches through to what lies below.
  const Piece toast = place.Area("Toast").Cover().Untouchable();
  const Piece pill = toast.Row().On(Surface::Pill).Height(Measure::field).Padded(Space::margin, 0);
  pill.Pin(Engine::Anchor::top, {0, Measure::cell + Space::margin}).Icon(Symbol::Information).Toned(Tone::Accent);
  // Stored before its label, which is set through this field.
  manager.notificationMessage = toast.Object().Add<NotificationMessage>();
  manager.notificationMessage->notificationTxt = pill.Label();
  return manager;
}

}  // namespace Game::Theme
