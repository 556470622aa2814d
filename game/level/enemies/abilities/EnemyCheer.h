// An enemy that has to wait behind others cheers them on: each one that it sees hits harder.
#pragma once
#include "engine/object/Ref.h"

class EnemyController;

class EnemyCheer {
public:
    void Advance(EnemyController& waiting, float seconds);
    void Stop(const EnemyController& waiting);

private:
    float waited = 0;
    int lastChange = -1;  // FieldView::CountChanges() of the waiting enemy when it last looked
    std::vector<Ref<EnemyController>> cheered;
};
