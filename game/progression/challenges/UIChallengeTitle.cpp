#include "game/progression/challenges/UIChallengeTitle.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"

REGISTER(UIChallengeTitle);

void UIChallengeTitle::OnFirstFrame() { TheRun().afterLoadingLevel->Register(this, &UIChallengeTitle::Write); }

void UIChallengeTitle::Write() {
    auto challenge = TheBattle().challengeMode->GetValue() ? TheBattle().currentChallenge->GetValue() : nullptr;
    if (challenge) label->SetText(fmt::format("{} {}", challenge->NameLocalized.Get(), challenge->ChallengeDifficulty()));
}
