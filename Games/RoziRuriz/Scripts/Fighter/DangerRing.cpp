/*
 * Polls the current level on every update and recolors the node's shape, going back to the color
 * read at creation.
 */
#include "Games/RoziRuriz/Scripts/Fighter/DangerRing.h"

#include "Engine/Fields/Fields.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr float WarningDistance = 0.8f;
}

COMPONENT(DangerRing, Component, _arena, _dangerColor)

void DangerRing::OnCreated()
{
    _usualColor = Get<WorldShape>()->GetColor();
}

void DangerRing::OnUpdate()
{
    const RoziRurizLevel* level = _arena->CurrentLevel();
    // Without a current level nothing counts as danger, so the usual color returns.
    const bool isInDanger = level && level->IsUnsafeNear(GetNode().Position(), WarningDistance);
    Get<WorldShape>()->SetColor(isInDanger ? _dangerColor : _usualColor);
}
}
