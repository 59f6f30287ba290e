using System.Linq;
using ListItemType = Vantro.Orvex.Cosmetics.ShipCosmeticManagementListItemContext.ListItemType;

namespace Vantro.Orvex.Cosmetics;

/// <summary>A choice of look: its picture, its name, and whether the ship wears it.</summary>
public class ShipCosmeticManagementListItemWidget : Widget<ShipCosmeticManagementListItemContext>
{
    static readonly int Rarity = NameHash.Of("Rarity");
    static readonly int ButtonType = NameHash.Of("ButtonType");
    static readonly int Equipped = NameHash.Of("Equipped");

    [Stored] TextLocalizer _titleLocalizer;
    [Stored] ImageResourceLoader _backgroundImageLoader;
    [Stored] AssetBundleResource _usualShots = null!;
    [Stored] Animator _animator;

    /// <summary>Stands at the way to more looks, and counts those of this kind that can be researched now.</summary>
    [Stored] NotificationPipWidget _news;

    protected override void OnDidBindContext()
    {
        Hear(ref FleetEvents.PlayerShipCosmeticsUpdatedEvent, ShipCosmeticsChangedEventHandler);
        _titleLocalizer.SetIdentifierParams(m_context.CurrentListItemType switch
        {
            ListItemType.NoCosmetic => "none",
            ListItemType.MoreCosmetics => "more",
            _ => m_context.Cosmetic!.IdRefs.LocaId
        });
        _backgroundImageLoader.SetShown(m_context.CurrentListItemType != ListItemType.MoreCosmetics || m_context.Cosmetic != null);
        if (m_context.Cosmetic is { } cosmetic && ShipCosmeticsUtils.TryGetShipCosmeticArt(m_context.CosmeticSlot, cosmetic.IdRefs.ArtId, out var picture))
            _backgroundImageLoader.Set(picture, false);
        else if (m_context is { CurrentListItemType: ListItemType.NoCosmetic, CosmeticSlot: Cosmetic.CosmeticSlot.Ship_Hull })
            _backgroundImageLoader.ShowHull(m_context.FleetPlayerData.Hull);
        else if (m_context is { CurrentListItemType: ListItemType.NoCosmetic, CosmeticSlot: not Cosmetic.CosmeticSlot.Ship_Projectile })
            _backgroundImageLoader.ShowShip(m_context.FleetPlayerData);
        else if (m_context.CurrentListItemType == ListItemType.NoCosmetic)
            _backgroundImageLoader.Set(_usualShots, false);
        else
            _backgroundImageLoader.Clear(false);
        _news.PipType = new PipTypeFilter(m_context.CurrentListItemType == ListItemType.MoreCosmetics
            ? [.. RefitsPipManager.PipTypes.Skip(m_context.CosmeticSlot - Cosmetic.CosmeticSlot.Ship_Hull).Take(1)] : []);
        UpdateAnimationState();
    }

    protected override void OnAboutToReleaseContext() => _backgroundImageLoader.Clear(false);

    void ShipCosmeticsChangedEventHandler(Ship ship) => UpdateAnimationState();

    void UpdateAnimationState()
    {
        _animator.SetIntegerSafe(ButtonType, (int)m_context.CurrentListItemType);
        _animator.SetIntegerSafe(Rarity, (int)(m_context.Cosmetic?.Rarity ?? 0));
        _animator.SetBoolSafe(Equipped, m_context.IsApplied);
    }
}
