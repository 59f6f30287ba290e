using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>One side of a battle: who it was, with what, and what the fight cost it. Whoever fought with several fleets is leafed through.</summary>
public class BattleReportSideWidget : Widget<TargetData[]>
{
    /// <summary>Units that hold, crew and traits take at the lower end.</summary>
    const float RoomOfShip = 126;

    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _ship;
    [Stored] TextLocalizer _level;
    [Stored] TextLocalizer _strength;
    [Stored] LegacyComparableProgressBar _hull;
    [Stored] LegacyComparableProgressBar _shield;
    [Stored] LegacyComparableProgressBar _cargo;
    [Stored] ShipBonusWidget _bonus;

    /// <summary>Who was on the bridge.</summary>
    [Stored] OfficerWidget[] _officers = [];

    /// <summary>All of the side.</summary>
    [Stored] SceneObject _destroyed;

    /// <summary>This one, and others not.</summary>
    [Stored] SceneObject _lost;

    /// <summary>Marks the fleet of whoever led the armada.</summary>
    [Stored] SceneObject _leads;
    [Stored] SceneObject _leaves;
    [Stored] GenericButtonWidget _previous;
    [Stored] GenericButtonWidget _next;

    /// <summary>{0} is the fleet's place, {1} how many there are.</summary>
    [Stored] TextLocalizer _place;
    [Stored] BattleLogLocaleSettings _localeSettings;

    int _shown;
    bool _isShort;

    public TargetData Shown => m_context[_shown];

    /// <summary>The player has leafed to it.</summary>
    public event Action<TargetData>? FleetChosenEvent;

    protected override void OnCreated()
    {
        _previous.SubscribeToOnClick(() => Leaf(-1));
        _next.SubscribeToOnClick(() => Leaf(1));
    }

    protected override void OnDidBindContext() => _shown = 0;

    protected override void OnAboutToReleaseContext()
    {
        foreach (var bar in new[] { _hull, _shield, _cargo })
        {
            bar.ReleaseComparedData();
            bar.ReleaseDataContext();
        }

        foreach (var officer in _officers)
            officer.Drop();
    }

    protected override void SetWidgetData()
    {
        var fleet = m_context[_shown];
        _leaves.SetActive(m_context.Length > 1);
        _place.SetTextParameters(_shown + 1, m_context.Length);
        _name.SetContext(fleet.TargetAllianceProfile is { } alliance ? BattleLogLocaleSettings.Plain(alliance.Name) : _localeSettings.NameOf(fleet.User));
        // A giant is called as its hull is.
        _ship.SetContext(fleet.IsAllianceStarbase || fleet.Hull is not { IdRefs: { } names } hull ? _localeSettings.OtherStationNameContext
            : hull.Type == HullType.ArmadaTarget ? _localeSettings.GiantContext
            : _localeSettings.NameOfShip(names.LocaId));

        // A station is as good as its owner, and has no strength of its own.
        var strength = fleet.GetStat(StatType.ShipStrength).CurrentValue;
        _level.SetShown(!fleet.IsAllianceStarbase);
        _level.SetTextParameters(fleet.BattleFleetData?.IsStarbase == true ? fleet.User?.Level ?? 0 : fleet.TargetLevel);
        _strength.SetTextParameters(strength);
        _strength.Transform.Parent!.SceneObject.SetActive(strength > 0);
        var isBeaten = Array.TrueForAll(m_context, static fleet => fleet.FleetState == FleetState.Destroyed);
        _destroyed.SetActive(isBeaten);
        _lost.SetActive(!isBeaten && fleet.FleetState == FleetState.Destroyed);
        _leads.SetActive(fleet == fleet.ParentData.ArmadaLeaderTargetData);
        var rank = fleet.User is { IsPlayer: false } ? 1 : Math.Max(1, fleet.TargetLevel);
        ShipBonusWidget.Show([_bonus], fleet.Hull is { } kind && SpecManager.Instance.GetShipBonusSpecByHull(kind.Id, out var bonus) ? [new BuffData(rank, bonus, null)] : []);
        for (var seat = 0; seat < _officers.Length; seat++)
        {
            var officer = fleet.Officers?.ElementAtOrDefault(seat) is { Id: > 0 } known ? known : null;
            _officers[seat].SetShown(officer != null);
            _officers[seat].Present(null, officer);
        }

        Compare(_hull, StatType.CurrentHullHP);
        Compare(_shield, StatType.CurrentShieldHP);
        Compare(_cargo, StatType.CurrentCargo);
        // A station has no hold.
        _cargo.SetShown(fleet.GetStat(StatType.CurrentCargo).MaxValue > 0);
        Shorten(!_cargo.SceneObject.ActiveSelf && !_bonus.SceneObject.ActiveSelf && !Array.Exists(_officers, static officer => officer.SceneObject.ActiveSelf));

        void Compare(LegacyComparableProgressBar bar, StatType stat)
        {
            bar.BindDataContext(null, fleet.GetStat(stat));
            bar.Compare(fleet.StatComparison!.GetStat(stat));
            bar.RefreshAppearance();
        }
    }

    /// <summary>Ends the panel below the last bar. Its upper edge stays where it is.</summary>
    void Shorten(bool isShort)
    {
        if (isShort == _isShort)
            return;

        _isShort = isShort;
        var (panel, change) = ((RectTransform)Transform, new Vector2(0, isShort ? RoomOfShip : -RoomOfShip));
        (panel.SizeDelta, panel.AnchoredPosition) = (panel.SizeDelta - change, panel.AnchoredPosition + change);
    }

    void Leaf(int step)
    {
        _shown = (_shown + step + m_context.Length) % m_context.Length;
        RefreshAppearance();
        FleetChosenEvent?.Raise(m_context[_shown]);
    }
}
