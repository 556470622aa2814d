// What the player has for allies. Nobody can be recruited yet: he has none.
#pragma once

struct RecruitManager {
    static int AmountAlliesObtained() { return 0; }  // ever
};
