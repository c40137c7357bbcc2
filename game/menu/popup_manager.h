#pragma once
#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "game/menu/pop_up_base.h"

/// Which of the popups of PROMOTIONAL_EVENT_POPUP is meant by its index.
NAMED_ENUM(ePromotionPopup, WHATS_NEW_UPDATE, LIVE_EVENT_PROMOTION, VERSUS_PROMOTION, OFFER_PROMOTION)

/// The large popups of the home screen, one after the other by their priorities in Popup/popup_priority.txt. It
/// outlives the scenes. Of a group only the most important popup waits, and a full queue takes no more.
class PopupManager final : public Component {
 public:
  struct PopupDetails {
    Ref<PopUpBase> popupObject;
    ePopupType PopupType = ePopupType::NONE;
    int m_index = 0;
    int m_subIndex = 0;
    int priority = 0;  ///< lower ones open earlier
  };

  static PopupManager& Instance();

  /// Queues a popup, and shows it if none is open. Priority -1: that of the table.
  void ActivatePopUp(PopUpBase* popup, ePopupType type, int index, int subIndex, int priority = -1);
  /// A screen that has several popups sets it, queues them all and calls `ShowPopup`: so the most important one is the
  /// first.
  bool bHoldShowPoup = false;
  void ShowPopup();
  /// A popup tells that the player has closed it.
  void DeactivePopup(ePopupType type, int index);

  /// Drops those that wait; the open one stays.
  void Clear() { m_waiting.clear(); }
  /// For the end of a scene: forgets the open one too.
  void EmptyPopups();
  bool IsPopupQueueEmpty() const { return m_waiting.empty() && !m_open; }
  bool PopupActive() const { return m_open.has_value(); }
  bool IsOpen(ePopupType type) const { return m_open && m_open->PopupType == type; }
  /// The one on the screen.
  const std::optional<PopupDetails>& CurrentPopupActive() const { return m_open; }
  /// A popup was opened.
  static inline Event<> OnActivatePopupEvent;

  void Created() override;

 private:
  bool DropsOrReplaces(const PopupDetails& entry);
  void ActivateNextPopup();
  void PrintQueue() const;

  std::vector<PopupDetails> m_waiting;
  std::optional<PopupDetails> m_open;
};
