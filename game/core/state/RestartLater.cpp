#include "game/core/state/RestartLater.h"
#include "engine/object/Statics.h"
#include "engine/shared/Hear.h"
#include "game/core/RunBoard.h"
#include "game/ui/InterfaceBoard.h"

namespace {
class LaterRestart : public Object {
public:
    void Await(bool isOn) {
        Hear(TheInterface().onCloseTabs, isOn, this, &LaterRestart::Restart);
        Hear(TheRun().requestRestartLevel, isOn, this, &LaterRestart::End);
    }

private:
    /// The end of a level also closes the sections. No restart then, since it would undo the victory.
    void Restart() {
        if (TheRun().HasLevelEnded()) return;
        End();
        TheRun().requestRestartLevel->Raise();
    }
    void End() { Await(false); }
};
}  // namespace

void RestartLevelLater() { Statics<LaterRestart>().Await(true); }
