using System.Collections.Generic;
using System.Linq;
using Vantro.OrvexPlatform.Content;

namespace Vantro.Orvex.Shop;

/// <summary>A crate, what may be in it and who has given it.</summary>
public class AllianceChestShopWidget : Widget<Bundle>, IDataContextProvider
{
    [Stored] LocaleTextContext _firstTimeAllianceChestLocale = new();

    /// <summary>Gets a name.</summary>
    [Stored] LocaleTextContext _giverLocale = new();
    [Stored] TextLocalizer _descriptionLocalizer = null!;
    [Stored] InventoryItemInfoWidget _crate = null!;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
    }

    protected override void OnDidBindContext() => _crate.Present(this, m_context.Chest ?? m_context.StaticItems.FirstOrDefault());
    protected override void OnAboutToReleaseContext() => _crate.Drop();

    protected override void SetWidgetData() => _descriptionLocalizer.SetContext(string.IsNullOrEmpty(m_context.BuyerId)
        ? _firstTimeAllianceChestLocale
        : new LocaleTextContext(_giverLocale) { TextParameters = [UserProfileManager.Instance.GetUserProfile(m_context.BuyerId, null, false)?.Name ?? ""] });

    /// <summary>The giver may have been unknown until now.</summary>
    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles) => RefreshAppearance();
}
