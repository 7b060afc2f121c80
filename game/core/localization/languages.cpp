#include "game/core/localization/languages.h"

#include <algorithm>
#include <map>

#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/device/device_facts.h"
#include "engine/json/json.h"

namespace Game {

using Texts = std::map<std::string, std::string, std::less<>>;

static Texts ReadTexts(const Engine::TextAsset& file) {
  try {
    return Engine::ParseJson(file.Text).get<Texts>();
  } catch (const std::exception& error) {
    throw Engine::JsonError(Engine::Format("texts/{0}: {1}", file.Name, error.what()));
  }
}

struct LoadedLanguages {
  std::vector<Engine::TextAsset> files = Engine::Assets::All("texts");
  std::string current;
  Texts texts;  // of the current language

  LoadedLanguages() {
    if (!Use(Engine::ToUpper(Engine::DeviceFacts::Get().Language)) && !files.empty()) Use(files.front().Name);
  }

  bool Use(std::string_view language) {
    const auto file = std::ranges::find(files, language, &Engine::TextAsset::Name);
    if (file == files.end()) return false;
    texts = ReadTexts(*file);
    current = language;
    return true;
  }
};
static Engine::GameStatic<LoadedLanguages> languages;

std::vector<std::string> Languages::Enabled() {
  std::vector<std::string> names;
  for (const Engine::TextAsset& file : languages->files) names.push_back(file.Name);
  return names;
}

std::string Languages::Current() {
  return languages->current;
}

bool Languages::SetCurrent(std::string_view language) {
  return languages->Use(language);
}

const std::string* Languages::Find(std::string_view key) {
  const auto text = languages->texts.find(key);
  return text == languages->texts.end() ? nullptr : &text->second;
}

}  // namespace Game
