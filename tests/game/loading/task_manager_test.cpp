/*
 * Checks the order and the timing in which TaskManagerComponent runs its tasks. The fixture ships
 * a small TaskData table, listens to three kinds of task and also serves as the idle task, so
 * whatever happens ends up in heard_. A test registers tasks, declares the data ready and then
 * compares what HeardAfter returns for a given stretch of time.
 */
#include "engine/scene/frame_loop.h"
#include "game/data/table_fixture.h"
#include "game/loading/known_tasks.h"
#include "game/loading/task_manager_component.h"
#include "log_lines.h"

namespace Game {
namespace {

using Names = std::vector<std::string>;

class Scheduler : public TableFixture, public IIdleTask {
 protected:
  Scheduler() {
    // The delays are in milliseconds. WakeupTask has no AutoComplete, so it occupies the manager
    // until a test completes it.
    Ship("TaskData", R"([
        {"ID": "LoadingTask", "Priority": 5},
        {"ID": "LoadingProfileTask", "Priority": 20, "DependsOn": "LoadingTask", "AutoComplete": true},
        {"ID": "PrepareWorldTask", "Priority": 40, "DependsOn": "LoadingTask", "AutoComplete": true},
        {"ID": "LoadingQuestsTask", "Priority": 30, "DependsOn": "LoadingTask"},
        {"ID": "WakeupTask", "Priority": 10, "DependsOn": "Nothing", "DelayBeforeStart": 1000, "DelayAfterEnd": 2000}])");
    Initialized();
    metaData_->SetEnabled(false);  // the tests say when the data is ready
    tasks_ = metaData_->Object().Add<TaskManagerComponent>();
    tasks_->RegisterTaskListener<LoadingProfileTask, &Scheduler::Hear>(*this);
    tasks_->RegisterTaskListener<PrepareWorldTask, &Scheduler::Hear>(*this);
    tasks_->RegisterTaskListener<WakeupTask, &Scheduler::Hear>(*this);
    tasks_->LoadingTaskCompleted.Subscribe(*this, [this] { heard_.push_back("loaded"); });
  }

  void MakeDataReady() {
    // The flag is set before the event, so a listener that asks for it while being told already
    // finds the data ready.
    metaData_->IsInitialized = true;
    metaData_->onReady.Raise();
  }
  std::shared_ptr<WakeupTask> WakeUp(WakeUpMethod method) {
    auto task = std::make_shared<WakeupTask>(method, 1);
    tasks_->RegisterPriorityTask(task);
    return task;
  }
  // Frames in which no time passes follow, because on a slow machine one frame may not do all that is due.
  Names HeardAfter(double seconds) {
    // The frames at zero seconds come first so that whatever is already due starts before the time
    // passes; the seconds then pass in a single step.
    for (const double step : {0.0, seconds}) {
      Engine::FrameLoop::Step(step);
      for (int frame = 0; frame < 30; ++frame) Engine::FrameLoop::Step(0);
    }
    // Handing out the list also empties it, so each call reports just what is new since the one
    // before.
    return std::exchange(heard_, {});
  }

  void Hear(PriorityTask& task) { heard_.push_back(task.ToString()); }
  void PrepareTask() override { heard_.push_back("prepared"); }
  void DoTask(std::span<const Engine::Value> parameters, int) override { heard_.push_back(ToText(parameters[0])); }

