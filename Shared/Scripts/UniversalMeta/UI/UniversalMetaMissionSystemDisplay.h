#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"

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
// The panel that shows the player's mission. It appears for a moment when the mission is new, and again when the
// mission is complete. Then it shrinks to a small button, which stays until the reward has been claimed. In focus mode
// the panel is hidden.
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
    // Waits `delay` seconds and, outside focus mode, until no finger is on the panel any more.
    Task<> Hide(double delay, bool staysToBeClaimed, CancellationToken ct);
    void ShowDetails(bool areShown);

    Ref<Button> _button;
    Ref<Text> _gameTitleLabel;
    Ref<Text> _missionTaskLabel;
    Ref<Text> _missionProgressLabel;
    Ref<Node> _missionIcon;
    Ref<Node> _claimState; // the sign "to be claimed", in the corner that remains when the panel shrinks
    Ref<Node> _claimRoom;  // an empty element that keeps the text of the panel clear of `_claimState`
    Ref<UIGroup> _missionCanvasGroup;
    Ref<UIGroup> _details;
    Vector2 _claimSize{0}; // of the panel after it has shrunk

    const Application::IGameInfoProvider* _gameInfos = nullptr;
    Mission _mission;
    Subscription _progress;
    bool _isInFocusMode = false;
    bool _isNew = false; // whether the player still needs time to read the mission
    Vector2 _fullSize{0};
    CancellationSource _hiding;
};
}
