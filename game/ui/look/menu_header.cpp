/*
 * Stores a screen header's title, banner address and banner colour, and passes each on to its
 * widget.
 */
#include "game/ui/look/menu_header.h"

#include "engine/base/colors.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void MenuHeader::SetTitle(std::string title) {
  title_ = std::move(title);
  WritePart(titleTxt, title_);
}

void MenuHeader::SetBannerPath(std::string address) {
  bannerPath_ = std::move(address);
  // Returns before the picture has loaded, so BannerPath() may already name a banner that isn't
  // shown yet.
  ImageUtil::Show(BannerImg, bannerPath_, /*doNativeSize=*/true);
}

void MenuHeader::SetBannerColor(std::string color) {
  bannerColor_ = std::move(color);
  TintPart(BannerColorImg, Engine::ParseColor(bannerColor_).value_or(Engine::Color{}));
}

}  // namespace Game
