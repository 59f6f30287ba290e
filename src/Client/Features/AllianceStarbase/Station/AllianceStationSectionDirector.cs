using System.Collections.Generic;
using System.Linq;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Alliances;

/// <summary>Shows the common station as soon as all of it stands, and above it what the bank has.</summary>
public abstract class AllianceStationSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] protected Transition _cameraTransition;

    protected override bool HasOneScreen => true;

    protected static AllianceStarbaseManager Manager => AllianceStarbaseManager.Instance;

    protected abstract void UpdateResourceBar();

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        if (Manager.HasAllianceStarbaseInfo())
            Manager.PreloadStarbase();
        base.Preload(status, storage);
    }

    protected override bool OnPreviousSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnPreviousSectionExitSleepOrDrop(status, storage, ref answer);
        if (StarbaseUniverseSpawner.Instance != null && StarbaseUniverseSpawner.Instance.IsSystemChanged(MySectionId))
            ShowLoadingScreen(status, TransitionType.DirectorNotDownloaded, TransitionMessagingType.Default);
        return true;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        answer = CheckFeedback.NotOk;
        if (StarbaseManager.Instance == null)
            return false;

        Manager.LoadAndCreateCurrentStation();
        return Manager.SectionReadyForEntering() && base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Manager.EnableAllianceStarbaseVisuals();
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, UpdateResourceBar);
        UpdateResourceBar();
        Rig.Instance.SkyCamController.UpdateSkyCameraRenderMode(SkyCameraRenderMode.Normal);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (IsLeaving(status) && QualityManager.Instance.IsLowMemoryDevice)
            Manager.UnloadSecondaryStarbaseVisuals();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (IsLeaving(status))
            Manager.UnloadStarbaseVisuals();
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    /// <summary>Between the station and its modules the models stay.</summary>
    static bool IsLeaving(SectionStatus status) => status.NextSection is not (SectionID.Alliance_Starbase_Management or SectionID.Alliance_Starbase_Build);

    /// <summary>What the bank has of each, in their order and once.</summary>
    protected static void ShowHeld(IEnumerable<long> resourceIds, System.Action<IList<ResourceData>, ResourceData?> show)
    {
        var held = resourceIds.Distinct().Select(static id => Manager.TryGetAllianceResourceData(id, out var resource) ? resource : null).OfType<ResourceData>().ToList();
        show(held, PlayerResourcesManager.Instance.GetMainHardCurrency());
    }
}
