namespace Vantro.OrvexPlatform;

/// <summary>How well the platform can be reached. Nothing measures that yet, so it never changes.</summary>
public class PlatformState
{
    public enum PlatformStates
    {
        UNINITIALISED
    }

    readonly ServerContext _context;
    readonly int _unstableThreshold;
    readonly int _fatalThreshold;

    public PlatformState(ServerContext context, int unstableThreshold, int fatalThreshold) =>
        (_context, _unstableThreshold, _fatalThreshold) = (context, unstableThreshold, fatalThreshold);

    public PlatformStates CurrentState => PlatformStates.UNINITIALISED;

    /// <summary>Whether it has changed.</summary>
    public bool UpdateState() => false;
}
