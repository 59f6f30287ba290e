namespace Vantro.OrvexServer.Services;

public enum PathFindResult
{
    InvalidData, Ok,

    /// <summary>A lane on the way is locked.</summary>
    Inaccessible,

    /// <summary>A lane on the way is longer than the fleet can warp.</summary>
    OutOfRange
}
