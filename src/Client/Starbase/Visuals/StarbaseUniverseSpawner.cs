using System.Collections;
using System.Globalization;

namespace Vantro.Orvex.Starbase;

/// <summary>Puts the star, the planet and the sky of its own system behind the station that is shown, and others when it has moved.</summary>
public class StarbaseUniverseSpawner : Behaviour
{
    /// <summary>Seconds after which the station opens without what is still missing.</summary>
    const float LongestWait = 3;

    [Stored] BuildingBlockSpawner _spawner;

    NodeAddress _starbaseAddress = NodeAddress.InvalidAddress;
    Routine? _rebakeRoutine;
    bool _hasAsked;
    bool _hasFailed;

    public static StarbaseUniverseSpawner? Instance { get; private set; }

    /// <summary>False as well when there is nothing to wait for.</summary>
    public bool IsLoading => _hasAsked && !_spawner.IsLoadingFinished;
    static GameWorldManager World => GameWorldManager.Instance;

    /// <summary>The section shows a station that lies elsewhere than what is there.</summary>
    public bool IsSystemChanged(SectionID section) => _hasFailed || AddressFor(section) is { System: > 0 } address && address != _starbaseAddress;

    public void SpawnUniverse(SectionID section)
    {
        (_hasAsked, _hasFailed) = (false, false);
        _starbaseAddress = AddressFor(section);
        if (_starbaseAddress.System <= 0)
            return;

        if (World.GetSolarSystem(_starbaseAddress.System) != null)
            OnSystemLoaded();
        else
            World.LoadSolarSystem(_starbaseAddress.System, new CallbackContainer<NodeSystem>(_ => OnSystemLoaded(), OnSystemMissing), false, CallbackErrorHandling.HandleError);
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted()
    {
        SectionManager.Entering += OnEnterSection;
        SpawnUniverse(SectionID.Starbase_Exterior);
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    void OnSystemLoaded()
    {
        if (this == null || !World.TryGetPlanetarySystem(_starbaseAddress.System, _starbaseAddress.Planet, out var planet))
            return;

        var place = BuildingBlockHelper.PlaceOf(planet.NodeData);
        var isAtPlanet = World.GetSolarSystem(_starbaseAddress.System)?.AllPlanets.ContainsKey(_starbaseAddress.Planet) == true;
        var blocks = isAtPlanet
            ? BuildingBlockHelper.GetBuildingBlocks(_starbaseAddress.System, _starbaseAddress.Planet, place)
            : BuildingBlockHelper.GetBuildingBlocksWithClosestPlanet(_starbaseAddress.System, place, float.MaxValue);
        _hasAsked = true;
        // One player always gets the same arrangement, and so do all who share a station.
        var owner = isAtPlanet ? Hub.App.Services.GetService<UserProfileService>()?.GetLocalUserProfile()?.UserId : _starbaseAddress.NodeID.ToString(CultureInfo.InvariantCulture);
        BuildingBlockHelper.SpawnUniverse(new BuildingBlockSpawnData { BuildingBlocks = blocks, EventPosition = place, Seed = NameHash.Of(owner ?? "") }).RunApart();
    }

    /// <summary>The station opens all the same, in front of an empty sky, and tries again the next time.</summary>
    void OnSystemMissing(GSError? error)
    {
        _hasFailed = true;
        Debug.LogErrorFormat("StarbaseUniverseSpawner.SpawnUniverse {0}", error);

        // Whoever comes in at this moment has heard it from the login.
        if (!MessageBox.CanShow())
            return;
        MessageBoxContext.Message(new LocaleTextContext("network_button_error_dialog_title", "navigation"),
            new LocaleTextContext("navigation_error_1", "navigation") { TextParameters = [$"{error}"] }).ShowInTurn();
    }

    static bool IsOfAlliance(SectionID section) => section is SectionID.Alliance_Starbase_Management or SectionID.Alliance_Starbase_Build;

    static NodeAddress AddressFor(SectionID section) =>
        IsOfAlliance(section) ? AllianceStarbaseManager.Instance.GetStarbaseAddress() : StarbaseManager.Instance.GetStarbaseAddress();

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._02_CheckIfAllReadyForActivation)
            return _rebakeRoutine is { IsDone: false } ? CheckFeedback.NotOk : CheckFeedback.Ignore;

        var comes = phase == SectionEnterPhases._01_PrepareSectionActivation && (status.NextSection == SectionID.Starbase_Exterior || IsOfAlliance(status.NextSection));
        var isThere = phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection is SectionID.ShipManagement_Details or SectionID.Starbase_ModuleDetails;
        var section = comes ? status.NextSection : status.CurrentSection;
        if ((comes || isThere) && IsSystemChanged(section))
            _rebakeRoutine = SpawnAgain(section).RunApart();
        return CheckFeedback.Ignore;
    }

    IEnumerator SpawnAgain(SectionID section)
    {
        StarbaseManager.Instance.EnableStarbaseRoot();
        SpawnUniverse(section);
        for (var left = LongestWait; left > 0 && IsLoading; left -= Clock.Delta)
            yield return null;
        yield return null;
    }
}
