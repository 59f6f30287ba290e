namespace Vantro.Orvex.Combat;

/// <summary>How strong a fleet is, what kind of hull it flies, and whether that kind beats the one on the other side.</summary>
public class ShipStrengthWidget : Widget<IStatData>
{
    const string FallBackHullType = "Station";
    const int FallBackVSType = (int)HullComparisonResult.INVALID;
    const string AllianceStarbaseIconIdentifier = "AllianceStarbase";
    const string ArmadaTargetRegularIconIdentifier = "ArmadaTarget_Regular";
    const string ArmadaTargetSoloIconIdentifier = "ArmadaTarget_Solo";
    const string ArmadaTargetMtaIconIdentifier = "ArmadaTarget_MTA";

    static readonly int _strengthComparisonAnimatorHash = NameHash.Of("StrengthComparison");

    [Stored] TextLocalizer _shipStrengthText;
    [Stored] ImageSelector _shipTypeImage;

    /// <summary>Explains which hull beats which.</summary>
    [Stored(Optional = true)] Button? _button;
    [Stored(Optional = true)] GenericLoadAndShowUI? _combatTriangle;

    TargetData? _targetData;
    Animator? _animator;
    string? _iconOverride;

    protected override void OnCreated()
    {
        _animator = GetComponent<Animator>();
        if (_button != null)
            _button.Clicked.Add(OnButtonClicked);
    }

    /// <summary>A side of several fleets has no hull of its own: in an armada's battle it shows what was attacked.</summary>
    public void OverrideBattleTypeIcon(BattleTargetData? battleTargetData)
    {
        if (battleTargetData is not { IsArmadaBattle: true })
            return;

        _iconOverride = battleTargetData.BattleType switch
        {
            BattleType.ARMADA_MTA => ArmadaTargetMtaIconIdentifier,
            BattleType.ARMADA_ASB => AllianceStarbaseIconIdentifier,
            BattleType.ARMADA_MARAUDER when battleTargetData.ArmadaCategory == FleetArmadaCategory.Solo => ArmadaTargetSoloIconIdentifier,
            BattleType.ARMADA_MARAUDER => ArmadaTargetRegularIconIdentifier,
            _ => FallBackHullType
        };
        _shipTypeImage.SetIdentifierParams(_iconOverride);
    }

    protected override void OnDidBindContext() => _targetData = m_context as TargetData;

    protected override void OnAboutToReleaseContext() => (_targetData, _iconOverride) = (null, null);

    protected override void SetWidgetData()
    {
        _shipStrengthText.SetTextParameters(m_context.GetStat(StatType.TotalStrength)?.CurrentValue ?? 0);
        _shipTypeImage.SetIdentifierParams(_targetData == null ? _iconOverride ?? FallBackHullType
            : _targetData.IsAllianceStarbase ? AllianceStarbaseIconIdentifier : _targetData.HullType.ToString());
        Compare(_targetData == null ? FallBackVSType : (int)_targetData.VsComparison);
    }

    protected override void ClearWidgetData() => Compare(FallBackVSType);

    void OnButtonClicked()
    {
        if (_combatTriangle != null)
            _combatTriangle.LoadAndShowWithContext(ScanningManager.Instance.TargetDataCache);
    }

    void Compare(int result)
    {
        if (_animator != null)
            _animator.SetIntegerSafe(_strengthComparisonAnimatorHash, result);
    }
}
