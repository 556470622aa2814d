#include "game/spare/kit/KV_UIPack.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/spare/kit/KV_ButtonParts.h"
#include "game/spare/kit/KV_UISettings.h"

REGISTER(KV_UIPack);
REGISTER(KV_UIPackSetter);
REGISTER(KV_UISettings);

void KV_UISettings::ApplyPack() {
    if (auto* setter = TheWorld().Find<KV_UIPackSetter>(); setter && spritesPack) setter->SetPack(*spritesPack);
}

const Ref<KV_UIPack>& KV_UIPackSetter::Pack() const { return settings ? settings->spritesPack : pack; }
void KV_UIPackSetter::SetPack() { if (Pack()) SetPack(*Pack()); }

void KV_UIPackSetter::SetPack(const KV_UIPack& to) {
    if (pauseButton) pauseButton->SetSprites(to.pauseButtonDown, to.pauseButtonUp);  // it looks pressed while the game is held
    if (vibrationButton) vibrationButton->SetSprites(to.vibrationOnUp, to.vibrationOffUp);
    if (audioButton) audioButton->SetSprites(to.audioOnUp, to.audioOffUp);
    for (auto& [button, look] : {std::pair(reloadButton, to.reloadUp), {winContinueButton, to.winContinueUp}, {winRetryButton, to.winRetryUp}, {loseRetryButton, to.loseRetryUp}})
        if (button) button->SetColour(look);
    for (auto& [picture, sprite] : {std::pair(winImage, to.win), {loseImage, to.lose}, {starsBackground, to.starsBackground}, {starLeft, to.starLeft},
                                    {starMiddle, to.starMiddle}, {starRight, to.starRight}})
        if (picture) picture->SetSprite(sprite);
    for (auto& picture : shineImages) if (picture) picture->SetSprite(to.shine);
    for (auto& label : labels) if (label) label->SetInk(to.labelFont);
    for (auto& label : buttonLabels) if (label) label->SetInk(to.buttonFont);
}
