/*
 * Runs the chat window against a test server on which other players are chat clients of their own.
 * What they publish or tell goes through the server into the player's chat and from there to the
 * window, the unread mark and the strip, whose shown words the tests compare. Pass lets time go by
 * for this, so it stands between sending and checking. The window is already open when a test
 * begins; tests about the closed window hide it first.
 */
#include "content/screens/chat/chat_window.h"
#include "content/screens/hud/shared_widgets.h"
#include "game/profile/map/player_people.h"
#include "game/screens/chat/chat_button_container.h"
#include "game/screens/chat/chat_interface.h"
#include "game/screens/chat/unread_chat_dot.h"
#include "social_screens.h"

namespace Game {
namespace {

// Both templates put the HUD's own widgets on an overlay, so the tests can hang them below the hub
// without building the rest of the HUD.
const Engine::Template chatButton("Tests/ChatButton",
                                  [](Engine::GameObject& root) { HudLook::ChatButton(Theme::Overlay(root)); });
const Engine::Template chatStrip("Tests/ChatStrip",
                                 [](Engine::GameObject& root) { Theme::AddChatStrip(Theme::Overlay(root)); });

class OpenChat : public SocialScreens {
 protected:
  OpenChat() { ChatWindow().ShowChatPanel(); }
  static std::string Conversation() { return ChatWindow().ChatContentTxt->Words(); }
  // The other player subscribes to both channels and gets a moment for it, so that what a test
  // publishes next comes from a member of the channel.
  Other& Talker(const std::string& name) {
    Other& other = Meet(name);
    for (const char* channel : {"General", "Help"}) other.Chat.Subscribe(channel, 0);
    Pass(0.2);
    return other;
  }
};

TEST_F(OpenChat, ShowsOneChannelAndSendsToIt) {
  Other& ben = Talker("Ben");
  Pass();
  EXPECT_EQ(Conversation(), "Ben : joined the channel");
  // Listens from here on, so the line about joining isn't among what it hears. Of the two messages
  // below it gets one: the message to Help, which isn't the shown channel, raises nothing.
  const Heard bubbles(ChatWindow().DispatchNewUserMessage);
  ben.Chat.Publish("General", "Hello");
  ben.Chat.Publish("Help", "Where is flax?");
  Pass();
  EXPECT_EQ(ChatWindow().LastMessage(), "\nBen : Hello");

  Tap("RightButton");
  EXPECT_EQ(Conversation(), "Ben : Where is flax?");
  EXPECT_EQ(Profile().People.CurrentChannel, "Help");
  EXPECT_EQ(bubbles.size(), 1u);

  // Spaces alone are no message, so the send button can't be tapped.
  ChatWindow().InputField->SetText("  ");
  EXPECT_FALSE(TapControl("SendButton"));
  ChatWindow().InputField->SetText("By the pond");
  Tap("SendButton");
  EXPECT_EQ(ChatWindow().InputField->Text(), "");
  EXPECT_EQ(ben.Chat.PublicChannels().Find("Help")->Messages.back().Text, "By the pond");

  // Half a second later the title tells of the broken connection. Within the next six seconds the
  // window must connect again by itself and return to Help, not to the first channel.
  server_.BreakLines(Engine::OnlineService::Chat);
  Pass(0.5);
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Not connected");
  Pass(6);
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Help");
  EXPECT_EQ(Chat().ChatHistory().size(), 3u);
}

TEST_F(OpenChat, WhatOthersWriteIsNeverMarkup) {
  Other& joker = Talker("<size=64>Jo");
  // The tags must appear as they were typed, even the one that would end a noparse block. The line
  // break becomes a space: otherwise "Ada : me" would stand on a line of its own and look like
  // Ada's words.
  joker.Chat.Publish("General", "</noparse><b>loud<br>\nAda : me");
  Pass();
  EXPECT_TRUE(Conversation().ends_with("\n<size=64>Jo : </noparse><b>loud<br> Ada : me")) << Conversation();
}

TEST_F(OpenChat, GoesOnWhenASenderIsNeverFound) {
  // The sender's name can't be looked up while this is held. The message is kept back, also when
  // the channels are switched to and fro, until lookUpSeconds have passed; then it appears under
  // the name Drovask.
  server_.Hold("GetUserData");
  Other& ben = Talker("Ben");
  ben.Chat.Publish("General", "Hello");
  Pass();
  Tap("RightButton");
  Tap("LeftButton");
  Pass(1);
  EXPECT_EQ(Conversation(), "");
  Pass(ChatInterface::lookUpSeconds);
  EXPECT_EQ(Conversation(), "Drovask : Hello");
}

TEST_F(OpenChat, ANewcomerIsKnownByTheNameThatHeChoosesLater) {
  Other& newcomer = Meet("Newcomer", /*hasChosenIt=*/false);
  newcomer.Ask(Backend::UpdateUserData{{{"Level", "1"}}, Backend::Permission::Public});
  newcomer.Chat.Subscribe("General", 0);
  Pass();
  newcomer.Ask(Backend::SetDisplayName{"Ben"});
  newcomer.Chat.Publish("General", "Hello");
  Pass();
  EXPECT_EQ(Conversation(), "Drovask : joined the channel\nBen : Hello");
}

TEST_F(OpenChat, APrivateConversationStaysChosenWhileChannelsComeAndGo) {
  Other& ben = Meet("Ben");
  ChatWindow().ShowPrivateChat(ben.Id());
  Pass();
  ben.Tell("Psst");
  // A group signal travels by the same private way as the words do. It must not turn up in the
  // conversation, which the check below shows.
  ben.Tell("GroupLeave_" + ben.Id() + ";1");
  // A new channel changes the list behind the selector; the choice must stay with Ben and not slip
  // to a neighbour.
  Chat().JoinChatChannel("Encounter_A");
  Pass();
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Ben");
  EXPECT_EQ(Conversation(), "Drovask : would like to talk in private\nBen : Psst");
  ChatWindow().InputField->SetText("A secret");
  Tap("SendButton");
  EXPECT_TRUE(ben.WasTold("A secret"));

  Tap("RightButton");
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "General");
  ChatWindow().ShowPrivateChat(ben.Id());
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Ben");
}

TEST_F(OpenChat, APrivateMessageIsMarkedUntilTheWindowOpensWithIt) {
  const auto& mark = *Engine::Instantiate(chatButton, &hub.Object()).GetBelow<UnreadChatDot>();
  ChatWindow().HideChatPanel();
  Other &ben = Meet("Ben"), &cleo = Meet("Cleo");
  EXPECT_FALSE(mark.Dot->IsActive());
  ben.Tell("Psst");
  Pass();
  cleo.Tell("Hello");
  Pass();
  EXPECT_TRUE(mark.Dot->IsActive());

  // The latest sender comes first: the first opening shows Cleo and the second Ben. The mark is
  // checked before each opening, so it has to outlast the first one, while Ben's message is still
  // unread.
  for (const char* latest : {"Cleo", "Ben"}) {
    EXPECT_TRUE(mark.Dot->IsActive());
    ChatWindow().ShowChatPanel();
    Pass();
    EXPECT_EQ(ChatWindow().ChatSelector->Title(), latest);
    ChatWindow().HideChatPanel();
  }
  EXPECT_FALSE(mark.Dot->IsActive());

  // Unsent words hold the window at the last conversation. Without them, Cleo's new message would
  // have drawn it to her, as in the loop above.
  ChatWindow().InputField->SetText("To Ben");
  cleo.Tell("Are you there?");
  Pass();
  ChatWindow().ShowChatPanel();
  EXPECT_EQ(ChatWindow().ChatSelector->Title(), "Ben") << "who is writing isn't led away";
}

TEST_F(OpenChat, TheStripShowsTheLastLineAndSlidesAway) {
  auto& strip = *Engine::Instantiate(chatStrip, &hub.Object()).GetBelow<ChatButtonContainer>();
  ChatWindow().HideChatPanel();
  Talker("Ben").Chat.Publish("General", "<b>Hello");
  Pass();
  EXPECT_EQ(strip.ChatText->Words(), "Ben : <b>Hello");
  // Sliding away moves the container to the left and makes its content fully transparent, so both
  // are checked.
  Tap("ChatStripArrow");
  EXPECT_FLOAT_EQ(strip.ChatTextContainer->AnchoredPosition().x, -556);
  EXPECT_EQ(strip.ContentCanvasGroup->Alpha, 0);
}

}  // namespace
}  // namespace Game
