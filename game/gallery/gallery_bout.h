#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/scene/template.h"

class ClipPlayer;

/// Two robots of the gallery that trade blows, with sparks where a fist lands. The last blow tears an arm off.
class GalleryBout final : public Component {
 public:
  struct Blow {
    std::string clip;  // its reaction has the same name with "reaction" behind it
    int lands = 10;    // frame
    std::string fist;  // the bone that hits
    std::shared_ptr<Template> sparks;
    void Describe(Members& m);
  };
  Ref<Object> first;  // stands of GalleryRobots
  Ref<Object> second;
  std::vector<Blow> blows;
  float pause = 0.35f;  // seconds between two blows
  int count = 9;        // of all blows

  void Describe(Members& m) override;
  void Start() override;

 private:
  Routine Box();
  static void TearArmOff(const Object& robot);
  static ClipPlayer* Fighter(Object* stand);
};
