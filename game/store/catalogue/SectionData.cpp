#include "game/store/catalogue/SectionData.h"

REGISTER(SubSectionData);
REGISTER(SectionData);
