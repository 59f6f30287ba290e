using System.Collections.Generic;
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

    /// <summary>What only a crate has: the gift for newcomers holds many things, and none of them stands for all.</summary>
    [Stored] SceneObject[] _ofCrate = [];
    [Stored] SceneObject _gift = null!;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
    }

    protected override void OnDidBindContext()
    {
        var isCrate = m_context.Chest != null;
        foreach (var part in _ofCrate)
            part.SetActive(isCrate);
        _gift.SetActive(!isCrate);
        if (isCrate)
            _crate.Present(this, m_context.Chest);
    }

    protected override void OnAboutToReleaseContext() => _crate.Drop();

    protected override void SetWidgetData() => _descriptionLocalizer.SetContext(string.IsNullOrEmpty(m_context.BuyerId)
        ? _firstTimeAllianceChestLocale
        : new LocaleTextContext(_giverLocale) { TextParameters = [UserProfileManager.Instance.GetUserProfile(m_context.BuyerId, null, false)?.Name ?? ""] });

    /// <summary>The giver may have been unknown until now.</summary>
    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles) => RefreshAppearance();
}
