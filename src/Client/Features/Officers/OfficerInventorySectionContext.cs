using System.Collections.Generic;

namespace Vantro.Orvex.Officers;

/// <summary>The officers as the roster and the showcase show them: in which order, who is selected, and which tab is open.</summary>
public class OfficerInventorySectionContext : InventorySectionContext
{
    public OfficerInventorySectionContext() => Title = new LocaleTextContext("officer_screen_title", "officers") { OverrideBaseIdentifier = true };

    public static class DirtyFlagsConsts
    {
        /// <summary>What can be done with the selected officer may have another price.</summary>
        public const int ActionCost = 128;
    }

    public List<ResourceData>? OwnedResources { get; set; }

    /// <summary>The tab that the showcase opens; -1 leaves it to the showcase.</summary>
    public int OfficerTabOverride { get; set; } = -1;
    public virtual OfficerType Type => OfficerType.RegularOfficer;

    public void UpdateActionCost() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ActionCost);
}
