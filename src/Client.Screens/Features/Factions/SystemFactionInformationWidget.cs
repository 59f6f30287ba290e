namespace Vantro.Orvex.Factions;

/// <summary>The system of a place, who rules it, and the way there.</summary>
public class SystemFactionInformationWidget : Widget<ILocationData>
{
    [Stored] ImageSelector _factionIcon;
    [Stored(Optional = true)] TextLocalizer? _systemName;
    [Stored] TextLocalizer _factionName;
    [Stored(Optional = true)] GenericButtonWidget? _button;

    public void ShowSystemInformation(NodeAddress address)
    {
        // Who is in warp is at none.
        var isAtAStar = GameWorldManager.Instance.TryGetGalaxyNode(address, out var node);
        _systemName.SetShown(isAtAStar);
        _factionName.SetShown(isAtAStar);
        _factionIcon.SetShown(isAtAStar);
        if (!isAtAStar)
            return;

        var faction = SystemWords.FactionOf(node);
        if (_systemName != null)
            _systemName.SetContext(SystemWords.StarAndLevelOf(node));
        _factionName.SetContext(SystemWords.NameOf(faction));
        _factionIcon.SetShown(faction != null);
        if (faction?.RefId is { } names)
            _factionIcon.SetIdentifierParams(names.ArtId);
    }

    protected override void OnDidBindContext() => OnClick(_button, GoToSystem);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (m_context.Address is { } address)
            ShowSystemInformation(address);
    }

    void GoToSystem() => NavigationSectionManager.ChangeNavigationSection(m_context.Address, m_context.GetRelativePosition(m_context.Address.NodeDepth), false, false, null);
}
