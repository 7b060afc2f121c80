/*
 * Turns a target written as two numbers into a point for the input. Scripts count y from the top,
 * as in a picture, the input from the bottom, so points are flipped on the way in, and for an
 * offset on the way out as well.
 */
#include "app/play/targets.h"

#include "engine/base/text.h"
#include "engine/device/screen.h"

namespace App {

using Engine::Vector2;

static std::optional<Vector2> ParsePair(std::string_view text) {
  // A single number is both front and back, so only the size tells "640" from a pair.
  const std::vector<std::string_view> numbers = Engine::Split(text, ',');
  const auto x = Engine::Parse<float>(numbers.front()), y = Engine::Parse<float>(numbers.back());
  return numbers.size() == 2 && x && y ? std::optional(Vector2(*x, *y)) : std::nullopt;
}

// Its own inverse: at a height of 720, 100 becomes 620 and 620 becomes 100.
static Vector2 Flipped(Vector2 point) {
  return {point.x, Engine::Screen::Size().y - point.y};
}

bool Targets::IsShown(const std::string& target) {
  return ParsePair(target).has_value();
}

Vector2 Targets::PointToPress(const std::string& target) {
  if (!IsShown(target)) throw std::runtime_error(Engine::Format("{0} can't be seen.", target));
  return Flipped(*ParsePair(target));
}

Vector2 Targets::PointToReach(const std::string& target, Vector2 from) {
  const std::optional<Vector2> pair = ParsePair(target);
  // A leading sign makes it an offset. At a height of 720, "+0,-80" from y 300 goes to 420, 340
  // and back to 380: 80 higher on the screen.
  if (pair && (target.starts_with('+') || target.starts_with('-'))) return Flipped(Flipped(from) + *pair);
  return PointToPress(target);
}

std::string Targets::List() {
  return "";
}

}  // namespace App
