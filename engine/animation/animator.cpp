/*
 * Runs the layers of a controller on one object. Step lets the layers advance, mixes their poses,
 * writes them through an AnimationRig and only then tells events and behaviours, so those meet the
 * new pose. Everything that belongs to one run of a controller lies in Playback, which
 * SetController replaces whole. Parameters are kept there as doubles, whatever their kind. Layers
 * with nothing to do rest and are skipped until a parameter change or a newly entered state wakes
 * them.
 */
#include "engine/animation/animator.h"

#include "engine/animation/animation_rig.h"
#include "engine/animation/playing_layer.h"
#include "engine/base/log.h"
#include "engine/base/temporarily.h"

namespace Engine {

using ParameterKind = AnimatorParameter::Kind;

static constexpr size_t usualNewsInAFrame = 8;

struct Animator::Playback {
  explicit Playback(std::shared_ptr<const AnimatorController> played)
      : controller(std::move(played)), shared{controller->Channels.All(), controller->Poses().Layer} {
    for (const AnimatorParameter& parameter : controller->Parameters()) shared.Values.push_back(parameter.Default);
    shared.UsedTriggers.reserve(usualNewsInAFrame);
    shared.News.reserve(usualNewsInAFrame);
    newsBeingTold.reserve(usualNewsInAFrame);
    layers.reserve(controller->Layers().size());
    // The list awake points into layers, so that vector must not grow after this.
    for (const AnimatorLayer& layer : controller->Layers()) layers.emplace_back(layer, layers.size(), shared);
    awake.reserve(layers.size());
    WakeLayers();
  }

  void WakeLayers() {
    awake.clear();
    for (PlayingLayer& layer : layers) awake.push_back(&layer);
    wakers = 0;
  }

  // All layers see a trigger before it is used up.
  void Advance(float seconds) {
    // A change that any resting layer waits for wakes all of them; those with nothing to do rest
    // again at the end of the same Advance.
    if (shared.Changed & wakers) WakeLayers();
    for (PlayingLayer* layer : awake) layer->Advance(seconds);
    // Cleared before the triggers are set back, so that whatever Set marks there is kept for the
    // next Advance.
    shared.Changed = 0;
    for (const size_t trigger : shared.UsedTriggers) shared.Set(trigger, 0);
    shared.UsedTriggers.clear();
    LetLayersRest();
  }

  void LetLayersRest() {
    std::erase_if(awake, [this](const PlayingLayer* layer) {
      // No value means that the layer must go on. The bits are gathered and not replaced, since
      // layers that went to rest earlier are no longer in awake to name theirs.
      const std::optional<uint64_t> waitsFor = layer->RestsUntil();
      wakers |= waitsFor.value_or(0);
      return waitsFor.has_value();
    });
  }

  void Show() {
    PoseMix& pose = controller->Poses().Whole;
    // The mix belongs to the controller and may still hold an earlier pose, so it starts empty.
    // Awake layers then cover it in their order, and resting ones add nothing.
    pose.Clear();
    for (PlayingLayer* layer : awake) {
      if (layer->MovesAnything()) pose.Cover(layer->Sample(), layer->Mask);
    }
    const std::shared_ptr<AnimationRig> lasting = rig;  // a part that is switched on may ask for a new one
    lasting->Show(pose);
  }

