#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

#include <string>

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
struct CloseTabUIs;

// Shows nothing but the texts and pictures of its template, such as a celebration or an explanation, until the player
// continues.
class NoticeUIHandle : public UIHandle
{
public:
    // `key` names a template that builds on "Application/CelebrationUI" or "Application/TutorialOverlayUI".
    NoticeUIHandle(std::string key, bool isBlockingLowerUI)
        : _key(std::move(key)), _isBlockingLowerUI(isBlockingLowerUI)
    {
    }
    std::string_view AddressableKey() const final { return _key; }
    bool IsBlockingLowerUI() const final { return _isBlockingLowerUI; }

    // Set by the notice when it closes together with its tab. Screens that would follow the notice must not open then.
    bool HasTabClosed = false;

private:
    std::string _key;
    bool _isBlockingLowerUI;
};

class NoticeUIRoot final : public UIRoot<NoticeUIHandle>, public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButton;
    std::optional<Asset<AudioClip>> _appearSound;
    bool _backKeyContinues = true; // otherwise the key is consumed and does nothing
    bool _belongsToTab = false;    // the notice closes together with the open tab of the bottom bar
};
}
