/*
 * Computes easing curves on a time from 0 to 1, building most of them by mirroring and joining a
 * few base functions at compile time. The call operator divides the elapsed time by the duration,
 * picks a function from a table by the enumeration's value and stretches the result over start and
 * change. The rows of that table and the four places in each row must therefore keep the order of
 * eEaseType.
 */
#include "game/ui/tweens/eases.h"

#include <cmath>
#include <numbers>

namespace Game {
namespace {

// All of these lead from 0 to 1 while the time does. Some constants are meant in single precision.
using UnitEase = double (*)(double time);

// Turns a curve about its middle, in to out: PowerIn<2> at 0.25 becomes 1 - 0.75 * 0.75 = 0.4375.
template <UnitEase ease>
double Mirrored(double time) {
  return 1 - ease(1 - time);
}

// Each curve runs at double speed over half the height. The middle itself belongs to the second,
// which starts there at 0.
template <UnitEase first, UnitEase second>
double Joined(double time) {
  return time < 0.5 ? first(2 * time) / 2 : 0.5 + second(2 * time - 1) / 2;
}

template <int exponent>
double PowerIn(double time) {
  return std::pow(time, exponent);
}

double CircIn(double time) {
  return 1 - std::sqrt(1 - time * time);
}

double SineIn(double time) {
  return 1 - std::cos(time * std::numbers::pi / 2);
}

double ExpoIn(double time) {
  // Without the case for 0 the curve would begin at 2^-10 - 0.001, a little below 0.
  return time == 0 ? 0 : std::exp2(10 * (time - 1)) - double{0.001f};
}

double ExpoOut(double time) {
  return time == 1 ? 1 : double{1.001f} * (1 - std::exp2(-10 * time));
}

double ExpoInOut(double time) {
  if (time == 0 || time == 1) return time;
  const double fromMiddle = 2 * time - 1;
  if (fromMiddle < 0) return std::exp2(10 * fromMiddle) / 2 - double{0.0005f};
  return double{1.0005f} * (2 - std::exp2(-10 * fromMiddle)) / 2;
}

template <double period>
double ElasticIn(double time) {
  if (time == 0 || time == 1) return time;
  return -std::exp2(10 * (time - 1)) * std::sin((time - 1 - period / 4) * 2 * std::numbers::pi / period);
}

template <double overshoot>
double BackIn(double time) {
  // Stays below 0 until time is overshoot / (overshoot + 1), about 0.63 for 1.70158.
  return time * time * ((overshoot + 1) * time - overshoot);
}

double BounceOut(double time) {
  // A parabola with its lowest point at the centre. The first reaches 7.5625 / 2.75² = 1 just
  // where the second takes over.
  const auto hop = [time](double centre, double lift) { return 7.5625 * (time - centre) * (time - centre) + lift; };
  if (time < 1 / 2.75) return hop(0, 0);
  if (time < 2 / 2.75) return hop(double{1.5f / 2.75f}, 0.75);
  if (time < double{2.5f / 2.75f}) return hop(double{2.25f / 2.75f}, 0.9375);
  return hop(2.625 / 2.75, 0.984375);
}

template <UnitEase in>
constexpr UnitEase inAndOut = Joined<in, Mirrored<in>>;

template <UnitEase in, UnitEase out = Mirrored<in>, UnitEase inOut = Joined<in, out>>
constexpr UnitEase easeFamily[] = {in, out, inOut, Joined<out, in>};

// In the order of the enumeration.
constexpr const UnitEase* easeFamilies[] = {
    easeFamily<PowerIn<3>>,
    easeFamily<CircIn>,
    easeFamily<ExpoIn, ExpoOut, ExpoInOut>,
    easeFamily<ElasticIn<double{0.3f}>, Mirrored<ElasticIn<0.3>>, inAndOut<ElasticIn<0.45>>>,
    easeFamily<PowerIn<2>>,
    easeFamily<PowerIn<4>>,
    easeFamily<PowerIn<5>>,
    easeFamily<SineIn>,
    easeFamily<Mirrored<BounceOut>, BounceOut>,
    easeFamily<BackIn<1.70158>, Mirrored<BackIn<1.70158>>, inAndOut<BackIn<2.5949095>>>};

}  // namespace

double EaseFunction::operator()(double elapsed, double start, double change, double duration) const {
  const double time = elapsed / duration;
  if (Type == eEaseType::NONE || !IsKnown()) return start + change * time;
  // QUAD_OUT is 18, so its place is 17: family 17 / 4 = 4, curve 17 % 4 = 1.
  const int place = static_cast<int>(Type) - 1;
  return start + change * easeFamilies[place / 4][place % 4](time);
}

}  // namespace Game
