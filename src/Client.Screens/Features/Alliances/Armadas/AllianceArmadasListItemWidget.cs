using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>An armada in the alliance's list: who leads it against whom, where, how long it waits, and how many have come.</summary>
public class AllianceArmadasListItemWidget : Widget<ArmadaAttack>
{
    /// <summary>On the pictures of stations.</summary>
    const int MostDocks = 4;

    static readonly int State = NameHash.Of("State");
    static readonly int IsMTA = NameHash.Of("IsMTA");
    static readonly int IsSeen = NameHash.Of("IsSeen");

    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _goButton;
    [Stored] GenericButtonWidget _shareButton;
    [Stored] TimerWidget _timer;
    [Stored] UserProfileWidget _owner;
    [Stored] TargetNameWidget _target;
    [Stored] TextLocalizer _sizeLabel;
    [Stored] TextLocalizer _locationLabel;

    /// <summary>The ship or station that is attacked. There is none of what the server hasn't told of yet.</summary>
    [Stored] ImageResourceLoader _picture;
    [Stored] AssetBundleResource _allianceStation = null!;
    [Stored] ArmadaViewerLocaleSettings _localeSettings;

    /// <summary>The row's look for each has its number.</summary>
    enum Look
    {
        Allied, Own, Neutral, Hostile, Joined
    }

    protected override void OnDidBindContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnFleetsChanged, ArmadaAttack.DirtyFlagConsts.ELIGIBLE_FLEETS);
        OnClick(_goButton, Go);
        OnClick(_shareButton, Share);
    }

    protected override void OnAboutToReleaseContext()
    {
        _timer.Drop();
        _owner.Drop();
        _target.Drop();
        _picture.Clear(true);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(State, (int)(m_context.RelationType switch
        {
            ArmadaRelationType.OwnedByLocalPlayer or ArmadaRelationType.OwnedByLocalPlayerSolo => Look.Own,
            ArmadaRelationType.OwnedByLocalPlayerAlliance when m_context.IsJoinedByLocalPlayer => Look.Joined,
            ArmadaRelationType.OwnedByLocalPlayerAlliance => Look.Allied,
            ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance => Look.Hostile,
            _ => Look.Neutral
        }));
        _animator.SetBoolSafe(IsMTA, m_context.IsMtaCombat);
        _timer.Present(DataProvider, m_context.TimerDataContext);
        _owner.Present(DataProvider, m_context.Owner);
        _target.ShowTargetOf(DataProvider, m_context);
        _locationLabel.SetIdentifierParams(m_context.NodeAddress?.System ?? 0);
        // In another system only what a scan from afar has told is known of it.
        _animator.SetBoolSafe(IsSeen, ShowTarget());
        _sizeLabel.SetTextParameters(int.Min(m_context.FleetCapacity, CountFighters(m_context)), m_context.FleetCapacity);
    }

    /// <summary>Of each commander one fleet fights, unless the armada is theirs alone. Those that are still on their way count, too.</summary>
    static int CountFighters(ArmadaAttack armada) => armada is { Kind: not ArmadaKind.Solo, TargetLocationData: null, CurrentEligibleFleetsEstimatedCount: > 0 and var commanders } ? commanders
        : armada.MemberFleetIds.Count - armada.MemberFleets.Count(fleet => ArmadaManager.Instance.IsInReserve(fleet, armada));

    bool ShowTarget()
    {
        if (m_context.Target?.Type is not (ArmadaTargetType.Station or ArmadaTargetType.AllianceStation))
            return _picture.ShowArt((m_context.TargetLocationData as FleetDeployedData)?.Hulls.FirstOrDefault()?.IdRefs?.ArtId ?? m_context.TargetUserProfile?.IdRefs?.ArtId ?? 0);

        var docks = m_context.TargetUserProfile is { IsLocalPlayer: true } ? LocalPlayer.Fleets.Count : (m_context.TargetLocationData as StarbaseData)?.DrydockCount ?? 0;
        var station = m_context.Target.Type == ArmadaTargetType.AllianceStation ? _allianceStation : AssetDefinition.Find<StarbaseDefinition>(0)?.GetResourceForDrydockCount(int.Clamp(docks, 1, MostDocks));
        if (station != null)
            _picture.Set(station, false);
        return station != null;
    }

    void OnFleetsChanged(int flags) => RefreshAppearance();

    void Go() => ArmadaManager.Instance.GoToArmada(m_context);

    void Share() => ArmadaManager.Instance.PrepareMessageToShareArmadaInChat(m_context, _localeSettings, null);
}
