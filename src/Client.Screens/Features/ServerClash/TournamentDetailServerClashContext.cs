namespace Vantro.Orvex.Tournaments;

/// <summary>A clash of two servers, with both scores as they were heard last.</summary>
public class TournamentDetailServerClashContext : IReactiveResourceList, IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int ParticipantList = 1;
        public const int Resources = 2;
    }

    GenericHudResourcesData _resourceList = new();

    /// <summary>Null before the first answer.</summary>
    public ITournament? Leaderboard { get; set; }
    public EventModel? Event { get; set; }
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public int ResourceListFlag => DirtyFlagsConsts.Resources;

    /// <summary>What the way to the rival costs.</summary>
    public GenericHudResourcesData ResourceList { get => _resourceList; set => DirtyFlagsObservable.Set(ref _resourceList, value, DirtyFlagsConsts.Resources); }
}
