/*
 * Shows a ship's name, kind, tier, level and grade in whichever of its optional elements are
 * present. Binding fills the grade bar and the tooltip, SetWidgetData the texts, icon and stars,
 * and release and ClearWidgetData are their counterparts. Describe serves both filling and
 * clearing, with NoText marking that there is no name. In the ship view the tooltip holds a text
 * override, which has to be reset on release.
 */
using System.Linq;

namespace Vantro.Orvex.Ships;

/// <summary>What a ship is: its name, its kind, its tier and level.</summary>
public class HullInfoWidget : Widget<IShip>
{
    const long NoText = -1;

    [Stored(Optional = true)] ImageSelector? _hullTypeIcon;
    [Stored(Optional = true)] TextLocalizer? _hullName;
    [Stored(Optional = true)] TextLocalizer? _hullType;
    [Stored(Optional = true)] TextLocalizer? _hullDescription;
    [Stored(Optional = true)] TextLocalizer? _hullTier;
    [Stored(Optional = true)] TextLocalizer? _hullLevel;
    [Stored(Optional = true)] ProgressBarWidget? _hullGrade;
    [Stored(Optional = true)] GradeElement? _gradeElement;
    [Stored(Optional = true)] StarRatingWidget? _stars;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;

    /// <summary>The tooltip lists the tiers of the ship instead of telling what its kind is good for.</summary>
    [Stored] bool _isShipView;

    protected override void OnDidBindContext()
    {
        _hullGrade.Present(DataProvider, m_context.Hull?.GradeProgressData);
        if (_tooltip == null)
            return;

        if (_isShipView)
        {
            ListTiers(_tooltip);
            return;
        }

        object type = (int)(m_context.Hull?.Type ?? HullType.Any);
        _tooltip.Header?.ApplyIdentifierParameters([type]);
        _tooltip.Description?.ApplyIdentifierParameters([type]);
    }

    protected override void OnAboutToReleaseContext()
    {
        _hullGrade.Drop();
        // Only ListTiers sets this override, so only the ship view has one to reset; otherwise the
        // tiers of this ship would stay.
        if (_tooltip != null && _isShipView)
            _tooltip.DescriptionOverrideText = "";
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var hull = m_context.Hull;
        var type = hull?.Type ?? HullType.Any;
        Describe(hull?.IdRefs?.LocaId ?? NoText, (int)type, type);
        if (_hullTier != null)
        {
            // ClearWidgetData blanks this text by an override, which has to go before the
            // parameters can show.
            _hullTier.ClearTextOverride();
            // Tiers below 1 are shown as 1: tier 0 of a hull with TierMax 5 gives 1 and 5.
            _hullTier.SetTextParameters(System.Math.Max(1, m_context.Tier), hull?.TierMax ?? 1);
        }

        if (_hullLevel != null)
        {
            _hullLevel.ClearTextOverride();
            _hullLevel.SetTextParameters(m_context.Level);
        }

        _gradeElement?.SetGradeValue(hull?.GradeProgressData, ResourceSubtype.None);
        if (_stars != null)
            _stars.SetRating(hull?.Grade ?? 0);
    }

    protected override void ClearWidgetData()
    {
        Describe(NoText, (int)NoText, HullType.Any);
        if (_hullTier != null)
            _hullTier.OverrideLocalizedText("");
        if (_hullLevel != null)
            _hullLevel.OverrideLocalizedText("");
        _gradeElement?.SetGradeValue(null, ResourceSubtype.None);
        if (_stars != null)
            _stars.SetRating(0);
    }

    void Describe(long name, int type, HullType icon)
    {
        foreach (var text in new[] { _hullName, _hullDescription })
        {
            if (text == null)
                continue;
            // NoText must not reach the texts as a parameter, so the old ones are removed instead.
            if (name == NoText)
                text.ClearIdentifierParams();
            else
                text.SetIdentifierParams(name);
        }

        if (_hullType != null)
            _hullType.SetIdentifierParams(type);
        if (_hullTypeIcon != null)
            _hullTypeIcon.SetIdentifierParams(icon);
    }

    void ListTiers(TooltipTrigger tooltip)
    {
        if (tooltip.Description is not { } line)
            return;

        var tiers = m_context.AllBaseShipTierSpecs;
        // A context without tiers borrows them from a ship that the service makes up from the
        // hull.
        if (tiers is not { Count: > 0 } && m_context.Hull is { } hull)
            tiers = OrvexApp.Service<FleetService>().CreateSyntheticShip(hull, cacheResult: true).AllBaseShipTierSpecs;

        // The tooltip's own description is the pattern for each line. Tiers 1 and 2 with
        // MaxShipLevel 5 and 10 give two lines, with the parameters 1, 5 and 2, 10; null entries
        // are skipped.
        tooltip.DescriptionOverrideText = string.Join('\n', (tiers ?? []).Where(static tier => tier != null).Select(tier =>
            Localizer.Localise(new LocaleTextContext(line) { TextParameters = [tier.Tier, tier.MaxShipLevel] }, false, TextLocalizer.TextCase.Default)));
    }
}
