#pragma once

#include <string>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game {

// The top of a screen: its title, and the banner of the building that it serves.
class MenuHeader final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> BannerImg, BannerColorImg;
  Engine::Ref<Engine::TextLabel> titleTxt;

  const std::string& Title() const { return title_; }
  void SetTitle(std::string title);
  const std::string& BannerPath() const { return bannerPath_; }
  void SetBannerPath(std::string address);
  const std::string& BannerColor() const { return bannerColor_; }
  void SetBannerColor(std::string color);  // "#FFC24A"; what is no colour is white

 private:
  std::string title_, bannerPath_, bannerColor_;
};

}  // namespace Game
