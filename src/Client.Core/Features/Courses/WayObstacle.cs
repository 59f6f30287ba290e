namespace Vantro.OrvexServer.Models;

/// <summary>Why a fleet can't go somewhere. First what lies in the fleet itself, then what lies in the way.</summary>
public enum WayObstacle
{
    None, NoFleet, NoShip, NoCaptain, Repairing, Destroyed,

    /// <summary>The ship is being promoted.</summary>
    InDock,
    Fighting, WarpCharging, Warping,

    /// <summary>The fleet can fly, but not leave its system.</summary>
    Disrupted,

    /// <summary>No lanes lead there, or nobody has looked for them yet.</summary>
    NoWay,

    /// <summary>One lane is longer than the fleet can warp.</summary>
    TooFar,

    /// <summary>One lane is closed.</summary>
    Locked
}
