using System.Collections;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Universe;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using static Vantro.Client.Sections.SectionManager;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.Starbase;

/// <summary>Puts the star, the planet and the sky of the player's own system behind his station, and others when he has moved.</summary>
public class StarbaseUniverseSpawner : Behaviour
{
    /// <summary>Seconds after which the station opens without what is still missing.</summary>
    const float LongestWait = 3;

    [Stored] BuildingBlockSpawner _spawner = null!;

    NodeAddress _starbaseAddress = NodeAddress.InvalidAddress;
    Routine? _rebakeRoutine;
    bool _hasAsked;

    public static StarbaseUniverseSpawner? Instance { get; private set; }

    /// <summary>The station has moved since the player last saw it from outside.</summary>
    public bool IsSystemChanged { get; private set; }

    /// <summary>False as well when there is nothing to wait for.</summary>
    public bool IsLoading => _hasAsked && !_spawner.IsLoadingFinished;

    public void SpawnUniverse()
    {
        _hasAsked = false;
        _starbaseAddress = StarbaseManager.Instance.GetStarbaseAddress();
        if (_starbaseAddress.System <= 0)
            return;

        if (GameWorldManager.Instance.GetSolarSystem(_starbaseAddress.System) != null)
            OnSystemLoaded();
        else
            GameWorldManager.Instance.LoadSolarSystem(_starbaseAddress.System, new CallbackContainer<NodeSystem>(_ => OnSystemLoaded(), OnSystemMissing), false, CallbackErrorHandling.HandleError);
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted()
    {
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.UI_NAVIGATION_MOVE_STARBASE_HERE, MarkAsDirty);
        Hub.SectionManager.OnEnterSection += OnEnterSection;
        SpawnUniverse();
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
        Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.UI_NAVIGATION_MOVE_STARBASE_HERE, MarkAsDirty);
        Hub.SectionManager.OnEnterSection -= OnEnterSection;
    }

    void OnSystemLoaded()
    {
        if (this == null || !GameWorldManager.Instance.TryGetPlanetarySystem(_starbaseAddress.System, _starbaseAddress.Planet, out var planet))
            return;

        var place = BuildingBlockHelper.PlaceOf(planet.NodeData);
        var blocks = BuildingBlockHelper.GetBuildingBlocks(_starbaseAddress.System, _starbaseAddress.Planet, place);
        _hasAsked = true;
        // The same player always gets the same arrangement.
        _spawner.LoadWithBlockDescs(BuildingBlockState.PlanetView, blocks, place, NameHash.Of(Hub.App.Services.GetService<UserProfileService>()?.GetLocalUserProfile()?.UserId ?? ""));
    }

    /// <summary>The station opens all the same, in front of an empty sky, and tries again the next time.</summary>
    void OnSystemMissing(GSError error)
    {
        IsSystemChanged = true;
        Debug.LogErrorFormat("StarbaseUniverseSpawner.SpawnUniverse {0}", error);

        // Whoever comes in at this moment has heard it from the login.
        if (!MessageBox.CanShow())
            return;
        Hub.ErrorDialogMan.AddError(MessageBoxContext.Message(new LocaleTextContext("network_button_error_dialog_title", "navigation"),
            new LocaleTextContext("navigation_error_1", "navigation") { TextParameters = [error.ToString()] }));
    }

    void MarkAsDirty(HashedGameEvent gameEvent, object data) => IsSystemChanged = true;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._02_CheckIfAllReadyForActivation)
            return _rebakeRoutine is { IsDone: false } ? CheckFeedback.NotOk : CheckFeedback.Ignore;

        var comes = phase == SectionEnterPhases._01_PrepareSectionActivation && status.NextSection == SectionID.Starbase_Exterior
            || phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.ShipManagement_Details;
        if (comes && IsSystemChanged)
        {
            IsSystemChanged = false;
            _rebakeRoutine = Hub.Coroutine.StartCoroutine(SpawnAgain());
        }

        return CheckFeedback.Ignore;
    }

    IEnumerator SpawnAgain()
    {
        StarbaseManager.Instance.EnableStarbaseRoot();
        SpawnUniverse();
        for (var left = LongestWait; left > 0 && IsLoading; left -= Clock.Delta)
            yield return null;
        yield return null;
    }
}
