#include "content/screens/start/hearth_view.h"

#include "engine/render/cameras/camera.h"
#include "engine/scene/game_object.h"

namespace Game {

void AddHearthView(Engine::GameObject& root, HearthShot) {
  Engine::GameObject& eye = root.AddChild("SplashCamera");
  eye.Tag = "MainCamera";
  eye.Add<Engine::Camera>();
}

}  // namespace Game
