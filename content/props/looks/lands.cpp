/*
 * Enters one model per land for a prop, and finds the name of the one that suits the current
 * encounter. Both sides build that name in the same way, from the prop and the number of the land,
 * so what was entered can be found again when a look is built. A land without colours in the table
 * falls back to the forest.
 */
#include "content/props/looks/lands.h"

#include "content/kit/palette.h"
#include "game/data/enumerations/biome_type.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game::Props {

static constexpr std::pair<BiomeType, LandColors> colorsOfLands[] = {
    {BiomeType::Forest, {{0x5C6680, 0xB0B6C2}, Kit::Palette::moss}},
    {BiomeType::Tundra, {{0x485470, 0x8C98B0}, Kit::Palette::snow}},
    {BiomeType::Swamp, {{0x48545C, 0x98A49C}, 0x6C9C48}},
    {BiomeType::Desert, {{0x84483C, 0xD0905C}, 0xF4E8D8}},
};

static std::string NameInLand(const std::string& prop, BiomeType land) {
  return "Props/" + prop + std::to_string(static_cast<int>(land));
}

ModelInEachLand::ModelInEachLand(const std::string& prop, void (*draw)(Kit::Shape& shape, const LandColors& land)) {
  for (const auto& [land, colors] : colorsOfLands) {
    Kit::Model(NameInLand(prop, land), [draw, colors](Kit::Shape& shape) { draw(shape, colors); });
  }
}

std::string ModelOfLand(const std::string& prop) {
  // The order matters: without a profile the outing is not touched, and without an encounter its
  // biome is not read.
  const bool isOnTheRoad = FindProfile() && Profile().Outing.HasEncounter();
  const BiomeType land = isOnTheRoad ? Profile().Outing.CurrentEncounter()->Biome() : BiomeType::Forest;
  const bool isKnown = std::ranges::any_of(colorsOfLands, [land](const auto& entry) { return entry.first == land; });
  return NameInLand(prop, isKnown ? land : BiomeType::Forest);
}

}  // namespace Game::Props
