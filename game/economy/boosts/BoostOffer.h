// Whoever loses a level again is offered a boost for the next try, in the break before it. He is asked once for each level.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"

class BoostSO;

class BoostOffer : public Component {
public:
    Needed<BoostSO> boost;
    LocalizedString title;
    int losses = 2;  // in a row

    FIELDS(BoostOffer, Component, boost, title, losses)

protected:
    void OnFirstFrame() override;

private:
    void OnLose();
    void Offer();
    bool IsUseful() const;
    int lostLevel = 0, lost = 0;
};
