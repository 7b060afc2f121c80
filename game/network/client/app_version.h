#pragma once

#include <string>

namespace Game {

// The version of this build, from the text asset "version": "main.1.4.2.815@commit".
// A text that lacks the four numbers counts as version 0.0.0, build 0.
class AppVersion {
 public:
  static constexpr const char* VERSION_FILE = "version";

  static std::string GetVersion();  // "1.4.2"
  static std::string BuildNumber();
  static std::string BranchName();  // with its point: "main."
  static std::string Commit();
  static int MajorVersion();
  static int MinorVersion();
  static int Revision();
};

}  // namespace Game
