#pragma once

#include <vector>

namespace Game {

class BaseDefenseWaveData;
class EncounterInstance;

// How many of each of its enemies a wave sends. The higher the hall, the more come to see what it keeps warm.
std::vector<int> RaidersOfWave(const BaseDefenseWaveData& wave, const EncounterInstance* raid);
int RaidersOf(const EncounterInstance& raid);  // in all its waves
int WavesOf(const EncounterInstance& raid);

}  // namespace Game
