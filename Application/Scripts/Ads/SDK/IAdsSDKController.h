#pragma once

#include "Application/Scripts/Ads/SDK/IAdSDK.h"

namespace Corvalenta::Application
{
// How a show ended. It succeeded if the player earned the reward, or closed the interstitial.
struct AdResult
{
    bool IsSuccess = false;
    std::optional<std::string> Error = {};

    std::string ToString() const { return (IsSuccess ? "Success" : "Failed") + (Error ? " " + *Error : ""); }
};

// The advertising service as the application uses it. It holds one loaded advertisement of each kind. The caller must
// not run two loads of one kind, or two shows, at once.
class IAdsSDKController
{
public:
    // True if advertisements can be loaded from now on.
    virtual Task<bool> Initialize(CancellationToken ct) = 0;
    // Drops the advertisement that is held and loads another. Returns when the attempt has ended, whether it succeeded
    // or not: ask `HasPreloaded`.
    virtual Task<> PreloadNext(AdKind kind, CancellationToken ct) = 0;
    // Cancelling ends the show with a failed result, and throws nothing.
    virtual Task<AdResult> ShowPreloaded(AdKind kind, CancellationToken ct) = 0;
    virtual bool HasPreloaded(AdKind kind) const = 0;

protected:
    ~IAdsSDKController() = default;
};
}
