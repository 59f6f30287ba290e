namespace Vantro.Orvex.Combat;

/// <summary>What the panels of one fleet and of several have in common: whose side it is, and how strong.</summary>
public abstract class TargetInfoWidgetBase<T> : Widget<T>, ITargetInfoWidgetBase
{
    /// <summary>Any widget of a profile.</summary>
    [Stored] protected Widget _userProfileWidget;
    [Stored(Optional = true)] protected FactionDetailsWidget? _factionDetailsWidget;
    [Stored(Optional = true)] protected ShipStrengthWidget? _strengthWidget;
    [Stored(Optional = true)] protected AllianceProfileWidget? _allianceProfileWidget;

    public abstract TargetData? UserTargetData { get; }
    public abstract IStatData? StatProvider { get; }

    public abstract void ToggleInfo(bool state);

    protected override void OnDidBindContext()
    {
        var target = UserTargetData;
        if (_factionDetailsWidget != null)
            _factionDetailsWidget.Clear();
        _factionDetailsWidget.Present(DataProvider, target);
        if (target is { IsAllianceStarbase: true } && _userProfileWidget is TargetNameWidget name && name != null)
            name.ShowAlliance(target.TargetAllianceProfile, target.TargetLevel);
        else
            _userProfileWidget.Present(DataProvider, target?.User);
        if (_strengthWidget != null)
        {
            _strengthWidget.BindDataContext(DataProvider, StatProvider!);
            _strengthWidget.OverrideBattleTypeIcon(m_context as BattleTargetData);
            _strengthWidget.RefreshAppearance();
        }

        if (target?.TargetAllianceProfile is { } alliance)
            _allianceProfileWidget.Present(DataProvider, alliance);
    }

    protected override void OnAboutToReleaseContext()
    {
        _userProfileWidget.Drop();
        _factionDetailsWidget.Drop();
        _strengthWidget.Drop();
        _allianceProfileWidget.Drop();
    }
}
