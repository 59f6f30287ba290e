namespace Vantro.Orvex.Cosmetics;

/// <param name="Rarity">-1 for none.</param>
/// <param name="IdentifierParams">The number of the look's name, or the word for a ship without one.</param>
public record ShipCosmeticTitleWidgetContext(int Rarity, object IdentifierParams);

/// <summary>The name of a look, and how rare it is.</summary>
public class ShipCosmeticTitleWidget : Widget<ShipCosmeticTitleWidgetContext>
{
    static readonly int Rarity = NameHash.Of("Rarity");

    [Stored] TextLocalizer _titleLocalizer;
    [Stored] TextLocalizer _rarityLocalizer;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        _titleLocalizer.SetIdentifierParams(m_context.IdentifierParams);
        if (m_context.Rarity >= 0)
            _rarityLocalizer.SetIdentifierParams(m_context.Rarity);
        _animator.SetIntegerSafe(Rarity, m_context.Rarity);
    }
}
