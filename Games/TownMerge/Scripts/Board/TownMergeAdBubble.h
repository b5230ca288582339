#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <vector>

namespace Corvalenta
{
class Renderer;
class WorldText;
}

namespace Corvalenta::Application
{
class IAdsController;
class ITimeController;
}

namespace Corvalenta::TownMerge
{
// How likely an item that has just reached `Level` comes with an offer of another one in a bubble.
struct AdBubbleAllowedLevelConfig
{
    int Level = 0;
    float Probability = 0;

    void Fields(FieldVisitor& visit);
};

// The bubble around an item that the player gets for watching an advertisement. It lasts a minute.
class TownMergeAdBubble final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `probabilityCheckValue` is a random number from 0 to 1.
    bool IsAllowedForLevel(int level, float probabilityCheckValue) const;
    // Asks for the advertisement; the player has tapped the bubble.
    void TryPop() { _isTryingToPop = true; }
    // True once an advertisement was watched, false if the bubble's time ran out before.
    Task<bool> PopOrDecayAsync(Application::IAdsController& adsController, Application::ITimeController& timeController,
                               CancellationToken ct);

private:
    void StartColorSequence();
    Task<> WaitForTryToPop(Application::IAdsController& adsController, CancellationToken ct);
    Task<> WaitForDecay(Application::ITimeController& timeController, CancellationToken ct);

    Ref<Renderer> _skin;
    std::vector<Color> _bubbleColors;
    Ref<WorldText> _timer;
    std::vector<AdBubbleAllowedLevelConfig> _allowedLevels;
    bool _isTryingToPop = false;
    bool _hasPopped = false;
    TweenSlot _colorSequence;
};
}
