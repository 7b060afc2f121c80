/*
 * Gathers what Linux tells of the machine in small text files, and the language from the
 * environment. Read fills a fresh DeviceFacts through helpers that give an empty text or 0 where a
 * file or key is missing, so one absent fact doesn't stop the others. KnownFacts holds the result
 * for the program and adds the identifier, which is kept in the preferences. Get and Replace work
 * on that held copy.
 */
#include "engine/device/device_facts.h"

#include <charconv>
#include <cstdlib>
#include <fstream>
#include <random>

#include "engine/base/game_static.h"
#include "engine/base/guid.h"
#include "engine/base/text.h"
#include "engine/device/preferences.h"

namespace Engine {

namespace fs = std::filesystem;

static std::string FirstLine(const fs::path& file) {
  std::string line;
  std::getline(std::ifstream(file), line);
  // Texts of the device tree end with a zero character, so the line is cut there. A missing file
  // leaves it empty.
  return std::string(Trim(line.substr(0, line.find('\0'))));
}

// The values of all lines of a key, as in `MemTotal:  16318480 kB` or `NAME="Debian"`.
static std::vector<std::string> Values(const fs::path& file, std::string_view key, char separator) {
  std::vector<std::string> values;
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    const size_t end = line.find(separator);
    // The whole key must match after trimming, so "model" doesn't find the line of "model name".
    if (end == line.npos || Trim(std::string_view(line).substr(0, end)) != key) continue;
    values.push_back(Replace(std::string(Trim(line.substr(end + 1))), "\"", ""));
  }
  return values;
}
static std::string FactAfter(const fs::path& file, std::string_view key, char separator) {
  const std::vector<std::string> values = Values(file, key, separator);
  return values.empty() ? "" : values.front();
}

static void ReadProcessors(const fs::path& root, DeviceFacts& facts) {
  const fs::path list = root / "proc/cpuinfo";
  facts.ProcessorType = FactAfter(list, "model name", ':');
  if (facts.ProcessorType.empty()) facts.ProcessorType = FactAfter(list, "Hardware", ':');
  // The list has one "processor" line for each logical processor, so their number is the count.
  facts.ProcessorCount = static_cast<int32_t>(Values(list, "processor", ':').size());

  double fastest = 0;
  for (const std::string& now : Values(list, "cpu MHz", ':')) {
    fastest = std::max(fastest, Parse<double>(now).value_or(0));
  }
  for (int32_t i = 0; i < facts.ProcessorCount; ++i) {
    const std::string most = FirstLine(root / Format("sys/devices/system/cpu/cpu{0}/cpufreq/cpuinfo_max_freq", i));
    // This file counts in kilohertz: 4500000 becomes 4500. The current speeds from above stay in
    // the comparison, for systems without such a file.
    fastest = std::max(fastest, Parse<double>(most).value_or(0) / 1000);
  }
  facts.ProcessorFrequency = RoundToInteger(fastest);
}

// The system's list names a maker in a line "10de  ..." and its devices in the lines "\t2204  ..." below.
static std::string NameOfCard(const fs::path& list, const std::string& vendor, const std::string& device) {
  std::ifstream lines(list);
  bool isVendor = false;
  for (std::string line; std::getline(lines, line);) {
    // A line without a tab starts a new entry and settles whether the device lines below it count.
    // Lines of subsystems begin with two tabs, so they can't match a device.
    if (!line.starts_with('\t')) {
      isVendor = line.starts_with(vendor + " ");
    } else if (isVendor && line.starts_with("\t" + device + " ")) {
      return std::string(Trim(line.substr(device.size() + 1)));
    }
  }
  return "";
}

