using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>A button of a menu, with the icon and the name that the file of its place gives it.</summary>
public class ThumbActionWidget : Widget<ThumbActionContext>
{
    [Stored] SectionChangeActionWidget _action;
    [Stored] Image _icon;
    [Stored] TextLocalizer _name;

    protected override void OnDidBindContext()
    {
        if (((IContextProperty<ISectionChangeAction>)m_context).Property is SectionChangeAction place)
        {
            _icon.OverrideSprite = place.Icon;
            _name.SetContext(place.Text);
            Register(place.Receives);
        }

        if (TutorialManager.Initialized && GetComponent<TutorialComponentBase>() is { } target && ((IContextProperty<IdRefs?>)m_context).Property is { } section)
            target.TutorialId = TutorialManager.Instance.GetPlaceUIID((SectionID)section.LocaId);
        _action.BindDataContext(DataProvider, (object)m_context);
    }

    protected override void OnAboutToReleaseContext()
    {
        Register([]);
        _action.ReleaseDataContext();
    }

    /// <summary>Only the columns have something for it: the drawer is closed when rewards fly.</summary>
    void Register(IReadOnlyList<string> things)
    {
        var targets = GetComponents<RegisterUITransform>();
        for (var i = 0; i < targets.Count; i++)
            targets[i].SetRegistryID(i < things.Count ? NameHash.Of(things[i]) : 0);
    }

    protected override void SetWidgetData() => _action.RefreshAppearance();
}
