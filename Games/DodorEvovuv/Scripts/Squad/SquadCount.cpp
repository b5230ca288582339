/*
 * Keeps a label behind the middle runner that reads power against goal, such as 12/300. Each late
 * update hides the label if there is no middle runner or the final run is on, looks up the goal
 * while it is still 0, and moves the node along. The power is summed afresh every time, but the
 * text is rebuilt only when the sum has changed.
 */
#include "Games/DodorEvovuv/Scripts/Squad/SquadCount.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"
#include "Games/DodorEvovuv/Scripts/Squad/CharacterEngine.h"
#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"
#include "Utils/Values/AddSaturated.h"

#include <fmt/format.h>

#include <utility>

namespace Corvalenta::DodorEvovuv
{
COMPONENT(SquadCount, Component, _text, _enoughColor, _place)

void SquadCount::OnLateUpdate()
{
    const auto* const engine = GetNode().GetAbove<CharacterEngine>(Search::All);
    const RunnerCharacter* const middle = engine->IsFinalRun() ? nullptr : engine->Squad().Middle();
    _text->GetNode().SetActive(middle != nullptr);
    if (!middle)
    {
        return;
    }
    if (const auto* const finalRun = _goal == 0 ? FindInScenes<FinalRun>(Search::Active) : nullptr)
    {
        // The first total other than 0 is kept, so the goal stays the same for the rest of the
        // run.
        _goal = finalRun->TotalHealth();
    }
    GetNode().SetPosition(middle->GetNode().ShownPosition() + _place);
    const int power = Power();
    // `exchange` stores the new power and returns the old one. With 3 shown and 5 counted, 3
    // differs from 5 and the label is redrawn.
    if (std::exchange(_shownPower, power) != power)
    {
        _text->SetText(fmt::format("{}/{}", power, _goal));
        // Reaching the goal exactly is enough: 40/40 gets `_enoughColor`, 39/40 stays white.
        _text->SetColor(power < _goal ? Color::White : _enoughColor);
        // Ends a punch that is still running, so that the next one does not start from a swollen
        // scale.
        CompleteTweens(*_text);
        PunchScale(*_text, Vector3{0.3f}, 0.3, /*vibration=*/1);
    }
}

int SquadCount::Power() const
{
    int power = 0;
    // The row alone is not enough: a runner leaves it a moment before his neighbour has taken over his power.
    for (const RunnerCharacter* runner : GetNode().Parent()->GetAllBelow<RunnerCharacter>(Search::Active))
    {
        // A dead runner who is still in the scene adds 0.
        power = Utils::AddSaturated(power, runner->HasDied() ? 0 : runner->GetPower());
    }
    return power;
}
}
