#pragma once

/// What a player at a PC is told and asked in the window, whatever scene is open.
namespace WindowQuestions {

/// He closes the window: the question of the back key on the home screen. A fight pauses meanwhile. False: he closes it
/// once more, or nothing can be asked yet.
bool AskBeforeClosing();

}  // namespace WindowQuestions
