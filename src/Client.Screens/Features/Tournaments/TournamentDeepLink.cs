using System.Linq;

namespace Vantro.Client.DeepLinking;

/// <summary>Leads to an event by its name, or to a group of events by its number.</summary>
public class TournamentDeepLink : BaseDeepLink
{
    static TournamentManager Tournaments => TournamentManager.Instance;

    /// <summary>A link that starts the game comes before the events.</summary>
    public override bool IsReady => !Tournaments.IsExpectingEvents;

    public override ValidationResult Validate(object? parameter) => SectionID switch
    {
        SectionID.Tournament_Selection when parameter is long and < 0 => ValidationResult.SerializedDataInvalid,
        SectionID.Tournament_Selection => Check<long>(parameter, static id =>
            Tournaments.TryGetTournamentGroups(TournamentSelectionDirector.CategoriesToShowIgnoreBattlePassValidity, out var groups) && groups.Any(group => group.Id == id)),
        SectionID.Tournament_Detail => Check<string>(parameter, static name => Tournaments.TryGetTournament(TwoLaneHash.Of(name), out _)),
        _ => ValidationResult.SectionIDInvalid
    };

    /// <summary>Seasons and clashes of servers have pages of their own.</summary>
    public override SectionData GetSectionData(object? parameter)
    {
        if (parameter is long group)
            return new() { Section = SectionID, Parameter = new SceneArgs { [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(group) } };

        var id = TwoLaneHash.Of((string)parameter!);
        Tournaments.TryGetTournament(id, out var tournament);
        return new()
        {
            Section = tournament?.Category == EventCategories.BattlePassSeason ? SectionID.BattlePass_Main
                : tournament?.Category == EventCategories.ServerClashEvent ? SectionID.Tournament_Detail_ServerClash
                : SectionID,
            Parameter = new SceneArgs { [TournamentDetailSceneArguments.Key] = new TournamentDetailSceneArguments(id) }
        };
    }
}
