/*
 * Pairs a greeting with whether it is owned, and draws that pair. Picture and words come from two
 * different ids of the cosmetic, and the animator gets ownership and rarity; the words are left
 * out where no label is set.
 */
namespace Vantro.Orvex.HailingFrequencies;

/// <summary>
/// Ownership is read once, when the context is made, so a later change needs a new context.
/// </summary>
public sealed record HailingFrequencyItemContext(Cosmetic HailingFrequencyCosmetic, bool IsOwned)
{
    public HailingFrequencyItemContext(InventoryItem item) : this(item.Cosmetic, item.IsOwned)
    {
    }
}

/// <summary>One greeting: its picture and its words. The animator shows how rare it is, and whether the player may use it.</summary>
public class HailingFrequencyItemWidget : Widget<HailingFrequencyItemContext>
{
    static readonly int Owned = NameHash.Of("Owned");
    static readonly int Rarity = NameHash.Of("Rarity");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] ImageSelector _imageSelector;
    [Stored(Optional = true)] TextLocalizer? _name;

    protected override void OnDidBindContext() => RefreshAppearance();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var hail = m_context.HailingFrequencyCosmetic;
        _imageSelector.SetIdentifierParams(hail.IdRefs.ArtId);
        if (_name != null)
            _name.SetIdentifierParams(hail.IdRefs.LocaId);
        _animator.SetBoolSafe(Owned, m_context.IsOwned);
        // The enum's number goes to the animator as it is, so renumbering the rarities would
        // change what is shown.
        _animator.SetIntegerSafe(Rarity, (int)hail.Rarity);
    }

    protected override void ClearWidgetData() => _imageSelector.ClearIdentifierParams();
}
