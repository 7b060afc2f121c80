#pragma once

#include <variant>

#include "engine/base/curve.h"

namespace Engine {

// How a change is spread over its time. "In" starts slowly, "Out" ends slowly, "Back" swings a little beyond.
enum class Ease { Linear, InQuad, OutQuad, InOutQuad, OutQuart, OutCirc, InBack, OutBack, OutBounce };

// The part of the way that is done when that part of the time has passed: 0 at 0, 1 at 1.
float Eased(Ease ease, float part);

// A curve is stretched so that its last key falls on the end of the time. One without keys is the usual ease.
using EaseOrCurve = std::variant<Ease, Curve>;
inline constexpr Ease usualEase = Ease::OutQuad;
float Eased(const EaseOrCurve& ease, float part);

}  // namespace Engine
