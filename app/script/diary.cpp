/*
 * Writes one line for each stay in a place, and a sum of all at the end. Look compares the present
 * place with the one it keeps; on a change, Begin first tells of the old place and then takes a
 * new snapshot of the facts. The destructor closes the last place and adds the sum, so the profile
 * must still be there when a diary ends.
 */
#include "app/script/diary.h"

#include <ostream>

#include "app/script/view.h"
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/tutorial/guide/ways.h"
#include "game/ui/hub/ui_manager.h"

namespace App {

// The state of the moment is no news.
static bool Lasts(const std::string& fact) {
  return fact.find(':') != std::string::npos || fact == "level";
}

static std::string Changes(const Facts& before, const Facts& after) {
  Facts all = after;
  // Adds what is gone since, so that a used-up item shows as a loss instead of being passed over.
  for (const auto& [name, value] : before) all.try_emplace(name, "0");
  std::string changes;
  for (const auto& [name, value] : all) {
    const auto found = before.find(name);
    const std::string old = found == before.end() ? "0" : found->second;
    if (!Lasts(name) || name.starts_with("equipped:") || value == old) continue;
    const auto now = Engine::Parse<int>(value), then = Engine::Parse<int>(old);
    // From 5 to 12 wood gives "+7", from 12 to 5 "-7", as a negative number brings its own sign.
    // What is no number, such as a name of a state, is shown as it is now.
    const std::string change = now && then ? Engine::Format("{0}{1}", *now > *then ? "+" : "", *now - *then) : value;
    changes += Engine::Format(", {0} {1}", name.starts_with("item:") ? name.substr(5) : name, change);
  }
  return changes;
}

void Diary::Begin(const std::string& place) {
  // Has to come first, as it reads the place, the facts and the advice that are replaced below.
  TellOfPlace();
  place_ = place;
  before_ = PresentFacts();
  if (places_++ == 0) {
    first_ = before_;
    firstWorth_ = WorthOfBelongings();
  }
  begun_ = Engine::Time::UnscaledNow();
  hasFallen_ = false;
  advice_.clear();
}

// With the reason that the player reads, as he does in no level.
static std::string Advice() {
  const Game::Step advice = PresentAdvice();
  const bool isExplained = !advice.Reason.empty() && !Game::Ways::IsInLevel();
  return isExplained ? Engine::Format("{0} \"{1}\"", advice.Deed, advice.Reason) : advice.Deed;
}

void Diary::Look() {
  if (!Game::FindHub() || !Game::Menus().Top()) return;
  const std::string place = Game::Ways::IsInLevel() ? Game::Profile().Outing.EncounterID() : "home";
  if (place != place_) Begin(place);
  const std::string advice = Advice();
  // Advice that stays the same over many looks is written once, also when it was empty in between;
  // A, B, A is written in full.
  if (!advice.empty() && std::exchange(lastAdvice_, advice) != advice)
    advice_ += (advice_.empty() ? "" : ", ") + advice;
  // The popup stays for many looks, but counts as one fall in a stay.
  if (Game::Menus().Top()->MenuName == "ResultScreenPopup" && !std::exchange(hasFallen_, true)) ++falls_;
}

Diary::~Diary() {
  TellOfPlace();
  // With a single place, the sum would only repeat its line.
  if (places_ < 2) return;
  const std::string falls = falls_ > 0 ? Engine::Format(", falls +{0}", falls_) : "";
  output_ << Engine::Format("In all, belongings worth {0:0} gems more{1}{2}", WorthOfBelongings() - firstWorth_, falls,
                            Changes(first_, PresentFacts()))
          << std::endl;
}

void Diary::TellOfPlace() {
  if (place_.empty()) return;
  const double now = Engine::Time::UnscaledNow();
  output_ << Engine::Format("{0:0} s, {1}, {2:0} s{3}{4} [{5}]", begun_, place_, now - begun_,
                            hasFallen_ ? ", FELLED" : "", Changes(before_, PresentFacts()), advice_)
          << std::endl;
}

}  // namespace App
