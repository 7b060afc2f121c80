// The game tells where the player is and what is going on; here that becomes music and ambience.

#include "content/sounds/ambience.h"
#include "content/sounds/instruments.h"
#include "content/sounds/music.h"
#include "engine/sound/sound.h"

namespace Game::Sounds {
namespace {

using Engine::Sound;
using Engine::SoundGroup;

// Adds one action for each state; posting "Set_Parameters_Night" sets the group "Time" to "Night".
// The group is not part of the event name, so a state's name must not occur in two groups. The
// lambda keeps bare pointers, which is why both texts must be literals or live as long.
void AddStates(const char* group, std::initializer_list<const char*> states) {
  for (const char* state : states) {
    AddAction(std::string("Set_Parameters_") + state,
              [group, state](Engine::GameObject&) { Sound::SetState(group, state); });
  }
}

// True if the group is in any of the given states; the fold stops at the first match.
template <class... States>
bool IsAmong(const char* group, States... states) {
  return (Sound::IsState(group, states) || ...);
}

bool IsInTheWilds() {
  return IsAmong("Game", "Gameplay", "FTUE", "Boss");
}
bool IsAttacked() {
  return IsAmong("Action", "Action");
}
// Three ways to be under threat: a defence of the base, a boss once the attack has begun, or a
// miniboss in the wilds. A boss without an attack is not enough.
bool IsUnderThreat() {
  return IsAmong("Game", "Base_Defense") || (IsAmong("Game", "Boss") && IsAttacked()) ||
         (IsInTheWilds() && IsAmong("Miniboss", "Miniboss"));
}
// Leaves out whatever counts as a threat, so that the music of the fight and of the siege never
// play together.
bool IsFighting() {
  return IsInTheWilds() && !IsUnderThreat() && IsAttacked();
}
bool IsOnTheGround() {
  return IsInTheWilds() || IsAmong("Game", "Homebase", "Base_Defense", "Death");
}
bool IsNight() {
  return IsAmong("Time", "Night");
}

// How much of the open air reaches the player: nothing on the map or the splash screen, a fifth
// indoors, all of it outside. The levels of wind, birds, crickets, bog and rain build on it.
float Open() {
  if (!IsOnTheGround()) return 0;
  return IsAmong("Shelter", "Indoor") ? 0.2f : 1;
}
float WindLevel() {
  // The || binds before the ?, so either cold or barren land or snow gives full wind. Indoors in a
  // forest it is 0.2 * 0.45 = 0.09.
  return Open() * (IsAmong("Biome", "Tundra", "Safe_Tundra", "Desert") || IsAmong("Weather", "Snow") ? 1 : 0.45f);
}
// Birds fell silent with the Stillness; they are only heard again around a hearth.
float BirdLevel() {
  const bool isSafe = IsAmong("Game", "Homebase") || IsAmong("Biome", "Safe_Forest");
  return isSafe && !IsNight() && !IsUnderThreat() && !IsAmong("Weather", "Rain", "Snow") ? Open() : 0;
}
float CaveLevel() {
  // The truth value becomes 1 or 0. Open is not used, as it would turn the cave down indoors, just
  // where it belongs.
  return IsOnTheGround() && IsAmong("Shelter", "Indoor") && IsAmong("Interior", "Cave_small", "Cave_med", "Cave_big");
}
float HeartLevel() {
  constexpr float fullLife = 10000, worrying = 0.3f;
  const float life = Sound::Parameter("MCLife", fullLife) / fullLife;
  // The heart starts at half its level just under 0.3 of full life and nears 1 as life runs out:
  // at 0.15 it is 1 - 0.15 / 0.3 / 2 = 0.75. At zero life it is silent.
  return (IsInTheWilds() || IsUnderThreat()) && life > 0 && life < worrying ? 1 - life / worrying / 2 : 0;
}

// A level may be written as a plain condition: std::function turns its true or false into 1 or 0.
struct Bed {
  const char* name;
  Score (*compose)();
  float loudness;
  std::function<float()> level;
};

void AddBeds() {
  // The conditions exclude one another within the wilds: Wilds gives way to Fight, and both give
  // way to Siege. Keep that when adding a piece, or two will sound at once.
  const Bed music[] = {
      {"Music/Road", &RoadMusic, -21, [] { return IsAmong("Game", "Splash", "WorldMap"); }},
      {"Music/Hearth", &HearthMusic, -22, [] { return IsAmong("Game", "Homebase"); }},
      {"Music/Wilds", &WildsMusic, -24, [] { return IsInTheWilds() && !IsFighting() && !IsUnderThreat(); }},
      {"Music/Fight", &FightMusic, -20, &IsFighting},
      {"Music/Siege", &SiegeMusic, -19, &IsUnderThreat},
  };
  const Bed ambiences[] = {
      {"Ambience/Wind", &Wind, -30, &WindLevel},
      {"Ambience/Birds", &Birds, -34, &BirdLevel},
      {"Ambience/Crickets", &Crickets, -40,
       [] { return IsNight() && !IsAmong("Biome", "Tundra", "Safe_Tundra") ? Open() : 0; }},
      {"Ambience/Bog", &Bog, -32, [] { return IsAmong("Biome", "Swamp") ? Open() : 0; }},
      {"Ambience/Rain", &Rain, -34, [] { return IsAmong("Weather", "Rain") ? Open() : 0; }},
      {"Ambience/Cave", &Cave, -30, &CaveLevel},
      {"Ambience/Campfire", &Campfire, -36, [] { return IsAmong("Game", "Splash"); }},
      {"Ambience/Heartbeat", &Heartbeat, -19, &HeartLevel},
  };
  std::vector<const char*> names;
  const auto add = [&names](const Bed& bed, SoundGroup group) {
    AddCue(bed.name, {.Compose = bed.compose, .Loudness = bed.loudness, .Group = group, .Level = bed.level});
    names.push_back(bed.name);
  };
  for (const Bed& bed : music) add(bed, SoundGroup::Music);
  for (const Bed& bed : ambiences) add(bed, SoundGroup::Effects);
  // One event starts every bed, and their levels decide how much each is heard. The names are
  // copied into the action because the local vector is gone when it runs.
  AddAction("Play_Launch_Music_Amb", [names](Engine::GameObject& listener) {
    for (const char* name : names) Sound::Post(name, listener);
  });
}

void AddMuting(const std::string& name, SoundGroup group) {
  AddAction("Mute_" + name, [group](Engine::GameObject&) { Sound::SetMuted(group, true); });
  AddAction("Unmute_" + name, [group](Engine::GameObject&) { Sound::SetMuted(group, false); });
}

[[maybe_unused]] const bool isSoundscapeAdded = [] {
  AddStates("Game", {"Splash", "Gameplay", "Homebase", "WorldMap", "FTUE", "Boss", "Base_Defense", "Death"});
  AddStates("Time", {"Day", "Night"});
  AddStates("Biome", {"Tundra", "Forest", "Swamp", "Desert", "Safe_Forest", "Safe_Tundra"});
  AddStates("Shelter", {"Outdoor", "Indoor"});
  AddStates("Interior", {"Cave_small", "Cave_med", "Cave_big", "Building_small", "Building_med", "Building_big"});
  AddStates("Weather", {"Clear_Weather", "Rain", "Snow"});
  AddStates("Action", {"Action", "NoAction"});
  AddStates("Miniboss", {"Miniboss", "NoMiniboss"});
  AddBeds();
  // The ambiences belong to Effects, so muting that group silences them too.
  AddMuting("SFX", SoundGroup::Effects);
  AddMuting("Music", SoundGroup::Music);
  return true;
}();

}  // namespace
}  // namespace Game::Sounds
