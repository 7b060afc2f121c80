#include <cmath>
#include <utility>

#include "content/lighting/lighting.h"
#include "engine/assets/catalogue.h"
#include "engine/base/colors.h"
#include "engine/device/screen.h"
#include "engine/gpu/sprite.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/cameras/camera_director.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/graphics/image.h"
#include "game/characters/bosses/boss_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable.h"
#include "game/core/game_layers.h"
#include "game/presentation/cameras/indoor_room.h"
#include "game/presentation/cameras/top_down_camera_component.h"
#include "game/presentation/hits/vignettes.h"
#include "game/presentation/sound/level_sounds.h"

namespace Game::Lighting {

// White, and clear in the middle.
static const Engine::Asset<Engine::Sprite> screenEdge("2d/Effects/Vignette", [] {
  constexpr int size = 96;
  Engine::Picture picture({size, size});
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      const float fromMiddle = glm::length((Engine::Vector2(x, y) + 0.5f) * (2.f / size) - 1.f);
      const auto cover = static_cast<uint8_t>(255 * glm::smoothstep(0.62f, 1.45f, fromMiddle));
      picture.At(x, y) = {cover, cover, cover, cover};
    }
  }
  return std::make_shared<Engine::Sprite>(std::make_shared<Engine::PictureTexture>(std::move(picture)));
});

static Engine::Image& AddVignette(Engine::GameObject& canvas, std::string name, Engine::Color color) {
  auto& image = canvas.AddChild(std::move(name)).Add<Engine::Image>();
  image.Rectangle().Stretch();
  image.Sprite = screenEdge.Get();
  image.Color = color;
  image.TakesRaycasts = false;
  return image;
}

static void AddVignettes(Engine::GameObject& canvas) {
  canvas.Add<Engine::Canvas>().SortingOrder = -10;  // below the HUD
  auto& vignettes = canvas.Add<Vignettes>();
  vignettes.lowVignette = AddVignette(canvas, "LowHealth", Engine::Rgb(0xA00820, 0));
  vignettes.lowCurve = Engine::Curve::Through({{0, 0.6f}, {0.15f, 1}, {0.3f, 0.75f}, {0.42f, 0.9f}, {1, 0.6f}});
  vignettes.hitVignette = AddVignette(canvas, "Hit", Engine::Rgb(0xFF1838, 0));
  vignettes.hitTimer = 0.4f;
  vignettes.hitCurve = Engine::Curve::Through({{0, 0.3f}, {0.15f, 0.5f}, {1, 0}});
}

// Gains run from about 1, a light blow, to 15, a barrel that blows up.
static std::shared_ptr<Engine::NoiseProfile> Tremor(float metres) {
  return std::make_shared<Engine::NoiseProfile>(
      Engine::NoiseProfile{{{.Frequency = 1.3f, .Position = {metres, metres, 0}},
                            {.Frequency = 3.1f, .Position = {metres / 3, metres / 3, 0}}}});
}

// Leans towards where the player runs, and whom he aims at: a rifle reaches farther than the picture. In the arena of a
// boss it steps back until both are seen whole, from the player's feet to the crown. In a room it stands still.
class Foresight final : public Engine::Component {
 public:
  float LeastWidth = 0;  // of the ground that is seen, in heights of the picture: in a tall window it steps back

 private:
  struct Shot {
    Engine::Vector3 Lean{0, 0, 0};
    float Distance = 0;
  };

  void OnCreated() override {
    view_ = Object().Get<Engine::VirtualCamera>();
    straightAhead_ = view_->FollowOffset;
    nearest_ = view_->CameraDistance;
    BossComponent::OnStart().Subscribe(*this, [this](BossComponent& boss) { boss_ = boss; });
  }

  void OnStarted() override { shot_.Distance = UsualDistance(); }

  void OnFrame() override {
    constexpr float leftAfterASecond = 0.08f;
    const float seconds = Engine::Time::Delta();
    const auto* player = view_->Follow ? view_->Follow->Get<CharacterComponent>() : nullptr;
    if (!player || seconds <= 0) return;
    const Engine::Vector3 ahead = TowardsGoal(player->Position(), seconds);
    const IndoorRoom* room = IndoorRoom::Around(player->Position());
    const Shot wanted = room                 ? Of(*room, player->Position())
                        : IsInArena(*player) ? WithBoss(player->Position())
                                             : Shot{TowardsTarget(*player) + ahead, UsualDistance()};
    const bool isAtOnce = room || wasInRoom_;  // the screen is dark while he goes through a door
    wasInRoom_ = room != nullptr;
    const float share = isAtOnce ? 1 : 1 - std::pow(leftAfterASecond, seconds);
    shot_.Lean = glm::mix(shot_.Lean, wanted.Lean, share);
    shot_.Distance = glm::mix(shot_.Distance, wanted.Distance, share);
    view_->FollowOffset = straightAhead_ + shot_.Lean;
    view_->CameraDistance = shot_.Distance;
  }

