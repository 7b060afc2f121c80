/*
 * Keeps the preferences as one JSON object in memory, filled from preferences.json when
 * PreferenceValues is constructed. The getters and setters touch only that object. Save passes a
 * copy of it to a worker, so changes made afterwards wait for the next Save.
 */
#include "engine/device/preferences.h"

#include <algorithm>

#include "engine/async/worker.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/device/safe_document.h"

namespace Engine {

namespace {

struct PreferenceValues {
  PreferenceValues() {
    try {
      file.Read([this](const Json& stored) {
        json = stored;
        // A value of another kind, such as a list or null, makes the answer false, and
        // SafeDocument then tries its other copy. Each call replaces json as a whole, so nothing
        // of a worse copy is mixed in.
        return std::ranges::all_of(stored, [](const Json& value) { return value.is_string() || value.is_number(); });
      });
    } catch (const std::system_error& error) {
      Log::Error("The preferences stay as they are, nothing of this run will be saved: {0}", error.what());
      mustKeepFile = true;
    }
  }

  SafeDocument file{DataFiles(), "preferences.json"};
  Json json = Json::object();
  bool mustKeepFile = false;  // it could be neither read nor copied
};

}  // namespace

static GameStatic<PreferenceValues> values;

bool Preferences::Has(std::string_view key) {
  const auto found = values->json.find(key);
  return found != values->json.end() && !found->is_null();
}

std::string Preferences::Text(std::string_view key, std::string_view otherwise) {
  const auto found = values->json.find(key);
  return found != values->json.end() && found->is_string() ? found->get<std::string>() : std::string(otherwise);
}

int32_t Preferences::Integer(std::string_view key, int32_t otherwise) {
  const auto found = values->json.find(key);
  // Goes through double, which holds each int32_t exactly and also takes a number that was stored
  // with a fraction.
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

// The parameters are values, not references, because the write may still be under way after Save
// has returned.
static Task<> StoreValues(SafeDocument file, Json json) {
  try {
    co_await WorkInTurn::Run([=] { file.Write(json); });
  } catch (const std::system_error& error) {
    Log::Error("The preferences can't be saved: {0}", error.what());
  }
}

void Preferences::Save() {
  // Writing now would replace a file whose content was never seen.
  if (values->mustKeepFile) return;
  (void)StoreValues(values->file, values->json);
}

}  // namespace Engine
