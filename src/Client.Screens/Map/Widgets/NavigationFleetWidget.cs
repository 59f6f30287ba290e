/*
 * Draws a fleet's label in a system: name, level, alliance or faction, status glyphs and position.
 * SetWidgetData subscribes to the fleet and draws everything; after that the fleet's events call
 * UpdateData or UpdateMtaInfo, which redraw only their share. Zoom and detail changes go through
 * LodChangedHandler to the event highlight, the level and the diplomacy symbol. The text contexts
 * are reused, so their parameters are filled in just before they are handed to a label. On release
 * the subscriptions and the extras are undone, which leaves the label ready for another fleet.
 */
using System;
using System.Globalization;

namespace Vantro.Orvex.Navigation;

/// <summary>The name of a fleet in a system, with whose it is, its level, and what acts on it.</summary>
public partial class NavigationFleetWidget : PoiWidget<FleetDeployedData>, INavigationZoom
{
    /// <summary>
    /// This pattern and the next are completed by the key built in SetTextColorsByFleetType; the
    /// faction's is filled with its LocaId in SetTag.
    /// </summary>
    const string fleetTypeColorString = "fleet_type_color_{0}";
    const string shipTypeColorString = "ship_type_color_{0}";
    const string _localAllianceColourString = "local_alliance_tag";
    const string matchingAllianceColorString = "matching_alliance_tag";
    const string nonMatchingAllianceColorString = "non_matching_alliance_tag";
    const string factionColorString = "faction_color_{0}";

    /// <summary>The health of a giant stands below its name.</summary>
    const float RoomOfBar = 10;

    [Stored] NavigationFleetSettings _sharedSettings;
    [Stored(Optional = true)] NavigationLOD? _lod;
    [Stored] SceneObject _widgetInnerParentObject;
    [Stored] ColourDatabase _fleetTextColourDatabase;

    [Stored] TextLocalizer _fleetName;
    [Stored] Label _fleetNameUIText;
    [Stored] TextLocalizer _fleetLevel;

    /// <summary>Below a ship of the player's, where there is no room for the rest.</summary>
    [Stored] TextLocalizer _shortName;
    [Stored] Label _fleetLevelUIText;
    [Stored] TextLocalizer _diplomacyStatus;
    [Stored] TextLocalizer _allianceFactionName;
    [Stored] Label _factionAllianceUIText;
    [Stored] TextLocalizer _server;
    [Stored] TextLocalizer _mtaNodeCount;
    [Stored] SceneObject _eventHighlightBanner;
    [Stored] SceneObject _npcMissionMarkerObject;
    [Stored] ImageSelector _nearShipIcon;
    [Stored] Image _nearShipImage;

    /// <summary>What shows while an effect acts on the fleet.</summary>
    [Stored] StatusGlyph[] _statusGlyphs = [];
    [Stored] SceneObject _detectedStatusGlyph;

    /// <summary>The frame of armada targets, in the colour of their rarity.</summary>
    [Stored] Image _glow;

