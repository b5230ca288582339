#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta::Application
{
// The ground on which chests of earlier sessions are opened, before there is a game.
class PregameUIHandle final : public UIHandle
{
public:
    std::string_view AddressableKey() const override { return "Application/PregameUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};

// Open until its showing is cancelled.
class ApplicationPregameUIRoot final : public UIRoot<PregameUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    bool HandleAndroidBackButton() override { return false; }
};
}
