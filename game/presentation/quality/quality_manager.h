#pragma once

#include <string>
#include <string_view>

#include "engine/base/enumeration.h"
#include "engine/base/subscriptions.h"
#include "engine/json/json.h"
#include "engine/scene/component.h"

namespace Game {

GAME_ENUM(QualityLevel, VERY_LOW, LOW, MEDIUM, HIGH, VERY_HIGH, ULTRA)

// Chooses how much the picture may cost on this device, by the shipped tables and the backend's configuration, and
// sets the renderer to it.
class QualityManager : public Engine::Component {
 public:
  Engine::Event<QualityLevel> OnQualityChanged;
  int defaultQuality = 2;  // of a device that no profile names

  QualityLevel Quality() const { return quality_; }
  void SetQuality(QualityLevel level);
  void SetDPI(float dpi);             // the factor of the world's resolution
  void SetTextureQuality(int limit);  // 0 is full size, 1 half, 2 a quarter

  void ChooseForDevice();  // at creation, when something draws
  static QualityLevel QualityForHardware(int memoryMegabytes, int processorMegahertz);
  // The token is the default level, or else device profiles: levels by the names of graphics devices.
  void FetchQualityData(const Engine::Json& qualityConfigs, bool isDefaultQuality);
  QualityLevel GetQualityByGPUName(std::string_view gpuName) const;
  static int ComputeStrings(std::string_view s, std::string_view t);  // the edit distance, whatever the case
  void GetSpecs() const;                                              // into the log

 private:
  void OnCreated() override;
  void OnStarted() override;

  QualityLevel LevelOrDefault(int level) const;

  QualityLevel quality_ = QualityLevel::MEDIUM;
  std::string gpuName_;
};

QualityManager* FindQuality();
QualityManager& Quality();

// Holds the DetailGroup beside it at its finest level, or on weak devices at the second.
class LODByQuality : public Engine::Component {
 public:
  void OnQualityChanged(QualityLevel level);
  void ForceLODLevel(int index);

 private:
  void OnEnabled() override;
  void OnDisabled() override { listeners_.End(); }

  Engine::Subscriptions listeners_;
};

}  // namespace Game
