namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Full when the tech does it already, in the colour of its rarity.</summary>
public class ForbiddenTechBuffDotWidget : Widget<ForbiddenTechBuffDotContext>
{
    [Stored] SceneObject _emptyObject;
    [Stored] SceneObject _filledObject;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        Show(m_context.IsLocked, !m_context.IsLocked);
        foreach (var part in new[] { _emptyObject, _filledObject })
        {
            if (part != null && part.GetComponent<ColourSelector>() is { } colour)
                colour.SetIdentifierParams(m_context.Rarity.ToString().ToLowerInvariant());
        }
    }

    protected override void ClearWidgetData() => Show(false, false);

    void Show(bool isEmpty, bool isFilled)
    {
        _emptyObject.SetActive(isEmpty);
        _filledObject.SetActive(isFilled);
    }
}
