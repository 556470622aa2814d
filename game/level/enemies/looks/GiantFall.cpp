#include "game/level/enemies/looks/GiantFall.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/time/Tween.h"
#include "engine/view/camera/Camera.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/vibration/VibrationSO.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/camera/HeldBreath.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(GiantFall);

void GiantFall::OnFirstFrame() { Get<EnemyController>()->OnDie.Register(this, &GiantFall::Begin); }

/// False for giants who come with a wave: they fall while the fight goes on.
bool GiantFall::EndsLevel() const { return TheBattle().finalBoss->GetValue() == Ref<SceneObject>(&GetObject()); }

void GiantFall::Begin() {
    if (!Get<EnemyController>()->Died()) return;  // he runs away
    if (auto* figure = GetInChildren<FigureModel>(true)) {
        constexpr float white = 1.6f;
        Tween::Count(this, white, 0.f, 0.22f, Clock::Real, [figure](float now) { figure->SetPaint(Paint::Highlight, now); }).SetEase(Ease::InQuad);
    }
    if (EndsLevel()) HoldBreath();
    After(this, landsAfter, Clock::Scaled, [this] { Land(); });
}

void GiantFall::HoldBreath() {
    HeldBreath().Begin(*this);
    zoomInOut->Raise({5, 1.4f, 0.5f});
}

void GiantFall::Land() {
    SceneObject& self = GetObject();
    constexpr float behind = 0.6f;  // his feet stay where they were
    const Vector3 back = self.GetPosition() - self.GetAhead() * behind * weight;
    ParticleEffect::Show(burst, back, {0, 0, 1}, 1.5f * weight);
    KV_AudioHelper::Play(thump);
    TheBattle().shakeCamera->Raise(EndsLevel() ? ShakeCameraType::Hard : ShakeCameraType::Light);
    rumble->Vibrate();
    DropWhatHeHolds();
    for (int i = 0; i < pieces; ++i) Throw("wreckage", i % 4, glm::translate(Matrix(1), back + Vector3(0, 0.5f * weight, 0)), i);
    if (EndsLevel() && !TheBattle().challengeMode->GetValue()) DropAward();
}

void GiantFall::DropWhatHeHolds() {
    auto* figure = GetInChildren<FigureModel>(true);
    if (!figure || !figure->GetShape()) return;
    for (auto& [joint, what] : figure->GetShape()->holds.entries) {
        const Matrix hand = figure->GetJointPlace(joint);
        figure->Hold(joint, "");
        Throw(what, 0, hand, pieces);
    }
}

/// Throws a figure off him: it flies in a bow to one side, leaps up once more, and dissolves together with him.
void GiantFall::Throw(const std::string& what, int look, const Matrix& place, int number) {
    SceneObject& piece = TheWorld().Create(what, &GetObject());
    auto& model = piece.Add<FigureModel>();
    model.SetFigure(what);
    model.SetLook(look);
    const Vector3 from = place[3];
    const glm::mat3 axes(glm::normalize(Vector3(place[0])), glm::normalize(Vector3(place[1])), glm::normalize(Vector3(place[2])));
    piece.SetPosition(from);
    piece.SetTurn(glm::quat_cast(axes));
    const float share = std::fmod(0.31f + float(number) * 0.618f, 1.f), side = 2 * share - 1;  // spread evenly, without using up random numbers
    const Vector3 way = weight * Vector3(2.4f * side, 0, 0.4f - 1.1f * std::abs(side));
    const float height = weight * (1 + 0.5f * share), ground = 0.12f - from.y;
    Tween::Count(&piece, 0.f, 1.f, 0.95f, Clock::Scaled, [&piece, from, way, height, ground](float t) {
        constexpr float lands = 0.66f;
        const float first = std::min(1.f, t / lands), again = std::max(0.f, t - lands) / (1 - lands);
        const float up = 4 * height * (first * (1 - first) + 0.2f * again * (1 - again));
        piece.SetPosition(from + way * t + Vector3(0, ground * first * first + up, 0));
    }).SetEase(Ease::Linear);
    Tween::Turn(piece, {90, 200 * side, 360 * side}, 0.95f, Clock::Scaled).SetEase(Ease::OutQuad);
    auto dissolveAsHeDoes = [&model, body = Ref(GetInChildren<FigureModel>(true))](float) {
        if (body) model.SetPaint(Paint::Dither, body->GetPaint().numbers[Paint::Dither]);
    };
    Tween::Count(&piece, 0.f, 1.f, dissolvesAfter + dissolveSeconds - landsAfter, Clock::Scaled, dissolveAsHeDoes);
}

/// Lets the award fly to the wallet. The drops are worth nothing: the victory has paid it, and the wallet shows it as they arrive.
void GiantFall::DropAward() {
    auto* camera = Camera::GetMain();
    auto wallet = GameBoxHelper::GetCurrency(TheBattle().levelAward->GetValue().Currency);
    if (!camera || !wallet) return;
    for (int i = 0; i < drops; ++i) {
        const float turn = float(i) * 2.4f, away = (0.7f + 0.9f * float(i) / float(drops)) * weight;
        const Vector3 place = GetObject().GetPosition() + Vector3(std::cos(turn) * away, 0.6f, std::sin(turn) * away * 0.6f);
        After(this, 0.02f * float(i), Clock::Real, [=] { wallet->SpawnDrop(0, camera->ToScreen(place) * Vector3(1, 1, 0)); });
    }
}
