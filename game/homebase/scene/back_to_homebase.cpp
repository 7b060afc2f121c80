/*
 * The graph task and the button make the same call to the profile's routes, as a success and with
 * the level loaded; the task also reports to its graph that it has ended well.
 */
#include "game/homebase/scene/back_to_homebase.h"

#include "engine/reflect/description.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static const Engine::Described<BackToHomebase> backToHomebaseClass("Game.BackToHomebase");

void BackToHomebase::Describe(Engine::ClassDescription<BackToHomebase>& about) {
  about.Base<Engine::ActionTask>();
}

void BackToHomebase::OnExecute() {
  Profile().Routes.BackToHome(/*success=*/true, /*loadLevel=*/true);
  EndAction(true);
}

void ButtonBackToHomebase::OnClick() {
  Profile().Routes.BackToHome(/*success=*/true, /*loadLevel=*/true);
}

}  // namespace Game
