using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Moves the view closer to the player's own fight, to the giant that the alliance attacks, or to a station of theirs that others attack, while it is on the
/// screen, stays with the fighters, and goes back after it. A map that is moved by hand meanwhile stays there.
/// </summary>
/// <remarks>Its late update follows that of the zoom, so that the fight stays in the picture however fast the camera comes closer.</remarks>
[ExecutionOrder(1)]
public class BattleCloseUp : Behaviour
{
    const float TouchedDistance = 0.02f;

    /// <summary>Seconds in which the fight comes to the middle of the view.</summary>
    const float Centering = 0.6f;

    /// <summary>How far the zoom alone may shift the view in a frame, as a share of the distance.</summary>
    const float Jitter = 0.002f;

    /// <summary>Seconds after which the camera is nearly back.</summary>
    const float BackingOff = 1;

    /// <summary>The width of the view, measured by the way between the fighters: so both can be seen well.</summary>
    const float WidthOnView = 2;

    /// <summary>How far the view reaches from its middle to its upper edge, as a share of the camera's distance.</summary>
    const float InView = 0.4f;

    /// <summary>The width of a window by its height. In a narrower one those who fly around a station would leave it at the sides.</summary>
    const float WideEnough = 0.85f;

    /// <summary>The nearer of two ships looks farther from their middle, and would fly behind the fleets at the lower edge. So the view moves towards it by this share of how much nearer it is.</summary>
    const float TowardsNearer = 0.1f;

    [Stored] NavigationBattleEntity _battle;

    /// <summary>Units from the fight; a camera that is closer stays where it is.</summary>
    [Stored] float _distance = 175;

    /// <summary>The same for a giant, which ships attack from all sides.</summary>
    [Stored] float _distanceAtGiant = 105;

    /// <summary>The same for a station, around which its attackers fly.</summary>
    [Stored] float _distanceAtStation = 95;

    /// <summary>Seconds that the player has for the wreck before the camera backs off.</summary>
    [Stored] float _lingering = 2.2f;

    /// <summary>The same for the wreck of a giant, which burns longer.</summary>
    [Stored] float _lingeringAtGiant = 5;

    /// <summary>Seconds until the camera has settled, and the player's own zooming can be told from it.</summary>
    [Stored] float _settling = 1;

    /// <summary>How fast the view goes along with the fighters, as a rate each second.</summary>
    [Stored] float _following = 1.5f;

    /// <summary>Each ship that attacks a station has a battle of its own. Only one of them is watched.</summary>
    static BattleCloseUp? _siege;

    bool _isWatched;
    bool _isAtGiant;
    float _distanceBefore;
    double _settledAt = double.PositiveInfinity;

    /// <summary>Null when there is nothing to come back from.</summary>
    float? _settledDistance;

    /// <summary>Where the view was left last; null once the player has moved it.</summary>
    Vector3? _leftAt;

    /// <summary>From the middle of the view to the fight as the camera set out, as a share of its distance.</summary>
    Vector3 _aside;

    bool IsComing => !double.IsPositiveInfinity(_settledAt);

    static bool MayMove => MapView.IsAt(NodeDepth.SolarSystem) && !NavigationPan.BlockPan && !NavigationZoom.IgnoreIO && !IsHeld;

    static bool IsHeld => Touches.Count > 0 || Mouse.IsDown(MouseButton.Left);

    static Vector2 ScreenCenter => new Vector2(Screen.Width, Screen.Height) / 2;

    protected override void OnUpdate()
    {
        var isWatched = _battle.Data is { IsStrike: false } && (IsOwnFighter(_battle.InjectedFleet) || IsOwnFighter(_battle.InjectedOtherFleet) || IsArmada(_battle.InjectedFleet, _battle.InjectedOtherFleet)
            || _battle.IsSiegeOfOurs && (_siege == null || _siege == this));
        if (isWatched && !_isWatched)
        {
            // The camera rests while somebody talks.
            if (!Gestures.IsBlocked && TutorialManager.IsSceneInputAllowed)
                Approach();
        }
        else if (!isWatched && _isWatched)
            Leave();
        else if (Clock.Time > _settledAt && MapView.Zoom.OrNull() is { } zoom && MapView.Pan.OrNull() is { } pan)
            (_settledAt, _settledDistance, _leftAt) = (double.PositiveInfinity, zoom.Distance, _leftAt == null ? null : pan.CurrentPosition);
        else if (_leftAt is { } left && !IsComing)
            Follow(left);
    }

