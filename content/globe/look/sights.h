/*
 * Ties the name of each encounter to a landmark and to the country it lies in. Sights refer to the
 * countries and do not copy them, so a change to one country shows in every sight that lies there.
 * The marker meshes search the table by name, then take the landmark and the country's turf from
 * the row they find.
 */
#pragma once

#include <string_view>

#include "content/kit/scenery/climate.h"

namespace Game::Globe {

// What the land of a biome is shown with, by the names of models and figures.
struct Country {
  std::string_view Name;
  // A reference, so the climate must outlive the country; the constants below bind to climates of
  // the kit.
  const Kit::Climate& Climate;
  // Both slots must be filled, but not with different trees or even with trees: the tundra repeats
  // its pine, and the desert puts a boulder second.
  std::array<std::string_view, 2> Trees;
  std::string_view Boulder;
  std::string_view Dweller;
  // In each country below, Hills goes from the darker to the lighter colour, while Sky has the
  // paler one first. So Dark and Light of a Sky do not mean what they say.
  Kit::Shades Sky, Hills;
};

// How an encounter of the tables looks from afar.
struct Sight {
  std::string_view Name;
  std::string_view Landmark;
  // The type is qualified because the member has the same name and would otherwise change what
  // that name means inside the struct.
  const Globe::Country& Country;
};

inline constexpr Country forestCountry{"Forest",      Kit::forest,          {"Pine", "LeafyTree"}, "Boulder",
                                       "Stillwalker", {0xF8E8B8, 0x70B8E0}, {0x3C8070, 0x6CA898}};
inline constexpr Country tundraCountry{"Tundra",  Kit::tundra,          {"SnowPine", "SnowPine"}, "SnowBoulder",
                                       "Tollman", {0xF0DCE8, 0x5C8CCC}, {0x7C98C4, 0xF0F4FC}};
inline constexpr Country swampCountry{"Swamp",      Kit::swamp,           {"BogWillow", "DeadTree"}, "Reeds",
                                      "Cinderling", {0xD8E0A0, 0x4C8888}, {0x386460, 0x5C8878}};
inline constexpr Country desertCountry{"Desert",  Kit::desert,          {"TallCactus", "SandBoulder"}, "SandBoulder",
                                       "Tollman", {0xFFDCA0, 0x68A8D0}, {0xC88060, 0xE8A878}};

// A search from the front stops at the first match, so a second row with the same name would never
// be found. Landmarks may repeat, as "Farm" does for day and night. They are written without the
// "Landmark" prefix, which the marker code adds.
inline constexpr Sight sights[] = {{"OnboardingStartLevel", "Clearing", forestCountry},
                                   {"Woodlot", "Grove", forestCountry},
                                   {"BurntFarm", "Farm", forestCountry},
                                   {"BurntFarmNight", "Farm", forestCountry},
                                   {"AlderGrove", "Grove", forestCountry},
                                   {"MillRuins", "Watermill", forestCountry},
                                   {"RavineCamp", "Camp", forestCountry},
                                   {"RunasCamp", "Camp", forestCountry},
                                   {"OldMill", "Windmill", forestCountry},
                                   {"OldKnotsHollow", "Hollow", forestCountry},
                                   {"LanternNight", "Lanterns", forestCountry},
                                   {"NightRaid", "Raid", forestCountry},
                                   {"LongNight", "Raid", tundraCountry},
                                   {"FrozenCopse", "Copse", tundraCountry},
                                   {"IceQuarry", "Quarry", tundraCountry},
                                   {"StrandedTrain", "Train", tundraCountry},
                                   {"OsksTrain", "Train", tundraCountry},
                                   {"TollBridge", "Toll", tundraCountry},
                                   {"ReedHamlet", "Hamlet", swampCountry},
                                   {"DrownedOrchard", "Orchard", swampCountry},
                                   {"DrownedChapel", "Chapel", swampCountry},
                                   {"SaltPans", "Pans", desertCountry},
                                   {"BuriedTown", "Town", desertCountry},
                                   {"LiosRoof", "Town", desertCountry},
                                   {"SaltWorks", "Works", desertCountry}};

}  // namespace Game::Globe