    readonly LocaleTextContext _localPlayerNameContext = new("ship_name_{0}", "ships") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _localPlayerShipDockContext = ShipsLocaleSettings.Shared.ShipName;
    readonly LocaleTextContext _marauderNameContext = new("marauder_name_only_{0}", "navigation") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _npcNameContext = new("navigation_fleet_npc", "navigation") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };
    readonly LocaleTextContext _factionNameContext = new("faction_tag_{0}", "navigation") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _allianceNameContext = new("alliances_main_tag_diplomacy_{0}", "alliances") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _levelContext = new("map_level", "navigation") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _playerNameAndDiplomacyStatusTextContext = new("shared_single_value", "shared_common") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _diplomacySymbolTextContext = new("diplomacy_alliance_symbol_{0}", "alliances") { OverrideBaseIdentifier = true };

    /// <summary>From the fleet to the middle of its label.</summary>
    float? _height;
    /// <summary>
    /// The fleet whose events are being heard, kept apart from Context so that Subscribe can detach
    /// from the former one.
    /// </summary>
    FleetDeployedData? _subscribed;
    /// <summary>
    /// Set only for a fleet of the local player that LocalPlayer can find. Where it is null, the
    /// label shows a level instead of the ship's index and cannot take the short form.
    /// </summary>
    FleetPlayerData? _fleetPlayerData;

    static HailingFrequenciesManager Hails => HailingFrequenciesManager.Instance;
    static BuffsManager Buffs => BuffsManager.Instance;

    public void OnZoomChanged(ZoomLevels level) => LodChangedHandler();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_lod == null)
            return;

        _lod.ForceUpdate();
        Hear(ref _lod.OnLODChanged, LodChangedHandler);
    }

    protected override void OnDidBindContext()
    {
        // UpdateData and RefreshEventHighlight choose between index and level by this field.
        _fleetPlayerData = Context.IsLocalPlayer ? LocalPlayer.FindFleet(Context.ID) : null;
        BindExtras();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // In the galaxy the label is only hidden: the return comes before Subscribe, so this pass
        // adds no listeners. Without an address the label is drawn as in a system.
        if (MapView.Address?.NodeDepth == NodeDepth.Galaxy)
        {
            _widgetInnerParentObject.SetActive(false);
            return;
        }

        // SetWidgetData may run again for the same fleet; Subscribe then returns at once and no
        // handler is added twice.
        Subscribe(Context);
        UpdateData();
        CheckTargetRarity();
        ShowExtras();
    }

    protected override void OnAboutToReleaseContext()
    {
        Subscribe(null);
        ReleaseExtras();
        _fleetPlayerData = null;
    }

    /// <summary>
    /// Moves the handlers from the former fleet to the given one; null only detaches. A fleet
    /// without a user is followed through its own events alone.
    /// </summary>
    void Subscribe(FleetDeployedData? fleet)
    {
        if (_subscribed == fleet)
            return;

        if (_subscribed is { } former)
        {
            former.OnGameDataUpdated -= UpdateData;
            former.OnQuickScanDataUpdated -= UpdateData;
            former.OnMtaDataUpdated -= UpdateMtaInfo;
            if (former.User != null)
                former.User.OnUpdatedEvent -= UpdateUserProfile;
        }

        _subscribed = fleet;
        if (fleet == null)
            return;

        fleet.OnGameDataUpdated += UpdateData;
        fleet.OnQuickScanDataUpdated += UpdateData;
        fleet.OnMtaDataUpdated += UpdateMtaInfo;
        if (fleet.User != null)
            fleet.User.OnUpdatedEvent += UpdateUserProfile;
    }

    void UpdateUserProfile(UserProfile profile) => UpdateData();

    /// <summary>
    /// Redraws what can change while the fleet stays bound. The armada glow, the health and the
    /// ability counters are not among it: they are set from SetWidgetData.
    /// </summary>
    void UpdateData()
    {
        if (Context is not { } fleet)
            return;

        foreach (var glyph in _statusGlyphs)
            glyph.Object.SetActive(fleet.HasActiveStatusEffect(glyph.Effect));
        _detectedStatusGlyph.SetActive(fleet.IsDetected);

        ShowAutoBuffs();
        _nearShipIcon.SetIdentifierParams(fleet.Hull?.Type ?? HullType.Any);

        // The short form replaces the whole inner label with the ship's index, and is open only to
        // the player's own fleets.
        var isShort = _fleetPlayerData != null && LabelPlacementSystem.IsShort(fleet);
        _shortName.SceneObject.SetActive(isShort);
        if (isShort)
            Show(_shortName, _localPlayerShipDockContext, _fleetPlayerData!.Index);

        // The label may have stood for a cloaked fleet before.
        _widgetInnerParentObject.SetActive(fleet.IsLocalPlayer ? !isShort : !fleet.HasActiveStatusEffect(StatusEffectType.Cloaked) || fleet.IsDetected);
        var place = (RectTransform)_widgetInnerParentObject.Transform;
        // Read once, before the label is first moved. Reading it on each pass would take in the
        // shift made below, and a label standing below would flip back and forth.
        _height ??= place.AnchoredPosition.Y;
        // With a height of 40 the label stands at -40 below the fleet, at 40 above it, and at 50
        // above a waiting giant, where RoomOfBar is added.
        place.AnchoredPosition = place.AnchoredPosition with { Y = LabelSide.IsBelow(fleet) ? -_height.Value : _height.Value + (LabelSide.IsWaitingGiant(fleet) ? RoomOfBar : 0) };
        UpdateMtaInfo();
        SetName(fleet);
        SetTag(fleet);
        if (_lod != null)
        {
            // An armada target is set to the middle level once: the flag is still false on the
            // first pass and true on later ones. It is raised only after the update and lowered
            // for any other fleet, so a reused label does not keep it.
            if (fleet.IsArmadaAttackable && !_lod.IgnoreChanges)
                _lod.UpdateLOD(ZoomLevels.Middle);
            _lod.IgnoreChanges = fleet.IsArmadaAttackable;
        }

        CheckMissionMarker();
        RefreshEventHighlight();
        RefreshDiplomacyStatusVisual();
    }

    /// <summary>
    /// Picks the name by the type of fleet. The order of the cases counts: the player's own ships
    /// come before other players', and the cases that need a RefId before the one that hides the
    /// name. An ID that is missing is passed as -1.
    /// </summary>
    void SetName(FleetDeployedData fleet)
    {
        var isNamed = true;
        switch (fleet.FleetType)
        {
            case DeployedFleetType.Player when fleet.IsLocalPlayer:
                Show(_fleetName, _localPlayerNameContext, fleet.Hull?.IdRefs?.LocaId ?? -1);
                break;
            case DeployedFleetType.Player:
                // While the user is unknown the name is empty, not hidden; the user's update event
                // draws it again.
                _playerNameAndDiplomacyStatusTextContext.TextParameters = [fleet.User?.Name ?? ""];
                _fleetName.SetContext(_playerNameAndDiplomacyStatusTextContext);
                // Sets the symbol only; whether it is seen is up to RefreshDiplomacyStatusVisual.
                Show(_diplomacyStatus, _diplomacySymbolTextContext, (int)(fleet.AllianceProfile?.DiplomacyStatus ?? AllianceDiplomacyStatus.Neutral));
                break;
            case DeployedFleetType.Marauder:
                // Two digits at least, whatever the culture: 7 becomes 07 and 123 stays 123.
                Show(_fleetName, _marauderNameContext, fleet.RefId.ToString("00", CultureInfo.InvariantCulture));
                break;
            case DeployedFleetType.NpcInstantiated when fleet.DeployedFleet.RefId != null:
                // The parameter is a text of its own, looked up by the fleet's RefId and set into
                // the surrounding one.
                _npcNameContext.TextParameters = [new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [fleet.RefId] }];
                _fleetName.SetContext(_npcNameContext);
                break;
            case DeployedFleetType.Challenge when fleet.DeployedFleet.RefId != null:
                Show(_fleetName, _marauderNameContext, fleet.RefId);
                break;
            // Reached only without a RefId, since the cases above take the rest.
            case DeployedFleetType.NpcInstantiated or DeployedFleetType.Challenge:
                isNamed = false;
                break;
        }

        // Switches off just the text component; the object stays active.
        _fleetNameUIText.Enabled = isNamed;
        SetTextColorsByFleetType(fleet.FleetType);
    }

    void SetTag(FleetDeployedData fleet)
    {
        ServerRivalWidget.Mark(_server, fleet.User);
        // An alliance goes before a faction, and Id 0 means no alliance.
        if (fleet.AllianceProfile is { Id: not 0 } alliance)
        {
            _allianceNameContext.IdentifierParameters = [(int)alliance.DiplomacyStatus];
            _allianceNameContext.TextParameters = [alliance.Tag];
            _allianceFactionName.SetContext(_allianceNameContext);
            Paint(_factionAllianceUIText, fleet.IsLocalPlayer ? _localAllianceColourString
                : alliance.OwnAlliance ? matchingAllianceColorString : nonMatchingAllianceColorString);
        }
        else if (fleet.FactionData is { } faction)
        {
            Show(_allianceFactionName, _factionNameContext, faction.RefId?.LocaId ?? -1);
            Paint(_factionAllianceUIText, string.Format(CultureInfo.InvariantCulture, factionColorString, faction.RefId?.LocaId ?? -1));
        }

        // An alliance with an empty tag hides the text; the faction does not step in for it.
        _allianceFactionName.SceneObject.SetActive(fleet.AllianceProfile is { Id: not 0 } ? fleet.AllianceProfile.Tag is { Length: > 0 } : fleet.FactionData != null);
    }

    void SetTextColorsByFleetType(DeployedFleetType type)
    {
        // The first match wins: own fleet, own alliance, enemy, then no suffix. For a type with
        // the number 2, a fleet of the player's alliance gives 2_same_alliance and an enemy
        // 2_attacker.
        var key = $"{(int)type}{(Context.IsLocalPlayer ? "_local" : Context.AllianceProfile?.OwnAlliance == true ? "_same_alliance" : Enemies.Include(Context) ? "_attacker" : "")}";
        // Name and level share one colour. Without an entry for the key both keep the colour they
        // have.
        if (_fleetTextColourDatabase.GetEntryForFormattedIdentifier(fleetTypeColorString, key) is { } words)
            _fleetNameUIText.Color = _fleetLevelUIText.Color = words.Asset;
        if (_fleetTextColourDatabase.GetEntryForFormattedIdentifier(shipTypeColorString, key) is { } ship)
            _nearShipImage.Color = ship.Asset;
    }

    void CheckTargetRarity()
    {
        // Only rare and epic targets glow, and not while battling; null stands for no glow and
        // hides the frame.
        var glow = !Context.IsArmadaAttackable || Context.CurrentState == DeployedFleetState.Battling ? null : Context.Hull?.Rarity switch
        {
            Rarity.Rare => _sharedSettings.RareGlow,
            Rarity.Epic => _sharedSettings.EpicGlow,
            _ => null
        };
        _glow.SceneObject.SetActive(glow != null);
        if (glow != null)
            _glow.Sprite = glow;
    }

    void UpdateMtaInfo()
    {
        if (Context == null)
            return;

        _mtaNodeCount.SceneObject.SetActive(Context.IsMtaNode);
        // The identifier counts from zero: 0 in a group of 5 is shown as 1 and 5.
        if (Context.IsMtaNode)
            _mtaNodeCount.SetTextParameters(Context.MtaNodeIdentifier + 1, Context.MtaSize);
    }

    void CheckMissionMarker()
    {
        // An instantiated NPC has the marker in every state, a challenge only until its battle is
        // being prepared.
        _npcMissionMarkerObject.SetActive(Context.FleetType == DeployedFleetType.NpcInstantiated ||
            Context.FleetType == DeployedFleetType.Challenge && Context.CurrentState is not (DeployedFleetState.Battling or DeployedFleetState.PreBattle));
    }

    void LodChangedHandler()
    {
        // Both methods check for a missing context themselves, so a zoom change without a bound
        // fleet does nothing.
        RefreshEventHighlight();
        RefreshDiplomacyStatusVisual();
    }

    void RefreshEventHighlight()
    {
        if (Context is not { } fleet)
            return;

        var isHighlighted = fleet.NeedsHostileHighlight;
        _eventHighlightBanner.SetActive(isHighlighted);
        var hasLevel = fleet.FleetType is not (DeployedFleetType.NpcInstantiated or DeployedFleetType.Challenge);
        // Shown for now; the level found further down may still hide it.
        _fleetLevel.SceneObject.SetActive(hasLevel);
        if (!hasLevel)
            return;

        // The player's own ship shows its index in place of a level and is done here, so the check
        // for level 0 does not apply to it.
        if (_fleetPlayerData != null)
        {
            Show(_fleetLevel, _localPlayerShipDockContext, _fleetPlayerData.Index);
            return;
        }

        // Nobody has level 0: whose fleet it is may not be known yet.
        var level = fleet.User?.Level ?? fleet.Level;
        _fleetLevel.SceneObject.SetActive(level > 0);
        _levelContext.TextParameters = [level];
        _fleetLevel.SetContext(_levelContext);
    }

    void RefreshDiplomacyStatusVisual()
    {
        if (Context is { } fleet)
            _diplomacyStatus.SceneObject.SetActive(fleet.FleetType == DeployedFleetType.Player && !fleet.IsLocalPlayer);
    }

    void Paint(Label label, string colour)
    {
        // An identifier the database does not have leaves the label's colour as it is.
        if (_fleetTextColourDatabase.GetEntryForIdentifier(colour) is { } entry)
            label.Color = entry.Asset;
    }

    /// <summary>
    /// Overwrites the identifier of a reused context and then sets it on the label, so a context
    /// serves one identifier at a time.
    /// </summary>
    static void Show(TextLocalizer label, LocaleTextContext context, object identifier)
    {
        context.IdentifierParameters = [identifier];
        label.SetContext(context);
    }

    [Serializable]
    public class StatusGlyph
    {
        [Stored] public StatusEffectType Effect;
        [Stored] public SceneObject Object = null!;
    }
}
