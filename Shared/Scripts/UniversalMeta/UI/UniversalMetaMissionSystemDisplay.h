#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <memory>

namespace Corvalenta
{
class Animator;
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
// The panel of the player's mission. It shows each new one for a moment, and stays for one that comes complete.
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
    void OnMissionStateChange(const Mission& mission);
    void UpdateFromState();

    Ref<Button> _button;
    Ref<Text> _gameTitleLabel;
    Ref<Text> _missionTaskLabel;
    Ref<Text> _missionProgressLabel;
    Ref<Node> _claimState;
    Ref<UIGroup> _missionCanvasGroup;
    Ref<Animator> _animator;

    const Application::IGameInfoProvider* _gameInfos = nullptr;
    Mission _mission;
    Subscription _progress;
};
}
