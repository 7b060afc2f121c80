/*
 * Asks the player whether somebody may join the party, and announces who has joined or left. The
 * popup hands its answer to the callback that came with its parameter, while the notification runs
 * by itself from UpdateLayout to its own destruction.
 */
#include "game/screens/results/battle_join.h"

#include "engine/scene/game_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/ui/look/image_util.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {

void BattleJoinPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush({});
  const auto* request = param.As<BattleJoinPushParam>();
  // Stored before the player is checked, so an answer still gets through when there is nobody to
  // show.
  callback_ = request ? request->Callback : nullptr;
  if (!request || !request->Player) return;
  body->SetText(LocalizationManager::LocalizeWithVar("UI_Txt_PromptFormParty", request->Player->Name()));
  ImageUtil::Show(avatar, request->Player->Image().stringValue);
}

void BattleJoinPopup::OnAccept() {
  if (!callback_) return;
  // The callback is emptied before it is called, so it gets one answer at most. A second tap
  // returns above and can't pop another menu.
  std::exchange(callback_, nullptr)(true);
  Menus().Pop();
}

void BattleJoinPopup::OnDeline() {
  if (callback_) std::exchange(callback_, nullptr)(false);
  Menus().Pop();
}

static constexpr float beyondTheEdge = 362;

void BattleJoinNotification::UpdateLayout(const FakePlayerData& data, bool joined) {
  const char* key = joined ? "UI_Txt_JoinedPartyText" : "UI_Txt_leftPartyText";
  text->SetText(LocalizationManager::LocalizeWithVar(key, data.Name()));
  ImageUtil::Show(avatar, data.Image().stringValue);

  // A repeated call starts the slide afresh instead of competing with the one under way.
  Engine::Tweens::Kill(*rect);
  rect->SetAnchoredPosition({beyondTheEdge, rect->AnchoredPosition().y});
  Engine::UiTweens::MoveX(*rect, 0,
                          {.Seconds = 0.2f, .Ease = Engine::Ease::Linear, .OnComplete = [this] { SlideOut(); }});
}

// With the default delay the notification is gone about 2.5 seconds after UpdateLayout: 0.2 in, 2
// at rest and 0.3 out.
void BattleJoinNotification::SlideOut() {
  Engine::UiTweens::MoveX(
      *rect, beyondTheEdge,
      {.Seconds = 0.3f, .Delay = delayBeforeKill, .Ease = Engine::Ease::Linear, .OnComplete = [this] {
         Engine::Destroy(Object());
       }});
}

}  // namespace Game
