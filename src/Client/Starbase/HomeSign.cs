/*
 * Fills three labels from the local user's profile and the address of his starbase. Four events
 * lead to the same Refresh, which reads everything anew and uses nothing of what they carry, so it
 * doesn't matter in which order they come.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>Whose starbase this is, of which level, and where it stands.</summary>
public class HomeSign : Behaviour
{
    [Stored] Label _commander;
    [Stored] Label _level;
    [Stored] Label _system;

    protected override void OnEnabled()
    {
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
        Hear(ref UserProfileEvents.OnLocalUserLevelChangedEvent, OnLevelChanged);
        Hear(ref StarbaseEvents.PlayerStarbaseDataUpdated, OnStationUpdated);
        Hear(ref GameWorldEvents.SystemNodeLoadedEvent, OnSystemLoaded);
        // The events tell only of later changes, so the first text is set here.
        Refresh();
    }

    public void OpenSettings() => SectionID.GameSettings.Enter();

    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles) => Refresh();

    void OnLevelChanged(int delta) => Refresh();

    void OnStationUpdated(StarbaseData station) => Refresh();

    void OnSystemLoaded(long system) => Refresh();

    void Refresh()
    {
        // Without a profile all three labels keep their text, the system's too.
        if (Hub.App.Services.GetService<UserProfileService>()?.GetLocalUserProfile() is not { } player)
            return;

        _commander.Text = player.Name;
        _level.Text = player.Level.ToString();
        var address = OrvexApp.Service<StarbaseService>().GetStarbaseAddress();
        // A system that isn't found, or has no translation id, leaves the label empty until a
        // later Refresh finds one.
        _system.Text = GameWorldManager.Instance.GetSolarSystem(address.System)?.NodeData.ParsedAttributes.TranslationId is { } name
            ? LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [name] }, false, false)
            : "";
    }
}
