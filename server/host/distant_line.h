#pragma once

#include "engine/online/line/line.h"

namespace Server {

// Makes a line as slow as one to a server that is far away: there and back, a message needs those seconds of the
// frames' time, and by chance up to a third more. Runs on the same seed stay the same.
std::unique_ptr<Engine::ILine> MakeDistant(std::unique_ptr<Engine::ILine> line, double seconds);

}  // namespace Server
