/*
 * Keeps the name and texts of the one current language and loads them from text assets. The
 * constructor of the shared state tries the language of the device, then the first file listed.
 * After that SetCurrent replaces the state through Use, and Find reads from it.
 */
#include "game/core/localization/languages.h"

#include <map>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/device/device_facts.h"
#include "engine/json/json.h"

namespace Game {

using Texts = std::map<std::string, std::string, std::less<>>;

struct CurrentLanguage {
  std::string name;
  Texts texts;

  CurrentLanguage() {
    if (Use(Engine::ToUpper(Engine::DeviceFacts::Get().Language))) return;
    const std::vector<std::string> enabled = Languages::Enabled();
    // Without any text files, name and texts stay empty and lookups find nothing.
    if (!enabled.empty()) Use(enabled.front());
  }

  bool Use(std::string_view language) {
    const std::string address = Engine::Format("texts/{0}", language);
    const std::optional<std::string> file = Engine::Assets::Text(address);
    // Nothing has been touched yet, so the language before stays in force.
    if (!file) return false;
    // A file that exists but isn't a flat object of texts throws, with its address added to the
    // message. The name is set after the texts have loaded, so a failure leaves both as they were.
    try {
      texts = Engine::ParseJson(*file).get<Texts>();
    } catch (const std::exception& error) {
      throw Engine::JsonError(Engine::Format("{0}: {1}", address, error.what()));
    }
    name = language;
    return true;
  }
};
static Engine::GameStatic<CurrentLanguage> current;

std::vector<std::string> Languages::Enabled() {
  std::vector<std::string> names;
  for (Engine::TextAsset& file : Engine::Assets::All("texts")) names.push_back(std::move(file.Name));
  return names;
}

std::string Languages::Current() {
  return current->name;
}

bool Languages::SetCurrent(std::string_view language) {
  // "FR-CA" is tried whole, then as "FR". Without a hyphen, find gives npos and substr the whole
  // text, so the second try repeats the first.
  return current->Use(language) || current->Use(language.substr(0, language.find('-')));
}

const std::string* Languages::Find(std::string_view key) {
  // The pointer leads into the current texts; don't keep it across a change of language.
  return Engine::ValueOrNone(current->texts, key);
}

}  // namespace Game
