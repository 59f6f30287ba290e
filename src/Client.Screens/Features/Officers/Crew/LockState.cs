namespace Vantro.Orvex.Officers;

/// <summary>Whether a seat can be taken.</summary>
public enum LockState
{
    Unlocked, LockedByLevel, LockedForever
}
