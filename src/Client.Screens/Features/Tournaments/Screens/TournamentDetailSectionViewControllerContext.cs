namespace Vantro.Orvex.Tournaments;

/// <summary>An event on its own page.</summary>
public class TournamentDetailSectionViewControllerContext : IReactiveResourceList
{
    public static class DirtyFlagsConsts
    {
        public const int Resources = 1;
    }

    GenericHudResourcesData _resourceList = new();

    public long SelectedEventId { get; set; }

    /// <summary>Looked up anew whenever something has changed; null once it is gone.</summary>
    public ITournament? Event { get; set; }
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public int ResourceListFlag => DirtyFlagsConsts.Resources;

    /// <summary>What taking part costs.</summary>
    public GenericHudResourcesData ResourceList
    {
        get => _resourceList;
        set
        {
            _resourceList = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Resources);
        }
    }
}
