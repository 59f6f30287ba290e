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

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        LeadBack(status);
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        LeadBack(status);
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    /// <summary>What the player had chosen on the map before is chosen there again, for whoever comes back.</summary>
    static void LeadBack(SectionStatus status)
    {
        GameEvents.PLAYERPROFILE_CLOSE_PROFILE.Post();
        var context = PlayerProfileManager.Instance.GetSharedContext();
        if (context.PoiId > 0 && status.isGoBackStep && NavigationSectionManager.Instance != null)
            NavigationManager.Current.SetPoiToSelect(context.PoiId);
        context.PoiId = 0;
    }
}
