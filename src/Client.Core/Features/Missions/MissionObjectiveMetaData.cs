using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>How an objective looks and sounds, and how the player is led through it.</summary>
public partial class MissionObjectiveMetaData : ITutorialData
{
    /// <summary>Where "go" leads; null when nowhere.</summary>
    public ActionSpec? ActionSpec { get; set; }

    public IReadOnlyList<ActionFlow> ActionsFlow => actionFlow_;
}
