using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Orvex.Minigames.Game;

namespace Vantro.Orvex.Navigation;

/// <summary>The map's sound: the music of whoever rules a system, the mood of the place, and short cues. All of it goes out as game events.</summary>
public class NavigationSoundMusicManager : Behaviour
{
    /// <summary>No mood that is played, so that the next one is new.</summary>
    const GameEvents NoMood = GameEvents.ENVIRONMENT_THREAT_LEVEL_1;

    static readonly Dictionary<GameEvents, NavigationMoodSFX> _moodList = new();
    static readonly Dictionary<GameEvents, NavigationMoodSFX> _threatList = new();
    static GameEvents _currentMoodSFX = GameEvents.ENVIRONMENT_NEUTRAL;
    static GameEvents _placesMusic = GameEvents.MUSIC_FACTIONS_NAV_NEUTRAL;
    static GameEvents? _placesThreat;

    /// <summary>Null while there is no map.</summary>
    static NodeAddress? ViewedAddress => NavigationSectionManager.Instance.OrNull()?.NavigationManager.ViewData.ViewingAddress;

    protected override void OnCreated()
    {
        DeploymentEvents.OnBattleStartEvent += OnBattleStart;
        DeploymentEvents.OnBattleEndEvent += OnBattleEnd;
        DeploymentEvents.OnFleetsDisposedEvent += OnFleetsDisposed;
        DeploymentEvents.OnFleetsEnterSystemEvent += OnFleetsEnterSystem;
        DeploymentEvents.OnFleetsExitSystemEvent += OnFleetsExitSystem;
        InputEvents.OnEmptySpaceSingleClick += OnEmptySpaceClick;
        InputEvents.OnPOISingleClick += OnPOIClick;
        Reset();
    }

    protected override void OnDestroyed()
    {
        Reset();
    }

    /// <summary>A faction that attacks more often sounds more threatening.</summary>
    /// <param name="factionData">Null where nobody rules.</param>
    public static void PlayFactionMusic(FactionsData? factionData, FactionBehaviourSpec? facBehaviourSpec, GameEvents fallbackEvent)
    {
        _placesMusic = factionData?.RefId?.ArtId switch
        {
            0 => GameEvents.MUSIC_FACTIONS_NAV_AMARYN,
            1 => GameEvents.MUSIC_FACTIONS_NAV_VARKESH,
            2 => GameEvents.MUSIC_FACTIONS_NAV_SOLVANE,
            _ => fallbackEvent
        };
        _placesThreat = factionData?.GetThreat(facBehaviourSpec) switch
        {
            1 => GameEvents.MUSIC_FACTIONS_NAV_THREAT_1,
            2 => GameEvents.MUSIC_FACTIONS_NAV_THREAT_2,
            3 => GameEvents.MUSIC_FACTIONS_NAV_THREAT_3,
            _ => null
        };
        PlayMusicOfPlace();
    }

    /// <summary>One mood plays at a time, over the base layer that always does.</summary>
    public static void PlayNavigationMoodSFX(GameEvents moodSFX, GameEvents threatSFX)
    {
        if (moodSFX == _currentMoodSFX)
            return;

        _currentMoodSFX = moodSFX;
        foreach (var (mood, ambience) in _moodList)
        {
            if (mood != moodSFX && mood != GameEvents.ENVIRONMENT_BASE_LAYER)
                ambience.EnableAmbience(false);
        }

        if (!_moodList.TryGetValue(moodSFX, out var next))
            return;

        next.Setup();
        if (_moodList.TryGetValue(GameEvents.ENVIRONMENT_BASE_LAYER, out var baseLayer))
            baseLayer.Setup();
    }

    public static void TurnOffNavigationMoodSFX()
    {
        foreach (var ambience in _moodList.Values.Concat(_threatList.Values))
            ambience.EnableAmbience(false);
        _currentMoodSFX = NoMood;
    }

    /// <summary>The first for an event stays.</summary>
    public static void RegisterMoodSFX(GameEvents key, NavigationMoodSFX val)
    {
        var isThreat = key is GameEvents.ENVIRONMENT_THREAT_LEVEL_1 or GameEvents.ENVIRONMENT_THREAT_LEVEL_2 or GameEvents.ENVIRONMENT_THREAT_LEVEL_3;
        (isThreat ? _threatList : _moodList).TryAdd(key, val);
    }

    public static void Reset()
    {
        foreach (var ambience in _moodList.Values.Concat(_threatList.Values))
            ambience.Unload();
        _moodList.Clear();
        _threatList.Clear();
        _currentMoodSFX = NoMood;
    }

