#pragma once
#include "engine/core/component.h"

/// Keeps a robot moving that presents itself before or after a fight: at their ends its clips call these operations,
/// and each starts the loop that goes on from there. config/animation/prefight.txt tells which clip calls which.
class PrefightAnimationEvents final : public Component {
 public:
  void OnPrefightAnimationEnd() { Play("prefight_loop"); }
  void OnPrefightAnimationEnd_Flip() { Play("prefight_loop_flip"); }
  void OnPrefightEntry2End() { Play("prefight_entry2_loop"); }
  void OnPrefightEntry2End_Flip() { Play("prefight_entry2_loop_flip"); }
  void OnResultscreenWin1End() { Play("resultscreen_win1_loop"); }
  void OnResultscreenWin1End_Flip() { Play("resultscreen_win1_loop_flip"); }
  void OnResultscreenWin2End() { Play("resultscreen_win2_loop"); }
  void OnResultscreenWin2End_Flip() { Play("resultscreen_win2_loop_flip"); }
  void OnResultscreenLoseEnd() { Play("resultscreen_lose_loop"); }
  void OnResultscreenLoseEnd_Flip() { Play("resultscreen_lose_loop_flip"); }

 private:
  void Play(const char* clip);
};
