#include "game/ui/widgets/InterfaceParts.h"
#include "engine/system/Application.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/facade/GameBoxHelper.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/economy/types.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(UIRarity);
REGISTER(CanvasController);
REGISTER(CreditsText);
REGISTER(UISetVersion);
REGISTER_AS(SharedEvent<CanvasEnablesData>, CanvasEnablesEvent);

void UIRarity::Setup(Rarity rarity) {
    rarityText->SetText(GameBoxHelper::GetName(rarity));
    Get<Element>()->SetSurface(std::string(EnumName(rarity)));
}

void CanvasController::OnFirstFrame() { TheInterface().switchCanvases->Register(this, &CanvasController::ChangeCanvasState); }

void CanvasController::ChangeCanvasState(const CanvasEnablesData& request) {
    bool isMeant = request.Canvas == canvas;
    switch (request.Options) {
    case CanvasOptions::Disable: if (isMeant) SetCanvasActive(false); break;
    case CanvasOptions::Enable: if (isMeant) SetCanvasActive(true); break;
    case CanvasOptions::OnlyThisActivated: SetCanvasActive(isMeant); break;
    case CanvasOptions::OnlyThisDisabled: SetCanvasActive(!isMeant); break;
    }
}

void CanvasController::SetCanvasActive(bool to) {
    auto* shown = Get<Canvas>();
    if (!shown) return;
    int request = ++requests;
    if (!to || delayToAppear <= 0) return shown->SetEnabled(to);
    After(this, delayToAppear, Clock::Real, [this, request] { if (request == requests) Get<Canvas>()->SetEnabled(true); });
}

void CreditsText::OnFirstFrame() {
    std::string text;
    for (auto& section : credits) {
        if (!text.empty()) text += "<br><br>";
        std::string title = section.Title.Get();
        if (section.titleItalic) title = "<i>" + title + "</i>";
        if (section.titleBold) title = "<b>" + title + "</b>";
        text += title;
        if (!section.Description.empty()) text += "<br>" + section.Description;
    }
    Get<Label>()->SetText(text);
}

void UISetVersion::OnFirstFrame() {
    Get<Label>()->SetLocalized(versionText, fmt::format("v{}", Application::version), InternetTimeHelper::TimeNow().GetParts().year);
}
