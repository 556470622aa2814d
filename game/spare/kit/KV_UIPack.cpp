/*
 * Spreads the values of one KV_UIPack over the buttons, labels and pictures of a scene. A call
 * starts either at the settings, which look for a setter in the world, or at the setter, which
 * chooses its pack by Pack(); both end in SetPack(const KV_UIPack&). Parts that aren't assigned
 * are skipped, so a scene needs only some of them.
 */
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
    // Hands over this asset's pack directly, whichever pack the setter would choose itself.
    if (auto* setter = TheWorld().Find<KV_UIPackSetter>(); setter && spritesPack) setter->SetPack(*spritesPack);
}

// With settings, their pack counts even if it is empty; the setter's own is then not used as a
// substitute.
const Ref<KV_UIPack>& KV_UIPackSetter::Pack() const { return settings ? settings->spritesPack : pack; }
void KV_UIPackSetter::SetButton(Button& button, const std::string& up, const std::string& down) {
    button.SetColour(up);
    button.SetPressedColour(down);
}

void KV_UIPackSetter::SetPack() { if (Pack()) SetPack(*Pack()); }

void KV_UIPackSetter::SetPack(const KV_UIPack& to) {
    if (pauseButton)  // it looks pressed while the game is paused
        pauseButton->SetSprites(to.pauseButtonDown, to.pauseButtonDown, to.pauseButtonUp, to.pauseButtonDown);
    if (vibrationButton) vibrationButton->SetSprites(to.vibrationOnUp, to.vibrationOnDown, to.vibrationOffUp, to.vibrationOffDown);
    if (audioButton) audioButton->SetSprites(to.audioOnUp, to.audioOnDown, to.audioOffUp, to.audioOffDown);
    if (reloadButton) SetButton(*reloadButton, to.reloadUp, to.reloadDown);
    if (winContinueButton) SetButton(*winContinueButton, to.winContinueUp, to.winContinueDown);
    if (winRetryButton) SetButton(*winRetryButton, to.winRetryUp, to.winRetryDown);
    if (loseRetryButton) SetButton(*loseRetryButton, to.loseRetryUp, to.loseRetryDown);
    // Only the picture is checked: a sprite that the pack leaves empty is passed on as well.
    for (auto& [picture, sprite] : {std::pair(winImage, to.win), {loseImage, to.lose}, {starsBackground, to.starsBackground}, {starLeft, to.starLeft},
                                    {starMiddle, to.starMiddle}, {starRight, to.starRight}})
        if (picture) picture->SetSprite(sprite);
    for (auto& picture : shineImages) if (picture) picture->SetSprite(to.shine);
    for (auto& label : labels) if (label) label->SetInk(to.labelFont);
    for (auto& label : buttonLabels) if (label) label->SetInk(to.buttonFont);
}
