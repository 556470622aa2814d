#include "game/level/hud/UIPopupNewEnemy.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/kinds/EnemyData.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(UIPopupNewEnemy);

void UIPopupNewEnemy::OnCreate() {
    UIWindow::OnCreate();
    TheBattle().tellAboutEnemy->Register(this, &UIPopupNewEnemy::Show);
}

void UIPopupNewEnemy::Show(EnemyClass kind) {
    if (auto about = EnemyData::Find(kind)) {
        titleText->SetLocalized(about->Title);
        descriptionText->SetLocalized(about->Subtitle);
        TheInterface().showEnemyPreview->Raise(about->Render);
    }
    Open();
}

void UIPopupNewEnemy::OnOpen() {
    if (openAnimation) openAnimation->Play();
}
void UIPopupNewEnemy::OnClose() {
    TheInterface().endEnemyPreview->Raise();
    if (closeAnimation) closeAnimation->Play();
}
