using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Client.Core.Systems;

/// <summary>
/// Decides what on the map has a label, so that none covers another: what matters more to the player comes first. Only that gets a widget,
/// however much is in view.
/// </summary>
public partial class LabelPlacementSystem : RuntimeSystem
{
    /// <summary>In units of the canvas.</summary>
    const float HalfAShip = 14;

    /// <summary>The same from the edge of the chosen ship to the far side of its ring.</summary>
    const float Ring = 50;

    static readonly Rect Nowhere = new(-1e6f, -1e6f, 1, 1);
    static LabelPlacementSystem? _running;

    [Stored] LabelKind[] _kinds = [];
    [Stored] CameraVariable _navCamera = null!;
    [Stored] CanvasVariable _navUiCanvas = null!;

    /// <summary>Seconds from one choice to the next.</summary>
    [Stored] float _interval = 0.1f;

    readonly Declutter _declutter = new();
    readonly Dictionary<NavigationAbstractEntity, int> _places = new();
    readonly List<Candidate> _candidates = new();
    double _nextTime;

    /// <summary>What the label under a finger stands for; null where there is no label. So labels can be tapped, and the map be dragged by them.</summary>
    /// <param name="reach">Takes a finger so near to a thing, in units of the canvas, for one on its label, whether it has one or not.</param>
    public static POI? PoiAt(Vector2 screenPoint, float reach = 0)
    {
        if (_running == null)
            return null;

        POI? nearest = null;
        foreach (ref readonly var candidate in CollectionsMarshal.AsSpan(_running._candidates))
        {
            if (!candidate.IsLabelled && reach <= 0 || candidate.Entity == null || candidate.Entity.Poi == null || !_running.TryFindArea(candidate, out var area))
                continue;
            if (candidate.IsLabelled && (candidate.IsShort ? ShortAreaOf(candidate, area) : area).Contains(screenPoint) && !candidate.Kind.IsPlate)
                return candidate.Entity.Poi;

            var (offset, size) = candidate.Kind.Room;
            var unit = area.Width / size.X;
            var distance = Vector2.Distance(area.Center - offset * unit, screenPoint) / unit;
            if (distance < reach)
                (nearest, reach) = (candidate.Entity.Poi, distance);
        }

        return nearest;
    }

    /// <summary>Whether that fleet has only its short name, as there is no room for more.</summary>
    public static bool IsShort(FleetDeployedData fleet)
    {
        if (_running == null)
            return false;

        foreach (ref readonly var candidate in CollectionsMarshal.AsSpan(_running._candidates))
            if (candidate.IsShort && candidate.Record == fleet)
                return true;
        return false;
    }

    /// <summary>What the label there tells of, also when that is no single thing; null where there is no label.</summary>
    public static IVisibleLocationData? RecordAt(Vector2 screenPoint)
    {
        if (_running == null)
            return null;

        foreach (ref readonly var candidate in CollectionsMarshal.AsSpan(_running._candidates))
            if (candidate.IsLabelled && _running.TryFindArea(candidate, out var area) && area.Contains(screenPoint))
                return candidate.Record;
        return null;
    }

    public override void Initialize() => Destroy();

    public override void Update()
    {
        foreach (var kind in _kinds)
        {
            foreach (var entity in kind.Entities.RemovedItems)
                Drop(entity);
            foreach (var entity in kind.Entities.AddedItems)
            {
                Drop(entity);
                if (entity.Record is not { } record)
                    continue;

                _places.Add(entity, _candidates.Count);
                _candidates.Add(new Candidate(entity, entity.UiAnchor, record, kind, kind.Importance + LabelImportance.Of(record)));
            }
        }

        if (_candidates.Count == 0 || Clock.UnscaledTime < _nextTime)
            return;

        _nextTime = Clock.UnscaledTime + _interval;
        _running = this;
        Choose();
    }

    public override void LateUpdate()
    {
        foreach (var kind in _kinds)
        {
            kind.Labelled.ClearTracked();
            kind.Records.ClearTracked();
        }
    }

