#pragma once
#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/text_field.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// The popup in which the player names the selected built robot, and records the few words that it says when it comes
/// into the ring. A name is kept at once; a recording when OK confirms it, in the file of the robot's slot.
class RecordRobotVOScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  /// A recording that was not confirmed is gone, whichever way the popup closes.
  void HideScreen() override;

  /// Only letters, digits and _ : # ! - + may stand in a name.
  static std::string ValidateUserName(const std::string& name);

  void Start() override;

 private:
  void GetInputFromUser();
  void RecordBtnClicked();
  void ListenBtnClicked();
  void OkBtnClicked();
  void AskWhetherToReplace();
  void CbPermissionStatus();
  void StartRecording();
  /// With the new recording, or as it was.
  void Finish(bool keepsRecording);
  void Close();

  void ShowTutorial();
  void SetButtons(bool isOn);
  void ShowTime(float seconds);
  /// While it records or plays.
  Routine startProgressbar();

  Child<Button> m_objCloseBtn{this, "popup_close_btn"};
  Child<TextField> m_objCustRobName{this, "name_input_btn"};
  Child<Button> m_objRecordBtn{this, "record_button"};
  Child<Button> m_objListenBtn{this, "listen_button"};
  Child<ProgressBar> m_objTimeProgress{this, "time_progress"};
  Child<Label> m_objTimeTxt{this, "time_text"};
  Child<Object> m_objRecording{this, "recording_button"};
  Child<Object> m_transNameInputTutorial{this, "name_input_tutorial"};
  Child<Object> m_transRecordVOTutorial{this, "record_vo_tutorial"};
  Child<Button> m_objOkBtn{this, "ok_button"};
};
