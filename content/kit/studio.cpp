/*
 * Takes pictures of models for sprites. An entry in the catalogue runs TakePicture, which loads a
 * studio scene, lets the caller arrange the stage, photographs it with a camera that is aimed and
 * fitted to the meshes, and inks an outline round the result. The steps depend on their order:
 * poses are set before the meshes are measured, and the outline is drawn after shrinking, so its
 * width counts in pixels of the finished picture.
 */
#include "content/kit/studio.h"

#include <limits>

#include "content/kit/model.h"
#include "engine/animation/animator.h"
#include "engine/assets/catalogue.h"
#include "engine/base/game_static.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "engine/scene/scene.h"

namespace Game::Kit {
namespace {

using Engine::GameObject;
using Engine::Picture;

constexpr int oversampling = 3;
constexpr int outlinePixels = 3;
constexpr float studioDistance = 12;

// A scene of its own, because pictures are also asked for while another one is being built and nothing in it lives.
const Engine::SceneContent studioScene("Studio", [](Engine::Scene&) {});
// Holds a share in each sprite, which keeps it alive when nobody else uses it.
Engine::GameStatic<std::vector<std::shared_ptr<Engine::Sprite>>> takenPictures;

Shot::Cutout FrameAround(GameObject& stage, Engine::Quaternion view, Engine::PixelSize size) {
  Vector3 least(std::numeric_limits<float>::max()), most = -least;
  for (const auto* renderer : stage.GetAllBelow<Engine::MeshRenderer>()) {
    // Undoes the turn of the view, so that x and y are measured along the sides of the picture.
    const Engine::Matrix4 toView = glm::mat4_cast(glm::inverse(view)) * renderer->Object().Transform.Matrix();
    for (const Vector3 position : renderer->Mesh()->Data().Positions) {
      const Vector3 seen = toView * Engine::Vector4(position, 1);
      least = glm::min(least, seen);
      most = glm::max(most, seen);
    }
  }
  // Leaves six pixels free on each side, room for the outline. Of 192 pixels 180 are used, so a
  // model 1.8 metres high takes 0.01 metres a pixel and the frame is 1.92 high. The larger scale
  // of the two fits both directions. Sizes must be above 12 pixels.
  const Vector2 metresAPixel = Vector2(most - least) / (size.AsVector() - 4.f * outlinePixels);
  return {view * ((least + most) / 2.f), std::max(metresAPixel.x, metresAPixel.y) * size.AsVector().y};
}

void AddStudioLight(GameObject& camera, Vector3 from, Engine::Color color, float intensity, Engine::LayerMask layers) {
  GameObject& lamp = camera.AddChild("Light");
  lamp.Transform.SetLocalRotation(Engine::LookAlong(-from));
  auto& light = lamp.Add<Engine::Light>();
  light.Color = color;
  light.Intensity = intensity;
  light.CullingMask = layers;
}

Picture Photograph(GameObject& stage, const Shot& shot) {
  const Engine::Quaternion view = Engine::LookAlong(-shot.From) * Engine::FromAngles({0, 0, shot.Roll});
  const Shot::Cutout frame = shot.Frame ? *shot.Frame : FrameAround(stage, view, shot.Size);

  Engine::Camera& camera = AddStudioCamera(stage, Engine::allLayers);
  camera.Object().Transform.SetRotation(view);
  // The view is orthographic, so the distance does not change the size. It only sets the depth
  // that is seen: 12 metres either side of the middle, given the far distance below.
  camera.Object().Transform.SetPosition(frame.Middle - view * Engine::forward * studioDistance);
  camera.SetEnabled(false);
  camera.IsOrthographic = true;
  camera.OrthographicSize = frame.Height / 2;
  camera.FarDistance = 2 * studioDistance;
  camera.Target = Engine::RenderTexture::Temporary({shot.Size.Width * oversampling, shot.Size.Height * oversampling},
                                                   Engine::TargetFormat::ColorAndDepth);
  camera.RenderNow();
  // The camera lives until the frame ends, but the next picture wants the same target.
  return std::exchange(camera.Target, nullptr)->Read().Shrunk(oversampling);
}

// Each pass lets the cover grow by one pixel, straight and slanting by turns, which keeps it nearly round.
std::vector<uint8_t> GrownCover(const Picture& picture) {
  std::vector<uint8_t> cover;
  for (const Engine::Pixel pixel : picture.Pixels()) cover.push_back(pixel.a);
  const auto row = static_cast<size_t>(picture.Width());
  for (int pass = 0; pass < outlinePixels; ++pass) {
    // Reading from a copy keeps a pass to one pixel; otherwise new cover would spread on along the
    // row.
    const std::vector<uint8_t> before = cover;
    // Steps to the neighbours in the flat list. In a row of 192, even passes look 1 and 192 away,
    // which is beside, above and below; odd ones look 191 and 193 away, which is slanting.
    const size_t first = pass % 2 == 0 ? 1 : row - 1, second = pass % 2 == 0 ? row : row + 1;
    for (size_t i = second; i + second < cover.size(); ++i) {
      // At the left and right edges a step sideways would land in another row.
      if (before[i] == 255 || i % row == 0 || i % row == row - 1) continue;
      cover[i] = std::max({before[i], before[i - first], before[i + first], before[i - second], before[i + second]});
    }
  }
  return cover;
}

Picture Outlined(Picture picture) {
  const std::vector<uint8_t> cover = GrownCover(picture);
  const Engine::Pixel ink = Engine::ToPixel(Engine::Rgb(0x12101C, 0.88f));
  for (size_t i = 0; i < cover.size(); ++i) {
    Engine::Pixel& pixel = picture.Pixels()[i];
    // How much ink shows through, from 0 to 255 * 255. It is 0 where the picture is opaque or the
    // cover does not reach.
    const int showing = cover[i] * (255 - pixel.a);
    if (showing == 0) continue;
    const auto over = [showing](uint8_t front, uint8_t back) {
      // The front is added whole, so its colour counts as already multiplied by its alpha. With
      // full cover and an alpha of 55, showing is 51000, and an ink value of 200 adds 156.
      return static_cast<uint8_t>(std::min(255, front + back * showing / (255 * 255)));
    };
    pixel = {over(pixel.r, ink.r), over(pixel.g, ink.g), over(pixel.b, ink.b), over(pixel.a, ink.a)};
  }
  return picture;
}

Picture TakePicture(const PictureOfModel::Arrangement& arrange, const Shot& shot) {
  if (!Engine::Gpu::IsOpen()) return Picture(shot.Size);

  // The deleter unloads the scene on every way out, even if arrange throws.
  const std::unique_ptr<Engine::Scene, void (*)(Engine::Scene*)> studio(
      &Engine::Scenes::Load("Studio"), [](Engine::Scene* scene) { Engine::Scenes::Unload(*scene); });
  GameObject& stage = studio->Add("Stage");
  arrange(stage);
  for (auto* animator : stage.GetAllBelow<Engine::Animator>()) animator->Step(0);
  // A figure's ink line is measured for the action camera, and far too thick from so near.
  for (auto* renderer : stage.GetAllBelow<Engine::Renderer>()) renderer->Overrides().SetFloat("_Outline", 0);
  return Outlined(Photograph(stage, shot));
}

}  // namespace

Engine::Camera& AddStudioCamera(GameObject& stage, Engine::LayerMask layers) {
  GameObject& tripod = stage.AddChild("Camera");
  // The lamps hang below the camera and turn with it, so a model is lit from the same side of the
  // picture wherever it is seen from. The warm one is stronger; the blue one comes from the other
  // side.
  AddStudioLight(tripod, {-0.55f, 0.55f, -0.65f}, {1, 0.91f, 0.77f}, 1.32f, layers);
  AddStudioLight(tripod, {0.9f, 0.3f, 0.4f}, {0.42f, 0.67f, 1}, 0.8f, layers);
  auto& camera = tripod.Add<Engine::Camera>();
  camera.Stage = stage;
  camera.CullingMask = layers;
  camera.Background = Engine::Color{0, 0, 0, 0};
  camera.OwnAtmosphere = Engine::Atmosphere::Studio();
  return camera;
}

PictureOfModel::PictureOfModel(std::string address, std::string model, const Shot& shot)
    : PictureOfModel(
          std::move(address), [model = std::move(model)](GameObject& stage) { Place(stage, model); }, shot) {}

PictureOfModel::PictureOfModel(std::string address, Arrangement arrange, const Shot& shot) {
  // The function runs after this constructor has returned, so it holds its own copies of all it
  // needs.
  const Engine::Asset<Engine::Sprite> entry(address, [address, arrange = std::move(arrange), shot] {
    const auto sprite = std::make_shared<Engine::Sprite>(std::make_shared<Engine::PictureTexture>(
        TakePicture(arrange, shot), Engine::Sampling{.HasSmallerCopies = true}));
    sprite->Name = address;
    if (Engine::Gpu::IsOpen()) takenPictures->push_back(sprite);
    return sprite;
  });
}

}  // namespace Game::Kit
