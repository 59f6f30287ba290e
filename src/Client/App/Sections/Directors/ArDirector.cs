/*
 * Adds a rig, instantiated from an asset bundle, to the screen that the base class loads and
 * shows. The rig is requested when the section is prepared, awaited in the readiness check, and
 * created or woken on activation, when its ArManager is bound to the ArContext. On leaving, the
 * ship goes into the section storage before the context is released, and the rig is then switched
 * off or destroyed.
 */
using Vantro.Client.AssetBundles;
using Vantro.Engine;
using Vantro.Client.AR;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Client.Sections;

/// <summary>Shows a ship in the room around the player, and the same one again when it is entered without one.</summary>
public class ArDirector : SectionDirectorLoadAndShow
{
    [Stored(Optional = true)] AssetBundleResource _rigResource = new();

    SceneObject? _rig;
    ArManager? _manager;

    /// <summary>
    /// A failed load ends the waiting, as does an empty resource, so a missing rig can't block the
    /// section.
    /// </summary>
    bool AwaitsRig => !_rigResource.IsEmpty && !_rigResource.IsLoaded && !_rigResource.HasFailed;

    /// <summary>Whether this device has a camera that knows where it is.</summary>
    public static bool IsArSupported() => false;

    /// <summary>Few players look at it, and a camera takes much.</summary>
    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
    }

    /// <summary>
    /// A ship in the trigger arguments wins. Anything else there, or nothing, falls back to what
    /// KeepShip stored under this section's id, and Ship is null if that is no ship either.
    /// </summary>
    protected override object InitializeLocalContext(SectionStorage storage) =>
        new ArContext { Ship = storage.LastTriggerArgs as IShip ?? storage.GetState(MySectionId) as IShip };

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // Has to come before the base call, which sets _context to null and with it loses the
        // ship.
        KeepShip(storage);
        base.OnSectionExitSleep(status, storage, ref answer);
        if (_rig != null)
            _rig.SetActive(false);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        KeepShip(storage);
        base.OnSectionExitDrop(status, storage, ref answer);
        EngineObject.Destroy(_rig);
        _rig = null;
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (!_rigResource.IsEmpty)
        {
            // The base class may call this method again from its readiness check when the screen's
            // load was never started, and the rig is then requested along with it.
            _rigResource.PriorityOverride = ResourceLoadPriority.Required;
            _rigResource.Load<SceneObject>(SceneObject);
        }

        return Say(CheckFeedback.Ignore, ref answer);
    }

    /// <summary>The screen may still come while the player looks around already.</summary>
    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
        // Replaces the base's answer, so only the rig decides here and a screen that is still
        // loading doesn't hold up the activation.
        answer = AwaitsRig ? CheckFeedback.NotOk : CheckFeedback.Ignore;
        return !AwaitsRig;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        // A rig left by a sleeping visit is used again. Only without one is the loaded template
        // instantiated, and if that is missing too, the section goes on with no rig and no
        // manager.
        if (_rig != null)
            _rig.SetActive(true);
        else if (_rigResource.LoadedResource is SceneObject template)
            _rig = EngineObject.Instantiate(template);

        _manager = _rig != null ? _rig.GetComponentInChildren<ArManager>() : null;
        if (_manager != null)
            _manager.BindContext((ArContext)_context);
        return Say(CheckFeedback.Ignore, ref answer);
    }

    void KeepShip(SectionStorage storage)
    {
        storage.SetState(MySectionId, (_context as ArContext)?.Ship);
        if (_manager != null)
            _manager.ReleaseContext();
    }
}
