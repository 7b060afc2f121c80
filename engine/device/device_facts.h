#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

namespace Engine {

// What the game knows of the device it runs on. A fact that the system keeps to itself is empty or 0.
struct DeviceFacts {
  std::string UniqueIdentifier;  // made once and kept in the preferences
  std::string Model;
  std::string Name;  // that its owner gave it
  std::string Platform;
  std::string OperatingSystem;
  std::string OperatingSystemVersion;
  std::string Language;  // two letters, as in "fr"

  int32_t SystemMemory = 0;  // megabytes
  std::string ProcessorType;
  int32_t ProcessorCount = 0;
  int32_t ProcessorFrequency = 0;  // megahertz, of the fastest one

  std::string GraphicsName;
  std::string GraphicsVersion;      // known once something draws
  std::string GraphicsInterface;    // known once something draws
  int32_t GraphicsShaderLevel = 0;  // known once something draws
  int32_t GraphicsMemory = 0;       // megabytes
  int32_t GraphicsIdentifier = 0;
  int32_t GraphicsVendorIdentifier = 0;

  static const DeviceFacts& Get();
  static void Replace(DeviceFacts facts);

  // From the system's files below a root, which is "/" but for tests. Without the unique identifier.
  static DeviceFacts Read(const std::filesystem::path& root);
};

}  // namespace Engine