    public override void Destroy()
    {
        if (_running == this)
            _running = null;
        _places.Clear();
        _candidates.Clear();
        _nextTime = 0;
        foreach (var kind in _kinds)
        {
            kind.Labelled.Clear();
            kind.Records.Clear();
        }
    }

    void Choose()
    {
        var screen = new Rect(Vector2.Zero, Screen.Size);
        _declutter.Begin(screen.Size);
        var candidates = CollectionsMarshal.AsSpan(_candidates);
        foreach (ref var candidate in candidates)
            Renew(ref candidate);
        ChooseSides(screen);
        foreach (ref readonly var candidate in candidates)
        {
            var (isChosen, room) = (IsChosen(candidate), Nowhere);
            if (!KeepsQuiet(candidate) && TryFindArea(candidate, out var area) && screen.Contains(area) && (isChosen || !HidesOther(candidate, area)))
                room = isChosen ? WithRing(candidate, area) : candidate.Record is GalaxyNode star && LabelImportance.IsAwaited(star) ? WordsIn(area) : area;
            _declutter.Add(room, isChosen ? LabelImportance.Chosen : candidate.Importance + LabelImportance.OfMoment(candidate.Record), candidate is { IsLabelled: true, IsShort: false });
        }

        foreach (var obstacle in LabelObstacle.Shown)
            if (obstacle.IsSeen)
                _declutter.Add(obstacle.UiTransform!.ScreenRect, int.MaxValue, true);
        foreach (ref var candidate in candidates)
            candidate.ShortName = HasShortName(candidate, out var area) && screen.Contains(area) ? _declutter.Add(area, candidate.Importance - 1, candidate is { IsLabelled: true, IsShort: true }) : 0;
        _declutter.Solve();

        for (var i = 0; i < candidates.Length; i++)
        {
            ref var candidate = ref candidates[i];
            var isShort = !_declutter.IsShown(i) && candidate.ShortName > 0 && _declutter.IsShown(candidate.ShortName);
            // A label whose name changes goes first, and comes back with the other one.
            if ((isShort || _declutter.IsShown(i)) != candidate.IsLabelled || candidate.IsLabelled && isShort != candidate.IsShort)
                SetLabelled(ref candidate, !candidate.IsLabelled);
            candidate.IsShort = isShort;
        }
    }

    /// <summary>Of the player's own ships side by side each tells which it is, if only below it. There the chosen one has its ring.</summary>
    bool HasShortName(in Candidate candidate, out Rect area)
    {
        area = default;
        if (candidate.Kind.ShortSize == Vector2.Zero || candidate.Record is not FleetDeployedData { IsLocalPlayer: true } || candidate.Record.ID == FleetsManager.Instance.GetSelectedFleetID() || KeepsQuiet(candidate) || !TryFindArea(candidate, out var whole))
            return false;
        area = ShortAreaOf(candidate, whole);
        return !IsBesideOther(candidate, area, Ring / 2);
    }

    static Rect ShortAreaOf(in Candidate candidate, Rect whole)
    {
        var (kind, unit) = (candidate.Kind, whole.Height / candidate.Kind.Room.Size.Y);
        return new Rect(whole.Center + (kind.ShortOffset - kind.Room.Offset - kind.ShortSize / 2) * unit, kind.ShortSize * unit);
    }

    /// <summary>A station that the view is on, or a star or ship whose panel is open.</summary>
    static bool IsChosen(in Candidate candidate) => candidate.Record switch
    {
        StarbaseData => MapView.Pan.OrNull()?.GetTrackingPOI() is var chosen && chosen != null && candidate.Entity.Poi == chosen,
        GalaxyNode or FleetDeployedData => NavigationManager.Current.IsChosen(candidate.Record.ID),
        _ => false
    };

    /// <summary>Without the star above them, so that the fleets that come there keep their names, too.</summary>
    static Rect WordsIn(Rect area) => new(area.Min + new Vector2(area.Width * 0.12f, 0), area.Size * new Vector2(0.76f, 0.6f));

