using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>How the player is led through an objective.</summary>
public interface ITutorialData
{
    /// <summary>Where the steps are; -1 for anywhere.</summary>
    long SectionId { get; }
    IReadOnlyList<ActionFlow> ActionsFlow { get; }
}