  Engine::Ref<TaskManagerComponent> tasks_;
  Names heard_;
};

TEST_F(Scheduler, RunsTheStartUpInTheOrderOfItsRowsOnceTheDataIsReady) {
  tasks_->RegisterPriorityTask(std::make_shared<PrepareWorldTask>());
  WakeUp(WakeUpMethod::fadeIn);
  tasks_->RegisterPriorityTask(std::make_shared<LoadingQuestsTask>());  // nobody listens, so nobody completes it
  tasks_->RegisterPriorityTask(std::make_shared<LoadingProfileTask>());
  EXPECT_EQ(HeardAfter(10), Names{});
  EXPECT_FALSE(tasks_->IsLoaded());

  MakeDataReady();
  // The profile is heard before the world although it was registered last, so registration does
  // not set the order. The uncompleted LoadingQuestsTask holds up neither "loaded" nor the
  // wake-up.
  EXPECT_EQ(HeardAfter(1), (Names{"Game.LoadingProfileTask", "Game.PrepareWorldTask", "loaded", "fadeIn"}));
  EXPECT_TRUE(tasks_->IsLoaded());
}

TEST_F(Scheduler, WaitsForDelaysAndForTheListenerToComplete) {
  MakeDataReady();
  const auto first = WakeUp(WakeUpMethod::eyeOpen);
  const auto second = WakeUp(WakeUpMethod::eyeClose);
  WakeUp(WakeUpMethod::fadeOut);
  EXPECT_EQ(HeardAfter(0.75), Names{});
  // 0.75 and 0.25 seconds add up to the 1000 ms of DelayBeforeStart.
  EXPECT_EQ(HeardAfter(0.25), Names{"eyeOpen"});
  EXPECT_EQ(HeardAfter(100), Names{});
  first->CompleteTask();
  // The 2000 ms after the end of the first task pass in silence, then the second needs its own
  // 1000 ms, so it is heard 3 seconds after the completion.
  EXPECT_EQ(HeardAfter(2), Names{});
  EXPECT_EQ(HeardAfter(1), Names{"eyeClose"});

  // The third wake-up, fadeOut, is still waiting at this point; without the cancellation the
  // manager would not become idle after the 2 seconds.
  tasks_->CancelPriorityTasksOfType<WakeupTask>();
  second->CompleteTask();
  EXPECT_EQ(HeardAfter(2), Names{});
  EXPECT_EQ(tasks_->Mode, TaskMode::idle);
}

TEST_F(Scheduler, RepeatsContinuousTasksOnlyWhileNothingElseWaits) {
  MakeDataReady();
  // The first number delays the start and the second is the interval: "poll" comes after 1 second
  // and again 4 + 1 = 5 seconds later. "prepared" is heard just once.
  tasks_->RegisterContinuousTask(std::make_shared<ContinousTask>(1000, 5000, this, std::vector<Engine::Value>{"poll"}));
  EXPECT_EQ(tasks_->GetIdleTaskOfType<IIdleTask>(), this);
  EXPECT_EQ(HeardAfter(1), (Names{"prepared", "poll"}));
  EXPECT_EQ(HeardAfter(4), Names{});
  EXPECT_EQ(HeardAfter(1), Names{"poll"});

  const auto task = WakeUp(WakeUpMethod::fadeIn);
  HeardAfter(0.125);
  tasks_->RegisterPriorityTask(std::make_shared<LoadingProfileTask>());
  // Counted from the wake-up's registration 0.25 seconds have passed, but just 0.125 from the
  // later one. Another 0.125 seconds then suffice.
  EXPECT_EQ(HeardAfter(0.125), Names{}) << "each registration begins the quiet time anew";
  EXPECT_EQ(HeardAfter(0.125), (Names{"Game.LoadingProfileTask", "loaded"}));
  // The poll would have been due many times in these 60 seconds, but the uncompleted wake-up keeps
  // it back.
  EXPECT_EQ(HeardAfter(60), Names{"fadeIn"});
  task->CompleteTask();
  // The poll returns after the 2000 ms that follow the wake-up and its own start delay of 1000 ms.
  EXPECT_EQ(HeardAfter(2), Names{});
  EXPECT_EQ(HeardAfter(1), Names{"poll"});
}

TEST_F(Scheduler, TellsOfATaskWithoutARowAndGoesOnAfterAListenerThatThrows) {
  struct Thrower : Engine::Referable {
    void Throw(PriorityTask&) { throw std::runtime_error("Broken"); }
  } thrower;
  MakeDataReady();
  LogLines log;
  tasks_->RegisterPriorityTask(std::make_shared<LoadingDataTask>());
  // The line is there before any frame has run, so a missing row is reported by the registration
  // itself.
  EXPECT_EQ(log.lines, Names{"TASK>> LoadingDataTask has no row in TaskData and will not run"});

  tasks_->RegisterTaskListener<LoadingProfileTask, &Thrower::Throw>(thrower);
  tasks_->RegisterPriorityTask(std::make_shared<LoadingProfileTask>());
  // "loaded" still follows, so the exception of one listener ends neither the task nor the
  // manager's work.
  EXPECT_EQ(HeardAfter(1), (Names{"Game.LoadingProfileTask", "loaded"}));
}

}  // namespace
}  // namespace Game
