using System.Collections.Generic;

namespace Vantro.Orvex.Drevaner;

/// <summary>The patrons as the showcase pages through them.</summary>
public class DrevanerInventorySectionContext : OfficerInventorySectionContext
{
    const int LevelTab = 0;

    /// <summary>Makes the page of patrons, whose next rank can always be paid for: their level opens skills.</summary>
    public DrevanerInventorySectionContext() => (Title, OfficerTabOverride) = (new("officer_screen_title", "drevaner") { OverrideBaseIdentifier = true }, LevelTab);

    public override OfficerType Type => OfficerType.Commander;
}

/// <summary>The patrons from whom the player chooses who comes to stay.</summary>
public class DrevanerManagementContext : OfficerInventorySectionContext
{
    public DrevanerManagementContext() => Title = new("drevaner_command_centre", "drevaner") { OverrideBaseIdentifier = true };

    /// <summary>Picked in the list and not placed yet.</summary>
    public InventoryItem? CurrentSelectedInventoryCommander { get; set; }

    /// <summary>Who was placed where and not invited yet, by the seats' ids. They wait while the player reads about them.</summary>
    public Dictionary<long, long> Placed { get; init; } = [];
}

/// <summary>A patron and all that they can be taught.</summary>
public class DrevanerSkillTreesCanvasContext(Officer commander, ResearchTreeSpec[] skillTrees, GenericHudResourcesData resources, GenericLoadAndShowUI? popup)
    : IReactiveResourceList, IReactiveObservable
{
    const int Resources = 32;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public Officer Commander { get; } = commander;
    public ResearchTreeSpec[] CommanderSkillTrees { get; } = skillTrees;
    public GenericHudResourcesData ResourceList { get; } = resources;
    public int ResourceListFlag => Resources;

    /// <summary>Opens a skill.</summary>
    public GenericLoadAndShowUI? PopupLoadAndShow { get; } = popup;
}
