#include "game/ui/widgets/WaveMark.h"
#include "engine/data/Registry.h"

REGISTER(WaveMark);

void WaveMark::Show(int wavesAhead) {
    ahead->SetActive(wavesAhead > 0);
    now->SetActive(wavesAhead == 0);
    done->SetActive(wavesAhead < 0);
}
