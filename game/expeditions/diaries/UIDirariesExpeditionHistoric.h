// The diaries' entry of a past expedition.
#pragma once
#include "game/expeditions/diaries/UIDiaryEntry.h"

struct ExpeditionCompletedHistoric;

class UIDirariesExpeditionHistoric : public UIDiaryEntry {
public:
    void Setup(const ExpeditionCompletedHistoric&);
    FIELDS(UIDirariesExpeditionHistoric, UIDiaryEntry)
};
