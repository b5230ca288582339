#pragma once

#include "Application/Scripts/MissionSystem/UI/IMissionSystemCallbacks.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class MissionRepresentationUIBehaviour;

// Shows the current mission, the previews, and the button that rolls another mission. This is the content of the
// missions' window, and other screens can host it too. The cards change only after a press on that button.
class MissionSystemGameSelectionUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `callbacks` must outlive the panel. Cards for which there is no mission keep what they show.
    void Setup(const ReadOnlyProperty<bool>& isRerollAllowed, const IMissionState* currentMission,
               const MissionCandidates& otherMissions, IMissionSystemCallbacks& callbacks);

private:
    void UpdateMissions(const IMissionState* current, const MissionCandidates& others);
    void ShowRerollPrice();
    void ShowWhetherHeCanRoll();
    Task<> Roll(CancellationToken ct);

    Ref<Button> _rollButton;
    Ref<Text> _rollHint;
    Ref<Button> _showGameButton;
    Ref<MissionRepresentationUIBehaviour> _currentMission;
    std::vector<Ref<MissionRepresentationUIBehaviour>> _otherMissions;
    Ref<Node> _freeButtonGraphics;
    Ref<Node> _adButtonGraphics;
    Ref<Node> _premiumButtonGraphics;

    IMissionSystemCallbacks* _callbacks = nullptr;
    bool _isRerollAllowed = false;
    bool _isFinished = false; // the current mission is complete, and its reward unclaimed
    bool _rolling = false;
};
}
