/*
 * Checks the facts read about a device and the identifier kept for it. Read takes a root folder,
 * so the tests build small copies of the system's files below the data folder and state what must
 * come out of them. Get uses the real device instead and stores the identifier through the
 * preferences, which is why the first test ends the game between its steps.
 */
#include "engine/device/device_facts.h"

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "engine/scene/frame_loop.h"

namespace Engine {
namespace {

TEST(DeviceFacts, KeepTheIdentifierForGood) {
  const std::string identifier = DeviceFacts::Get().UniqueIdentifier;
  EXPECT_EQ(identifier.size(), 36u);
  EXPECT_GT(DeviceFacts::Get().SystemMemory, 0);
  // After the end of the game the identifier must come from the stored files, not from memory.
  EndGame();
  EXPECT_EQ(DeviceFacts::Get().UniqueIdentifier, identifier);
  EndGame();
  DataFiles().Delete("preferences.json");
  EXPECT_EQ(DeviceFacts::Get().UniqueIdentifier, identifier) << "there is a second copy";
  EndGame();
  // With both copies gone nothing is left to restore from, so a new identifier is made.
  for (const char* copy : {"preferences.json", "preferences.json.bak"}) DataFiles().Delete(copy);
  EXPECT_NE(DeviceFacts::Get().UniqueIdentifier, identifier);
}

TEST(DeviceFacts, OfADesktop) {
  const Files system(DataFiles().Folder() / "desktop");
  system.Write("sys/class/dmi/id/product_name", "Desk 9000\n");
  system.Write("proc/sys/kernel/hostname", "atelier\n");
  system.Write("etc/os-release", "PRETTY_NAME=\"Some System 12\"\nNAME=\"Some System\"\nVERSION_ID=12\n");
  system.Write("proc/meminfo", "MemTotal:       16318480 kB\nMemFree:        1 kB\n");
  system.Write("proc/cpuinfo",
               "processor\t: 0\nmodel name\t: Quick One\ncpu MHz\t\t: 800.1\n\n"
               "processor\t: 1\nmodel name\t: Quick One\ncpu MHz\t\t: 2596.6\n");
  // This vendor is no number, so the first card is passed over and the second one describes the
  // graphics.
  system.Write("sys/class/drm/card0/device/vendor", "unknown\n");  // a driver may say anything
  system.Write("sys/class/drm/card0/device/device", "0xffffffff\n");
  system.Write("sys/class/drm/card1/device/vendor", "0x1abc\n");
  system.Write("sys/class/drm/card1/device/device", "0x0042\n");
  system.Write("sys/class/drm/card1/device/mem_info_vram_total", "8573157376\n");
  // Devices are indented below their maker, and 0042 occurs under both. The search must begin at
  // 1abc, or it would find Wrong.
  system.Write("usr/share/misc/pci.ids",
               "1abb  Other Maker\n\t0042  Wrong\n1abc  Maker\n\t0041  Old\n\t0042  Painter 4\n");

  const DeviceFacts facts = DeviceFacts::Read(system.Folder());
  EXPECT_EQ(facts.Model, "Desk 9000");
  EXPECT_EQ(facts.Name, "atelier");
  EXPECT_EQ(facts.OperatingSystem, "Some System");
  EXPECT_EQ(facts.OperatingSystemVersion, "12");
  // The file counts in kB: 16318480 / 1024 is a little over 15936, and the rest is dropped.
  EXPECT_EQ(facts.SystemMemory, 15936);
  EXPECT_EQ(facts.ProcessorType, "Quick One");
  EXPECT_EQ(facts.ProcessorCount, 2);
  // The fastest processor counts, and 2596.6 is rounded to 2597.
  EXPECT_EQ(facts.ProcessorFrequency, 2597);
  EXPECT_EQ(facts.GraphicsName, "Painter 4");
  // The card's memory is given in bytes: 8573157376 / 1048576 = 8176.
  EXPECT_EQ(facts.GraphicsMemory, 8176);
  EXPECT_EQ(facts.GraphicsVendorIdentifier, 0x1abc);
  EXPECT_EQ(facts.GraphicsIdentifier, 0x42);
}

TEST(DeviceFacts, OfABoardWithUnequalProcessors) {
  const Files system(DataFiles().Folder() / "board");
  // The length of 8 keeps the zero byte at the end, which must not become part of the model's
  // name.
  system.Write("sys/firmware/devicetree/base/model", std::string("Board 4\0", 8));
  system.Write("proc/cpuinfo", "processor\t: 0\nprocessor\t: 1\nHardware\t: Chip 7\n");
  system.Write("sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq", "1800000\n");
  system.Write("sys/devices/system/cpu/cpu1/cpufreq/cpuinfo_max_freq", "2361600\n");

  const DeviceFacts facts = DeviceFacts::Read(system.Folder());
  EXPECT_EQ(facts.Model, "Board 4");
  EXPECT_EQ(facts.ProcessorType, "Chip 7");
  // These files count in kHz. The faster processor has 2361600, which is 2361.6 MHz and rounds to
  // 2362.
  EXPECT_EQ(facts.ProcessorFrequency, 2362);
  EXPECT_EQ(facts.GraphicsName, "");
}

TEST(DeviceFacts, KnowTheLanguage) {
  // The language is what stands before the country and the encoding. C names no language, so
  // English takes its place.
  const std::pair<const char*, const char*> cases[] = {{"fr_CA.UTF-8", "fr"}, {"de", "de"}, {"C.UTF-8", "en"}};
  for (const auto& [setting, language] : cases) {
    setenv("LC_ALL", setting, true);
    EXPECT_EQ(DeviceFacts::Read("/").Language, language) << setting;
  }
  // The setting belongs to the whole process and would reach the tests that follow.
  unsetenv("LC_ALL");
}

}  // namespace
}  // namespace Engine
