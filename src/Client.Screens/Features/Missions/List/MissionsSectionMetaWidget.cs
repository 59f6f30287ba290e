namespace Vantro.Orvex.Missions;

/// <summary>The name of a list, the planet that it belongs to, and how many missions are in it.</summary>
public class MissionsSectionMetaWidget : Widget<MissionsSectionMeta>
{
    [Stored] MissionsLocaleSettings _missionsLocaleSettings;
    [Stored] TextLocalizer _view;

    /// <summary>Gets the place's id into its text.</summary>
    [Stored] TextLocalizer _nodeName;
    [Stored] TextLocalizer _availableCount;

    protected override void SetWidgetData()
    {
        LocaleTextContext? title = null;
        if (_missionsLocaleSettings.TryGetLocale(m_context.View, ref title) && title != null)
            _view.SetContext(title);
        var address = m_context.NodeAddress;
        var place = GameWorldManager.Instance.GetTreeNode(address.Planet > 0 ? address.Planet : address.System)?.ParsedAttributes?.TranslationId;
        _nodeName.SceneObject.SetActive(place != null);
        if (place != null)
            _nodeName.SetIdentifierParams(place);
        _availableCount.SceneObject.SetActive(m_context.MissionsCount > 0);
        _availableCount.SetTextParameters(m_context.MissionsCount);
    }
}
