#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Officers;

/// <summary>Whether a seat can be taken.</summary>
[NotBuilt]
public enum LockState
{
    Unlocked, LockedByLevel, LockedForever
}
