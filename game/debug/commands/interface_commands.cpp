// The commands for menus, language, picture and sound.
#include "engine/assets/catalogue.h"
#include "engine/base/log.h"
#include "engine/device/device_facts.h"
#include "engine/gpu/gpu.h"
#include "engine/reflect/commands.h"
#include "engine/render/drawing/render_quality.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/languages.h"
#include "game/core/localization/localization_text_component.h"
#include "game/debug/commands/suggestions.h"
#include "game/loading/asset_loader.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {
namespace {

// Drives menus, language, render quality, lighting and sound from the console. Handlers that touch
// menus first ask for the hub and do nothing without it; those for sound and lighting go through
// the game's SoundManager, which also leads to the lighting manager. Changing the lighting is the
// one slow path: its data is loaded in a task that goes on after the command has returned. The
// table at the end adds the suggestions offered for arguments.
void Debug_OpenMenu(std::string menu) {
  if (FindHub()) RedirectionManager::Goto(menu);
}

// Only a help for typing: Debug_OpenMenu passes on whatever name it is given without looking here.
Suggestions OpenMenuAutoComplete() {
  return {"EncounterCompletionMenu",
          "LeaderboardMenu",
          "SeasonStartMenu",
          "SeasonProgressMenu",
          "SeasonEndMenu",
          "InboxMenu",
          "TradeMenu",
          "TradeBuyMenu",
          "RepairMenu_Armory",
          "BackpackMenu_HealthPack"};
}

void Debug_ShowDeviceName() {
  // The popup is pushed onto the menus, so a hub must be there first.
  if (!FindHub()) return;
  Menus().Push(
      UIManager::GenericPopup,
      GenericPopupData{.title = "Device Name", .dialogText = Engine::DeviceFacts::Get().Model, .buttonLabel = "Close"});
}

void Debug_ToggleWeaponCrafting() {
  UIManager* hub = FindHub();
  if (!hub) return;
  // The switch is kept in the hub, so without a hub there is nothing to flip.
  hub->DebugCraftWeaponIfAvailable = !hub->DebugCraftWeaponIfAvailable;
  Engine::Log::Information("[Debug Cheats] - Craft weapon is {0}", hub->DebugCraftWeaponIfAvailable);
}

void Debug_ChangeLanguage(std::string langID) {
  LocalizationTextComponent::ChangeLanguage(langID);
}

// By number. With the name of a level, the quality manager's command runs.
void Debug_SetQuality(int level) {
  Engine::RenderQuality::Current().UsePreset(level);
}

// Takes the name by value because the coroutine uses it after its first wait, when a string of the
// caller's could be gone.
Engine::Task<> ChangeLighting(std::string name, float transitionDuration, bool restoreLastLighting) {
  const SoundManager* sound = FindGameSound();
  if (name.empty() || !sound || !sound->LightManager) co_return;
  // Held as a Ref and not as a bare pointer across the wait below, since the scene may change
  // while the data loads.
  const Engine::Ref<LightingManager> manager = sound->LightManager;
  const auto lighting = co_await AssetLoader::GetAsync<LightingData>(name);
  if (!lighting) co_return Engine::Log::Error("LightingData not found for [{0}]", name);
  // Asked again because the manager may have been destroyed during the load.
  if (manager) manager->SetNewLighting(lighting, transitionDuration, restoreLastLighting);
}

void Debug_Lighting(std::string name, float transitionDuration, bool restoreLastLighting) {
  // The command does not wait for the result; a lighting that cannot be found shows up later as an
  // error in the log.
  MoreAsync::FireAndForgetTask(ChangeLighting(std::move(name), transitionDuration, restoreLastLighting));
}

Suggestions LightingAutoComplete() {
  // Lists entries of the same type that ChangeLighting loads, so a name picked here suits the
  // loader.
  return Engine::Catalogue::Addresses<LightingData>();
}

void Debug_MuteSound(std::string type, bool mute) {
  // The comparison is exact: "SFX" means effects, and any other text, "sfx" included, falls to the
  // other choice, music.
  if (SoundManager* sound = FindGameSound()) sound->MuteSound(type == "SFX", mute);
}

std::span<const Engine::Command> InterfaceCommands() {
  using Engine::CommandFor;
  // Two functions are used without a wrapper: the texture limit goes straight to the Gpu, and the
  // languages on offer are those that Languages::Enabled returns.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_OpenMenu>("OpenMenu", "Open menu (Redirection Goto)", {{"menu", &OpenMenuAutoComplete}}),
      CommandFor<&Debug_ShowDeviceName>("ShowDeviceName", "Show device name"),
      CommandFor<&Debug_ToggleWeaponCrafting>("ToggleWeaponCrafting", "Toggle Weapon crafting"),
      CommandFor<&Debug_ChangeLanguage>("ChangeLanguage", "Change Language", {{"langID", &Languages::Enabled}}),
      CommandFor<&Engine::Gpu::SetTextureLimit>("SetTextureQuarter", "Set Texture Quarter",
                                                {{"limit", [] { return Suggestions{"0", "1", "2"}; }}}),
      CommandFor<&Debug_SetQuality>("SetQuality", "", {{"level", [] { return Suggestions{"0", "1", "2", "3", "4"}; }}}),
      CommandFor<&Debug_Lighting>(
          "ChangeLighting", "Change the lighting",
          {{"name", &LightingAutoComplete}, {"transitionDuration"}, {"restoreLastLighting", &BoolAutoComplete}}),
      CommandFor<&Debug_MuteSound>("MuteSound", "mute or unmute SFX or Music",
                                   {{"type", [] { return Suggestions{"SFX", "Music"}; }}, {"mute", &BoolAutoComplete}}),
  };
  return commands;
}
const Engine::CommandList interfaceCommandList(&InterfaceCommands);

}  // namespace
}  // namespace Game
