using System.Numerics;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>All that a tech does, in a bubble beside it.</summary>
public class ForbiddenTechItemTooltipWidget : Widget<ForbiddenTech>
{
    [Stored] TextLocalizer _name;
    [Stored] BaseListContainer _buffs;
    [Stored] VisibilityController _visibilityController;
    [Stored(Optional = true)] GenericButtonWidget? _closeButton;

    public void Show() => _visibilityController.Show();

    /// <param name="frame">Places the bubble. May be null.</param>
    /// <param name="place">On the screen.</param>
    public void ShowAt(ForbiddenTech? tech, TooltipWidget? frame, Vector3 place)
    {
        this.Present(null, tech);
        frame.Present(null, new TooltipContext(new Vector2(place.X, place.Y), null, null));
        Show();
    }

    protected override void OnDidBindContext() => OnClick(_closeButton, Hide);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (m_context.ForbiddenTechSpec is { } spec)
            _name.SetIdentifierParams(spec.IdRefs.LocaId);
        _buffs.ClearAndGenerateContents(null, ForbiddenTechBuffRowContext.GenerateBuffListContext(m_context, ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone));
    }

    protected override void ClearWidgetData() => _buffs.ClearContents();

    void Hide() => _visibilityController.Hide();
}
