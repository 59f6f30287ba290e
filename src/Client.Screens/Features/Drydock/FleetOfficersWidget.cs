namespace Vantro.Orvex.Ships;

/// <summary>The bridge of a fleet, and how well its officers work together.</summary>
public class FleetOfficersWidget : Widget<FleetPlayerData>, IDataContextProvider
{
    static readonly int SynergyLeft = NameHash.Of("SynergyLeft");
    static readonly int SynergyRight = NameHash.Of("SynergyRight");
    static readonly int CaptainSynergyShow = NameHash.Of("CaptainSynergyShow");
    static readonly int CaptainSynergyHide = NameHash.Of("CaptainSynergyHide");

    [Stored] OfficerWidget _captainTile;
    [Stored] OfficerWidget _leftOfficerTile;
    [Stored] OfficerWidget _rightOfficerTile;
    [Stored(Optional = true)] OfficerAbilityItemWidget? _captainAbilityItemWidget;
    [Stored(Optional = true)] OfficerAbilityItemWidget? _leftAbilityItemWidget;
    [Stored(Optional = true)] OfficerAbilityItemWidget? _rightAbilityItemWidget;
    [Stored(Optional = true)] Animator? _animator;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_context != null)
            RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var (left, right) = (m_context.LeftSynergyLevel, m_context.RightSynergyLevel);
        _animator.SetIntegerSafe(SynergyLeft, (int)left);
        _animator.SetIntegerSafe(SynergyRight, (int)right);
        _animator.SetTriggerSafe(left != SynergyLevel.None || right != SynergyLevel.None ? CaptainSynergyShow : CaptainSynergyHide);
        Show(_captainTile, _captainAbilityItemWidget, m_context.Captain, OfficerAbilityItemContext.AbilityType.CaptainsManeuver);
        Show(_leftOfficerTile, _leftAbilityItemWidget, m_context.FirstOfficer, OfficerAbilityItemContext.AbilityType.OfficerAbility);
        Show(_rightOfficerTile, _rightAbilityItemWidget, m_context.SecondOfficer, OfficerAbilityItemContext.AbilityType.OfficerAbility);
    }

    protected override void ClearWidgetData()
    {
        Widget?[] parts = [_captainTile, _leftOfficerTile, _rightOfficerTile, _captainAbilityItemWidget, _leftAbilityItemWidget, _rightAbilityItemWidget];
        foreach (var part in parts)
            part.Drop();
    }

    void Show(OfficerWidget? tile, OfficerAbilityItemWidget? ability, Officer? officer, OfficerAbilityItemContext.AbilityType type)
    {
        tile.SetShown(officer != null);
        tile.Present(this, officer);
        ability.SetShown(officer != null);
        ability.Present(this, officer == null ? null : new OfficerAbilityItemContext(officer.Abilities[(int)type], type));
    }
}
