// Offers the player a boost, once for each level, after he has lost it several times: in the break before the next try.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"

class BoostSO;

class BoostOffer : public Component {
public:
    Needed<BoostSO> boost;
    LocalizedString title;
    int losses = 2;  // of the same level, until the offer comes

    FIELDS(BoostOffer, Component, boost, title, losses)

protected:
    void OnFirstFrame() override;

private:
    void OnLose();
    void Offer();
    bool IsUseful() const;
    int lostLevel = 0, lost = 0;
};
