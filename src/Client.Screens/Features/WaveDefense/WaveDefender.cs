namespace Vantro.Orvex.WaveDefense;

/// <summary>A place in the defense.</summary>
/// <param name="Fleet">Null while nobody has taken it.</param>
public sealed record WaveDefender(FleetDeployedData? Fleet);

/// <summary>Who has taken a place, with how strong a fleet. A press shows it on the map.</summary>
public class WaveDefenderWidget : Widget<WaveDefender>
{
    [Stored] SceneObject _taken;
    [Stored] SceneObject _free;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _strength;
    [Stored] SceneObject _leads;
    [Stored] Button _view;

    protected override void OnDidBindContext() => OnClick(_view, View);

    protected override void SetWidgetData()
    {
        _taken.SetActive(m_context.Fleet != null);
        _free.SetActive(m_context.Fleet == null);
        _view.Interactable = m_context.Fleet != null;
        if (m_context.Fleet is not { } fleet)
            return;
        _name.SetTextParameters(fleet.User?.Name ?? "");
        _strength.SetTextParameters(fleet.Strength);
        _leads.SetActive(WaveDefenseManager.Instance.IsWaveDefenseLeader(fleet));
    }

    void View()
    {
        if (m_context.Fleet is not { } fleet)
            return;

        var map = NavigationManager.Current;
        map.HideInteraction();
        if (fleet.IsLocalPlayer && LocalPlayer.FindFleet(fleet.ID) is { } own)
            FleetsManager.Instance.RequestViewFleet(own, false);
        else
            map.SelectPoi(fleet.ID);
    }
}
