/*
 * Picks a quality level for the device, sets the renderer to it and tells the listeners. At
 * creation a first estimate comes from memory and processor speed; then the shipped profiles are
 * searched for the name of the graphics device. Configurations that the network manager announces
 * later take the same path through FetchQualityData. SetQuality is where the level is stored and
 * applied, and its event keeps each enabled LODByQuality in step.
 */
#include "game/presentation/quality/quality_manager.h"

#include <numeric>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/device/assets.h"
#include "engine/device/device_facts.h"
#include "engine/device/screen.h"
#include "engine/gpu/gpu.h"
#include "engine/render/drawing/render_quality.h"
#include "engine/render/materials/shader.h"
#include "engine/render/renderers/detail_group.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/services.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"

namespace Game {
namespace {

// The value points into the Json that was searched, so it is good only while that lives. It stays
// null when no name was near enough.
struct NamedProfile {
  std::string name;
  const Engine::Json* value = nullptr;
  int distance;
};

// The first of the nearest, if that is closer than the bound.
NamedProfile ClosestProfile(const Engine::Json& profiles, std::string_view gpuName, int bound) {
  // The bound itself is already too far: with 5, a distance of 4 matches and 5 does not. Profiles
  // that are no object give no match.
  NamedProfile best{.name = {}, .distance = bound};
  if (!profiles.is_object()) return best;
  for (const auto& [name, value] : profiles.items()) {
    const int distance = QualityManager::ComputeStrings(name, gpuName);
    if (distance < best.distance) best = {name, &value, distance};
  }
  return best;
}

// Lets a table write a level as 3 or as "3". Text is taken out directly, since printing it as Json
// would keep the quotes.
std::string TokenText(const Engine::Json& token) {
  return token.is_string() ? token.get<std::string>() : Engine::PrintJson(token);
}

// Null when the table is missing.
Engine::Json GraphicSettings(const std::string& table) {
  return Engine::ParseJson(Engine::Assets::Text("DB/meta_tables/GraphicSettings/" + table).value_or("null"));
}

}  // namespace

QualityManager* FindQuality() {
  return GlobalService<QualityManager>();
}

QualityManager& Quality() {
  return Existing(FindQuality());
}

void QualityManager::OnCreated() {
  if (Engine::Gpu::IsOpen()) ChooseForDevice();
}

void QualityManager::OnStarted() {
  NetManager* net = FindNet();
  // The name is empty when nothing draws, as ChooseForDevice has then not run, or when the device
  // gives none.
  if (!net || gpuName_.empty()) return;
  net->Configuration.OnQualityFetched.Subscribe<&QualityManager::FetchQualityData>(*this);
  Engine::Log::Information("GRAPHICS: Connected to the backend");
}

void QualityManager::ChooseForDevice() {
  const Engine::DeviceFacts& device = Engine::DeviceFacts::Get();
  // This estimate lasts only if the function leaves early below. Otherwise FetchQualityData
  // replaces it, by a matching profile or by the default level. GetSpecs runs in between, so its
  // log shows the estimate.
  SetQuality(QualityForHardware(device.SystemMemory, device.ProcessorFrequency));
  GetSpecs();

  gpuName_ = device.GraphicsName;
  Engine::Json models = GraphicSettings("Model_DB");
  if (models.is_null() || gpuName_.empty()) {
    return Engine::Log::Error("GRAPHICS: Error while initializing graphic settings database");
  }
  FetchQualityData(models["deviceProfiles"], /*isDefaultQuality=*/false);
}

// Speed matters only up to 4096 megabytes: with 4000, 2400 MHz gives HIGH and 2200 gives MEDIUM,
// while 6000 gives HIGH at any speed. From 2000 to 2360 MHz a processor is neither slow nor fast.
// ULTRA is not chosen here.
QualityLevel QualityManager::QualityForHardware(int memoryMegabytes, int processorMegahertz) {
  using enum QualityLevel;
  const bool isSlow = processorMegahertz < 2000, isFast = processorMegahertz > 2360;
  if (memoryMegabytes <= 3072) return isFast ? MEDIUM : isSlow ? VERY_LOW : LOW;
  if (memoryMegabytes <= 3584) return isFast ? MEDIUM : LOW;
  if (memoryMegabytes <= 4096) return isFast ? HIGH : MEDIUM;
  return memoryMegabytes <= 8192 ? HIGH : VERY_HIGH;
}

void QualityManager::FetchQualityData(const Engine::Json& qualityConfigs, bool isDefaultQuality) {
  // Text that is no number counts as 0, and a number without a level becomes the default.
  const auto levelIn = [this](const Engine::Json& token) {
    return LevelOrDefault(Engine::Parse<int>(TokenText(token)).value_or(0));
  };
  if (isDefaultQuality) {
    // Only stored: the current level stays, and the new default counts from the next time that
    // something falls back on it. To affect a set of profiles, it must come before them.
    defaultQuality = static_cast<int>(levelIn(qualityConfigs));
    return;
  }
  if (gpuName_.empty()) return Engine::Log::Error("GRAPHICS: Error getting current's device name");

  Engine::Log::Information("GRAPHICS: Checking for {0} in quality configs", gpuName_);
  const NamedProfile match = ClosestProfile(qualityConfigs, gpuName_, 5);
  if (match.value && !match.value->is_null()) {
    Engine::Log::Information("GRAPHICS: Found close match with {0} and ({1}, {2}) in quality configs", gpuName_,
                             match.distance, match.name);
    return SetQuality(levelIn(*match.value));
  }
  Engine::Log::Information(
      "GRAPHICS: Couldn't find close match with {0} in quality configs, setting default quality settings", gpuName_);
  // No match still changes the level, so an earlier estimate or match does not survive a
  // configuration that lacks this device.
  SetQuality(QualityLevel(defaultQuality));
}

QualityLevel QualityManager::LevelOrDefault(int level) const {
  if (Engine::NamesOf<QualityLevel>().NameOf(level)) return QualityLevel(level);
  Engine::Log::Error("GRAPHICS: There is no quality level {0}", level);
  return QualityLevel(defaultQuality);
}

// Answers without applying anything. It accepts a far looser match than FetchQualityData, up to 19
// edits, and falls back on the current level, not on the default, when there is no match or the
// text cannot be read.
QualityLevel QualityManager::GetQualityByGPUName(std::string_view gpuName) const {
  Engine::Json table = GraphicSettings("GPU_DB");
  const NamedProfile match = ClosestProfile(table["Quality"]["GPU"], gpuName, 20);
  if (gpuName.empty() || !match.value) return quality_;

  const std::string level = JsonTokenExtentions::SafeGetString(*match.value, "QualityLevel", "");
  // The level may be written as its name or as its number; the name is tried first.
  if (const auto named = Engine::ParseEnumeration<QualityLevel>(level)) return *named;
  if (const auto number = Engine::Parse<int>(level)) return LevelOrDefault(*number);
  Engine::Log::Error("GRAPHICS: Error while parsing quality settings, \"{0}\" is no quality level", level);
  return quality_;
}

// Keeps a single row of the usual distance table and rewrites it for each letter of the first
// text. From "ab" to "ac" the row goes from 0 1 2 to 1 0 1 and then to 2 1 1, and its last entry,
// 1, is the answer.
int QualityManager::ComputeStrings(std::string_view s, std::string_view t) {
  const std::u16string from = Engine::ToUtf16(Engine::ToLower(s)), to = Engine::ToUtf16(Engine::ToLower(t));
  std::vector<int> distances(to.size() + 1);  // from the letters so far to each beginning of the other text
  std::iota(distances.begin(), distances.end(), 0);
  for (const char16_t letter : from) {
    // The first entry is the cost of dropping all letters so far, so it grows by one per row. Its
    // old value is the first diagonal.
    int diagonal = distances[0]++;
    for (size_t place = 1; place <= to.size(); ++place) {
      const int replaced = diagonal + (letter != to[place - 1]);
      // Saves the entry of the previous row before the next line overwrites it. It serves there as
      // the cost from above, and as the diagonal of the next place.
      diagonal = distances[place];
      distances[place] = std::min({replaced, diagonal + 1, distances[place - 1] + 1});
    }
  }
  return distances.back();
}

void QualityManager::SetQuality(QualityLevel level) {
  quality_ = LevelOrDefault(static_cast<int>(level));
  const bool isHigh = quality_ >= QualityLevel::HIGH, isMedium = quality_ == QualityLevel::MEDIUM;
  // A fresh object supplies the configured values, since the current one may have been lowered by
  // an earlier call. That lets the higher levels get their samples and shadows back.
  const Engine::RenderQuality configured;
  Engine::RenderQuality& renderer = Engine::RenderQuality::Current();

  Engine::Screen::SetTargetFrameRate(isHigh ? 300 : isMedium ? 60 : 30);
  Engine::Shader::SetGlobalKeyword("HIGH_QUALITY", isHigh);
  Engine::Shader::SetGlobalKeyword("LOW_QUALITY", !isHigh);
  renderer.Samples = isHigh ? configured.Samples : 0;
  renderer.ShadowCascades = isHigh ? configured.ShadowCascades : 0;
  renderer.ShadowDistance = isHigh ? configured.ShadowDistance : isMedium ? 15 : 3;
  renderer.UsePreset(static_cast<int>(quality_));
  Engine::Screen::SetVerticalSync(false);
  // Comes last, so that listeners find the level and the renderer already set. It is raised even
  // when the level is the same as before.
  OnQualityChanged.Raise(quality_);
}

void QualityManager::SetDPI(float dpi) {
  Engine::RenderQuality::Current().ResolutionFactor = dpi;
}

void QualityManager::SetTextureQuality(int limit) {
  Engine::Gpu::SetTextureLimit(limit);
}

void QualityManager::GetSpecs() const {
  const Engine::DeviceFacts& device = Engine::DeviceFacts::Get();
  std::string specs = " Graphics:";
  const auto add = [&specs](const char* label, const auto& value) {
    specs += Engine::Format("\n    {0}: {1}", label, value);
  };
  add("Device Model", device.Model);
  add("Device Name", device.Name);
  add("Device Graphic Name", device.GraphicsName);
  add("Graphics Device Version", device.GraphicsVersion);
  add("Graphics Memory Size", device.GraphicsMemory);
  add("Graphics Shader Level", device.GraphicsShaderLevel);
  add("Processor Type", device.ProcessorType);
  add("Processor Count", device.ProcessorCount);
  add("Processor Frequency", device.ProcessorFrequency);
  add("System Memory Size", device.SystemMemory);
  add("Current Quality", quality_);
  add("Graphics API", device.GraphicsInterface);
  Engine::Log::Write(Engine::LogLevel::Information, specs);
}

void LODByQuality::OnEnabled() {
  QualityManager* quality = FindQuality();
  if (!quality) return;
  // The event tells only of later changes, so the present level is applied by hand right after.
  // OnDisabled ends the subscription, which keeps enabling again from adding a second one.
  quality->OnQualityChanged.Subscribe<&LODByQuality::OnQualityChanged>(*this, listeners_);
  OnQualityChanged(quality->Quality());
}

void LODByQuality::OnQualityChanged(QualityLevel level) {
  ForceLODLevel(level <= QualityLevel::LOW ? 1 : 0);
}

void LODByQuality::ForceLODLevel(int index) {
  if (auto* group = Object().Get<Engine::DetailGroup>()) group->ForcedLevel = index;
}

}  // namespace Game
