#include "game/progression/challenges/UIChallengeTitle.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"

REGISTER(UIChallengeTitle);

void UIChallengeTitle::OnFirstFrame() { onLevelLoad->Register(this, &UIChallengeTitle::Write); }

void UIChallengeTitle::Write() {
    auto challenge = challengeMode->GetValue() ? challengeConfiguration->GetValue() : nullptr;
    if (challenge) label->SetText(fmt::format("{} {}", challenge->NameLocalized.Get(), challenge->ChallengeDifficulty()));
}