    protected override void OnLateUpdate()
    {
        if (IsComing && _leftAt is { } left && MapView.Zoom.OrNull() is { } zoom && MapView.Pan.OrNull() is { } pan)
            Come(zoom, pan, left);
    }

    /// <summary>Brings the view to the attack on the player's station, or that of their alliance.</summary>
    /// <returns>False where the map doesn't show one.</returns>
    public static bool ShowSiege()
    {
        if (_siege == null || !MapView.IsAt(NodeDepth.SolarSystem))
            return false;
        _siege.Approach(isAsked: true);
        return true;
    }

    protected override void OnDisabled() => Leave();

    static bool IsOwnFighter(NavigationFleetEntity? fleet) =>
        fleet != null && fleet is { FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer, Data.IsLocalPlayer: true };

    /// <summary>The player fights here, and gives orders to another fleet meanwhile.</summary>
    bool IsAside => (IsOwnFighter(_battle.InjectedFleet) || IsOwnFighter(_battle.InjectedOtherFleet)) && !IsChosen(_battle.InjectedFleet) && !IsChosen(_battle.InjectedOtherFleet);

    static bool IsChosen(NavigationFleetEntity? fleet) => fleet != null && fleet.ID == FleetsManager.Instance.GetSelectedFleetID();

    /// <summary>Each ship of an armada has a fight of its own. Only that in which the giant fires back is watched, and none when the player has a ship there.</summary>
    static bool IsArmada(NavigationFleetEntity? fleet, NavigationFleetEntity? giant) =>
        fleet != null && fleet is { FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer, Data.AllianceProfile.OwnAlliance: true }
        && giant != null && giant.IsArmadaAttackable && OpponentOf(giant.Data) == fleet.ID
        && !LocalPlayer.Fleets.Exists(own => OpponentOf(DeploymentManager.Instance.GetDeployedFleet(own.ID)) == giant.ID);

    static long? OpponentOf(FleetDeployedData? fleet) => fleet?.DeployedFleet?.ClientBattleOpponentFleetId;

    /// <param name="isAsked">By the player, who may be looking elsewhere.</param>
    void Approach(bool isAsked = false)
    {
        var distanceBefore = _settledDistance != null ? _distanceBefore : (float?)null;
        _isAtGiant = _battle.InjectedOtherFleet is { IsArmadaAttackable: true };
        if (_battle.IsSiegeOfOurs)
            _siege = this;
        (_isWatched, _settledAt, _settledDistance, _leftAt) = (true, double.PositiveInfinity, null, null);
        if (!MayMove || MapView.Pan.OrNull() is not { } pan || MapView.Zoom.OrNull() is not { } zoom || !isAsked && (!IsOnView(zoom.SceneCamera) || IsAside))
            return;

        // Whoever waited in an armada's circle is still away from the opponent.
        var width = _battle.InjectedFleet != null && _battle.Opponent.OrNull() is { } opponent ? Vector3.Distance(_battle.InjectedFleet.Transform.Position, opponent.Position) : 0;

        var followed = pan.GetTrackingPOI();
        // Ends what moved the view until now.
        pan.SetFocusPosition(pan.CurrentPosition);
        // The fleet goes on to stand for the view, which a battle leaves where it is.
        if (followed != null && followed.InteractableType == InteractableType.Battle)
            pan.SetTrackingPOI(followed);
        _distanceBefore = distanceBefore ?? ChoiceCloseUp.TakeOver(zoom) ?? zoom.Aim;
        var distance = _isAtGiant ? _distanceAtGiant : _siege == this ? _distanceAtStation * MathF.Max(1, WideEnough * Screen.Height / Screen.Width) : MathF.Max(_distance, width * WidthOnView);
        // Where the map is beside panels its middle isn't that of the screen.
        var middle = zoom.SceneCamera.WorldToScreen(pan.Transform.Position);
        zoom.Glide(MathF.Max(0, MathF.Log(zoom.Aim / distance)), new Vector2(middle.X, middle.Y));
        _settledAt = Clock.Time + _settling;
        (_aside, _leftAt) = ((Place - pan.Transform.Position) / zoom.Distance, pan.CurrentPosition);
    }

    /// <summary>On the screen the fight only ever comes closer to the middle, as its way there is measured by the distance that the camera has by now.</summary>
    void Come(NavigationZoom zoom, NavigationPan pan, Vector3 left)
    {
        // A panel that closes meanwhile shifts the view, too.
        if (IsHeld && Vector3.Distance(pan.CurrentPosition, left) > zoom.Distance * Jitter)
        {
            _leftAt = null;
            return;
        }

        var open = Math.Clamp((float)(_settledAt - Clock.Time - _settling + Centering) / Centering, 0, 1);
        var way = Place - pan.Transform.Position - _aside * (zoom.Distance * open * open * (3 - 2 * open));
        pan.Drift(way with { Y = 0 });
        _leftAt = pan.CurrentPosition;
    }

