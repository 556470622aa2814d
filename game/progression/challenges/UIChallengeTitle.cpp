/*
 * After a level is loaded, replaces the label's text with the current challenge's title, and
 * leaves it alone if there is no challenge.
 */
#include "game/progression/challenges/UIChallengeTitle.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/level/run/ChallengeLevel.h"

REGISTER(UIChallengeTitle);

void UIChallengeTitle::OnFirstFrame() { TheRun().afterLoadingLevel->Register(this, &UIChallengeTitle::Write); }

void UIChallengeTitle::Write() {
    if (auto challenge = ChallengeLevel::Current()) label->SetText(challenge->GetTitle());
}
