namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What a tech is good at, as a badge.</summary>
public class ForbiddenTechTypeWidget : Widget<ForbiddenTechSpec>
{
    static readonly int Rarity = NameHash.Of("Rarity");

    [Stored] Animator _animator;
    [Stored] ImageSelector _typeImage;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _typeImage.SetIdentifierParams((int)m_context.Subtype);
        _animator.SetIntegerSafe(Rarity, (int)m_context.Rarity);
    }

    protected override void ClearWidgetData() => _typeImage.ClearIdentifierParams();
}
