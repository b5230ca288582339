#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Tweens/TweenSlot.h"

#include <optional>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class ITimeController;
}

namespace Corvalenta::Shared
{
// An offer, as its badge shows it.
struct BadgeOffer
{
    std::optional<DateTime> EndTime;
};

// A button on a game's HUD that advertises an offer and shows how long it still lasts. The template is
// "Shared/OfferBadge".
class OfferBadgeBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // The badge appears and disappears only when `offer` changes. If the time of the shown offer runs out, the badge
    // stays, as a last chance to buy.
    void Setup(Application::ITimeController& time, const Stream<std::optional<BadgeOffer>>& offer);

    Event<> Click;

private:
    void UpdateFromOffer(const std::optional<BadgeOffer>& offer);
    void UpdateLabel();

    Ref<Node> _container;
    Ref<Button> _badgeButton;
    Ref<Text> _timerLabel;
    Application::ITimeController* _time = nullptr;
    std::optional<DateTime> _endTime;
    TweenSlot _scaling;
};
}
