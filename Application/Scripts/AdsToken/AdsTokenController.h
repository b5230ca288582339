/*
 * Manages the tokens of offers. The counts live in the save state alone and are read from it on
 * each call, so this class has nothing to keep in step.
 */
#pragma once

#include "Application/Scripts/AdsToken/IAdsTokenController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ISaveStateController;

class AdsTokenController final : public Service, public IAdsTokenController
{
public:
    explicit AdsTokenController(ISaveStateController& saveState) : _saveState(saveState) {}

    /* Not part of the interface, whose users see a lack of progress only as a count of 0. */
    bool HasUserEnoughProgressForAdTokens() const;
    int GetTokenCountWithEnoughProgressFor(std::string_view id) const override;
    int GetTokenCountFor(std::string_view id) const override;
    bool TryAddToken(std::string_view id, int max) override;
    bool TryUseToken(std::string_view id) override;

private:
    ISaveStateController& _saveState;
};
}
