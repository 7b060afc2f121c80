/*
 * Splits the version asset once into branch, four numbers and commit, and keeps them in one static
 * object that the accessors of AppVersion read. The numbers are stored as text and parsed only
 * when an int is asked for.
 */
#include "game/network/client/app_version.h"

#include <array>

#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "engine/device/assets.h"

namespace Game {

namespace {

struct VersionParts {
  std::string Branch;
  std::array<std::string, 4> Numbers{"0", "0", "0", "0"};  // major, minor, revision, build
  std::string Commit;

  VersionParts() {
    const std::string asset = Engine::Assets::Text(AppVersion::VERSION_FILE).value_or("");
    const std::vector<std::string_view> halves = Engine::Split(Engine::Trim(asset), '@');
    if (halves.size() > 1) Commit = halves.back();

    const std::vector<std::string_view> parts = Engine::Split(halves.front(), '.');
    // With too few parts the numbers stay "0" and the branch empty, but a commit found above is
    // kept.
    if (parts.size() < Numbers.size()) return;
    // Counts from the end, because the branch may contain points itself: a.b.1.4.2.815 has six
    // parts, so the first two make the branch "a.b." and the numbers start at place 2.
    const size_t firstNumber = parts.size() - Numbers.size();
    for (size_t place = 0; place < firstNumber; ++place) Branch += std::string(parts[place]) + ".";
    for (size_t place = 0; place < Numbers.size(); ++place) Numbers[place] = parts[firstNumber + place];
  }

  // A part that is no number reads as 0 here, while GetVersion and BuildNumber return its text
  // unchanged.
  int Number(size_t place) const { return Engine::Parse<int>(Numbers[place]).value_or(0); }
};

Engine::GameStatic<VersionParts> versionParts;

}  // namespace

std::string AppVersion::GetVersion() {
  return Engine::Join(std::span(versionParts->Numbers).first(3), ".");
}
std::string AppVersion::BuildNumber() {
  return versionParts->Numbers[3];
}
std::string AppVersion::BranchName() {
  return versionParts->Branch;
}
std::string AppVersion::Commit() {
  return versionParts->Commit;
}
int AppVersion::MajorVersion() {
  return versionParts->Number(0);
}
int AppVersion::MinorVersion() {
  return versionParts->Number(1);
}
int AppVersion::Revision() {
  return versionParts->Number(2);
}

}  // namespace Game
