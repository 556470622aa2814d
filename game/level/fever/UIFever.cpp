#include "game/level/fever/UIFever.h"
#include "engine/data/Registry.h"
#include "game/level/BattleBoard.h"

REGISTER(UIFever);

void UIFever::OnFirstFrame() {
    text->SetLocalScale(Vector3(0));
    TheBattle().feverActive->onChange.Register(this, &UIFever::Show);
}

void UIFever::Show(bool isActive) {
    if (!isActive) return;
    animation.Kill();
    float size = TheBattle().bossSpawned->GetValue() ? besideGiant : 1;
    animation = TweenSequence(this, Clock::Scaled)
                    .Append(Tween::Scale(*text, size, timeOpenAnimation, Clock::Scaled).SetEase(Ease::OutBounce))
                    .Wait(timeToClose)
                    .Append(Tween::Scale(*text, 0, timeCloseAnimation, Clock::Scaled).SetEase(Ease::InBounce))
                    .Run();
}
