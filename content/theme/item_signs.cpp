// The small pictures that item cells ask for by address.
#include "content/theme/surfaces.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"

namespace Game::Theme {
namespace {

using SpriteAsset = Engine::Asset<Engine::Sprite>;

// The function copies the symbol and the size, so it can still draw the sprite after this call has
// returned. Without a size it draws at Measure::largeSymbol, which is 28.
SpriteAsset SymbolAt(std::string address, Symbol symbol, float size = Measure::largeSymbol) {
  return {std::move(address), [=] { return SpriteOf(symbol, size); }};
}

// Cells draw it in black, which leaves the outline of a weapon.
SpriteAsset ClassSign(const std::string& weaponClass, const std::string& picture) {
  // "melee" with "Melee" gives the address "class_melee_icon" and the picture "2d/Classes/Melee".
  // The lookup is wrapped in a function and not made in this body, which runs during static
  // initialisation; the function has its own copy of the picture's name.
  return {"class_" + weaponClass + "_icon",
          [=] { return Engine::Catalogue::Find<Engine::Sprite>("2d/Classes/" + picture); }};
}

// Half of the default size.
constexpr float modSize = 14;

// The addresses must be spelled just as the cells ask for them. Symbol::Sword appears twice, at 28
// for a generic weapon and at 14 for the damage mod.
const SpriteAsset itemSigns[] = {SymbolAt("generic_weapon_icon", Symbol::Sword),
                                 SymbolAt("generic_gear_icon", Symbol::Clothes),
                                 SymbolAt("generic_resource_icon", Symbol::Box),
                                 SymbolAt("2d/WeaponsMods/attackSpeed_icon", Symbol::Speed, modSize),
                                 SymbolAt("2d/WeaponsMods/clipSize_icon", Symbol::Rounds, modSize),
                                 SymbolAt("2d/WeaponsMods/damage_icon", Symbol::Sword, modSize),
                                 SymbolAt("2d/WeaponsMods/optimalRange_icon", Symbol::Aim, modSize),
                                 SymbolAt("2d/WeaponsMods/reloadingTime_icon", Symbol::Refresh, modSize),
                                 ClassSign("melee", "Melee"),
                                 ClassSign("sniperrifle", "Sniper"),
                                 ClassSign("bow", "Bow"),
                                 ClassSign("pistol", "Pistol"),
                                 ClassSign("shotgun", "Shotgun"),
                                 ClassSign("smg", "SMG"),
                                 ClassSign("assaultrifle", "Assault"),
                                 ClassSign("heavy", "Heavy")};

}  // namespace
}  // namespace Game::Theme
