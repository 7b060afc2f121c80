// What nearly every test needs, parsed once.
#pragma once

#include <gtest/gtest.h>

#include "cmake/precompiled_game.h"
