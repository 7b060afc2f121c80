#pragma once

#include <string>
#include <vector>

#include "app/script/hand.h"

namespace App {

// What a player would find wrong with the screen as it stands, a sentence each: a key in place of a text, a text that
// is cut short or leaves its box, a picture that hasn't come, a button that is silent or doesn't give under the finger.
std::vector<std::string> FlawsOfScreen();

// Controls in reach that a tap on the tutorial's dot would miss, were it on them. Takes a frame.
std::vector<std::string> FlawsOfMarkers(const Hand& hand);

}  // namespace App
