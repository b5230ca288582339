#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta::Application
{
// The background for chests of earlier sessions, which are opened before the first game starts.
class PregameUIHandle final : public UIHandle
{
public:
    std::string_view AddressableKey() const override { return "Application/PregameUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};

// Stays open until the token that it was shown with is cancelled.
class ApplicationPregameUIRoot final : public UIRoot<PregameUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    bool HandleAndroidBackButton() override { return false; }
};
}
