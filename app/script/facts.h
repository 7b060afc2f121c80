#pragma once

#include <map>
#include <span>
#include <string>

namespace App {

// What is so in the game, by name: "place", "item:Wood", "quest:FTUE_01". docs/scripts.md has the list.
using Facts = std::map<std::string, std::string>;
Facts PresentFacts();
Facts LastingFacts();  // only what he has and has done

// What the player's things would cost to make, in gems; less as they wear. Currencies don't count.
double WorthOfBelongings();

// What a script expects or waits for: a target that shows, or a fact that compares, as in "item:Wood >= 10".
class Condition {
 public:
  // From the first words; it leaves the others. Throws std::invalid_argument for a fact that there can't be.
  static Condition TakeFrom(std::span<const std::string>& words);
  static Condition QuestIsCompleted(const std::string& questID);

  bool Holds() const;
  std::string HowItIs() const;  // a sentence, for when it doesn't hold

 private:
  Condition(std::string subject, std::string relation, std::string value);
  std::string PresentValue() const;

  std::string subject_, relation_, value_;  // a target has no relation
};

}  // namespace App
