// Lists at the end of a game what the player never met: --unseen. It doesn't influence the game.
#pragma once
#include "engine/object/Component.h"
#include <set>
#include <string>

class Unseen : public Component {
public:
    static Unseen& Begin();
    void Print() const;
    FIELDS(Unseen, Component)

protected:
    void OnFrame() override;

private:
    using Names = std::set<std::string, std::less<>>;
    struct Kind {
        Names all, met;
        void Print(const char* title) const;
    };
    static Kind FindTemplates();
    static Kind FindOperations();
    static Kind FindWeapons();

    Kind screens, enemies, places;
    float untilLook = 0;
};
