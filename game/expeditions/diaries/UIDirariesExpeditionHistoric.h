// An expedition that came home, as the diaries remember it.
#pragma once
#include "game/expeditions/diaries/UIDiaryEntry.h"

struct ExpeditionCompletedHistoric;

class UIDirariesExpeditionHistoric : public UIDiaryEntry {
public:
    void Setup(const ExpeditionCompletedHistoric&);
    FIELDS(UIDirariesExpeditionHistoric, UIDiaryEntry)
};
