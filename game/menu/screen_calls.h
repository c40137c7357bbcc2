#pragma once
#include <functional>
#include <initializer_list>
#include <string>

#include "engine/core/component_class.h"

class Control;
class MainController;
class Object;
enum class SoundEffect : int;
enum class eUGUIScreenPanels : int;

/// What nearly every screen of the menus does when the player taps something.
namespace ScreenCalls {

/// Only in the menu scene.
MainController& Menu();
/// Another screen in place of the current one, by its name in screen_names.h.
void Open(const std::string& screenName);
void Play(SoundEffect sound);
void PlayTap();
/// Runs an operation by name, for those who can't include the screen, popup or manager. False: no loaded scene has that
/// class, or it has no such operation.
bool Call(std::string_view className, std::string_view operation, const CallArgument& argument = {});
/// What lies behind a screen and over it. Those that don't stand yet are left out.
void ShowPanels(std::initializer_list<eUGUIScreenPanels> panels);
/// A message with an OK button, which closes it and leads on. Title and text may be keys; the box takes over the
/// picture.
void Tell(const std::string& title, const std::string& message, std::function<void()> onRead = {},
          Object* picture = nullptr);
/// For what needs the internet: a player who is offline is told so.
bool CheckOnline();
/// A question with the buttons "Yes" and "No", with texts like those of `Tell`. The cross also says no, unless
/// `onCross` is there for those who leave it open.
void Ask(const std::string& title, const std::string& message, std::function<void(bool isYes)> onAnswer,
         std::function<void()> onCross = {});
/// Something online has failed. `message` is a key; the buttons are "Try again" and "OK", and close nothing by
/// themselves.
void AskToRetry(const char* message, std::function<void(Control&)> onRetry, std::function<void(Control&)> onOk);
/// Saves, and answers the key of what the player is told of that before he leaves the game.
const char* SaveBeforeQuitting();
/// For the back key where there is no way back.
void AskWhetherToQuit(std::function<void(bool leaves)> onAnswer = nullptr);

}  // namespace ScreenCalls
