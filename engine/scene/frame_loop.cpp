#include "engine/scene/frame_loop.h"

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/temporarily.h"
#include "engine/scene/frame_system.h"
#include "engine/scene/world.h"

namespace Engine {

static constexpr float physicsStepSeconds = 0.02f;

float Time::Delta() {
  return World::Get().delta;
}
float Time::UnscaledDelta() {
  return World::Get().unscaledDelta;
}
double Time::Now() {
  return World::Get().now;
}
double Time::UnscaledNow() {
  return World::Get().unscaledNow;
}
float Time::Scale() {
  return World::Get().timeScale;
}
void Time::SetScale(float scale) {
  World::Get().timeScale = std::max(0.0f, scale);
}
int64_t Time::Frame() {
  return World::Get().frameNumber;
}
float Time::PhysicsStepDelta() {
  return physicsStepSeconds;
}

// The members of the list itself may change during a hook; what joins meanwhile has its turn in the next frame.
template <auto Hook>
void HookList::Call() {
  const size_t count = components_.size();
  size_t place = 0;
  while (place < count) {
    Component* current = nullptr;
    try {
      while (place < count) {
        current = components_[place++];
        if (current) (current->*Hook)();
      }
    } catch (...) {
      ReportHookError(*current);
    }
  }
  Close();
}

void FrameLoop::StepPhysics() {
  World& world = World::Get();
  const float frameDelta = world.delta;
  world.physicsTime += static_cast<double>(frameDelta);
  world.delta = physicsStepSeconds;
  while (world.physicsTime >= static_cast<double>(physicsStepSeconds)) {
    world.physicsTime -= static_cast<double>(physicsStepSeconds);
    world.physicsStep.Call<&Component::OnPhysicsStep>();
    FrameSystem::Run(FramePhase::Physics);
  }
  world.delta = frameDelta;
}

// Both would free the objects whose hooks are running.
static void RefuseInsideAFrame(const World& world) {
  if (world.isInFrame) throw std::logic_error("Inside a frame, neither another one can run nor the game end.");
}

static void AdvanceTime(World& world, double realSeconds) {
  const double gameSeconds = std::min(realSeconds, Time::longestDelta) * static_cast<double>(world.timeScale);
  world.unscaledDelta = static_cast<float>(realSeconds);
  world.delta = static_cast<float>(gameSeconds);
  world.unscaledNow += realSeconds;
  world.now += gameSeconds;
  ++world.frameNumber;
  FrameWaits::BeginFrame(gameSeconds, realSeconds);
}

void FrameLoop::Step(double realSeconds) {
  World& world = World::Get();
  RefuseInsideAFrame(world);
  const Temporarily inFrame(world.isInFrame, true);
  AdvanceTime(world, realSeconds);

  FrameSystem::Run(FramePhase::Input);
  world.StartComponents();
  StepPhysics();
  world.frame.Call<&Component::OnFrame>();
  FrameWaits::ResumeDue();
  FrameWaits::RunPosted();
  FrameSystem::Run(FramePhase::Navigation);
  FrameSystem::Run(FramePhase::Tweens);
  FrameSystem::Run(FramePhase::Animators);
  world.StartComponents();
  world.lateFrame.Call<&Component::OnLateFrame>();
  FrameSystem::Run(FramePhase::Effects);
  world.StartComponents();  // nothing is seen before it was started
  FrameSystem::Run(FramePhase::Layout);
  FrameWaits::ResumeEndOfFrame();
  world.DestroyDue();
  world.FreeBuried();
  if (world.failure) std::rethrow_exception(std::exchange(world.failure, nullptr));
}

void FrameLoop::StepThrough(double realSeconds) {
  for (; realSeconds > Time::longestDelta; realSeconds -= Time::longestDelta) Step(Time::longestDelta);
  Step(realSeconds);
}

void FrameLoop::Fail(std::exception_ptr error) {
  if (!World::Get().failure) World::Get().failure = std::move(error);  // the first one is the cause of the others
}

void FrameLoop::SetPaused(bool paused) {
  if (World::Get().isPaused == paused) return;
  World::Get().isPaused = paused;
  CallHooks(Scenes::FindAll<Component>(), [paused](Component& component) { component.OnPaused(paused); });
}

void EndGame() {
  World& world = World::Get();
  RefuseInsideAFrame(world);
  // The latest first, for its hooks may need what was there before it. The last hooks may still load some.
  while (!world.scenes.empty()) {
    Scenes::Unload(*world.scenes.back());
    world.FreeBuried();
  }
  ResetGameStatics();
  FrameWaits::DropPosted();  // now that no thread is left which could post
}

}  // namespace Engine
