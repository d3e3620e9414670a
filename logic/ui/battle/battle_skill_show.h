#pragma once
#include "logic/text/battle_info.h"
#include "logic/ui/kit/ui_window.h"

class battleLogic;

// The name of a great skill over its caster. For a second all fighters stand still, and all but the caster darken.
class battleSkillShow final : public uiWindow {
public:
    explicit battleSkillShow(battleLogic& manager);
    void showSkill(std::string_view strName, actorOrder caster);
    void setVisible(bool bShow) override;                        // hidden, the battle goes on at once
    void tick(tickTime dt);

private:
    void pause(bool bPause);

    battleLogic& manager;
    actorOrder caster;
    std::optional<timer> time;                                   // while the battle stands still
    const std::array<widget, 4> tLabels;
};
