using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.Core;

/// <summary>
/// Leads from any state of the game back to the login. What the hub made stays and is reset; the way goes through a
/// section that shows the reason and one whose activation does the reset.
/// </summary>
public partial class OrvexApp
{
    static readonly string[] ClearingOperations = ["ClearAllHandlers", "ClearAllEventDelegates"];

    /// <summary>True while the reset runs.</summary>
    public bool IsReloading { get; private set; }

    /// <summary>How many resets this process has seen.</summary>
    public int SessionCount { get; private set; }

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

    /// <summary>Serves a login that lost its session on the way: there is no game to leave yet, only the connections begin anew.</summary>
    public void RestartLogin()
    {
        ReloadNetworkServices();
        AccountSystem.OnApplicationReload();
        Errors.DisableDialogOverride();
        if (LoginSequence.Instance != null)
            LoginSequence.Instance.CurrentLoginStage = LoginSequence.LoginStage.LoadingEndpoints;
    }

    public void StartReload()
    {
        if (IsReloading)
            Debug.LogError("App is already in the process of reloading");
        else
            DoReload();
    }

    /// <summary>Each step for itself: one that fails must neither keep the rest from its reset nor the player from the login.</summary>
    void DoReload()
    {
        IsReloading = true;
        Action[] steps =
        [
            Gestures.RemoveAll,
            Sections.CancelAllSectionChanges,
            ClearStaticEvents,
            ..HubResets(),
            SectionDirectorMemoryManager.Instance.ResetLoadState,
            MonoSingleton.ReloadAll,
            ReloadNetworkServices,
            TriggerReload
        ];
        OneByOne.Do(steps, "during a reload", static step => step());
        IsReloading = false;
        SessionCount++;
    }

    /// <summary>The hub's services, in the order in which they are reset.</summary>
    static IEnumerable<Action> HubResets() =>
    [
        Hub.RumManager.OnApplicationReload,
        Hub.Model.OnApplicationReload,
        Hub.UIRegistry.OnApplicationReload,
        Errors.OnApplicationReload,
        Hub.PushNotificationManager.OnApplicationReload,
        Hub.DownloadCacheManager.OnApplicationReload,
        () =>
        {
            if (Hub.UI.LoadingManager != null)
                Hub.UI.LoadingManager.OnApplicationReload();
        },
        Hub.AudioEventCreator.OnApplicationReload,
        () =>
        {
            if (Hub.TapEventDriver != null)
                Hub.TapEventDriver.OnApplicationReload();
        },
        Hub.AssetBundles.AssetBundleManager.ResetInternals,
        Hub.AssetBundles.AssetLookup.ResetInternals,
        Hub.App.AccountSystem.OnApplicationReload,
        Hub.ResetAssetViewer,
        Hub.ResetVFXPool,
        Hub.GsErrorHandler.Reset,
        ..Hub.OfFeatures.Select(ResetOf).OfType<Action>()
    ];

    static Action? ResetOf(PropertyInfo service) =>
        service.GetValue(null) is { } made ? service.PropertyType.GetMethod("OnApplicationReload", Type.EmptyTypes)?.CreateDelegate<Action>(made) : null;

    /// <summary>Every class that offers to forget its listeners takes part by that alone.</summary>
    static readonly Lazy<List<Action>> Clearings = new(() => ClientCode.Types
        .Where(type => !type.ContainsGenericParameters)
        .SelectMany(type => ClearingOperations.Select(name => type.GetMethod(name, BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly, Type.EmptyTypes)))
        .OfType<MethodInfo>()
        .Select(method => method.CreateDelegate<Action>())
        .ToList());

    static void ClearStaticEvents()
    {
        ForgetListeners();
        GC.Collect();
    }

    internal static void ForgetListeners()
    {
        OneByOne.Do(Clearings.Value, "to forget its listeners", static clear => clear());
        Hub.Events.EventMessenger.ResetHandler();
    }

    static void PrepareReload()
    {
        MonoSingleton.PrepareAllForReload();
        GSService.StopAllServices();
        MessageBox.CloseAllImmediately();
        Sections.CancelAllSectionChanges();
        StreamingLoadingScreenManager.ClearStreamingList();
    }

    static void TriggerReload()
    {
        Sections.OnEnterSection += OnEnterSectionReload;
        Sections.TriggerSectionChange(SectionID.Login, new SceneArgs { ForceReload = true }, forcedSectionChange: true);
    }

    /// <summary>Once the login is there, nothing of the old session is left to go back to.</summary>
    static CheckFeedback OnEnterSectionReload(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
        {
            GC.Collect();
            storage.ClearAllStates();
            Sections.ClearSectionHistory();
            Sections.OnEnterSection -= OnEnterSectionReload;
        }

        return CheckFeedback.Ok;
    }

    /// <summary>A reload runs, or a change leads to its sections already.</summary>
    bool IsOnItsWay(SectionID section) =>
        IsReloading ||
        Sections.IsSectionChangeInProgress && (Sections.Activation.NextSection == section || Sections.Activation.NextSection == SectionID.Reentry);
}
