/*
 * Carries out the steps of a script that send the player on longer errands: walking, fighting,
 * gathering, following the marker, dawdling and falling. Each step reads its words, among them a
 * time limit, and hands the work to a walker, fighter or follower that acts through the hand. The
 * steps that follow the marker also keep a diary, which writes its sum when the step ends. Sit and
 * Dawdle add an advocate, and so share one set-up.
 */
#include <ostream>

#include "app/script/dawdling/advocate.h"
#include "app/script/dawdling/dawdler.h"
#include "app/script/diary.h"
#include "app/script/follower.h"
#include "app/script/script.h"
#include "app/script/step_values.h"
#include "app/script/targets.h"
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/profile/quests/quest_instance.h"

namespace App {

static constexpr double errandPatienceSeconds = 180;
static constexpr double questPatienceSeconds = 600;

void Script::WalkTo(Words words) {
  Walker(hand_).WalkTo(Targets::ObjectNearPlayer(words[0]), Patience(SecondsAt(words, 1, errandPatienceSeconds)));
}

void Script::Fight(Words words) {
  // A first word that is no number names the enemy, and the seconds then come second. "all 60"
  // fights all for up to 60 s, "60" those near for as long, and no words at all those near for 180
  // s.
  const bool saysWhom = !words.empty() && !Engine::Parse<double>(words[0]);
  const Patience patience(SecondsAt(words, saysWhom ? 1 : 0, errandPatienceSeconds));
  Walker walker(hand_);
  Fighter fighter(hand_, walker);
  if (!saysWhom) return fighter.FightThoseNear(patience);
  if (words[0] == "all") return fighter.FightAll(patience);
  if (words[0] == "nearest") return fighter.FightNearest(patience);
  auto* enemy = Targets::ObjectNearPlayer(words[0]).Get<Game::EnemyComponent>();
  if (!enemy) throw std::runtime_error("That is no enemy.");
  fighter.FightDown(enemy, patience);
}

void Script::Gather(Words words) {
  Follower(hand_).Gather(words[0], WholeNumber(words[1]), Patience(SecondsAt(words, 2, errandPatienceSeconds)));
}

void Script::Leave(Words words) {
  Follower(hand_).LeaveLevel(Patience(SecondsAt(words, 0, errandPatienceSeconds)));
}

namespace {

// One that can be had again is so only for a moment.
class QuestCompletion : public Game::Event::IQuestEventHandler {
 public:
  explicit QuestCompletion(const std::string& questID)
      : questID_(questID), lasting_(Condition::QuestIsCompleted(questID)) {
    Game::Event::QuestEventDispatcher::Register(*this);
  }
  // The event catches a completion that is over before the next question, and the condition one
  // that came before this object was there.
  bool IsThere() const { return hasCome_ || lasting_.Holds(); }

 private:
  void QuestEventHandler_OnQuestCompleted(Game::Quest quest) override {
    // Once true it stays true, whatever state the quest takes later.
    hasCome_ = hasCome_ || (quest->QuestID == questID_ && quest->IsCompleted());
  }

  const std::string questID_;
  const Condition lasting_;
  bool hasCome_ = false;
};

}  // namespace

void Script::Follow(Words words) {
  // Outlives the follower, whose callback refers to it, and tells its sum even if an exception
  // ends the step.
  Diary diary(output_);
  const QuestCompletion completion(words[0]);
  Follower(hand_, [&diary] {
    diary.Look();
  }).FollowUntil([&] { return completion.IsThere(); }, Patience(SecondsAt(words, 1, questPatienceSeconds)));
}

void Script::FollowUntil(Words words) {
  Diary diary(output_);
  // Takes its own words off the front, so that the seconds are at 0 below: of "level >= 3 900",
  // only "900" is left.
  const Condition goal = Condition::TakeFrom(words);
  Follower(hand_, [&diary] {
    diary.Look();
  }).FollowUntil([&] { return goal.Holds(); }, Patience(SecondsAt(words, 0, questPatienceSeconds)));
}

namespace {

// A player, with one who writes down how he fares and one who speaks up for him.
struct Evening {
  Evening(const Hand& hand, std::ostream& output)
      : Diary(output), Hand(hand.WatchedBy([this] { Advocate.Look(); })), Player(Hand, [this] {
          Diary.Look();
          Advocate.NoteAttempt();
        }) {}

  App::Diary Diary;
  App::Advocate Advocate;
  App::Hand Hand;
  Follower Player;
};

}  // namespace

void Script::Sit(Words words) {
  Evening evening(hand_, output_);
  const bool usesAuto = words.size() > 1;
  if (usesAuto && words[1] != "auto") throw std::invalid_argument("He either follows the marker, or uses auto.");
  const double seconds = SecondsAt(words, 0);
  const double idle = evening.Player.FollowFor(seconds, usesAuto);
  // Waiting 150 of 600 s gives 25 %. The diary's sum comes after this line, as the evening ends
  // with the method.
  output_ << Engine::Format("Of {0} s he has waited {1:0} %.", seconds, 100 * idle / seconds) << std::endl;
}

void Script::Dawdle(Words words) {
  constexpr double betweenMoods = 5;  // seconds
  Evening evening(hand_, output_);
  const int seed = WholeNumber(words[1]);
  // Uses the watched hand, so that the advocate goes on looking while he dawdles.
  Dawdler dawdler(evening.Hand, static_cast<uint64_t>(seed));
  // Time is checked only between two habits, so a long rest may run past the limit.
  for (const Patience patience(SecondsAt(words, 0)); !patience.IsOver();) {
    // An even seed plays with auto, an odd one without.
    evening.Player.FollowFor(betweenMoods, /*usesAuto=*/seed % 2 == 0);
    const std::string_view mood = dawdler.Mood();
    if (mood.empty()) continue;
    output_ << Engine::Format("  {0:0} s, he {1}", Engine::Time::UnscaledNow(), mood) << std::endl;
    // Comes before the deed, so that the advocate doesn't take what he does of his own accord for
    // following the marker.
    evening.Advocate.NotePause();
    try {
      dawdler.DoAsHeLikes();
    } catch (const std::runtime_error& error) {
      // A habit may break off between pressing and releasing, and the follower needs a free hand.
      // Only runtime errors are forgiven here; others end the step.
      evening.Hand.LetGo();
      output_ << "  or would: " << error.what() << std::endl;
    }
  }
}

void Script::Fall(Words words) {
  constexpr double longest = 300;
  const auto [before, after, seconds] = Follower(hand_).Fall(Patience(SecondsAt(words, 0, questPatienceSeconds)));
  output_ << Engine::Format("A fall: belongings worth {0:0} gems before, {1:0} after. Armed again in {2:0} s.", before,
                            after, seconds)
          << std::endl;
  // The numbers are written before these checks, so that a failed step still shows them. An equal
  // worth fails too.
  if (after >= before) throw std::runtime_error("It has cost him nothing.");
  if (seconds > longest) throw std::runtime_error("It has taken him out of the game.");
}

}  // namespace App
