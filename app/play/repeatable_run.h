#pragma once

#include <optional>

#include "app/play/frame_clock.h"

namespace App {

struct Arguments;

// None in a window or with another process's server: there the real time counts.
std::optional<FrameClock> ChooseClock(const Arguments& arguments);

// With --seed, takes from chance and from the machine what would make two runs differ. After the clock was chosen.
void MakeRepeatable(const Arguments& arguments);

}  // namespace App
