// What the screens sound like: wood for what is touched, bells for what is won. All tunes fit the music's keys.

#include "content/sounds/instruments.h"

namespace Game::Sounds {
namespace {

// Loudness of the three ranks of sound. The registration below also compares with touch to choose
// the pitch spread, so touch must stay different from the other two.
constexpr float touch = -25, answer = -22, fanfare = -18;

// Short steps of 0.06 seconds on the marimba: "D4 A4" starts its second note at 0.06.
Score Pips(std::string_view notes) {
  return Melody(notes, 0.06f, Marimba).InRoom(0.12f);
}
Score Chime(std::string_view notes, float step = 0.08f) {
  return Melody(notes, step, Bell).InRoom(0.3f);
}
Score Call(std::string_view notes, float step = 0.13f) {
  return Melody(notes, step, Horn).InRoom(0.4f);
}
// The run has six notes of 0.05 seconds, so the chord at 0.3 falls exactly where a seventh would.
// Change the number of notes or their step, and the 0.3 must follow.
Score Flourish(std::string_view lastChord) {
  return Melody("G3 A3 D4 E4 G4 A4", 0.05f, Harp).Times(0.6f) + Chime(lastChord).At(0.3f);
}
// The blows fall at 0 and 0.14. The sound of craft_popup_finish counts on this: its chime comes at
// 0.28, where a third blow would be.
Score Hammering() {
  return (Knock(330) + Clink(1500, 0.1f).Times(0.3f)).Repeated(2, 0.14f);
}
// The second page starts at 0.09, before the first ends at 0.14, so the two overlap.
Score Pages() {
  return Rustle(2600, 0.14f) + Rustle(1900, 0.2f).At(0.09f);
}

// Compose is a plain function pointer: a named function fits, and so does a lambda, as long as it
// captures nothing.
struct InterfaceSound {
  const char* name;
  float loudness;
  Score (*compose)();
};

// Names stand here without the prefix that the loop below puts before them. Times given to At are
// often counted from the melody beside them: in victory_popup the last chord of the call comes
// after six steps, a hold counting as one, and 6 * 0.13 = 0.78 is where its chime is placed. When
// a tune or its step changes, such offsets have to be worked out again.
const InterfaceSound interfaceSounds[] = {
    {"select_item", touch, [] { return Knock(700); }},
    {"btn_select", touch, [] { return Knock(700); }},
    {"arrow_button", touch, [] { return Knock(880); }},
    {"switch_tab", touch, [] { return Knock(590) + Knock(790).At(0.04f).Times(0.6f); }},
    {"click_item_slot", touch, [] { return Bubble(420) + Knock(620).Times(0.5f); }},
    {"drop_item_slot", touch, [] { return Thud(220, 0.1f) + Knock(440).Times(0.6f); }},
    {"unequip_item", touch, [] { return Rustle(1500, 0.12f) + Knock(390).At(0.06f); }},
    {"timer_count", touch, [] { return Pips("A5"); }},
    {"open_popup", touch, [] { return Whoosh(600, 3, 0.16f) + Pips(". D5 A5").Times(0.6f); }},
    {"close_menu", touch, [] { return Whoosh(1600, 0.35f, 0.16f) + Pips("A4 D4").Times(0.6f); }},
    {"chat_open", touch, [] { return Bubble(520) + Bubble(700).At(0.07f); }},
    {"send_message", touch, [] { return Whoosh(900, 3, 0.2f) + Bubble(780).At(0.12f).Times(0.6f); }},
    {"open_journal", touch, &Pages},
    {"open_map", touch, [] { return Pages() + Pips(". . G4 D5").Times(0.3f); }},
    {"open_backpack", touch, [] { return Rustle(1100, 0.25f) + Clink(2100, 0.1f).At(0.1f).Times(0.3f); }},
    {"open_building_menu", touch, [] { return Knock(290) + Knock(390).At(0.08f); }},
    {"open_gunsmith", touch, [] { return Clink(900) + Clink(1350, 0.15f).At(0.09f); }},

    {"pick_up_item", answer, [] { return Bubble(480) + Pips(". D5").Times(0.5f); }},
    {"select_encounter", answer, [] { return Pips("D4 A4"); }},
    {"homebase_button", answer, [] { return Pips("D5 A4 G4"); }},
    {"explore_button", answer, [] { return Pips("G4 A4 D5"); }},
    {"go_in_button", answer, [] { return Melody("D2 . A2", 0.07f, Drum) + Pips("D4 . A4+D5"); }},
    {"skip_button", answer, [] { return Whoosh(700, 5, 0.3f) + Chime(". A5 D6 E6", 0.05f).Times(0.5f); }},
    {"btn_craft", answer, &Hammering},
    {"build_button", answer, &Hammering},
    {"validate_building", answer, [] { return Thud(130, 0.3f) + Knock(260) + Pips(". . G4 D5").Times(0.6f); }},
    {"repair_button", answer, [] { return Clink(1200).Repeated(2, 0.15f); }},
    {"weapon_item_repair", answer, [] { return Clink(1200).Repeated(3, 0.13f) + Chime("D6").At(0.4f).Times(0.5f); }},
    {"salvage_button", answer, [] { return Crunch(1400, 0.2f) + Clink(1700).At(0.12f).Times(0.5f); }},
    {"weapon_item_destroy", answer, [] { return Thud(150) + Crunch(1000, 0.3f) + Clink(760).At(0.1f).Times(0.5f); }},
    {"upgrade_button", answer, [] { return Clink(1100) + Chime(". D5 G5 A5 D6", 0.06f).Times(0.6f); }},
    {"collect_all", answer, [] { return Pips("G4 A4 D5 E5 G5"); }},
    {"collect_weapon", answer, [] { return Clink(1000) + Pips(". D5 G5"); }},
    {"loot_win", answer, [] { return Bubble(600) + Melody("D6", 0.06f, Marimba); }},  // for each thing, eight a second
    {"reward_claim", answer, [] { return Chime("A5 D6"); }},
    {"new_building_reveal_button", answer, [] { return Whoosh(400, 6, 0.45f) + Chime("G5").At(0.35f).Times(0.5f); }},

    {"first_star", fanfare, [] { return Chime("D5+G5"); }},
    {"second_star", fanfare, [] { return Chime("E5+A5"); }},
    {"third_star", fanfare, [] { return Chime("G5+D6 G6"); }},
    {"new_reward", fanfare, [] { return Chime("G5 D5 A5 D6"); }},
    {"craft_popup_finish", fanfare, [] { return Hammering() + Chime("G5 D6").At(0.28f).Times(0.6f); }},
    {"new_feature", fanfare, [] { return Flourish("D5+A5+E6"); }},
    {"reveal_building", fanfare, [] { return Thud(110, 0.4f) + Flourish("D5+G5"); }},
    {"reveal_popup_building", fanfare, [] { return Flourish("G5+D6"); }},
    {"reveal_popup_weapon", fanfare, [] { return Clink(1170, 0.5f) + Flourish("A5+D6"); }},
    {"grimoire_room_popup", fanfare,
     [] { return Melody("D3+A3+E4 - - -", 0.25f, Strings) + Chime(". A5 E5 D6", 0.2f).Times(0.5f); }},
    {"wave_started", fanfare, [] { return Call("D3 - A3+D3 - - - - -") + Melody("D2 . D2", 0.13f, Drum); }},
    {"gate_struck", fanfare, [] { return Thud(70, 0.5f) + Thud(70, 0.5f).At(0.3f) + Melody("D5 D5 D5", 0.2f, Bell); }},
    {"victory_popup", fanfare,
     [] { return Call("D4 D4 G4+D4 - A4+D4 - G3+G4+B4+D5 - - - - -") + Chime("G5+D6").At(0.78f); }},
    {"defeat_popup", fanfare, [] { return Call("A3+D4 - G3+C4 - D3+F3+A3 - - - -", 0.22f); }},
};

// Only the side effect matters: initialising this constant runs the lambda before main and fills
// the catalogue, and the value is not read. The table must stay above it, as objects in one file
// are initialised from top to bottom. If this file is linked from a static library, something must
// pull its object file in, or the linker may drop it together with the sounds.
[[maybe_unused]] const bool areInterfaceSoundsAdded = [] {
  for (const auto& [name, loudness, compose] : interfaceSounds) {
    // The std::string in front makes the + join text, as two character pointers cannot be added:
    // "btn_craft" becomes "Play_ui_btn_craft". Sounds of touch get a small pitch spread, so that
    // repeated taps differ a little; the others get none, which keeps their tunes in the key of
    // the music. Comparing floats with == works because the table holds the very same constant.
    AddCue(std::string("Play_ui_") + name,
           {.Compose = compose, .Loudness = loudness, .PitchSpread = loudness == touch ? 0.02f : 0});
  }
  // These two event names do not begin with "Play_ui_", so they cannot go through the table. They
  // leave the pitch spread at its default.
  AddCue("Play_black_transition", {.Compose = [] { return Whoosh(1100, 0.2f, 0.7f).InRoom(0.3f); }, .Loudness = touch});
  AddCue("Play_encounter_exit",
         {.Compose = [] { return Whoosh(350, 4, 0.7f) + Chime(". D5 A4 D4", 0.15f).Times(0.4f); }, .Loudness = answer});
  return true;
}();

}  // namespace
}  // namespace Game::Sounds
