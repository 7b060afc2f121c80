/*
 * Turns analytics, attribution, engine events and crash reports into lines of JSON and appends
 * them to one local file. The public methods all end in WriteReport, which has ReportLine make the
 * text and moves a full file aside before it writes. Analytics events count only after
 * Analytics::Start has stored its settings; the other services need no such start.
 */
#include "engine/online/services/reports.h"

#include <fstream>
#include <optional>

#include "engine/base/date.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/device/digest.h"
#include "engine/device/files.h"
#include "engine/device/private_file.h"

namespace Engine {

static constexpr size_t longestReport = 16 * 1024;

static GameStatic<std::optional<Analytics::Settings>> analyticsSettings;

static std::string ReportLine(std::string_view service, std::string_view name, const Json& details) {
  Json report{{"time", ToText(DeviceClock::Utc())}, {"service", service}, {"name", name}, {"details", details}};
  const std::string line = PrintJson(report);
  if (line.size() <= longestReport) return line + "\n";
  // Time, service and name are kept, so an oversized report still leaves a trace.
  report["details"] = "too long";
  return PrintJson(report) + "\n";
}

static void WriteReport(std::string_view service, std::string_view name, const Json& details) {
  const std::string line = ReportLine(service, name, details);
  const std::filesystem::path path = DataFiles().Folder() / reportFile;
  std::error_code error;
  std::filesystem::create_directories(path.parent_path(), error);
  const uintmax_t size = std::filesystem::file_size(path, error);
  // Without a file the size fails and nothing is moved. A file of 1,048,000 bytes and a line of
  // 600 pass the limit of 1,048,576, so that line begins a new file.
  if (!error && size + line.size() > largestReportFile) std::filesystem::rename(path, path.string() + ".1", error);
  // After the rename, which leaves no file at this path, and before the line is written.
  MakePrivate(path);
  if (!(std::ofstream(path, std::ios::app) << line << std::flush)) Log::Warning("{0} can't be written.", reportFile);
}

void Analytics::Start(Settings settings) {
  // Names the two settings to write, so the key and the endpoints stay out of the file.
  WriteReport("analytics", "start", {{"clientVersion", settings.ClientVersion}, {"userId", settings.UserId}});
  *analyticsSettings = std::move(settings);
}

const std::string& Analytics::ClientVersion() {
  // Lives on after the call, because a reference to it is returned before Start.
  static const std::string none;
  return *analyticsSettings ? (*analyticsSettings)->ClientVersion : none;
}

void Analytics::RecordEvent(std::string_view name, const Json& parameters) {
  if (*analyticsSettings) WriteReport("analytics", name, parameters);
}

void Analytics::RecordTransaction(const Transaction& transaction) {
  // Goes through RecordEvent and so is also dropped before Start.
  RecordEvent("transaction", {{"transactionName", transaction.Name},
                              {"transactionType", transaction.Type},
                              {"productsReceived", transaction.ProductsReceived},
                              {"productsSpent", transaction.ProductsSpent},
                              {"parameters", transaction.Parameters}});
}

void Attribution::Start(std::string_view /*developerKey*/, std::string_view userId) {
  // Just the first 16 characters of the digest are written.
  WriteReport("attribution", "start", {{"user", Sha256Text(userId).substr(0, 16)}});
}

void EngineAnalytics::CustomEvent(std::string_view name, const Json& parameters) {
  WriteReport("engine", name, parameters);
}

void CrashReporter::ReportNonFatal(std::string_view text) {
  WriteReport("crashes", "nonFatal", text);
}

}  // namespace Engine
