namespace Vantro.Client.Utils;

public enum GameObjectTokenState
{
    /// <summary>There is no such pool.</summary>
    Invalid = -2,

    /// <summary>The pool is gone.</summary>
    Unknown = -1,

    Requested = 0,
    Allocated = 1,
    Returned = 2,

    /// <summary>Waits, and the pool makes no more.</summary>
    Unavailable = 3
}
