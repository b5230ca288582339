#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <memory>

namespace Corvalenta
{
class Button;
class Text;
class UIGroup;
}

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IMissionState;
}

namespace Corvalenta::Shared
{
// The panel of the player's mission. It shows each new one for a moment, and again when that is finished; then it
// shrinks to a small button that stays until the reward has been claimed. It never lies over the play of a game in
// focus mode.
class UniversalMetaMissionSystemDisplay final : public Component
{
public:
    using Mission = std::shared_ptr<const Application::IMissionState>;

    void Fields(FieldVisitor& visit) override;

    Event<> Press;

    void Setup(const ReadOnlyProperty<Mission>& missionState, const Application::IGameInfoProvider& gameInfos,
               const ReadOnlyProperty<bool>& isInFocusMode);

    void OnCreated() override;

private:
    void OnFocusModeChange(bool isInFocusMode);
    void OnMissionStateChange(const Mission& mission);
    void OnProgress();
    void UpdateFromState();
    void ShowOrHide();
    void ShowDetails(bool areShown);

    Ref<Button> _button;
    Ref<Text> _gameTitleLabel;
    Ref<Text> _missionTaskLabel;
    Ref<Text> _missionProgressLabel;
    Ref<Node> _missionIcon;
    Ref<Node> _claimState; // at the corner that stays when the panel shrinks
    Ref<Node> _claimRoom;  // keeps its room free in the panel's line
    Ref<UIGroup> _missionCanvasGroup;
    Ref<UIGroup> _details;
    Vector2 _claimSize{0};

    const Application::IGameInfoProvider* _gameInfos = nullptr;
    Mission _mission;
    Subscription _progress;
    bool _isInFocusMode = false;
    bool _isNew = false; // the player has not had the time to read it
    Vector2 _fullSize{0};
    TweenSlot _hiding;
};
}
