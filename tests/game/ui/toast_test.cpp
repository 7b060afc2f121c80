/*
 * Raises game events and watches the toast that tells of them. The manager listens once the
 * fixture has registered it, puts the texts in a queue, and shows them one after another in a
 * single message object. The tests either read the text on screen at a given moment or step
 * through time and collect each text as it ends.
 */
#include "game/profile/save/player_save.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/toasts/notification_manager.h"
#include "game/ui/toasts/notification_message.h"
#include "menu_fixture.h"

namespace Game {
namespace {

class Toasts : public MenuFixture {
 protected:
  Toasts() { toasts.RegisterListener(nullptr); }

  std::string OnScreen() const { return toast.IsActive() ? toast.Message() : ""; }
  // Each text that comes up until none is left.
  std::vector<std::string> WatchAll() const {
    std::vector<std::string> seen;
    // The text is noted when its toast ends, so each showing counts once. The handler writes into
    // a local list and must be taken off before that list goes.
    toast.OnComplete.Subscribe(toasts, [&] { seen.push_back(toast.Message()); });
    // At most 1000 steps of 0.1 seconds, or 100 seconds: a toast that didn't end would fail the
    // test and not hang it.
    for (int frame = 0; frame < 1000 && toast.IsActive(); ++frame) Engine::FrameLoop::Step(0.1);
    toast.OnComplete.Unsubscribe(toasts);
    return seen;
  }

  // Stands before toast, which is bound through it: members are initialised in the order of their
  // declaration.
  NotificationManager& toasts = *hub.notificationManager;
  NotificationMessage& toast = *toasts.notificationMessage;
  GlobalEventManager::AllEvents& events = GlobalEventManager::Events();
};

TEST_F(Toasts, FollowEachOtherAndNoneIsQueuedTwice) {
  const Building well = Place("Well_1");
  events.StorageIsFull.Raise();
  events.ResourceCollected.Raise(*Resource("Wood"), 12);
  events.StorageIsFull.Raise();
  // An amount of 0 brings no toast. Of the two events for 5 water that follow, only this kind
  // does, hence "5 water collected" just once.
  events.WaterColleted.Raise({{"Water", 0}});
  events.ResourceCollected.Raise(*Resource("Water"), 5);
  events.WaterColleted.Raise({{"Water", 5}});
  events.BuildingBuildTimerComplete.Raise(well);
  // The same event is raised for the same well, but an unrevealed building gets another text, so
  // it isn't taken for a repeat.
  well->SetRevealed(false);
  events.BuildingBuildTimerComplete.Raise(well);

  const std::string name = well->Data()->Name();
  EXPECT_EQ(WatchAll(),
            (std::vector<std::string>{"There is no room to store it.", "12 Wood collected", "5 water collected",
                                      name + " is now level 1.", name + " is ready to be revealed."}));
  // With the queue empty, the text that was refused as a repeat before is welcome again.
  events.StorageIsFull.Raise();
  EXPECT_EQ(OnScreen(), "There is no room to store it.");
}

TEST_F(Toasts, TellOnceThatNothingIsSavedAndOnceWhenThatIsOver) {
  DiskNews& disk = Profile().Save.Disk;
  // Two failures in a row give one toast, and so do two successes after them: only a change is
  // told.
  for (const bool takesSaves : {false, false, true, true}) disk.Note(takesSaves);
  EXPECT_EQ(WatchAll(),
            (std::vector<std::string>{"Nothing is being saved. Is the disk full?", "Your game is being saved again."}));
}

TEST_F(Toasts, TellWhyTheQuestsOfTheWeekBeginAnew) {
  Event::QuestEventDispatcher::RaiseNewPool(/*isWeekly=*/true);
  EXPECT_EQ(OnScreen(), "A new week: the quests of the week begin anew.");
}

TEST_F(Toasts, StayAsLongAsTheirCharactersTakeToRead) {
  std::string accents;
  // The letter takes two bytes in UTF-8, so this text has 30 characters but 60 bytes. Its 1.25
  // seconds hold only if characters are counted.
  for (int letter = 0; letter < 30; ++letter) accents += "é";
  const std::pair<std::string, double> cases[] = {{"Short", 0.75}, {accents, 1.25}, {std::string(200, 'x'), 2.5}};
  for (const auto& [text, seconds] : cases) {
    toasts.addNotificationMessage(text);
    // Stops 0.05 seconds before the end of the stay, for "Short" at 0.70 seconds.
    Engine::FrameLoop::StepThrough(seconds - 0.05);
    Frames(12);  // it has begun to slide out, and still counts
    toasts.addNotificationMessage(text);
    EXPECT_EQ(OnScreen(), text);
    // If the repeat had been queued, it would come up again here; an empty screen shows that it
    // was dropped.
    Frames(8);
    EXPECT_EQ(OnScreen(), "") << seconds;
  }
}

}  // namespace
}  // namespace Game
