#include "engine/scene/frame_loop.h"

#include <chrono>
#include <thread>

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/temporarily.h"
#include "engine/scene/world.h"

namespace Engine {

static constexpr float physicsStepSeconds = 0.02f;
static constexpr float longestPhysicsTime = 0.33f;  // a slow frame must not make the next one slower still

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

static void StepPhysics(World& world) {
  const float frameDelta = world.delta;
  world.physicsTime += static_cast<double>(std::min(frameDelta, longestPhysicsTime));
  world.delta = physicsStepSeconds;
  while (world.physicsTime >= static_cast<double>(physicsStepSeconds)) {
    world.physicsTime -= static_cast<double>(physicsStepSeconds);
    world.physicsStep.Call<&Component::OnPhysicsStep>();
  }
  world.delta = frameDelta;
}

// Both would free the objects whose hooks are running.
static void RefuseInsideAFrame(const World& world) {
  if (world.isInFrame) throw std::logic_error("Inside a frame, neither another one can run nor the game end.");
}

void FrameLoop::Step(double realSeconds) {
  World& world = World::Get();
  RefuseInsideAFrame(world);
  const Temporarily inFrame(world.isInFrame, true);
  world.unscaledDelta = static_cast<float>(realSeconds);
  world.delta = world.unscaledDelta * world.timeScale;
  world.unscaledNow += realSeconds;
  world.now += realSeconds * static_cast<double>(world.timeScale);
  ++world.frameNumber;
  FrameWaits::BeginFrame(realSeconds * static_cast<double>(world.timeScale), realSeconds);

  world.StartComponents();
  StepPhysics(world);
  world.frame.Call<&Component::OnFrame>();
  FrameWaits::ResumeDue();
  FrameWaits::RunPosted();
  world.lateFrame.Call<&Component::OnLateFrame>();
  FrameWaits::ResumeEndOfFrame();
  world.DestroyDue();
  world.FreeBuried();
  if (world.failure) std::rethrow_exception(std::exchange(world.failure, nullptr));
}

void FrameLoop::Run(const std::function<bool()>& goOn, double framesPerSecond) {
  using Clock = std::chrono::steady_clock;
  const auto shortest = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1 / framesPerSecond));
  auto last = Clock::now();
  while (goOn()) {
    std::this_thread::sleep_until(last + shortest);
    const auto now = Clock::now();
    if (!World::Get().isPaused) Step(std::chrono::duration<double>(now - last).count());
    last = now;
  }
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
  while (!world.scenes.empty()) {  // the last hooks may still load some
    Scenes::Unload(*world.scenes.front());
    world.FreeBuried();
  }
  ResetGameStatics();
  FrameWaits::DropPosted();  // now that no thread is left which could post
}

}  // namespace Engine
