using System;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

public sealed partial class ContentItem
{
    public ContentItem(string id, string type, uint level, long quantity) : this() => (Id, Type, Level, Quantity) = (id, type, level, quantity);
}

public sealed partial class Metadata
{
    public Metadata(string color, string assetFilename, string assetId, long secondaryBundleId, AnimationOnClaimType animationOnClaimType) : this() =>
        (Color, AssetFilename, AssetId, SecondaryBundleId, AnimationOnClaimType) = (color, assetFilename, assetId, secondaryBundleId, animationOnClaimType);
}

/// <summary>Says which texts there are of an offer.</summary>
public sealed partial class Hinting
{
    public bool Subtitle => IsTranslated("subtitle");
    public bool Title => IsTranslated("title");
    public bool Popularity => IsTranslated("popularity");
    public bool Summary => IsTranslated("summary");
    public bool SummaryHeading => IsTranslated("summary_heading");
    public bool BonusLabel => IsTranslated("bonus_label");
    public bool OddsInfo => IsTranslated("odds_info");
    public bool Description => IsTranslated("description");

    bool IsTranslated(string field) => TranslationKeys.LastOrDefault(key => key.Field == field)?.IsTranslated == true;
}

/// <summary>Says when an offer can be had, and how often.</summary>
public sealed partial class OfferDetails
{
    /// <summary>The zero date for one that has always been there.</summary>
    public DateTime ValidFrom => ValidFromTimestamp?.ToDateTime() ?? default;

    /// <summary>The zero date for one that stays.</summary>
    public DateTime ValidUntil => ValidUntilTimestamp?.ToDateTime() ?? default;
}
