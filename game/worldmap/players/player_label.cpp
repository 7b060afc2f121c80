/*
 * Turns a player's public data into what is seen of him: a faction colour, a portrait and a body
 * to match. PortraitOf settles which picture is used, and ShowBody goes by the same choice, so
 * face and figure agree. Pictures and bodies load in tasks of their own, and callers go on before
 * they are done.
 */
#include "game/worldmap/players/player_label.h"

#include "engine/assets/catalogue.h"
#include "engine/render/renderers/sprite_renderer.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/loading/asset_loader.h"
#include "game/network/players/public_player_data.h"
#include "game/weapons/gear/character_gear_combiner_component.h"

namespace Game::PlayerLabel {

std::optional<Engine::Color> ColorOfFaction(const std::string& factionID) {
  const FactionData* faction = FindMetaData() ? MetaData().WorldMap.GetFaction(factionID) : nullptr;
  return faction ? Engine::ParseColor("#" + faction->Color()) : std::nullopt;
}

std::string PortraitOf(const PublicPlayerData& player) {
  // "2d/Portraits/Anna.png" becomes "2d/Portraits/Anna"; without a dot the whole text is kept. An
  // address outside that folder or absent from the catalogue gives way to the image of a default
  // PublicPlayerData.
  const std::string address = player.Image.substr(0, player.Image.find('.'));
  const bool isPortrait = address.starts_with("2d/Portraits/") && Engine::Catalogue::Find<Engine::Sprite>(address);
  return isPortrait ? address : PublicPlayerData().Image;
}

static Engine::Task<> ShowPortrait(Engine::Ref<Engine::SpriteRenderer> portrait, std::string address) {
  const auto sprite = co_await AssetLoader::GetAsync<Engine::Sprite>(address);
  // The renderer may have been destroyed during the wait, so it is tested again here.
  if (!sprite || !portrait) co_return;
  portrait->SetSprite(sprite);
  // At 100 pixels per unit, a sprite 200 pixels wide measures 2 units and gets a scale of 0.5.
  portrait->Object().Transform.SetLocalScale(Engine::Vector3(sprite->PixelsPerUnit / sprite->Size().x));
}

void LoadPortrait(Engine::Ref<Engine::SpriteRenderer> portrait, std::string address) {
  if (portrait) MoreAsync::FireAndForgetTask(ShowPortrait(portrait, std::move(address)));
}

void ShowBody(const Engine::GameObject& figure, const PublicPlayerData& player) {
  auto* wardrobe = figure.GetBelow<CharacterGearCombinerComponent>(Engine::GameObject::Which::All);
  if (wardrobe) MoreAsync::FireAndForgetTask(wardrobe->TakeLooks(PortraitOf(player)));
}

}  // namespace Game::PlayerLabel
