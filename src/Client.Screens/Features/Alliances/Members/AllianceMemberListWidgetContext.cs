namespace Vantro.Orvex.Alliances;

/// <summary>Whose members are listed, and how. A list that gets the same once more shows what has changed, and stays where it is.</summary>
public record AllianceMemberListWidgetContext
{
    public required AllianceProfile Profile;
    public AllianceMemberListWidget.SortCriteria Sort;

    /// <summary>The rows show what each has given.</summary>
    public bool IsContributionPage;
    public bool IsMemberPage;
}
