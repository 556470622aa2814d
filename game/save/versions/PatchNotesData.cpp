#include "game/save/versions/PatchNotesData.h"
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(PatchNotesData);

static constexpr const char* shownKey = "ShowedPatchNote";

std::string PatchNotesData::GetVersion() const { return GetApplicationVersion ? std::string(Application::version) : Version; }
bool PatchNotesData::Showed() const { return playerConfigs->Get(shownKey, "") == GetVersion(); }
/// Decides whether to show the notes. For a player who began with this version they count as shown, since nothing is new to him.
void PatchNotesData::CheckCanShow() {
    if (playerConfigs->Get(shownKey, "").empty() && TheRun().Level() < LevelToStartShow) OnShow();
    canShowPatchNotes->SetValue(!Showed() && TheRun().Level() >= LevelToStartShow);
}
void PatchNotesData::OnShow() { playerConfigs->Set(shownKey, GetVersion()); }
