namespace Vantro.Orvex.PlayerProfile;

/// <summary>Leads to the page of the player that the change brings, or to the player's own. The way back leads to the same one.</summary>
public class PlayerProfileDirector : SectionDirectorLoadAndShow
{
    /// <summary>The profile is fetched anew each time.</summary>
    [Stored] bool _forceFetch;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        if ((storage.LastTriggerArgs ?? LocalPlayer.Profile) is not IUserProfile profile)
            return null;

        storage.SetState(MySectionId, profile);
        var manager = PlayerProfileManager.Instance;
        if (_forceFetch && profile.FetchStatus != DataStatus.Loading)
            manager.RefreshProfile(profile);
        var context = manager.GetSharedContext();
        return context.SetUserData(profile, manager.GetPlayerStats(profile)) ? context : null;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        GameEvents.PLAYERPROFILE_CLOSE_PROFILE.Post();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
