#pragma once
#include "engine/tween/easing.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/widgets/spark_burst.h"

class Button;

/// One fight on a way of fights: the career's map, its ladders and the challenges. `<fightnode/>` puts one into a
/// layout; the screens make copies of it. Bars join it to its neighbours.
class Ugui_CareerFightContainer final : public Component {
 public:
  /// How a node looks when its animation begins.
  enum class eAnimState { Active, Locked };
  /// What the player can do with the fight.
  enum class State { Completed, Current, Locked };

  /// Copies the node of a layout for the fight with that index. Numbers and names count from 1.
  static Ugui_CareerFightContainer* Make(const Ugui_CareerFightContainer& original, int index, Object* parent);
  void InitLadder();
  /// A tap on the tick of a won fight calls back with the index.
  void InitChallengeFights(int index, std::function<void(int)> callback);
  /// That of the opponent.
  void ShowFace(std::shared_ptr<Picture> face);
  /// Joins the node to its neighbours in a way of so many fights.
  void PlaceInWay(int index, int count);
  void Show(State state, bool isBossNode);
  /// From here the animation of progress takes over.
  void EnableAnimState(eAnimState state, bool isBossNode);
  void DisableFightNode() { object->SetActive(false); }

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;

  // ---- For the animation of progress ----
  Child<Object> goPanel{this, "goPanel"};  ///< holds the button of the next fight
  Child<Toggle> togStartborder{this, "togStartborder"};
  Child<Toggle> togEndborder{this, "togEndborder"};
  Child<Toggle> togProgressborder{this, "togProgressborder"};
  Child<Object> imgProgressFilled{this, "imgProgressFilled"};
  Child<Object> goCompleted{this, "goCompleted"};
  Child<Object> imgCompleted_icon{this, "imgCompleted_icon"};
  Child<Object> goLocked{this, "goLocked"};
  Child<Object> imgActivehand{this, "imgActivehand"};
  Child<Object> imgGlow{this, "imgGlow"};
  Child<Toggle> togFightNo{this, "togFightNo"};
  Child<Label> LabelFightNo{this, "togFightNo"};
  Child<Image> imgBoss{this, "imgBoss"};
  Child<Object> goBossLocked{this, "goBossLocked"};
  Child<SparkBurst> VFXObject{this, "VFXObject"};
  Easing compicon_Scale_AC = Ease::OutBack, compicon_Fade_AC = Ease::OutQuad;
  Easing Locked_Scale_AC = Ease::OutQuad;
  Easing HandIcon_Scale_AC = Ease::OutBack, HandIcon_Fade_AC = Ease::OutQuad;

 private:
  void OnCompletedBtnClicked();

  Child<Image> imgFace{this, "imgFace"};
  Child<Button> btnCompleted{this, "btnCompleted"};
  std::function<void(int)> CompletedCallbackfunc;
  int FightIndex = 0;
};
