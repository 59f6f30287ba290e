using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class AllianceContainer
{
    public const string EmptyContainerStringId = "None";
    public const long EmptyContainerId = -1;

    /// <summary>The station container to the alliance in it, as the first text of the list.</summary>
    public Dictionary<long, List<string>>? AllianceStarbases { get; set; }
}
