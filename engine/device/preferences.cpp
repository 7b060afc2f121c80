#include "engine/device/preferences.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/json/json.h"

namespace Engine {

static constexpr std::string_view fileName = "preferences.json";

static Json Load() {
  if (!DataFiles().Exists(fileName)) return Json::object();
  try {
    Json values = ParseJson(DataFiles().Read(fileName));
    if (values.is_object()) return values;
    throw JsonError("it is no JSON object");
  } catch (const JsonError& error) {
    DataFiles().Copy(fileName, "preferences.broken.json");  // the next Save replaces it
    Log::Error("{0} is broken and was set aside: {1}", fileName, error.what());
    return Json::object();
  }
}

struct PreferenceValues {
  Json json = Load();
};
static GameStatic<PreferenceValues> values;

bool Preferences::Has(std::string_view key) {
  return values->json.contains(key);
}

std::string Preferences::Text(std::string_view key, std::string_view otherwise) {
  const auto found = values->json.find(key);
  return found != values->json.end() && found->is_string() ? found->get<std::string>() : std::string(otherwise);
}

int32_t Preferences::Integer(std::string_view key, int32_t otherwise) {
  const auto found = values->json.find(key);
  return found != values->json.end() && found->is_number() ? ToInteger(found->get<double>()) : otherwise;
}

void Preferences::SetText(std::string_view key, std::string_view value) {
  values->json[std::string(key)] = value;
}
void Preferences::SetInteger(std::string_view key, int32_t value) {
  values->json[std::string(key)] = value;
}
void Preferences::Delete(std::string_view key) {
  values->json.erase(std::string(key));
}

void Preferences::Save() {
  try {
    DataFiles().Write(fileName, PrintJsonIndented(values->json));
  } catch (const std::system_error& error) {
    Log::Error("The preferences can't be saved: {0}", error.what());
  }
}

}  // namespace Engine
