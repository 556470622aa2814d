#include "game/level/run/WaveEnd.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/view/camera/Camera.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/camera/HeldBreath.h"

REGISTER(WaveEnd);

void WaveEnd::OnFirstFrame() {
    TheBattle().onEarn->Register(this, [this](const EarnConfig& earned) { last = earned.Position; });
    TheBattle().onEndSlot->Register(this, &WaveEnd::Show);
}

void WaveEnd::Show() {
    auto* camera = Camera::GetMain();
    if (!TheRun().IsPlaying() || TheBattle().finalBoss->View() || TheBattle().challengeMode->GetValue() || !camera) return;
    HeldBreath{.slow = 0.5f, .holdSeconds = 0.2f, .backSeconds = 0.1f}.Begin(*this);
    const float reach = 0.13f * std::min(camera->GetPixelSize().x, camera->GetPixelSize().y);
    for (int i = 0; i < coins; ++i) {
        const float angle = glm::pi<float>() * (0.1f + 0.8f * float(i) / float(coins - 1));
        const Vector3 place = last + reach * Vector3(std::cos(angle) * 1.4f, std::sin(angle), 0);
        After(this, 0.02f * float(i), Clock::Real, [place] { GameBoxHelper::GetCurrency(Currency::Money)->SpawnDrop(0, place); });
    }
}
