using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// What the player tapped on the map, and what the fleet can do there. The map's panel, the object viewer and all interactions share
/// the same one.
/// </summary>
public class NavigationInteractionUIContext : IDisposable, IOwnedContext<IActionHandler>
{
    /// <summary>Whether what is known of the target may be shown.</summary>
    public enum DataState
    {
        Verified, Verifying, Failed
    }

    public const string DefaultInvalidInputCategory = "navigation";

    public readonly string ShowAnimTag = "Show";
    public readonly string HideAnimTag = "Hide";
    public readonly int ShowAnimHash = NameHash.Of("Show");
    public readonly int HideAnimHash = NameHash.Of("Hide");

    [AllowNull] readonly IActionHandler _owner = NavigationSectionManager.Instance == null ? null : NavigationManager.Current;
    DataState _dataState;
    InputInteractionType _inputInteractionType;
    HazardSpec? _hazardSpec;

    /// <summary>Told of every assignment.</summary>
    public HubEvent<DataState> DataStateChanged;

    /// <summary>Code chooses the point again, not the player.</summary>
    public bool ReSeltingPreviousPOI;

    /// <summary>The place in the scene: the point, or the empty space that was tapped.</summary>
    public Vector3 Position;
    public POI? Poi;

    /// <summary>A planet at that place where nothing is to be done. Null for empty space, and where a point is chosen.</summary>
    public TreeNode? Planet;
    public Camera? MainCamera;

    /// <summary>Null where screens lie straight on the display.</summary>
    public Camera? UICamera;
    public LocaleTextContext InvalidActionTextContext = new("", DefaultInvalidInputCategory);

    /// <summary>The owner, if it is a station.</summary>
    public string? UserId;
    public bool IsMarauder;
    public QuickScanAbstractData? ScanResult;
    public ThreatLevel ThreatLevel;
    public long LocationTranslationId;

    /// <summary>The chosen fleet may take a course now.</summary>
    public bool ValidNavigationInput;
    public bool ShowSetCourseArm;
    public bool CourseInSameSystem;

    /// <summary>The way of the course that was planned last; null before there is one.</summary>
    public FleetWay? Way;
    public bool DisableQuickScan;

    /// <summary>Seconds that the planned course takes.</summary>
    public float TimeToPosition;
    public StarbaseShieldData? ShieldData;
    public InvalidRadialState InvalidRadialState;

    public DataState ContextDataState
    {
        get => _dataState;
        set
        {
            _dataState = value;
            DataStateChanged.Raise(value);
        }
    }

    public bool WorthlessTarget => ThreatLevel == ThreatLevel.Worthless;
    public InputInteractionType InputInteractionType => _inputInteractionType;
    public IActionHandler Owner => _owner;

    public TreeNode? TreeNode => Poi == null ? null : World.GetTreeNode(Poi.ID);

    /// <summary>
    /// What has a panel at the spot of the chosen thing, in a system: all that touch each other there. Empty when nothing is chosen. The order is always the same.
    /// </summary>
    public List<POI> Stack
    {
        get
        {
            var stack = new List<POI>();
            if (Poi == null || TutorialManager.IsBlockingInput || !MapView.IsAt(NodeDepth.SolarSystem))
                return stack;

            stack.Add(Poi);
            for (var i = 0; i < stack.Count; i++)
                POI.FindStackedPointsOfInterestWithinRange(stack[i], stack);
            NavigationManager.RemoveUnselectablePois(stack);
            stack.RemoveAll(static poi => poi.InteractableType is InteractableType.Battle or InteractableType.MissionLocation or InteractableType.MissionDelivery);
            stack.Sort(static (a, b) => (a.ID, a.InteractableType).CompareTo((b.ID, b.InteractableType)));
            return stack;
        }
    }

    public HazardSpec? Hazard
    {
        get => Poi != null ? _hazardSpec = World.GetSystemHazard(Poi.ID) : _hazardSpec;
        set => _hazardSpec = value;
    }

    public bool IsHazardous => SystemGalaxyNode is { Index: >= 0, IsHazardous: true } && !World.IsHazardsFeatureDisabled();

