// Sun and ambient light are linear, and the second tints a blue sky. The fog's colour is also that of the haze, and its
// alpha the most that either hides; shaders.cpp tells what its numbers mean.

#include "content/lighting/lighting.h"
#include "engine/assets/catalogue.h"
#include "engine/base/colors.h"
#include "game/presentation/sound/sound_data.h"

namespace Game::Lighting {
namespace {

using Engine::Rgb;

// Clones the sound instead of keeping the caller's, so every profile that passes through here can
// be altered through its own soundData without touching another's.
LightingData Sounding(LightingData light, const SoundData& sound) {
  light.soundData = sound.Clone();
  return light;
}

// Copies the old sound before changing its state, then lets Sounding clone that copy, so the
// profile handed in stays as it was. It dereferences soundData unchecked: the light must have been
// through Sounding already.
LightingData During(GameState state, const LightingData& light) {
  SoundData sound = *light.soundData;
  sound.gameState = state;
  return Sounding(light, sound);
}

// By the measure in shaders.cpp, the fog begins 0.001 km, or 1 m, behind the ground looked at and
// is full at 0.016 km, or 16 m. FogColor stays the profile's own; only the low mist takes the
// colour given here. AtNight replaces that colour, so it has to come after this, as it does for
// Swamp_Night.
LightingData WithMist(LightingData light, Engine::Color color) {
  light.ActivateFog = true;
  light.FogStart = 0.001f;
  light.FogEnd = 0.016f;
  light.FogDensity = 1.6f;
  light.FogHeight = 0.32f;
  light.HeightFogColor = color;
  light.HeightFogIntensity = 0.2f;
  return light;
}

// The base of every other Forest profile and of WorldMap. A change here shows in each of them,
// except in the fields that they set again themselves.
LightingData ForestDay() {
  return Sounding({.LightRotation = {37, 60, 0},
                   .LightColor = {1, 0.74f, 0.41f},
                   .LightIntensity = 1.62f,
                   .FogColor = Rgb(0x5C99A8, 0.4f),
                   .EnvironmentVFX = {"Weather/Leaves", "Weather/Pollen"}},
                  {.Biome = BiomeTypeSound::Forest, .typeOfMaterial = TypeOfMaterial::forest});
}

LightingData ForestDawn() {
  // During has to run first: it yields a full copy with a sound of its own, and the lines below
  // then replace only what dawn changes. The leaves and the pollen stay.
  LightingData light = During(GameState::FTUE, ForestDay());
  light.AmbientLight = {1.12f, 1.02f, 1.05f};
  light.LightRotation = {31, 68, 0};
  light.LightColor = {1, 0.69f, 0.4f};
  light.LightIntensity = 1.85f;
  light.FogColor = Rgb(0xC8A8A0, 0.35f);
  return light;
}

LightingData ForestHollow() {
  LightingData light = During(GameState::Boss, WithMist(ForestDay(), Rgb(0xA890D0)));
  light.AmbientLight = {1.1f, 0.8f, 1};
  light.LightColor = {1, 0.55f, 0.32f};
  light.LightIntensity = 1.5f;
  light.FogColor = Rgb(0x503C78, 0.35f);
  light.EnvironmentVFX = {"Weather/Leaves", "Weather/Wisps"};
  light.Lights = true;
  // This writes to the clone that During made, so the sound of Forest_Day keeps its own time of
  // day.
  light.soundData->dayTime = DayTime::Dusk;
  return light;
}

// Snow is bright by itself, so the sun is weak and nearly white.
LightingData TundraDay() {
  return Sounding({.AmbientLight = {1.1f, 1.08f, 1.12f},
                   .LightRotation = {31, 55, 0},
                   .LightColor = {1, 0.8f, 0.5f},
                   .LightIntensity = 1.75f,
                   .FogColor = Rgb(0xB4CCE8, 0.4f),
                   .EnvironmentVFX = {"Weather/Snow"}},
                  {.Biome = BiomeTypeSound::Tundra,
                   .typeOfWeather = TypeOfWeather::Snow,
                   .typeOfMaterial = TypeOfMaterial::tundra});
}

LightingData SwampDay() {
  // WithMist wraps only the light, as it sets no sound. The two colours differ on purpose of
  // place: the inner one goes to the far fog and the haze, the outer one to the mist on the
  // ground.
  return Sounding(
      WithMist({.AmbientLight = {0.9f, 0.98f, 1.2f},
                .LightRotation = {36, 52, 0},
                .LightColor = {1, 0.8f, 0.4f},
                .LightIntensity = 1.9f,
                .FogColor = Rgb(0x2C7084, 0.4f),
                .EnvironmentVFX = {"Weather/Drizzle", "Weather/Wisps"}},
               Rgb(0x9CC8C0)),
      {.Biome = BiomeTypeSound::Swamp, .typeOfWeather = TypeOfWeather::Rain, .typeOfMaterial = TypeOfMaterial::swamp});
}

LightingData DesertDay() {
  return Sounding({.AmbientLight = {1.3f, 1, 1.05f},
                   .LightRotation = {48, 65, 0},
                   .LightColor = {1, 0.8f, 0.52f},
                   .LightIntensity = 1.55f,
                   .FogColor = Rgb(0xE8B488, 0.4f),
                   .EnvironmentVFX = {"Weather/Dust"}},
                  {.Biome = BiomeTypeSound::Desert, .typeOfMaterial = TypeOfMaterial::desert});
}

// Bright enough to fight by: it is the blue that says night. All red is left to fires and lanterns, and to the light
// that falls on figures alone.
LightingData AtNight(LightingData light) {
  // Replaces the light, the fog colours and the time of day, but leaves weather, biome and mist
  // settings alone. So Tundra_Night still snows and Swamp_Night keeps its drizzle.
  light.AmbientLight = {0.18f, 0.34f, 1};
  light.FigureLight = {0.85f, 0.7f, 0.55f};
  light.LightRotation = {46, -50, 0};
  light.LightColor = {0.14f, 0.36f, 1};
  light.LightIntensity = 1.6f;
  light.FogColor = Rgb(0x182C50, 0.5f);
  light.HeightFogColor = Rgb(0x5878A8);
  light.PlayerHeadlight = light.Lights = true;
  // Written through the pointer, which a copied LightingData shares with its source. Pass a
  // freshly made profile, as each caller here does, or the day profile would turn to night as
  // well.
  light.soundData->dayTime = DayTime::Night;
  return light;
}

LightingData ForestNight() {
  LightingData light = AtNight(ForestDay());
  // Assigned and not appended, so the fireflies take the place of the leaves and pollen that came
  // with ForestDay.
  light.EnvironmentVFX = {"Weather/Fireflies"};
  return light;
}

// Northern lights over snow.
LightingData LongestNight() {
  // AtNight goes first and the colours below come after it, since it would overwrite them. Its sun
  // angle, figure light and lamps remain, and so does the snow of TundraDay.
  LightingData light = During(GameState::BaseDefense, AtNight(TundraDay()));
  light.AmbientLight = {0.62f, 0.34f, 0.95f};
  light.LightColor = {0.2f, 1, 0.72f};
  light.LightIntensity = 0.5f;
  light.FogColor = Rgb(0x38246C, 0.5f);
  return light;
}

LightingData AtHome(const LightingData& wilds, BiomeTypeSound biome) {
  LightingData light = During(GameState::Homebase, wilds);
  // Scales what the wilds have, so that home is clearer in proportion: an alpha of 0.4 becomes
  // 0.24.
  light.FogColor.a *= 0.6f;
  light.soundData->Biome = biome;
  // Silences the weather only. EnvironmentVFX is untouched, so in Tundra_Home the snow still
  // falls.
  light.soundData->typeOfWeather = TypeOfWeather::None;
  return light;
}

LightingData Cave() {
  return Sounding({.AmbientLight = {0.45f, 0.42f, 0.55f},
                   .LightRotation = {70, 30, 0},
                   .LightColor = {0.4f, 0.62f, 1},
                   .LightIntensity = 0.2f,
                   .FogColor = Rgb(0x0C1218, 0.8f),
                   .Objects = {"Weather/Motes"},
                   .PlayerHeadlight = true,
                   .Lights = true},
                  {.Biome = BiomeTypeSound::None,
                   .interior = Interior::Cave,
                   .size = InteriorSize::Medium,
                   .typeOfMaterial = TypeOfMaterial::dirt});
}

LightingData House() {
  // The sound is replaced as a whole, so nothing of the cave's carries over: size falls back to
  // its default and not to Medium. From the light of the cave the house keeps the fog, the sun's
  // angle, the motes and the lamps.
  LightingData light = Sounding(
      Cave(), {.Biome = BiomeTypeSound::None, .interior = Interior::House, .typeOfMaterial = TypeOfMaterial::wood});
  light.AmbientLight = {1.3f, 0.8f, 0.55f};
  light.LightColor = {1, 0.7f, 0.4f};
  light.LightIntensity = 0.5f;
  light.PlayerHeadlight = false;
  return light;
}

LightingData WorldMap() {
  LightingData light = During(GameState::WorldMap, ForestDay());
  light.LightRotation = {-30, 174, 0};  // from the south of the continent, which faces along z
  // With no alpha the fog shader mixes in nothing at any distance, and the picture stays as it is.
  light.FogColor.a = 0;
  light.EnvironmentVFX.clear();
  return light;
}

// Takes a plain function pointer, so a lambda in the table below must capture nothing. Each run of
// the maker builds a new LightingData.
Engine::Asset<LightingData> Named(std::string name, LightingData (*make)()) {
  return {std::move(name), [make] { return std::make_shared<LightingData>(make()); }};
}

// Profile looks these names up in the catalogue and not in this array, so places refer to them by
// text alone. Renaming one breaks its users only at run time. AddLight also compares with
// "WorldMap" to set KeepsItsProfile.
const Engine::Asset<LightingData> lightingProfiles[] = {
    Named("Forest_Day", &ForestDay),
    Named("Forest_Dawn", &ForestDawn),
    Named("Forest_Hollow", &ForestHollow),
    Named("Forest_Night", &ForestNight),
    Named("Forest_Raid", [] { return During(GameState::BaseDefense, ForestNight()); }),
    Named("Tundra_LongestNight", &LongestNight),
    Named("Forest_Home", [] { return AtHome(ForestDay(), BiomeTypeSound::SafeForest); }),
    Named("Tundra_Day", &TundraDay),
    Named("Tundra_Night", [] { return AtNight(TundraDay()); }),
    Named("Tundra_Home", [] { return AtHome(TundraDay(), BiomeTypeSound::SafeTundra); }),
    Named("Swamp_Day", &SwampDay),
    Named("Swamp_Night", [] { return AtNight(SwampDay()); }),
    Named("Desert_Day", &DesertDay),
    Named("Desert_Night", [] { return AtNight(DesertDay()); }),
    Named("Cave", &Cave),
    Named("House", &House),
    Named("WorldMap", &WorldMap),
};

// Builds a whole ForestDay and keeps only its sound, which outlives the light through its pointer.
const Engine::Asset<SoundData> usualSound("Forest_Day_sound", [] { return ForestDay().soundData; });

}  // namespace

// Throws here so that callers such as AddLight can store the result without a check for null.
std::shared_ptr<LightingData> Profile(std::string_view name) {
  auto profile = Engine::Catalogue::Find<LightingData>(name);
  if (!profile) throw std::invalid_argument("There is no lighting profile \"" + std::string(name) + "\".");
  return profile;
}

}  // namespace Game::Lighting
