/*
 * Reads numbers from the words of a step and throws std::invalid_argument for a word that is none.
 */
#include "app/script/step_values.h"

#include <stdexcept>

#include "engine/base/text.h"

namespace App {

double SecondsAt(std::span<const std::string> words, size_t place, double otherwise) {
  if (place >= words.size()) return otherwise;
  // A word that can't be read becomes -1, so "abc" and "-2" fail the same test, while 0 passes.
  const double seconds = Engine::Parse<double>(words[place]).value_or(-1);
  if (seconds < 0) throw std::invalid_argument(Engine::Format("{0} is no number of seconds.", words[place]));
  return seconds;
}

int WholeNumber(const std::string& word) {
  const std::optional<int> number = Engine::Parse<int>(word);
  if (!number) throw std::invalid_argument(Engine::Format("{0} is no whole number.", word));
  return *number;
}

}  // namespace App
