using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

/// <summary>Whose members are listed, and how.</summary>
public class AllianceMemberListWidgetContext
{
    public AllianceProfile Profile = null!;
    public AllianceMemberListWidget.SortCriteria Sort;

    /// <summary>The rows show what each has given.</summary>
    public bool IsContributionPage;
    public bool IsMemberPage;
}
