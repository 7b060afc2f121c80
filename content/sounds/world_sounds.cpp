// Steps, blows, shots, and what is picked up. They are heard from where they happen.

#include "content/sounds/instruments.h"
#include "engine/sound/sound.h"

namespace Game::Sounds {
namespace {

using Engine::Sound;

// Several names may share one sound; each gets a cue of its own.
struct WorldSound {
  std::vector<const char*> names;
  Score (*compose)();
};

// Loudness and reach hold for the whole list, so sounds that need other values go into another
// call, even under the same prefix. The full event name is the prefix and the name joined, and it
// has to be unique across those calls.
void AddWorldSounds(const std::string& prefix, float loudness, float reach, std::initializer_list<WorldSound> sounds) {
  for (const auto& [names, compose] : sounds) {
    for (const char* name : names) {
      AddCue(prefix + name, {.Compose = compose, .Loudness = loudness, .Reach = reach, .PitchSpread = 0.07f});
    }
  }
}

void AddSteps() {
  // Kept in a variable because it is used three times: for walking, for running and for the states
  // below.
  const std::initializer_list<WorldSound> grounds = {
      {{"materialForest"}, [] { return Thud(130, 0.08f).Times(0.6f) + Rustle(2200, 0.12f); }},
      {{"materialTundra"}, [] { return Thud(120, 0.07f).Times(0.6f) + Crunch(1300, 0.17f); }},
      {{"materialDesert"}, [] { return Thud(120, 0.07f).Times(0.6f) + Rustle(3200, 0.16f).Times(0.7f); }},
      {{"materialSwamp"},
       [] {
         return Thud(110, 0.1f).Times(0.6f) + Bubble(320).At(0.03f).Times(0.6f) + Rustle(1200, 0.15f).Times(0.8f);
       }},
      {{"materialDirt"}, [] { return Thud(140, 0.08f).Times(0.6f) + Crunch(900, 0.08f).Times(0.8f); }},
      {{"materialWood"}, [] { return Thud(130, 0.07f).Times(0.6f) + Knock(270); }},
  };
  // The same sounds are added twice, and running is louder and carries further than walking.
  AddWorldSounds("Steps/Walk/", -31, 16, grounds);
  AddWorldSounds("Steps/Run/", -25, 22, grounds);

  std::vector<std::string> names;
  // Only the first name of an entry becomes a state, so a ground with a second name would have
  // cues that no footstep picks. An entry without names would break front().
  for (const WorldSound& ground : grounds) {
    const std::string& name = names.emplace_back(ground.names.front());
    // The capture copies the string although name is a reference. That is needed, since the vector
    // may move its strings when the next one is added.
    AddAction("Set_Parameters_" + name, [name](Engine::GameObject&) { Sound::SetState("Ground", name); });
  }
  AddAction("Play_footstep", [names](Engine::GameObject& walker) {
    // Finds the ground that was set last by asking for each name in turn. If none is set, the
    // first one, materialForest, is used below.
    const auto ground =
        std::ranges::find_if(names, [](const std::string& name) { return Sound::IsState("Ground", name); });
    // The ground is one state for the whole game, while the speed is asked of the walker itself,
    // so one may run while another walks.
    const char* pace = Sound::IsSwitch("SWGR_chr_speed", "SW_run", walker) ? "Steps/Run/" : "Steps/Walk/";
    // The parentheses make the choice of ground come before the joining; the result is a name like
    // "Steps/Run/materialWood", which must match the cues added above.
    Sound::Post(pace + (ground == names.end() ? names.front() : *ground), walker);
  });
}

// Pitch moves the string alone; the filter's limit and the rush of air stay put.
Score Bowstring(float pitch) {
  return Score{{.Wave = Waveform::Saw,
                .Pitch = pitch,
                .Glide = 0.8f,
                .Seconds = 0.2f,
                .Through = Tone::Below(1800, 0.2f)}} +
         Whoosh(2600, 0.5f, 0.2f).Times(0.5f);
}
// Two clicks 0.07 seconds apart with a knock under the first: Latch(1500) sounds at 1500 and 500,
// then at 1950.
Score Latch(float pitch) {
  return Clink(pitch, 0.05f) + Knock(pitch / 3).Times(0.6f) + Clink(pitch * 1.3f, 0.07f).At(0.07f);
}

Score Landing() {
  return Thud(170, 0.14f).Times(0.6f) + Crunch(1100, 0.14f).Times(1.2f) + Knock(470).At(0.01f).Times(0.6f);
}

void AddWeapons() {
  // The three calls with this prefix differ in loudness or reach. The swings start 0.08 seconds
  // in, not at once.
  AddWorldSounds("Play_attack_", -20, 32,
                 {
                     {{"punch"}, [] { return Whoosh(420, 2.5f, 0.18f).At(0.08f); }},
                     {{"blade"}, [] { return (Whoosh(1100, 2.5f, 0.18f) + Clink(2400, 0.2f).Times(0.15f)).At(0.08f); }},
                 });
  // The rush of stillhands and tusks waits until 0.42 seconds, after a rustle or two crunches that
  // give warning. The chain's six clinks start 0.07 apart, the last at 0.35, within the 0.4
  // seconds of its whoosh.
  AddWorldSounds(
      "Play_attack_", -18, 32,
      {
          {{"stillhands"}, [] { return Rustle(700, 0.3f).Times(0.4f) + Whoosh(420, 2.5f, 0.2f).At(0.42f); }},
          {{"tusks"}, [] { return Crunch(800).Repeated(2, 0.14f).Times(0.5f) + Whoosh(350, 2.5f, 0.2f).At(0.42f); }},
          {{"bow", "arrowslit"}, [] { return Bowstring(190); }},
          {{"cinderspit"}, [] { return Whoosh(500, 3, 0.35f) + Crunch(2800, 0.3f).Times(0.4f); }},
          {{"chain"}, [] { return Whoosh(700, 2, 0.4f) + Clink(1900, 0.06f).Repeated(6, 0.07f).Times(0.5f); }},
          {{"smg"}, [] { return Bang(190, 0.16f); }},
      });
  // The loudest group, with the widest reach. Much of it is put in a room, the bigger guns in more
  // of it: 0.2 for the revolver, 0.45 for the sniper.
  AddWorldSounds(
      "Play_attack_", -15, 45,
      {
          {{"revolver", "tollpistol"}, [] { return Bang(160, 0.3f).InRoom(0.2f); }},
          {{"rifle"}, [] { return Bang(140, 0.32f).InRoom(0.2f); }},
          {{"shotgun"}, [] { return (Bang(100, 0.5f) + Crunch(1500, 0.15f)).InRoom(0.25f); }},
          {{"sniper"}, [] { return (Bang(120, 0.6f) + Bang(260, 0.06f)).InRoom(0.45f); }},
          {{"launcher"}, [] { return (Thud(120, 0.4f) + Whoosh(350, 4, 0.5f)).InRoom(0.2f); }},
          {{"knotfist"},
           [] {
             return (Thud(90, 0.6f).Times(0.7f) + Knock(300).At(0.02f) + Crunch(800, 0.4f).Times(1.4f)).InRoom(0.25f);
           }},
          {{"stomp"}, [] { return Thud(100, 0.4f).Times(0.6f) + Crunch(850, 0.3f).Times(1.2f); }},
          {{"blast"}, [] { return (Bang(80, 0.8f) + Crunch(900, 0.6f).Times(0.6f)).InRoom(0.35f); }},
          {{"rootgrasp"}, [] { return Thud(110, 0.6f).Times(0.5f) + Crunch(450, 0.25f).Repeated(3, 0.15f); }},
      });
  // A reload closes with a latch at 0.45 seconds for the guns. The revolver's five clicks start
  // between 0 and 0.28, so they are over by then.
  AddWorldSounds(
      "Play_reload_", -26, 18,
      {
          {{"bow"}, [] { return Rustle(1700) + Knock(820).At(0.2f).Times(0.6f); }},
          {{"revolver"}, [] { return Clink(2600, 0.04f).Repeated(5, 0.07f).Times(0.6f) + Latch(1500).At(0.45f); }},
          {{"rifle", "smg", "sniper"},
           [] { return Latch(1200) + Rustle(2400).At(0.15f).Times(0.4f) + Latch(1650).At(0.45f); }},
          {{"shotgun", "launcher"}, [] { return Knock(420).Repeated(2, 0.18f) + Latch(900).At(0.45f); }},
      });
  // The weapon names come back under each prefix, which keeps attack, reload and equip apart. A
  // new weapon needs an entry in each list whose event is posted for it.
  AddWorldSounds(
      "Play_equip_", -27, 14,
      {
          {{"punch", "consumable"}, [] { return Rustle(1200); }},
          {{"blade"}, [] { return Whoosh(2800, 1.8f, 0.2f).Times(0.5f) + Clink(2300, 0.35f).At(0.12f).Times(0.6f); }},
          {{"bow", "tool"}, [] { return Rustle(1200) + Knock(340).At(0.1f); }},
          {{"revolver", "smg"}, [] { return Rustle(1200) + Latch(1700).At(0.1f); }},
          {{"rifle", "shotgun", "sniper", "launcher"}, [] { return Rustle(1000) + Latch(1100).At(0.1f); }},
      });
  // The blow that lands has its own event, apart from the swings above, so a miss can stay without
  // it.
  AddWorldSounds("Play_", -17, 32, {{{"strike"}, &Landing}});
  AddWorldSounds("Play_wpn_", -22, 25,
                 {{{"molotv_throw"}, [] { return Clink(2000, 0.1f).Times(0.3f) + Whoosh(450, 2.5f, 0.4f); }}});
}

// Uneven gaps, 0.07 and then 0.08 seconds, and pitches that go up and then down keep the three
// bubbles from sounding like a tune. It also serves as a part of brine_burst.
Score Splash() {
  return Bubble(350) + Bubble(520).At(0.07f) + Bubble(440).At(0.15f) + Rustle(2500, 0.25f).Times(0.3f);
}
// Shared by food, whether picked up or collected, and by the opened backpack.
Score Sack() {
  return Rustle(1300) + Thud(190, 0.1f).At(0.08f).Times(0.6f);
}

void AddThings() {
  // Things of like matter share a sound, so a new one can often just join the names of an entry.
  AddWorldSounds(
      "Play_pickup_", -24, 18,
      {
          {{"wood", "plank"}, [] { return Knock(300) + Knock(400).At(0.07f); }},
          {{"stone", "brick", "ironore"}, [] { return Crunch(1500) + Knock(950).Repeated(2, 0.06f).Times(0.6f); }},
          {{"cloth", "fibre", "hide"}, [] { return Rustle(1800, 0.25f); }},
          {{"powder", "saltpetre"}, [] { return Rustle(3800, 0.25f); }},
          {{"ironbar", "radio"}, [] { return Clink(820) + Knock(350).Times(0.5f); }},
          {{"gem", "circletoken"}, [] { return Melody("D6 A6", 0.06f, Bell); }},
          {{"resin"}, [] { return Bubble(210) + Bubble(290).At(0.08f); }},
          {{"food"}, &Sack},
          {{"water"}, &Splash},
      });
  AddWorldSounds(
      "Play_", -18, 0,
      {{{"level_up"}, [] { return (Whoosh(500, 4, 0.4f) + Melody("D5 A5 D6 A6", 0.09f, Bell)).InRoom(0.35f); }}});
  // The two rests of 0.12 seconds let the harp come in at 0.24, once the second rustle has begun
  // at 0.18.
  AddWorldSounds(
      "Play_use_", -22, 20,
      {
          {{"bandages"}, [] { return Rustle(1900).Repeated(2, 0.18f) + Melody(". . A5 D6", 0.12f, Harp).Times(0.5f); }},
          {{"shovel"}, [] { return Crunch(800, 0.2f) + Rustle(1400, 0.3f).At(0.12f).Times(0.6f); }},
          {{"jawtrap"}, [] { return Clink(1300, 0.3f) + Thud(160) + Clink(700, 0.2f).At(0.03f); }},
      });
  AddWorldSounds("Play_collect_", -22, 0, {{{"food"}, &Sack}, {{"water"}, &Splash}});
}

// The filter is fixed at 900 hertz whatever the pitch, so a low creak keeps far more of its
// overtones than a high one: the saw at 70 hertz has twelve up to there, at 320 two.
Score Creak(float pitch, float seconds) {
  return Score{
      {.Wave = Waveform::Saw, .Pitch = pitch, .Glide = 1.5f, .Seconds = seconds, .Through = Tone::Below(900, 0.6f)}};
}

void AddProps() {
  // The same four materials are listed here for a hit and below for a break. Keep the two lists in
  // step when a material is added.
  AddWorldSounds("Play_hit_", -20, 24,
                 {
                     {{"wood"}, [] { return Knock(170) + Knock(410) + Rustle(2600, 0.45f).At(0.05f).Times(0.4f); }},
                     {{"stone"}, [] { return Knock(700).Times(0.6f) + Crunch(1400, 0.2f); }},
                     {{"plant"}, [] { return Rustle(2200, 0.3f); }},
                     {{"metal"}, [] { return Clink(620, 0.3f) + Knock(260); }},
                 });
  // Three of these are told from a hit by pieces that fall one after another: the metal's clinks
  // start at 0, 0.09 and 0.18.
  AddWorldSounds("Play_break_", -18, 30,
                 {
                     {{"wood"}, [] { return Knock(210).Repeated(3, 0.06f) + Crunch(900, 0.3f); }},
                     {{"stone"}, [] { return Thud(110, 0.3f) + Crunch(1000, 0.2f).Repeated(3, 0.1f); }},
                     {{"plant"}, [] { return Crunch(2400, 0.08f) + Rustle(1800, 0.4f); }},
                     {{"metal"}, [] { return Thud(120, 0.3f) + Clink(540, 0.2f).Repeated(3, 0.09f); }},
                 });
  AddWorldSounds(
      "Play_", -19, 30,
      {
          {{"tree_fall"},
           [] {
             // The tree falls in order: the crack and the creak at 0, the rush of air at 0.35, the
             // ground at 0.8. The last At applies to the bracketed sum, so thud and leaves arrive
             // together.
             return Crunch(700, 0.2f) + Creak(70, 0.6f).Times(0.4f) + Whoosh(300, 2, 0.5f).At(0.35f).Times(0.5f) +
                    (Thud(95, 0.5f) + Rustle(2000, 0.6f).Times(0.6f)).At(0.8f);
           }},
          {{"tree_ring"},
           [] { return (Melody("A6 E7 C7", 0.16f, Bell) + Clink(2600, 0.5f).Times(0.3f)).InRoom(0.5f); }},
          {{"ice_fall"}, [] { return Thud(95, 0.4f) + Clink(1900, 0.12f).Repeated(5, 0.06f).Times(0.4f); }},
          {{"mill_creak"}, [] { return (Creak(62, 1.1f) + Creak(84, 0.9f).At(1.3f)).InRoom(0.3f); }},
          {{"fire_light"}, [] { return Crunch(3200, 0.06f) + Whoosh(260, 3, 0.7f).At(0.08f); }},
          {{"fire_out"}, [] { return Rustle(4200, 0.7f) + Whoosh(700, 0.4f, 0.5f).Times(0.5f); }},
          {{"bell_toll"}, [] { return (Melody("D3+D4", 1, Bell) + Clink(590, 1.6f).Times(0.4f)).InRoom(0.7f); }},
          {{"brine_burst"}, [] { return Thud(120, 0.3f) + Splash() + Whoosh(500, 3, 0.5f).Times(0.6f); }},
          {{"door"}, [] { return Latch(900) + Creak(140, 0.5f).At(0.15f).Times(0.5f) + Knock(150).At(0.8f); }},
          {{"cave"},
           [] { return (Whoosh(220, 0.5f, 0.9f) + Crunch(800).Repeated(3, 0.25f).Times(0.5f)).InRoom(0.5f); }},
      });
}

// Calls with a dot bind before the +, so the delay and the room belong to the tune alone; latch
// and creak stay dry and start at once.
Score Unlocking(const char* tune) {
  return Latch(1100) + Creak(180, 0.25f).Times(0.3f) + Melody(tune, 0.08f, Bell).At(0.2f).InRoom(0.3f);
}

void AddContainers() {
  AddWorldSounds("Play_open_", -22, 0,
                 {
                     {{"box"}, [] { return Creak(160, 0.2f).Times(0.4f) + Knock(260).At(0.18f); }},
                     {{"chest"}, [] { return Latch(1000) + Creak(170, 0.35f).At(0.1f).Times(0.4f); }},
                     {{"car"}, [] { return Latch(700) + Creak(320, 0.3f).At(0.1f).Times(0.3f); }},
                     {{"backpack"}, &Sack},
                 });
  // The rarer the box, the longer the tune: from one note to seven. The last note of Legendary
  // starts at 0.2 + 6 * 0.08 = 0.68 seconds.
  AddWorldSounds("Play_open_strongbox_", -19, 25,
                 {
                     {{"Common"}, [] { return Unlocking("D5"); }},
                     {{"Uncommon"}, [] { return Unlocking("D5 A5"); }},
                     {{"Rare"}, [] { return Unlocking("D5 A5 D6"); }},
                     {{"Epic"}, [] { return Unlocking("D5 G5 A5 D6 E6"); }},
                     {{"Legendary"}, [] { return Unlocking("D5 A5 D6 E6 G6 A6 D7"); }},
                 });
}

// The five calls merely add to the catalogue and none reads what another has added, so their order
// is free. The footstep action looks its cues up by name when it is posted.
[[maybe_unused]] const bool areWorldSoundsAdded = [] {
  AddSteps();
  AddWeapons();
  AddThings();
  AddProps();
  AddContainers();
  return true;
}();

}  // namespace
}  // namespace Game::Sounds
