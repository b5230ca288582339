/*
 * Defines the missions' window as a handle and a root. The handle carries what the window shows
 * and whom it calls, and the root passes these on to the panel that draws them.
 */
#pragma once

#include "Application/Scripts/MissionSystem/UI/IMissionSystemCallbacks.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class MissionSystemGameSelectionUI;
struct CloseTabUIs;

class MissionSystemUIHandle final : public UIHandle
{
public:
    using ICallbacks = IMissionSystemCallbacks;

    // The mission, the candidates and the property are moved in, so the handle holds its own. The
    // callbacks are not.
    MissionSystemUIHandle(std::shared_ptr<const IMissionState> currentMission, MissionCandidates otherMissions,
                          ICallbacks& callbacks, ReadOnlyProperty<bool> isRerollAllowed)
        : CurrentMission(std::move(currentMission)),
          OtherMissions(std::move(otherMissions)),
          Callbacks(callbacks),
          IsRerollAllowed(std::move(isRerollAllowed))
    {
    }
    std::string_view AddressableKey() const override { return "Application/MissionSystemUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    std::shared_ptr<const IMissionState> CurrentMission; // null if the player has no mission
    MissionCandidates OtherMissions;
    // Just a reference: the callbacks must outlive the handle and the window.
    ICallbacks& Callbacks;
    // Kept as a member because the panel receives it by reference in `Init`.
    ReadOnlyProperty<bool> IsRerollAllowed;
};

class MissionSystemUIRoot final : public UIRoot<MissionSystemUIHandle>, public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Button> _closeButton;
    Ref<MissionSystemGameSelectionUI> _missions;
};
}
