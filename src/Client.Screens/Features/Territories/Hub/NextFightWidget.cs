namespace Vantro.Orvex.Alliances.TerritoryCapture;

/// <summary>A fight that one's alliance may join: for what, when, and how far away. A press leads to the embassy there.</summary>
public class NextFightWidget : Widget<NextFight>
{
    [Stored] Button _embassyButton;
    [Stored] TerritoryInfoWidget _territory;
    [Stored] TerritoryTakeoverStatusBaseWidget _time;
    [Stored] TextLocalizer _lanes;

    /// <summary>Says that the alliance's bank can't pay for it yet.</summary>
    [Stored] SceneObject _tooDear;

    protected override void OnDidBindContext()
    {
        OnClick(_embassyButton, GoToEmbassy);
        _territory.Present(m_provider, m_context.Territory);
        _time.Present(m_provider, m_context.Territory);
        _lanes.SceneObject.SetActive(m_context.Lanes != null);
        if (m_context.Lanes is { } lanes)
            _lanes.SetTextParameters(lanes);
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, ShowWhetherItCanBePaid);
        ShowWhetherItCanBePaid();
    }

    protected override void OnAboutToReleaseContext()
    {
        _territory.Drop();
        _time.Drop();
    }

    void ShowWhetherItCanBePaid() => _tooDear.SetActive(!TerritoryCaptureManager.Instance.CanBankPayNextTakeover(m_context.Territory.TerritoryId));

    void GoToEmbassy() => SectionID.TerritoryCapture_Embassy.Enter(m_context.Territory);
}
