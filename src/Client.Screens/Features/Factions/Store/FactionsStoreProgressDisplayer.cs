namespace Vantro.Orvex.Factions;

/// <summary>How a faction sees the player: the points, and how many bring the next rank.</summary>
public class FactionsStoreProgressDisplayer : Behaviour
{
    const string FactionRepColourFormatString = "Factions/rep_{0}";

    [Stored] SimpleProgressBarWidget _factionsRepBar;
    [Stored] ColourSelector _repBarColourSelector;
    [Stored] TextLocalizer _pointsText;
    [Stored] TextLocalizer _progressToNextRankText;
    [Stored] LocaleTextContext _pointsToMaxRankTextContext = Text("factions_points_to_top");
    [Stored] LocaleTextContext _pointsToNextRankTextContext = Text("factions_points_to_rank");
    [Stored] LocaleTextContext _factionRankContext = Text("factions_rank_{0}");
    [Stored] LocaleTextContext _factionMaxRankContext = Text("factions_highest_rank");
    [Stored] TooltipTrigger _repTooltipTrigger;
    [Stored] LocaleTextContext _factionTooltipHeaderContext = Text("factions_rank_range");
    [Stored] LocaleTextContext _factionTooltipMaxRankContext = Text("factions_rank_from");
    [Stored] LocaleTextContext _factionTooltipMinRankContext = Text("factions_rank_up_to");

    readonly object[] _rank = new object[1];
    readonly object[] _toNextRank = new object[2];
    readonly object[] _toTop = new object[1];

    public void RefreshUIWithSelectedFactionData(FactionsData faction)
    {
        var points = faction.Points?.Amount ?? 0;
        var isTop = faction.CurrentTierSpec != null && ReferenceEquals(faction.CurrentTierSpec, faction.MaxTierSpec);
        ShowWayToNextRank(faction, points, isTop);
        _pointsText.SetIdentifierParams((int)faction.OverallFactionStanding);
        _pointsText.SetTextParameters(points);

        _factionsRepBar.Present(null, isTop ? ProgressData.One : faction.CurrentTierProgress);
        _repBarColourSelector.SetIdentifierParams((int)faction.OverallFactionStanding);
        Explain(faction, isTop);
    }

    void ShowWayToNextRank(FactionsData faction, long points, bool isTop)
    {
        if (!isTop)
        {
            (_toNextRank[0], _toNextRank[1]) = (NameOf(faction.NextTierSpec), faction.NumPointsToNextTier);
            _pointsToNextRankTextContext.TextParameters = _toNextRank;
            _progressToNextRankText.SetContext(_pointsToNextRankTextContext);
            return;
        }

        var left = faction.MaxTierSpec!.UpperBound - points;
        _toTop[0] = left;
        _pointsToMaxRankTextContext.TextParameters = _toTop;
        _progressToNextRankText.SetContext(left <= 0 ? _factionMaxRankContext : _pointsToMaxRankTextContext);
    }

    void Explain(FactionsData faction, bool isTop)
    {
        if (faction.CurrentTierSpec is not { } tier)
            return;

        var standing = (int)faction.OverallFactionStanding;
        var header = isTop ? _factionTooltipMaxRankContext : ReferenceEquals(tier, faction.MinTierSpec) ? _factionTooltipMinRankContext : _factionTooltipHeaderContext;
        header.TextParameters = [ColourDatabase.GetPlatformAsset(string.Format(FactionRepColourFormatString, standing)).ToHex(), NameOf(tier), tier.LowerBound, tier.UpperBound];
        _repTooltipTrigger.Header = header;
        if (_repTooltipTrigger.Description is { } description)
            description.IdentifierParameters = [standing];
    }

    string NameOf(FactionSpec.Types.Tier? tier)
    {
        _rank[0] = tier?.IdRefs.LocaId ?? 0;
        _factionRankContext.IdentifierParameters = _rank;
        return LocaleUtilities.Localize(_factionRankContext, false, false);
    }

    static LocaleTextContext Text(string identifier) => new(identifier, FactionsLocaleSettings.FactionsStaticCategory) { OverrideBaseIdentifier = true };
}
