/*
 * Shows one problem of the saved game at a time, in a fixed order, and hides itself when none is
 * left. ShowNext picks the problem from the state of the save, and Confirm settles it and calls
 * ShowNext again. A change reported by the disk leads to ShowNext too.
 */
#include "game/screens/start/saved_game_popup.h"

#include "engine/device/files.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/rich_text.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/player_save.h"

namespace Game {

void SavedGamePopup::OnStarted() {
  ConfirmButton->Clicked.Subscribe<&SavedGamePopup::Confirm>(*this);
  Profile().Save.Disk.Changed.Subscribe<&SavedGamePopup::ShowNext>(*this);
  ShowNext();
}

void SavedGamePopup::ShowNext() {
  const PlayerSave& save = Profile().Save;
  const std::filesystem::path& folder = Engine::DataFiles().Folder();
  const auto show = [this](const char* titleKey, const char* textKey, const std::filesystem::path& place) {
    TitleTxt->SetText(LocalizationManager::Localize(titleKey));
    DescriptionTxt->SetText(LocalizationManager::LocalizeWithVar(textKey, Engine::RichText::Literal(place.string())));
    Object().SetActive(true);
  };
  if (!save.DamagedFile.empty()) return show("UI_Title_DamagedSave", "UI_Txt_DamagedSave", folder / save.DamagedFile);
  if (save.IsOfAnotherAccount()) return show("UI_Title_AnotherAccount", "UI_Txt_AnotherAccount", folder);
  if (!save.Disk.TakesSaves() && save.Disk.IsUntold()) return show("UI_Title_CantSave", "UI_Txt_CantSave", folder);
  Object().SetActive(false);
}

void SavedGamePopup::Confirm() {
  PlayerSave& save = Profile().Save;
  // These tests must keep the order of ShowNext, or a tap would settle another problem than the
  // one on show. With a damaged file and another account, the first tap clears the file name and
  // the second takes over.
  if (!save.DamagedFile.empty()) {
    save.DamagedFile.clear();
  } else if (save.IsOfAnotherAccount()) {
    save.TakeOver();
  } else {
    save.Disk.MarkAsTold();
  }
  ShowNext();
}

}  // namespace Game
