#pragma once

#include <string>
#include <string_view>

#include "engine/json/json.h"

// Analytics, attribution and crash reports. Each is a line of JSON in reportFile, in the data folder, and goes nowhere
// else. Parameters are a JSON object. Keys are never written.
namespace Engine {

inline constexpr std::string_view reportFile = "reports.log";
inline constexpr size_t largestReportFile = 1 << 20;  // then it becomes "reports.log.1", in place of the one before

class Analytics {
 public:
  struct Settings {
    std::string EnvironmentKey{};
    std::string CollectEndpoint{};
    std::string EngageEndpoint{};
    std::string ClientVersion{};
    std::string UserId{};
  };
  struct Transaction {
    std::string Name{};
    std::string Type{};
    Json ProductsReceived{};
    Json ProductsSpent{};
    Json Parameters{};
  };

  static void Start(Settings settings);  // what is recorded before is dropped
  static const std::string& ClientVersion();
  static void RecordEvent(std::string_view name, const Json& parameters);
  static void RecordTransaction(const Transaction& transaction);
};

class Attribution {
 public:
  // The user id may be the device's identifier, which is a login: only a digest of it is written.
  static void Start(std::string_view developerKey, std::string_view userId);
};

class EngineAnalytics {
 public:
  static void CustomEvent(std::string_view name, const Json& parameters = Json::object());
};

class CrashReporter {
 public:
  static void ReportNonFatal(std::string_view text);
};

}  // namespace Engine
