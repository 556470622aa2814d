// How the scripted player defends the train: it turns the gun to the nearest zombie, and holds the finger there.
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/view/camera/Camera.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/sidegames/train/TD_EnemyController.h"
#include "game/sidegames/train/TD_SpawnManager.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "game/sidegames/train/Train.h"
#include "game/sidegames/train/UIPopupMiniGameConfirm.h"

static bool AimAtNearest(Hand& hand) {
    auto* gun = TheWorld().Find<Train>();
    if (!gun || gun->run->State() == TD_State::GameOver || !Camera::GetMain()) return false;
    Vector3 here = gun->turrentRoot->GetObject().GetPosition(), nearest(0, 0, 1e6f);
    for (auto& enemy : gun->horde->Alive()) {
        Vector3 way = enemy->GetObject().GetPosition() - here;
        if (glm::length(way) < glm::length(nearest)) nearest = way;
    }
    float degrees = glm::degrees(std::atan2(nearest.x, nearest.z)) - gun->CurrentRotationY();
    Vector2 window = Camera::GetMain()->GetPixelSize(), middle = window * Vector2(0.5f, 0.4f);
    float reach = window.x * 0.45f, across = std::clamp(degrees / gun->DegreesPerPixel(), -reach, reach);
    hand.Drag(middle, middle + Vector2(across, 0), 0.15f);
    return true;
}

/// The scripted player needs a move for this button, since it isn't lit like a gift's.
static bool AgreeToMiniGame(Hand& hand) {
    auto* question = TheWorld().Find<UIPopupMiniGameConfirm>();
    return question && question->IsOpen() && hand.Tap(question->positiveButton->GetObject());
}

static const PlayerMove agreeToMiniGame("agrees to a side game", 20, AgreeToMiniGame);
static const PlayerMove aimAtNearest("defends the train", 0, AimAtNearest);
