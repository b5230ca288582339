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
// What a badge knows of an offer.
struct BadgeOffer
{
    std::optional<DateTime> EndTime;
};

// Advertises an offer on a game's display, and counts its time down: the template "Shared/OfferBadge".
class OfferBadgeBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // It comes and goes only with a value of `offer`: one that runs out meanwhile stays, as a last chance.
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
