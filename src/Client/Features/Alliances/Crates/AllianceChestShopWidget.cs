/*
 * Chooses a crate's description: one text when no buyer is given, another with the buyer's name.
 */
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexPlatform.Content;

namespace Vantro.Orvex.Shop;

/// <summary>A crate and who has given it.</summary>
public class AllianceChestShopWidget : Widget<Bundle>
{
    [Stored] LocaleTextContext _firstTimeAllianceChestLocale = new();

    /// <summary>Gets a name.</summary>
    [Stored] LocaleTextContext _giverLocale = new();
    [Stored] TextLocalizer _descriptionLocalizer = null!;

    /// <summary>
    /// The name goes into a new context, so the stored one keeps its own parameters. A buyer whose
    /// profile is missing gets an empty name.
    /// </summary>
    protected override void SetWidgetData() => _descriptionLocalizer.SetContext(string.IsNullOrEmpty(m_context.BuyerId)
        ? _firstTimeAllianceChestLocale
        : new LocaleTextContext(_giverLocale) { TextParameters = [m_context.BuyerProfile?.Name ?? ""] });
}
