#pragma once

#include "Application/Scripts/Ads/SDK/IAdSDK.h"

namespace Corvalenta::Application
{
// Success is a reward that was earned, or an interstitial that was closed.
struct AdResult
{
    bool IsSuccess = false;
    std::optional<std::string> Error = {};

    std::string ToString() const { return (IsSuccess ? "Success" : "Failed") + (Error ? " " + *Error : ""); }
};

// The network of advertisements as the application uses it: one advertisement of each kind is held ready. The caller
// neither loads two of a kind at once nor shows two.
class IAdsSDKController
{
public:
    // Whether advertisements can be had.
    virtual Task<bool> Initialize(CancellationToken ct) = 0;
    // Gives up the one that is held. Done when the attempt has ended, whatever came of it.
    virtual Task<> PreloadNext(AdKind kind, CancellationToken ct) = 0;
    // A show that is cancelled has failed.
    virtual Task<AdResult> ShowPreloaded(AdKind kind, CancellationToken ct) = 0;
    virtual bool HasPreloaded(AdKind kind) const = 0;

protected:
    ~IAdsSDKController() = default;
};
}
