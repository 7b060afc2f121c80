#pragma once

#include <string>

#include "engine/sound/sound_cue.h"

namespace Game::Sounds {

using Engine::Melody;
using Engine::Score;
using Engine::Tone;
using Engine::Waveform;

// What melodies are played on. Those that are struck ring as long as they like.
Score Harp(float pitch, float seconds);
Score Marimba(float pitch, float seconds);
Score Bell(float pitch, float seconds);
Score Flute(float pitch, float seconds);
Score Horn(float pitch, float seconds);
Score Strings(float pitch, float seconds);
Score Bass(float pitch, float seconds);
Score Drum(float pitch, float seconds);

// What noises are put together from. Pitches are hertz.
Score Thud(float pitch, float seconds = 0.18f);         // something heavy and soft
Score Knock(float pitch);                               // wood
Score Clink(float pitch, float seconds = 0.25f);        // metal
Score Crunch(float pitch, float seconds = 0.12f);       // gravel, snow, breaking
Score Rustle(float pitch, float seconds = 0.2f);        // cloth, leaves, paper
Score Whoosh(float pitch, float glide, float seconds);  // through the air
Score Bubble(float pitch);
Score Bang(float pitch, float seconds);

// Puts them into the catalogue, before main.
void AddCue(std::string event, Engine::SoundCue cue);
void AddAction(std::string event, std::function<void(Engine::GameObject& object)> action);

}  // namespace Game::Sounds
