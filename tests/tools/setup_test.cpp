/*
 * Checks that tools/setup ends with a program built from the latest header, even if that header
 * was edited during the first compilation. A small project is written to the data folder, set up
 * there and run, and its exit status tells which header went into it.
 */
#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/files.h"

namespace {

using std::filesystem::path;

// A program that ends with the VALUE of its header. While it is compiled for the first time, the header is edited.
constexpr std::pair<const char*, const char*> project[] = {
    {"value.h", "#define VALUE 1\n"},
    {"program.cpp", "#include \"value.h\"\nint main() { return VALUE; }\n"},
    {"compile", R"sh(#!/bin/bash
"$@" || exit
cd "$(dirname "$0")"
if grep -q 1 value.h; then
  echo '#define VALUE 2' >value.h
  sleep 0.01
  find build -name '*.o' -exec touch {} +
fi
)sh"},
    {"CMakeLists.txt", R"(cmake_minimum_required(VERSION 3.25)
project(Program LANGUAGES CXX)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_CXX_COMPILER_LAUNCHER bash ${CMAKE_SOURCE_DIR}/compile)
add_executable(program program.cpp)
)"},
    {"CMakePresets.json", R"({"version": 6,
  "configurePresets": [{"name": "any", "generator": "Ninja", "binaryDir": "${sourceDir}/build/any",
                        "cacheVariables": {"CMAKE_CXX_COMPILER": "clang++-19"}}],
  "buildPresets": [{"name": "any", "configurePreset": "any"}]}
)"},
    {"tools/packages.txt", ""},
};

// The launcher compiles VALUE 1, then writes VALUE 2 and touches the objects. They are now newer
// than the header, so time stamps alone would call the stale build current.
TEST(Setup, BuildsAgainWhatWasEditedMeanwhile) {
  // Writing tools/packages.txt also provides the tools folder that the copies below need.
  for (const auto& [name, text] : project) Engine::DataFiles().Write(name, text);
  const path folder = Engine::DataFiles().Folder();
  for (const char* tool : {"tools/setup", "tools/compile_commands"}) std::filesystem::copy(tool, folder / tool);
  const std::string setUp = Engine::Format("{0}/tools/setup any program 2>{0}/output", folder.string());
  ASSERT_EQ(std::system(setUp.c_str()), 0) << Engine::DataFiles().Read("output");
  // system answers a wait status, from which the exit code must be taken. A stale program would
  // give 1.
  EXPECT_EQ(WEXITSTATUS(std::system((folder / "build/any/program").c_str())), 2);
}

}  // namespace
