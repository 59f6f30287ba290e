namespace Vantro.OrvexServer.Models;

public partial class TerritoryOwner
{
    /// <summary>Known only when the news of the change was heard; copies don't have it.</summary>
    public long PreviousOwnerId { get; set; }

    public bool TerritoryHasOwner => OwnerId != 0;
}
