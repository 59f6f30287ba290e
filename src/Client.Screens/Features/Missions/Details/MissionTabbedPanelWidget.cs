namespace Vantro.Orvex.Missions;

/// <param name="SelectedFleetID">The one that the player would send.</param>
public sealed record MissionTabbedPanelContext(IMission Mission, long SelectedFleetID);

/// <summary>The head of the details: tabs for most missions, a title for contracts, and which fleet is on it.</summary>
public class MissionTabbedPanelWidget : Widget<MissionTabbedPanelContext>
{
    const string WrongFleetTextColour = "EA1F19FF", CurrentFleetTextColour = "0DEFFFFF";

    static readonly LocaleTextContext WrongFleet = new("missions_incorrect_fleet", "missions");
    static readonly LocaleTextContext CurrentFleet = new("missions_current_fleet", "missions");

    [Stored] SceneObject _group;
    [Stored] SceneObject _detailLabelLeftAligned;
    [Stored] TextLocalizer _fleetText;

    protected override void SetWidgetData()
    {
        if (m_context.Mission.IsContract)
            SetToContractView();
        else
            SetToNormalView();
        ShowCurrentFleetLabel();
    }

    public void SetToContractView() => ShowTabs(false);

    public void SetToNormalView() => ShowTabs(true);

    public void ShowCurrentFleetLabel()
    {
        var fleet = m_context.Mission.AssignedFleet;
        _fleetText.SceneObject.SetActive(fleet != null);
        if (fleet == null)
            return;

        var isCurrent = fleet.ID == m_context.SelectedFleetID;
        _fleetText.SetContext(new LocaleTextContext(isCurrent ? CurrentFleet : WrongFleet)
        {
            ForceLocalizeParams = true,
            TextParameters = [isCurrent ? CurrentFleetTextColour : WrongFleetTextColour, new LocaleTextContext("fleet_common_name_{0}", "fleet_names") { IdentifierParameters = [fleet.Index] }]
        });
    }

    void ShowTabs(bool isShown)
    {
        _group.SetActive(isShown);
        _detailLabelLeftAligned.SetActive(!isShown);
    }
}
