#include "game/ui/widgets/UILock.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"

REGISTER(UILock);

void UILock::Setup(const Gate& gate) {
    opens = gate;
    opens.Watch({this, &UILock::Refresh});
    Refresh();
}

void UILock::Refresh() {
    text->SetText(opens.GetText());
    GetObject().SetActive(!opens.IsOpen());
    if (behind) behind->SetActive(opens.IsOpen());
}
