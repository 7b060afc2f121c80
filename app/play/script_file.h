#pragma once

#include <string>

namespace App {

class GameDriver;

// Plays the lines of a file, or with "-" those of the standard input as they come. Throws std::runtime_error with the
// number of the line that failed, also when the game was ended in the middle of one.
void PlayScriptFile(const std::string& path, GameDriver& driver);

}  // namespace App