    public static void PlayPlayerFleetMoveStartSFX(long fleetId) => GameEvents.UI_NAVIGATION_TRAVEL_START.Post();
    public static void PlayPlayerFleetMoveEndSFX(long fleetId) => GameEvents.UI_NAVIGATION_TRAVEL_STOP.Post();

    /// <summary>Plays the place's own music again after something else. The threat lies over the music, so it comes second.</summary>
    public static void PlayMusicOfPlace()
    {
        _placesMusic.Post();
        if (_placesThreat is { } threat)
            threat.Post();
    }

    /// <summary>Once for each of the player's fleets among them that is in the system on view.</summary>
    /// <returns>False when none is.</returns>
    static bool PostForPlayer(List<FleetDeployedData> fleets, GameEvents gameEvent)
    {
        if (ViewedAddress is not { } viewed)
            return false;

        var here = LocalPlayer.Fleets
            .Count(own => own.Address.InSameSystem(viewed) && fleets.Exists(fleet => fleet.ID == own.ID && fleet.Address.InSameSystem(viewed)));
        for (var i = 0; i < here; i++)
            gameEvent.Post();
        return here > 0;
    }

    // While the player is elsewhere the map sleeps, but hears the news and remembers its last view.

    void OnBattleStart(List<FleetDeployedData> fleets)
    {
        if (IsActiveAndEnabled)
            PostForPlayer(fleets, GameEvents.UI_BATTLE_BATTLE_START);
    }

    /// <summary>Also for whoever has opened a page over the fight.</summary>
    void OnBattleEnd(List<FleetDeployedData> fleets)
    {
        if (PostForPlayer(fleets, GameEvents.UI_BATTLE_BATTLE_END))
            EndMusicOfFight(fleets);
    }

    /// <summary>Of the end of its last fight a destroyed fleet tells nobody.</summary>
    void OnFleetsDisposed(List<FleetDeployedData> fleets)
    {
        if (ViewedAddress is { } viewed && fleets.Exists(fleet => fleet is { IsLocalPlayer: true, CurrentlyBattling: true } && fleet.Address.InSameSystem(viewed)))
            EndMusicOfFight(fleets);
    }

    /// <summary>The music of a fight lasts until the last one here is over. Whoever fights a duel meanwhile hears that one's, and the place's after it.</summary>
    static void EndMusicOfFight(List<FleetDeployedData> over)
    {
        if (!MinigameSoundManager.Initialized && ViewedAddress is { } viewed && !LocalPlayer.Fleets.Exists(own =>
                own.CurrentState == FleetState.Battling && own.Address.InSameSystem(viewed) && !over.Exists(fleet => fleet.ID == own.ID)))
            PlayMusicOfPlace();
    }

    void OnFleetsEnterSystem(NodeAddress address, List<FleetDeployedData> fleets)
    {
        if (IsActiveAndEnabled && ViewedAddress?.InSameSystem(address) == true)
            PostForPlayer(fleets, GameEvents.UI_NAVIGATION_FLEET_ENTER_SYSTEM);
    }

    void OnFleetsExitSystem(NodeAddress address, List<FleetDeployedData> fleets)
    {
        if (IsActiveAndEnabled && ViewedAddress?.InSameSystem(address) == true)
            PostForPlayer(fleets, GameEvents.UI_NAVIGATION_FLEET_EXIT_SYSTEM);
    }

    void OnEmptySpaceClick(Vector3 position) => GameEvents.UI_NAVIGATION_TAP_EMPTY_SPACE.Post();

    void OnPOIClick(POI poi)
    {
        switch (poi == null ? InteractableType.NonInteractable : poi.InteractableType)
        {
            case InteractableType.Planet:
                GameEvents.UI_NAVIGATION_TAP_PLANET.Post();
                break;
            case InteractableType.Star:
                GameEvents.UI_NAVIGATION_TAP_SYSTEM.Post();
                break;
            case InteractableType.Starbase or InteractableType.WaveDefenseCentralEntity:
                GameEvents.UI_NAVIGATION_TAP_STARBASE.Post();
                break;
            case InteractableType.Fleet:
                GameEvents.UI_NAVIGATION_TAP_FLEET.Post();
                break;
            case InteractableType.MissionLocation:
                GameEvents.UI_MISSIONS_NAV_MISSIONS_PLANET_ICON_CLICK.Post();
                break;
        }
    }
}
