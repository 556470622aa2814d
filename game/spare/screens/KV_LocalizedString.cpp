/*
 * Sends a formatted translation to its listeners at the start, on a change of language and when
 * the reference is replaced.
 */
#include "game/spare/screens/KV_LocalizedString.h"
#include "engine/data/Registry.h"

REGISTER(KV_LocalizedString);

void KV_LocalizedString::OnEnable() {
    Statics<Texts>().onLanguageChange.Register(this, &KV_LocalizedString::RefreshString);
    // Before the first frame OnFirstFrame does this; later, it catches up on changes missed while
    // disabled.
    if (hasBegun) RefreshString();
}
void KV_LocalizedString::OnFirstFrame() {
    hasBegun = true;
    RefreshString();
}
void KV_LocalizedString::OnDisable() { Statics<Texts>().onLanguageChange.Unregister(this, &KV_LocalizedString::RefreshString); }

void KV_LocalizedString::SetStringReference(const LocalizedString& to) {
    stringReference = to;
    if (hasBegun && IsActiveAndEnabled()) RefreshString();
}

void KV_LocalizedString::RefreshString() {
    // An empty reference sends nothing, so listeners keep their text.
    if (!stringReference.IsEmpty()) onUpdateString.Invoke(FillText(stringFormat, stringReference.Get()));
}