    /// <summary>Two ships fly about, and one of them would soon be behind what the screen has at its edges.</summary>
    void Follow(Vector3 left)
    {
        if (_battle.InjectedFleet == null || _battle.InjectedOtherFleet == null || MapView.Pan.OrNull() is not { } pan)
            return;
        if (pan.CurrentPosition != left)
        {
            _leftAt = null;
            return;
        }

        var way = Place - pan.Transform.Position;
        pan.Drift(way with { Y = 0 } * Math.Min(1, _following * Clock.Delta));
        _leftAt = pan.CurrentPosition;
    }

    /// <summary>What belongs into the middle of the view.</summary>
    Vector3 Place => _battle.InjectedFleet == null || _battle.Opponent.OrNull() is not { } opponent ? Transform.Position
        : _isAtGiant || _siege == this ? opponent.Position : MiddleOf(_battle.InjectedFleet.Transform.Position, opponent.Position);

    static Vector3 MiddleOf(Vector3 one, Vector3 other) => (one + other) / 2 - new Vector3(0, 0, MathF.Abs(one.Z - other.Z) * TowardsNearer);

    void Leave()
    {
        if (_siege == this)
            _siege = null;

        // The battle goes from the map meanwhile.
        if (_settledDistance is { } settled && MapView.Zoom.OrNull() is { } zoom && MapView.Pan.OrNull() is { } pan)
        {
            zoom.ForgetCloseUp(settled, _distanceBefore);
            zoom.StartRoutine(BackOff(zoom, pan, settled, _distanceBefore, _isAtGiant ? _lingeringAtGiant : _lingering));
        }

        (_isWatched, _settledAt, _settledDistance, _leftAt) = (false, double.PositiveInfinity, null, null);
    }

    /// <summary>Goes back as far as the camera has really come, which a talk may have stopped: beyond the edge of the system lies the galaxy.</summary>
    static IEnumerator BackOff(NavigationZoom zoom, NavigationPan pan, float settledDistance, float distanceBefore, float lingering)
    {
        var place = pan.CurrentPosition;
        Action leaving = () => ReturnToStar(zoom, pan, place, distanceBefore, isAtOnce: true);
        NavigationCameraEvents.LeaveNavigationViewEvent += leaving;
        try
        {
            yield return lingering;
            while (true)
            {
                // Somebody may talk after the fight, or stop the camera on its way back, and the player may press something just now.
                var before = pan.CurrentPosition;
                while (zoom.IsResting || IsHeld)
                    yield return null;
                if (!MayMove || pan.CurrentPosition != before || MathF.Abs(zoom.Distance - settledDistance) > settledDistance * TouchedDistance)
                    yield break;
                if (!ReturnToStar(zoom, pan, place, distanceBefore, isAtOnce: false))
                    zoom.Glide(MathF.Min(0, MathF.Log(zoom.Distance / distanceBefore)), ScreenCenter);
                yield return BackingOff;
                if (!zoom.IsResting)
                    yield break;
                settledDistance = zoom.Distance;
            }
        }
        finally
        {
            NavigationCameraEvents.LeaveNavigationViewEvent -= leaving;
        }
    }

    /// <summary>Shows the whole star to whoever would be left with empty space: the opponent is gone, and its attackers fly home.</summary>
    /// <param name="place">Where the fight has left the view. A map that was moved since stays there.</param>
    /// <returns>False where there is something to see.</returns>
    static bool ReturnToStar(NavigationZoom zoom, NavigationPan pan, Vector3 place, float distanceBefore, bool isAtOnce)
    {
        if (pan.CurrentPosition != place || POI.IsAnyLeftAround(pan.Transform.Position, distanceBefore * InView))
            return false;

        var distance = MathF.Max(distanceBefore, zoom.SightOfSystem);
        if (isAtOnce)
        {
            zoom.ForgetCloseUp(distanceBefore, distance);
            pan.SetFocusPosition(Vector3.Zero);
            return true;
        }

        zoom.Glide(MathF.Min(0, MathF.Log(zoom.Distance / distance)), ScreenCenter);
        pan.MoveCameraTo(Vector3.Zero);
        return true;
    }

    bool IsOnView(Camera camera)
    {
        var place = camera.WorldToViewport(Transform.Position);
        return place is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
    }
}
