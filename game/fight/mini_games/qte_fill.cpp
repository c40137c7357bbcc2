#include "engine/core/object.h"
#include "engine/ui/controls/progress_bar.h"
#include "game/fight/mini_games/special_move_qte_handler.h"

namespace {

/// Shows how far the duel around it has come: fills the bar on its object, or lets its object grow.
class QTEFill final : public Component {
 public:
  bool isTapQte = false;  // it grows

  void Describe(Members& m) override { m("isTapQte", isTapQte); }
  void Start() override { qteHandler = object->GetInParents<SpecialMoveQTEHandler>(); }
  void Update() override {
    const float value = qteHandler->Progress();
    if (isTapQte) {
      object->SetLocalScale({value, value, 1});
    } else {
      object->Need<ProgressBar>().SetValue(value);
    }
  }

 private:
  Ref<SpecialMoveQTEHandler> qteHandler;
};
const RegisterComponent<QTEFill> s_class;

}  // namespace
