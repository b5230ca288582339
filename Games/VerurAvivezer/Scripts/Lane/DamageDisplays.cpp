/*
 * Draws what a hit does to a unit or base: the health bar shrinks and the graphics flash.
 * `TeamColors` first paints everything in the player's colors, and `EnableEnemyGraphics` repaints
 * it for the other side. A flash replaces the tints for a moment and then puts the saved ones
 * back.
 */
#include "Games/VerurAvivezer/Scripts/Lane/DamageDisplays.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Values/CompactNumber.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr double FlashSeconds = 0.1;
constexpr Color OutlineShade{0.55f, 0.55f, 0.55f};
}

COMPONENT(HealthBar, Component, _health, _healthTexts)

void HealthBar::SetHealth(float current, float max)
{
    // A maximum of 0 gives an empty bar instead of a division by zero.
    _health->SetFill(max > 0 ? Clamp01(current / max) : 0);
    for (const Ref<WorldText>& text : _healthTexts)
    {
        // Rounded up, so 0.3 shows as 1. Health below 0 after a heavy hit shows as 0.
        text->SetText(Utils::ToCompactNumber(std::max(CeilToInt(current), 0)));
    }
}

COMPONENT(TeamColors, Component, _playerColor, _enemyColor, _teamGraphics, _characterGraphics, _flashBrightness)

void TeamColors::OnCreated()
{
    PaintTeam();
}

void TeamColors::EnableEnemyGraphics()
{
    _isEnemy = true;
    PaintTeam();
}

void TeamColors::PaintTeam()
{
    for (const Ref<Renderer>& graphic : _teamGraphics)
    {
        graphic->SetTint(TeamColor());
    }
    // Darker than the side's color, because in a crowd the outlines cover much of the picture.
    const Color outline = TeamColor() * OutlineShade;
    for (const Ref<Renderer>& graphic : AllGraphics())
    {
        graphic->SetOutline(graphic->Outline(), outline);
    }
}

std::vector<Ref<Renderer>> TeamColors::AllGraphics() const
{
    std::vector<Ref<Renderer>> graphics = _teamGraphics;
    graphics.insert(graphics.end(), _characterGraphics.begin(), _characterGraphics.end());
    return graphics;
}

void TeamColors::Flash()
{
    // Saved colors mean that a flash is running. A second one would save the bright tints as the
    // original colors and leave them on for good, so hits during a flash are ignored.
    if (_startingColors.empty())
    {
        FlashBriefly().Forget();
    }
}

Task<> TeamColors::FlashBriefly()
{
    const std::vector<Ref<Renderer>> graphics = AllGraphics();
    for (const Ref<Renderer>& graphic : graphics)
    {
        _startingColors.push_back(graphic->GetTint());
        graphic->SetTint({_flashBrightness, _flashBrightness, _flashBrightness});
    }
    co_await Delay(FlashSeconds);
    for (std::size_t i = 0; i < graphics.size(); ++i)
    {
        graphics[i]->SetTint(_startingColors[i]);
    }
    // Emptying the list is what allows the next flash.
    _startingColors.clear();
}
}
