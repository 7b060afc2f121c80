/*
 * Makes four methods of the quality manager callable as commands with described arguments. Each
 * command looks the manager up when it runs, so the list can be registered before one exists.
 */
#include "engine/reflect/commands.h"
#include "engine/reflect/type_of.h"
#include "game/presentation/quality/quality_manager.h"

namespace Game {

template <auto Method, class... Arguments>
static void OnQualityManager(Arguments... arguments) {
  // Without a manager the command does nothing.
  if (QualityManager* quality = FindQuality()) (quality->*Method)(arguments...);
}

static std::span<const Engine::Command> QualityCommands() {
  // Static, because the returned span only points at the array, which must outlive the call.
  static const Engine::Command commands[] = {
      Engine::CommandFor<&OnQualityManager<&QualityManager::SetQuality, QualityLevel>>(
          "SetQuality", "Set Quality Setting", {{"level", &Engine::SuggestMembers<QualityLevel>}}),
      Engine::CommandFor<&OnQualityManager<&QualityManager::SetDPI, float>>(
          "SetDPI", "Set DPI Scaling on the Quality Setting; default = 1", {{"dpi"}}),
      Engine::CommandFor<&OnQualityManager<&QualityManager::SetTextureQuality, int>>(
          "SetTextureQuality",
          "Set Texture Quality on the Quality Setting ex: 0 = full res; 1 = half res; 2 = quarter res etc",
          {{"limit"}}),
      Engine::CommandFor<&OnQualityManager<&QualityManager::GetSpecs>>("GetSpecs", "Get specs from device")};
  return commands;
}

static const Engine::CommandList qualityCommandList(&QualityCommands);

}  // namespace Game