static std::optional<int32_t> ParseHexadecimal(const std::string& digits) {
  int32_t number = 0;
  const char* end = digits.data() + digits.size();
  const auto [stop, error] = std::from_chars(digits.data(), end, number, 16);
  // The whole text must be a number: "" and "10dg" both give none, and so does one too large for
  // 32 bits.
  return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

static void ReadGraphicsCard(const fs::path& root, DeviceFacts& facts) {
  for (int card = 0; card < 8; ++card) {
    const fs::path folder = root / Format("sys/class/drm/card{0}/device", card);
    const std::string vendor = Replace(FirstLine(folder / "vendor"), "0x", "");
    const std::string device = Replace(FirstLine(folder / "device"), "0x", "");
    const std::optional<int32_t> vendorNumber = ParseHexadecimal(vendor), deviceNumber = ParseHexadecimal(device);
    // The first card with both numbers holds; the others are passed over.
    if (!vendorNumber || !deviceNumber) continue;
    facts.GraphicsVendorIdentifier = *vendorNumber;
    facts.GraphicsIdentifier = *deviceNumber;
    facts.GraphicsName = NameOfCard(root / "usr/share/misc/pci.ids", vendor, device);
    const std::string bytes = FirstLine(folder / "mem_info_vram_total");
    // 8589934592 bytes become 8192 megabytes. Without the file the fact stays 0.
    facts.GraphicsMemory = static_cast<int32_t>(Parse<int64_t>(bytes).value_or(0) / (1024 * 1024));
    return;
  }
}

// From a setting like "fr_CA.UTF-8"; the first one that is set holds.
static std::string ReadLanguage() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    // An empty variable counts as unset, so the next one is asked.
    if (!value || !*value) continue;
    const std::string language(value, std::strcspn(value, "_.@"));
    return language.size() == 2 ? language : "en";  // "C" and "POSIX" speak English
  }
  return "en";
}

DeviceFacts DeviceFacts::Read(const fs::path& root) {
  DeviceFacts facts;
  facts.Model = FirstLine(root / "sys/class/dmi/id/product_name");
  if (facts.Model.empty()) facts.Model = FirstLine(root / "sys/firmware/devicetree/base/model");
  facts.Name = FirstLine(root / "proc/sys/kernel/hostname");
  facts.Platform = "Linux";
  facts.OperatingSystem = FactAfter(root / "etc/os-release", "NAME", '=');
  facts.OperatingSystemVersion = FactAfter(root / "etc/os-release", "VERSION_ID", '=');
  facts.Language = ReadLanguage();
  const std::string memory = FactAfter(root / "proc/meminfo", "MemTotal", ':');
  // The unit is cut off before parsing: "16318480 kB" gives 16318480 / 1024, which is 15936
  // megabytes.
  facts.SystemMemory = static_cast<int32_t>(Parse<int64_t>(memory.substr(0, memory.find(' '))).value_or(0) / 1024);
  ReadProcessors(root, facts);
  ReadGraphicsCard(root, facts);
  return facts;
}

// The player logs in with it: it comes from the system's own source, so that nobody can tell it from other numbers.
static std::string IdentifyDevice() {
  constexpr std::string_view key = "DeviceIdentifier";
  if (Preferences::Text(key).empty()) {
    std::random_device random;
    Guid identifier;
    for (uint8_t& byte : identifier.Bytes) byte = static_cast<uint8_t>(random());
    Preferences::SetText(key, ToText(identifier));
    // Saved at once, so that the identifier doesn't depend on a later save to be there at the next
    // start.
    Preferences::Save();
  }
  return Preferences::Text(key);
}

struct KnownFacts {
  // The member is filled before this body runs. Read leaves the identifier empty, so it has to be
  // set afterwards.
  KnownFacts() { facts.UniqueIdentifier = IdentifyDevice(); }
  DeviceFacts facts = DeviceFacts::Read("/");
};
static GameStatic<KnownFacts> known;

const DeviceFacts& DeviceFacts::Get() {
  return known->facts;
}
void DeviceFacts::Replace(DeviceFacts facts) {
  // This replaces every fact, the unique identifier too: a caller who wants to keep it must copy
  // it over.
  known->facts = std::move(facts);
}

}  // namespace Engine
