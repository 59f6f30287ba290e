using Vantro.Client.DeepLinking;

namespace Vantro.Orvex.Alliances;

/// <summary>Leads to the station that an alliance shares, or to where it can begin.</summary>
public class CommonStationDeepLink : MembersDeepLink
{
    public override SectionData GetSectionData(object? parameter) =>
        AllianceStarbaseManager.Instance.HasAllianceStarbase() ? base.GetSectionData(parameter) : new SectionData { Section = SectionID.Alliance_Starbase_Build };
}