    /// <summary>No other name lies in the ring of the chosen ship: one would take it for that of the ship.</summary>
    static Rect WithRing(in Candidate candidate, Rect area)
    {
        if (candidate.Record is not FleetDeployedData fleet)
            return area;

        var ring = new Vector2(0, Ring * area.Height / candidate.Kind.Room.Size.Y);
        return new Rect(LabelSide.IsBelow(fleet) ? area.Min : area.Min - ring, area.Size + ring);
    }

    /// <summary>
    /// Of the places besides planets only free moorings have a name: at the others the station itself does. A ship that has burst has none, and neither lanes nor
    /// territories have while the player looks for something else.
    /// </summary>
    static bool KeepsQuiet(in Candidate candidate) => candidate.Record is CelestialObjectIconData place ? !place.IsAllianceContainer || place.IsOccupied || IsToldBeside(candidate) :
        candidate.Entity is NavigationFleetEntity { HasFallen: true } || IsToldBeside(candidate) ||
        candidate.Record is GalaxyNodeConnection or TerritoryLocationData && NavigationDirector.GalaxyViewMode != NavigationDirector.GalaxyViewToggle.Default;

    /// <summary>The panel of an armada, mooring or common station tells what its sign does, which would lie on the ring. An armada that ends meanwhile needs none any more.</summary>
    static bool IsToldBeside(in Candidate candidate) => candidate.Entity is ILabelledAround { IsLeaving: true } ? !candidate.IsLabelled
        : (candidate.Entity is ILabelledAround || candidate.Record is CelestialObjectIconData or AllianceStarbaseData) && NavigationManager.Current.IsChosen(candidate.Record.ID);

    /// <summary>Names of stations have a plate, through which no ship or other station is seen. Those who gather in an armada are more than names.</summary>
    bool HidesOther(in Candidate candidate, Rect area) =>
        candidate.Record is StarbaseData or FleetDeployedData { ActiveArmadaAttack: not null, IsLocalPlayer: false, CurrentState: DeployedFleetState.Idle } && IsBesideOther(candidate, area, HalfAShip);

    /// <summary>Whether the middle of another ship or station is seen there, or less than so many units of the canvas away.</summary>
    bool IsBesideOther(in Candidate candidate, Rect area, float units)
    {
        var (camera, canvas) = (_navCamera.Value, _navUiCanvas.Value);
        if (camera == null || canvas == null)
            return false;

        var reach = new Vector2(units * canvas.UiTransform!.ToScreen.M22);
        area = new Rect(area.Min - reach, area.Size + reach * 2);
        foreach (ref readonly var other in CollectionsMarshal.AsSpan(_candidates))
            if (other.Record is FleetDeployedData or StarbaseData && other.Record != candidate.Record && other.Entity != null && camera.WorldToScreen(other.Entity.Transform.Position) is { Z: > 0 } place && area.Contains(new Vector2(place.X, place.Y)))
                return true;
        return false;
    }

    /// <returns>False for what lies behind the camera.</returns>
    bool TryFindArea(in Candidate candidate, out Rect area)
    {
        area = default;
        if (candidate.Anchor == null)
            return false;

        if (candidate.Entity is ILabelledAround large)
            return TryFindSign(candidate, large, large.SignSide, out area);

        var (offset, size) = candidate.Kind.Room;
        if (candidate.Record is StarbaseData station)
            offset = new Vector2(offset.X + LabelSide.Of(station) * size.X / 2, LabelSide.IsBelow(station) ? -offset.Y : offset.Y);
        else if (candidate.Record is FleetDeployedData fleet && LabelSide.IsBelow(fleet))
            offset = -offset;
        return TryFindArea(candidate, candidate.Anchor.Position, offset, out area);
    }

