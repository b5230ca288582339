#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"

#include <functional>
#include <string>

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

// The screen above a run: the counters, the coins that fly to them, the station's panel, and the popup at the end.
class RunHud final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Shows the values of `run`, and connects the buttons to it.
    void Follow(GameManager& run);

    void ShowStation(const std::string& name, int passangers, int earnings);

    // Lets a coin fly from a point of the world to the coin counter.
    void FlyCoin(Vector3 from, std::function<void()> onArrival);

    void ShowGameOver(const std::string& reason, int gems);
    bool IsGameOverShown() const;

    // Shows a text for a few seconds.
    void Advise(const std::string& text);

private:
    Ref<Text> _levelCount;
    Ref<Text> _passengerCount;
    Ref<Text> _coinCount;

    Template<UIElement> _coinIconTemplate;
    Ref<UIElement> _coinCountIcon;
    Curve _moveCurve;

    Ref<Button> _speedButton;
    Ref<Button> _againButton;
    Ref<Button> _landButton; // leads to the old home, where the player can buy land for gems

    Ref<ClipPlayer> _stationPrompt;
    Ref<Text> _stationName;
    Ref<Text> _stationPassangers;
    Ref<Text> _stationEarnings;

    Ref<Node> _gameOverPopup;
    Ref<Text> _gameOverReason;
    Ref<Node> _earnedGemsUI;
    Ref<Text> _gameOverGems;

    Ref<Text> _advice;
    Routine _advising;
};
}