    /// <summary>The invalid node unless a star is chosen.</summary>
    public GalaxyNode SystemGalaxyNode => Poi != null && World.TryGetGalaxyNode(Poi.ID, out var node) ? node : GalaxyNode.InvalidNode;
    static GameWorldManager World => GameWorldManager.Instance;

    public static bool IsFleetInteractionType(InputInteractionType type) =>
        type is InputInteractionType.TapShowScanEngageEnemyFleet or InputInteractionType.TapShowEngageEnemyNPCFleetInfo;

    public static bool IsStarbaseInteractionType(InputInteractionType type) =>
        type is InputInteractionType.TapShowScanEngageEnemyStarbase or InputInteractionType.TapPlayerStarbase or InputInteractionType.QuickScanEnemyStarbase;

    public static bool IsLocationInteractionType(InputInteractionType type) =>
        type is (>= InputInteractionType.TapGalaxyStar and <= InputInteractionType.TapLocationScanLoaded) or InputInteractionType.TapWaveDefenseSystem;

    public double GetShipBaseHazardMitigation(FleetPlayerData selectedShip) =>
        selectedShip == null || Hazard == null ? 0 : selectedShip.GetStat(StatType.HazardBaseMitigation).CurrentValue;

    public double GetHazardTypeMitigation(FleetPlayerData selectedShip)
    {
        if (selectedShip == null || Hazard is not { } hazard)
            return 0;

        StatType? stat = hazard.Type.Value switch
        {
            HazardType.Values.TypeA => StatType.HazardTypeAMitigation,
            HazardType.Values.TypeB => StatType.HazardTypeBMitigation,
            HazardType.Values.TypeC => StatType.HazardTypeCMitigation,
            HazardType.Values.TypeD => StatType.HazardTypeDMitigation,
            _ => null
        };
        return stat is { } known ? selectedShip.GetStat(known).CurrentValue : 0;
    }

    public double GetTotalShipHazardMitigation(FleetPlayerData selectedShip) => GetShipBaseHazardMitigation(selectedShip) + GetHazardTypeMitigation(selectedShip);

    /// <summary>Tells the map; the panel's own <see cref="NavigationInteractionUIViewController.SetInputInteractionType"/> also redraws the panel.</summary>
    public void SetInputInteractionType(InputInteractionType type)
    {
        _inputInteractionType = type;
        UIEvents.OnInteractionUIStateChange.Trigger(Poi, type);
    }

    /// <param name="context">Null when nothing stands in the way.</param>
    public void SetInvalidActionContext(LocaleTextContext? context)
    {
        if (context == null)
        {
            InvalidActionTextContext.Identifier = "";
            return;
        }

        InvalidActionTextContext.Identifier = context.Identifier;
        InvalidActionTextContext.TextParameters = context.TextParameters;
        InvalidActionTextContext.Category = context.Category;
    }

    [MemberNotNull(nameof(Way))]
    public void UpdateWithCourse(CourseData course)
    {
        TimeToPosition = course.TravelSeconds;
        CourseInSameSystem = course.StartNode != null && course.TargetNode != null && course.StartNode.Address.InSameSystem(course.TargetNode.Address);
        Way = WayPlanner.WayOf(FleetsManager.Instance.GetPlayerFleetDataById(course.FleetID), course);
        InvalidRadialState = Way.LaneObstacle switch
        {
            WayObstacle.TooFar => InvalidRadialState.OutOfRange,
            WayObstacle.Locked => InvalidRadialState.Inaccessible,
            _ => InvalidRadialState
        };
    }

    /// <summary>Where a widget has to lie to be over what was tapped.</summary>
    public Vector3 GetLocalPosition(RectTransform containerTransform)
    {
        if (MainCamera == null)
            return Vector3.Zero;

        var screen = MainCamera.WorldToScreen(Poi != null ? Poi.Transform.Position : Position);
        return new Vector3(containerTransform.FromScreen(new Vector2(screen.X, screen.Y)), 0);
    }

    public void ClearPOI() => Poi = null;

    public void Dispose()
    {
        LocationTranslationId = -1;
        ClearPOI();
        (MainCamera, ScanResult) = (null, null);
        TimeToPosition = 0;
        Way = null;
        CourseInSameSystem = ValidNavigationInput = ShowSetCourseArm = true;
        _hazardSpec = null;
    }
}
