/*
 * Names the easing curves and makes each of them callable as a small value that holds nothing but
 * its enumerator. The numbers of the enumerators matter, because the call operator computes a
 * place in a table from them. The constants at the end let callers pass a curve around like a
 * function.
 */
#pragma once

#include <cstdint>

namespace Game {

// clang-format off
enum class eEaseType : uint8_t {
  // Must stay 0: the curves with a table entry are counted from 1. It moves evenly.
  NONE,
  // Each family takes four values in this order. A new one needs a whole row here, the matching
  // row in easeFamilies, and a new upper bound in IsKnown if it comes last.
  CUBIC_IN, CUBIC_OUT, CUBIC_INOUT, CUBIC_OUTIN,
  CIRC_IN, CIRC_OUT, CIRC_INOUT, CIRC_OUTIN,
  EXPO_IN, EXPO_OUT, EXPO_INOUT, EXPO_OUTIN,
  ELASTIC_IN, ELASTIC_OUT, ELASTIC_INOUT, ELASTIC_OUTIN,
  QUAD_IN, QUAD_OUT, QUAD_INOUT, QUAD_OUTIN,
  QUART_IN, QUART_OUT, QUART_INOUT, QUART_OUTIN,
  QUINT_IN, QUINT_OUT, QUINT_INOUT, QUINT_OUTIN,
  SINE_IN, SINE_OUT, SINE_INOUT, SINE_OUTIN,
  BOUNCE_IN, BOUNCE_OUT, BOUNCE_INOUT, BOUNCE_OUTIN,
  BACK_IN, BACK_OUT, BACK_INOUT, BACK_OUTIN,
};
// clang-format on

// One of the curves of TweenMax: EaseInQuad(0.5, 0, 100, 1) is 25.
struct EaseFunction {
  eEaseType Type;

  // The underlying type is unsigned, so the upper bound is enough: 40 is known, 41 isn't.
  bool IsKnown() const { return Type <= eEaseType::BACK_OUTIN; }
  // An unknown Type moves evenly like NONE, whereas TweenMax asks IsKnown first and then leaves
  // its ratio alone. Time isn't clamped to the duration.
  double operator()(double elapsed, double start, double change, double duration) const;
};

inline constexpr EaseFunction EaseNone{eEaseType::NONE};
// EaseOutCubic(0.5, 0, 100, 1) is 100 * (1 - 0.5³) = 87.5.
inline constexpr EaseFunction EaseInCubic{eEaseType::CUBIC_IN}, EaseOutCubic{eEaseType::CUBIC_OUT},
    EaseInOutCubic{eEaseType::CUBIC_INOUT}, EaseOutInCubic{eEaseType::CUBIC_OUTIN};
inline constexpr EaseFunction EaseInCirc{eEaseType::CIRC_IN}, EaseOutCirc{eEaseType::CIRC_OUT},
    EaseInOutCirc{eEaseType::CIRC_INOUT}, EaseOutInCirc{eEaseType::CIRC_OUTIN};
inline constexpr EaseFunction EaseInExpo{eEaseType::EXPO_IN}, EaseOutExpo{eEaseType::EXPO_OUT},
    EaseInOutExpo{eEaseType::EXPO_INOUT}, EaseOutInExpo{eEaseType::EXPO_OUTIN};
inline constexpr EaseFunction EaseInElastic{eEaseType::ELASTIC_IN}, EaseOutElastic{eEaseType::ELASTIC_OUT},
    EaseInOutElastic{eEaseType::ELASTIC_INOUT}, EaseOutInElastic{eEaseType::ELASTIC_OUTIN};
inline constexpr EaseFunction EaseInQuad{eEaseType::QUAD_IN}, EaseOutQuad{eEaseType::QUAD_OUT},
    EaseInOutQuad{eEaseType::QUAD_INOUT}, EaseOutInQuad{eEaseType::QUAD_OUTIN};
inline constexpr EaseFunction EaseInQuart{eEaseType::QUART_IN}, EaseOutQuart{eEaseType::QUART_OUT},
    EaseInOutQuart{eEaseType::QUART_INOUT}, EaseOutInQuart{eEaseType::QUART_OUTIN};
inline constexpr EaseFunction EaseInQuint{eEaseType::QUINT_IN}, EaseOutQuint{eEaseType::QUINT_OUT},
    EaseInOutQuint{eEaseType::QUINT_INOUT}, EaseOutInQuint{eEaseType::QUINT_OUTIN};
inline constexpr EaseFunction EaseInSine{eEaseType::SINE_IN}, EaseOutSine{eEaseType::SINE_OUT},
    EaseInOutSine{eEaseType::SINE_INOUT}, EaseOutInSine{eEaseType::SINE_OUTIN};
// EaseOutBounce(0.5, 0, 100, 1) is about 76.56, in the second hop, after the end was touched at 1
// / 2.75.
inline constexpr EaseFunction EaseInBounce{eEaseType::BOUNCE_IN}, EaseOutBounce{eEaseType::BOUNCE_OUT},
    EaseInOutBounce{eEaseType::BOUNCE_INOUT}, EaseOutInBounce{eEaseType::BOUNCE_OUTIN};
// These leave the range on purpose: EaseInBack(0.5, 0, 100, 1) is about -8.8, so the receiver must
// bear values outside start and end.
inline constexpr EaseFunction EaseInBack{eEaseType::BACK_IN}, EaseOutBack{eEaseType::BACK_OUT},
    EaseInOutBack{eEaseType::BACK_INOUT}, EaseOutInBack{eEaseType::BACK_OUTIN};

}  // namespace Game
