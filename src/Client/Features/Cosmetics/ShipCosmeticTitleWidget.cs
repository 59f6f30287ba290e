/*
 * Writes the name and rarity of a look into optional text fields and passes the rarity to an
 * animator. OnCreated keeps the name field's own identifier, and each bind starts again from it or
 * from the context's override. Formatting therefore never works on the result of an earlier bind.
 */
#nullable enable
using System.Globalization;
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Cosmetics;

/// <param name="Rarity">-1 for none.</param>
/// <param name="IdentifierParams">The number of the look's name.</param>
/// <param name="IdentifierOverride">Another text than the widget's own.</param>
public record ShipCosmeticTitleWidgetContext(int Rarity, object? IdentifierParams, string? IdentifierOverride);

/// <summary>The name of a look, and how rare it is.</summary>
public class ShipCosmeticTitleWidget : Widget<ShipCosmeticTitleWidgetContext>
{
    static readonly int Rarity = NameHash.Of("Rarity");

    [Stored(Optional = true)] TextLocalizer? _titleLocalizer;
    [Stored(Optional = true)] TextLocalizer? _rarityLocalizer;
    [Stored(Optional = true)] Animator? _animator;

    string _defaultIdentifier = "";

    protected override void OnCreated()
    {
        base.OnCreated();
        _defaultIdentifier = _titleLocalizer != null ? _titleLocalizer.Identifier : "";
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (_titleLocalizer != null)
        {
            var identifier = m_context.IdentifierOverride ?? _defaultIdentifier;
            // The number fills the identifier's placeholder: "look_{0}" with 7 becomes "look_7".
            _titleLocalizer.Identifier = m_context.IdentifierParams == null ? identifier : string.Format(CultureInfo.InvariantCulture, identifier, m_context.IdentifierParams);
        }

        if (_rarityLocalizer != null && m_context.Rarity >= 0)
            _rarityLocalizer.SetIdentifierParams(m_context.Rarity);
        // The animator gets -1 too, while the rarity text above then keeps its parameters.
        _animator.SetIntegerSafe(Rarity, m_context.Rarity);
    }
}