  float UsualDistance() const {
    const Engine::Vector2 window = Engine::Screen::Size();
    return nearest_ * std::max(LeastWidth * window.y / window.x, 1.f);
  }

  // Its middle lies a little above that of the picture, whose lower edge belongs to the weapons.
  Shot Of(const IndoorRoom& room, Engine::Vector3 feet) const {
    constexpr float largest = 6.6f;
    const Engine::Vector3 middle = room.Object().Transform.Position() - Engine::forward * 0.5f;
    return {middle - feet, UsualDistance() * std::min(room.Reach / largest, 1.f)};
  }

  bool IsInArena(const CharacterComponent& player) const {
    constexpr float reach = 14;
    return boss_ && !boss_->IsDead() && glm::distance(boss_->Position(), player.Position()) < reach;
  }

  // The HUD leaves the picture free between its weapons and the boss's health.
  Shot WithBoss(Engine::Vector3 feet) const {
    constexpr float crownHeight = 5.7f, lowest = -0.5f, highest = 0.7f;  // of half the picture's height
    const Engine::Quaternion gaze = Object().Transform.Rotation();
    const Engine::Vector3 up = gaze * Engine::up, right = gaze * Engine::right;
    const Engine::Vector3 middle = feet + straightAhead_, crown = boss_->Position() + Engine::up * crownHeight;
    const float slope = std::tan(glm::radians(view_->FieldOfView / 2)), above = dot(crown - middle, up);
    const float halfHeight = std::max(UsualDistance() * slope, (above - dot(feet - middle, up)) / (highest - lowest));
    return {up * std::max(above - highest * halfHeight, 0.f) + right * (dot(crown - middle, right) / 2),
            halfHeight / slope};
  }

  static Engine::Vector3 TowardsTarget(const CharacterComponent& player) {
    constexpr float inPlainSight = 4, farthest = 2.6f, share = 0.4f;
    const ITargetable* target = player.CurrentTarget();
    if (!target || target->IsDead()) return {0, 0, 0};
    const Engine::Vector3 way = (target->Position() - player.Position()) * Engine::Vector3(1, 0, 1);
    const float distance = glm::length(way);
    if (distance <= inPlainSight) return {0, 0, 0};
    return way * (std::min(share * (distance - inPlainSight), farthest) / distance);
  }

  Engine::Vector3 TowardsGoal(Engine::Vector3 place, float seconds) {
    constexpr float secondsAhead = 0.35f, fastestOnFoot = 12;
    const Engine::Vector3 speed = (place - std::exchange(lastPlace_, place)) / seconds;
    return glm::length(speed) < fastestOnFoot ? speed * secondsAhead : Engine::Vector3(0);
  }

  Engine::Ref<Engine::VirtualCamera> view_;
  Engine::Ref<BossComponent> boss_;
  Engine::Vector3 straightAhead_{0, 0, 0}, lastPlace_{0, 0, 0};
  float nearest_ = 0;
  bool wasInRoom_ = false;
  Shot shot_;
};

void AddFollowCamera(Engine::GameObject& camera) {
  camera.Transform.SetRotation(Engine::FromAngles({48, 0, 0}));
  auto& view = camera.Add<Engine::VirtualCamera>();
  view.FieldOfView = TopDownCameraComponent::widestView;
  view.CameraDistance = 39;
  view.FollowOffset = {0, 0.9f, 0};
  view.Damping = 0.6f;
  view.Noise.Profile = Tremor(0.028f);
  camera.Transform.SetPosition(view.FollowOffset - camera.Transform.Forward() * view.CameraDistance);
  camera.Add<CameraShakerComponent>();
  camera.Add<TopDownCameraComponent>().weaponNoiseProfile = Tremor(0.045f);
  camera.Add<Foresight>();
}

// The real and the virtual camera share an object, whose placement the shaking changes: so its noise must not turn it.
LightingManager& AddActionView(Engine::Scene& scene, std::string_view profile) {
  Engine::GameObject& follower = scene.Add("Camera");
  follower.Tag = "MainCamera";
  AddFollowCamera(follower);
  follower.Get<Foresight>()->LeastWidth = 4 / 3.f;  // as far as a bow reaches
  auto& camera = follower.Add<Engine::Camera>();
  camera.FieldOfView = TopDownCameraComponent::widestView;
  camera.NearDistance = 5;
  camera.FarDistance = 300;  // in a tall window it steps back by 100 metres
  camera.Background = Engine::Rgb(0x0C1218);
  camera.CullingMask = ~Engine::LayerBit(GameLayers::CustomizableCharacter);
  follower.Add<Engine::CameraDirector>().DefaultBlend.Seconds = 1;
  follower.Add<ActionMusicCamera>().camera = camera;

  AddVignettes(scene.Add("Vignettes"));
  return AddLight(scene.Add("Lighting"), profile);
}

}  // namespace Game::Lighting
