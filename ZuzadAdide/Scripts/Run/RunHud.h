#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"

#include <functional>

namespace Corvalenta
{
class Button;
class ClipPlayer;
class Text;
class UIElement;
}

namespace Corvalenta::ZuzadAdide
{
class GameManager;

// What lies over the world of a run: its counters, coins on their way there, the station's panel, the end.
class RunHud final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Shows a run, and lets the player control it.
    void Follow(GameManager& run);

    void ShowStation(int passangers, int earnings);

    // Lets a coin fly from a point of the world to the coin counter.
    void FlyCoin(Vector3 from, std::function<void()> onArrival);

    void ShowGameOver(int gems);
    bool IsGameOverShown() const;

private:
    Ref<Text> _levelCount;
    Ref<Text> _passengerCount;
    Ref<Text> _coinCount;

    Template<UIElement> _coinIconTemplate;
    Ref<UIElement> _coinCountIcon;
    Curve _moveCurve;

    Ref<Button> _speedButton;
    Ref<Button> _againButton;
    Ref<Button> _landButton; // to the old home, where gems buy land

    Ref<ClipPlayer> _stationPrompt;
    Ref<Text> _stationPassangers;
    Ref<Text> _stationEarnings;

    Ref<Node> _gameOverPopup;
    Ref<Node> _earnedGemsUI;
    Ref<Text> _gameOverGems;
};
}
