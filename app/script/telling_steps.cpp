/*
 * Steps with which a script reports what it finds. Most write to output_ and flush it at once, so
 * that a reader sees each line while the script still runs; flaws go to the log as errors instead,
 * and a picture goes to a file.
 */
#include <ostream>

#include "app/script/facts.h"
#include "app/script/fumbling/holdings.h"
#include "app/script/proofreader.h"
#include "app/script/script.h"
#include "app/script/targets.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/allocator.h"
#include "engine/device/new_file.h"
#include "engine/device/process_memory.h"
#include "engine/gpu/display.h"

namespace App {

void Script::TellHoldings() const {
  output_ << "# He owns " << Holdings::Count().ToText() << std::endl;
}

void Script::List(Words) {
  output_ << Targets::List() << std::flush;
}

void Script::ListFacts(Words words) {
  for (const auto& [name, value] : PresentFacts()) {
    if (words.empty() || name.starts_with(words[0])) output_ << name << " = " << value << std::endl;
  }
}

void Script::TellSaves(Words) {
  saveListener_ = std::make_shared<Engine::Referable>();
  Engine::Log::Written().Subscribe(*saveListener_, [this](Engine::LogLevel, const std::string& line) {
    // The line must be exactly this one; a longer one that contains it tells nothing.
    if (line == "SaveToStorage") TellHoldings();
  });
}

void Script::TellMemory(Words) {
  output_ << Engine::AllocatedBytes() << " bytes are in use; the process has held "
          << Engine::ProcessMemory::Now().PeakWorkingSet << " at most" << std::endl;
}

void Script::Proofread(Words) {
  constexpr int longestWait = 30;  // seconds: pictures may still be on their way
  // The game runs on a second at a time and goes no further once the screen is without flaws.
  // Those left after 30 rounds are looked up afresh below and logged.
  for (int second = 0; second < longestWait && !FlawsOfScreen().empty(); ++second) hand_.Pass(1);
  for (const auto& flaws : {FlawsOfScreen(), FlawsOfMarkers(hand_)}) {
    for (const std::string& flaw : flaws) Engine::Log::Write(Engine::LogLevel::Error, flaw);
  }
}

void Script::Say(Words words) {
  output_ << Engine::Join(words, " ") << std::endl;
}

void Script::Picture(Words words) {
  Engine::NewFile file(std::filesystem::absolute(words[0]));
  file.Write(Engine::EncodePng(Engine::Display::TakePicture()));
  file.Finish();
}

}  // namespace App
