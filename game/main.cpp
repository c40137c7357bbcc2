#include "engine/app/program.h"
#include "game/gallery/lone_start.h"
#include "game/gallery/menu_show.h"
#include "game/loading/window_questions.h"

int main(int argc, char** argv) {
  return Program{.title = "Gearfist Arena",
                 .name = "robot-boxing",
                 .firstScene = "Permission",
                 .startAlone = &LoneStart::RunFor,
                 .openScreen = &MenuShow::Open,
                 .menuScene = "Menu3Dscene",
                 .icon = "byor/legend_ingame_icons/kordath_thumbnail.png",
                 .askBeforeClosing = &WindowQuestions::AskBeforeClosing}
      .Run(argc, argv);
}
