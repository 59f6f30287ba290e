using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>A course that costs something, and who wants to know what the player thinks of it.</summary>
public class CoursePromptPopupDataContext
{
    public CourseData CourseData { get => Late.Of(field); set; }

    /// <summary>Gets one of <see cref="ObjectViewer.CoursePromptOutcomes"/>.</summary>
    [Joinable("The dialog closes behind what its feature does. Each is called by Raise.")]
    public Action<int>? OnSelection { get; set; }

    public List<ResourceCostData>? InstantWarpCost { get; set; }
    public ResourceCostData? TowCost { get; set; }
    public bool HasInstantWarp { get; set; }
    public bool HasTow { get; set; }
    public bool IsOutOfWarpRange { get; set; }
}
