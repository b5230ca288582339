#pragma once

#include "Application/Scripts/Ads/SDK/IAdSDK.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
class Image;
class Text;
}

namespace Corvalenta::Application
{
class LocalAdPanel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // True if the advertisement has run to its end, false if the player closed it before.
    Task<bool> Play(AdKind kind, CancellationToken ct);

private:
    Task<> CountDown(AdKind kind, CancellationToken ct);

    Ref<Text> _countdownText;
    Ref<Image> _bar;
    Ref<Button> _closeButton;
};
}
