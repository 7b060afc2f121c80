/*
 * Declares the thumbnail that the news menu puts into its strip, with setters for its texts,
 * picture and states.
 */
#pragma once

#include <string>

#include "engine/ui/text/text_label.h"
#include "game/ui/look/remote_picture.h"

namespace Game {

class NewsEvent;

// The small picture of one piece of news.
class NewsThumbsListItem final : public Engine::Component {
 public:
  // Lock and selection are kept in the active flags of these objects and not in fields, so
  // switching one of them elsewhere also changes what IsLocked and IsSelected answer.
  Engine::Ref<Engine::GameObject> lockState, regularState, selectedBorder, TimerUIGameObject;
  Engine::Ref<Engine::TextLabel> titleTxt, lockedTxt, timeleftTxt;
  Engine::Ref<RemotePicture> thumbnailImg;

  void SetData(const NewsEvent& news);

  bool IsSelected() const { return selectedBorder->IsActiveSelf(); }
  void SetIsSelected(bool isSelected) { selectedBorder->SetActive(isSelected); }
  bool IsLocked() const { return lockState->IsActiveSelf(); }
  void SetIsLocked(bool isLocked);
  // The text on the label, which SetData has already localized.
  const std::string& Title() const { return titleTxt->Text(); }
  void SetTitle(std::string title) { titleTxt->SetText(std::move(title)); }
  void SetTimeleft(int seconds);
  void SetPlayerLevelRequiered(int level);
  void SetImagePath(const std::string& file);
};

}  // namespace Game
