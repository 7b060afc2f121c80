#pragma once

#include <string>
#include <vector>

namespace App {

// What a player would find wrong with the screen as it stands, a sentence each: a key in place of a text, a text that
// is cut short or leaves its box, a picture that hasn't come, a button that is silent or doesn't give under the finger.
std::vector<std::string> FlawsOfScreen();

}  // namespace App
