using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>The section of a season.</summary>
public class BattlePassDirector : SectionDirectorLoadAndShow
{
    BattlePassSectionContext? _season;

    static TournamentManager Tournaments => TournamentManager.Instance;

    /// <summary>The argument names an event of the season, its type or the season itself. Otherwise it is the one that runs.</summary>
    public static BattlePassEvents? TryGetBattlePass(SectionStorage storage) => (storage.LastTriggerArgs ?? storage.GetState(SectionID.BattlePass_Main)) switch
    {
        SceneArgs arguments when arguments[TournamentDetailSceneArguments.Key] is TournamentDetailSceneArguments chosen => Tournaments.GetBattlePassByEventId(chosen.SelectedEventId),
        BattlePassType type => Tournaments.GetBattlePassByType(type),
        BattlePassEvents { FreeEvent: not null } season => season,
        _ => Tournaments.GetBattlePassByType(BattlePassType.Standard) ?? Tournaments.GetActiveBattlePasses().FirstOrDefault()
    };

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var season = TryGetBattlePass(storage);
        storage.SetState(MySectionId, season);
        if (season == null)
        {
            // The season has ended while the player was elsewhere: the screen leads on.
            Debug.LogError("No active Battle Pass found");
            return _season = new BattlePassSectionContext(new BattlePassEvents());
        }

        // The player has been to the shop since the last visit.
        if (_season is { HadPremiumBattlePass: false } && _season.BattlePass == season && season.HasPremiumBattlePass())
            Tournaments.SetUnlockRevealFlag(true);
        return _season = new BattlePassSectionContext(season);
    }
}