  std::shared_ptr<const AnimatorController> controller;
  PlayingLayer::Shared shared;
  std::vector<PlayingLayer> layers;
  std::vector<PlayingLayer*> awake;  // in their order; most layers rest most of the time
  uint64_t wakers = 0;               // of the others: see PlayingLayer::RestsUntil
  std::vector<AnimatorNews> newsBeingTold;
  std::shared_ptr<AnimationRig> rig;  // none until the object is whole
  bool isStepping = false;
};

void Animator::SetController(std::shared_ptr<const AnimatorController> controller) {
  // The next rig takes the pose it finds as the built one, so the old one has to put the parts
  // back first. The new playback gets its rig later, in Step or Rebind.
  if (playback_ && playback_->rig) playback_->rig->Restore();
  playback_ = controller ? std::make_shared<Playback>(controller) : nullptr;
  controller_ = std::move(controller);
}

void Animator::Rebind() {
  if (!playback_) return;
  if (playback_->rig) playback_->rig->Restore();
  playback_->rig = std::make_shared<AnimationRig>(Object(), playback_->shared.Channels);
  // A mask has one weight per channel, worked out for the parts that the new rig found.
  for (size_t number = 0; number < playback_->layers.size(); ++number) {
    playback_->layers[number].Mask = playback_->rig->Mask(Object(), controller_->Layers()[number].Mask);
  }
}

void Animator::OnCreated() {
  Rebind();
}

void Animator::OnStopped() {
  // Starts over only when the object itself is switched off; stopping just this component keeps
  // its state.
  if (!playback_ || Object().IsActive()) return;
  // Parameters of other kinds keep their values, as FindValue gives nothing for them here.
  for (const AnimatorParameter& parameter : Parameters()) ResetTrigger(parameter.NameHash);
  playback_->shared.News.clear();
  for (PlayingLayer& layer : playback_->layers) layer.Restart();
  playback_->WakeLayers();
}

void Animator::Step(float seconds) {
  const std::shared_ptr<Playback> playback = playback_;  // whoever is told may set another controller
  // A receiver may call Step again from within; on the same playback that call does nothing.
  if (!playback || playback->isStepping) return;
  const Temporarily stepping(playback->isStepping, true);
  if (!playback->rig) Rebind();
  playback->Advance(seconds);
  playback->Show();
  TellNews(*playback);
}

void Animator::TellNews(Playback& playback) {
  // The two lists change places, so news that comes up during the telling lands in the other one
  // and waits for the next Step. Both keep their memory.
  std::swap(playback.newsBeingTold, playback.shared.News);
  playback.shared.News.clear();
  const Ref<Animator> lasting = this;
  for (const AnimatorNews& news : playback.newsBeingTold) {
    if (!lasting) return;
    try {
      if (news.Event) news.Event->SendTo(Object());
      if (news.Behaviour) (news.Behaviour->*news.Hook)(*this, news.State);
    } catch (...) {
      Log::Error("A behaviour of state {0} failed on {1}: {2}", news.State.Name, Object(), CaughtErrorText());
    }
  }
}

std::span<const AnimatorParameter> Animator::Parameters() const {
  return controller_ ? controller_->Parameters() : std::span<const AnimatorParameter>();
}
bool Animator::HasParameter(AnimatorParameterId id) const {
  return controller_ && controller_->FindParameter(id);
}
float Animator::GetFloat(AnimatorParameterId id) const {
  return static_cast<float>(Value(id, ParameterKind::Float));
}
void Animator::SetFloat(AnimatorParameterId id, float value) {
  // NaN and infinity are dropped and the old value stays.
  if (std::isfinite(value)) SetValue(id, ParameterKind::Float, value);
}
int32_t Animator::GetInteger(AnimatorParameterId id) const {
  return static_cast<int32_t>(Value(id, ParameterKind::Integer));
}
void Animator::SetInteger(AnimatorParameterId id, int32_t value) {
  SetValue(id, ParameterKind::Integer, value);
}
bool Animator::GetBool(AnimatorParameterId id) const {
  return Value(id, ParameterKind::Bool) != 0;
}
void Animator::SetBool(AnimatorParameterId id, bool value) {
  SetValue(id, ParameterKind::Bool, value ? 1 : 0);
}
bool Animator::IsTriggerSet(AnimatorParameterId id) const {
  return Value(id, ParameterKind::Trigger) != 0;
}
void Animator::SetTrigger(AnimatorParameterId id) {
  SetValue(id, ParameterKind::Trigger, 1);
}
void Animator::ResetTrigger(AnimatorParameterId id) {
  SetValue(id, ParameterKind::Trigger, 0);
}

double* Animator::FindValue(AnimatorParameterId id, ParameterKind type) const {
  const std::optional<size_t> place = controller_ ? controller_->FindParameter(id) : std::nullopt;
  // An unknown parameter or another kind gives null, so getters answer 0 and setters do nothing.
  return place && Parameters()[*place].Type == type ? &playback_->shared.Values[*place] : nullptr;
}
double Animator::Value(AnimatorParameterId id, ParameterKind type) const {
  const double* value = FindValue(id, type);
  return value ? *value : 0;
}
void Animator::SetValue(AnimatorParameterId id, ParameterKind type, double value) {
  const double* kept = FindValue(id, type);
  if (kept) playback_->shared.Set(static_cast<size_t>(kept - playback_->shared.Values.data()), value);
}

PlayingLayer* Animator::Layer(size_t number) const {
  return playback_ && number < playback_->layers.size() ? &playback_->layers[number] : nullptr;
}

std::optional<size_t> Animator::FindLayer(std::string_view name) const {
  for (size_t number = 0; Layer(number); ++number) {
    if (controller_->Layers()[number].Name == name) return number;
  }
  return std::nullopt;
}

AnimatorStateInfo Animator::CurrentState(size_t layer) const {
  return Layer(layer) ? Layer(layer)->CurrentState() : AnimatorStateInfo{};
}

bool Animator::Play(std::string_view state, std::optional<size_t> layer, double normalizedTime) {
  return Enter(state, layer, 0, normalizedTime);
}

bool Animator::CrossFade(std::string_view state, float normalizedDuration, std::optional<size_t> layer) {
  return Enter(state, layer, normalizedDuration, 0);
}

bool Animator::Enter(std::string_view state, std::optional<size_t> layer, float normalizedDuration,
                     double normalizedTime) {
  for (size_t number = 0; Layer(number); ++number) {
    const AnimatorState* found = controller_->Layers()[number].FindState(state);
    // Without a given layer the first one that knows the state takes it.
    if (!found || layer.value_or(number) != number) continue;
    // The fade is a share of the current state's length: 0.25 of a state of 2 s is 0.5 s.
    Layer(number)->Enter(*found, normalizedDuration * CurrentState(number).Length, normalizedTime);
    // The layer may be at rest and would otherwise not advance.
    playback_->WakeLayers();
    return true;
  }
  return false;
}

}  // namespace Engine
