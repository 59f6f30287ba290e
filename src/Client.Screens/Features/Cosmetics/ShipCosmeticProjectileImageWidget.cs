namespace Vantro.Orvex.Cosmetics;

/// <param name="Cosmetic">Null for the shots that every ship has.</param>
public record ShipCosmeticProjectileImageWidgetContext(Cosmetic? Cosmetic)
{
    public bool IsDefault => Cosmetic == null;
}

/// <summary>How shots look.</summary>
public class ShipCosmeticProjectileImageWidget : Widget<ShipCosmeticProjectileImageWidgetContext>
{
    const int NoRarity = -1;

    static readonly int Rarity = NameHash.Of("Rarity");

    [Stored] ImageResourceLoader _imageLoader;
    [Stored(Optional = true)] Animator? _animator;
    [Stored(Optional = true)] AssetBundleResource? _defaultItem;

    ImageResourceLoaderWrapper? _imageResourceLoaderWrapper;

    ImageResourceLoaderWrapper Loader => _imageResourceLoaderWrapper ??= new ImageResourceLoaderWrapper(_imageLoader, _animator, "ImageLoadingStatus");

    protected override void OnDidBindContext()
    {
        if (m_context.IsDefault)
        {
            Loader.LoadImage(_defaultItem);
        }
        else if (m_context.Cosmetic!.IdRefs is not { } refs)
        {
            Debug.LogErrorFormat("{0}::OnDidBindContext() - Context for list item with cosmetic is not correct!", GetType().FullName);
            return;
        }
        else if (ShipCosmeticsUtils.TryGetShipCosmeticArt(Cosmetic.CosmeticSlot.Ship_Projectile, refs.ArtId, out var picture))
        {
            Loader.LoadImage(picture);
        }

        _animator.SetIntegerSafe(Rarity, m_context.Cosmetic == null ? NoRarity : (int)m_context.Cosmetic.Rarity);
    }

    protected override void OnAboutToReleaseContext() => Loader.Clear();
}
