using System.Linq;
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Armadas;
using Vantro.Orvex.Combat;
using Vantro.Orvex.Navigation.Armadas;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Above the circle of an armada: who calls, how many have come, and how long there is left.</summary>
public class NavigationArmadaWidget : PoiWidget<ArmadaAttack>
{
    static readonly int Countdown = NameHash.Of("Countdown");

    [Stored] NavigationArmadaSettings _sharedSettings = null!;
    [Stored] Animator _animator = null!;
    [Stored] TargetNameWidget _owner = null!;
    [Stored] TextLocalizer _allianceTagText = null!;
    [Stored] TextLocalizer _size = null!;

    /// <summary>Whoever has set off and isn't there yet.</summary>
    [Stored] TextLocalizer _coming = null!;
    [Stored] TimerWidget _timer = null!;

    /// <summary>In the colour of the armada.</summary>
    [Stored] Graphic[] _coloured = [];

    bool _isCountingDown;

    /// <summary>Each frame of the last seconds; it begins once.</summary>
    public void TriggerCountdownAnimation()
    {
        if (_isCountingDown)
            return;
        _isCountingDown = true;
        _animator.SetBoolSafe(Countdown, true);
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        Context.DirtyFlagsObservable.Subscribe(OnFleetsChanged);
        if (Context.Owner != null)
            Context.Owner.OnUpdatedEvent += OnOwnerUpdated;
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        Context.DirtyFlagsObservable.Unsubscribe(OnFleetsChanged);
        if (Context.Owner != null)
            Context.Owner.OnUpdatedEvent -= OnOwnerUpdated;
        _owner.Drop();
        _timer.Drop();
        _isCountingDown = false;
        _animator.SetBoolSafe(Countdown, false);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var colour = _sharedSettings.GetColorsForArmada(Context).Pin;
        foreach (var graphic in _coloured)
            graphic.Color = colour with { A = graphic.Color.A };
        _owner.Present(DataProvider, Context.Owner);
        _allianceTagText.SetShown(Context.Owner is { HasAlliance: true } && Context.RelationType is ArmadaRelationType.Neutral or ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance);
        _allianceTagText.SetIdentifierParams((int)(Context.Owner?.Alliance?.DiplomacyStatus ?? AllianceDiplomacyStatus.Neutral));
        _allianceTagText.SetTextParameters(Context.Owner?.Tag ?? "");
        // Whoever fights no longer waits in the circle.
        var isBegun = Context.IsAttacking || Context.AttacksAt?.ToDateTime() <= DateTimeUtils.UtcNow;
        var here = isBegun ? Context.MemberFleetIds.Count : Context.CurrentEligibleFleets.Count;
        _size.SetTextParameters(here, Context.FleetCapacity);
        _timer.Present(DataProvider, Context.TimerDataContext);
        var coming = Context.MemberFleetIds.Count - here - Context.MemberFleets.Count(fleet => ArmadaManager.Instance.IsInReserve(fleet, Context));
        _coming.SetShown(coming > 0);
        _coming.SetTextParameters(coming);
    }

    void OnFleetsChanged(int flags) => RefreshAppearance();

    void OnOwnerUpdated(UserProfile owner) => RefreshAppearance();
}