    bool TryFindArea(in Candidate candidate, Vector3 anchor, Vector2 offset, out Rect area)
    {
        area = default;
        var (camera, canvas) = (_navCamera.Value, _navUiCanvas.Value);
        if (camera == null || canvas == null)
            return false;

        var clip = Vector4.Transform(new Vector4(anchor, 1), camera.ViewProjection);
        if (clip.W <= 0)
            return false;

        var view = camera.PixelRect;
        var unit = canvas.UiTransform!.ToScreen.M22;
        var size = candidate.Kind.Room.Size;
        var middle = view.Min + (new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) * view.Size / 2 + offset * new Vector2(Fonts.Side, 1) * unit;
        if (candidate.Kind.StaysInView)
            middle.X = EntityUiFollowerSystem.KeepInView(middle.X, size.X * unit);
        area = new Rect(middle - size * unit / 2, size * unit);
        return true;
    }

    /// <summary>Hands a label the new record that its entity shows meanwhile.</summary>
    static void Renew(ref Candidate candidate)
    {
        // A star or lane comes in another box each time.
        if (candidate.Entity.Record is not { } record || record == candidate.Record || record is ValueType && record.Equals(candidate.Record))
            return;

        if (candidate.IsLabelled)
        {
            candidate.Kind.Records.Add(record);
            candidate.Kind.Records.Remove(candidate.Record);
        }

        candidate.Record = record;
    }

    /// <summary>Labels find their entities by their places among those that came or went in one frame, so both sets change together.</summary>
    static void SetLabelled(ref Candidate candidate, bool isLabelled)
    {
        var kind = candidate.Kind;
        if (!isLabelled)
        {
            kind.Labelled.Remove(candidate.Entity);
            kind.Records.Remove(candidate.Record);
        }
        else
        {
            // The label of a former entity of the same thing goes first.
            foreach (var gone in kind.Records.RemovedItems)
                if (gone.ID == candidate.Record.ID)
                    return;

            kind.Labelled.Add(candidate.Entity);
            kind.Records.Add(candidate.Record);
        }

        candidate.IsLabelled = isLabelled;
    }

    void Drop(NavigationAbstractEntity entity)
    {
        if (!_places.Remove(entity, out var place))
            return;

        var candidates = CollectionsMarshal.AsSpan(_candidates);
        if (candidates[place].IsLabelled)
            SetLabelled(ref candidates[place], false);
        if (place < candidates.Length - 1)
        {
            candidates[place] = candidates[^1];
            _places[candidates[place].Entity] = place;
        }

        _candidates.RemoveAt(_candidates.Count - 1);
    }

    /// <summary>Labels of one look, and the room that one takes.</summary>
    [Serializable]
    public class LabelKind
    {
        /// <summary>What is in view.</summary>
        [Stored] public NavigationAbstractEntityRuntimeSet Entities = null!;

        /// <summary>Entities with a label, and in the same order their records.</summary>
        [Stored] public NavigationAbstractEntityRuntimeSet Labelled = null!;
        [Stored] public IVisibleLocationDataSet Records = null!;

        /// <summary>Units of the canvas from the entity to the middle of its label.</summary>
        [Stored] public Vector2 Offset;
        [Stored] public Vector2 Size = new(160, 48);

        /// <summary>The same from near, for labels that tell more there; zero for those that don't.</summary>
        [Stored] public Vector2 NearOffset;
        [Stored] public Vector2 NearSize;
        [Stored] public int Importance;

        /// <summary>The same for the short name of the player's own ships; zero where there is none.</summary>
        [Stored] public Vector2 ShortOffset;
        [Stored] public Vector2 ShortSize;

        /// <summary>At the left and right edge of the screen they slide in, as their followers have it, too.</summary>
        [Stored] public bool StaysInView;

        /// <summary>Nothing is seen through such labels, so a tap there is meant for them.</summary>
        [Stored] public bool IsPlate;

        public (Vector2 Offset, Vector2 Size) Room => NearSize != Vector2.Zero && MapView.ZoomLevel == ZoomLevels.Near ? (NearOffset, NearSize) : (Offset, Size);
    }

    /// <param name="ShortName">What the placement calls it; 0 for none.</param>
    record struct Candidate(NavigationAbstractEntity Entity, Transform Anchor, IVisibleLocationData Record, LabelKind Kind, int Importance, bool IsLabelled = false, bool IsShort = false, int ShortName = 0);
}
