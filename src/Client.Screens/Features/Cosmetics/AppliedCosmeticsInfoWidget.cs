using System.Collections.Generic;

namespace Vantro.Orvex.Cosmetics;

/// <param name="AppliedCosmetics">The look in each slot of a ship.</param>
public record AppliedCosmeticsInfoWidgetContext(IDictionary<int, long>? AppliedCosmetics);

/// <summary>A tooltip that names what a ship wears.</summary>
public class AppliedCosmeticsInfoWidget : Widget<AppliedCosmeticsInfoWidgetContext>
{
    [Stored] TooltipTrigger _toolTip;
    [Stored] ShipCosmeticsLocaleSettings _shipCosmeticsLocaleSettings;

    protected override void OnDidBindContext()
    {
        var lines = new List<object>();
        Gather(Cosmetic.CosmeticSlot.Ship_Hull, _shipCosmeticsLocaleSettings.HullSkinTitleContext, lines);
        Gather(Cosmetic.CosmeticSlot.Ship_Projectile, _shipCosmeticsLocaleSettings.ProjectileSkinTitleContext, lines);
        _toolTip.Description = new LocaleTextContext(_shipCosmeticsLocaleSettings.AppliedCosmeticsTooltipContext)
        {
            IdentifierParameters = [lines.Count / 2], TextParameters = [.. lines]
        };
    }

    void Gather(Cosmetic.CosmeticSlot slot, LocaleTextContext title, List<object> lines)
    {
        if (m_context.AppliedCosmetics?.TryGetValue((int)slot, out var id) != true || SpecManager.Instance.GetCosmetic(id)?.IdRefs is not { } refs)
            return;

        lines.Add(Localise(title));
        lines.Add(Localise(new LocaleTextContext(_shipCosmeticsLocaleSettings.ResearchProjectNameSignatureContext) { IdentifierParameters = [refs.LocaId] }));
    }

    static string Localise(LocaleTextContext text) => Localizer.Localise(text, false, TextLocalizer.TextCase.Default);
}
