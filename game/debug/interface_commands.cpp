// The commands for menus, language, picture and sound.
#include "engine/base/log.h"
#include "engine/device/device_facts.h"
#include "engine/gpu/gpu.h"
#include "engine/reflect/commands.h"
#include "game/core/localization/languages.h"
#include "game/core/localization/localization_text_component.h"
#include "game/debug/suggestions.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {
namespace {

// Does nothing before the UIManager exists. The menu's name is passed on as typed: the suggestions
// are a help, not a limit, so other names get through as well.
void Debug_OpenMenu(std::string menu) {
  if (UIManager::IsInstantiated()) RedirectionManager::Goto(menu);
}

// This list is kept by hand, so a menu that is renamed must be renamed here too.
Suggestions OpenMenuAutoComplete() {
  return {"EncounterCompletionMenu",
          "LeaderboardMenu",
          "SeasonStartMenu",
          "SeasonProgressMenu",
          "SeasonEndMenu",
          "InboxMenu",
          "TradeMenu",
          "TradeBuyMenu",
          "RepairMenu_Gunsmith",
          "BackpackMenu_HealthPack"};
}

void Debug_ShowDeviceName() {
  // The popup is pushed onto the hub's menus, so the hub must exist first.
  if (!UIManager::IsInstantiated()) return;
  Menus().Push(
      UIManager::GenericPopup,
      GenericPopupData{.title = "Device Name", .dialogText = Engine::DeviceFacts::Get().Model, .buttonLabel = "Close"});
}

void Debug_ToggleWeaponCrafting() {
  UIManager* hub = UIManager::Instance();
  if (!hub) return;
  hub->DebugCraftWeaponIfAvailable = !hub->DebugCraftWeaponIfAvailable;
  // Read after the flip, so the log tells the new state.
  Engine::Log::Information("[Debug Cheats] - Craft weapon is {0}", hub->DebugCraftWeaponIfAvailable);
}

// The language is handed on without a check here; Languages::Enabled only feeds the suggestions.
void Debug_ChangeLanguage(std::string langID) {
  LocalizationTextComponent::ChangeLanguage(langID);
}

void Debug_MuteSound(std::string type, bool mute) {
  // Only the exact text "SFX" passes true. Any other word, "sfx" included, has the same effect as
  // "Music".
  if (SoundManager* sound = SoundManager::Instance()) sound->MuteSound(type == "SFX", mute);
}

std::span<const Engine::Command> InterfaceCommands() {
  using Engine::CommandFor;
  // The table is static because the returned span only points into it. It is built on the first
  // call and stays until the program ends. The parameters of each entry stand in the order of the
  // function's arguments, since completion finds their suggestions by place.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_OpenMenu>("OpenMenu", "Open menu (Redirection Goto)", {{"menu", &OpenMenuAutoComplete}}),
      CommandFor<&Debug_ShowDeviceName>("ShowDeviceName", "Show device name"),
      CommandFor<&Debug_ToggleWeaponCrafting>("ToggleWeaponCrafting", "Toggle Weapon crafting"),
      CommandFor<&Debug_ChangeLanguage>("ChangeLanguage", "Change Language", {{"langID", &Languages::Enabled}}),
      CommandFor<&Engine::Gpu::SetTextureLimit>("SetTextureQuarter", "Set Texture Quarter",
                                                {{"limit", [] { return Suggestions{"0", "1", "2"}; }}}),
      CommandFor<&Debug_MuteSound>("MuteSound", "mute or unmute SFX or Music",
                                   {{"type", [] { return Suggestions{"SFX", "Music"}; }}, {"mute", &BoolAutoComplete}}),
  };
  return commands;
}
// The console takes its commands from the command lists, so this object is what brings the table
// in, though nothing else here uses it. A new command only needs a line in the table.
const Engine::CommandList interfaceCommandList(&InterfaceCommands);

}  // namespace
}  // namespace Game
