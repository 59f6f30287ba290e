using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>A crate, what may be in it and who has given it; or the gift for whoever is in an alliance for the first time, which nobody has given.</summary>
public class AllianceChestShopWidget : Widget<Bundle>, IDataContextProvider
{
    const int ThingsShown = 7;

    [Stored] LocaleTextContext _firstTimeAllianceChestLocale = new();

    /// <summary>Gets a name.</summary>
    [Stored] LocaleTextContext _giverLocale = new();
    [Stored] TextLocalizer _descriptionLocalizer;
    [Stored(Optional = true)] InventoryItemInfoWidget? _crate;
    [Stored(Optional = true)] FrameAndAvatarWidget? _giverFace;

    /// <summary>The gift is an offer, with a picture of its own and things that may be in it.</summary>
    [Stored(Optional = true)] ChestImage? _picture;
    [Stored(Optional = true)] BaseListContainer? _things;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
    }

    protected override void OnDidBindContext()
    {
        _crate.Present(this, m_context.Chest);
        if (_picture != null)
            _picture.SetImage(m_context.Metadata?.AssetId ?? "", m_context.Rarity);
        if (_things != null)
            _things.ClearAndGenerateContents(this, m_context.AllContents.Select(static content => content.Element).Take(ThingsShown).ToList());
    }

    protected override void OnAboutToReleaseContext()
    {
        _crate.Drop();
        _giverFace.Drop();
    }

    protected override void SetWidgetData()
    {
        var giver = string.IsNullOrEmpty(m_context.BuyerId) ? null : UserProfileManager.Instance.GetUserProfile(m_context.BuyerId, null, false);
        _descriptionLocalizer.SetContext(string.IsNullOrEmpty(m_context.BuyerId) ? _firstTimeAllianceChestLocale : new LocaleTextContext(_giverLocale) { TextParameters = [giver?.Name ?? ""] });
        _giverFace.Present(this, giver == null ? null : new FrameAndAvatarContext(true, giver.FrameItem, giver.AvatarItem, CosmeticType.Unknown));
    }

    /// <summary>The giver may have been unknown until now.</summary>
    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles) => RefreshAppearance();
}
