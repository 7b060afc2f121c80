#pragma once

#include <string>

namespace Game {

// Labels draw from left to right. Puts each line that has right-to-left letters into the order and the joined forms
// in which it is seen; digits keep their order.
std::string CorrectedForDisplay(const std::string& text);

}  // namespace Game
