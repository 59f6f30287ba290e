namespace Vantro.Engine;

/// <summary>How a node of a behaviour graph stands after its last run.</summary>
public enum NodeStatus
{
    Failure = 0,
    Success = 1,
    Running = 2,

    /// <summary>The node hasn't run since its last reset.</summary>
    Resting = 3,

    /// <summary>Can't run at all.</summary>
    Error = 4,
}
