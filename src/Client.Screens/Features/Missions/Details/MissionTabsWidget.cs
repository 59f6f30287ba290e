namespace Vantro.Orvex.Missions;

/// <summary>What there will be to do, or what it takes to be asked. While something is still missing that stands open first.</summary>
public class MissionTabsWidget : Widget<bool>
{
    const int DetailsActiveKey = 0, RequirementsActiveKey = 1;

    static readonly int StatusParamHash = NameHash.Of("Status");

    [Stored] Toggle _detailsToggle;
    [Stored] Toggle _requirementsToggle;
    [Stored] Animator _tabAnimator;

    protected override void OnCreated()
    {
        _detailsToggle.Changed.Add(OnTabChanged);
        _requirementsToggle.Changed.Add(OnTabChanged);
    }

    /// <param name="val">The player fulfils all of them.</param>
    public void RequirementsMet(bool val)
    {
        _detailsToggle.SetQuietly(val);
        _requirementsToggle.SetQuietly(!val);
        ShowTab();
    }

    protected override void OnDidBindContext() => RequirementsMet(m_context);

    protected override void SetWidgetData() => ShowTab();

    void OnTabChanged(bool isOpen)
    {
        // Two tabs change, and one of them opens.
        if (!isOpen)
            return;
        GameEvents.UI_Missions_SelectTab.Post();
        ShowTab();
    }

    void ShowTab() => _tabAnimator.SetIntegerSafe(StatusParamHash, _requirementsToggle.IsOn ? RequirementsActiveKey : DetailsActiveKey);
}
