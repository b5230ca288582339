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

    // Texts, where it has any, show the health rounded up.
    void SetHealth(float current, float max);
    void SetColor(Color color) { _health->SetColor(color); }
    void Show() { GetNode().SetActive(true); }
    void Hide() { GetNode().SetActive(false); }

private:
    Ref<WorldShape> _health;
    std::vector<Ref<WorldText>> _healthTexts;
};

// The colors of a combatant: that of its side, and a white flash at each hit.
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
    // These flash too, but keep their own colors within the team's outline.
    std::vector<Ref<Renderer>> _characterGraphics;
    // Towards white, but faces and colors stay visible: in a crowd many flash at once, and a castle under many blows
    // most of the time.
    float _flashBrightness = 2;

    bool _isEnemy = false;
    // Not empty during a flash.
    std::vector<Color> _startingColors;
};
}
