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
// The chance that a level-up to that level offers a bubble.
struct AdBubbleAllowedLevelConfig
{
    int Level = 0;
    float Probability = 0;

    void Fields(FieldVisitor& visit);
};

// Around an item that can be had for an advertisement, for a minute.
class TownMergeAdBubble final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsAllowedForLevel(int level, float probabilityCheckValue) const;
    void TryPop() { _isTryingToPop = true; }
    // True if an advertisement was watched, false if the time ran out.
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
