using System;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.Core;

/// <summary>
/// Leads from any state of the game back to the login. The session ends as the whole game does, and another one begins in the same window;
/// the way goes through a section that shows the reason and one whose activation ends the session.
/// </summary>
public partial class OrvexApp
{
    /// <summary>Opens the content, begins the frames and loads the first scene. Set by the program, which does the same at its start.</summary>
    public static Action Open { get; set; } = static () => { };

    /// <summary>True from the moment on in which the session ends.</summary>
    public bool IsReloading { get; private set; }

    /// <summary>How many sessions of this process were before this one.</summary>
    public int SessionCount { get; } = Hub.Bequest.SessionCount;

    static SectionManager Sections => Hub.SectionManager;

    /// <summary>Shows the reason first; any answer starts the reload. The player comes back to the same place.</summary>
    public void ReloadWithReason(MessageBoxContext reason)
    {
        if (IsAppInitSection(Sections.CurrentSection) || IsOnItsWay(SectionID.PrepareForReentry))
            return;

        Sections.ComeBackHere();
        PrepareReload();
        Sections.TriggerSectionChange(SectionID.PrepareForReentry, null);
        reason.OnSelection += _ => Reload();
        Errors.AddError(reason);
    }

    public void Reload()
    {
        var current = Sections.CurrentSection;
        // Whoever is told how it all began has signed in already.
        if (IsAppInitSection(current) && current is not (SectionID.PrepareForReentry or SectionID.SlideShow or SectionID.IntroVideo) || IsOnItsWay(SectionID.Reentry))
            return;

        PrepareReload();
        Sections.TriggerSectionChange(SectionID.Reentry, null, forcedSectionChange: true);
    }

    /// <summary>Serves a login that lost its session on the way: there is no game to leave yet.</summary>
    public void RestartLogin()
    {
        if (!IsReloading)
            DoReload();
    }

    public void StartReload()
    {
        if (IsReloading)
            Debug.LogError("App is already in the process of reloading");
        else
            DoReload();
    }

    void DoReload()
    {
        IsReloading = true;
        // Until the next one begins nothing more is asked, and nothing answered.
        GameServer?.IsSilent = true;
        PlatformServer?.IsSilent = true;
        KillAllNetworkRequests();
        PushNotificationManager.ClearLocalNotifications();
        // Once the window has the picture that covers the way.
        Loop.BeginSoon(static () =>
        {
            var bequest = new Bequest(
                Hub.App.SessionCount + 1, Sections.PlaceToComeBackTo, ChatManager.Instance.UnsentMessages, Scenes.FindAny<MissionManager>()?.Said,
                Scenes.FindAny<StationAttackObserver>()?.Announced, ServerTransferManager.Instance.ServerTransferFailedCount,
                Hub.App.SaveSystem.Cloud.Kept);
            var links = HalvanePlatform.Instance.WaitingLinks;
            // Each for itself: whatever fails there must not keep the player from the login.
            Action[] steps = [Loop.End, Hub.Forget, () => Hub.Bequest = bequest, Open, FreeMemory];
            OneByOne.Do(steps, "between two sessions", static step => step());
            // Those that have come meanwhile wait for the next session, as one that the program is started with.
            foreach (var link in links)
                HalvanePlatform.Instance.HandleNativeOpenUrl($"{link}");
        });
    }

    /// <summary>The old session is as large as the new one, and keeps its files open. It is collected beside the login, which doesn't wait for that.</summary>
    static void FreeMemory() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    static void PrepareReload()
    {
        MonoSingleton.PrepareAllForReload();
        HalvanePlatform.Instance.HoldDeepLinks();
        GSService.StopAllServices();
        MessageBox.CloseAllImmediately();
        Sections.CancelAllSectionChanges();
        StreamingLoadingScreenManager.ClearStreamingList();
    }

    /// <summary>A reload runs, or a change leads to its sections already.</summary>
    bool IsOnItsWay(SectionID section) =>
        IsReloading ||
        Sections.IsSectionChangeInProgress && (Sections.Activation.NextSection == section || Sections.Activation.NextSection == SectionID.Reentry);
}
