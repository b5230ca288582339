#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"

#include <vector>

namespace Corvalenta::VerurAvivezer
{
class HealthBar final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The bar's texts, if it has any, show 0 only when no health is left.
    void SetHealth(float current, float max);
    void SetColor(Color color) { _health->SetColor(color); }
    void Show() { GetNode().SetActive(true); }
    void Hide() { GetNode().SetActive(false); }

private:
    Ref<WorldShape> _health;
    std::vector<Ref<WorldText>> _healthTexts;
};

// Gives a unit or base the color of its side, and lets it flash at each hit.
class TeamColors final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void EnableEnemyGraphics();
    Color TeamColor() const { return _isEnemy ? _enemyColor : _playerColor; }
    void Flash();

private:
    std::vector<Ref<Renderer>> AllGraphics() const;
    Task<> FlashBriefly();
    void PaintTeam();

    Color _playerColor = Color::White;
    Color _enemyColor = Color::White;
    std::vector<Ref<Renderer>> _teamGraphics;
    // Parts that flash too, but keep their own colors: only their outline shows the side.
    std::vector<Ref<Renderer>> _characterGraphics;
    // A flash multiplies the graphics' own colors by this. It must leave faces and colors visible: in a crowd many
    // units flash at once, and an attacked base flashes most of the time.
    float _flashBrightness = 2;

    bool _isEnemy = false;
    // The original colors during a flash. Empty at other times.
    std::vector<Color> _startingColors;
};
}
