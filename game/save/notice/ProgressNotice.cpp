#include "game/save/notice/ProgressNotice.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/cloud/KV_Login.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(ProgressNotice);

void ProgressNotice::OnFrame() {
    Trouble trouble = Statics<PreferenceFile>().GetTrouble();
    if (std::exchange(shown, trouble) != trouble) Show(trouble);
    if (!IsCovered()) Ask(trouble);
}

void ProgressNotice::Show(Trouble trouble) {
    bool isLasting = trouble == Trouble::InUse || trouble == Trouble::Refused;
    strip->SetActive(isLasting);
    if (isLasting) text->SetText(trouble == Trouble::Refused ? refused.Get() : inUse.Get());
}

/// Shows one question or notice at a time. Newer progress on the disk can't be loaded in a running game, so that one restarts the
/// game.
void ProgressNotice::Ask(Trouble trouble) {
    using enum PreferenceFile::Rescue;
    if (trouble == Trouble::MovedOn) return Tell(movedOn, aboutMovedOn, startAgain, [] { Application::Get().Restart(); });
    auto rescue = Statics<PreferenceFile>().TakeRescue();
    if (rescue == Synced) return Tell(cutOff, fromDisk, goOn, {});
    if (rescue != None) return Tell(damaged, rescue == Copy ? fromCopy : fromRest, goOn, {});
    if (!cloudSave->isUndecided || std::exchange(hasAsked, true)) return;
    if (auto* account = TheWorld().Find<KV_Login>(true)) LevelBreak::Ask(Occasion::Question, Moment::Free, {account, &KV_Login::AskWhichToKeep});
}

void ProgressNotice::Tell(const LocalizedString& title, const LocalizedString& about, const LocalizedString& button, std::function<void()> then) {
    PopupConfirmData notice;
    notice.Title = title.Get();
    notice.Description = about.Get();
    notice.PositiveButton = button.Get();
    notice.PositiveAction = std::move(then);
    notice.DisableNegativeButton = true;
    LevelBreak::Ask(Occasion::News, Moment::OverThis, {this, [notice] { TheInterface().openConfirm->Raise(notice); }});
}
